/*
 * Plays staged moments one after another and saves pictures of them when a folder is given. Build
 * prepares a player and adds the component, whose Film routine first goes through Moments in the
 * menu, then through OfMissions, each in a freshly started mission, and at last quits the program.
 * For each moment the inner Film sets _began and fills _acts, then only keeps time and asks for
 * pictures; FixedUpdate carries out the acts as they fall due. As it looks at just the first act
 * in the list, the acts of a moment must be listed by rising time.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Setup;
using Grimsquad.Shop;

namespace Grimsquad.Trials;

/// <summary>
/// Films animations that are rarely seen, such as the end of a chapter or a burning player. With --pictures DIR, it takes four pictures a
/// second. --page N begins with the Nth moment, and --rank N sets the player's rank. Each moment lists its actions with their seconds.
/// </summary>
internal sealed partial class MomentsScene : Component
{
    /// <summary>
    /// Both are real seconds: the step between two pictures, and the rest after the screens are
    /// closed for the next menu moment.
    /// </summary>
    private const float Apart = 0.25f, Pause = 0.5f;

    /// <summary>
    /// The place in this list is the number that --page takes and that begins the picture names, so
    /// an entry added in the middle shifts those after it. Seconds give the length of the filming,
    /// and each act's time counts from the start of its moment. The "chest" moment opens a chest at
    /// 0, presses Enter at 1.2 and runs for 7 seconds, which makes 28 pictures.
    /// </summary>
    private static readonly (string name, float seconds, (float at, Action act)[] acts)[] Moments =
    [
        ("chest", 7, [(0, static () => Open(Chests.SmallChest)), (1.2f, Enter)]),
        ("large-chest", 9, [(0, static () => Open(Chests.LargeChest)), (1, Enter)]),
        ("two-chests", 5, [(0, static () => Open(Chests.SmallChest, Chests.MediumChest)), (0.5f, Enter), (0.9f, Enter), (1.3f, Enter),
            (2, Enter), (3, Enter)]),
        ("full-cards", 6, [(0, static () =>
        {
            // Each unlocked card gets the tokens it lacks before the chest opens, so that the
            // chest meets a full collection.
            foreach (var card in VantorSkills.SkillsDictionary.Values.Where(static card => !card.IsLocked()))
                game.cards.Add(card.Id, card.GetAmountOfTokensNeededToMax());
            ChestOpeningPanelHandler.Open([Chests.MediumChest], gemsPaid: 80);
        }), (1, Enter)]),
        ("rank-up", 8, [(0, static () => RankUp(3)), (3, Enter), (6, Enter)]),
        ("event-card", 3, [(0, static () =>
        {
            // ShowIfDue takes no arguments, so the reward must be in the run before the call.
            game.run.specialEventCustomReward = new CustomReward("SKILL_CHARACTER_SANTA");
            SpecialEventRewardPanel.ShowIfDue();
        })]),
        ("new-card", 3, [(0, static () => ContentUnlockedPanelHandler.Show(VantorSkills.CharacterBlackMale))]),
        ("upgrade", 4, [(0, static () => MenuStateManager.Instance!.Show<EquipmentPanelHandler>()), (0.5f, static () =>
        {
            // Coins and exactly the missing tokens come first, so that the upgrade can be paid for
            // when the button is clicked half a second later.
            game.purse.coins.Add(500_000, "");
            game.cards.Add(VantorSkills.HealthPack.Id, VantorSkills.HealthPack.GetMissingTokensForCurrentLevel());
            var panel = Scenes.Find<EquipmentPanelHandler>()!;
            panel.selectSkillById(VantorSkills.HealthPack.Id);
        }), (1, static () => Scenes.Find<EquipmentPanelHandler>()!.upgradeButton.Click())]),
        ("lesson", 6, [(0, static () =>
        {
            MenuStateManager.Instance!.Show<CampaignPanel>();
            MenuTutorial.Start<TutorialDailyReward>();
        })]),
        ("experience", 4, [(0, static () => Canvas.Create("Experience", static canvas =>
            XpLevelProgressHandler.Create(canvas, Place.Center(0, 0, 1060, 96)).Show(3, 0, 30_000, delay: 0.2f), order: 60)),
            (3.7f, static () => SceneObject.Destroy(Scenes.Find<XpLevelProgressHandler>()?.sceneObject))]),
        ("purse", 5, [(0, static () => game.purse.coins.Add(500, "")), (3.2f, static () => game.notEnoughCoinsForPurchase(100))]),
        ("stars", 5, [(0, static () =>
        {
            // TakeStars is given no count, so the stars are set before the panel is shown.
            game.LastMissionStarsObtained = 3;
            MenuStateManager.Instance!.Show<CampaignPanel>();
            Scenes.Find<ChapterChestRewardUIHandler>()?.TakeStars();
        })]),
        ("hunter-points", 8, [(0, static () =>
        {
            game.purse.hunterPoints.Add(200);
            GameScreen.Open<HunterPointsPopup>(order: 30);
        }), (1, Enter), (3, Enter), (4, Enter), (5, Enter), (6, Enter)]),
        ("free-chest", 5, [(0, static () =>
        {
            // The chest falls due 3 seconds into a moment of 5, so the pictures show both the wait
            // and its end.
            game.EditPlayer().freeChests[0].openTimestamp = Utils.getSystemTimestamp() + 3;
            MenuStateManager.Instance!.Show<ShopPanelHandler>();
            Scenes.Find<ShopPanelHandler>()!.OpenShop(ShopPanelHandler.ChestsPart);
        })]),
        ("daily-1", 4, [(0, static () => Day(0)), (1, Enter)]),
        ("daily-7", 5, [(0, static () => Day(6)), (1, Enter)]),
        ("daily-14", 5, [(0, static () => Day(13)), (1, Enter), (3, Enter)]),
        ("key-chest", 5, [(0, static () =>
        {
            // Five keys of each kind are added before the screen opens, so that the Enter a second
            // later has keys to spend.
            foreach (var key in KeyChest.Kinds)
                game.addKeys(key, 5, "");
            GameScreen.Open<EventChestsScreen>(order: 30);
        }), (1, Enter)]),
        ("pass", 5, [(0, static () =>
        {
            BattlePassManager.AddLevelValueAtIndex(0, 1_000_000);
            MenuStateManager.Instance!.Show<RanksProgressionPanelHandler>();
            ScreensScene.Press(Scenes.Find<RanksProgressionPanelHandler>()!, "PASS_TITLE");
        }), (1, Enter), (3, Enter)]),
        ("offer-bought", 9, [(0,
            static () => OfferPopup.Show(SampleMenu.BeginSpecialOffer(), ShopOffersManager.GetSpecialOfferRemainingTime)),
            (1, Buy), (2, Pay), (3.5f, Enter), (4.5f, Enter), (5.5f, Enter), (6.5f, Enter), (7.5f, Enter)]),
        ("offer-ends", 4, [(0, static () =>
        {
            // The end is fixed once, while the function given to the popup is evaluated at each
            // call: it yields 2, then 1, then 0, and goes negative after that.
            long end = Utils.getSystemTimestamp() + 2;
            OfferPopup.Show(SampleMenu.BeginSpecialOffer(), () => end - Utils.getSystemTimestamp());
        })]),
        ("subscription", 6, [(0, static () => SubscriptionPopup.Show()), (1, Buy), (2, Pay), (3.5f, Enter), (4.5f, Enter)]),
        ("supplies", 3, [(0, static () => SubscriptionPopup.Show()), (1, Enter)]),
        ("watch-ends", 3, [(0, static () =>
        {
            // ShopNews.Show takes no arguments, so what it should tell is put into the shop's
            // state first. The "late-order" moment does the same with a purchase that is paid but
            // still open.
            ShopManager.Instance!.hasEndedForLack = true;
            ShopNews.Show();
        }), (1.5f, Enter)]),
        ("late-order", 6, [(0, static () =>
        {
            game.EditPlayer().openPurchases.Add(new Purchase { offer = ShopOffers.Welcome, isPaid = true });
            ShopNews.Show();
        }), (1, Enter), (2, Enter), (3, Enter), (4, Enter)]),
        ("code", 7, [(0, ExchangePanel.Show), (0.5f, static () => Write("WRONG")), (1, Enter),
            (2.5f, static () => ScreensScene.Press(Scenes.Find<ExchangePanel>()!, "CODE_CLEAR")),
            (3, static () => Write("CORNERS")), (3.5f, Enter)]),
        ("absence", 3, [(0, static () =>
            AppsFlyerRewardPopupHandler.Show(AppsFlyerRewardPopupHandler.LongAbsence, "ABSENCE", "500 COINS,SMALLCHEST")), (1, Enter)]),
        ("lack", 3, [(0, static () =>
        {
            // Spends the exact balance, so that no gems are left when the shop opens.
            game.purse.gems.Spend(game.purse.gems.amount);
            MenuStateManager.Instance!.Show<ShopPanelHandler>();
            Scenes.Find<ShopPanelHandler>()!.OpenShop(ShopPanelHandler.CardsPart);
        }), (0.5f, static () => ScreensScene.Press(Scenes.Find<ShopPanelHandler>()!, "CARD_SHOP_OTHERS"))]),
        ("no-money", 4, [(0, static () => PaymentSheet.Open(ShopOffers.GemPacks[^1])), (1, Pay), (2.5f, Enter)]),
        ("gift", 6, [(0, static () =>
            GiftPanel.Show(new FennickServer.Activity { status = 1, description = "GIFT_HOLIDAYS", rewards = ScreensScene.LargeGift },
                static () => { })), (1, Enter), (3, Enter), (4, Enter)]),
        ("league-up", 3, [(0, static () => EndWeek(division: 1, cups: 100_000))]),
        ("league-down", 3, [(0, static () => EndWeek(division: 2, cups: 1))]),
        ("silent", 9, [(0, static () =>
        {
            // This switch is static and would outlast the moment, so the act at 6.5 turns it back.
            // That act must stay within the 9 seconds, as acts left over at the end are dropped.
            InternetConnectionManager.isCutOff = true;
            MenuStateManager.Instance!.Show<ShopPanelHandler>();
        }), (2, static () => MenuStateManager.Instance!.Show<LiveEventsPanel>()), (4, static () => DailySignPanel.Show()), (6, Escape),
            (6.5f, static () => InternetConnectionManager.isCutOff = false)]),
    ];

    /// <summary>Moments in missions. Their time starts with the fight.</summary>
    private static readonly (Action begin, (string name, float seconds, (float at, Action act)[] acts) moment)[] OfMissions =
    [
        (StartFight, ("mission-won", 14,
            [(0, FindCards), (0, Win), (5, Enter), (7, Enter), (8, Enter), (9, Enter), (10, Enter), (11, Enter), (12, Enter)])),
        (StartFight, ("mission-lost", 9, [(0, Lose), (5, Escape), (7, Enter)])),
        (static () => EventStart.Play(TournamentGameMode.HORDE), ("event-won", 16, [(5, Win), (10, Enter), (12, Enter), (14, Enter)])),
        (static () => EventStart.Play(TournamentGameMode.KILLING_FEAST), ("event-lost", 9, [(0, Lose), (6, Escape)])),
        (static () => EventStart.Play(TournamentGameMode.KILLING_FEAST), ("event-idle", 9, [(0, Win)])),
        (static () => PlayStage(2), ("stage-won", 16, [(5, Win), (10, Enter), (12, Enter)])),
        (static () => PlayStage(1), ("stage-lost", 14, [(4.8f, CountKills), (5, Lose), (11, Escape)])),
        .. Clashes.Select(static moment => ((Action)StartFight, moment)),
        (static () => game.startMission(3), ("hatch", 7, [(0, static () => GoTo<HatchCloser>()), (0.5f, Finish)])),
        (static () => game.startMission(4), ("gate", 7, [(0, static () => GoTo<GateEntity>()), (0.5f, OpenGate)])),
        (static () => game.startMission(5), ("bomb", 7, [(0, Finish), (2, static () => GoTo<GatherHorde>(8)), (4, Finish)])),
        (static () => game.startMission(8), ("rescue", 9, [(0, static () => GoTo<DefendArea>()), (3, Finish)])),
        (static () => game.startMission(8), ("engineer", 22, [(0, Finish), (4, static () => GoTo<Escort>()), (6, Finish)])),
        (static () => game.startMission(7), ("too-late", 14, [(2, Fail), (8, PayGems)])),
        (static () => game.startMission(9), ("flown-off", 16, [(0, static () => GoTo<BringItemsToHeliArea>()), (2, Fail), (10, PayGems)])),
        (static () => game.startMission(9), ("burgers", 7, [(0, static () => GoTo<GenerateHamburgersAreaObjective>()),
            (0.5f, static () => Scenes.Find<GenerateHamburgersAreaObjective>()?.Complete())])),
    ];

    /// <summary>
    /// The acts still to come in the current moment, with the next one first. Film fills the list
    /// and FixedUpdate empties it.
    /// </summary>
    private readonly List<(float at, Action act)> _acts = [];
    /// <summary>
    /// The real time at which the current moment began. Act times and picture times are both added
    /// to it, so slow motion doesn't shift them.
    /// </summary>
    private float _began;

    private static GameData game => GameData.Instance;

    /// <summary>
    /// The player is trained, given his wins and taken past the tutorial before the filming starts.
    /// Rank 14 makes 14 * 10 / 7 = 20 for Recruit.Win.
    /// </summary>
    public static void Build()
    {
        StartScenes.AddWhatLasts();
        SampleMenu.BringPlayer(static game =>
        {
            Recruit.Train(game, SampleMenu.rank);
            Recruit.Win(game, SampleMenu.rank * 10 / 7, hasAllStars: false);
            game.completeTutorialWithoutUltraBossAnimation();
            // The object must survive scene changes, since its own routine loads the menu and the
            // missions.
            new SceneObject("Moments", static camera => camera.Add<MomentsScene>()).SurviveScenes();
        });
    }

    protected override void Awake() => StartRoutine(Film());

    /// <summary>Runs before the interface reads the keys.</summary>
    protected override void FixedUpdate()
    {
        // One act at most runs in each step. Acts with the same second therefore run in list
        // order, one step after another, as "fire-on-two" needs to arm the player before it brings
        // the zombies.
        if (_acts.Count == 0 || Time.realNow < _began + _acts[0].at)
            return;
        var act = _acts[0].act;
        // Taken off the list before it runs, so that an act that throws isn't tried again in the
        // next step.
        _acts.RemoveAt(0);
        act();
    }

    private IEnumerator<Wait?> Film()
    {
        Scenes.Load(SceneNames.Menu);
        yield return Wait.RealSeconds(2);
        // A missing page and any number below 1 both begin with the first moment.
        int first = Math.Max(1, Launch.page ?? 1);
        for (int number = first; number <= Moments.Length; number++)
        {
            ScreensScene.CloseAll();
            yield return Wait.RealSeconds(Pause);
            yield return Wait.For(Film(number, Moments[number - 1]));
        }
        // Numbers run on from the menu moments. If there were 30 of those, --page 32 would skip
        // the loop above and begin here with index 32 - 30 - 1 = 1. A page beyond the last moment
        // skips both loops and quits at once.
        for (int number = Math.Max(first, Moments.Length + 1); number <= Moments.Length + OfMissions.Length; number++)
        {
            var (begin, moment) = OfMissions[number - Moments.Length - 1];
            begin();
            // The level must be running and the transition over before the landing is awaited.
            // Otherwise the first acts would play behind the scene change, or find no leader to
            // work with.
            yield return Wait.Until(static () => LevelController.Instance is { gameRunning: true } && !SceneChange.isTransitioning);
            yield return Wait.RealSeconds(2);
            // The player has landed.
            yield return Wait.Until(static () => TargetAimJoystickHandler.Instance is { } hands && hands.GetInteractable());
            yield return Wait.For(Film(number, moment));
            // Shooting and SlowDown leave the time scale at 0.12, which would slow down the next
            // mission too. Loading the menu then leaves this mission, so that the next begin
            // starts from the same place.
            Time.scale = 1;
            Scenes.Load(SceneNames.Menu);
            yield return Wait.RealSeconds(2);
        }
        World.Quit();
    }

    private IEnumerator<Wait?> Film(int number, (string name, float seconds, (float at, Action act)[] acts) moment)
    {
        // The start is set before the acts are added, because FixedUpdate measures each act
        // against it.
        _began = Time.realNow;
        _acts.AddRange(moment.acts);
        // Each wait aims at a time counted from the start, so delays don't add up. If 1.1 seconds
        // have passed when the picture for 1.0 is due, the wait is 0, and the next one lasts only
        // 0.15 to reach 1.25.
        for (float at = 0; at < moment.seconds; at += Apart)
        {
            yield return Wait.RealSeconds(Math.Max(0, _began + at - Time.realNow));
            // The name holds the time that has really passed, not the planned one: the third
            // moment gives names such as 03-two-chests-01.25.png, which sort in the order of
            // filming.
            if (Launch.pictures != null)
                Screen.wantedPicture = Path.Combine(Launch.pictures, $"{number:00}-{moment.name}-{Time.realNow - _began:00.00}.png");
        }
        // Leaves one more frame for the last picture before the state is cleared.
        yield return null;
        // Acts that haven't run by now are dropped, so that they can't reach into the next moment.
        // Letting go of the button ends the firing that Shoot began.
        _acts.Clear();
        Input.Set(PointerButton.Left, false);
    }

    /// <summary>
    /// Rank 14 starts mission 21, just after the 20 that Build gives to Recruit.Win.
    /// </summary>
    private static void StartFight() => game.startMission(SampleMenu.rank * 3 / 2);

    /// <summary>
    /// The stage is written to both the player and the session before the event starts, so that the
    /// two agree.
    /// </summary>
    private static void PlayStage(int stage)
    {
        game.EditPlayer().specialEventCurrentStage = game.GameSession.PlayedStage = stage;
        LiveEventsController.Instance!.PlayLiveEvent(SpecialEvent.ToTournament()!);
    }

    private static void Win() => LevelController.Instance!.completeMission();

    /// <summary>
    /// Records a box and four turret cards. "mission-won" lists it before Win, at the same second,
    /// so that the mission ends with cards to show.
    /// </summary>
    private static void FindCards()
    {
        game.setSessionBoxObtained(0);
        game.run.tally.cardKind = VantorSkills.Turret;
        game.recordCollectible(GameCurrency.CARDS, 4, CoinsSources.BOX);
    }

    private static void Lose() => LevelController.Instance!.debugEndGame(completed: false);

    /// <summary>Adds kills, so that there is a reward to keep.</summary>
    private static void CountKills()
    {
        // "stage-lost" runs this 0.2 seconds before Lose, as the kills must be counted while the
        // fight still goes on.
        for (int i = 0; i < 40; i++)
            game.recordKill(EnemyIds.ENEMY_ZOMBIE_PLAIN, player, WeaponIds.ASSAULT_RIFLE);
    }

    /// <summary>
    /// Null without a mission or an objective; Finish and Fail then do nothing.
    /// </summary>
    private static Objective? current => MissionController.Instance?.GetCurrentObjective();

    private static void Finish() => current?.Complete();

    private static void Fail() => current?.Fail();

    private static void OpenGate() => Scenes.Find<GateEntity>()?.OpenTheGate();

    /// <summary>Moves the leader close to an object of this type: as many metres aside in both directions.</summary>
    private static void GoTo<T>(float aside = 3) where T : Component
    {
        // Without such an object the leader stays put. With 3 aside, a goal at (10, 0, 20) puts
        // him at (7, 0, 17), about 4.2 metres away.
        if (Scenes.Find<T>() is { } goal)
            Fight.leader!.transform.position = goal.transform.position + new Vector3(-aside, 0, -aside);
    }

    private static void Escape() => Input.Set(Key.Escape, true);

    private static void Open(params TokenCurrencyChest[] chests) => ChestOpeningPanelHandler.Open([.. chests]);

    private static void Enter() => Input.Set(Key.Enter, true);

    private static void Buy() => Input.Set(Key.B, true);

    private static void Pay() => Input.Set(Key.P, true);

    /// <summary>Pays gems to continue.</summary>
    private static void PayGems() => Input.Set(Key.G, true);

    private static void Write(string text)
    {
        foreach (char letter in text)
            Input.Type(letter);
    }

    /// <summary>
    /// Days count from zero, so "daily-7" passes 6. The sign time goes back to 0 and the chest
    /// progress to 2 before the panel opens, whatever earlier moments have left there.
    /// </summary>
    private static void Day(int day)
    {
        var player = game.EditPlayer();
        (player.signDay, player.lastSignTime, player.dailyChestProgress) = (day, 0, 2);
        DailySignPanel.Show();
    }

    /// <summary>Ends the league's week, and shows the result.</summary>
    private static void EndWeek(int division, int cups)
    {
        // The book is dated one week back, so in week 40 it says 39 and its week is over. It must
        // be kept before League.Ask is called, and the panel is opened only after that.
        Json.Keep("Publisher.League", new LeagueBook { week = EventCalendar.week - 1, division = division, cups = cups });
        League.Ask();
        MenuStateManager.Instance!.Show<LiveEventsPanel>();
        Scenes.Find<LiveEventsPanel>()!.Turn<BestPlayersLeaderboard>();
    }

    private static void RankUp(int ranks)
    {
        // Sets the claimed rank back by this many ranks: at level 14 with 3 ranks it becomes 11,
        // which leaves 12, 13 and 14 to claim.
        game.EditPlayer().progressionClaimedRankNumber = game.Player.level - ranks;
        RankUpPanelHandler.Show();
    }
}
