/*
 * Plays through what the menu recommends to a player: new gear, a stronger leader and affordable
 * upgrades. The tests open the menu, grant cards, coins or ranks, and mark the recommendations
 * they aren't about as considered, so that the key under test meets the offer they mean. Those
 * about chests share two helpers: OpenMissionsChest fills a chest inside a mission and waits for
 * its offer, TakeNews accepts new gear at a chest in the menu. The others work on the map and the
 * card panels. Results are read from card levels, coins, button texts and the active panel, so
 * most waits are there to let a screen catch up.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

public sealed class NextUpgradeTests : MenuFixture
{
    [Fact]
    public void AMissionsChestUpgradesTheLeaderAtOnce()
    {
        OpenMenu();
        game.lessons.Learn(Lesson.Chest);
        // The gear counts as considered from here on. Otherwise the chest could offer it instead
        // of the leader's upgrade.
        NewGear.Consider(NewGear.Find()!);
        var leader = game.loadout.character;
        int level = game.cards.LevelOf(leader.Id);
        // The leader gets just the tokens that he lacks for one level, and on the next line at
        // least its price in coins, so that one press can raise him by one level.
        game.cards.Add(leader.Id, leader.GetMissingTokensForCurrentLevel());
        game.purse.coins.Add(leader.upgradePrice.amount, "");
        // The chest's button is recognized by the first gain of the upgrade. It is described from
        // the level before the upgrade, so this has to come before the key is pressed.
        OpenMissionsChest(SkillUpgradeStatsHandler.DescribeGains(leader, level).First());
        Press(Key.U);
        // Both values matter: the level has risen by one, and the chest is still open, which means
        // that the upgrade was bought on the spot.
        Assert.Equal((level + 1, true), (game.cards.LevelOf(leader.Id), ChestOpeningPanelHandler.Instance.isOpen));
    }

    [Fact]
    public void NewGearThatIsChosenAtAMissionsChestIsShownInTheMenu()
    {
        OpenMenu();
        game.lessons.Learn(Lesson.Chest);
        // Without coins no upgrade can be paid, so the gear doesn't compete with one for the
        // chest's offer.
        player.coins = 0;
        BetterLeader.Consider(BetterLeader.Find()!);
        var gear = NewGear.Find()!;
        OpenMissionsChest(string.Format(Localizer.text("GEAR_NEW"), gear.GetName()));
        Press(Key.V);
        // The key leads out of the mission. The menu has to exist again before its active panel
        // can be asked for, hence two waits.
        RunUntil(static () => MenuStateManager.Instance != null);
        PlayUntil(static () => panels.currentActivePanel is EquipmentPanelHandler);
    }

    /// <summary>Another rank is celebrated after the chest. Meanwhile, the menu must not take itself for free.</summary>
    [Fact]
    public void NewGearThatIsChosenAtARanksChestIsShownAfterTheLastRank()
    {
        OpenWholeMenu();
        game.lessons.Learn(Lesson.Chest);
        player.coins = 0;
        // Picks the highest rank with a chest that leaves two more ranks to celebrate. At level 10
        // the range runs from 1 to 8, so ranks 9 and 10 are still unclaimed after the chest. Last
        // throws if no rank in the range gives a chest.
        int chest = Enumerable.Range(1, player.level - 2).Last(static rank => RankLadder.RewardOf(rank)?.given is PlayerRewardChest);
        // With the rank before the chest's as the last claimed one, the celebration begins at the
        // chest.
        game.EditPlayer().progressionClaimedRankNumber = chest - 1;
        RankUpPanelHandler.Show();
        while (!ChestOpeningPanelHandler.Instance.isOpen)
            Press(Key.Enter);
        TakeNews();
        // The gear was accepted, but the celebration goes on, because a rank is still unclaimed.
        // The equipment may open only when the loop below has closed that screen.
        Assert.Equal((nameof(RankUpPanelHandler), true), (game.getCurrentScreenName(), RankLadder.hasUnclaimed));
        while (Scenes.Find<RankUpPanelHandler>() != null)
            Press(Key.Enter);
        PlayUntil(static () => panels.currentActivePanel is EquipmentPanelHandler);
    }

    [Fact]
    public void NewGearThatIsChosenAtAChallengesChestIsShownAfterTheNextReward()
    {
        OpenWholeMenu();
        game.lessons.Learn(Lesson.Chest);
        // The next reward is shown by the chest's own callback, so the wish to see the gear has to
        // outlast a screen that opens after the chest.
        ChestOpeningPanelHandler.Open([Chests.SmallChest], whenDone: static () =>
            ChallengeRewardClaimPanelHandler.Show(0, isVip: false, static () => { }));
        TakeNews();
        // Two seconds are enough for a jump to the equipment that comes too early to show up in
        // the next check.
        RunSeconds(2);
        Assert.Equal(nameof(ChallengeRewardClaimPanelHandler), game.getCurrentScreenName());
        Press(Key.Enter);
        PlayUntil(static () => panels.currentActivePanel is EquipmentPanelHandler);
    }

    [Fact]
    public void NewGearThatIsChosenAtAChestOfTheSuppliesIsShownInPlaceOfThem()
    {
        OpenWholeMenu();
        game.lessons.Learn(Lesson.Chest);
        // The supplies are opened first and lie under the chest. Unlike a further reward, they
        // have nothing left to grant, so they are expected to be gone at once.
        DailySignPanel.Show();
        ChestOpeningPanelHandler.Open([Chests.DailyChest]);
        TakeNews();
        Assert.Equal((null, true), (Scenes.Find<DailySignPanel>(), panels.currentActivePanel is EquipmentPanelHandler));
    }

    /// <summary>Waits until a chest in the menu offers to look at new gear, and does that.</summary>
    private static void TakeNews()
    {
        player.coins = 0; // for no upgrade
        // The continue button becomes active once the chest has shown what is in it. A key pressed
        // earlier would not meet the offer.
        PlayUntil(static () => ChestOpeningPanelHandler.Instance.continueButton.sceneObject.activeInHierarchy);
        RunSeconds(0.5f);
        Press(Key.V);
    }

    /// <summary>Opens the chest in a mission, and waits for a button with a text.</summary>
    private static void OpenMissionsChest(string offer)
    {
        Enter(static () => game.startMission(2));
        // The haul is drawn before the chest opens, while the mission is running, so that its
        // cards are known to the screen from the start.
        ChestOpeningPanelHandler.Open(ChestHaul.Fill([Chests.MissionChest]));
        // Looks through the buttons again on each try, since the offer appears some time after the
        // chest. The text has to match exactly, so callers build it with the same localized format
        // as the screen.
        PlayUntil(() =>
        {
            List<ButtonFace> faces = [];
            Scenes.FindAll(faces);
            return faces.Exists(face => face.label.text == offer);
        });
        RunFrames(10);
    }

    [Fact]
    public void ACharacterIsOnlyRecommendedOnceHisRankIsClaimed()
    {
        OpenMenu();
        var strong = VantorSkills.CharacterMachineGun;
        // The level reaches the rank that the character needs, but the claimed rank stays one
        // below. If he needs rank 12, the level is 12 and the claimed rank 11, and the single
        // claim below makes the difference.
        game.experience.SetLevel(strong.GetRequiredRankNumber());
        game.EditPlayer().progressionClaimedRankNumber = player.level - 1;
        Assert.NotSame(strong, BetterLeader.Find());
        RankLadder.ClaimNext();
        Assert.Same(strong, BetterLeader.Find());
    }

    [Fact]
    public void ALostMissionNamesAStrongerLeaderEvenIfThePlayerHasLookedAtHimAndLeadsToTheMap()
    {
        OpenMenu();
        var better = VantorSkills.CharacterMachineGun;
        game.cards.Buy(better.Id);
        // Raised well above a fresh card, so that he is clearly better than the current leader.
        game.cards.Upgrade(better.Id, 7);
        // This is what looking at him does to the recommendation. The screen of a lost mission has
        // to name him all the same.
        BetterLeader.Consider(better);
        Enter(static () => game.startMission(2));
        FailureScreenHandler.ShowFailure();
        // Dividing by the time scale keeps the wait long enough in slow motion: at a scale of 0.5
        // it asks for four seconds.
        RunSeconds(2 / Time.scale);
        List<Text> texts = [];
        Scenes.FindAll(texts);
        string advice = string.Format(Localizer.text("LOST_BETTER_LEADER"), better.GetName(), game.loadout.character.GetName());
        Assert.Contains(texts, text => text.text == advice);
        Press(Key.Escape);
        RunUntil(static () => MenuStateManager.Instance != null);
        // The menu exists before the change of scenes is over. The further second leaves time for
        // a panel that opens late, so that the check sees where the player really ends up.
        PlayUntil(static () => !SceneChange.isTransitioning);
        RunSeconds(1);
        Assert.IsType<CampaignPanel>(panels.currentActivePanel);
    }

    [Fact]
    public void AChestInTheMenuOffersOneUpgradeAfterTheOtherAndFirstThoseOfWhatWasInIt()
    {
        OpenMenu();
        game.lessons.Learn(Lesson.Chest);
        // Each card in use can be upgraded at least once, so there is a whole series of offers,
        // and the order in which they come can be told.
        foreach (var card in Skill.All.Values.Where(game.loadout.Uses))
        {
            game.cards.Add(card.Id, card.GetMissingTokensForCurrentLevel());
            game.purse.coins.Add(card.upgradePrice.amount, "");
        }
        Assert.NotNull(NewGear.Find()); // which would lead away from the chest
        // Drawing the haul here lets the test look up which cards are in it.
        var chest = ChestHaul.Fill([Chests.LargeChest]);
        ChestOpeningPanelHandler.Open(chest);
        PlayUntil(static () => ChestOpeningPanelHandler.Instance.continueButton.sceneObject.activeInHierarchy);
        var inUse = Skill.All.Values.Where(game.loadout.Uses).ToList();
        // The first drawn card that the player also uses is expected to be offered first. First
        // throws if the chest holds no such card, so the test relies on a large chest having one.
        var found = chest[0].cards.Select(static drawn => drawn.card).First(inUse.Contains);
        int level = game.cards.LevelOf(found.Id);
        Press(Key.U);
        Assert.Equal(level + 1, game.cards.LevelOf(found.Id));
        // The coins are noted after the first upgrade. The press that follows at once must leave
        // them as they are.
        int coins = game.purse.coins.amount;
        Press(Key.U); // too soon to know what is offered next
        Assert.Equal(coins, game.purse.coins.amount);
        // The limit of 20 ends the loop if the presses stop having an effect. The check below then
        // fails instead of the test running forever.
        for (int press = 0; press < 20 && CanUpgrade(); press++)
        {
            RunSeconds(0.6f); // reads what is offered next
            Press(Key.U);
        }
        Press(Key.U); // once too often, while new gear is offered
        // Nothing is left that could be upgraded, and the surplus press has neither closed the
        // chest nor led away from it.
        Assert.Equal((false, true), (CanUpgrade(), ChestOpeningPanelHandler.Instance.isOpen));

        // An upgrade needs both enough tokens and enough coins, so running out of either ends the
        // series.
        bool CanUpgrade() => inUse.Exists(static card => card.CanSkillBeUpgraded() && card.upgradePrice.canBePaid);
    }

    [Fact]
    public void TheMapsUpgradeIsBoughtThereAsAtAChest()
    {
        OpenMenu();
        // The leader and the gear found here are marked as considered, so that the map has the
        // upgrade left to offer.
        BetterLeader.Consider(BetterLeader.Find()!);
        NewGear.Consider(NewGear.Find()!);
        // Without tokens no other card can be upgraded. The leader then gets his own, which makes
        // his upgrade the one on offer.
        player.tokens.Clear();
        var leader = game.loadout.character;
        int level = game.cards.LevelOf(leader.Id);
        game.cards.Add(leader.Id, leader.GetMissingTokensForCurrentLevel());
        game.purse.coins.Add(leader.upgradePrice.amount, "");
        RunSeconds(0.5f);
        Press(Key.U);
        // The active panel is checked too, because the purchase must not lead away from the map.
        Assert.Equal((level + 1, true), (game.cards.LevelOf(leader.Id), panels.currentActivePanel is CampaignPanel));
    }

    /// <summary>One rank brings Ember, who is welcomed before the next mission, and a later one the live events.</summary>
    [Fact]
    public void TheMapShowsAtOnceWhatItsUpgradeHasOpened()
    {
        Utils.deviceClock = static () => new DateTime(2026, 12, 10, 12, 0, 0, DateTimeKind.Utc); // there is a special event
        OpenMenu();
        game.lessons.Learn(Lesson.Ranks);
        BetterLeader.Consider(BetterLeader.Find()!);
        NewGear.Consider(NewGear.Find()!);
        var leader = game.loadout.character;
        // The upgrade itself lifts the player to the rank that brings the character. The map stays
        // open meanwhile, so its button has to change without being opened anew.
        UpgradeUpTo(VantorSkills.CharacterFlamethrower.GetRequiredRankNumber());
        Assert.Equal("Welcome, Ember", Scenes.Find<GalaxyMapPanel>()!.nextMissionButton.Get<ButtonFace>()!.label.text);
        // The timer has to be missing now, or finding it after the second upgrade would prove
        // nothing.
        Assert.Null(Scenes.Find<LiveEventsTimerHandler>());
        UpgradeUpTo(game.GetMinimumLevelForEvents());
        Assert.NotNull(Scenes.Find<LiveEventsTimerHandler>());

        // Places the player one point short of a rank and lets the experience of an upgrade carry
        // him over it. For rank 8, the claimed rank and the level become 7, and all but one of the
        // missing points are added. The press of U then has to reach level 8.
        void UpgradeUpTo(int rank)
        {
            player.tokens.Clear();
            game.cards.Add(leader.Id, leader.GetMissingTokensForCurrentLevel());
            game.purse.coins.Add(leader.upgradePrice.amount, "");
            player.progressionClaimedRankNumber = rank - 1;
            game.experience.SetLevel(rank - 1);
            game.experience.Add(game.experience.missing - 1);
            RunSeconds(0.5f);
            Press(Key.U);
            Assert.Equal(rank, player.level);
        }
    }

    [Fact]
    public void TheKeyOnlyUpgradesTheCardOnShow()
    {
        OpenMenu();
        player.tokens.Clear();
        // The slots are emptied before the grenade goes into the first one. That leaves the health
        // pack as gear which could be upgraded but isn't carried.
        for (int slot = 0; slot < player.equippedActiveSkills.Length; slot++)
            game.loadout.Equip(slot, EquipmentIds.NONE);
        game.loadout.Equip(0, EquipmentIds.GRENADE);
        NewGear.Consider(NewGear.Find()!);
        Skill[] cards = [game.loadout.character, VantorSkills.Grenade, VantorSkills.HealthPack];
        // The levels are noted before anything is granted, in the order of the cards, so that both
        // lists can be compared by position.
        int[] levels = Array.ConvertAll(cards, card => game.cards.LevelOf(card.Id));
        foreach (var card in cards)
        {
            game.cards.Add(card.Id, card.GetMissingTokensForCurrentLevel());
            game.purse.coins.Add(card.upgradePrice.amount, "");
        }
        Press(Key.Digit2);
        // Three cards could be paid, and the key is pressed three times. As the leader has tokens
        // for one level, the further presses show whether the key reaches for a card that isn't on
        // show.
        for (int press = 0; press < 3; press++)
            Press(Key.U);
        Assert.IsType<CharactersPanelHandler>(panels.currentActivePanel);
        Assert.Equal([levels[0] + 1, levels[1], levels[2]], cards.Select(card => game.cards.LevelOf(card.Id)));
        // Upgrades of gear that the player doesn't carry can wait.
        Assert.Equal((2, 1), (panels.Find<EquipmentPanelHandler>().CountNews(), panels.Find<EquipmentPanelHandler>().CountGifts()));
    }

    [Fact]
    public void ACardUpgradedTwiceShowsItsWorthAndReturnsToTheStand()
    {
        OpenMenu();
        Check<CharactersPanelHandler>(game.loadout.character);
        Check<EquipmentPanelHandler>(VantorSkills.Grenade);

        static void Check<T>(Skill card) where T : SkillsPanelHandler
        {
            MenuStateManager.Instance!.ShowCard<T>(card.Id);
            RunSeconds(0.5f);
            var stage = panels.Find<T>().sceneObject.GetInChildren<LinkActiveState>()!.linkedObjects[0];
            var (stand, camera) = (stage.GetInChildren<Turntable>()!, stage.GetInChildren<Camera>()!);
            // Size and view are taken before the first upgrade. Taken later, they might come from
            // the middle of the show and hide that something didn't return.
            var (size, view) = (stand.transform.localScale, camera.orthographicSize);
            for (int upgrade = 0; upgrade < 2; upgrade++) // the second one comes in the middle of the first one's show
            {
                game.cards.Add(card.Id, card.GetMissingTokensForCurrentLevel());
                game.purse.coins.Add(card.upgradePrice.amount, "");
                // The button gets two frames to notice the new tokens and coins before it is
                // clicked.
                RunFrames(2);
                panels.Find<T>().upgradeButton.Click();
                RunSeconds(0.5f);
            }
            var practice = Scenes.Find<TargetPractice>()!;
            // The show ends when its object is gone. Only then must the stand turn again and be
            // back in its place and size.
            PlayUntil(() => !practice.IsAlive());
            Assert.True(stand.enabled);
            Assert.Equal((0, size), (stand.transform.localPosition.X, stand.transform.localScale));
            Assert.Equal(view, camera.orthographicSize);
        }
    }

    [Fact]
    public void ACharacterWhoJoinsWhileTheSquadIsOpenAppearsThere()
    {
        OpenMenu();
        MenuStateManager.Instance!.ShowCard<CharactersPanelHandler>(game.loadout.character.Id);
        // The squad has to be on screen before the character joins. Otherwise it would be built
        // with him, and the update of an open panel would go untested.
        RunFrames(2);
        VantorSkills.CharacterShotgunSheriff.Join();
        RunFrames(2);
        // Counted after he has joined, so the expected text includes him. The old text would show
        // one fewer.
        int recruited = Skill.All.Values.Count(static card => card.Category == SkillCategory.CharacterSkill && !card.IsLocked());
        List<Text> texts = [];
        Scenes.FindAll(texts);
        Assert.Contains(texts, text => text.text == string.Format(Localizer.text("SQUAD_COUNT"), recruited, 9));
    }

    [Fact]
    public void NewGearIsOfferedBeforeOlderNewsUntilThePlayerHasSeenIt()
    {
        OpenMenu();
        // The character's rank counts as claimed, without which he would not be recommended.
        game.EditPlayer().progressionClaimedRankNumber = VantorSkills.CharacterMachineGun.GetRequiredRankNumber();
        BetterLeader.Consider(game.loadout.character);
        // Kept for the end of the test, where the same recommendation has to return.
        var better = BetterLeader.FindNew()!;
        RunFrames(2); // the map names what it offers, until something else is won
        game.cards.Buy(VantorSkills.FreezingGrenade.Id);
        game.cards.Buy(VantorSkills.OrbitalStrike.Id);
        RunFrames(2);
        List<ButtonFace> faces = [];
        Scenes.FindAll(faces);
        string offer = string.Format(Localizer.text("GEAR_NEW"), VantorSkills.OrbitalStrike.GetName());
        Assert.Contains(faces, face => face.label.text == offer);
        // Two cards were bought, but one is offered and counted as a gift. The recommendation
        // found before is pushed back, not lost.
        Assert.Same(VantorSkills.OrbitalStrike, NextUpgrade.Find());
        Assert.Equal(1, panels.Find<EquipmentPanelHandler>().CountGifts());
        MenuStateManager.Instance!.Show<EquipmentPanelHandler>(); // it opens with the new gear
        RunFrames(2);
        // Opening the equipment was enough to use up the news about the gear, so the older
        // recommendation is next again.
        Assert.Null(NewGear.Find());
        Assert.Same(better, NextUpgrade.Find());
    }

    [Fact]
    public void TheUpgradeButtonIsBrightForWhatThePlayerUses()
    {
        OpenMenu();
        BetterLeader.Consider(BetterLeader.Find()!);
        // Both cards get their tokens, so the one difference between them is that the grenade is
        // equipped.
        foreach (var card in new[] { VantorSkills.Grenade, VantorSkills.HealthPack })
            game.cards.Add(card.Id, card.GetMissingTokensForCurrentLevel());
        game.loadout.Equip(0, EquipmentIds.GRENADE);
        game.loadout.Equip(1, EquipmentIds.NONE);
        game.loadout.Equip(2, EquipmentIds.NONE);
        Assert.Equal((ButtonKind.Main, ButtonKind.Ordinary), (KindFor(VantorSkills.Grenade), KindFor(VantorSkills.HealthPack)));

        // Opens the equipment at a card and reads the kind of its upgrade button two frames later,
        // when the button has been brought up to date.
        ButtonKind KindFor(Skill card)
        {
            MenuStateManager.Instance!.ShowCard<EquipmentPanelHandler>(card.Id);
            RunFrames(2);
            return panels.Find<EquipmentPanelHandler>().upgradeButton.Get<ButtonFace>()!.kind;
        }
    }
}
