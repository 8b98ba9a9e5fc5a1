using System.Reflection;
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>What a player sees first when he comes to the menu: one thing at a time, and mostly nothing.</summary>
public sealed partial class MenuStateManager
{
    /// <summary>The mission, from 0, after which the player is asked.</summary>
    private const int FirstToRemind = 5;

    /// <summary>What may wait for the player, the most urgent first. Each shows itself if it is due, and says whether it did.</summary>
    private static readonly Func<bool>[] Arrivals =
    [
        SettingsScreenHandler.ShowAgain,
        CelebrateChapter,
        ShowCardOfSpecialEvent,
        HandOverMines,
        ShopNews.Show,
        static () => ShowPromisedReward(isForInstallation: true),
        ShowLongAbsenceReward,
        ShowPreregistrationReward,
        JoinLiveEventsPopup.ShowIfDue,
        MenuTutorial.StartNext,
        static () => ShowPromisedReward(isForInstallation: false),
        RemindOfFriends,
        AskAboutReminders,
        RateUsPopupHandler.ShowIfDue,
        CharacterTrial.OfferAtHome,
        ShowAdvice,
    ];

    /// <summary>In the midst of the first lessons nobody is welcomed; before and after them he is.</summary>
    internal static bool isBetweenLessons => !GameData.Instance.isTutorialCompleted() && GameData.Instance.tutorialAbilityUpgradeCompleted;

    /// <summary>Shows the next thing that waits, if there is one. Whoever shows something calls it again when that is done.</summary>
    public void checkForTutorialsAndPopups() => Array.Exists(Arrivals, static show => show());

    protected override void OnEnable()
    {
        base.OnEnable();
        GameData.Instance.NotEnoughCoins += NotEnoughCoins;
        GameData.Instance.NotEnoughGems += NotEnoughGems;
        GameData.Instance.TutorialCompleted += TutorialCompleted;
        GameData.Instance.SetMenuEntrancesCounterOffer1(GameData.Instance.GetMenuEntrancesCounterOffer1() + 1);
        GameData.Instance.SetMenuEntrancesCounterOffer2(GameData.Instance.GetMenuEntrancesCounterOffer2() + 1);
        ShopManager.Instance?.NewsCame += ShowShopNews;
    }

    protected override void Start()
    {
        if (GameData.Instance.GameSession.LastHighestCompletedLevel < 0)
            GameData.Instance.GameSession.LastHighestCompletedLevel = GameData.Instance.getHighestCompletedLevel();
        League.Ask();
        if (GameData.Instance.isLiveEventSession())
        {
            if (SWRVE.GetResourceAttribute("LiveEvents", "BlackSeconds", 1f) is > 0 and var seconds)
                TransitionManager.Instance?.BlackOut(seconds);
            Show<LiveEventsPanel>();
        }
        ShopManager.Instance?.ComeHome();
        if (League.isChestDue)
            EventChestsScreen.OpenDue(static () => Instance?.checkForTutorialsAndPopups());
        else if (!ShowUpdatePopupIfNeeded())
            checkForTutorialsAndPopups();
        SWRVE.SendEvent("menu.enterMain");
        SWRVE.SendUserAttributes(sendIAPProperties: true);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        ShopManager.Instance?.NewsCame -= ShowShopNews;
        if (GameData.Instance is not { } game)
            return;
        game.NotEnoughCoins -= NotEnoughCoins;
        game.NotEnoughGems -= NotEnoughGems;
        game.TutorialCompleted -= TutorialCompleted;
    }

    private static void TutorialCompleted() => ShowUpdatePopupIfNeeded();

    /// <summary>Nobody is interrupted: if something else is open, the news wait for the next time.</summary>
    private void ShowShopNews()
    {
        if (!contextTutorialRunning && _panels.currentActivePanel?.sceneObject.name == GameData.Instance.getCurrentScreenName())
            ShopNews.Show();
    }

    /// <summary>Tells that the publisher has a newer version, once in a run if the settings say so, and leads there if it has a page. Whoever still learns isn't sent away.</summary>
    private static bool ShowUpdatePopupIfNeeded()
    {
        string own = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "0.0.0";
        if (!GameData.Instance.isTutorialCompleted() || Utils.VersionStringToLong(own) >= Utils.VersionStringToLong(SWRVE.GetResourceAttribute("TOLK", "CurrentGameVersionAndroid", "0.0.0")))
            return false;
        GameData.Instance.GameSession.HasToldOfUpdate = true;
        Instance!.Show(Instance.mainPanel);
        (string, Action) later = (Localizer.text("GO_ON"), static () => Instance?.checkForTutorialsAndPopups());
        MessagePopup.Show(Localizer.text("UPDATE_TITLE"), Localizer.text("UPDATE_MESSAGE"), GamePage.address == "" ? [later] : [(Localizer.text("UPDATE_GET"), OnUpdateGameClick), later]);
        return true;
    }

    /// <summary>The game ends once the browser has the page, so that the new version can take its place.</summary>
    private static void OnUpdateGameClick() => GamePage.Open(Utils.ForceQuit);

    /// <summary>Then the map goes on to the next one.</summary>
    private static bool CelebrateChapter()
    {
        int chapter = ChapterWonScreen.due;
        if (chapter == 0)
            return false;
        ChapterWonScreen.Show(chapter, static () =>
        {
            Scenes.Find<GalaxyMapPanel>()?.LeaveWonChapter();
            Instance?.checkForTutorialsAndPopups();
        });
        return true;
    }

    /// <summary>It was granted when the stage was won.</summary>
    private static bool ShowCardOfSpecialEvent() => SpecialEventRewardPanel.ShowIfDue(static () => Instance?.checkForTutorialsAndPopups());

    /// <summary>Something new to try in the next mission, long before its rank is claimed, if they are handed out ahead of it.</summary>
    private static bool HandOverMines()
    {
        var game = GameData.Instance;
        if (TutorialMinefieldEquip.missionsBefore is not (> 0 and var missions) || game.missionsWon < missions || !VantorSkills.Minefield.IsLocked())
            return false;
        PlayerReward.GrantAll([new PlayerRewardSkill(VantorSkills.Minefield) { isAheadOfRank = true }], "Mission");
        ContentUnlockedPanelHandler.Show(VantorSkills.Minefield, static () => Instance?.checkForTutorialsAndPopups());
        return true;
    }

    private static bool ShowPromisedReward(bool isForInstallation)
    {
        if (isForInstallation && isBetweenLessons || AppsFlyerRewardPopupHandler.GetRewardToClaimResourceId(isForInstallation) is not { } promised)
            return false;
        AppsFlyerRewardPopupHandler.Show(promised, "INSTALL", "300 COINS,10 GEMS");
        return true;
    }

    /// <summary>For who was away for long and hasn't had it yet. Otherwise he counts as seen now.</summary>
    private static bool ShowLongAbsenceReward()
    {
        var game = GameData.Instance;
        long seen = game.getLastSeenInMenuTimestamp(), now = Utils.getServerToLocalTimestamp();
        if (seen != 0 && now - seen > PushNotificationsManager.LongAbsence.TotalSeconds)
        {
            if (isBetweenLessons)
                return false; // he still counts as away
            AppsFlyerRewardPopupHandler.Show(AppsFlyerRewardPopupHandler.LongAbsence, "ABSENCE", "500 COINS,SMALLCHEST");
            return true;
        }
        game.setLastSeenInMenuTimestamp(now);
        game.savePlayerData(true);
        return false;
    }

    private static bool ShowPreregistrationReward()
    {
        if (!GameData.Instance.getPreregistrationRewardPending())
            return false;
        AppsFlyerRewardPopupHandler.Show(AppsFlyerRewardPopupHandler.Preregistration, "PREREGISTRATION", "1000 COINS,30 GEMS");
        return true;
    }

    /// <summary>Once, after many missions, that friends bring something for both.</summary>
    private static bool RemindOfFriends()
    {
        if (!GameData.Instance.shouldPlayerSeeInviteFriendReminder())
            return false;
        GameData.Instance.setPlayerSeenInviteFriendReminder();
        GameData.Instance.savePlayerData(true);
        MessagePopup.Show(Localizer.text("FRIENDS_INVITE"), Localizer.text("FRIENDS_INVITE_HINT"), (Localizer.text("FRIENDS"), ProfileScreen.ShowFriends), (Localizer.text("RATE_US_LATER"), static () => Instance?.checkForTutorialsAndPopups()));
        return true;
    }

    /// <summary>Once, when the player knows what there is to wait for, and where the system can show them.</summary>
    private static bool AskAboutReminders()
    {
        if (!Notices.areShown || !PushNotificationsManager.isUndecided || GameData.Instance.getHighestCompletedLevel() < FirstToRemind)
            return false;
        MessagePopup.Show(Localizer.text("REMINDERS_ASK"), Localizer.text("REMINDERS_ASK_MESSAGE"),
            (Localizer.text("REMINDERS_YES"), static () => Answer(true)), (Localizer.text("REMINDERS_NO"), static () => Answer(false)));
        return true;

        static void Answer(bool isWanted)
        {
            PushNotificationsManager.isWanted = isWanted;
            Instance?.checkForTutorialsAndPopups();
        }
    }

    /// <summary>After a lost mission of the campaign. A live event has its own advice, and gives it at once.</summary>
    private static bool ShowAdvice()
    {
        if (!GameData.Instance.GameSession.ReturnedToMenuAfterFailure)
            return false;
        GameData.Instance.GameSession.ReturnedToMenuAfterFailure = false;
        if (GameData.Instance.isLiveEventSession())
            return false;
        Advice.Show(Instance!.mainPanel.sceneObject);
        return true;
    }
}
