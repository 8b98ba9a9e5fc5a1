/*
 * Plays the menu's lessons in a whole game with simulated keys, pointer and time, and checks when
 * a lesson begins, waits, returns and ends, and what it grants. The constructor opens the first
 * lesson for a player with one mission won; tests go on from there, or change the profile and load
 * the menu again. OpenLesson waits until a lesson points at something, FollowLesson confirms a
 * step once it was read, and Click presses a button with the pointer. The properties near the end
 * look up the current lesson at each use, so they can serve as waiting conditions. Those that read
 * its words or its dimming need a lesson in the scene.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests the lessons of the menu with the mouse.</summary>
public sealed class MenuLessonTests : WholeGameFixture
{
    /// <summary>
    /// The test framework creates a new object for each test case, so this runs before each of
    /// them. Index 0 means that one mission is won. Without coins of his own, whatever the player
    /// has later comes from the lesson.
    /// </summary>
    public MenuLessonTests()
    {
        StartProgram();
        (player.highestCompletedLevelIndex, player.coins) = (0, 0);
        OpenLesson();
    }

    [Fact]
    public void TheFirstLessonLeadsToAnUpgradeAndTheNextMission()
    {
        var leader = game.loadout.character;
        // Waits for more than 0.4 here, so that the value below 0.3 after the click proves that
        // the dimming was lifted and not just missing from the start.
        PlayUntil(static () => darkness > 0.4f, seconds: 1); // the menu is dimmed
        Assert.True(isSpeaking);
        Assert.Equal(EquipmentIds.HEALTH_PACK, player.equippedActiveSkills[2]);
        Click(ButtonOf<CharactersPanelHandler>());
        Assert.Equal((true, true), (isSpeaking, darkness < 0.3f)); // the dimming lifts while the highlight moves
        FollowLesson(); // presses what is lit, whatever its own key
        PlayUntil(() => game.cards.LevelOf(leader.Id) == 1);
        Assert.Equal(0, game.purse.coins.amount); // the lesson has provided just what the upgrade costs
        player.starsCount = 3; // a chest waits, but the lesson leads on to the mission
        // Compares the button itself and not its position, so the check holds for any layout of
        // the navigation bar.
        PlayUntil(static () => lit == ButtonOf<CampaignPanel>());
        FollowLesson();
        PlayUntil(static () => lit == Scenes.Find<GalaxyMapPanel>()?.FindNextMission());
        FollowLesson();
        PlayUntil(static () => lit == Scenes.Find<PlanetDetailsPopup>()?.PlayButton);
        var briefing = Scenes.Find<PlanetDetailsPopup>()!.sceneObject.GetInChildren<Popup>()!;
        // The lesson dims the menu on a canvas of its own. The briefing needs a higher order to be
        // drawn above it, and its close button must stay within reach.
        Assert.True(briefing.panel.Get<Canvas>()?.order > Scenes.Find<TutorialManager>()!.Get<Canvas>()!.order, "The briefing is too dark.");
        Assert.False(Interface.IsCovered(briefing.close));
        RunSeconds(1);
        Press(Key.Enter);
        RunUntil(static () => Scenes.active.name == SceneNames.Game);
        // Levels count from zero: the player has won level 0, so the mission that Enter starts is
        // level 1. The lesson must not follow him into the game.
        Assert.Equal((1, false), (game.run.activeLevel, MenuTutorial.isRunning));
    }

    /// <summary>He looks through the other fighters, with a press every three seconds.</summary>
    [Fact]
    public void TheWayOnWaitsWhileThePlayerLooksAroundAfterAnUpgrade()
    {
        Click(ButtonOf<CharactersPanelHandler>());
        FollowLesson();
        // The presses come after 1, 4, 7, 10 and 13 seconds, not counting the frames of the
        // presses themselves. A lesson that simply waited a fixed few seconds after the upgrade
        // would point at the campaign in between. Each press has to put off the way on, which then
        // must come within ten seconds of the last one.
        for (int press = 0; press < 5; press++)
        {
            RunSeconds(press == 0 ? 1 : 3);
            Assert.Equal((true, false), (MenuTutorial.isRunning, lit == ButtonOf<CampaignPanel>()));
            Press(Key.E);
        }
        PlayUntil(static () => lit == ButtonOf<CampaignPanel>(), seconds: 10);
    }

    /// <summary>Nothing of the lesson can be seen at that time, so Escape doesn't end it.</summary>
    [Fact]
    public void EscapeLeadsBackToTheMapWhileThePlayerLooksAroundAfterAnUpgrade()
    {
        Click(ButtonOf<CharactersPanelHandler>());
        FollowLesson();
        RunSeconds(1);
        // Escape takes the player to the map himself, so the lesson skips the campaign's button
        // and points at the next mission. The short limit of three seconds shows that it doesn't
        // wait for him to stop looking around.
        Press(Key.Escape);
        PlayUntil(static () => lit == Scenes.Find<GalaxyMapPanel>()?.FindNextMission(), seconds: 3);
    }

    [Fact]
    public void AfterALostMissionTheLessonLeadsThereAgain()
    {
        Click(ButtonOf<CharactersPanelHandler>());
        FollowLesson(); // upgrades the card
        // Stands for a lost mission without playing one. It must be set before the menu is loaded
        // again.
        game.GameSession.ReturnedToMenuAfterFailure = true;
        OpenLesson();
        var island = MenuStateManager.Instance!.sceneObject.GetInChildren<GalaxyMapPanel>()!.FindNextMission()!;
        // OpenLesson returns at the first thing that is lit, so this checks that the lesson begins
        // with the mission itself and not with the campaign's button.
        Assert.Equal(island.transform, Scenes.Find<TutorialManager>()!.lit);
    }

    /// <summary>Both keys are pressed at once. The second one opens the next mission before the lesson has taken Enter.</summary>
    [Fact]
    public void ALessonGoesOnAfterAWindowThatOpensBetweenTwoSteps()
    {
        // Counts the rounds in which the window really opened. The loop skips the others, so
        // without the check at the end the test could pass without having tested anything.
        int opened = 0;
        for (int frame = 1; frame < 20; frame++)
        {
            OpenLesson();
            // The gap between the two keys grows from 1 to 19 frames, because only some gaps let
            // Enter reach the map before the lesson takes it.
            Press(Key.Digit2, framesAfter: frame);
            Input.Set(Key.Enter, true);
            RunFrames(1);
            Input.Set(Key.Enter, false);
            RunSeconds(1);
            if (Scenes.Find<PlanetDetailsPopup>() == null)
                continue;
            opened++;
            Press(Key.Escape);
            PlayUntil(static () => Scenes.Find<TutorialManager>()?.lit != null);
            // After the window is closed, the lesson must take up its sentence about the upgrade
            // again instead of staying away or skipping ahead.
            Assert.Equal(Localizer.text("UPGRADE_CHARACTER"), sentence);
        }
        Assert.NotEqual(0, opened);
    }

    [Fact]
    public void APressElsewherePostponesALesson()
    {
        OpenLesson();
        // The click passes by what the lesson points at and opens a mission. That ends the lesson
        // for now but must not mark it as completed, so the next visit brings it back.
        Click(MenuStateManager.Instance!.sceneObject.GetInChildren<GalaxyMapPanel>()!.nextMissionButton);
        Assert.NotNull(Scenes.Find<PlanetDetailsPopup>());
        Assert.False(MenuTutorial.isRunning);
        Assert.False(player.tutorialAbilityUpgradeCompleted);
        OpenLesson();
        Assert.True(MenuTutorial.isRunning);
    }

    [Fact]
    public void ALessonWaitsUntilOpenWindowsAreClosed()
    {
        // OpenLesson tells how many frames pass between loading the menu and the first highlight.
        // The presses are then placed around that moment: if it is frame 60, Enter goes down after
        // 48, 50 and so on up to 70 frames, which makes twelve rounds.
        int opened = 0, begin = OpenLesson();
        for (int frame = begin - 12; frame < begin + 12; frame += 2)
        {
            Scenes.Load(SceneNames.Menu);
            RunFrames(frame);
            Input.Set(Key.Enter, true);
            RunFrames(1);
            Input.Set(Key.Enter, false);
            RunSeconds(1);
            bool isOpen = Scenes.Find<PlanetDetailsPopup>() != null;
            opened += isOpen ? 1 : 0;
            // Either the window or the lesson may be there, whichever came first, but not both, as
            // they would compete for the same keys.
            Assert.False(isOpen && MenuTutorial.isRunning, $"after {frame} frames");
        }
        // Of the twelve rounds, at least one must open the window and at least one must not.
        // Otherwise the presses have missed the moment at which the lesson takes over.
        Assert.InRange(opened, 1, 11);
    }

    /// <summary>The film starts with the menu or a second later.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ALessonWaitsForTheEndOfAFilm(float after)
    {
        Scenes.Load(SceneNames.Menu);
        RunFrames(2);
        RunSeconds(after);
        FilmScreen.Show(static () => { });
        RunSeconds(3);
        // Only now may the lesson point at something. It is then followed to the upgrade, to show
        // that the film has not left it stuck.
        Scenes.Find<FilmScreen>()!.Close();
        PlayUntil(static () => Scenes.Find<TutorialManager>()?.lit != null);
        Click(ButtonOf<CharactersPanelHandler>());
        FollowLesson();
        Assert.Equal((true, 1), (MenuTutorial.isRunning, game.cards.LevelOf(game.loadout.character.Id)));
    }

    [Fact]
    public void TheFirstRanksWaitForTheirLesson()
    {
        game.lessons.SkipBasics();
        player.tutorialDailyRewardsCompleted = false;
        // MissionsFor gives a number of missions, so minus one is the index at which the part
        // opens, and minus two is one mission short of it.
        player.highestCompletedLevelIndex = Unlocks.MissionsFor(Unlock.Ranks) - 2;
        // The star chest comes before the ranks when both are due, so it has to count as
        // introduced or its lesson would come first.
        game.unlocks.Introduce(Unlock.StarChest);
        game.experience.SetLevel(5);
        Scenes.Load(SceneNames.Menu);
        RunSeconds(4);
        // The player has level 5, but his claimed rank stays 1 while the ranks are closed. They
        // are claimed only after one more mission, when their lesson leads there.
        Assert.Equal((1, false), (player.progressionClaimedRankNumber, MenuTutorial.isRunning));
        player.highestCompletedLevelIndex++;
        OpenLesson();
        Click(ButtonOf<RanksProgressionPanelHandler>());
        // Stops at the fifth rank, or after 30 presses if the claims get stuck.
        for (int press = 0; press < 30 && player.progressionClaimedRankNumber < 5; press++)
            Press(Key.Enter, framesAfter: 30);
        Assert.Equal(5, player.progressionClaimedRankNumber);
    }

    [Fact]
    public void ALessonsGiftsAreGrantedOnce()
    {
        string leader = game.loadout.character.Id;
        Click(ButtonOf<CharactersPanelHandler>());
        // Taken once the page is open, when the gifts have arrived. The three new starts below
        // must neither add to these numbers nor take from them.
        var given = (game.cards.CountOf(leader), game.purse.coins.amount);
        Assert.True(game.loadout.character.CanSkillBeUpgraded());
        for (int start = 0; start < 3; start++)
        {
            OpenLesson(); // as after a kill: the lesson begins anew
            Click(ButtonOf<CharactersPanelHandler>());
            Assert.Equal(given, (game.cards.CountOf(leader), game.purse.coins.amount));
        }
    }

    [Fact]
    public void EscapeEndsALessonForGoodAndAMissingButtonPostponesIt()
    {
        Press(Key.Escape);
        RunFrames(2);
        Assert.False(MenuTutorial.isRunning);
        // Escape doesn't set the flag of completion, and yet the lesson stays away at the next
        // visit. That rests on lessonsLearnt, which is why clearing it further down brings the
        // lesson back.
        Assert.False(player.tutorialAbilityUpgradeCompleted);
        // The lesson has used up this Escape, so the menu must not have opened a window for it as
        // well.
        Assert.False(MenuStateManager.Instance!.PopupScreen.IsOpened());
        Assert.False(MenuTutorial.StartNext());
        // The player still gets the lesson's gifts.
        Assert.True(game.loadout.character.CanSkillBeUpgraded() && game.purse.coins.amount > 0);

        Scenes.Load(SceneNames.Menu);
        RunSeconds(3);
        Assert.False(MenuTutorial.isRunning);

        player.lessonsLearnt = 0;
        OpenLesson();
        // Hides the button at which the lesson points. The lesson has to give up within a few
        // frames, as the player could not follow it, and leave the menu usable.
        ButtonOf<CharactersPanelHandler>().sceneObject.SetActive(false);
        RunFrames(3);
        Assert.Equal((false, false), (MenuTutorial.isRunning, player.tutorialAbilityUpgradeCompleted));
        Click(MenuStateManager.Instance.sceneObject.GetInChildren<GalaxyMapPanel>()!.nextMissionButton);
        Assert.NotNull(Scenes.Find<PlanetDetailsPopup>());
    }

    [Fact]
    public void PlayersWhoSkipAllLessonsGetTheirGiftsToo()
    {
        game.completeTutorialWithoutUltraBossAnimation();
        // Clears the bit of this one lesson and keeps the others, so its gift is still to come.
        // The tokens go as well, so that the leader can't be upgraded with cards from before.
        player.lessonsLearnt &= ~(int)Lesson.LeaderCard;
        player.tokens.Clear();
        foreach (var gear in new[] { VantorSkills.Grenade, VantorSkills.HealthPack })
            game.cards.Add(gear.Id, gear.GetMissingTokensForCurrentLevel());
        Visit(missionsWon: 1);
        Assert.NotEqual(0, game.loadout.character.Upgrade());
        // The gift covers the price of the upgrade exactly. This also gives the next visit a purse
        // of zero to start from.
        Assert.Equal(0, game.purse.coins.amount);
        player.tokens.Clear();
        Visit(missionsWon: 2);
        Assert.NotEqual(0, VantorSkills.HealthPack.Upgrade());
        // Repeats the visit with the same progress. Coins left in the purse would show that the
        // gift was granted a second time.
        Visit(missionsWon: 2);
        Assert.Equal(0, game.purse.coins.amount); // only once

        void Visit(int missionsWon)
        {
            player.highestCompletedLevelIndex = missionsWon - 1;
            Scenes.Load(SceneNames.Menu);
            RunSeconds(1);
            // No lesson may run here, so whatever the upgrades use was given by the visit alone.
            Assert.False(MenuTutorial.isRunning);
        }
    }

    [Fact]
    public void AVisitHasOneLesson()
    {
        OpenLesson();
        Click(ButtonOf<CharactersPanelHandler>());
        Assert.True(MenuTutorial.isRunning);
        FollowLesson();
        PlayUntil(static () => lit == ButtonOf<CampaignPanel>());
        FollowLesson();
        PlayUntil(static () => lit == Scenes.Find<GalaxyMapPanel>()?.FindNextMission());
        Press(Key.Digit2); // turns away
        PlayUntil(static () => !MenuTutorial.isRunning);
        // Makes another lesson due while the menu stays open. StartNext has to refuse it, because
        // this visit has had its lesson; loading the menu again counts as a new visit and brings
        // it.
        player.highestCompletedLevelIndex = 1; // the next one is due, but not now
        Assert.Equal((1, false, false),
            (game.cards.LevelOf(game.loadout.character.Id), MenuTutorial.isRunning, MenuTutorial.StartNext()));
        OpenLesson();
    }

    [Fact]
    public void EachMissionOpensAtMostOnePartOfTheMenuAndAnOldProfileKeepsAll()
    {
        game.lessons.SkipBasics();
        game.lessons.SkipExtras();
        // Points and stars give parts of the menu something to announce, which puts the check for
        // marks on hidden buttons to the test.
        game.purse.hunterPoints.Add(20);
        player.starsCount = 3;
        int parts = 0;
        for (int won = 1; won <= Unlocks.MissionsFor(Unlock.CoinDoubler); won++)
        {
            player.highestCompletedLevelIndex = won - 1;
            // The live events need a level as well as missions, so the level is raised here.
            // Without it, their button would not be counted in its turn.
            if (won == 8)
                game.experience.SetLevel(game.GetMinimumLevelForEvents());
            int shown = CountParts();
            // Compares with the count after the mission before. A negative difference fails too,
            // so a part that was open can't disappear again.
            Assert.True(shown - parts is 0 or 1, $"After mission {won}, {shown - parts} more parts are open.");
            parts = shown;
            // A mark would make players look for a missing button.
            Assert.DoesNotContain(MenuNavigationBar.inst!.NavigationButtons,
                static button => button.shownNews > 0 && !button.sceneObject.activeSelf);
        }
        (player.highestCompletedLevelIndex, player.hasAllUnlocks) = (2, true);
        // The profile goes back to three missions but has all unlocks. The first pair of values
        // checks that it shows as many parts as the finished player of the loop, the second that
        // these are 13. A new part of the menu changes that number.
        Assert.Equal((parts, 13), (CountParts(), parts));

        // Loads the menu anew, since the parts follow the progress. The navigation buttons are
        // counted by their visibility, and up to seven parts that have no such button are added.
        // The badge must exist even while its part is closed, so its width is what tells.
        static int CountParts()
        {
            Scenes.Load(SceneNames.Menu);
            RunFrames(30);
            bool[] others =
            [
                Scenes.Find<ChapterChestRewardUIHandler>() != null, Scenes.Find<HunterPopupButton>() != null,
                Scenes.Find<CityPlate>() != null,
                Scenes.Find<DoublerBadge>()!.width > 0, BattlePassManager.IsEnabled(), ShopManager.sellsPacks,
                game.unlocks.Has(Unlock.CityNews),
            ];
            return MenuNavigationBar.inst!.NavigationButtons.Count(static button => button.sceneObject.activeSelf) - 2
                + others.Count(static isThere => isThere); // without the campaign and the settings
        }
    }

    [Fact]
    public void PartsThatAreDueTogetherAreIntroducedInTheirOrder()
    {
        // Stars, level and missions make three parts due at once. Escape ends one lesson per
        // visit, so three visits hear the three first sentences in the order of the introductions.
        game.lessons.SkipBasics();
        (player.starsCount, player.highestCompletedLevelIndex) = (3, Unlocks.MissionsFor(Unlock.Supplies) - 1);
        game.experience.SetLevel(2);
        List<string> heard = [];
        for (int visit = 0; visit < 3; visit++)
        {
            OpenLesson();
            heard.Add(sentence);
            Press(Key.Escape);
        }
        Assert.Equal([Localizer.text("UNLOCK_STAR_CHEST"), Localizer.text("TUTORIAL_RANKS_STEP_1"), Localizer.text("UNLOCK_SUPPLIES")],
            heard);
    }

    /// <summary>The player follows each lesson, leaves it with Escape, or looks at the settings first and then at another page.</summary>
    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Escape)]
    [InlineData(Key.Digit2)]
    public void ANewPlayerHearsEachSentenceOnce(Key habit)
    {
        // Finishes the lessons that belong to the first three missions, so the story can begin
        // with the third mission won.
        for (int mission = 0; mission < 3; mission++)
            game.lessons.FinishPartOf(mission);
        List<string> heard = [];
        for (int won = 3; won <= 17; won++)
        {
            player.highestCompletedLevelIndex = won - 1;
            game.stars.Win(won - 1, 0);
            game.experience.SetLevel(won);
            game.purse.hunterPoints.Add(10);
            Scenes.Load(SceneNames.Menu);
            RunSeconds(1);
            // This player opens the settings before a lesson can speak. The interruption must not
            // cost him a sentence or make him hear one twice.
            if (habit == Key.Digit2)
            {
                SettingsScreenHandler.openSettings();
                RunSeconds(2);
                Press(Key.Escape);
            }
            for (int step = 0; step < 25; step++)
            {
                RunSeconds(1);
                // Keys are pressed only when the lesson points at something and was noticed.
                // Earlier, the same key would go to the menu or count as turning away from a
                // lesson that has yet to be heard.
                if (Scenes.Find<TutorialManager>() is not { lit: not null, wasNoticed: true })
                    continue;
                // A sentence that stays for several steps is added once, but one that comes back
                // after another is added again. A, A, B gives A, B, whereas A, B, A keeps both A
                // and fails below.
                if (isSpeaking && sentence != "" && sentence != heard.LastOrDefault()) // what was heard before is only pointed at
                    heard.Add(sentence);
                Press(habit);
            }
        }
        // Distinct keeps the first of equal sentences in their order, so the lists match only if
        // nothing was repeated.
        Assert.Equal(heard.Distinct(), heard);
        // Proves that the story got as far as this part. An empty list would pass the check above.
        Assert.Contains(Localizer.text("UNLOCK_COIN_DOUBLER"), heard);
    }

    /// <summary>The player quits when he has heard that many sentences, and follows the hand at the next visit.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void ALessonThatThePlayerLeavesGoesOnAndRepeatsNoSentence(int heardBefore)
    {
        game.lessons.SkipBasics();
        game.lessons.SkipExtras();
        (player.highestCompletedLevelIndex, player.hasAllUnlocks) = (3, true);
        // Owning mines that were never equipped makes their lesson due. It has several sentences,
        // so it can be left in the middle.
        game.cards.Buy(VantorSkills.Minefield.Id);
        player.tutorialMinefieldEquipCompleted = false;
        List<string> heard = [];
        Visit(heardBefore);
        Assert.Equal((heardBefore, false), (heard.Count, player.tutorialMinefieldEquipCompleted));
        // The limit can't be reached, so this visit lasts until the lesson has ended.
        Visit(int.MaxValue);
        Assert.Equal(heard.Distinct(), heard);
        Assert.Equal((true, true), (heard.Contains(Localizer.text("LESSON_POCKET")), player.tutorialMinefieldEquipCompleted));

        void Visit(int most)
        {
            OpenLesson();
            while (MenuTutorial.isRunning)
            {
                RunSeconds(5); // reads
                // Repeats are not filtered here, unlike in the test above, so a sentence that the
                // second visit says again shows up in the list.
                if (sentence != "")
                    heard.Add(sentence);
                // Returns without a press. The lesson is still open then, and loading the menu for
                // the next visit is what cuts it off. The count covers both visits, as they share
                // the list.
                if (heard.Count == most)
                    return;
                Press(Key.Enter, framesAfter: 60);
            }
        }
    }

    [Fact]
    public void ALessonThatThePlayerLeavesTwiceDoesNotReturn()
    {
        game.lessons.SkipBasics();
        game.lessons.SkipExtras();
        (player.highestCompletedLevelIndex, player.hasAllUnlocks) = (3, true);
        game.cards.Buy(VantorSkills.Minefield.Id);
        player.tutorialMinefieldEquipCompleted = false;
        // Five seconds are enough to notice the lesson, so both times count as leaving it. The
        // third visit must be free of it, although it was never completed.
        for (int visit = 0; visit < 2; visit++)
        {
            OpenLesson();
            RunSeconds(5);
            Press(Key.Digit2, framesAfter: 30);
        }
        Scenes.Load(SceneNames.Menu);
        RunSeconds(5);
        Assert.Equal((false, false), (MenuTutorial.isRunning, player.tutorialMinefieldEquipCompleted));
    }

    /// <summary>It doesn't matter how the player has found a part.</summary>
    [Fact]
    public void NothingIsIntroducedThatThePlayerHasUsed()
    {
        game.lessons.SkipBasics();
        player.starsCount = 3;
        player.highestCompletedLevelIndex = Unlocks.MissionsFor(Unlock.CoinDoubler) - 1;
        game.experience.SetLevel(game.GetMinimumLevelForEvents());
        Scenes.Load(SceneNames.Menu);
        RunSeconds(1);
        (Func<bool> isDue, Action use)[] parts =
        [
            (Introduces(Unlock.StarChest), static () => game.EditPlayer().ClaimedCampaignChestsAmount++),
            (static () => TutorialRankAchieved.isDue, static () =>
            {
                while (RankLadder.hasUnclaimed)
                    RankLadder.ClaimNext();
            }),
            (Introduces(Unlock.Supplies), static () => DailySupplies.Take(1)),
            (Introduces(Unlock.HunterPoints), static () => GameScreen.Open<HunterPointsPopup>().Close()),
            (Introduces(Unlock.CityNews), WatchNews),
            (Introduces(Unlock.CityMap), static () => Scenes.Find<CityPlate>()!.open()),
            (Introduces(Unlock.Vouchers), static () => game.EditPlayer().totalNumberOfPurchasedIAPS++),
            (Introduces(Unlock.Challenges), static () => MenuStateManager.Instance!.ShowChallenges()),
        ];
        // The parts are used one after another in the same menu. Each has to be due before its use
        // and not after, which shows that the use itself counts as the introduction, without any
        // lesson. The number in a message is the position in the list above.
        for (int i = 0; i < parts.Length; i++)
        {
            Assert.True(parts[i].isDue(), $"Part {i} isn't due.");
            parts[i].use();
            RunFrames(3);
            // Some uses open another page or chapter of the menu, so the next part starts from the
            // campaign again.
            MenuStateManager.Instance!.Show<CampaignPanel>();
            Assert.False(parts[i].isDue(), $"Part {i} is introduced although the player has used it.");
        }

        // Returns a question and not an answer, as it is asked twice: before the part is used and
        // after.
        static Func<bool> Introduces(Unlock part) => () => TutorialUnlock.IsDue(part);

        static void WatchNews()
        {
            CityNews.Play(AdsPos.ExtraChest, static () => { });
            WatchFilm();
        }
    }

    [Fact]
    public void TheMenuGoesOnAfterAnInvitationWhicheverWayItIsClosed()
    {
        game.lessons.SkipBasics();
        game.lessons.SkipExtras();
        // Sets all bits but one, so only the city news count as new. For a part with the value 3,
        // the last eight bits would be 11110111.
        player.introducedUnlocks = ~(1 << (int)Unlock.CityNews);
        player.highestCompletedLevelIndex = Unlocks.MissionsFor(Unlock.CityNews) - 1;
        game.experience.SetLevel(game.GetMinimumLevelForEvents());
        // With the ranks claimed, their lesson isn't due and can't take the place of the one that
        // is expected.
        player.progressionClaimedRankNumber = player.level;
        Scenes.Load(SceneNames.Menu);
        PlayUntil(static () => Scenes.Find<JoinLiveEventsPopup>() != null);
        RunSeconds(3);
        // The lesson stays back for as long as the invitation is open, and starts only after
        // Escape has closed it.
        Assert.False(MenuTutorial.isRunning);
        Press(Key.Escape);
        PlayUntil(static () => Scenes.Find<TutorialManager>()?.lit != null);
        Assert.Equal(Localizer.text("UNLOCK_CITY_NEWS"), sentence);
    }

    /// <summary>The settings open after more than a second or after four. By then the sentence is written.</summary>
    [Theory]
    [InlineData(1.5f, true)]
    [InlineData(4, false)]
    public void ASentenceThatAWindowInterruptsIsSaidOnceMore(float after, bool isSaidAgain)
    {
        game.lessons.SkipBasics();
        player.highestCompletedLevelIndex = Unlocks.MissionsFor(Unlock.Supplies) - 1;
        OpenLesson();
        InterruptLesson();
        // Interrupted early, the part stays new and the lesson returns once the window is closed.
        // Interrupted after four seconds, the sentence counts as heard, and both values are false.
        Assert.Equal((isSaidAgain, isSaidAgain), (MenuTutorial.isRunning, game.unlocks.IsNew(Unlock.Supplies)));
        if (isSaidAgain)
            InterruptLesson();
        // The second interruption comes just as early as the first, but a sentence gets one
        // repetition only, so the part now counts as introduced.
        Assert.Equal((false, false), (MenuTutorial.isRunning, game.unlocks.IsNew(Unlock.Supplies)));

        void InterruptLesson()
        {
            RunSeconds(after);
            SettingsScreenHandler.openSettings();
            RunSeconds(1);
            Assert.False(MenuTutorial.isRunning);
            Press(Key.Escape);
            // Gives the lesson time to return after the window has closed, so that its absence
            // means something.
            RunSeconds(2.2f);
        }
    }

    /// <summary>The city hides the hunter points. Their lesson would hold its pages and take Escape if it tried again and again.</summary>
    [Fact]
    public void ALessonWhoseButtonIsHiddenWaitsForTheNextVisit()
    {
        game.lessons.SkipBasics();
        game.lessons.SkipExtras();
        // Only the hunter points are new, while the missions reach as far as the city, so the
        // player can go where their button is hidden.
        player.introducedUnlocks = ~(1 << (int)Unlock.HunterPoints);
        player.highestCompletedLevelIndex = Unlocks.MissionsFor(Unlock.CityMap) - 1;
        Scenes.Load(SceneNames.Menu);
        RunSeconds(1);
        Press(Key.C);
        RunSeconds(10);
        // The lesson had ten seconds to try its hidden button. This Escape must reach the city and
        // lead back to the map.
        Press(Key.Escape, framesAfter: 30);
        Assert.Equal((false, true), (MenuTutorial.isRunning, Scenes.Find<GalaxyMapPanel>() != null));
        OpenLesson();
        Assert.Equal(Localizer.text("UNLOCK_HUNTER_POINTS"), sentence);
    }

    [Fact]
    public void AnEarlyPressCompletesARemarkAndTheNextOneGoesOn()
    {
        IntroduceCityMap();
        Press(Key.Enter, framesAfter: 3);
        Assert.True(MenuTutorial.isRunning);
        List<Text> texts = [];
        Scenes.Find<TutorialManager>()!.sceneObject.GetAllInChildren(texts);
        // Looks at the texts on the screen, because the typewriter returns its sentence before it
        // has finished writing. The first Enter has to show the rest at once, and only the second
        // one closes the remark.
        Assert.Contains(texts, static text => text.text == Localizer.text("UNLOCK_CITY_MAP"));
        Press(Key.Enter, framesAfter: 3);
        Assert.False(MenuTutorial.isRunning);
    }

    [Theory]
    [InlineData(0.2f, true)]
    [InlineData(2, false)]
    public void ALessonFromWhichThePlayerTurnsAwayReturnsIfHeHasNotNoticedIt(float after, bool returns)
    {
        game.lessons.SkipBasics();
        player.highestCompletedLevelIndex = Unlocks.MissionsFor(Unlock.Ranks) - 1;
        game.unlocks.Introduce(Unlock.StarChest);
        game.experience.SetLevel(2);
        OpenLesson();
        RunSeconds(after);
        // Goes to another page and back within the same visit. After 0.2 seconds the player can't
        // have noticed the lesson, so it is offered again; after 2 seconds his turning away
        // counts.
        Press(Key.Digit2, framesAfter: 30);
        Press(Key.Digit1);
        RunSeconds(3);
        Assert.Equal(returns, MenuTutorial.isRunning);
    }

    [Fact]
    public void EscapeBeforeBoltSpeaksBelongsToTheMenu()
    {
        // Needed for the profile that it sets. The menu is loaded again right after, to press
        // Escape before the lesson points at anything.
        IntroduceCityMap();
        Scenes.Load(SceneNames.Menu);
        RunSeconds(1);
        Press(Key.Escape);
        Assert.NotNull(Scenes.Find<PopupHandler>()); // asks whether to quit
        // Closes the question, after which the lesson must still come, as the first Escape was not
        // meant for it.
        Press(Key.Escape);
        PlayUntil(static () => Scenes.Find<TutorialManager>()?.lit != null);
        Assert.Equal(Localizer.text("UNLOCK_CITY_MAP"), sentence);
    }

    /// <summary>Enter would press the window's button instead of the remark's.</summary>
    [Fact]
    public void ARemarkWaitsUntilOpenWindowsAreClosed()
    {
        int begin = IntroduceCityMap();
        // Opens the settings at 18 successive frames around the one at which the remark appears.
        // In each round it must be absent while the window is open and come afterwards, even if it
        // had just begun.
        for (int frame = begin - 12; frame < begin + 6; frame++)
        {
            Scenes.Load(SceneNames.Menu);
            RunFrames(frame);
            SettingsScreenHandler.openSettings();
            RunSeconds(1);
            Assert.False(MenuTutorial.isRunning, $"after {frame} frames");
            Press(Key.Escape);
            PlayUntil(static () => Scenes.Find<TutorialManager>()?.lit != null);
        }
    }

    /// <summary>
    /// Makes the city map the only new part, with just the missions that open it, and returns the
    /// frames that its lesson took to appear.
    /// </summary>
    private int IntroduceCityMap()
    {
        game.lessons.SkipBasics();
        game.lessons.SkipExtras();
        player.introducedUnlocks = ~(1 << (int)Unlock.CityMap);
        player.highestCompletedLevelIndex = Unlocks.MissionsFor(Unlock.CityMap) - 1;
        return OpenLesson();
    }

    [Fact]
    public void APartCanBeUsedWhileItIsIntroduced()
    {
        IntroduceCityMap();
        var map = Scenes.Find<GalaxyMapPanel>()!;
        int chapter = map.chapter;
        Press(Key.Q, framesAfter: 60);
        // Turning to the chapter before is no reason to end the lesson. Opening the city, to which
        // it points, is.
        Assert.Equal((chapter - 1, true), (map.chapter, MenuTutorial.isRunning));
        Click(Scenes.Find<CityPlate>()!.Get<Button>()!);
        Assert.Equal((true, false), (Scenes.Find<CityMapPanel>() != null, MenuTutorial.isRunning));
    }

    [Fact]
    public void TheLessonAboutRanksEndsOnceTheyAreClaimed()
    {
        game.lessons.SkipBasics();
        player.highestCompletedLevelIndex = Unlocks.MissionsFor(Unlock.Ranks) - 1;
        game.unlocks.Introduce(Unlock.StarChest);
        game.experience.SetLevel(2);
        OpenLesson();
        Assert.Equal(Localizer.text("TUTORIAL_RANKS_STEP_1"), sentence);
        Press(Key.R);
        // No Enter follows the key, so the lesson has to notice by itself that it has nothing left
        // to explain.
        PlayUntil(static () => !MenuTutorial.isRunning);
    }

    [Fact]
    public void ALessonNeverPutsMinesInPlaceOfBetterGear()
    {
        game.lessons.SkipBasics();
        game.cards.Buy(VantorSkills.Minefield.Id);
        // Index pairs each piece of gear with its position: the grenade goes to slot 0, the turret
        // to slot 1 and the health pack to slot 2. That leaves no slot free for the mines.
        foreach (var (slot, gear) in new[] { EquipmentIds.GRENADE, EquipmentIds.TURRET, EquipmentIds.HEALTH_PACK }.Index())
            game.loadout.Equip(slot, gear);
        foreach (var card in new[] { VantorSkills.Grenade, VantorSkills.Turret, VantorSkills.HealthPack })
            game.cards.Upgrade(card.Id, 3);
        Assert.False(TutorialMinefieldEquip.isDue);
        // The mines catch up with the gear in the slots. Being equal is enough for the lesson to
        // suggest them.
        game.cards.Upgrade(VantorSkills.Minefield.Id, 3);
        Assert.True(TutorialMinefieldEquip.isDue);
    }

    [Fact]
    public void BuyingGearStartsTheLessonAboutEquippingIt()
    {
        game.lessons.SkipBasics();
        player.hasAllUnlocks = true;
        game.cards.Buy(VantorSkills.Minefield.Id);
        game.loadout.Equip(0, EquipmentIds.MINEFIELD);
        // Exactly the price, so the purse shows whether the purchase has happened: it stays full
        // while the player is asked, and is empty afterwards.
        player.coins = VantorSkills.Stimpack.BuyCost;
        Scenes.Load(SceneNames.Menu);
        RunSeconds(1);
        MenuStateManager.Instance!.ShowCard<EquipmentPanelHandler>(VantorSkills.Stimpack.Id);
        RunFrames(5);
        Press(Key.U, framesAfter: 5);
        Assert.Equal(VantorSkills.Stimpack.BuyCost, game.purse.coins.amount); // first the player is asked
        Press(Key.Enter, framesAfter: 5);
        Assert.NotNull(Scenes.Find<ContentUnlockedPanelHandler>());
        Press(Key.Escape, framesAfter: 5);
        // Closing the window about the new gear starts the lesson at once, without loading the
        // menu again.
        Assert.Equal((0, true, false), (game.purse.coins.amount, MenuTutorial.isRunning, player.tutorialMinefieldEquipCompleted));
        RunSeconds(0.5f);
        Press(Key.Enter, framesAfter: 30);
        Press(Key.Digit2, framesAfter: 5);
        // Slots count from zero, so the key 2 puts the gear in slot 1. The mines keep slot 0.
        Assert.Equal((1, true), (game.loadout.SlotOf(EquipmentIds.STIMPACK), player.tutorialMinefieldEquipCompleted));
    }

    /// <summary>
    /// The lesson leads from the shop's button to the opened chest. Players who have opened one before are only shown the way.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void ALessonLeadsToTheFirstFreeChest(int hadBefore, bool isOpened)
    {
        StartLessonOfFreeChest(hadBefore);
        // The chest is closed again when the lesson ends, so it is watched after each press. The
        // total is 1 in both cases: a player who had none opens one, and a player who had one
        // opens no other.
        bool wasOpen = false;
        for (int second = 0; second < 60 && MenuTutorial.isRunning; second++) // a film comes between
        {
            Press(Key.Enter, framesAfter: 60);
            wasOpen |= ChestOpeningPanelHandler.Instance.isOpen;
        }
        Assert.Equal((false, isOpened, 1), (MenuTutorial.isRunning, wasOpen, player.totalFreeChests));
        Assert.False(ChestOpeningPanelHandler.Instance.isOpen); // the lesson leads out of the chest, too
    }

    [Fact]
    public void TheLessonOfTheFreeChestGoesOnWhicheverKeyOpensIt()
    {
        StartLessonOfFreeChest(hadBefore: 0);
        // A film can lie over the opened chest, so both conditions must be met before the other
        // key is tried.
        while (!ChestOpeningPanelHandler.Instance.isOpen || Scenes.Find<FilmScreen>() != null)
            Press(Key.Enter, framesAfter: 5);
        RunSeconds(1);
        // Enter has led here, but Space opens the chest as well. The lesson has to follow what
        // happens to the chest and not its own key.
        Press(Key.Space, framesAfter: 120);
        List<Text> texts = [];
        Scenes.Find<TutorialManager>()!.sceneObject.GetAllInChildren(texts);
        Assert.Contains(texts, static text => text.text.StartsWith("All of this is yours now"));
    }

    [Fact]
    public void TheLessonOfTheFreeChestEndsWhenThePlayerTurnsToAnotherPartOfTheShop()
    {
        StartLessonOfFreeChest(hadBefore: 0);
        // The condition presses Enter itself, so each check moves the lesson one step on until the
        // shop is open.
        RunUntil(static () =>
        {
            Press(Key.Enter, framesAfter: 5);
            return MenuPanelsManager.inst!.currentActivePanel is ShopPanelHandler;
        });
        RunSeconds(1.5f);
        Assert.True(MenuTutorial.isRunning);
        // Turns to another part of the shop. The check just before makes sure that it is this key
        // that ends the lesson.
        Press(Key.E, framesAfter: 120);
        Assert.False(MenuTutorial.isRunning);
    }

    /// <summary>
    /// Skips the other lessons and introductions, so that none comes before the one that is started
    /// here by hand. The number of chests had before decides whether the lesson opens one or only
    /// shows the way.
    /// </summary>
    private void StartLessonOfFreeChest(int hadBefore)
    {
        game.lessons.SkipBasics();
        game.unlocks.SkipIntroductions();
        (player.totalFreeChests, player.highestCompletedLevelIndex) = (hadBefore, Unlocks.MissionsFor(Unlock.Shop) - 1);
        Scenes.Load(SceneNames.Menu);
        RunSeconds(1);
        MenuTutorial.Start<TutorialDailyReward>();
        RunSeconds(2); // the player looks around first
    }

    private static bool isSpeaking => Scenes.Find<TutorialManager>()!.sceneObject.GetInChildren<Typewriter>() != null;

    /// <summary>Empty while the hand leads on without words.</summary>
    private static string sentence => Scenes.Find<TutorialManager>()!.sceneObject.GetInChildren<Typewriter>()?.getText() ?? "";

    /// <summary>The button at which the lesson points.</summary>
    private static Button? lit => Scenes.Find<TutorialManager>()?.lit?.sceneObject.Get<Button>();

    /// <summary>
    /// The opacity of the image that dims the menu. It relies on the image that the search below
    /// the lesson returns, so another image placed ahead of it could change what is measured.
    /// </summary>
    private static float darkness => Scenes.Find<TutorialManager>()!.sceneObject.GetInChildren<Image>()!.color.a;

    /// <summary>Opens the menu, and waits until its lesson points at something. Returns the number of frames.</summary>
    private static int OpenLesson()
    {
        Scenes.Load(SceneNames.Menu);
        RunFrames(2); // the previous scene is gone
        // The two frames that have just run are counted in. If the menu is loaded at frame 100 and
        // something is lit at 160, the result is 60. Without those two frames, the lesson of the
        // previous scene could end the wait at once.
        int start = Time.frame - 2;
        PlayUntil(static () => Scenes.Find<TutorialManager>()?.lit != null);
        return Time.frame - start;
    }

    /// <summary>Reads the sentence, and presses Enter.</summary>
    private static void FollowLesson()
    {
        // An earlier Enter would only complete the sentence instead of leading on.
        PlayUntil(static () => Scenes.Find<TutorialManager>()!.wasRead);
        Press(Key.Enter, framesAfter: 5);
    }

    /// <summary>
    /// Finds hidden buttons, too, as the list also holds those of closed parts. It fails if no
    /// button has a panel of that type.
    /// </summary>
    private static Button ButtonOf<T>() where T : MenuPanel =>
        MenuNavigationBar.inst!.NavigationButtons.Find(static button => button.panel is T)!.Get<Button>()!;

    /// <summary>
    /// Clicks the middle of the button as the player would, so whatever lies above it gets the
    /// click instead. The button is held for one frame, and the second afterwards lets the opened
    /// page settle.
    /// </summary>
    private static void Click(Button button)
    {
        Input.MovePointer(button.rectTransform.screenRect.center);
        RunFrames(2);
        Input.Set(PointerButton.Left, true);
        RunFrames(1);
        Input.Set(PointerButton.Left, false);
        RunSeconds(1);
    }
}
