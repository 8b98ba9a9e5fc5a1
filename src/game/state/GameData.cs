using Grimsquad.Presentation;

namespace Grimsquad.State;

/// <summary>
/// The state of the game: the player's profile, the current mission, and the methods that read and change them. A single instance lives from the
/// first scene to the end of the run.
/// </summary>
[Order(1000)]
public sealed partial class GameData : Component
{
    public const int SAVE_VERSION = 3;

    private readonly ProfileStore _profile;
    private readonly Purse _purse;
    private readonly CardBook _cards;
    private readonly Loadout _loadout;
    private readonly Experience _experience;
    private readonly RankTables _ranks = new();
    private readonly PurchaseRecord _purchases;
    private readonly OfferRecord _offers;
    private readonly MissionRecord _missions;
    private readonly StarRecord _stars;
    private readonly EventRecord _events;
    private readonly Lessons _lessons;

    private bool _showsCutscenes;

    public GameData()
    {
        _profile = new(GameSession);
        _purse = new(_profile, this);
        _cards = new(_profile);
        _loadout = new(_profile, _cards);
        _experience = new(_profile);
        _purchases = new(_profile);
        _offers = new(_profile);
        _missions = new(_profile, getCampaign);
        _stars = new(_profile, getCampaign);
        _events = new(_profile);
        _lessons = new(_profile);
        run = new(this);
    }

    /// <summary>Null before the first scene and after the last.</summary>
    public static GameData Instance { get; private set; } = null!;

    public OneGameSession GameSession { get; } = new();

    // The profile. Its changes are saved together at the end of the frame.

    public event Action? OnResetPlayerProgress { add => _profile.Reset += value; remove => _profile.Reset -= value; }

    /// <summary>Null until the profile is loaded. To change it, call <see cref="EditPlayer"/>.</summary>
    public PlayerData Player { get => _profile.Player; set => _profile.Player = value; }

    /// <summary>Returns the profile for a change, which is saved at the end of this frame.</summary>
    public PlayerData EditPlayer() => _profile.Edit();

    public static int getSaveVersion() => SAVE_VERSION;
    public long getProfileCreationTimestamp() => Player.profileCreationTimestamp;
    public long GetFirstGameOpenTimestamp() => Player.firstGameOpenTimestamp;
    public long GetApplicationRunningTime() => _profile.runningTime;
    public void savePlayerData(bool isSync) => _profile.Save(isSync);
    public void finalSavePlayerData() => _profile.Write();
    public void TryToSave() => _profile.TryToSave();
    public bool TakeSaveFailure() => _profile.TakeSaveFailure();
    public void createPlayerData() => _profile.Create();
    public void loadPlayerData(bool createPlayerDataIfLoadFail) => _profile.Load(createPlayerDataIfLoadFail);
    public void LoadPlayerBloodDefaultVisibility() => _profile.ResetBlood();
    public void ClearPlayerData() => _profile.Clear();
    public void resetPlayerProgress() => _profile.ResetProgress();
    public string getPlayerDataAsBase64() => _profile.Export();
    public void setPlayerDataFromBase64(string profileString) => _profile.Import(profileString);
    public void dumpProfileToXML(string args) => ProfileDump.Write(Player, Folders.data);
    public PlayerData? FindBetterReplaced() => ReplacedProfiles.FindBetterThan(Player);
    public void TakeBack(PlayerData replaced) => _profile.TakeBack(replaced);

    // The publisher's copy of the profile

    public void SyncLoad() => _profile.publisher.Load();
    public void SyncDataFromServer(Action onSuccess, Action<string> onFail, Action onError) =>
        _profile.publisher.Exchange(onSuccess, onFail, onError);
    public void ApplyPlayerData(PlayerData data) => _profile.Replace(data);
    public void PlayWithoutServer() => _profile.publisher.GoOnWithout();
    public void SyncSave() => _profile.publisher.Upload();
    public void SyncDataToServer(Action onSuccess, Action<string> onFail) => _profile.publisher.Upload(onSuccess, onFail);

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
        Player.language = Localizer.usualLanguage = language;
        savePlayerData(isSync: true);
    }

    // Choices

    public ControlsType getControlsType() => Player.controlsType;

    public void setControlsType(ControlsType controlsType)
    {
        Player.controlsType = controlsType;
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
    public readonly List<string> appsFlyerRewardsToCheck = [.. SWRVE.GetResourceAttributeArray("AppsFlyerRewards", "Pending", Array.Empty<string>())];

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

    public bool GlobalFadeOutVolumeDisabled
    {
        get => AudioManager.Instance is { staysOnInPause: true };
        set => AudioManager.Instance?.staysOnInPause = value;
    }

    public void FadeOutGlobalVolume() => AudioManager.Instance?.FadeOut();
    public void FadeInGlobalVolume() => AudioManager.Instance?.FadeIn();
    public float GetSfxVolume() => Player.SfxVolume;
    public void SetSfxVolume(float volume) => Player.SfxVolume = Math.Clamp(volume, 0, 1);
    public float GetMsxVolume() => Player.MsxVolume;
    public void SetMsxVolume(float volume) => Player.MsxVolume = Math.Clamp(volume, 0, 1);
    public bool isSoundEnabled() => Player.soundEnabled;
    public bool isMusicEnabled() => Player.musicEnabled;

    public void setSoundOptions(bool sound, bool music)
    {
        (Player.soundEnabled, Player.musicEnabled) = (sound, music);
        AudioManager.Instance?.settingsChanged();
        savePlayerData(isSync: true);
    }

    // Open windows, and what Escape does

    public string? getCurrentScreenName() => AndroidBackButtonManager.Instance?.screenName;
    public void pushWindowOnStack(SceneObject window) => AndroidBackButtonManager.Instance?.Open(window);
    public void popLastWindowFromStack() => AndroidBackButtonManager.Instance?.CloseTop();
    public void setRootWindowOnStack(SceneObject window) => AndroidBackButtonManager.Instance?.SetRoot(window);
    public void setAndroidBackButtonAction(Action? action) => AndroidBackButtonManager.Instance?.action = action;
    public void disableAndroidBackButton() => AndroidBackButtonManager.Instance?.Disable();
    public Action? getAndroidBackButton() => AndroidBackButtonManager.Instance?.action;
    public bool executeAndroidBackButtonAction() => AndroidBackButtonManager.Instance is { } keys && keys.Run();

    // Numbers that the profile keeps by id

    public static SavedLevel<T>? getPlayerLevelItem<T>(List<SavedLevel<T>>? list, T id) => list.FindItem(id);
    public static int getPlayerLevelItemValue<T>(List<SavedLevel<T>>? list, T id) => list.ValueOf(id);
    public static void addPlayerLevelItem<T>(List<SavedLevel<T>>? list, T id, int value) => list.AddItem(id, value);
    public static void increasePlayerLevelItemValue<T>(List<SavedLevel<T>>? list, T id, int amount) => list.Increase(id, amount);

    protected override void Awake()
    {
        if (!this.StaysUnless(Instance))
            return;
        Instance = this;
        PoolConfig.level = getSessionLevel;
        SyncLoad();
    }

    protected override void OnEnable()
    {
        if (Instance != this)
            return;
        Scenes.activeSceneChanged += updateVariables;
        Scenes.activeSceneChanged += OnActiveSceneChanged;
    }

    /// <summary>Runs after all other components, so that a frame's changes are saved with it.</summary>
    protected override void LateUpdate() => _profile.EndFrame(Time.delta);

    protected override void OnApplicationQuit()
    {
        if (Player != null)
            finalSavePlayerData();
    }

    protected override void OnDisable()
    {
        Scenes.activeSceneChanged -= updateVariables;
        Scenes.activeSceneChanged -= OnActiveSceneChanged;
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null!;
    }

    /// <summary>Rereads the settings, which may have changed since the last scene.</summary>
    public void updateVariables(Scene from, Scene to)
    {
        _experience.ReadSettings();
        _ranks.Forget();
    }

    private void OnActiveSceneChanged(Scene from, Scene to) => updatePayerType();
}
