using Grimsquad.Devtools;

namespace Grimsquad.Tests.Devtools;

public sealed class YearTests : WholeGameTest
{
    /// <summary>Over the end of a year, with days away, a clock set back and a game that is killed again and again. "bench -- year" is the long version.</summary>
    [Fact]
    public void SomeWeeksWithTheGameLoseNothing()
    {
        File.WriteAllText(folder.File("overrides.json"), """{ "Features": { "BattlePassChallenges": true }, "BattlePass": { "CountsOnlyTakeable": true }, "Shop": { "CountsOnlyGifts": true } }""");
        GameScenes.Register();
        using var year = new Year(Habits.Casual with { missions = 1, events = 1, films = 0 }, new DateTime(2027, 12, 27), mission: 12) { longestLife = 300 };
        year.Live(6);
        year.TurnClock(TimeSpan.FromDays(-2));
        year.Live(24, static day => day is > 8 and < 27);
        Assert.Empty(year.faults);
        Assert.True(year.entries[^1] is { mission: > 15, rank: > 10, pass: > 0 } now && now.allCoins > year.entries[0].allCoins, $"{year.entries[^1]}");
    }
}
