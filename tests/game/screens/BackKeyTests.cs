/*
 * Opens the whole menu for each test and then follows the back key step by step, until it reaches
 * the main panel or the question about quitting. How a place was reached decides where Escape
 * leads: a panel that was opened from another one returns there, while one that the player chose
 * by its digit key returns to the main panel. Several tests therefore mix calls such as Show and
 * OpenShop with key presses, and the two can't be swapped freely.
 */
using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests the ways back through the menu, and out of the game.</summary>
public sealed class BackKeyTests : MenuFixture
{
    public BackKeyTests() => OpenWholeMenu();

    /// <summary>
    /// The leaderboard is a page inside the events panel. The first Escape closes only the page, so
    /// the panel is still the active one, and the second leads to the main panel.
    /// </summary>
    [Fact]
    public void EscapeLeavesAPageFirstAndThenItsPanel()
    {
        Press(Key.Digit6);
        panels.Find<LiveEventsPanel>().Turn<BestPlayersLeaderboard>();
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
        Assert.Null(Scenes.Find<CityMapPanel>());
        Assert.NotNull(Scenes.Find<GalaxyMapPanel>());
        // The press that closes the city must not also ask about quitting, so the button may
        // appear only after the next one.
        Assert.Null(Find("QUIT"));
        Press(Key.Escape);
        Assert.NotNull(Find("QUIT"));
    }

    /// <summary>
    /// Builds a trail of events, leaderboard, shop, turret card and ranks, then walks it backwards.
    /// Each Escape takes off one entry, and the last two leave the leaderboard and then its panel.
    /// </summary>
    [Fact]
    public void EscapeLeadsBackToWhereAPanelWasOpenedFrom()
    {
        var menu = MenuStateManager.Instance!;
        Press(Key.Digit6);
        panels.Find<LiveEventsPanel>().Turn<BestPlayersLeaderboard>();
        menu.OpenShop(GameCurrency.GEMS);
        menu.ShowCard<EquipmentPanelHandler>(VantorSkills.Turret.Id);
        menu.Show<RanksProgressionPanelHandler>();
        RunFrames(2);
        Press(Key.Escape);
        // The way back restores more than the panel: the turret's card is lifted again, as
        // ShowCard had left it.
        Assert.True(panels.Find<EquipmentPanelHandler>().GetSkillButton(VantorSkills.Turret)!.Get<SkillCardHandler>()!.isLifted);
        Press(Key.Escape);
        Assert.IsType<ShopPanelHandler>(panels.currentActivePanel);
        Press(Key.Escape);
        Assert.NotNull(Scenes.Find<BestPlayersLeaderboard>());
        Press(Key.Escape);
        Press(Key.Escape);
        Assert.Same(menu.mainPanel, panels.currentActivePanel);

        Press(Key.Enter);
        Click("MISSION_SQUAD");
        Press(Key.Escape);
        Assert.NotNull(Scenes.Find<PlanetDetailsPopup>());
        Press(Key.Escape);

        menu.Show<ShopPanelHandler>();
        // A digit key drops the trail, so Escape skips the shop and goes straight to the main
        // panel.
        Press(Key.Digit3); // the player's own choice
        Press(Key.Escape);
        Assert.Same(menu.mainPanel, panels.currentActivePanel);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AStarThatNeedsAnotherCardLeadsThereAndBackToTheMission(bool isPageOpen)
    {
        const int Mission = 7;
        // With the equipment page already active, the jump to the card changes no panel, yet
        // Escape must still bring the mission back.
        if (isPageOpen)
            MenuStateManager.Instance!.Show<EquipmentPanelHandler>();
        PlanetDetailsPopup.Show(game.getCampaign().GetMission(Mission), Mission);
        RunFrames(3);
        List<Text> texts = [];
        Scenes.Find<PlanetDetailsPopup>()!.sceneObject.GetAllInChildren(texts);
        // The button is found through its label: the text with this wording is looked up, then the
        // button among its parents.
        texts.Find(static text => text.text == Localizer.text("STAR_LACKS_CARD"))!.sceneObject.GetInParents<Button>()!.Click();
        RunFrames(3);
        Assert.Same(VantorSkills.Grenade, panels.Find<EquipmentPanelHandler>().selectedSkill);
        Assert.Null(Scenes.Find<PlanetDetailsPopup>());
        Press(Key.Escape);
        Assert.NotNull(Scenes.Find<PlanetDetailsPopup>());
    }

    /// <summary>The first press opens the mission's details. Players who use the arrow keys have the focus there at once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ADoublePressOfEnterStartsNoMission(bool usesArrowKeys)
    {
        if (usesArrowKeys)
            Press(Key.Tab);
        Focus.Set(usesArrowKeys ? Scenes.Find<GalaxyMapPanel>()!.nextMissionButton : null);
        RunSeconds(3);
        // Sets the key by hand to fix the pace: two frames down and eight up, so the second press
        // begins ten frames after the first. It must neither close the details nor start the
        // mission.
        for (int press = 0; press < 2; press++)
        {
            Input.Set(Key.Enter, true);
            RunFrames(2);
            Input.Set(Key.Enter, false);
            RunFrames(8);
        }
        Assert.Equal((true, false), (Scenes.Find<PlanetDetailsPopup>() != null, SceneChange.isTransitioning));
    }

    [Fact]
    public void AnotherPagesKeyWorksWhileAPopupIsOpen()
    {
        Press(Key.Digit7);
        Assert.NotNull(Scenes.Find<DailySignPanel>());
        // One press does both: it closes the popup and shows the equipment page.
        Press(Key.Digit3, framesAfter: 5);
        Assert.Null(Scenes.Find<DailySignPanel>());
        Assert.IsType<EquipmentPanelHandler>(panels.currentActivePanel);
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
            // Enter is tried as well as Escape, since a player may press it without reading. Both
            // have to close the question and keep the game running.
            Press(Key.Escape);
            Assert.NotNull(Scenes.Find<PopupHandler>());
            Press(key);
            Assert.Equal((null, false), (Scenes.Find<PopupHandler>(), World.isQuitting));
        }
    }

    [Fact]
    public void APopupStaysWhileTheBackKeyIsDisabled()
    {
        Press(Key.Escape);
        game.disableAndroidBackButton();
        Press(Key.Escape);
        Assert.NotNull(Scenes.Find<PopupHandler>());
        // Setting the action to null turns the key on again, and it then closes the popup as
        // usual.
        game.setAndroidBackButtonAction(null);
        Press(Key.Escape);
        Assert.Null(Scenes.Find<PopupHandler>());
    }

    [Fact]
    public void TheBackKeyAlsoLeavesTheGameDuringTheFirstLessons()
    {
        game.EditPlayer().tutorialDailyRewardsCompleted = false;
        Press(Key.Escape);
        Click("QUIT");
        Assert.True(World.isQuitting);
    }

    /// <summary>
    /// The settings lie between two popups. Back leads to GDPR_INFO_MORE, Escape from there to
    /// GDPR_INFO, and the next Escape out. Leaving this way gives no consent, as the last line
    /// checks.
    /// </summary>
    [Fact]
    public void TheBackKeyLeadsFromThePrivacySettingsThroughTheirIntroductionAndThenOut()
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
        Assert.False(player.GDPRAnalyticsAndSupportConsent);
    }
}
