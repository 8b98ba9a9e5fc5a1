/*
 * Checks the calendar of daily rewards by moving the server's clock and signing again.
 * DailySign.Sign pays the day's reward times its argument, returns any chests to open and advances
 * player.signDay, at most once per day of the publisher's zone. TakeChest then hands out the daily
 * chest once enough visits have added up.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Progression;

public sealed class DailySignTests : GameFixture
{
    private readonly FennickServer _clock;

    public DailySignTests()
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
        Assert.Empty(DailySign.Sign(2));
        Assert.Equal(2 * Calendar.Days[0].count, player.coins);
        Assert.Equal((1, false, 60), (player.signDay, DailySign.CanSign(), DailySign.SecondsToNextDay()));
        DailySign.Sign(1);
        Assert.Equal(1, player.signDay);

        // Two minutes later it is 00:01 of the next day, whose reward is a chest. The daily chest
        // is still missing a visit, which the step of 24 hours below brings.
        _clock.serverTime += 2 * 60_000;
        Assert.Equal(8, DailySign.Sign(1).Single().TotalTokenAmount);
        Assert.Empty(DailySign.TakeChest());
        _clock.serverTime += 24 * 3_600_000;
        DailySign.Sign(1);
        Assert.Same(Chests.DailyChest, DailySign.TakeChest().Single());
        Assert.Equal(0, player.dailyChestProgress);

        _clock.serverTime = 0; // not told yet
        Assert.False(DailySign.CanSign());
    }

    [Fact]
    public void ChangingTheTimeZoneNeitherSkipsNorRepeatsADay()
    {
        try
        {
            // At this moment it is 05:59 on 1 January in Honolulu but 00:59 on 2 January in Tokyo,
            // so a date taken from the device would allow a second visit.
            LiveIn("Pacific/Honolulu");
            DailySign.Sign(1);
            LiveIn("Asia/Tokyo");
            Assert.False(DailySign.CanSign());
            _clock.serverTime += 2 * 60_000;
            Assert.True(DailySign.CanSign());
        }
        finally
        {
            // The variable belongs to the whole process and would reach other tests.
            LiveIn(null);
        }

        static void LiveIn(string? zone)
        {
            Environment.SetEnvironmentVariable("TZ", zone);
            TimeZoneInfo.ClearCachedData();
        }
    }

    [Fact]
    public void AfterTheLastDayTheCalendarRepeatsWithTokensForOwnedCards()
    {
        player.signDay = 6;
        DailySign.Sign(1);
        Assert.False(VantorSkills.OrbitalStrike.IsLocked());
        // One full round later the same day comes up again, but its card is now owned and tokens
        // are given instead. The clock hasn't moved, so signing works only because migrateSaveData
        // repairs lastSignTime.
        player.signDay = Calendar.Days.Length + 6;
        player.lastSignTime = long.MaxValue; // damaged
        player.migrateSaveData();
        DailySign.Sign(2);
        Assert.Equal(20, game.cards.CountOf(VantorSkills.OrbitalStrike.Id));
    }
}
