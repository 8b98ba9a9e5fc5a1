namespace Grimsquad.State;

/// <summary>How the profile is kept: on the device at the end of a frame, and at the publisher.</summary>
public sealed partial class GameData
{
    public const string profileKey = "profile";
    private const string NotUploadedKey = "profile.notUploaded";

    /// <summary>There has been a profile: a file that has this without one has lost it.</summary>
    private const string SavedKey = "profile.wasSaved";

    private bool _hasFailedToSave, _hasToldOfFailure;
    private bool _savePlayerDataOnEndOfFrame, _syncPlayerDataOnEndOfFrame;

    private int _saves;

    /// <summary>The screen that tells of the connection: the loading screen, or the menu bar.</summary>
    public static IConnectionNotices? connectionNotices { get; set; }

    private static bool isOnline => ModeSetting.inst is { isOnline: true };

    /// <summary>Asks for a save at the end of this frame, and for its upload. Any number of calls make one save.</summary>
    public void savePlayerData(bool isSync)
    {
        _savePlayerDataOnEndOfFrame = true;
        _syncPlayerDataOnEndOfFrame |= isSync;
    }

    /// <summary>Writes the profile now, and uploads it if that was asked for.</summary>
    public void finalSavePlayerData()
    {
        bool isSync = _syncPlayerDataOnEndOfFrame && isOnline;
        _savePlayerDataOnEndOfFrame = false;
        _syncPlayerDataOnEndOfFrame &= !isSync;

        long seconds = (long)_applicationRunningTime;
        Player.applicationTotalRunningTime += seconds;
        _applicationRunningTime -= seconds;

        _saves++;
        Preferences.SetString(profileKey, ProfileText.Write(Player));
        Preferences.SetInt(SavedKey, 1);
        Preferences.SetInt(NotUploadedKey, 1);
        _hasFailedToSave = !Preferences.Save();
        if (isSync)
            SyncSave();
    }

    /// <summary>Uploads the profile. A failure is shown to the player, who can try again.</summary>
    public void SyncSave() => SyncDataToServer(() => { }, reason =>
    {
        if (connectionNotices == null)
            Debug.LogTrouble($"SyncSave error! {reason}".TrimEnd());
        else if (reason == "")
            connectionNotices.ShowRetryPopup(SyncSave);
        else
            connectionNotices.ShowNotifyPopup(reason);
    });

    /// <summary><paramref name="onFail"/> gets the publisher's reason, or nothing if it can't be reached.</summary>
    public void SyncDataToServer(Action onSuccess, Action<string> onFail)
    {
        if (!isOnline || isStandIn)
            onSuccess();
        else
            Upload(Player, onSuccess, onFail, () => onFail(""));
    }

    /// <summary>Forgets everything that was ever stored, and begins anew.</summary>
    public void ClearPlayerData()
    {
        SaveManager.ClearSaveData();
        BeginAnew();
    }

    public void resetPlayerProgress()
    {
        createPlayerData();
        finalSavePlayerData(); // a missing profile would count as lost, and the one before it come back
        OnResetPlayerProgress?.Invoke();
    }

    /// <summary>The text of the last save. Asks for a new one too.</summary>
    public string getPlayerDataAsBase64()
    {
        savePlayerData(true);
        return Preferences.GetString(profileKey);
    }

    /// <summary>Takes over a save from elsewhere. A text that is no save changes nothing.</summary>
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

    /// <summary>Writes the profile into the data folder, for developers.</summary>
    public void dumpProfileToXML(string args) => ProfileDump.Write(Player, Folders.data);

    public void LoadPlayerBloodDefaultVisibility() =>
        Player.PlayerBloodVisible = SWRVE.GetResourceAttribute("Player", "PlayerBloodDefaultVisibility", false);

    /// <summary>Finds out whether the disk takes anything.</summary>
    public void TryToSave() => _hasFailedToSave = !Preferences.Save();

    /// <summary>Whether a save has failed and the player doesn't know. Whoever asks tells him: it is true only once.</summary>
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

/// <summary>A screen that can tell the player of trouble with the connection.</summary>
public interface IConnectionNotices
{
    /// <summary>Has the player choose between the device's own profile and a much poorer one of the publisher.</summary>
    void AskWhichCounts(PlayerData own, PlayerData publishers, Action keep, Action replace);

    /// <summary>Offers to try again, and to go on without the server where that is possible.</summary>
    void ShowRetryPopup(Action retry, Action? goOn = null);

    void ShowNotifyPopup(string message);
}
