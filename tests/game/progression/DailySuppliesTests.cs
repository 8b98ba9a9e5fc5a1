/*
 * Checks the daily supplies against a server clock that the tests move by hand. DailySupplies.Take
 * pays the calendar's reward times its argument and returns any chests to open, and a second call
 * on the same day changes nothing. TakeChest follows it and gives the daily chest after enough
 * visits. Progress lies in the player's signDay, lastSignTime and dailyChestProgress.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Progression;

public sealed class DailySuppliesTests : GameFixture
{
    private readonly FennickServer _clock;

    public DailySuppliesTests()
    {
        Http();
        _clock = new SceneObject("Clock").Add<FennickServer>();
        // One minute before midnight in the publisher's zone.
        _clock.serverTime = new DateTimeOffset(2027, 1, 1, 15, 59, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();

        static void Http() => new SceneObject("Network").Add<Http>();
    }

    [Fact]
    public void OnlyOneVisitADayCounts()
    {
        Assert.Empty(DailySupplies.Take(2));
        Assert.Equal(2 * Calendar.Days[0].count, player.coins);
        // The publisher's midnight is 16:00 UTC. nextDayBegins is converted before the comparison,
        // so the zone of the machine doesn't matter.
        Assert.Equal((1, false, new DateTime(2027, 1, 1, 16, 0, 0)),
            (player.signDay, DailySupplies.CanTake(), DailySupplies.nextDayBegins.ToUniversalTime()));
        DailySupplies.Take(1);
        Assert.Equal(1, player.signDay);

        _clock.serverTime += 2 * 60_000;
        Assert.Equal(8, DailySupplies.Take(1).Single().TotalTokenAmount);
        Assert.Empty(DailySupplies.TakeChest());
        _clock.serverTime += 24 * 3_600_000;
        DailySupplies.Take(1);
        // The third visit completes the daily chest, and taking it sets the progress back to 0.
        Assert.Same(Chests.DailyChest, DailySupplies.TakeChest().Single());
        Assert.Equal(0, player.dailyChestProgress);

        // Without a time from the server the day is unknown, so nothing can be taken.
        _clock.serverTime = 0; // not told yet
        Assert.False(DailySupplies.CanTake());
    }

    [Fact]
    public void ChangingTheTimeZoneNeitherSkipsNorRepeatsADay()
    {
        try
        {
            LiveIn("Pacific/Honolulu");
            DailySupplies.Take(1);
            // The device's date jumps from 1 to 2 January here while the server's time stands
            // still. Only the two minutes added below bring a new day.
            LiveIn("Asia/Tokyo");
            Assert.False(DailySupplies.CanTake());
            _clock.serverTime += 2 * 60_000;
            Assert.True(DailySupplies.CanTake());
        }
        finally
        {
            LiveIn(null);
        }

        static void LiveIn(string? zone)
        {
            Environment.SetEnvironmentVariable("TZ", zone);
            // .NET caches the local zone, so a changed variable would go unnoticed without this.
            TimeZoneInfo.ClearCachedData();
        }
    }

    [Fact]
    public void AfterTheLastDayTheCalendarRepeatsWithTokensForOwnedCards()
    {
        player.signDay = 6;
        DailySupplies.Take(1);
        Assert.False(VantorSkills.OrbitalStrike.IsLocked());
        // The place in the calendar wraps around, so this is the seventh day again. The damaged
        // time must be repaired before Take, or the day would count as taken.
        player.signDay = Calendar.Days.Length + 6;
        player.lastSignTime = long.MaxValue; // damaged
        player.migrateSaveData();
        DailySupplies.Take(2);
        Assert.Equal(20, game.cards.CountOf(VantorSkills.OrbitalStrike.Id));
    }
}
