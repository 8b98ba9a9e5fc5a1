namespace Grimsquad.State;

/// <summary>The player: name, choices, friends, and lessons that were finished; and what the player hears and has open.</summary>
public sealed partial class GameData
{
    // Name and language

    public event Action<string>? PlayerNameChanged;

    public string getPlayerName() => Player.playerName;

    /// <summary>Whether the player still has the name that the game chose.</summary>
    public bool isUnnamed => Player.playerName == "" || Player.playerName.Contains("PLAYER", StringComparison.Ordinal);

    public void setPlayerName(string newName)
    {
        if (newName == Player.playerName)
            return;
        EditPlayer().playerName = newName;
        PlayerNameChanged?.Invoke(newName);
    }

    public string GetPlayerLanguage() => Player is { language: { Length: > 0 } language } ? language : Localizer.usualLanguage;

    /// <summary>Sets the language of the profile, and of new ones on this device.</summary>
    public void SetPlayerLanguage(string language)
    {
        if (Player == null)
            return;
        EditPlayer().language = Localizer.usualLanguage = language;
        savePlayerData(isSync: true);
    }

    // Choices

    public ControlsType getControlsType() => Player.controlsType;

    public void setControlsType(ControlsType controlsType)
    {
        EditPlayer().controlsType = controlsType;
        savePlayerData(isSync: true);
    }

    public bool GetPlayerBloodVisible() => Player.PlayerBloodVisible;
    public void SetPlayerBloodVisible(bool isVisible) => EditPlayer().PlayerBloodVisible = isVisible;
    public bool allowedNotifications { get => Player.allowedNotifications; set => EditPlayer().allowedNotifications = value; }
    public bool iosLocalPushNotificationsPopupApproved
    {
        get => Player.iosLocalPushNotificationsPopupApproved;
        set => EditPlayer().iosLocalPushNotificationsPopupApproved = value;
    }
    public bool swrvePopupsDisabled { get => Player.swrvePopupsDisabled; set => EditPlayer().swrvePopupsDisabled = value; }
    public bool SawRateUsPopup { get => Player.SawRateUsPopup; set => EditPlayer().SawRateUsPopup = value; }

    // Consent

    public bool GetGDPRPopupWasShown() => Player.GDPRPopupWasShown;
    public void SetGetGDPRPopupWasShown(bool isShown) => EditPlayer().GDPRPopupWasShown = isShown;
    public bool GetGDPRPersonalizedAds() => Player.GDPRPersonalizedAdsConsent;
    public void SetGDPRPersonalizedAds(bool isGiven) => EditPlayer().GDPRPersonalizedAdsConsent = isGiven;
    public bool GetGDPRAnalyticsAndSupport() => Player.GDPRAnalyticsAndSupportConsent;
    public void SetGDPRAnalyticsAndSupport(bool isGiven) => EditPlayer().GDPRAnalyticsAndSupportConsent = isGiven;

    // Switches for developers

    private bool _showsCutscenes;

    public bool shouldShowCutscene() => _showsCutscenes;
    public void enableCutscenes(bool isEnabled) => _showsCutscenes = isEnabled;

    /// <summary>Timed features follow the device's clock.</summary>
    public bool getLocalTime { get => Utils.usesLocalTime; set => Utils.usesLocalTime = value; }

    // Visits

    public int getSessionCount() => Player.sessionCount;
    public long getLastSeenInMenuTimestamp() => Player.lastSeenInMenuTimestamp;
    public void setLastSeenInMenuTimestamp(long timestamp) => EditPlayer().lastSeenInMenuTimestamp = timestamp;

    // Friends

    public int getSuccessfulInvitesCount() => Player.totalSuccessfullyInvitedFriends;
    public void AddSuccessfulInvites(int invites) => EditPlayer().totalSuccessfullyInvitedFriends += invites;
    public void spendSuccessfulInvites(int invites) => EditPlayer().totalSuccessfullyInvitedFriends -= invites;
    public int getInviteRewardsCollected() => Player.inviteRewardsCollected;
    public void incrementInviteRewardsCollected() => EditPlayer().inviteRewardsCollected++;
    public void setUserInvitedEnterRewardClaimed() => EditPlayer().userInvitedEnterRewardClaimed = true;
    public void setPlayerSeenInviteFriendReminder() => EditPlayer().inviteFriendReminderSeen = true;
    public bool shouldPlayerSeeInviteFriendReminder() =>
        SWRVE.GetResourceAttribute("Features", "InviteFriend", false) && !Player.inviteFriendReminderSeen
        && missionsWon >= SWRVE.GetResourceAttribute("Features", "InviteFriendReminderMap", 1000);

    // Accounts with other services, and rewards promised there

    public string GetPlayerFaceBookID() => Player.playerFaceBookID;
    public bool isFacebookTicketsClaimed() => Player.facebookTicketsClaimed;
    public void setFacebookTicketsClaimed(bool isClaimed) => EditPlayer().facebookTicketsClaimed = isClaimed;
    public int GetLastValidTOLKAccountID() => Player.lastTOLKValidAccountId;
    public bool GetDoNotAutomaticallyAuthGooglePlay() => Player.DoNotAutomaticallyAuthGooglePlay;
    public void SetDoNotAutomaticallyAuthGooglePlay(bool isSet) => EditPlayer().DoNotAutomaticallyAuthGooglePlay = isSet;

    /// <summary>Ids of rewards promised from outside the game that this run hasn't offered yet.</summary>
    public readonly List<string> appsFlyerRewardsToCheck =
        [.. SWRVE.GetResourceAttributeArray("AppsFlyerRewards", "Pending", Array.Empty<string>())];

    public List<string> GetClaimedAppsFlyerRewards() => Player.appsFlyerClaimedRewards;
    public void AddClaimedAppsFlyerReward(string rewardHash) => EditPlayer().appsFlyerClaimedRewards.Add(rewardHash);
    public bool getPreregistrationRewardPending() => Player.pendingRewardForPreregistration;
    public void setPreregistartionRewardPending(bool isPending) => EditPlayer().pendingRewardForPreregistration = isPending;

    // Lessons

    public event Action? TutorialCompleted;

    public static bool swrveSkipBasicTutorial => SWRVE.GetResourceAttribute("SkipTutorial", "SkipBasicTutorial", false);
    public static bool swrveSkipExtraTutorial => SWRVE.GetResourceAttribute("SkipTutorial", "SkipExtraTutorial", false);

    public bool hasLessonsInMissions => _lessons.areInMissions;
    public bool isTutorialCompleted() => _lessons.areBasicsDone;
    public bool HasLearnt(Lesson lesson) => _lessons.HasLearnt(lesson);
    public void Learn(Lesson lesson) => _lessons.Learn(lesson);
    public void RepeatLessons(bool areWanted) => _lessons.Repeat(areWanted);
    public void skipBasicTutorial() => _lessons.SkipBasics();
    public void skipExtraTutorial() => _lessons.SkipExtras();

    public void completeTutorial()
    {
        completeTutorialWithoutUltraBossAnimation();
        TutorialCompleted?.Invoke();
    }

    /// <summary>Ends the basic tutorial and gives the player the first gear.</summary>
    public void completeTutorialWithoutUltraBossAnimation()
    {
        skipBasicTutorial();
        HandOutFirstGear();
        savePlayerData(isSync: true);
    }

    public bool tutorialFirstGameplayCompleted
    {
        get => Player.tutorialFirstGameplayCompleted;
        set => EditPlayer().tutorialFirstGameplayCompleted = value;
    }
    public bool tutorialMedkitGameplayCompleted
    {
        get => Player.tutorialMedkitGameplayCompleted;
        set => EditPlayer().tutorialMedkitGameplayCompleted = value;
    }
    public bool tutorialAbilityUpgradeCompleted
    {
        get => Player.tutorialAbilityUpgradeCompleted;
        set => EditPlayer().tutorialAbilityUpgradeCompleted = value;
    }
    public bool tutorialGearUpgradeCompleted
    {
        get => Player.tutorialGearUpgradeCompleted;
        set => EditPlayer().tutorialGearUpgradeCompleted = value;
    }
    public bool tutorialDailyRewardsCompleted
    {
        get => Player.tutorialDailyRewardsCompleted;
        set => EditPlayer().tutorialDailyRewardsCompleted = value;
    }
    public bool tutorialLiveEventsPart1Completed
    {
        get => Player.tutorialLiveEventsPart1Completed;
        set => EditPlayer().tutorialLiveEventsPart1Completed = value;
    }
    public bool tutorialLiveEventsPart2Completed
    {
        get => Player.tutorialLiveEventsPart2Completed;
        set => EditPlayer().tutorialLiveEventsPart2Completed = value;
    }
    public bool tutorialLiveEventsCompleted
    {
        get => Player.tutorialLiveEventsCompleted;
        set => EditPlayer().tutorialLiveEventsCompleted = value;
    }
    public bool tutorialMinefieldEquipCompleted
    {
        get => Player.tutorialMinefieldEquipCompleted;
        set => EditPlayer().tutorialMinefieldEquipCompleted = value;
    }

    // Sound. The volumes are saved when the player leaves their settings.

    public float GetSfxVolume() => Player.SfxVolume;
    public void SetSfxVolume(float volume) => Player.SfxVolume = Math.Clamp(volume, 0, 1);
    public float GetMsxVolume() => Player.MsxVolume;
    public void SetMsxVolume(float volume) => Player.MsxVolume = Math.Clamp(volume, 0, 1);
    public bool isSoundEnabled() => Player.soundEnabled;
    public bool isMusicEnabled() => Player.musicEnabled;

    // Open windows, and what Escape does

    public string? getCurrentScreenName() => AndroidBackButtonManager.Instance?.screenName;
    public void pushWindowOnStack(SceneObject window) => AndroidBackButtonManager.Instance?.Open(window);
    public void popLastWindowFromStack() => AndroidBackButtonManager.Instance?.CloseTop();
    public void setRootWindowOnStack(SceneObject window) => AndroidBackButtonManager.Instance?.SetRoot(window);
    public void setAndroidBackButtonAction(Action? action) => AndroidBackButtonManager.Instance?.action = action;
    public void disableAndroidBackButton() => AndroidBackButtonManager.Instance?.Disable();
    public Action? getAndroidBackButton() => AndroidBackButtonManager.Instance?.action;
    public bool executeAndroidBackButtonAction() => AndroidBackButtonManager.Instance is { } keys && keys.Run();
}
