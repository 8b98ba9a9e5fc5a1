using Grimsquad.Bench;

namespace Grimsquad.Tests.Devtools;

public sealed class YearTests : WholeGameFixture
{
    /// <summary>
    /// Plays across a new year, with pauses, a clock set back, and a game that is killed again and again.
    /// "bench -- year" is the long version.
    /// </summary>
    [Fact]
    public void SomeWeeksOfPlayLoseNothing()
    {
        GameScenes.Register();
        var habits = Habits.Casual with { missions = 1, events = 1, films = 0 };
        using var year = new Year(habits, new DateTime(2027, 12, 27), mission: 12) { longestLife = 300 };
        year.Live(6);
        year.TurnClock(TimeSpan.FromDays(-2));
        year.Live(24, static day => day is > 8 and < 27);
        Assert.Empty(year.faults);
        var (first, last) = (year.entries[0], year.entries[^1]);
        bool hasPassGrown = last is { pass: > 0 } or { ladders: > 0 }; // it may just have begun the next series
        Assert.True(hasPassGrown && last is { mission: > 15, rank: > 10 } && last.allCoins > first.allCoins, $"{last}");
        Assert.True(last.coins < last.allCoins / 3, $"Hardly anything is spent on upgrades: {last}");
    }
}
