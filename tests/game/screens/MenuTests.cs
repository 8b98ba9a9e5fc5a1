/*
 * Drives the opened menu with keys, gamepad buttons, clicks and typed letters, and checks which
 * panel or popup results and what it shows. Tests set the player's progress directly, then run
 * frames or seconds so that the menu can react before they look. The digit keys from 1 up open the
 * panels of the bar, while 7 and 8 open the daily rewards and the settings. Expected texts are
 * English, and the clock and the language are shared static state, so a test that changes the
 * language loads English again at its end.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests the menu's panels and the keys that open them.</summary>
public sealed class MenuTests : MenuFixture
{
    /// <summary>
    /// The clock has to be set before the menu opens, because the menu is built from the events of
    /// that day.
    /// </summary>
    public MenuTests()
    {
        // The tenth of a month, so that there is a special event
        Utils.deviceClock = static () => new DateTime(2026, 12, 10, 12, 0, 0, DateTimeKind.Utc);
        OpenWholeMenu();
    }

    [Fact]
    public void EachPanelOpensByItsKeyAndAllocatesNothingAtRest()
    {
        // Panels that are still being prepared would allocate and spoil the measurement.
        PlayUntil(static () => panels.areAllPrepared);
        for (int i = panels.MenuPanels.Count - 1; i >= 0; i--)
        {
            var panel = panels.MenuPanels[i];
            // The digit keys follow one another, so index 2 gives Digit3. The key is held for one
            // frame and then released, as a short press.
            Input.Set(Key.Digit1 + (byte)i, true);
            RunFrames(1);
            Input.Set(Key.Digit1 + (byte)i, false);
            Assert.Equal((panel, true), (panels.currentActivePanel, panel.sceneObject.activeSelf));
            // Three seconds let the opening movements end, so that the 15 measured frames show the
            // panel at rest.
            RunSeconds(3);
            Assert.True(Garbage.Of(static () => RunFrames(15)) == 0, $"{panel.name} allocates while nothing happens.");
        }
    }

    [Fact]
    public void CoinsAndTheFirstGemsStandInTheSamePlaceOnEachPage()
    {
        (player.gems, player.totalGems) = (0, 0);
        // The player has no gems and never had any, so their display must have no width, while the
        // coins are visible.
        MenuStateManager.Instance!.Show(MenuStateManager.Instance.mainPanel);
        RunSeconds(6);
        List<CurrencyDisplayHandler> displays = [];
        Scenes.FindAll(displays);
        CurrencyDisplayHandler coins = Of(GameCurrency.COINS), gems = Of(GameCurrency.GEMS);
        Assert.Equal((true, 0), (coins.width > 0, gems.width));
        // The places are taken while the gems are still hidden. The display that appears later
        // must therefore grow from the spot that was already reserved for it.
        var places = (RightOf(coins), RightOf(gems)); // already, since confetti flies from there at once
        game.purse.gems.Add(5, "");
        RunSeconds(6);
        foreach (var page in panels.MenuPanels)
        {
            MenuStateManager.Instance.Show(page);
            RunFrames(5);
            Assert.True(coins.width > 0 && gems.width > 0, page.nameId);
            Assert.Equal(places, (RightOf(coins), RightOf(gems)));
        }

        CurrencyDisplayHandler Of(GameCurrency currency) => displays.Find(display => display.currency == currency)!;
        // Right edges are compared because the width changes with the amount, as from 0 to 5 gems.
        static float RightOf(CurrencyDisplayHandler display) => ((RectTransform)display.transform).screenRect.right;
    }

    [Fact]
    public void TheTopBarShowsAllExperienceThatHasArrived()
    {
        int before = game.experience.total;
        // Announces 50 points that are still on their way. The total then rises at once, but the
        // bar holds them back: with 200 before, the total is 250 and the bar still writes 200.
        TopBarHandler.inst!.AddDelayedXpAmount(50);
        game.experience.Add(50);
        RunFrames(2);
        Assert.Contains(Write(before), Texts());
        // The points arrive, and the text must change in the same call, as no frame runs before
        // the check.
        TopBarHandler.inst.AddFlyingXp(50);
        Assert.Contains(Write(before + 50), Texts());

        static string Write(int experience) => string.Format(Localizer.text("EXPERIENCE_TOTAL"), Utils.FormatCount(experience));

        static IEnumerable<string> Texts()
        {
            List<Text> texts = [];
            TopBarHandler.inst!.sceneObject.GetAllInChildren(texts);
            return texts.Select(static text => text.text);
        }
    }

    [Fact]
    public void EventsThatAnUpgradeUnlocksStandBesideTheWayToTheCity()
    {
        // The player's rank has risen since the campaign's page was laid out.
        Press(Key.Digit2);
        Press(Key.Digit1);
        RunFrames(1);
        var (events, city) = (Scenes.Find<LiveEventsTimerHandler>()!, Scenes.Find<CityPlate>()!);
        // Both rectangles are in screen coordinates, so they can be compared although the two
        // objects may have different parents.
        Assert.False(((RectTransform)events.transform).screenRect.Intersects(((RectTransform)city.transform).screenRect));
    }

    [Fact]
    public void TheShopIsLaidOutAheadButItsOffersStartWithTheFirstVisit()
    {
        PlayUntil(static () => panels.areAllPrepared);
        Assert.NotNull(panels.Find<ShopPanelHandler>().freeChestButton);
        // Zero means that no offer has started. Preparing the page must leave it so, or the
        // offer's time would run before the player has seen it.
        Assert.Equal(0, player.specialOfferTimestamp);
        Press(Key.Digit5);
        Assert.NotEqual(0, player.specialOfferTimestamp);
    }

    [Fact]
    public void APagesKeyDoesNotDependOnOtherPages()
    {
        var bar = MenuNavigationBar.inst!;
        // Remembers name, key and height of each visible button while the whole menu is open, to
        // compare them with the shorter bar.
        var before = Keys();
        (player.hasAllUnlocks, player.highestCompletedLevelIndex) = (false, Unlocks.MissionsFor(Unlock.Ranks) - 1);
        // Rank 1 and one mission fewer than the ranks need leave four buttons. These must equal
        // the first four from before, so hiding the others neither renumbers nor moves them.
        game.experience.SetLevel(1);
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
        // The last mission played (2) and the progress (10) lie far apart, so the chapter tells
        // which of them the map follows.
        game.LastMissionNumberPlayedThisSession = 2;
        var tournament = LiveEventsController.Instance!.GetTournaments()[0];
        game.ChooseMission(0, new Mission { MissionType = MissionType.LiveEvent }, tournament);
        // The run is marked as one of the tournament before the menu loads, so that the menu sees
        // a return from an event.
        game.run.tournament = tournament;
        Scenes.Load(SceneNames.Menu);
        RunSeconds(2);
        MenuStateManager.Instance!.Show(MenuStateManager.Instance.mainPanel);
        RunFrames(5);
        Assert.Equal(3, Scenes.Find<GalaxyMapPanel>()!.chapter);
    }

    [Fact]
    public void TheCreditsScrollToTheirEnd()
    {
        GameScreen.Open<CreditsPanel>(order: 50);
        var list = Scenes.Find<CreditsPanel>()!.sceneObject.GetInChildren<ScrollView>()!;
        // The position falls towards 0 at the end of the list. It must be seen in the last
        // twentieth, but not at exactly 0, within 12 seconds.
        PlayUntil(() => list.normalizedPosition.Y is > 0 and < 0.05f, seconds: 12);
    }

    [Theory]
    [InlineData(typeof(PlayerRewardSkill))]
    [InlineData(typeof(PlayerRewardHC))]
    public void ANewRankIsCelebratedOnThePageOfTheRanks(Type reward)
    {
        // Takes the lowest rank whose reward has exactly this type. Ranks without a reward give
        // null and are passed over, and First throws if none of the 20 fits.
        int rank = Enumerable.Range(1, 20).First(rank => RankLadder.RewardOf(rank)?.GetType() == reward);
        game.experience.SetLevel(rank);
        // Only the new rank is left to claim: if it is 4, then 3 counts as claimed. Enter must
        // raise this to 4 and close the celebration.
        game.EditPlayer().progressionClaimedRankNumber = rank - 1;
        Press(Key.Digit4, framesAfter: 5);
        Assert.NotNull(Scenes.Find<RankUpPanelHandler>());
        RunSeconds(1);
        Press(Key.Enter, framesAfter: 5);
        Assert.Equal((rank, true), (player.progressionClaimedRankNumber, Scenes.Find<RankUpPanelHandler>() == null));
    }

    [Fact]
    public void DailyRewardsAndSettingsOpenByTheirKeys()
    {
        Press(Key.Digit7);
        Assert.NotNull(Scenes.Find<DailySignPanel>());
        // The daily rewards are closed first, so that the next key reaches the menu.
        Press(Key.Escape);
        Press(Key.Digit8);
        Assert.NotNull(Scenes.Find<SettingsScreenHandler>());
    }

    [Fact]
    public void OnlyThePressedDayIsMarkedAndEnterReturnsToTheOneThatCanBeTaken()
    {
        int coins = player.coins;
        Press(Key.Digit7);
        var daily = Scenes.Find<DailySignPanel>()!;
        List<DailySignCard> days = [];
        daily.sceneObject.GetAllInChildren(days);
        Assert.DoesNotContain(days, static day => day.frame.isSelected);
        // Clicks the third day, which can't be taken yet: this only marks it.
        days[2].Get<Button>()!.Click();
        Assert.Equal([days[2]], days.Where(static day => day.frame.isSelected));
        RunSeconds(1);
        Press(Key.Enter);
        // The first Enter takes nothing and only brings the mark back to the day that is due.
        Assert.Equal((0, coins), (player.signDay, player.coins));
        RunSeconds(1);
        Press(Key.Enter);
        // The second Enter takes the first day, so signDay goes from 0 to 1 and its coins are
        // added once. The third one closes the panel.
        Assert.Equal((1, coins + Calendar.Days[0].count), (player.signDay, player.coins));
        RunSeconds(1);
        Press(Key.Enter);
        Assert.False(daily.IsAlive());
    }

    [Fact]
    public void AfterAChangeOfLanguageThePlayersSettingsReopenOnce()
    {
        // The shop is opened before the settings, to check that the change of language returns to
        // the same page and not to the first one.
        Press(Key.Digit5);
        Press(Key.Digit8);
        GameScreen.Open<LanguageSelectPopupHandler>(order: 50);
        RunFrames(5);
        List<Button> all = [];
        Scenes.FindAll(all);
        all.Find(static button => button.Get<ButtonFace>()?.label.text == "DEUTSCH")!.Click();
        // Waits for both the language and the player's panel, since the change takes several
        // frames.
        PlayUntil(static () => Localizer.Instance.language == "de" && Scenes.Find<PlayerPanelHandler>() != null);
        Assert.True(Scenes.Find<PlayerPanelHandler>()!.isActiveAndEnabled);
        Assert.IsType<ShopPanelHandler>(MenuPanelsManager.inst!.currentActivePanel);
        Press(Key.Escape);
        // A second load of the menu must not bring the settings back: the wish to reopen them is
        // used up by the first.
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        Assert.Null(Scenes.Find<SettingsScreenHandler>());
        Localizer.Instance.loadStrings("en");
    }

    /// <summary>The bar over the menu leads to the ranks before they have a button.</summary>
    [Fact]
    public void NoButtonIsLitIfTheOpenPanelHasNone()
    {
        (player.hasAllUnlocks, player.highestCompletedLevelIndex) = (false, 1);
        var bar = MenuNavigationBar.inst!;
        bar.UpdateNotificationsStatus();
        // With so little progress the button is hidden, yet the panel can still be shown directly.
        // The ribbon that marks the open page then has no button to stand on and must vanish until
        // a page with a button opens.
        Assert.False(bar.NavigationButtons.Find(static button => button.panel is RanksProgressionPanelHandler)!.sceneObject.activeSelf);
        MenuStateManager.Instance!.Show<RanksProgressionPanelHandler>();
        Assert.False(bar.Ribbon.sceneObject.activeSelf);
        Press(Key.Digit2);
        Assert.True(bar.Ribbon.sceneObject.activeSelf);
    }

    [Fact]
    public void AGamepadAloneChangesASettingAndLeavesAgain()
    {
        Press(PadButton.Start);
        Assert.NotNull(Scenes.Find<SettingsScreenHandler>());
        Press(PadButton.Down); // shows where the focus is: on the first setting
        // Up leaves the settings for the row of pages. Three steps to the left reach its first
        // page from wherever the focus entered, so that one step to the right is sure to give the
        // second.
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

    [Fact]
    public void APlayerWithANameChangesItByAClickOnIt()
    {
        game.setPlayerName("Ann");
        // One frame lets the top bar take over the new name before it is clicked.
        RunFrames(1);
        Scenes.Find<TopBarHandler>()!.transform.Find("Name")!.sceneObject.Get<Button>()!.Click();
        RunFrames(5);
        foreach (char letter in "Ben")
            Input.Type(letter);
        Press(Key.Enter);
        // The typed letters must replace the old name, so "AnnBen" would fail, and Enter must also
        // close the popup.
        Assert.Equal(("Ben", null), (player.playerName, Scenes.Find<NamePopup>()));
    }

    [Fact]
    public void TextsOfTheMapDisappearWithIt()
    {
        game.EditPlayer().progressionClaimedRankNumber = 20;
        Scenes.Find<ChaptersScrollView>()!.FindMission(10)!.PlanetButtonPressed();
        RunFrames(1);
        // Single also checks that the hint appears just once. The text is kept and looked at again
        // after the page has changed, when its group must have faded it out completely.
        var hint = Texts().Single(static text => text.text == "Mission 9 comes first");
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

    /// <summary>Links can bring experience. One rank brings Ember, who is welcomed before the next mission, and a later one the events.</summary>
    [Fact]
    public void TheOpenMapShowsWhatANewRankHasOpened()
    {
        game.lessons.Learn(Lesson.Ranks);
        Reach(VantorSkills.CharacterFlamethrower.GetRequiredRankNumber());
        Assert.Equal("Welcome, Ember", Scenes.Find<GalaxyMapPanel>()!.nextMissionButton.Get<ButtonFace>()!.label.text);
        Assert.Null(Scenes.Find<LiveEventsTimerHandler>());
        Reach(game.GetMinimumLevelForEvents());
        Assert.NotNull(Scenes.Find<LiveEventsTimerHandler>());

        // Jumps to a rank with all earlier ones claimed, so that only this rank's reward is open.
        // The page isn't changed, as the map has to notice the rank by itself.
        static void Reach(int rank)
        {
            player.progressionClaimedRankNumber = rank - 1;
            game.experience.SetLevel(rank);
            RunFrames(2);
        }
    }

    /// <summary>The rank that would have brought her pays coins instead.</summary>
    [Theory]
    [InlineData(Key.Digit1, "Claim rank 4")]
    [InlineData(Key.Digit2, null)]
    public void ACharacterWhomThePlayerBuysIsNoLongerPromised(Key page, string? claim)
    {
        game.lessons.Learn(Lesson.Ranks);
        int rank = VantorSkills.CharacterFlamethrower.GetRequiredRankNumber();
        player.progressionClaimedRankNumber = rank - 1;
        game.experience.SetLevel(rank);
        Press(page, 30);
        Assert.Contains("Welcome, Ember", Names());
        // Gives her as a purchase would, while her rank is still unclaimed.
        PlayerReward.GrantAll([new PlayerRewardSkill(VantorSkills.CharacterFlamethrower) { isAheadOfRank = true }], "test");
        FreeCoins.Claim(); // tells of a change in the shop, as a purchase does
        RunFrames(2);
        Assert.DoesNotContain("Welcome, Ember", Names());
        Assert.Contains("Play mission 9", Names());
        // The rank itself can still be claimed on the first page. On the second no such button
        // exists, and Find gives null.
        Assert.Equal(claim, Names().Find(static name => name.StartsWith("Claim rank", StringComparison.Ordinal)));

        static List<string> Names()
        {
            List<ButtonFace> faces = [];
            Scenes.FindAll(faces);
            return faces.ConvertAll(static face => face.label.text);
        }
    }

    [Fact]
    public void ACharacterWhoDoesNotHealLikeTheLeaderIsShownToLackIt()
    {
        var (leader, healing) = (game.loadout.character, SkillUpgradeType.HealthRegenerationUpgrade);
        MenuStateManager.Instance!.ShowCard<CharactersPanelHandler>(VantorSkills.CharacterFlamethrower.Id);
        // The loss is the leader's whole healing at his present level, with a minus sign: 3 would
        // be written as -3. The panel's own method writes it, so the format matches, and one text
        // must have both this content and the colour.
        string loss = SkillUpgradeStatsHandler.Write(healing, -leader.GetSkillValue(healing, leader.levelInUse), withSign: true);
        List<Text> texts = [];
        Scenes.FindAll(texts);
        Assert.Contains(texts, text => text.text == loss && text.color == Look.Brick);
    }
}
