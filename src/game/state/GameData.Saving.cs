using Grimsquad.Screens;

namespace Grimsquad.State;

/// <summary>
/// How the profile comes and goes. The publisher's copy replaces the device's own, but never one that was not uploaded yet, and
/// what is replaced is kept beside the new one.
/// </summary>
public sealed partial class GameData
{
    public const string profileKey = "profile";
    private const string BrokenKey = "profile.broken";
    private const string NotUploadedKey = "profile.notUploaded";
    private const string StandInKey = "profile.isStandIn";

    private bool _hasFailedToSave, _hasToldOfFailure;
    private bool _savePlayerDataOnEndOfFrame, _syncPlayerDataOnEndOfFrame;

    private int _saves;

    /// <summary>The screen that tells of the connection: the loading screen, or the menu bar.</summary>
    public static IConnectionNotices? connectionNotices { get; set; }

    /// <summary>The profile is a new one where the publisher may have a better: it is not uploaded, and gives way.</summary>
    private static bool isStandIn
    {
        get => Preferences.Has(StandInKey);
        set
        {
            if (value)
                Preferences.SetInt(StandInKey, 1);
            else
                Preferences.Delete(StandInKey);
        }
    }

    private bool wantsServerCopy => Player == null || isStandIn;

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
        _savePlayerDataOnEndOfFrame = _syncPlayerDataOnEndOfFrame = false;

        long seconds = (long)_applicationRunningTime;
        Player.applicationTotalRunningTime += seconds;
        _applicationRunningTime -= seconds;

        _saves++;
        Preferences.SetString(profileKey, ProfileText.Write(Player));
        Preferences.SetInt(NotUploadedKey, 1);
        _hasFailedToSave = !Preferences.Save();
        if (isSync)
            SyncSave();
    }

    /// <summary>Loads the profile at the start: the publisher's copy, else the device's own, else a new one.</summary>
    public void SyncLoad() => SyncDataFromServer(
        onSuccess: () => savePlayerData(true),
        onFail: _ => LoadOwnSave(mayHaveBetter: false),
        onError: () =>
        {
            if (Player != null)
                return; // he plays without it already
            if (connectionNotices != null)
                connectionNotices.ShowRetryPopup(SyncLoad, goOn: PlayWithoutServer);
            else
                PlayWithoutServer();
        });

    /// <summary>
    /// Brings the device and the publisher together: at the start the publisher's copy becomes the profile, later it gets the one in
    /// play. <paramref name="onFail"/> gets the publisher's reason if it declines; <paramref name="onError"/> runs if it can't be reached.
    /// </summary>
    public void SyncDataFromServer(Action onSuccess, Action<string> onFail, Action onError)
    {
        var before = Player;
        if (!isOnline)
            onFail("");
        else if (FennickServer.inst == null)
        {
            Debug.LogError("SyncDataFromServer error！ FennickServer.inst == null");
            onError();
        }
        else if (FindNotUploaded() is { } own)
            Upload(own, wantsServerCopy ? Download : onSuccess, onFail, onError);
        else
            Download();

        void Download() => FennickServer.inst!.DownloadSyncData(answer =>
        {
            if (Player != before)
                return; // the player didn't wait for it
            // A profile always has a version: an answer without one holds none.
            if (answer.ret != 0 || answer.data.saveDataVersion == 0)
            {
                isStandIn = false;
                onFail(answer.msg);
                return;
            }
            answer.data.migrateSaveData();
            if (!wantsServerCopy)
                onSuccess();
            else if (ReadOwnSave() is { } own && own.IsMuchRicherThan(answer.data))
                AskWhichCounts(own, answer.data, onSuccess);
            else
            {
                ApplyPlayerData(answer.data);
                onSuccess();
            }
        }, onError);
    }

    /// <summary>Makes the publisher's copy the profile. The device's own is kept.</summary>
    public void ApplyPlayerData(PlayerData data)
    {
        KeepReplaced(Preferences.GetString(profileKey));
        isStandIn = false;
        Take(data);
        savePlayerData(true);
    }

    /// <summary>At the start, when the publisher doesn't answer. What it answers later no longer counts in this run.</summary>
    public void PlayWithoutServer() => LoadOwnSave(mayHaveBetter: true);

    /// <summary>Uploads the profile. A failure is shown to the player, who can try again.</summary>
    public void SyncSave() => SyncDataToServer(() => { }, reason =>
    {
        if (connectionNotices == null)
            Debug.LogWarning($"SyncSave error! {reason}");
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

    /// <summary>Starts a new profile; nothing is saved yet.</summary>
    public void createPlayerData()
    {
        var made = new PlayerData();
        made.migrateSaveData();
        made.PostConstruct();
        Player = made;
    }

    /// <summary>
    /// Loads the device's own save, or the one before it if that is damaged. If neither can be read, they are kept aside and a new
    /// profile begins.
    /// </summary>
    public void loadPlayerData(bool createPlayerDataIfLoadFail)
    {
        if (ReadOwnSave() is { } own)
            Take(own);
        else if (createPlayerDataIfLoadFail || GameSession.WasProfileUnreadable)
            createPlayerData();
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

    public void LoadPlayerBloodDefaultVisibility() =>
        Player.PlayerBloodVisible = SWRVE.GetResourceAttribute("Player", "PlayerBloodDefaultVisibility", false);

    /// <summary>Finds out whether the disk takes anything, and tells the player once if it doesn't. Gives what tells him, to wait for.</summary>
    public PopupHandler? TryToSave()
    {
        _hasFailedToSave = !Preferences.Save();
        return TellOfFailure();
    }

    private PopupHandler? TellOfFailure()
    {
        if (!_hasFailedToSave || _hasToldOfFailure)
            return null;
        _hasToldOfFailure = true;
        return MessagePopup.Show(Localizer.text("SAVE_FAILED_TITLE"), string.Format(Localizer.text("SAVE_FAILED_MESSAGE"), Folders.data), (Localizer.text("GO_ON"), static () => { }));
    }

    /// <summary>Without anybody to ask, what has more counts.</summary>
    private void AskWhichCounts(PlayerData own, PlayerData publishers, Action onSuccess)
    {
        if (connectionNotices == null)
            Keep();
        else
            connectionNotices.AskWhichCounts(own, publishers, Keep, () =>
            {
                ApplyPlayerData(publishers);
                onSuccess();
            });

        void Keep()
        {
            Take(own);
            onSuccess();
        }
    }

    private void Take(PlayerData loaded)
    {
        loaded.migrateSaveData();
        loaded.sessionCount++;
        Player = loaded;
    }

    private void Upload(PlayerData player, Action onSuccess, Action<string> onFail, Action onError)
    {
        player.playerid = Helvix.Utils.GetUniqueDeviceId();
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

    /// <param name="mayHaveBetter">Whether the publisher may have a profile where the device has none.</param>
    private void LoadOwnSave(bool mayHaveBetter)
    {
        if (Player != null)
            return; // the player has gone on meanwhile
        if (ReadOwnSave() is { } own)
        {
            Take(own);
            return;
        }
        isStandIn |= mayHaveBetter;
        BeginAnew();
    }

    /// <summary>The device's own save. If it is damaged, the one before it takes its place.</summary>
    private PlayerData? ReadOwnSave()
    {
        string text = Preferences.GetString(profileKey);
        if (text != "" && TryRead(text) is { } own)
            return own;
        string previous = Preferences.GetPrevious(profileKey);
        var restored = previous == "" ? null : TryRead(previous);
        if (text != "")
        {
            Debug.LogWarning($"The saved profile is damaged. It is kept as \"{BrokenKey}\" among the preferences; {(restored == null ? "a new one begins" : "the one before it counts")}.");
            Preferences.SetString(BrokenKey, text);
        }
        if (restored != null)
        {
            GameSession.WasProfileRestored = true;
            Preferences.SetString(profileKey, previous);
        }
        else if (text != "" || Preferences.wasDamaged)
        {
            isStandIn |= text != "";
            GameSession.WasProfileUnreadable = true;
            Preferences.Delete(profileKey);
        }
        return restored;
    }

    private static PlayerData? TryRead(string text)
    {
        try
        {
            return ProfileText.Read(text);
        }
        catch (FormatException)
        {
            return null;
        }
    }

    private void BeginAnew()
    {
        createPlayerData();
        LoadPlayerBloodDefaultVisibility();
        savePlayerData(true);
    }

    private PlayerData? FindNotUploaded() =>
        !wantsServerCopy ? Player : isStandIn || !Preferences.Has(NotUploadedKey) ? null : ReadOwnSave();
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
