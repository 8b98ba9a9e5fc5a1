using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests the menu with keys or a gamepad alone.</summary>
public sealed class MenuTests : MenuTest
{
    private static MenuPanelsManager panels => MenuPanelsManager.inst!;

    public MenuTests()
    {
        OpenMenu(missionsWon: 7);
        game.setPlayerLevelDebug(game.GetMinimumLevelForEvents()); // so that all panels are open
        game.setPlayerProgressionClaimedLevelNumber(game.getPlayerLevel());
    }

    [Fact]
    public void EachPanelOpensByItsKeyAndAllocatesNothingAtRest()
    {
        RunSeconds(8); // meanwhile they are prepared
        for (int i = panels.MenuPanels.Count - 1; i >= 0; i--)
        {
            var panel = panels.MenuPanels[i];
            Input.Set(Key.Digit1 + (byte)i, true);
            RunFrames(1);
            Input.Set(Key.Digit1 + (byte)i, false);
            Assert.Equal((panel, true), (panels.currentActivePanel, panel.sceneObject.activeSelf));
            RunSeconds(3);
            Assert.True(Garbage.Of(static () => RunFrames(15)) == 0, $"{panel.name} allocates while nothing happens.");
        }
    }

    [Fact]
    public void TheShopIsLaidOutAheadButItsOffersStartWithTheFirstVisit()
    {
        RunSeconds(8); // meanwhile it is laid out
        Assert.NotNull(panels.Find<ShopPanelHandler>().freeChestButton);
        Assert.Equal(0, game.SpecialOfferTimestamp);
        Press(Key.Digit5);
        Assert.NotEqual(0, game.SpecialOfferTimestamp);
    }

    [Fact]
    public void APagesKeyDoesNotDependOnOtherPages()
    {
        var bar = MenuNavigationBar.inst!;
        var before = Keys();
        player.highestCompletedLevelIndex = 2;
        bar.UpdateNotificationsStatus();
        var few = Keys();
        Assert.Equal(4, few.Count);
        Assert.Equal(before.Take(4), few);

        List<(string, Key, float)> Keys() =>
            [.. from button in bar.NavigationButtons where button.panel != null && button.sceneObject.activeSelf
                select (button.panel!.nameId, button.Get<Shortcut>()!.key, button.transform.localPosition.Y)];
    }

    [Fact]
    public void AfterAnEventTheCampaignShowsTheNextMissionsChapter()
    {
        player.highestCompletedLevelIndex = 10;
        game.LastMissionNumberPlayedThisSession = 2;
        var tournament = LiveEventsController.Instance!.GetTournaments()[0];
        game.setSessionDataForLevel(0, new Mission { MissionType = MissionType.LiveEvent }, tournament);
        game.setSessionLiveEvent(tournament);
        Scenes.Load(SceneNames.Menu);
        RunSeconds(2);
        MenuStateManager.Instance!.Show(MenuStateManager.Instance.mainPanel);
        RunFrames(5);
        Assert.Equal(3, Scenes.Find<GalaxyMapPanel>()!.chapter);
    }

    [Fact]
    public void EscapeLeavesAPageFirstAndThenItsPanel()
    {
        Press(Key.Digit6);
        panels.Find<LiveEventsPanel>().Turn<LeaguePage>();
        Press(Key.Escape);
        Assert.IsType<LiveEventsPanel>(panels.currentActivePanel);
        Press(Key.Escape);
        Assert.Same(MenuStateManager.Instance!.mainPanel, panels.currentActivePanel);
    }

    [Fact]
    public void EscapeLeadsFromTheCityToTheMissionsAndOnlyThereOutOfTheGame()
    {
        Press(Key.C);
        Assert.NotNull(Scenes.Find<CityMapPanel>());
        Press(Key.Escape);
        Assert.Equal((true, true, true),
            (Scenes.Find<CityMapPanel>() == null, Scenes.Find<GalaxyMapPanel>() != null, Find("QUIT") == null));
        Press(Key.Escape);
        Assert.NotNull(Find("QUIT"));
    }

    [Fact]
    public void EscapeLeadsBackToWhereAPanelWasOpenedFrom()
    {
        var menu = MenuStateManager.Instance!;
        Press(Key.Digit6);
        panels.Find<LiveEventsPanel>().Turn<LeaguePage>();
        menu.OpenShop(GameCurrency.GEMS);
        menu.ShowCard<EquipmentPanelHandler>(VantorSkills.Turret.Id);
        menu.Show<RanksProgressionPanelHandler>();
        RunFrames(2);
        Press(Key.Escape);
        Assert.True(panels.Find<EquipmentPanelHandler>().GetSkillButton(VantorSkills.Turret)!.Get<SkillCardHandler>()!.isLifted);
        Press(Key.Escape);
        Assert.IsType<ShopPanelHandler>(panels.currentActivePanel);
        Press(Key.Escape);
        Assert.NotNull(Scenes.Find<LeaguePage>());
        Press(Key.Escape);
        Press(Key.Escape);
        Assert.Same(menu.mainPanel, panels.currentActivePanel);

        Press(Key.Enter);
        Click("MISSION_SQUAD");
        Press(Key.Escape);
        Assert.NotNull(Scenes.Find<PlanetDetailsPopup>());
        Press(Key.Escape);

        menu.Show<ShopPanelHandler>();
        Press(Key.Digit3); // the player's own choice
        Press(Key.Escape);
        Assert.Same(menu.mainPanel, panels.currentActivePanel);
    }

    [Fact]
    public void ANewRankIsCelebratedOnThePageOfTheRanks()
    {
        int rank = game.getPlayerLevel();
        game.setPlayerProgressionClaimedLevelNumber(rank - 1);
        Press(Key.Digit4, framesAfter: 5);
        Assert.NotNull(Scenes.Find<RankUpPanelHandler>());
        RunSeconds(1);
        Press(Key.Enter, framesAfter: 5);
        Assert.Equal((rank, true), (game.getPlayerProgressionClaimedLevelNumber(), Scenes.Find<RankUpPanelHandler>() == null));
    }

    [Fact]
    public void ALockedButtonNamesItsPageAndRank()
    {
        game.setPlayerLevelDebug(1);
        MenuNavigationBar.inst!.UpdateNotificationsStatus();
        var before = panels.currentActivePanel;
        MenuNavigationBar.inst.NavigationButtons.Find(static button => button.panel is LiveEventsPanel)!.Get<Button>()!.Click();
        RunFrames(2);
        Assert.Equal(before, panels.currentActivePanel);
        Assert.Equal($"Live events: From rank {game.GetMinimumLevelForEvents()}",
            Scenes.Find<Toast>()!.sceneObject.transform[1].sceneObject.Get<Text>()!.text);
    }

    [Fact]
    public void DailyRewardsAndSettingsOpenByTheirKeys()
    {
        Press(Key.Digit7);
        Assert.NotNull(Scenes.Find<DailySignPanel>());
        Press(Key.Escape);
        Press(Key.Digit8);
        Assert.NotNull(Scenes.Find<SettingsScreenHandler>());
    }

    [Fact]
    public void AfterAChangeOfLanguageThePlayersSettingsReopenOnce()
    {
        Press(Key.Digit5);
        Press(Key.Digit8);
        GameScreen.Open<LanguageSelectPopupHandler>(order: 50);
        RunFrames(5);
        List<Button> all = [];
        Scenes.FindAll(all);
        all.Find(static button => button.Get<ButtonFace>()?.label.text == "DEUTSCH")!.Click();
        PlayUntil(static () => Localizer.Instance.language == "de" && Scenes.Find<PlayerPanelHandler>() != null);
        Assert.True(Scenes.Find<PlayerPanelHandler>()!.isActiveAndEnabled);
        Assert.IsType<ShopPanelHandler>(MenuPanelsManager.inst!.currentActivePanel);
        Press(Key.Escape);
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        Assert.Null(Scenes.Find<SettingsScreenHandler>());
        Localizer.Instance.loadStrings("en");
    }

    [Fact]
    public void APanelShowsNoMarkBeforeItsLesson()
    {
        var shop = MenuNavigationBar.inst!.NavigationButtons.Find(static button => button.panel is ShopPanelHandler)!;
        Assert.True(shop.shownNews > 0); // the day's coins, for one
        game.tutorialDailyRewardsCompleted = false;
        MenuNavigationBar.inst.UpdateNotificationsStatus();
        Assert.Equal(0, shop.shownNews);

        // Cards that can be upgraded are marked earlier.
        var gear = MenuNavigationBar.inst.NavigationButtons.Find(static button => button.panel is EquipmentPanelHandler)!;
        game.tutorialGearUpgradeCompleted = false;
        game.addTokens(VantorSkills.Grenade.Id, VantorSkills.Grenade.GetAmountOfMissingTokens());
        RunFrames(2);
        Assert.True(gear.shownNews > 0);
    }

    [Fact]
    public void ALockedCardNamesItsRankUntilThatIsReached()
    {
        var card = VantorSkills.FreezingGrenade;
        string Condition()
        {
            MenuStateManager.Instance!.ShowCard<EquipmentPanelHandler>(card.Id);
            RunFrames(2);
            string condition = panels.Find<EquipmentPanelHandler>().GetSkillButton(card)!.Get<SkillCardHandler>()!.face.content.condition;
            MenuStateManager.Instance.Show(MenuStateManager.Instance.mainPanel);
            RunFrames(2);
            return condition;
        }

        game.setPlayerLevelDebug(card.GetRequiredRankNumber() - 1);
        Assert.Equal($"Rank {card.GetRequiredRankNumber()}", Condition());
        game.setPlayerLevelDebug(card.GetRequiredRankNumber());
        Assert.True(card.IsLocked());
        Assert.Equal("Claim rank", Condition());
    }

    /// <summary>The bar over the menu leads to the ranks before they have a button.</summary>
    [Fact]
    public void NoButtonIsLitIfTheOpenPanelHasNone()
    {
        player.highestCompletedLevelIndex = 1;
        var bar = MenuNavigationBar.inst!;
        bar.UpdateNotificationsStatus();
        Assert.False(bar.NavigationButtons.Find(static button => button.panel is RanksProgressionPanelHandler)!.sceneObject.activeSelf);
        MenuStateManager.Instance!.Show<RanksProgressionPanelHandler>();
        Assert.False(bar.Ribbon.sceneObject.activeSelf);
        Press(Key.Digit2);
        Assert.True(bar.Ribbon.sceneObject.activeSelf);
    }

    [Fact]
    public void ANewConnectionAttemptShowsItsProgressAndResult()
    {
        InternetConnectionManager.isCutOff = true;
        bool hasStarted = false;
        CheckInternetConnection.Hold(() => hasStarted = true);
        RunFrames(5);
        Click("SYS_NO_CONNECTION_RETRY");
        Assert.NotNull(Scenes.Find<ConnectionSearch>());
        RunUntil(static () => Scenes.Find<PopupHandler>() != null);
        Assert.StartsWith(Localizer.text("SYS_NO_CONNECTION_STILL"), Scenes.Find<PopupHandler>()!.PopupText.text);
        InternetConnectionManager.isCutOff = false;
        Click("SYS_NO_CONNECTION_RETRY");
        RunUntil(() => hasStarted);
    }

    [Fact]
    public void HelpWithAPurchaseNeedsAConnection()
    {
        InternetConnectionManager.isCutOff = true;
        HelpScreen.Show();
        List<Text> texts = [];
        Scenes.FindAll(texts);
        texts.Find(static text => text.text == Localizer.text("HELP_PAID"))!.transform.parent!.sceneObject.Get<Button>()!.Click();
        RunFrames(5);
        Assert.StartsWith(Localizer.text("SYS_NO_CONNECTION_MESSAGE"), Scenes.Find<PopupHandler>()!.PopupText.text);
        Click("GO_ON");
        Assert.Null(Scenes.Find<PopupHandler>());
        InternetConnectionManager.isCutOff = false;
    }

    [Fact]
    public void EachPressOfTheBackKeyGoesOneStepBack()
    {
        MenuStateManager.Instance!.Show(panels.MenuPanels[1]);
        SettingsScreenHandler.openSettings();
        Press(Key.Escape);
        Assert.Null(Scenes.Find<SettingsScreenHandler>());
        Assert.Same(panels.MenuPanels[1], panels.currentActivePanel);
        Press(Key.Escape);
        Assert.Same(panels.MenuPanels[0], panels.currentActivePanel);
        // Nobody leaves the game by accident.
        foreach (var key in (Key[])[Key.Escape, Key.Enter])
        {
            Press(Key.Escape);
            Assert.NotNull(Scenes.Find<PopupHandler>());
            Press(key);
            Assert.Equal((null, false), (Scenes.Find<PopupHandler>(), World.isQuitting));
        }
    }

    [Fact]
    public void TheBackKeyAlsoLeavesTheGameDuringTheFirstLessons()
    {
        game.tutorialDailyRewardsCompleted = false;
        Press(Key.Escape);
        Click("QUIT");
        Assert.True(World.isQuitting);
    }

    [Fact]
    public void AGamepadAloneChangesASettingAndLeavesAgain()
    {
        Press(PadButton.Start);
        Assert.NotNull(Scenes.Find<SettingsScreenHandler>());
        Press(PadButton.Down); // shows where the focus is: on the first setting
        Press(PadButton.Up);
        for (int i = 0; i < 3; i++)
            Press(PadButton.Left);
        Press(PadButton.Right); // the second page
        Press(PadButton.South);
        Press(PadButton.Down);
        int quality = PictureSettings.quality;
        Press(PadButton.South);
        Assert.NotEqual(quality, PictureSettings.quality);
        Press(PadButton.East);
        Assert.Null(Scenes.Find<SettingsScreenHandler>());
    }

    /// <summary>Locked cards count as well. The subscription's character counts only if the subscription is available or runs.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void TheMenuCountsTheCardsThatAreReady(bool hasNightWatch, int count)
    {
        Set("Subscription_Monthly", "isEnabled", hasNightWatch);
        player.tokens.Clear();
        game.addTokens(VantorSkills.CharacterBlackMale.Id, 500);
        game.addTokens(VantorSkills.CharacterSanta.Id, 500);
        Assert.Equal(count, panels.Find<CharactersPanelHandler>().CountNews());
    }

    /// <summary>
    /// The other character has the higher level in both cases, but isn't marked while the leader has more health and a better gun.
    /// </summary>
    [Theory]
    [InlineData(0, "SQUAD_STRONGEST")]
    [InlineData(3, "")]
    public void TheSquadPageMarksCharactersStrongerThanTheLeader(int leadersLevel, string use)
    {
        var (rifle, leader) = (VantorSkills.CharacterAssaultRifle, VantorSkills.CharacterMachineGun);
        game.AddBoughtSkillId(leader.Id);
        game.increaseSkillLevel(rifle.Id, 7);
        game.increaseSkillLevel(leader.Id, leadersLevel);
        game.setSelectedCharacterId(Exhibits.CharacterOf(leader)!.id);
        Press(Key.Digit2);
        Assert.Equal(use == "" ? "" : Localizer.text(use),
            panels.Find<CharactersPanelHandler>().GetSkillButton(rifle)!.Get<SkillCardHandler>()!.use);
    }

    [Fact]
    public void APromisedRewardIsOfferedOncePerRun()
    {
        Set("Thanks", "IsInstallationReward", false);
        Set("Welcome", "IsInstallationReward", true);
        Set("Old", "IsInstallationReward", true);
        game.AddClaimedAppsFlyerReward("Old");
        game.appsFlyerRewardsToCheck.AddRange(["Old", "Thanks", "Welcome"]);
        Assert.Equal("Welcome", AppsFlyerRewardPopupHandler.GetRewardToClaimResourceId(expectInstallationReward: true));
        Assert.Null(AppsFlyerRewardPopupHandler.GetRewardToClaimResourceId(expectInstallationReward: true));
        Assert.Equal(["Old", "Thanks"], game.appsFlyerRewardsToCheck);
    }

    /// <summary>Of several chests, only the last one is granted.</summary>
    [Fact]
    public void AWelcomeRewardGivesTheLastChestAndNoKeys()
    {
        Set("Welcome", "Rewards", "LARGECHEST,SMALLCHEST,3 KEYS,20 GEMS");
        int gems = player.gems;
        AppsFlyerRewardPopupHandler.Show("Welcome", "INSTALL", "");
        RunFrames(2);
        Press(Key.Enter);
        Assert.Equal((gems + 20, 0), (player.gems, player.keysA));
        Assert.Equal(["SmallChest"], ChestOpeningPanelHandler.Instance.ChestsConfigs.Select(static chest => chest.name));
    }

    /// <summary>A remark about an island belongs to the map, but the leaderboard is on all pages.</summary>
    [Fact]
    public void TextsOfTheMapDisappearWithIt()
    {
        Assert.Contains(Texts(), static text => text.text == Localizer.text("BOARD_BEST"));
        game.setPlayerProgressionClaimedLevelNumber(20);
        Scenes.Find<ChaptersScrollView>()!.FindPlanet(9)!.PlanetButtonPressed();
        RunFrames(1);
        var hint = Texts().Single(static text => text.text == "Mission 8 comes first");
        Assert.Equal(1, hint.sceneObject.GetInParents<Group>()!.alpha);
        Press(Key.Digit2);
        Assert.Equal(0, hint.sceneObject.GetInParents<Group>()!.alpha);

        static List<Text> Texts()
        {
            List<Text> texts = [];
            Scenes.FindAll(texts);
            return texts;
        }
    }

    [Fact]
    public void AReturnAfterALongAbsenceIsRewardedOnce()
    {
        player.lastSeenInMenuTimestamp -= 4 * 24 * 3600;
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        int before = player.coins;
        Press(Key.Enter);
        Assert.InRange(player.coins, before + 500, before + 2000);
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        Assert.Null(Scenes.Find<AppsFlyerRewardPopupHandler>());
    }

    /// <summary>The back key leads from the settings to the introduction, and then out.</summary>
    [Fact]
    public void TheBackKeyLeadsThroughTheStepsOfThePrivacySettings()
    {
        PopupHandlerGDPR.ShowPopupDetails();
        RunFrames(2);
        Scenes.Find<PopupHandler>()!.BackButton.Click();
        RunFrames(2);
        var settings = Scenes.Find<PopupHandlerGDPR>()!;
        settings.Back();
        RunFrames(2);
        Assert.Equal(Localizer.text("GDPR_INFO_MORE"), Scenes.Find<PopupHandler>()!.PopupText.text);
        Press(Key.Escape);
        Assert.Equal(Localizer.text("GDPR_INFO"), Scenes.Find<PopupHandler>()!.PopupText.text);
        Press(Key.Escape);
        Assert.Null(Scenes.Find<PopupHandler>());
        Assert.False(game.GetGDPRAnalyticsAndSupport());
    }
}
