/*
 * Asks the built-in publisher for league information, boards, chests and rewards, and checks its
 * answers against the levels in Leagues.Runs. Play turns a level into the score that just reaches
 * it, HandIn reports that score and AskBoard reads the ranking. All of them go through Ask, which
 * sends JSON and reads JSON back. Each test begins at noon on the first day of the same week and
 * goes on by moving the device's clock.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;
using static Grimsquad.Services.FennickServer;

namespace Grimsquad.Tests.Events;

public sealed class LeagueTests : GameFixture
{
    private const long Day = Utils.DAY_IN_SECONDS;

    /// <summary>
    /// The saved league in the test of earlier boards names the same week, 2972, so it is read
    /// there as that of the running week.
    /// </summary>
    private static readonly long Monday = EventCalendar.StartOf(2972);

    /// <summary>
    /// Levels count from 1, so level n is Runs[n - 1] and the last one equals the length.
    /// </summary>
    private static int bestLevel => Leagues.Runs.Length;

    private readonly BuiltInPublisher publisher = new();

    public LeagueTests() => GoTo(Monday + Day / 2);

    [Fact]
    public void AWeekOfRunsGivesChestsAndPromotion()
    {
        var first = Play(TournamentGameMode.HORDE, level: 4, "a");
        var expected = Leagues.Runs[3];
        Assert.Equal((4, expected.cups, 2 * expected.keys), (first.explevel, first.cups, first.keys[0].count)); // hordes' double day
        Play(TournamentGameMode.HORDE, bestLevel, "a"); // the same run, continued after a revival
        for (int i = 0; i < 7; i++)
            Play(TournamentGameMode.CHALLENGE_RUSH, bestLevel, $"b{i}");

        GoTo(Monday + 7 * Day - 1);
        var board = AskBoard();
        Assert.Equal(Enumerable.Range(1, 10), board.Select(static row => row.order));
        // Eight times the best and not nine: run "a" was handed in twice, but its better result
        // takes the place of the first.
        Assert.Equal(("me", $"{8 * Leagues.Runs[^1].cups}"), (board[0].playerid, board[0].score));

        GoTo(Monday + 7 * Day);
        var info = Ask<LiveEventInfo>("getleagueinfo", new SyncDataReq()).data;
        Assert.Equal((1, 1, 0, 1, 1), (info.league, info.lastplace, info.lastleague, info.leaguerewards.bigbox, info.leaguerewards.midbox));
        Assert.Equal(7 * Day, info.settletime - info.curtime);

        var chest = Ask<GetLiveEventChestRet>("getleaguechest", new GetLiveEventChestReq { chesttype = "bigbox" });
        Assert.Equal((0, "30-45-20", Chests.LargeChest.CoinsAmount), (chest.ret, chest.data.drop_rate, chest.data.extdrop[0].count));
        // The week brought one large chest, so asking for a second one must be refused.
        Assert.NotEqual(0, Ask<GetLiveEventChestRet>("getleaguechest", new GetLiveEventChestReq { chesttype = "bigbox" }).ret);
        Assert.Equal(LeagueRules.CoinsOf(Leagues.Runs[0]),
            Play(TournamentGameMode.KILLING_FEAST, level: 1, "c").otherreward[0].count);
    }

    [Fact]
    public void RewardsFromTheBoardsOfEarlierVersionsComeAsChests()
    {
        game.EditPlayer().takenBoardResults = 1; // the game was closed while that reward was shown
        Preferences.SetString("Publisher.League", """
            {"week":2972,"cups":5,"ofWeek":{"span":2972,"scores":{"keys":["Groupattack"],"values":[16405]}},
                "results":[{"number":1,"place":1,"rewards":"MEDIUMCHEST,5 GEMS"},{"number":2,"place":60,"rewards":""},
                    {"number":3,"place":1,"rewards":"100 COINS,1 GEMS"}]}
            """);
        // Of the three old results one has no rewards, and two medium chests are expected. Asking
        // again must still give two, so the old results are converted only once.
        for (int twice = 0; twice < 2; twice++)
            Assert.Equal(2, Ask<LiveEventInfo>("getleagueinfo", new SyncDataReq()).data.leaguerewards.midbox);
        Assert.DoesNotContain("ofWeek", Preferences.GetString("Publisher.League"));
    }

    /// <summary>
    /// OrderBy keeps equal entries in their order, so two levels with the same coins would pass and
    /// only a decrease fails.
    /// </summary>
    [Fact]
    public void BetterRunsEarnMoreCoins() => Assert.Equal(Leagues.Runs.OrderBy(static run => run.coins), Leagues.Runs);

    [Fact]
    public void ARunBelowTheFirstLevelEarnsNothing()
    {
        int tooFew = EventMode.ScoreOf(TournamentGameMode.KILLING_FEAST, 1) - 1;
        var reward = HandIn(TournamentGameMode.KILLING_FEAST, tooFew, "a");
        Assert.Equal((0, 0), (reward.explevel, reward.cups));
    }

    /// <summary>
    /// The last number counts rewards, not keys: two keys of kind 3 make one reward, while kinds 0
    /// and 4 give none.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(3, 1)]
    [InlineData(4, 0)]
    public void KeysOfAnUnknownKindAreNotGranted(int kind, int granted) =>
        Assert.Equal(granted, new Rewards { KeyAmount = 2, KeyType = kind }.ToRewards().Count());

    [Fact]
    public void APlayerBelowTenthPlaceIsShownInTheLastRow()
    {
        GoTo(Monday + 6 * Day);
        Play(TournamentGameMode.KILLING_FEAST, level: 2, "a");
        var board = AskBoard();
        // A board has ten rows. The ninth is followed by the player's own, which keeps its true
        // place of 19.
        Assert.Equal([.. Enumerable.Range(1, 9), 19], board.Select(static row => row.order));
        Assert.Equal("me", board[^1].playerid);
        Assert.Equal(10, board.Select(static row => row.playername).Distinct().Count());
    }

    /// <summary>
    /// Both ends of a range belong to it, and a place after the last range has no reward. In the
    /// last row the nonsense is skipped, and the range written as 9 to 5 begins right after the one
    /// before it, so it reads 3 to 5.
    /// </summary>
    [Theory]
    [InlineData("[1,1]=A;[2,3]=B", 3, "B", 2, 3)]
    [InlineData("[1,1]=A;[2,3]=B", 4, "", 0, 0)]
    [InlineData(" [ 1 , 2 ] = A ; nonsense ; [9,5]= C, D", 3, "C, D", 3, 5)]
    public void PlacesHaveTheirRewards(string table, int place, string text, int first, int last) =>
        Assert.Equal(new PlaceReward(text, first, last), PlaceReward.Find(table, place));

    private static void GoTo(long now) => Utils.deviceClock = () => DateTimeOffset.FromUnixTimeSeconds(now).UtcDateTime;

    /// <summary>Hands in a run that just reaches a reward level.</summary>
    private LiveEventRewards Play(TournamentGameMode mode, int level, string run) => HandIn(mode, EventMode.ScoreOf(mode, level), run);

    private LiveEventRewards HandIn(TournamentGameMode mode, int score, string run) =>
        Ask<GetLiveEventRewardsRet>("updateleaguerecord",
            new GetLiveEventRewardsReq { leaguetype = EventMode.Of(mode).league!.name, usetime = score, run = run }).data;

    private List<LeaderboardItem> AskBoard() =>
        Ask<GetLeaderboardRet>("getleagueleaderboard", new GetLeaderboardReq { playerid = "me", endpos = 10 }).data.leaderboard;

    /// <summary>
    /// The class name is needed, since game alone means the fixture's game. Requests and answers
    /// pass through text, so the names of their fields are tested too.
    /// </summary>
    private T Ask<T>(string what, object request) =>
        Json.Read<T>(publisher.Answer($"{FennickServer.game}/index.php/Leaderboard/{what}", Json.Write(request)));
}
