namespace Grimsquad.State;

/// <summary>Saves the profile on the device at the end of the frame, and uploads it to the publisher.</summary>
public sealed partial class GameData
{
    public const string profileKey = "profile";
    private const string NotUploadedKey = "profile.notUploaded";

    /// <summary>Marks files that have held a profile. If the mark is there without a profile, the profile was lost.</summary>
    private const string SavedKey = "profile.wasSaved";

    private bool _hasFailedToSave, _hasToldOfFailure;
    private bool _savePlayerDataOnEndOfFrame, _syncPlayerDataOnEndOfFrame;

    private int _saves;

    /// <summary>The current screen that can report connection trouble: the loading screen or the menu bar.</summary>
    public static IConnectionNotices? connectionNotices { get; set; }

    private static bool isOnline => ModeSetting.inst is { isOnline: true };

    /// <summary>Requests a save at the end of this frame, and optionally an upload. Several requests in a frame make one save.</summary>
    public void savePlayerData(bool isSync)
    {
        _savePlayerDataOnEndOfFrame = true;
        _syncPlayerDataOnEndOfFrame |= isSync;
    }

    /// <summary>Writes the profile now, and uploads it if that was requested.</summary>
    public void finalSavePlayerData()
    {
        bool isSync = _syncPlayerDataOnEndOfFrame && isOnline;
        _savePlayerDataOnEndOfFrame = false;
        _syncPlayerDataOnEndOfFrame &= !isSync;

        long seconds = (long)_applicationRunningTime;
        Player.applicationTotalRunningTime += seconds;
        _applicationRunningTime -= seconds;

        _saves++;
        _hasFailedToSave = true; // stays so if the profile can't even be packed
        Preferences.SetString(profileKey, ProfileText.Write(Player));
        Preferences.SetInt(SavedKey, 1);
        Preferences.SetInt(NotUploadedKey, 1);
        _hasFailedToSave = !Preferences.Save();
        if (isSync)
            SyncSave();
    }

    /// <summary>Uploads the profile. After a failure the player can try again.</summary>
    public void SyncSave() => SyncDataToServer(() => { }, reason =>
    {
        if (connectionNotices == null)
            Debug.LogWarning($"SyncSave error! {reason}".TrimEnd());
        else if (reason == "")
            connectionNotices.ShowRetryPopup(SyncSave);
        else
            connectionNotices.ShowNotifyPopup(reason);
    });

    /// <paramref name="onFail"/> receives the publisher's reason, or an empty text if the publisher can't be reached.
    public void SyncDataToServer(Action onSuccess, Action<string> onFail)
    {
        if (!isOnline || isStandIn)
            onSuccess();
        else
            Upload(Player, onSuccess, onFail, () => onFail(""));
    }

    /// <summary>Deletes all stored data and creates a new profile.</summary>
    public void ClearPlayerData()
    {
        SaveManager.ClearSaveData();
        BeginAnew();
    }

    public void resetPlayerProgress()
    {
        createPlayerData();
        finalSavePlayerData(); // a missing profile would count as lost, and the previous save would be restored
        OnResetPlayerProgress?.Invoke();
    }

    /// <summary>Returns the last save as text, and requests a new save.</summary>
    public string getPlayerDataAsBase64()
    {
        savePlayerData(true);
        return Preferences.GetString(profileKey);
    }

    /// <summary>Loads a profile from a saved text. Invalid text changes nothing.</summary>
    public void setPlayerDataFromBase64(string profileString)
    {
        try
        {
            Take(ProfileText.Read(profileString));
        }
        catch (FormatException exception)
        {
            Debug.LogWarning($"This is no saved profile: {exception.Message}");
            return;
        }
        Preferences.SetString(profileKey, profileString);
        Preferences.Save();
    }

    /// <summary>Writes the profile to the data folder, for developers.</summary>
    public void dumpProfileToXML(string args) => ProfileDump.Write(Player, Folders.data);

    public void LoadPlayerBloodDefaultVisibility() =>
        Player.PlayerBloodVisible = SWRVE.GetResourceAttribute("Player", "PlayerBloodDefaultVisibility", false);

    /// <summary>Checks whether the disk can be written to.</summary>
    public void TryToSave() => _hasFailedToSave = !Preferences.Save();

    /// <summary>Returns true once after a failed save, so that the player is told only once.</summary>
    public bool TakeSaveFailure()
    {
        bool isNews = _hasFailedToSave && !_hasToldOfFailure;
        _hasToldOfFailure |= isNews;
        return isNews;
    }

    private static void setPlayerId(PlayerData player) => player.playerid = Helvix.Utils.GetUniqueDeviceId();

    private void Upload(PlayerData player, Action onSuccess, Action<string> onFail, Action onError)
    {
        setPlayerId(player);
        int uploaded = _saves;
        FennickServer.inst!.UploadSyncData(player, answer =>
        {
            if (answer.ret != 0)
            {
                onFail(answer.msg);
                return;
            }
            if (uploaded == _saves)
                Preferences.Delete(NotUploadedKey);
            onSuccess();
        }, onError);
    }
}

/// <summary>A screen that can report connection trouble.</summary>
public interface IConnectionNotices
{
    /// <summary>Lets the player choose between the local profile and a much poorer one from the publisher.</summary>
    void AskWhichCounts(PlayerData own, PlayerData publishers, Action keep, Action replace);

    /// <summary>Offers to try again, and to go on without the publisher where that is possible.</summary>
    void ShowRetryPopup(Action retry, Action? goOn = null);

    void ShowNotifyPopup(string message);
}
