using System.Reflection;
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>What the menu shows when the player arrives: one thing at a time, and mostly nothing.</summary>
public sealed partial class MenuStateManager
{
    /// <summary>The mission (from 0) after which the player is asked about reminders.</summary>
    private const int ReminderMission = 5;

    /// <summary>
    /// Possible popups on arrival, the most urgent first: rewards, news and lessons. Each shows itself if it is
    /// due, and returns whether it did.
    /// </summary>
    private static readonly Func<bool>[] Arrivals =
    [
        SettingsScreenHandler.ShowAgain,
        CelebrateChapter,
        ShowCardOfSpecialEvent,
        ShopNews.Show,
        static () => ShowPromisedReward(isForInstallation: true),
        ShowLongAbsenceReward,
        ShowPreregistrationReward,
        JoinLiveEventsPopup.ShowIfDue,
        MenuTutorial.StartNext,
        static () => ShowPromisedReward(isForInstallation: false),
    ];

    /// <summary>Offers and questions. They wait for another visit if anything else was shown in this one.</summary>
    private static readonly Func<bool>[] Suggestions = [RemindOfFriends, AskAboutReminders, RateUsPopupHandler.ShowIfDue];

    private bool _hasShownAny;

    /// <summary>Whether the player is in the middle of the first lessons. Welcome rewards wait until they are over.</summary>
    internal static bool isBetweenLessons => !game.lessons.areBasicsDone && game.Player.tutorialAbilityUpgradeCompleted;

    /// <summary>Shows the next popup that is due. Each popup calls this when it closes; outside the menu it does nothing.</summary>
    internal static void GoOn() => Instance?.checkForTutorialsAndPopups();

    /// <summary>Shows the next popup that is due, if any.</summary>
    public void checkForTutorialsAndPopups()
    {
        if (Array.Exists(Arrivals, static show => show()) || !_hasShownAny && Array.Exists(Suggestions, static show => show()))
            _hasShownAny = true;
        else if (NextUpgrade.TakePromised() is { } promised)
            NextUpgrade.Show(promised);
        else
            ShowAdvice();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        game.NotEnoughCoins += NotEnoughCoins;
        game.NotEnoughGems += NotEnoughGems;
        game.TutorialCompleted += TutorialCompleted;
        game.EditPlayer().MenuEntrancesCounterOffer1++;
        game.EditPlayer().MenuEntrancesCounterOffer2++;
        ShopManager.Instance?.NewsCame += ShowShopNews;
    }

    protected override void Start()
    {
        if (game.GameSession.LastHighestCompletedLevel < 0)
            game.GameSession.LastHighestCompletedLevel = game.missions.highest;
        League.Ask();
        BattlePassManager.BeginNextWhenDone();
        if (game.run.kind == RunKind.LiveEvent && game.AreEventsUnlocked())
        {
            if (SWRVE.GetResourceAttribute("LiveEvents", "BlackSeconds", 1f) is > 0 and var seconds)
                TransitionManager.Instance?.BlackOut(seconds);
            Show<LiveEventsPanel>();
        }
        ShopManager.Instance?.ComeHome();
        if (League.isChestDue)
            EventChestsScreen.OpenDue(GoOn);
        else if (!ShowUpdatePopupIfNeeded())
            checkForTutorialsAndPopups();
        SWRVE.SendEvent("menu.enterMain");
        SWRVE.SendUserAttributes(sendIAPProperties: true);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        ShopManager.Instance?.NewsCame -= ShowShopNews;
        if (GameData.Find() is not { } game)
            return;
        game.NotEnoughCoins -= NotEnoughCoins;
        game.NotEnoughGems -= NotEnoughGems;
        game.TutorialCompleted -= TutorialCompleted;
    }

    private static void TutorialCompleted() => ShowUpdatePopupIfNeeded();

    /// <summary>Shows shop news unless another screen is open; then they wait for the next visit.</summary>
    private void ShowShopNews()
    {
        if (!contextTutorialRunning && _panels.currentActivePanel?.sceneObject.name == game.getCurrentScreenName())
            ShopNews.Show();
    }

    /// <summary>
    /// Tells at each visit to the menu that the publisher has a newer version, and leads there if it has a page. Waits
    /// until the tutorial is completed.
    /// </summary>
    private static bool ShowUpdatePopupIfNeeded()
    {
        string own = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "0.0.0";
        if (!game.lessons.areBasicsDone
            || Utils.VersionStringToLong(own)
                >= Utils.VersionStringToLong(SWRVE.GetResourceAttribute("TOLK", "CurrentGameVersionAndroid", "0.0.0")))
            return false;
        Instance!.Show(Instance.mainPanel);
        (string, Action) later = (Localizer.text("GO_ON"), GoOn);
        MessagePopup.Show(Localizer.text("UPDATE_TITLE"), Localizer.text("UPDATE_MESSAGE"),
            StorePage.address == "" ? [later] : [(Localizer.text("UPDATE_GET"), OnUpdateGameClick), later]);
        return true;
    }

    /// <summary>Opens the game's page and quits, so that the new version can be installed.</summary>
    private static void OnUpdateGameClick() => StorePage.Open(Utils.ForceQuit);

    /// <summary>Celebrates a won chapter, then moves the map on to the next one.</summary>
    private static bool CelebrateChapter()
    {
        int chapter = ChapterWonScreen.due;
        if (chapter == 0)
            return false;
        ChapterWonScreen.Show(chapter, static () =>
        {
            Scenes.Find<GalaxyMapPanel>()?.LeaveWonChapter();
            GoOn();
        });
        return true;
    }

    /// <summary>Shows the card that a won stage of the special event has granted.</summary>
    private static bool ShowCardOfSpecialEvent() => SpecialEventRewardPanel.ShowIfDue(GoOn);

    private static bool ShowPromisedReward(bool isForInstallation)
    {
        if (isForInstallation && isBetweenLessons
            || AppsFlyerRewardPopupHandler.GetRewardToClaimResourceId(isForInstallation) is not { } promised)
            return false;
        AppsFlyerRewardPopupHandler.Show(promised, "INSTALL", "300 COINS,10 GEMS");
        return true;
    }

    /// <summary>Rewards players who return after a long absence. For all others it only notes the visit.</summary>
    private static bool ShowLongAbsenceReward()
    {
        long seen = game.Player.lastSeenInMenuTimestamp, now = Utils.getServerToLocalTimestamp();
        if (seen != 0 && now - seen > PushNotificationsManager.LongAbsence.TotalSeconds)
        {
            if (isBetweenLessons)
                return false; // the absence isn't over yet
            AppsFlyerRewardPopupHandler.Show(AppsFlyerRewardPopupHandler.LongAbsence, "ABSENCE", "500 COINS,SMALLCHEST");
            return true;
        }
        game.EditPlayer().lastSeenInMenuTimestamp = now;
        game.savePlayerData(true);
        return false;
    }

    private static bool ShowPreregistrationReward()
    {
        if (!game.Player.pendingRewardForPreregistration)
            return false;
        AppsFlyerRewardPopupHandler.Show(AppsFlyerRewardPopupHandler.Preregistration, "PREREGISTRATION", "1000 COINS,30 GEMS");
        return true;
    }

    /// <summary>Tells once, after many missions, that inviting friends brings rewards.</summary>
    private static bool RemindOfFriends()
    {
        if (!game.shouldPlayerSeeInviteFriendReminder())
            return false;
        game.setPlayerSeenInviteFriendReminder();
        game.savePlayerData(true);
        MessagePopup.Show(Localizer.text("FRIENDS_INVITE"), Localizer.text("FRIENDS_INVITE_HINT"),
            (Localizer.text("FRIENDS"), ProfileScreen.ShowFriends), (Localizer.text("RATE_US_LATER"), GoOn));
        return true;
    }

    /// <summary>Asks once whether the player wants reminders, if the system can show them.</summary>
    private static bool AskAboutReminders()
    {
        if (!Notices.areShown || !PushNotificationsManager.isUndecided || game.missions.highest < ReminderMission)
            return false;
        MessagePopup.Show(Localizer.text("REMINDERS_ASK"), Localizer.text("REMINDERS_ASK_MESSAGE"),
            (Localizer.text("REMINDERS_YES"), static () => Answer(true)), (Localizer.text("REMINDERS_NO"), static () => Answer(false)));
        return true;

        static void Answer(bool isWanted)
        {
            PushNotificationsManager.isWanted = isWanted;
            GoOn();
        }
    }

    /// <summary>Shows a hint after a lost campaign mission. Live events show their own.</summary>
    private void ShowAdvice()
    {
        if (!game.GameSession.ReturnedToMenuAfterFailure)
            return;
        game.GameSession.ReturnedToMenuAfterFailure = false;
        if (game.run.kind != RunKind.LiveEvent)
            _panels.Find<CampaignPanel>().ShowAdvice();
    }
}
