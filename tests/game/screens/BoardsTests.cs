/*
 * Plays the daily and weekly events of one week under a clock that the tests set themselves. A day
 * runs in a fixed order: GoTo moves the clock, EnterEvents loads the menu again and opens the
 * events page, TakeResults collects what earlier days have brought, and Play hands in the scores
 * of the new day. The results wait in League.results, which the helpers share with the screens, so
 * a test that plays before it takes them mixes two days.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;
using Grimsquad.Screens;
using static Grimsquad.Progression.EBattlePassChallengeTypes;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests the leaderboards day by day.</summary>
public sealed class BoardsTests : WholeGameFixture
{
    /// <summary>
    /// Noon lies twelve hours from either midnight, so adding whole days moves to the middle of
    /// another day. Two days on, for instance, it is Wednesday.
    /// </summary>
    private static readonly DateTime Monday = new(2026, 12, 14, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Better than any practice squad of the first divisions, and barely worth a reward.</summary>
    private static readonly int[] Best = [8000, 400, 400],
        Poor = [23999, EventMode.ScoreOf(TournamentGameMode.KILLING_FEAST, 1) + 1,
            EventMode.ScoreOf(TournamentGameMode.CHALLENGE_RUSH, 1) + 1];

    public BoardsTests()
    {
        // The clock is set before the program starts, so that nothing is reckoned from the real
        // date.
        GoTo(day: 0);
        StartProgram();
        (player.highestCompletedLevelIndex, player.celebratedChapters) = (9, 2);
        SkipLessons();
        game.experience.SetLevel(game.GetMinimumLevelForEvents());
        // With every reached rank claimed, no reward for a rank waits beside those of the events.
        game.EditPlayer().progressionClaimedRankNumber = player.level;
    }

    public override void Dispose()
    {
        // One test puts its own ladder under LaddersPath. Registering the tables again keeps it
        // from the tests that follow.
        Tables.Register();
        base.Dispose();
    }

    [Fact]
    public void AWeekOfEventsRewardsEachPlaceOnceAndCompletesTheChallenges()
    {
        // Builds one level of the ladder. Both its rewards are a single coin, which keeps them
        // small beside those of the events.
        BattlePassLevel Level(EBattlePassChallengeTypes challenge, int target, params BattlePassChallengeParameters[] asked) =>
            new(challenge, target, new PlayerRewardSC(1), new PlayerRewardSC(1), asked);
        var block = BattlePassChallengeParameters.League(Leagues.Divisions[1].nameId);
        Resources.Add(BattlePassManager.LaddersPath, () => new[]
        {
            new BattlePassLevels(Level(BPC_WIN_X_DAILY_TOURNAMENTS_IN_EVENTS, 1, BattlePassChallengeParameters.Mode("KILLING_FEAST")),
                Level(BPC_BE_FIRST_IN_3_DAILY_EVENTS_DURING_SAME_DAY, 1),
                Level(BPC_WIN_DAILY_EVENT_X_DAYS_IN_A_ROW, 3), Level(BPC_REACH_LEAGUE_LEVEL_IN_EVENT, 2, block),
                Level(BPC_REACH_LEAGUE_LEVEL_IN_ALL_EVENTS, 1, block)),
        });
        List<int> levels = [];
        // Runs from Monday to the next Monday. Each day begins with the results of the day before,
        // so the first has none, and the last has three daily and three weekly ones.
        for (int day = 0; day < 8; day++)
        {
            GoTo(day);
            EnterEvents();
            // On the second Monday the week's places come, too.
            TakeResults(expected: day switch { 0 => 0, 7 => 6, _ => 3 });
            // Read after the results are taken, as they move the ladder on. Wednesday to Friday
            // are the three days in a row, so index 3 shows up on Saturday. The value -1 means
            // that no level is left.
            levels.Add(BattlePassManager.GetCurrentSlotIndex());
            Play(day == 1 ? Poor : Best);
        }
        // The first day's three wins do two levels. Then Tuesday is lost, and the three days in a row are over on Friday night.
        Assert.Equal([0, 2, 2, 2, 2, 3, 3, -1], levels);
        EnterEvents();
        TakeResults(expected: 0);
    }

    [Fact]
    public void EachBoardShowsThePlayerOnceAndInOrder()
    {
        EnterEvents();
        Play(Best);
        foreach (var (board, mode, rows) in new[] { ("day", TournamentGameMode.HORDE, 20),
            ("week", TournamentGameMode.KILLING_FEAST, 50), ("campaign", TournamentGameMode.NONE, 50) })
        {
            List<FennickServer.LeaderboardItem>? seen = null;
            // Asks for the top rows and for two neighbours around the player. Where these ranges
            // overlap, a place could be listed twice, which the checks on order and count would
            // show.
            League.AskBoard(board, mode, rows, around: 2, answer => seen = answer);
            RunFrames(3);
            Assert.Equal(1, seen!.Count(League.IsOwn));
            Assert.Equal(seen!.Select(static row => row.order).Order(), seen!.Select(static row => row.order));
            Assert.Equal(seen!.Count, seen!.Select(static row => row.order).Distinct().Count());
            Assert.True(board == "campaign" || seen![0].score == $"{Best[mode == TournamentGameMode.HORDE ? 0 : 1]}");
        }
        TournamentBoardScreen.Show(TournamentGameMode.HORDE);
        RunFrames(5);
        // E and PageDown must leave the board open, and only Enter closes it.
        Press(Key.E);
        Press(Key.PageDown, framesAfter: 20);
        Assert.NotNull(Scenes.Find<TournamentBoardScreen>());
        Press(Key.Enter);
        Assert.Null(Scenes.Find<TournamentBoardScreen>());
    }

    [Fact]
    public void ABoardOpensAndTurnsItsPagesWithAWholeRowOnTop()
    {
        EnterEvents();
        GameScreen.Open<BestPlayersLeaderboard>();
        RunFrames(10);
        var rows = Scenes.Find<BestPlayersLeaderboard>()!.sceneObject.GetInChildren<ScrollView>()!.content;
        float opened = rows.anchoredPosition.Y;
        // A positive offset means that the list has scrolled down to the player's row. Otherwise
        // PageUp would have nothing to turn.
        Assert.True(opened > 0, "The player's place is on the first page.");
        AssertWhole();
        Press(Key.PageUp, framesAfter: 60);
        Assert.True(rows.anchoredPosition.Y < opened);
        AssertWhole();

        // A row is whole at the top if its offset cancels that of the content: a row at -310 with
        // the content at 310 gives 0. Half a unit is allowed for rounding.
        void AssertWhole() => Assert.Contains(Enumerable.Range(0, rows.childCount),
            row => MathF.Abs(((RectTransform)rows[row]).anchoredPosition.Y + rows.anchoredPosition.Y) < 0.5f);
    }

    /// <summary>Only a few squads have played by then.</summary>
    [Fact]
    public void ADaysBoardListsTheRewardsOfAllPlaces()
    {
        // Noon minus 11.9 hours is six minutes past midnight, when the day's board has just begun.
        Utils.deviceClock = static () => Monday.AddHours(-11.9);
        EnterEvents();
        TournamentBoardScreen.Show(TournamentGameMode.HORDE);
        RunFrames(10);
        List<Text> texts = [];
        Scenes.Find<TournamentBoardScreen>()!.sceneObject.GetAllInChildren(texts);
        // Each label spans the places that share its reward, at 62 units a row. The places 4 to 10
        // are seven rows, so about 434 units. Rounding absorbs small differences.
        Assert.Equal([1, 2, 7], ((string[])["1", "2 - 3", "4 - 10"]).Select(range =>
            (int)MathF.Round(((RectTransform)texts.Single(
                text => text.text == range && text.transform.parent!.sceneObject.name == "Label").transform.parent!.parent!).size.Y / 62)));
    }

    [Fact]
    public void OnWednesdaysOneTournamentStartsWithAFilmExceptForNewPlayers()
    {
        game.EditPlayer().tutorialLiveEventsPart1Completed = true;
        GoTo(day: 2);
        EnterEvents();
        Assert.DoesNotContain(LiveEventsController.Instance!.GetTournaments(), LiveEventPopup.IsForFilm);
        // Handing in scores is what ends the time as a new player, so the same Wednesday offers
        // the film afterwards.
        Play(Poor);
        EnterEvents();
        var forFilm = Assert.Single(LiveEventsController.Instance!.GetTournaments(), LiveEventPopup.IsForFilm);
        LiveEventPopup.Play(forFilm);
        RunFrames(3);
        // The choice alone starts nothing. The tournament is set only once the film has been
        // watched.
        Assert.Null(game.run.tournament);
        WatchFilm();
        Assert.Same(forFilm, game.run.tournament);
    }

    /// <summary>Sets the clock to noon on a day of the week; 0 is Monday.</summary>
    private static void GoTo(int day) => Utils.deviceClock = () => Monday.AddDays(day);

    /// <summary>
    /// Loads the menu each time, as results and tournaments are worked out on arrival under the
    /// current clock.
    /// </summary>
    private static void EnterEvents()
    {
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        Press(Key.Digit6, framesAfter: 10);
    }

    private static void TakeResults(int expected)
    {
        Assert.Equal(expected, League.results.Count);
        // The comparison binds first, so this reads as: the screen is open exactly if results are
        // expected.
        Assert.True(expected > 0 == (Scenes.Find<BoardResultsScreen>() != null), $"{game.getCurrentScreenName()} is open.");
        if (expected == 0)
            return;
        var rewards = League.results.SelectMany(League.RewardsOf).ToList();
        // Worked out before Enter, which empties League.results. Coins inside chests aren't
        // counted, because only the chest itself is listed.
        int coins = game.purse.coins.amount + rewards.Sum(static reward => (reward as PlayerRewardSC)?.SCAmount ?? 0),
            gems = game.purse.gems.amount + rewards.Sum(static reward => (reward as PlayerRewardHC)?.HCAmount ?? 0);
        Press(Key.Enter, framesAfter: 5);
        Assert.Empty(League.results);
        bool hasChests = rewards.Exists(static reward => reward is PlayerRewardChest);
        Assert.Equal((gems, hasChests), (game.purse.gems.amount, game.purse.coins.amount > coins));
        // Together with the line above, this makes the sum exact when there are no chests: the
        // coins are neither more nor fewer than expected.
        Assert.True(game.purse.coins.amount >= coins);
    }

    /// <summary>
    /// The score at index i goes to the tournament at index i, so the array follows the order of
    /// GetTournaments and may not be longer than it.
    /// </summary>
    private static void Play(int[] scores)
    {
        for (int i = 0; i < scores.Length; i++)
            new LeagueRun(LiveEventsController.Instance!.GetTournaments()[i])
                .HandIn(scores[i], static () => { }, static () => Assert.Fail("The league didn't answer."));
        RunFrames(5);
    }
}
