/*
 * Drives the live events through the real menu: the map with its islands, the special event, the
 * league, the chests and the offers and invitations that follow from them. The constructor fixes
 * the clock, starts the program and enters the menu at the lowest rank that opens the events.
 * Tests then move the clock, edit the player or the stored league book, and often load the menu
 * again with Enter so that the pages are built from the new state. Answers of the league come some
 * frames later, so tests run frames before they look.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests the pages of the live events with keys.</summary>
public sealed class LiveEventsPanelTests : WholeGameFixture
{
    /// <summary>
    /// The cast throws while another panel is current, so the events must be opened first, mostly
    /// with the key 6.
    /// </summary>
    private static LiveEventsPanel panel => (LiveEventsPanel)MenuPanelsManager.inst!.currentActivePanel;

    /// <summary>What the campaign page says about the events.</summary>
    private static string plate
    {
        get
        {
            List<Text> texts = [];
            Scenes.Find<LiveEventsTimerHandler>()!.sceneObject.GetAllInChildren(texts);
            // The handler's object holds several texts, and the last in the order of its children
            // is the one compared. A text added behind it would break these tests.
            return texts[^1].text;
        }
    }

    public LiveEventsPanelTests()
    {
        // The tenth of a month, so that there is a special event
        Utils.deviceClock = static () => new DateTime(2026, 12, 10, 12, 0, 0, DateTimeKind.Utc);
        // The clock comes first, so that the program already starts on that day. Lessons are
        // skipped before the menu loads, as a running lesson would take over the keys.
        StartProgram();
        player.highestCompletedLevelIndex = 9;
        SkipLessons();
        Enter();
    }

    [Fact]
    public void TheFirstLessonTurnsFromTheSpecialEventToTheMap()
    {
        Press(Key.Digit6);
        panel.Turn<SpecialEventPage>();
        player.tutorialLiveEventsPart1Completed = false;
        MenuTutorial.Start<TutorialLiveEventsUnlocked>();
        RunSeconds(3);
        // The lesson is still running and not yet marked as done, but it has already brought the
        // map to the front.
        Assert.Equal((true, true, false),
            (MenuTutorial.isRunning, panel.map.sceneObject.activeInHierarchy, player.tutorialLiveEventsPart1Completed));
    }

    /// <summary>On another page the lesson would wait for its island and block the menu.</summary>
    [Fact]
    public void TheLessonAfterTheFirstEventWaitsForTheMap()
    {
        Press(Key.Digit6);
        panel.Turn<SpecialEventPage>();
        player.tutorialLiveEventsCompleted = player.tutorialLiveEventsPart2Completed = false;
        Reach(level: 1);
        // The score leaves room for a better one, so here only the wrong page holds the lesson
        // back.
        Assert.False(MenuTutorial.StartNext());
        panel.Turn<EventsMap>();
        // On the map the page is no longer in the way. Now the best possible run does it, until
        // the score is lowered again.
        Reach(Leagues.Runs.Length); // nothing is better
        Assert.False(MenuTutorial.StartNext());
        Reach(level: 1);
        Assert.True(MenuTutorial.StartNext());

        // Writes the score that matches a level straight into the record of the first tournament,
        // without a run or a reward.
        void Reach(int level)
        {
            var played = LiveEventsController.Instance!.GetTournaments()[0];
            game.events.Edit(played.tournamentId).highscore = EventMode.ScoreOf(played.gameMode, level);
        }
    }

    [Fact]
    public void TheLeagueShowsThePresentLeader()
    {
        Press(Key.Digit6);
        foreach (var leader in new[] { CharacterIds.CHARACTER_ASSAULT_RIFLE, CharacterIds.CHARACTER_SHOTGUN })
        {
            game.loadout.Select(leader);
            // The detour over the map makes the league page open again after the leader has
            // changed.
            panel.Turn<EventsMap>();
            panel.Turn<BestPlayersLeaderboard>();
            RunFrames(3);
            List<Image> pictures = [];
            panel.sceneObject.GetAllInChildren(pictures);
            // Compared with the picture in the top bar, so the test needs no file name of a
            // portrait.
            Assert.Contains(TopBarHandler.inst!.selectedCharacterIcon.sprite, pictures.ConvertAll(static shown => shown.sprite));
        }
    }

    [Fact]
    public void BetweenTwoSpecialEventsTheCampaignPageShowsTheTimeLeftInTheWeek()
    {
        ComeBack();
        Assert.StartsWith("Prize: Nadia", plate);
        Utils.deviceClock = static () => new DateTime(2026, 12, 31, 12, 0, 0, DateTimeKind.Utc);
        ComeBack();
        // The 31st is a Thursday. From noon to the night before Monday three and a half days are
        // left, shown as 3 d.
        Assert.StartsWith("New week in 3 d", plate);
        Utils.deviceClock = static () => new DateTime(2027, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        ComeBack(); // the publisher tells the time
        Assert.StartsWith("Prize: Freezing grenade", plate);

        // The campaign page is left and shown again, because the plate is expected to be right
        // after a return. Each page gets 30 frames to settle.
        static void ComeBack()
        {
            MenuStateManager.Instance!.Show<LiveEventsPanel>();
            RunFrames(30);
            MenuStateManager.Instance.Show<CampaignPanel>();
            RunFrames(30);
        }
    }

    [Theory]
    [InlineData("en", "31.12.2026")]
    [InlineData("ja", "2026.12.31")]
    public void TheSpecialEventsPageWritesItsEndWithPoints(string language, string date)
    {
        Localizer.Instance.loadStrings(language);
        Press(Key.Digit6);
        panel.Turn<SpecialEventPage>();
        RunFrames(3);
        List<Text> texts = [];
        panel.sceneObject.GetAllInChildren(texts);
        Assert.Contains(texts, text => text.text.Contains(date));
        // The localizer is a shared instance, so the language is set back for the tests that
        // follow.
        Localizer.Instance.loadStrings("en");
    }

    [Fact]
    public void ANewMonthsEventAppearsOnTheCampaignPage()
    {
        Utils.deviceClock = static () => new DateTime(2026, 12, 31, 23, 58, 0, DateTimeKind.Local);
        Enter();
        MenuStateManager.Instance!.Show<CampaignPanel>();
        RunFrames(30);
        Assert.StartsWith("New week", plate); // between two events
        Utils.deviceClock = static () => new DateTime(2027, 1, 1, 0, 3, 0, DateTimeKind.Local);
        // Nothing is loaded or opened after the clock has moved by five minutes, so the page has
        // to notice the new month by itself.
        PlayUntil(static () => plate.StartsWith("Prize"));
    }

    [Fact]
    public void ANewMonthsEventBeginsWithItsFirstStageAlsoOnAnOpenPage()
    {
        Utils.deviceClock = static () => new DateTime(2026, 12, 30, 23, 0, 0, DateTimeKind.Local);
        Enter();
        Press(Key.Digit6, framesAfter: 5);
        // Stage 4 belongs to the old month. The page stays open over the change, and the stage
        // must fall back to 1 there.
        player.specialEventCurrentStage = 4;
        panel.Turn<SpecialEventPage>();
        RunFrames(5);
        Utils.deviceClock = static () => new DateTime(2027, 1, 1, 9, 0, 0, DateTimeKind.Local); // the computer has slept
        PlayUntil(static () => SpecialEvent.stage == 1);
    }

    /// <summary>The map shows the new month's event without being opened again.</summary>
    [Fact]
    public void AStageThatIsWonInAMonthsFirstMinutesStaysWon()
    {
        Utils.deviceClock = static () => new DateTime(2026, 12, 31, 23, 59, 0, DateTimeKind.Local);
        Enter();
        Press(Key.Digit6);
        // With no tickets left, an amount above zero after the change can only come from the new
        // event.
        game.purse.tickets.Spend(game.purse.tickets.amount);
        Utils.deviceClock = static () => new DateTime(2027, 1, 1, 0, 1, 0, DateTimeKind.Local);
        RunUntil(() => panel.map.sceneObject.GetInChildren<SpecialEventTile>() is { sceneObject.activeInHierarchy: true });
        RunFrames(3);
        Assert.True(game.purse.tickets.amount > 0);
        SpecialEvent.Win();
        MenuStateManager.Instance!.Show<CampaignPanel>();
        RunFrames(3);
        MenuStateManager.Instance.Show<LiveEventsPanel>();
        RunFrames(3);
        // The win leads from stage 1 to 2. If opening the events again started the month a second
        // time, the stage would be 1 here.
        Assert.Equal(2, player.specialEventCurrentStage);
    }

    /// <summary>Otherwise, tickets from a mission reach a page that is gone, and the mission's results don't come.</summary>
    [Fact]
    public void ThePageOfAnEventThatHasEndedHearsOfNoTickets()
    {
        Utils.deviceClock = static () => new DateTime(2026, 12, 31, 12, 0, 0, DateTimeKind.Utc);
        Enter();
        Press(Key.Digit6);
        panel.Turn<SpecialEventPage>();
        // Loads the menu anew while the event's page is open, so that page is gone when the ticket
        // arrives.
        Enter();
        Assert.Null(Record.Exception(static () => game.purse.tickets.Add(1, "test")));
    }

    [Fact]
    public void TheCharacterOfTheEventIsSoldAfterAVisit()
    {
        Set("SpecialEvent_Android", "PanelScheme", "ChineseNewYear");
        RunSeconds(1); // films only come in the first second
        player.sessionCount = 1;
        game.experience.SetLevel(VantorSkills.CharacterChinese.GetRequiredRankNumber());
        Press(Key.Digit5, framesAfter: 30);
        // Before the visit to the events the shop has no such offer, although the rank already
        // suffices.
        Assert.Null(FindFelix());
        Press(Key.Digit6, framesAfter: 30);
        Press(Key.Digit5, framesAfter: 30);
        Assert.Equal(TransactionIDSuffix.character_ling_d1, FindFelix()?.product);
        // Owning the card ends the offer. The shop is left and opened again so that its houses are
        // set up anew.
        game.cards.Buy(VantorSkills.CharacterChinese.Id);
        Press(Key.Digit6, framesAfter: 30);
        Press(Key.Digit5, framesAfter: 30);
        Assert.Null(FindFelix());

        // Gives null both when the house is hidden and when it has no offer button. The parent is
        // switched on first, so that only the house's own state decides.
        static ShopOffer? FindFelix()
        {
            var house = Scenes.Find<ShopStreet>()!.tiles.OfType<SpecialEventLeaderTileHandler>().Single();
            house.sceneObject.transform.parent!.sceneObject.SetActive(true);
            return house.sceneObject.activeSelf ? house.sceneObject.GetInChildren<OfferButton>(includeInactive: true)?.offer : null;
        }
    }

    [Fact]
    public void AGoodPlaceAndAPromotionEachGiveOneOffer()
    {
        // Third place counts as one of the top three, and division 1 as a promotion, which makes
        // two offers from one result.
        Json.Keep("Publisher.League", new LeagueBook { week = EventCalendar.week, division = 1, lastPlace = 3 });
        League.Ask();
        RunUntil(static () => League.state == League.State.Known);
        Assert.Equal(["AchievementOfferEventTop3", "AchievementOfferEventRank2"], player.achievementOffersToShow);
        for (int day = 0; day < 3; day++)
        {
            ShopOffersManager.DiscardOldShopOffers();
            var offer = ShopOffersManager.GetAchievementOffer();
            // Days 0 and 1 use up the two offers and day 2 finds none, although the league is
            // asked again each day with the same book.
            Assert.Equal(day < 2, offer != null);
            // Moving the last offer back by a day and a second stands for waiting until the next
            // day.
            player.achievementOfferTimestamp -= Utils.DAY_IN_SECONDS + 1;
            League.Ask();
            RunUntil(static () => League.state == League.State.Known);
        }
    }

    [Fact]
    public void AfterEveryFifthMissionPlayersAreInvitedToTheEvents()
    {
        (player.level, player.highestCompletedLevelIndex) = (game.GetMinimumLevelForEvents() - 1, 14);
        // Indexes count from 0, so 14 means fifteen missions and the invitation would be due. Only
        // the level, one below the minimum, prevents it.
        Assert.False(JoinLiveEventsPopup.ShowIfDue());
        player.level++;
        Assert.True(JoinLiveEventsPopup.ShowIfDue());
        RunSeconds(0.5f);
        Scenes.Find<JoinLiveEventsPopup>()!.Back();
        // The same number of missions invites once. Index 18 is the nineteenth mission and stays
        // silent, 19 is the twentieth and invites again.
        Assert.False(JoinLiveEventsPopup.ShowIfDue());
        player.highestCompletedLevelIndex = 18;
        Assert.False(JoinLiveEventsPopup.ShowIfDue());
        player.highestCompletedLevelIndex = 19;
        Assert.True(JoinLiveEventsPopup.ShowIfDue());
    }

    [Fact]
    public void PlayersOfThisWeeksTournamentsAreInvitedToo()
    {
        player.highestCompletedLevelIndex = 14;
        // A score in this week's tournament must not count as a reason to leave the player out.
        game.events.Edit(LiveEventsController.Instance!.GetTournaments()[1].tournamentId).highscore = 50;
        Assert.True(JoinLiveEventsPopup.ShowIfDue());
    }

    /// <summary>The invitation would cover the first screen.</summary>
    [Fact]
    public void EarlierVictoriesCauseNoInvitationAtTheStart()
    {
        World.End();
        StartProgram();
        // Set after the new start but before the menu loads, so the fifteen missions look like
        // victories from an earlier session.
        player.highestCompletedLevelIndex = 14;
        SkipLessons();
        Enter();
        RunSeconds(0.5f);
        Assert.Null(Scenes.Find<JoinLiveEventsPopup>());
    }

    [Fact]
    public void TheSameScoreTwiceStillGetsAnAnswer()
    {
        var run = new LeagueRun(LiveEventsController.Instance!.GetTournaments()[1]);
        bool isTold = false;
        run.HandIn(100, static () => { }, static () => { });
        run.HandIn(100, () => isTold = true, static () => { });
        RunFrames(5);
        // The second score is no better but still calls back, so that a results screen can go on.
        // With a purse that was empty before, the coins also show that only one payment was made.
        Assert.True(isTold && run.rewards.CoinsAmount == player.coins);
    }

    [Fact]
    public void ThePanelStaysLockedBelowItsRank()
    {
        Enter(missingRanks: 1);
        Press(Key.Digit6);
        // One rank below the minimum the key does nothing, and the main panel stays.
        Assert.Same(MenuStateManager.Instance!.mainPanel, MenuPanelsManager.inst!.currentActivePanel);
    }

    [Fact]
    public void AnIslandIsChosenByAClickAndOpenedByAnother()
    {
        Press(Key.Digit6);
        var feast = panel.map.tiles[1];
        for (int click = 0; click < 2; click++)
        {
            // Checked before each click, so in the second round it proves that the first click has
            // chosen the island without opening it.
            Assert.Null(Scenes.Find<LiveEventPopup>());
            Input.MovePointer(((RectTransform)feast.button.transform).screenRect.center);
            RunFrames(2);
            Input.Set(PointerButton.Left, true);
            // Press and release lie frames apart, so that the input sees both changes.
            RunFrames(2);
            Input.Set(PointerButton.Left, false);
            RunFrames(3);
            Assert.True(feast.isChosen);
        }
        Assert.Equal(TournamentGameMode.KILLING_FEAST, Scenes.Find<LiveEventPopup>()!.tournament.gameMode);

        // Its button leads to the squad, and from there back, also from the gear that the player looks at meanwhile.
        foreach (var key in (Key[])[Key.Escape, Key.Enter])
        {
            Click("MISSION_SQUAD");
            Assert.Null(Scenes.Find<LiveEventPopup>());
            // In the second round the player goes on to the gear of a card, and the way back must
            // still end at the same tournament.
            if (key == Key.Enter)
                MenuStateManager.Instance!.ShowCard<EquipmentPanelHandler>(VantorSkills.Grenade.Id);
            RunSeconds(1);
            Press(key);
            Assert.Equal(TournamentGameMode.KILLING_FEAST, Scenes.Find<LiveEventPopup>()!.tournament.gameMode);
        }
    }

    [Fact]
    public void EscapeLeadsBackStepByStep()
    {
        Press(Key.Digit6);
        foreach (var turn in (Action[])[panel.Turn<BestPlayersLeaderboard>, panel.Turn<SpecialEventPage>,
            static () => GameScreen.Open<EventChestsScreen>(order: 30)])
        {
            turn();
            RunFrames(3);
            // One Escape closes just the page or window on top and leaves the map open. Only the
            // next one, after the loop, leaves the events.
            Press(Key.Escape);
            Assert.True(panel.map.sceneObject.activeInHierarchy);
            Assert.Null(Scenes.Find<EventChestsScreen>());
        }
        Press(Key.Escape);
        Assert.Same(MenuStateManager.Instance!.mainPanel, MenuPanelsManager.inst!.currentActivePanel);
    }

    [Fact]
    public void AStageCostsItsTicketOnlyWhenItStarts()
    {
        Press(Key.Digit6);
        panel.map.sceneObject.GetInChildren<SpecialEventTile>()!.button.Click();
        int tickets = game.purse.tickets.amount;
        Press(Key.Enter); // leads from the map to the stages
        Click("EVENT_PLAY"); // too early to be meant for the price
        Assert.Equal((false, false, tickets),
            (panel.map.sceneObject.activeSelf, game.run.tournament != null, game.purse.tickets.amount));
        RunSeconds(1);
        // The wait is over, so the button would react now. With an empty purse the stage must not
        // start, and the amount must not fall below zero.
        game.purse.tickets.Spend(tickets);
        Press(Key.Enter);
        Assert.Equal((false, 0), (game.run.tournament != null, game.purse.tickets.amount));
        game.purse.tickets.Add(2, "test");
        ClickStage(3); // still locked
        Press(Key.Enter);
        Assert.Equal((false, 2), (game.run.tournament != null, game.purse.tickets.amount));
        ClickStage(1);
        // Enter is pressed twice in quick succession. One of the two tickets is left, so the
        // second press starts and costs nothing more.
        Press(Key.Enter, framesAfter: 1);
        Press(Key.Enter);
        Assert.Equal((true, 1), (game.run.tournament!.isSpecialTournament, game.purse.tickets.amount));
    }

    private static void ClickStage(int stage)
    {
        var houses = new List<PanelFace>();
        Scenes.FindAll(houses);
        // Stages are found by their visible title in the current language. A missing title ends
        // the test with an exception.
        houses.Find(house => house.title.text == string.Format(Localizer.text("STAGE_NUMBER"), stage))!.Get<Button>()!.Click();
    }

    [Fact]
    public void ARunIsRewardedOnceAndCountsInTheLeague()
    {
        var (coins, keys) = (game.purse.coins.amount, player.keysA);
        var run = new LeagueRun(LiveEventsController.Instance!.GetTournaments()[0]);
        int answers = 0;
        foreach (int level in (int[])[4, 4, 5]) // asked twice, then better after a fall
        {
            run.HandIn(EventMode.ScoreOf(TournamentGameMode.HORDE, level), () => answers++,
                static () => Assert.Fail("The league didn't answer."));
            RunFrames(5);
        }
        // Levels count from 1 and the list from 0. The coins of level 5 are expected in total:
        // what level 4 has paid counts towards them, and its repetition pays nothing.
        var reward = Leagues.Runs[5 - 1];
        Assert.Equal((3, LeagueRules.CoinsOf(reward), 2 * reward.keys), // on Thursdays hordes give double keys
            (answers, game.purse.coins.amount - coins, player.keysA - keys));
        Press(Key.Digit6, framesAfter: 10);
        // The cups are those of the best run too, not a sum over the three.
        Assert.Equal(($"{reward.cups}", true), (League.own!.score, League.hasPlayed));
    }

    [Fact]
    public void TheLeagueTellsHowFarTheNextChestIs()
    {
        Press(Key.Digit6, framesAfter: 10);
        var (place, missing) = League.FindNextGoal()!.Value;
        // The player stands behind place 15, so that place is the next goal.
        Assert.Equal((true, 15), (League.own!.order > 15, place));
        var run = new LeagueRun(LiveEventsController.Instance!.GetTournaments()[0]);
        run.HandIn(EventMode.ScoreOf(TournamentGameMode.HORDE, 5), static () => { }, static () => Assert.Fail("The league didn't answer."));
        RunFrames(5);
        // The events are left and opened again to see the new place.
        Press(Key.Digit1, framesAfter: 10);
        Press(Key.Digit6, framesAfter: 10);
        // One best run must be enough to reach the first goal.
        Assert.True(missing <= Leagues.Runs[^1].cups);
        Assert.InRange(League.own!.order, 1, 15);
        // Also holds when there is no further goal, because the place is null then.
        Assert.NotEqual(15, League.FindNextGoal()?.place);
    }

    [Theory]
    [InlineData(15, "Last time you finished in place 15 of the Street league.")]
    [InlineData(16, "Cups to the large chest: 1")] // the chest is from an earlier week
    public void WaitingChestsAreOnlyExplainedByAPlaceThatBringsOne(int lastPlace, string text)
    {
        // Index 2 is the third of the practice squads at this moment. One cup less leaves exactly
        // one missing for the large chest, as the second case expects.
        int third = new PracticeSquads(EventCalendar.week, 0).At(Utils.deviceSeconds)[2].cups;
        Json.Keep("Publisher.League",
            new LeagueBook { week = EventCalendar.week, cups = third - 1, mediumChests = [0], lastPlace = lastPlace });
        Press(Key.Digit6, framesAfter: 10);
        GameScreen.Open<EventChestsScreen>(order: 30);
        RunFrames(3);
        List<Text> texts = [];
        Scenes.Find<EventChestsScreen>()!.sceneObject.GetAllInChildren(texts);
        Assert.Contains(texts, shown => shown.text == text);
    }

    [Fact]
    public void ACardFromTheLastStageIsPresentedOnceAtHome()
    {
        game.EditPlayer().specialEventCurrentStage = 5;
        game.run.specialEventCustomReward = CustomReward.ConvertToCustomRewards("SKILL_CHARACTER_SANTA")[0];
        Enter();
        Assert.NotNull(Scenes.Find<SpecialEventRewardPanel>());
        // The panel gets two seconds before Enter is pressed, then must close at once.
        RunSeconds(2);
        Press(Key.Enter);
        Assert.Null(Scenes.Find<SpecialEventRewardPanel>());
        // The second visit proves that the reward was cleared when it was presented and doesn't
        // wait in the run.
        Enter();
        Assert.Null(Scenes.Find<SpecialEventRewardPanel>());
    }

    [Fact]
    public void TheKeyChestCostsItsKeysOnce()
    {
        foreach (var kind in KeyChest.Kinds)
            game.addKeys(kind, 2, "test");
        int coins = game.purse.coins.amount;
        Press(Key.Digit6);
        GameScreen.Open<EventChestsScreen>(order: 30);
        RunFrames(3);
        Press(Key.Enter);
        // The first chest takes one key of a kind, so one of the two is left.
        Assert.Equal((1, 1, 1), (player.liveEventChestLevel, player.keysA, player.keysC));
        Assert.True(game.purse.coins.amount > coins);
        // The second chest takes two of a kind. With one of each left, one is missing per kind,
        // three together.
        Assert.Equal((3, false), (KeyChest.keysToGo, KeyChest.isReady));
        // The need grows by one with each chest opened: level 9 asks for 10, level 12 for 13.
        Assert.Equal((10, 11, 13), (KeyChest.Required(GameCurrency.KEYS_A, 9), KeyChest.Required(GameCurrency.KEYS_A, 10),
            KeyChest.Required(GameCurrency.KEYS_A, 12)));
        foreach (var kind in KeyChest.Kinds)
            game.addKeys(kind, 7, "test");
        Assert.Equal((2, 2), (KeyChest.CountReady(), panel.CountNews())); // 2 + 3 of 8 keys, and the next one takes 4
        player.liveEventChestLevel = 12;
        // The level raises the contents of the player's key chest, while the general definition in
        // Chests keeps its multiplier of 1.
        Assert.Equal((4, 1), (KeyChest.contents.GetRewardsMultiplier(), Chests.KeyChest.GetRewardsMultiplier()));
    }

    [Fact]
    public void TheKeyChestShowsItsContentsAndLeadsToItsKeys()
    {
        Press(Key.Digit6);
        GameScreen.Open<EventChestsScreen>(order: 30);
        RunFrames(3);
        List<Text> texts = [];
        Scenes.Find<EventChestsScreen>()!.sceneObject.GetAllInChildren(texts);
        // The name is only a label, so the click goes to the button around it.
        texts.Find(static text => text.text
            == Localizer.text(EventMode.Of(TournamentGameMode.KILLING_FEAST).nameId))!.sceneObject.GetInParents<Button>()!.Click();
        RunFrames(3);
        var popup = Scenes.Find<LiveEventPopup>()!;
        Assert.Equal(TournamentGameMode.KILLING_FEAST, popup.tournament.gameMode);
        // Closes the popup alone. The chests lie below it and are used again for the second click.
        Press(Key.Escape);
        List<Button> buttons = [];
        Scenes.Find<EventChestsScreen>()!.sceneObject.GetAllInChildren(buttons);
        buttons.Find(static button => button.sceneObject.name == "Chest")!.Click();
        RunFrames(3);
        Assert.NotNull(Scenes.Find<ChestContentPopupHandler>());
    }

    [Fact]
    public void OnWednesdaysOneTournamentStartsWithAFilmExceptForNewPlayers()
    {
        Utils.deviceClock = static () => new DateTime(2026, 12, 16, 12, 0, 0, DateTimeKind.Utc);
        game.EditPlayer().tutorialLiveEventsPart1Completed = true;
        Enter();
        Press(Key.Digit6, framesAfter: 10);
        var tournaments = LiveEventsController.Instance!.GetTournaments();
        // It is Wednesday and the lesson is done, but without a result in the league the player
        // still counts as new.
        Assert.DoesNotContain(tournaments, LiveEventPopup.IsForFilm);
        new LeagueRun(tournaments[0]).HandIn(23999, static () => { }, static () => Assert.Fail("The league didn't answer."));
        Enter();
        Press(Key.Digit6, framesAfter: 10);
        // Single also fails if two tournaments ask for a film, and it returns the one found.
        var forFilm = Assert.Single(tournaments, LiveEventPopup.IsForFilm);
        LiveEventPopup.Play(forFilm);
        RunFrames(3);
        // The run begins only after the film, so no tournament may be set while it plays.
        Assert.Null(game.run.tournament);
        WatchFilm();
        Assert.Same(forFilm, game.run.tournament);
    }

    [Fact]
    public void TheWayFromAnEventToTheSquadClosesAllWindows()
    {
        Press(Key.Digit6);
        GameScreen.Open<EventChestsScreen>(order: 30);
        // Order 40 puts the popup above the chests at 30, so two windows are open when the key is
        // pressed.
        GameScreen.Open<LiveEventPopup>(order: 40, static popup => popup.tournament = LiveEventsController.Instance!.GetTournaments()[0]);
        RunFrames(3);
        Press(Key.C);
        Assert.IsType<CharactersPanelHandler>(MenuPanelsManager.inst!.currentActivePanel);
        Assert.Equal((null, null), (Scenes.Find<EventChestsScreen>(), Scenes.Find<LiveEventPopup>()));
        Press(Key.Escape); // back to the event
        Assert.NotNull(Scenes.Find<LiveEventPopup>());
    }

    [Fact]
    public void ALeagueChestInterruptedByAKilledGameOpensNextTime()
    {
        // One large and one medium chest wait, so the test can also see that only the large one is
        // taken.
        Preferences.SetString("Publisher.League",
            Json.Write(new LeagueBook { week = EventCalendar.week, largeChests = [2], mediumChests = [0] }));
        // The order is placed, but no frame runs before the program ends, so its answer must not
        // arrive.
        League.TakeChest(isLarge: true, static _ => Assert.Fail("The game was killed before it came."));
        var server = new BuiltInPublisher();
        // Stands for a request that reached the publisher before the kill. It carries the stored
        // order, so the repetition after the restart can be matched with it.
        server.Answer($"{FennickServer.game}/index.php/Leaderboard/getleaguechest",
            Json.Write(new FennickServer.GetLiveEventChestReq { chesttype = "bigbox", order =
                Preferences.GetString("Events.ChestOrder") }));
        Preferences.Save();
        World.End();
        // Only what was saved is read back, as for a new process.
        Preferences.Reload();

        StartProgram();
        int coins = game.purse.coins.amount;
        Enter();
        // Entering the menu must take up the open order without any further action of the player.
        RunUntil(static () => !League.isChestDue);
        RunFrames(5);
        Assert.Equal(LeagueRules.ChestOf(isLarge: true).extdrop[0].count, game.purse.coins.amount - coins);
        // The chest was counted once on both occasions: no large one is left, and the medium one
        // is untouched.
        Assert.Equal((0, 1), (League.largeChests, League.mediumChests));
        Enter();
        RunFrames(5);
        Assert.Equal(LeagueRules.ChestOf(isLarge: true).extdrop[0].count, game.purse.coins.amount - coins);
    }

    /// <summary>
    /// Goes home at the minimum rank for the events, or below it. The claimed rank is copied after
    /// the level is set, so that no rank reward is left to open over the menu.
    /// </summary>
    private static void Enter(int missingRanks = 0)
    {
        game.experience.SetLevel(game.GetMinimumLevelForEvents() - missingRanks);
        game.EditPlayer().progressionClaimedRankNumber = player.level;
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
    }
}
