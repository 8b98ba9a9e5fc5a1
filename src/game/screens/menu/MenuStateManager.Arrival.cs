using System.Reflection;
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>What the menu shows by itself: one thing at a time, and mostly nothing.</summary>
public sealed partial class MenuStateManager
{
    /// <summary>The mission (from 0) after which the player is asked about reminders.</summary>
    private const int ReminderMission = 5;

    /// <summary>
    /// What the menu may show, the most urgent first: rewards, news, lessons, questions, advice, and lessons that the player has left. Each
    /// shows itself if it is due, and returns whether it did.
    /// </summary>
    private static readonly Func<bool>[] InOrder =
    [
        OnArrival(ShowUpdatePopupIfNeeded),
        SettingsScreenHandler.ShowAgain,
        SpecialEventRewardPanel.ShowIfDue,
        ShopNews.Show,
        static () => ShowPromisedReward(isForInstallation: true),
        ShowLongAbsenceReward,
        ShowPreregistrationReward,
        JoinLiveEventsPopup.ShowIfDue,
        UpgradeTutorial.GiveGifts,
        MenuTutorial.StartNext,
        static () => ShowPromisedReward(isForInstallation: false),
        OnArrival(RewardEarlierFriends),
        SettleInvitation,
        OnArrival(AskAboutReminders),
        ShowAdvice,
        MenuTutorial.GoOn,
    ];

    /// <summary>Whether the player has just come to the menu, and has seen nothing else there.</summary>
    private bool _isArriving = true;

    /// <summary>Whether a chest of the league, which the player has opened before, is on its way from the publisher.</summary>
    private bool _awaitsChest;

    /// <summary>The panel that the player sees; null while something covers it, or a lesson runs.</summary>
    private MenuPanel? _seen;

    /// <summary>Whether the player is in the middle of the first lessons. Welcome rewards wait until they are over.</summary>
    internal static bool isBetweenLessons => !game.lessons.areBasicsDone && game.Player.tutorialAbilityUpgradeCompleted;

    /// <summary>Shows what is due next, if anything.</summary>
    public void checkForTutorialsAndPopups()
    {
        Array.Exists(InOrder, static show => show());
        _isArriving = false;
    }

    /// <summary>Shows what is due next whenever a panel comes into sight: on arrival, and after each popup and lesson.</summary>
    protected override void LateUpdate()
    {
        var panel = _panels.currentActivePanel;
        bool isCovered = _awaitsChest || contextTutorialRunning || SceneChange.isTransitioning
            || game.getCurrentScreenName() != panel.sceneObject.name;
        var last = _seen;
        _seen = isCovered ? null : panel;
        if (_seen != null && _seen != last)
            checkForTutorialsAndPopups();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        game.NotEnoughCoins += NotEnoughCoins;
        game.NotEnoughGems += NotEnoughGems;
        game.TutorialCompleted += TutorialCompleted;
        game.EditPlayer().MenuEntrancesCounterOffer1++;
        game.EditPlayer().MenuEntrancesCounterOffer2++;
        ShopManager.Instance?.NewsCame += LookAgain;
    }

    protected override void Start()
    {
        if (game.GameSession.LastHighestCompletedLevel < 0)
            game.GameSession.LastHighestCompletedLevel = game.missions.highest;
        NoteVisit();
        League.Ask();
        BattlePassManager.BeginNextWhenDone();
        if (game.run.kind == RunKind.LiveEvent && game.AreEventsUnlocked())
            Show<LiveEventsPanel>();
        ShopManager.Instance?.ComeHome();
        if (_awaitsChest = League.isChestDue)
            EventChestsScreen.OpenDue(() => _awaitsChest = false);
        SWRVE.SendEvent("menu.enterMain");
        SWRVE.SendUserAttributes(sendIAPProperties: true);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        ShopManager.Instance?.NewsCame -= LookAgain;
        if (GameData.Find() is not { } game)
            return;
        game.NotEnoughCoins -= NotEnoughCoins;
        game.NotEnoughGems -= NotEnoughGems;
        game.TutorialCompleted -= TutorialCompleted;
    }

    private static void TutorialCompleted() => ShowUpdatePopupIfNeeded();

    /// <summary>Looks for something due although nothing was closed.</summary>
    private void LookAgain() => _seen = null;

    /// <summary>Something that waits for another visit if the player has seen anything else in this one.</summary>
    private static Func<bool> OnArrival(Func<bool> show) => () => Instance!._isArriving && show();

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
        (string, Action) later = (Localizer.text("GO_ON"), static () => { });
        MessagePopup.Show(Localizer.text("UPDATE_TITLE"), Localizer.text("UPDATE_MESSAGE"),
            StorePage.address == "" ? [later] : [(Localizer.text("UPDATE_GET"), OnUpdateGameClick), later]);
        return true;
    }

    /// <summary>Opens the game's page and quits, so that the new version can be installed.</summary>
    private static void OnUpdateGameClick() => StorePage.Open(Utils.ForceQuit);

    private static bool ShowPromisedReward(bool isForInstallation)
    {
        if (isForInstallation && isBetweenLessons
            || AppsFlyerRewardPopupHandler.GetRewardToClaimResourceId(isForInstallation) is not { } promised)
            return false;
        AppsFlyerRewardPopupHandler.Show(promised, "INSTALL", "300 COINS,10 GEMS");
        return true;
    }

    private static bool wasAwayLong => game.Player.lastSeenInMenuTimestamp is not 0 and var seen
        && Utils.getServerToLocalTimestamp() - seen > PushNotificationsManager.LongAbsence.TotalSeconds;

    /// <summary>Remembers when the player was here last. After a long absence, that changes only when he claims the reward for it.</summary>
    private static void NoteVisit()
    {
        if (!wasAwayLong)
            game.EditPlayer().lastSeenInMenuTimestamp = Utils.getServerToLocalTimestamp();
        game.savePlayerData(true);
    }

    private static bool ShowLongAbsenceReward()
    {
        if (!wasAwayLong || isBetweenLessons)
            return false;
        AppsFlyerRewardPopupHandler.Show(AppsFlyerRewardPopupHandler.LongAbsence, "ABSENCE", "500 COINS,SMALLCHEST");
        return true;
    }

    private static bool ShowPreregistrationReward()
    {
        if (!game.Player.pendingRewardForPreregistration)
            return false;
        AppsFlyerRewardPopupHandler.Show(AppsFlyerRewardPopupHandler.Preregistration, "PREREGISTRATION", "1000 COINS,30 GEMS");
        return true;
    }

    /// <summary>Gives the rewards for friends who came before invitations were switched off. The shop no longer has them.</summary>
    private static bool RewardEarlierFriends()
    {
        List<TokenCurrencyChest> chests = [];
        while (!InviteLadder.isOn && InviteLadder.isReady)
            chests.AddRange(InviteLadder.Claim());
        ChestOpeningPanelHandler.Open(chests);
        return chests.Count > 0;
    }

    /// <summary>After many missions, the reward for having been invited is settled. Nothing is shown.</summary>
    private static bool SettleInvitation()
    {
        if (game.shouldPlayerSeeInviteFriendReminder() && !game.Player.userInvitedEnterRewardClaimed)
        {
            game.setUserInvitedEnterRewardClaimed();
            game.savePlayerData(true);
        }
        return false;
    }

    /// <summary>Asks once whether the player wants reminders, if the system can show them.</summary>
    private static bool AskAboutReminders()
    {
        if (!Notices.areShown || !PushNotificationsManager.isUndecided || game.missions.highest < ReminderMission)
            return false;
        MessagePopup.Show(Localizer.text("REMINDERS_ASK"), Localizer.text("REMINDERS_ASK_MESSAGE"),
            (Localizer.text("REMINDERS_YES"), static () => PushNotificationsManager.isWanted = true),
            (Localizer.text("REMINDERS_NO"), static () => PushNotificationsManager.isWanted = false));
        return true;
    }

    /// <summary>Shows a hint after a lost campaign mission. Live events show their own.</summary>
    private static bool ShowAdvice()
    {
        bool isDue = game.GameSession.ReturnedToMenuAfterFailure && game.run.kind != RunKind.LiveEvent;
        game.GameSession.ReturnedToMenuAfterFailure = false;
        if (isDue)
            Instance!._panels.Find<CampaignPanel>().ShowAdvice();
        return isDue;
    }
}
