namespace Grimsquad.State;

/// <summary>The player: name, choices, friends, and lessons that were finished; and what the player hears and has open.</summary>
public sealed partial class GameData
{
    // Name and language

    public event Action<string>? PlayerNameChanged;

    /// <summary>Whether the player still has the name that the game chose.</summary>
    public bool isUnnamed => Player.playerName == "" || Player.playerName.Contains("PLAYER", StringComparison.Ordinal);

    /// <summary>The player's name, or the leader's until the player has chosen one.</summary>
    public string shownName => isUnnamed ? loadout.character.GetName() : Player.playerName;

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

    public void setControlsType(ControlsType controlsType)
    {
        EditPlayer().controlsType = controlsType;
        savePlayerData(isSync: true);
    }

    // Switches for developers

    private bool _showsCutscenes;

    public bool shouldShowCutscene() => _showsCutscenes;
    public void enableCutscenes(bool isEnabled) => _showsCutscenes = isEnabled;

    /// <summary>Timed features follow the device's clock.</summary>
    public bool getLocalTime { get => Utils.usesLocalTime; set => Utils.usesLocalTime = value; }

    // Friends

    public void setUserInvitedEnterRewardClaimed() => EditPlayer().userInvitedEnterRewardClaimed = true;
    public bool shouldPlayerSeeInviteFriendReminder() =>
        SWRVE.GetResourceAttribute("Features", "InviteFriend", false) && !Player.inviteFriendReminderSeen
        && missionsWon >= SWRVE.GetResourceAttribute("Features", "InviteFriendReminderMap", 1000);

    // Accounts with other services, and rewards promised there

    /// <summary>Ids of rewards promised from outside the game that this run hasn't offered yet.</summary>
    public readonly List<string> appsFlyerRewardsToCheck =
        [.. SWRVE.GetResourceAttributeArray("AppsFlyerRewards", "Pending", Array.Empty<string>())];

    // Lessons

    public event Action? TutorialCompleted;

    public static bool swrveSkipBasicTutorial => SWRVE.GetResourceAttribute("SkipTutorial", "SkipBasicTutorial", false);
    public static bool swrveSkipExtraTutorial => SWRVE.GetResourceAttribute("SkipTutorial", "SkipExtraTutorial", false);

    public void completeTutorial()
    {
        completeTutorialWithoutUltraBossAnimation();
        TutorialCompleted?.Invoke();
    }

    /// <summary>Ends the basic tutorial and gives the player the first gear.</summary>
    public void completeTutorialWithoutUltraBossAnimation()
    {
        lessons.SkipBasics();
        HandOutFirstGear();
        savePlayerData(isSync: true);
    }

    // The volumes are saved when the player leaves their settings.

    public void SetSfxVolume(float volume) => _profile.EditForNextSave().SfxVolume = Math.Clamp(volume, 0, 1);
    public void SetMsxVolume(float volume) => _profile.EditForNextSave().MsxVolume = Math.Clamp(volume, 0, 1);

    // Open windows, and what Escape does

    public string? getCurrentScreenName() => AndroidBackButtonManager.Instance?.screenName;
    public void setRootWindowOnStack(SceneObject window) => AndroidBackButtonManager.Instance?.SetRoot(window);
}
