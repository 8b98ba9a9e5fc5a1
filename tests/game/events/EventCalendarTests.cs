/*
 * Moves the clock through a simulated year and checks the running tournaments, the monthly special
 * event and the weekly settling of cups. GoTo sets the device's clock and the server's time
 * together and then has the controller process the events, so a test reads a player who is already
 * up to date. LiveIn changes the time zone of the whole process, which Dispose takes back. Tests
 * of a LeagueBook hand their times to TurnTo directly. Those with a wrong clock jump away and
 * back, and compare the outcome with what the right clock alone would give.
 */
using Grimsquad.Content;
using Grimsquad.Content.City;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Events;

/// <summary>Tests the calendar of live events for a whole year, hour by hour.</summary>
public sealed class EventCalendarTests : GameFixture
{
    /// <summary>
    /// Both are seconds in an int. Even the 300 weeks used below make only 181,440,000, which is
    /// well within its range.
    /// </summary>
    private const int Hour = 3600, Day = 24 * Hour;
    /// <summary>
    /// Midnight in UTC. Since 2026 is not a leap year, 90 days later is 1 April, 100 days later 11
    /// April and 130 days later 11 May.
    /// </summary>
    private static readonly long NewYear = new DateTimeOffset(2026, 1, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();

    private readonly LiveEventsController events;

    public EventCalendarTests()
    {
        // Comes first, because GoTo writes to FennickServer.inst.
        new SceneObject("Server").Add<FennickServer>();
        events = new SceneObject("Events").Add<LiveEventsController>();
    }

    public override void Dispose()
    {
        // The zone belongs to the process and not to the test, so it would otherwise stay for the
        // tests that follow.
        LiveIn(null);
        base.Dispose();
    }

    /// <summary>Where the settings are wrong, they ask for what every player has.</summary>
    [Theory]
    [InlineData("GRENADE", 3, "False", "GRENADE", 3, false, 0)]
    [InlineData("GRENADE", 3, false, "GRENADE", 3, false, 0)]
    [InlineData("GRENADE", 3, "", "GRENADE", 3, true, 1)]
    [InlineData("NOBODY", -1, "perhaps", "CHARACTER_ASSAULT_RIFLE", 1, true, 3)]
    public void SettingsCanAskForACardInATournament(string card, int level, object binding,
        string expectedCard, int expectedLevel, bool isBinding, int faults)
    {
        Set("Tournament7", "RequirementId", card);
        Set("Tournament7", "LevelRequirement", level);
        Set("Tournament7", "MustFulfillRequirement", binding);
        var asked = new TournamentRequirement();
        // Text and bool both switch the condition off without a fault. An empty text leaves it on
        // and counts as one fault. In the last row all three settings are unusable, which gives
        // three faults and a requirement that is the assault rifle at level 1.
        asked.UpdateTournamentRequirement(7);
        Assert.Equal((expectedCard, expectedLevel, isBinding, faults),
            (asked.RequirementSkillId, asked.RequiredLevel, asked.MustFulfillRequirement, errors.Count));
        errors.Clear();
    }

    [Fact]
    public void ATournamentOpensWhenItsRankIsReached()
    {
        Set("Tournament7", "RequirementId", "CHARACTER_ASSAULT_RIFLE");
        Set("Tournament7", "LevelRequirement", 1);
        Set("Tournament7", "MustFulfillRequirement", true);
        Set("Tournament7", "ProfileLevelRequirement", true);
        var asked = new TournamentRequirement();
        asked.UpdateTournamentRequirement(7);
        Assert.Equal((game.GetMinimumLevelForEvents(), false), (asked.RequiredLevel, asked.IsRequirementFulfilled()));
        // The requirement is not updated again: the same object answers by the player's present
        // level. While that is too low, RequiredLevel is the minimum for events, and afterwards
        // the card's own level of 1.
        game.experience.SetLevel(game.GetMinimumLevelForEvents());
        Assert.Equal((1, true), (asked.RequiredLevel, asked.IsRequirementFulfilled()));
    }

    [Theory]
    [InlineData("UTC")]
    [InlineData("Pacific/Kiritimati")]
    [InlineData("America/Los_Angeles")]
    [InlineData("Asia/Kolkata")]
    public void ThroughAYearSomethingIsAlwaysOn(string zone)
    {
        LiveIn(zone);
        var (begun, ended) = (0, 0);
        long last = 0;
        bool wasSpecial = false;
        for (long now = NewYear; now < NewYear + 365 * Day; now += Hour)
        {
            GoTo(now);
            var running = events.GetTournaments();
            // The start belongs to a tournament and the end doesn't, so exactly three are on even
            // in the hour when one follows another.
            Assert.Equal(3, running.Count(tournament => now >= tournament.startTimestamp && now < tournament.endTimestamp));
            // The district follows from the id plus the start. That sum may exceed an int, and
            // unchecked lets it wrap round instead of throwing.
            Assert.Equal(3,
                running.Select(static tournament => Districts.Of(unchecked(tournament.tournamentId + (int)tournament.startTimestamp)))
                    .Distinct().Count());
            Assert.InRange(events.GetRemainingTimeOfCurrentEvent(), 1, 7 * Day);
            Assert.Contains(EventCalendar.Modes, EventCalendar.GivesDoubleKeys);
            Assert.True(player.liveEventEndTimestamp > now && player.tournamentEndTimestamp > now);

            var today = DateTimeOffset.FromUnixTimeSeconds(now).ToLocalTime();
            bool isSpecial = game.IsSpecialEventInProgress();
            bool isLastDay = today.Day == DateTime.DaysInMonth(today.Year, today.Month);
            // The special event pauses on the last day of the local month. Midnight at its
            // beginning still belongs to the event: on the 31st it is on at 00:00 and off at
            // 01:00. In Kolkata the steps fall on half hours and never meet that moment.
            Assert.Equal(!isLastDay || today.TimeOfDay == TimeSpan.Zero, isSpecial);
            begun += isSpecial && !wasSpecial ? 1 : 0;
            ended += !isSpecial && wasSpecial ? 1 : 0;
            wasSpecial = isSpecial;
            // A changed end shows that another month's event has begun, which must start at stage
            // 1 with ten tickets.
            if (player.lastSpecialEventEndTimestamp != last)
            {
                last = player.lastSpecialEventEndTimestamp;
                Assert.Equal((1, false, 10),
                    (player.specialEventCurrentStage, player.currentEventDoneAlreadyOnce, player.specialEventTickets));
                // Spent at once, so the ten tickets of the next month have to be given anew and
                // can't be left over.
                player.specialEventTickets = 0;
            }
        }
        // The number depends on the zone. In Kiritimati, 14 hours ahead, the last hours of the
        // year are already 1 January, so a thirteenth event begins there.
        Assert.InRange(begun, 12, 13);
        Assert.InRange(ended, 12, 13);
    }

    [Fact]
    public void ChangingTheClockGivesNoRewardTwice()
    {
        LiveIn("America/New_York");
        var luck = new Generator(3);
        var book = new LeagueBook();
        Dictionary<int, int> settlements = [], firstRounds = [];
        int won = 0, settledCups = 0, chests = 0, tickets = 0;
        for (long real = NewYear; real < NewYear + 365 * Day; real += Hour)
        {
            // For some hours of some days the clock is up to five weeks off.
            long day = (real - NewYear) / Day;
            // Made anew each hour with the day as its seed, so all hours of a day draw the same
            // numbers. About one day in four is chosen, and its first nine hours are all off by
            // the same number of days.
            var off = new Generator((int)day);
            long now = off.Range(0, 4) == 0 && real / Hour % 24 < 9 ? real + off.Range(-35, 36) * Day : real;
            GoTo(now);

            var (week, cups) = (book.week, book.cups);
            book.TurnTo(now);
            // Cups become fewer only when a week is settled. Weeks without cups leave no trace
            // here and are not counted.
            if (book.cups < cups)
            {
                Assert.True(settlements.TryAdd(week, cups), $"Week {week} was settled twice.");
                (settledCups, chests) = (settledCups + cups, chests + (book.lastPlace <= 3 ? 2 : book.lastPlace <= 15 ? 1 : 0));
            }
            // The first three places bring two chests, those down to the fifteenth one. Adding
            // them up here shows a chest that was given twice or lost.
            Assert.Equal(chests, book.largeChests.Count + book.mediumChests.Count);
            if (luck.Range(0, 8) == 0)
            {
                int before = book.cups;
                // Named after the real hour, so no two runs share a name, even when the wrong
                // clock shows the same time twice.
                book.HandIn($"run {real}", luck.Range(0, 6));
                won += book.cups - before;
            }
            // Every cup won is either settled or still in the book, whatever the clock did in
            // between.
            Assert.Equal(won, settledCups + book.cups);

            if (player.totalSpecialEventTickets > tickets)
            {
                // The day on which the event ends stands for its month, so a second gift for the
                // same month finds its key taken.
                Assert.True(firstRounds.TryAdd((int)(player.lastSpecialEventEndTimestamp / Day), 1), "A month's tickets were given twice.");
                tickets = player.totalSpecialEventTickets;
                // Leaves room for ten more, so that a gift repeated on a later visit would show.
                player.specialEventTickets = 0;
            }
        }
        // A year has 52 or 53 weeks, but the wrong clock can skip some and reach others. It also
        // goes up to 35 days beyond both ends of the year, so more than twelve months may give
        // tickets.
        Assert.InRange(settlements.Count, 45, 58);
        Assert.InRange(firstRounds.Count, 12, 15);
    }

    /// <summary>Days from the first of a month at noon, when the player has won some stages, to the wrong clock.</summary>
    [Theory]
    [InlineData(-1)] // also a journey to the west
    [InlineData(-31)]
    [InlineData(-2000)]
    [InlineData(29)] // the last day of a month, without an event
    [InlineData(40)]
    [InlineData(2000)]
    public void AWrongClockTakesNoStagesOfTheSpecialEvent(int days)
    {
        LiveIn("UTC");
        long april = NewYear + 90 * Day + 12 * Hour;
        GoTo(april);
        // Seven victories: four lead from stage 1 to 5, the fifth back to 1 with the event marked
        // as done once, and two more to stage 3.
        for (int stage = 1; stage < 8; stage++)
            SpecialEvent.Win();
        player.currentSpecialEventScore = 5;
        for (int hours = 0; hours < 60; hours += 20)
        {
            GoTo(april + days * Day + hours * Hour);
            // Set while the clock is wrong. On the return they may neither be filled up to ten nor
            // be taken away.
            player.specialEventTickets = 3;
            GoTo(april + (hours + 10) * Hour);
            Assert.Equal((3, true, 5, 3), (player.specialEventCurrentStage, player.currentEventDoneAlreadyOnce,
                player.currentSpecialEventScore, player.specialEventTickets));
        }
        // This is 30 April, the last day of the month, when the event is over and its stages are
        // reset. The next check, in July, finds a new event with fresh tickets.
        GoTo(april + 29 * Day);
        Assert.Equal((1, false), (player.specialEventCurrentStage, player.currentEventDoneAlreadyOnce));
        GoTo(april + 100 * Day);
        Assert.Equal((1, false, 0, 10), (player.specialEventCurrentStage, player.currentEventDoneAlreadyOnce,
            player.currentSpecialEventScore, player.specialEventTickets));
    }

    /// <summary>All cups count for the week in which the clock is right again, or for that before the wrong clock if it is over by then.</summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(-1, 1)]
    [InlineData(-300, 0)]
    [InlineData(-300, 1)]
    public void ASlowClockTakesNoCups(int weeksOff, int weeksPassed)
    {
        long now = NewYear + 100 * Day;
        foreach (int settled in (int[])[int.MinValue, EventCalendar.WeekOf(now) - 1])
        {
            // Both books get the same two runs, but only the first sees the slow clock between
            // them. They must end alike, whether or not a week was settled before.
            LeagueBook book = new() { division = 2, settled = settled }, other = new() { division = 2, settled = settled };
            book.TurnTo(now);
            other.TurnTo(now);
            book.HandIn("a", Leagues.Runs.Length);
            book.TurnTo(now + weeksOff * 7L * Day);
            book.HandIn("b", Leagues.Runs.Length);
            other.HandIn("a", Leagues.Runs.Length);
            other.HandIn("b", Leagues.Runs.Length);
            book.TurnTo(now + weeksPassed * 7 * Day);
            other.TurnTo(now + weeksPassed * 7 * Day);
            Assert.Equal((other.cups, other.division, other.lastPlace), (book.cups, book.division, book.lastPlace));
            if (weeksPassed > 0)
                Assert.Equal(other.settled, book.settled);
        }
    }

    [Theory]
    [InlineData(7, false)]
    [InlineData(400, true)]
    public void AfterAFastClockCupsAreSettledAtTheEndOfTheRightWeek(int daysOff, bool playsThen)
    {
        long now = NewYear + 100 * Day;
        var book = new LeagueBook();
        book.TurnTo(now);
        book.TurnTo(now + daysOff * Day);
        if (playsThen)
            book.HandIn("a", Leagues.Runs.Length);
        book.TurnTo(now);
        book.HandIn("b", Leagues.Runs.Length);
        // The cups won under the fast clock are kept and count together with those of the right
        // week, so there are two runs' worth if one was played then.
        Assert.Equal((playsThen ? 2 : 1) * Leagues.Runs[^1].cups, book.cups);
        book.TurnTo(now + 7 * Day);
        Assert.Equal((0, EventCalendar.WeekOf(now)), (book.cups, book.settled));
    }

    /// <summary>The event gives what it couldn't give at the start with the wrong clock, and no more.</summary>
    [Theory]
    [InlineData(10)]
    [InlineData(4)]
    [InlineData(0)]
    public void AFastClockTakesNoTicketsOfTheNextSpecialEvent(int held)
    {
        LiveIn("UTC");
        long april = NewYear + 100 * Day, may = NewYear + 130 * Day;
        GoTo(april);
        player.specialEventTickets = held;
        GoTo(may);
        GoTo(april);
        Assert.Equal(10, player.specialEventTickets);
        player.specialEventTickets = 0;
        GoTo(may);
        // With 4 held, the first visit to May could add only 6 of its 10 tickets. Once those are
        // spent, the second visit gives the other 4. With 10 held nothing could be added and all
        // 10 come now, and with 0 nothing is left to give.
        Assert.Equal(held, player.specialEventTickets);
        player.specialEventTickets = 0;
        GoTo(april);
        GoTo(may);
        Assert.Equal(0, player.specialEventTickets);
    }

    [Fact]
    public void TheEndOfAWeekResetsBestRunsAndTheKeyChest()
    {
        LiveIn("UTC");
        long monday = EventCalendar.StartOf(EventCalendar.WeekOf(NewYear) + 1);
        GoTo(monday - 1);
        game.events.Edit(1).highscore = 16000;
        game.EditPlayer().liveEventChestLevel++;
        var begun = 0;
        events.onEventStartedAction += () => begun++;
        // Goes back within the same week and forward to its last second. No week begins on the
        // way, so the best run and the chest stay and the action isn't raised.
        GoTo(monday - 6 * Day);
        GoTo(monday - 1);
        Assert.Equal((16000, 1, 0), (game.getTournamentHighScore(1), player.liveEventChestLevel, begun));
        GoTo(monday);
        Assert.Equal((-1, 0, 1), (game.getTournamentHighScore(1), player.liveEventChestLevel, begun));
        Assert.Equal(monday + 7 * Day, player.tournamentEndTimestamp);

        // Only the server's time moves on by a week, in milliseconds, while the device's clock
        // stays. The second controller must leave the first one in charge, which then raises its
        // action again.
        FennickServer.inst!.serverTime = (monday + 7 * Day) * 1000;
        new SceneObject("A later scene's events").Add<LiveEventsController>();
        Assert.Equal((2, true), (begun, LiveEventsController.Instance == events));
    }

    [Fact]
    public void TheLastStageLeadsToOtherRewards()
    {
        LiveIn("UTC");
        GoTo(NewYear + 340 * Day);
        List<string> won = [];
        for (int stage = 0; stage < 6; stage++)
        {
            // Read before the victory, because that already moves on to the reward of the next
            // stage.
            won.Add(SpecialEvent.reward.rewardName);
            SpecialEvent.Win();
        }
        // The sixth is the first stage once more, in a second round, and gives 300 coins instead
        // of 400.
        Assert.Equal(["400 COINS", "10 GEMS", "900 COINS", "20 GEMS", "SKILL_CHARACTER_SANTA", "300 COINS"], won);
        Assert.Equal((2, true), (player.specialEventCurrentStage, player.currentEventDoneAlreadyOnce));
        game.cards.Buy("CHARACTER_SANTA");
        Assert.Equal("120 GEMS", game.GetSpecialEventMainRewards()[^1].rewardName);
    }

    private void GoTo(long now)
    {
        // Both clocks are set before the events are processed, so the controller never compares a
        // new time with an old one.
        Utils.deviceClock = () => DateTimeOffset.FromUnixTimeSeconds(now).UtcDateTime;
        FennickServer.inst!.serverTime = now * 1000;
        events.ProcessLiveEvents();
    }

    private static void LiveIn(string? zone)
    {
        Environment.SetEnvironmentVariable("TZ", zone);
        // .NET remembers the local zone, so without this it would go on using the former one. A
        // null above removes the variable.
        TimeZoneInfo.ClearCachedData();
    }
}
