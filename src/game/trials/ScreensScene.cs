/*
 * Walks through the menu's screens and then through those of several missions, and reports on each
 * one. Build prepares a sample player and, unless the program plays by itself, adds a ScreensScene
 * whose Awake starts Walk. Walk takes OfMenu and then OfMissions in order and hands each entry to
 * Show, which calls its action, waits, checks texts and arrow keys and asks for a picture. Both
 * share _number, the place in the two lists. The actions change the same player and are not
 * undone, so the order of the entries matters.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Setup;
using Grimsquad.Shop;

namespace Grimsquad.Trials;

/// <summary>
/// Shows all screens one after the other, to check whether a language fits: LANGUAGE=ru before the program's name chooses it.
/// With --pictures DIR, it takes a picture of each screen. It logs texts that don't fit, for which --headless is enough. --page
/// N begins with the Nth screen, and --rank N shows them to a player of that rank, with larger numbers. A new screen is one
/// more line in one of the lists.
/// </summary>
/// <remarks>
/// With --autoplay, a program plays instead, and <see cref="TextFitWatch"/> looks on. It begins in the menu if there is a --rank, and
/// otherwise like the game itself: new players come to the first mission.
/// </remarks>
public sealed class ScreensScene : Component
{
    /// <summary>Seconds before a screen is checked. Missions take longer to end.</summary>
    private const float Settling = 1.2f, MissionSettling = 4;

    /// <summary>
    /// The name goes into messages and picture files. An action has to bring up its screen at once
    /// or throw: Show catches NullReferenceException, InvalidOperationException and
    /// ArgumentException, so a failed lookup behind a ! is reported and the walk goes on.
    /// </summary>
    public static readonly (string name, Action show)[] OfMenu =
    [
        ("missions", static () => Turn<CampaignPanel>()),
        ("advice", static () => Scenes.Find<CampaignPanel>()!.ShowAdvice()),
        ("mission", static () => PlanetDetailsPopup.Show(game.getCampaign().getDefinedMission(7), 7)),
        ("star-chest", static () =>
        {
            game.EditPlayer().ClaimedCampaignChestsAmount++; // shows how many stars the next one needs
            Turn<CampaignPanel>();
            Scenes.Find<ChapterChestRewardUIHandler>()!.UpdateReward();
        }),
        ("city", static () => Press(Scenes.Find<CampaignPanel>()!, "MAP_CITY")),
        ("city-tasks", static () => ShowCityMission(chapter: 1, tab: 0)),
        ("city-enemies", static () => ShowCityMission(chapter: 3, tab: 1)),
        ("hunter-points", static () => GameScreen.Open<HunterPointsPopup>(order: 30)),
        ("characters", static () => Turn<CharactersPanelHandler>()),
        ("watchman", static () => MenuStateManager.Instance!.ShowCard<CharactersPanelHandler>(VantorSkills.CharacterBlackMale.Id)),
        ("next-card", static () => MenuStateManager.Instance!.ShowCard<CharactersPanelHandler>(VantorSkills.CharacterFlamethrower.Id)),
        ("leader-without-cards", static () =>
        {
            // Adding the negative count brings the leader's cards to zero, whatever the player
            // had. They stay gone for the screens after this one.
            var (cards, leader) = (GameData.Instance.cards, GameData.Instance.loadout.character.Id);
            cards.Add(leader, -cards.CountOf(leader));
            MenuStateManager.Instance!.ShowCard<CharactersPanelHandler>(leader);
        }),
        ("buy-character", static () =>
        {
            // Comes on top of the gems the player has, so that the purse covers BuyCost when the
            // button is clicked.
            GameData.Instance.purse.gems.Add(VantorSkills.CharacterShotgunSheriff.BuyCost, "");
            MenuStateManager.Instance!.ShowCard<CharactersPanelHandler>(VantorSkills.CharacterShotgunSheriff.Id);
            MenuPanelsManager.inst!.Find<CharactersPanelHandler>().upgradeButton.Click();
        }),
        ("gear", static () => Turn<EquipmentPanelHandler>()),
        ("pocket", static () => PopupSelectEquipSlot.Show(VantorSkills.Grenade, static () => { })),
        ("shop-offers", static () => GoToShop(ShopPanelHandler.OffersPart)),
        ("shop-chests", static () => GoToShop(ShopPanelHandler.ChestsPart)),
        ("shop-cards", static () => GoToShop(ShopPanelHandler.CardsPart)),
        ("shop-money", static () => GoToShop(ShopPanelHandler.MoneyPart)),
        ("offer", static () => OfferPopup.Show(SampleMenu.BeginSpecialOffer(), ShopOffersManager.GetSpecialOfferRemainingTime)),
        ("offer-leader", static () => OfferPopup.Show(ShopOffers.Welcome)),
        ("offer-doubled", static () => DoubledOfferPopup.Show(SampleMenu.BeginSpecialOffer())),
        ("trial", static () => TrialPopup.Show(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, static () => { })),
        ("trial-vesna", static () => TrialPopup.Show(CharacterIds.CHARACTER_GRENADE_LAUNCHER, static () => { })),
        ("subscription", static () =>
        {
            Turn<ShopPanelHandler>();
            SubscriptionPopup.Show();
        }),
        ("chest", static () => ChestContentPopupHandler.Show(Chests.LargeChest, showBuyButton: true)),
        ("payment", static () => PaymentSheet.Open(ShopOffers.GemPacks[1])),
        ("subscription-payment", static () =>
        {
            Turn<ShopPanelHandler>();
            PaymentSheet.Open(ShopSubscription.GetOffer()!);
        }),
        ("events", static () => Turn<LiveEventsPanel>()),
        ("event", static () => GameScreen.Open<LiveEventPopup>(order: 30,
            static popup => popup.tournament = LiveEventsController.Instance!.GetTournaments().First())),
        ("events-invitation", static () => GameScreen.Open<JoinLiveEventsPopup>(order: 30)),
        ("event-chests", static () => GameScreen.Open<EventChestsScreen>(order: 30)),
        ("special-event", TurnEvents<SpecialEventPage>),
        ("league", TurnEvents<BestPlayersLeaderboard>),
        ("challenges-done", static () =>
        {
            WinChallenges(3);
            Turn<CampaignPanel>();
        }),
        ("ranks", static () =>
        {
            Turn<RanksProgressionPanelHandler>();
            MenuStateManager.Instance!.ShowRank(GameData.Instance.Player.level);
        }),
        ("challenges", static () => Press(Scenes.Find<RanksProgressionPanelHandler>()!, "PASS_TITLE")),
        ("challenges-complete", static () =>
        {
            WinChallenges(BattlePassManager.GetChallengesData().Count);
            Press(Scenes.Find<RanksProgressionPanelHandler>()!, "PASS_TITLE");
        }),
        ("pass", static () => BuyBattlePassPopupHandler.Show(static () => { }, static () => { })),
        ("pass-character", static () =>
        {
            GameData.Instance.events.SetPassVip(true);
            MenuStateManager.Instance!.ShowCard<CharactersPanelHandler>(VantorSkills.CharacterChinese.Id);
        }),
        ("supplies", DailySignPanel.Show),
        ("city-news", static () => FilmScreen.Show(static () => { })),
        ("gift", static () =>
            GiftPanel.Show(new FennickServer.Activity { status = 1, description = "GIFT_HOLIDAYS", rewards = LargeGift },
                static () => { })),
        ("code", ExchangePanel.Show),
        ("sound", static () => OpenPage<SettingsScreenHandler>(SettingsScreenHandler.openSettings, 0)),
        ("picture", static () => OpenPage<SettingsScreenHandler>(SettingsScreenHandler.openSettings, 1)),
        ("controls", static () => OpenPage<SettingsScreenHandler>(SettingsScreenHandler.openSettings, 2)),
        ("player", static () => OpenPage<SettingsScreenHandler>(SettingsScreenHandler.openSettings, 3)),
        ("languages", static () => GameScreen.Open<LanguageSelectPopupHandler>(order: 50)),
        ("consent", static () => GameScreen.Open<PopupHandlerGDPR>(order: 50)),
        ("key", static () => KeyPopup.Show(Key.R)),
        ("credits", static () => GameScreen.Open<CreditsPanel>(order: 50)),
        ("help", static () => HelpScreen.Show()),
        ("name", NamePopup.Show),
        ("new-card", static () => ContentUnlockedPanelHandler.Show(VantorSkills.Minefield)),
        ("welcome-back", static () => AppsFlyerRewardPopupHandler.Show(AppsFlyerRewardPopupHandler.LongAbsence,
            "ABSENCE", "500 COINS,SMALLCHEST")),
        ("rank-up", static () =>
        {
            game.experience.SetLevel(RankLadder.FindNext(game.Player.level).rank); // a new card is celebrated
            RankUpPanelHandler.Show();
        }),
        ("coins-film", static () => game.notEnoughCoinsForPurchase(15_000)),
        ("coins-lack", static () =>
        {
            MenuStateManager.Instance!.NotEnoughCurrencyPopUp.ShowCurrencyPopup(350, GameCurrency.COINS);
            MenuStateManager.Instance!.NotEnoughCurrencyPopUp.ShowCurrencyPopup(350, GameCurrency.COINS);
        }),
        ("rate-us", static () => GameScreen.Open<RateUsPopupHandler>(order: 40)),
        ("quit", MenuStateManager.AskToQuit),
        ("no-connection", static () => CheckInternetConnection.showPopup(static () => { }, static () => { })),
        ("privacy", PopupHandlerGDPR.ShowPopupDetails), // comes back when it is closed
    ];

    private static GameData game => GameData.Instance;

    /// <summary>
    /// Each read builds a new list, so a caller may change what it gets without touching the next
    /// gift.
    /// </summary>
    public static List<FennickServer.ActivityReward> LargeGift =>
    [
        new() { category = DailyRewardType.Coin, count = 12_000 }, new() { category = DailyRewardType.Gem, count = 150 },
        new() { category = DailyRewardType.Chest, type = 3, count = 1 }, new() { category = DailyRewardType.Card, type = 3, count = 12 },
        new() { category = DailyRewardType.Skill, type = 5, count = 4 }, new() { category = DailyRewardType.Skill, type = 1, count = 30 },
        new() { category = DailyRewardType.Character, type = 6, count = 5 },
    ];

    /// <summary>Screens in missions. Each mission is left after its list.</summary>
    private static readonly (Action begin, (string name, Action show)[] screens)[] OfMissions =
    [
        (static () => game.startMission(SampleMenu.rank * 3 / 2),
        [
            ("fight", static () => { }),
            ("pause", static () => GameScreen.Open<PauseScreenHandler>()),
            ("victory", static () =>
            {
                // The pause screen is still open from the entry before, as Walk closes nothing
                // between the screens of a mission. If --page begins here, that entry was skipped,
                // and ?. passes over the missing screen.
                Scenes.Find<PauseScreenHandler>()?.Back();
                LevelController.Instance!.completeMission();
            }),
            ("results", static () => Scenes.Find<ResultsScreenHandler>()?.Back()),
        ]),
        (static () => game.startMission(SampleMenu.rank * 3 / 2),
        [
            ("get-up", static () => LevelController.Instance!.debugEndGame(completed: false)),
            ("defeat", static () =>
            {
                Scenes.Find<FailureScreenHandler>()!.Close();
                FailureScreenHandler.ShowFailure();
            }),
        ]),
        (static () => EventStart.Play(TournamentGameMode.KILLING_FEAST),
        [
            ("event-fight", static () => { }),
            ("event-end", static () => LevelController.Instance!.debugEndGame(completed: false)),
            ("event-end-later", static () => Scenes.Find<LiveEventFailScreenController>()?.Back()),
        ]),
        (static () => EventStart.Play(TournamentGameMode.HORDE),
        [
            ("horde", static () => { }),
            ("horde-victory", static () => LevelController.Instance!.completeMission()),
            ("horde-results", static () => Scenes.Find<LiveEventSuccessScreenController>()?.Back()),
            ("horde-rewards", static () => Scenes.Find<LiveEventSuccessScreenController>()?.Back()),
        ]),
    ];

    /// <summary>The screens that a new player can't open yet.</summary>
    private readonly List<string> _closed = [];

    /// <summary>
    /// Counts every entry, also those skipped or not opened, so a number means the same screen at
    /// each rank. The first is 1, as for --page and in the picture names.
    /// </summary>
    private int _number;

    /// <summary>
    /// Autoplay without a rank loads the first scene and makes no sample player. Autoplay with a
    /// rank makes the player and loads the menu; otherwise the walk begins. The callback runs only
    /// once the profile has loaded, so Build returns before that.
    /// </summary>
    public static void Build()
    {
        if (Launch.isAutoplay)
        {
            new SceneObject("TextFitWatch", static watch => watch.Add<TextFitWatch>()).SurviveScenes();
            if (Launch.rank == null)
            {
                Scenes.Load(SceneNames.First);
                return;
            }
        }
        StartScenes.AddWhatLasts();
        SampleMenu.BringPlayer(static game =>
        {
            Recruit.Train(game, SampleMenu.rank);
            // Rank 14 gives 20 won missions, rank 7 gives 10 and rank 1 gives 1, as the division
            // drops the rest. At rank 14, OfMissions starts mission 14 * 3 / 2 = 21, just after
            // the won ones.
            Recruit.Win(game, SampleMenu.rank * 10 / 7, hasAllStars: false);
            game.purse.AddRevives(2);
            game.completeTutorialWithoutUltraBossAnimation();
            // The walk has to survive scene changes, because it loads the menu and the missions
            // itself while its routine runs.
            if (Launch.isAutoplay)
                Scenes.Load(SceneNames.Menu);
            else
                new SceneObject("Screens", static walk => walk.Add<ScreensScene>()).SurviveScenes();
        });
    }

    protected override void Awake() => StartRoutine(Walk());

    private IEnumerator<Wait?> Walk()
    {
        Scenes.Load(SceneNames.Menu);
        yield return Wait.RealSeconds(2);
        // CloseAll and the frame after it also happen for entries that --page skips. Their actions
        // don't run, so the changes they would make to the player are missing on later pages.
        foreach (var screen in OfMenu)
        {
            CloseAll();
            yield return null;
            yield return Wait.For(Show(screen, Settling));
        }
        foreach (var (begin, screens) in OfMissions)
        {
            // Leaves out a whole mission, without loading it, when the wanted page lies behind its
            // last screen. With 63 entries before and 4 in this mission, page 68 skips it (67 <
            // 68), while page 67 starts it and Show passes over the first three. Without --page,
            // the comparison with null is false, so nothing is left out.
            if (_number + screens.Length < Launch.page)
            {
                _number += screens.Length;
                continue;
            }
            begin();
            yield return Wait.Until(static () => LevelController.Instance is { gameRunning: true } && !SceneChange.isTransitioning);
            yield return Wait.RealSeconds(2);
            foreach (var screen in screens)
                yield return Wait.For(Show(screen, MissionSettling));
            // Sets the speed back before the menu and the next mission, in case a screen has
            // changed it.
            Time.scale = 1;
            Scenes.Load(SceneNames.Menu);
            yield return Wait.RealSeconds(2);
        }
        if (_closed.Count > 0)
            Console.WriteLine($"Not open at rank {SampleMenu.rank}: {string.Join(", ", _closed)}");
        World.Quit();
    }

    /// <summary>
    /// Runs one entry. If it comes before --page or its action throws, nothing is checked or
    /// pictured, but its number is used up.
    /// </summary>
    private IEnumerator<Wait?> Show((string name, Action show) screen, float settling)
    {
        if (++_number < Launch.page)
            yield break;
        // Only the action stands inside the try, as C# allows no yield return in a try block with
        // a catch. Other exceptions, such as KeyNotFoundException, pass through, and so do faults
        // that come later, while the screen settles.
        try
        {
            screen.show();
        }
        catch (Exception fault) when (fault is NullReferenceException or InvalidOperationException or ArgumentException)
        {
            // Below rank 14, a closed screen is expected, so its name is only collected for one
            // line at the end of the walk. From 14 on, it gets a warning with the reason.
            if (SampleMenu.isNew)
                _closed.Add(screen.name);
            else
                Debug.LogWarning($"{screen.name} can't be shown to somebody of rank {SampleMenu.rank}: {fault.Message}");
            yield break;
        }
        yield return Wait.RealSeconds(settling);
        foreach (string fault in TextFitCheck.Find())
            Debug.LogWarning($"{screen.name}: {fault}");
        foreach (var control in Focus.FindUnreachable())
            Debug.LogWarning($"{screen.name}: the arrow keys don't come to {control.name} \"{control.Get<ButtonFace>()?.label.text}\" "
                + $"in {control.transform.parent!.sceneObject.name}");
        // The two digits in front sort the files in the order of the walk: the fourth is
        // 04-star-chest.png. This only asks for the picture; the frame that follows leaves time to
        // take it before the next entry changes the screen.
        if (Launch.pictures != null)
            Screen.wantedPicture = Path.Combine(Launch.pictures, $"{_number:00}-{screen.name}.png");
        yield return null;
    }

    /// <summary>
    /// Clears what the last entry left on top of the menu. MenuStateManager is a GameScreen too and
    /// has to stay, as many actions go through it.
    /// </summary>
    public static void CloseAll()
    {
        List<GameScreen> open = [];
        Scenes.FindAll(open);
        foreach (var screen in open.Where(static screen => screen is not MenuStateManager))
        {
            if (screen is PopupHandler or NotEnoughCurrencyPopup)
                screen.Close(); // the menu shows the same one again
            else
                SceneObject.Destroy(screen.sceneObject);
        }
    }

    /// <summary>
    /// The levels are a count from index 0, so 3 fills levels 0, 1 and 2. The amounts are added to
    /// what is there, and the profile is saved once after the last of them.
    /// </summary>
    private static void WinChallenges(int levels)
    {
        for (int level = 0; level < levels; level++)
            BattlePassManager.AddLevelValueAtIndex(level, 1_000_000);
        BattlePassManager.SaveToProfile();
    }

    /// <summary>
    /// Opens the chapter's first mission that game.missions doesn't hold yet. If it holds them all,
    /// First throws InvalidOperationException, and the entry is reported. The tab can be chosen
    /// only after the popup is there.
    /// </summary>
    private static void ShowCityMission(int chapter, int tab)
    {
        var campaign = game.getCampaign();
        var mission = campaign.GetChapter(chapter).GetAllMissions().First(static mission => game.missions.IndexOf(mission) < 0);
        MissionDetailsPopup.Show(campaign.GetTile(mission)!, chapter, isPlayable: true);
        Scenes.Find<MissionDetailsPopup>()!.sceneObject.GetInChildren<Tabs>()!.selected = tab;
    }

    /// <summary>
    /// Goes to a panel only if the navigation bar has an active button for it and the panel isn't
    /// locked. A missing button fails the pattern as well. Show catches this kind of exception, so
    /// a closed panel is reported and not forced open.
    /// </summary>
    private static void Turn<T>() where T : MenuPanel
    {
        if (MenuNavigationBar.inst!.NavigationButtons.Find(static button => button.panel is T) is not
            { sceneObject.activeSelf: true, panel.lockedUntil: "" })
            throw new InvalidOperationException($"{typeof(T).Name} isn't open yet.");
        MenuStateManager.Instance!.Show<T>();
    }

    private static void TurnEvents<T>() where T : EventsPage
    {
        Turn<LiveEventsPanel>();
        Scenes.Find<LiveEventsPanel>()!.Turn<T>();
    }

    private static void GoToShop(int part)
    {
        Turn<ShopPanelHandler>();
        Scenes.Find<ShopPanelHandler>()!.OpenShop(part);
    }

    /// <summary>
    /// The open action must create the screen at once, because its tabs are looked up right after.
    /// Pages count from 0.
    /// </summary>
    private static void OpenPage<T>(Action open, int page) where T : GameScreen
    {
        open();
        Scenes.Find<T>()!.sceneObject.GetInChildren<Tabs>()!.selected = page;
    }

    /// <summary>Clicks the button that shows a text, or whose name is the text's id.</summary>
    public static void Press(Component panel, string textId)
    {
        // The first match is taken. Comparing with the localized text lets this work in each
        // language. If nothing matches, nothing is clicked or thrown, and the entry goes on with
        // the screen as it is.
        List<Button> buttons = [];
        panel.sceneObject.GetAllInChildren(buttons);
        buttons.Find(button => button.sceneObject.name == textId
            || button.Get<ButtonFace>()?.label.text == Localizer.text(textId))?.Click();
    }
}
