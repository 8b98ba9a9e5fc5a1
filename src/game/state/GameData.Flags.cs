/*
 * Keeps the player's choices by reading and writing fields of Player, the loaded profile. Most
 * members need a loaded profile, while the language can be read and set without one. The language
 * is also kept in CryptoPrefs under its own key. The cutscene switch is held in this object and
 * not in the profile.
 */
namespace Grimsquad.State;

/// <summary>The player's name and language, and simple flags. Callers save the profile, except where a summary says otherwise.</summary>
public sealed partial class GameData
{
    private const string LanguageKey = "PlayerLanguage";

    /// <summary>
    /// Lasts as long as this object: it starts as false and changes through enableCutscenes, and no
    /// save carries it over.
    /// </summary>
    private bool _shouldShowCutscenes;

    public bool iosLocalPushNotificationsPopupApproved
    {
        get => Player.iosLocalPushNotificationsPopupApproved;
        set => Player.iosLocalPushNotificationsPopupApproved = value;
    }
    public bool allowedNotifications { get => Player.allowedNotifications; set => Player.allowedNotifications = value; }
    public bool SawRateUsPopup { get => Player.SawRateUsPopup; set => Player.SawRateUsPopup = value; }
    public bool swrvePopupsDisabled { get => Player.swrvePopupsDisabled; set => Player.swrvePopupsDisabled = value; }
    public bool GetPlayerBloodVisible() => Player.PlayerBloodVisible;
    public void SetPlayerBloodVisible(bool isVisible) => Player.PlayerBloodVisible = isVisible;
    public long getLastSeenInMenuTimestamp() => Player.lastSeenInMenuTimestamp;
    public void setLastSeenInMenuTimestamp(long timestamp) => Player.lastSeenInMenuTimestamp = timestamp;

    public bool shouldShowCutscene() => _shouldShowCutscenes;
    public void enableCutscenes(bool isEnabled) => _shouldShowCutscenes = isEnabled;

    public ControlsType getControlsType() => Player.controlsType;

    public void setControlsType(ControlsType controlsType)
    {
        Player.controlsType = controlsType;
        savePlayerData(isSync: true);
    }

    public string getPlayerName() => Player.playerName;

    /// <summary>Whether the player still has the name that the game chose.</summary>
    public bool isUnnamed => Player.playerName == "" || Player.playerName.Contains("PLAYER", StringComparison.Ordinal);

    public void setPlayerName(string newName)
    {
        // An unchanged name ends here, so listeners to PlayerNameChanged aren't told of a change
        // that didn't happen.
        if (newName == Player.playerName)
            return;
        Player.playerName = newName;
        PlayerNameChanged?.Invoke(newName);
    }

    /// <summary>
    /// The pattern fails on a missing profile as well as on a null or empty language. Then the copy
    /// in CryptoPrefs answers, and Localizer.firstLanguage is the default passed for a missing key.
    /// </summary>
    public string GetPlayerLanguage() =>
        Player is { language: { Length: > 0 } language } ? language : CryptoPrefs.GetString(LanguageKey, Localizer.firstLanguage);

    /// <summary>Sets the language and saves the profile.</summary>
    public void SetPlayerLanguage(string language)
    {
        if (Player == null)
            return;
        Player.language = language;
        CryptoPrefs.SetString(LanguageKey, language);
        savePlayerData(true);
    }
}
