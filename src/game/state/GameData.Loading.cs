namespace Grimsquad.State;

/// <summary>
/// Where the profile comes from. The publisher's copy replaces the device's own, but never one that was not uploaded yet, a much richer
/// one only with the player's word, and what is replaced is kept.
/// </summary>
public sealed partial class GameData
{
    private const string BrokenKey = "profile.broken";
    private const string StandInKey = "profile.isStandIn";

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

    /// <summary>For developers: every start is that of a new player. The old profile can be taken back in the settings.</summary>
    private static bool DEBUG_ResetEverySession => SWRVE.GetResourceAttribute("Player", "ResetEverySession", false);

    private bool wantsServerCopy => Player == null || isStandIn;

    /// <summary>Loads the profile at the start: the publisher's copy, else the device's own, else a new one.</summary>
    public void SyncLoad() => SyncDataFromServer(
        onSuccess: () =>
        {
            Debug.LogRoutine("SyncLoad Success");
            savePlayerData(true);
        },
        onFail: _ =>
        {
            Debug.LogRoutine("SyncLoad Failed");
            LoadOwnSave(mayHaveBetter: false);
        },
        onError: () =>
        {
            if (Player != null)
                return; // he plays without it already
            if (connectionNotices != null)
                connectionNotices.ShowRetryPopup(SyncLoad, goOn: PlayWithoutServer);
            else
            {
                Debug.LogTrouble("SyncLoad error!");
                PlayWithoutServer();
            }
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
            else if (ReadOwnSave(out _) is { } own && own.IsMuchRicherThan(answer.data))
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
        isStandIn = GameSession.WasProfileUnreadable = GameSession.WasProfileRestored = false;
        Take(data);
        savePlayerData(true);
    }

    /// <summary>At the start, when the publisher doesn't answer. What it answers later no longer counts in this run.</summary>
    public void PlayWithoutServer() => LoadOwnSave(mayHaveBetter: true);

    /// <summary>Starts a new profile; nothing is saved yet.</summary>
    public void createPlayerData()
    {
        var made = new PlayerData();
        made.migrateSaveData();
        made.PostConstruct();
        Player = made;
    }

    /// <summary>
    /// Loads the device's own save, or the one before it if that is damaged. If neither can be read, they are kept aside, and the profile
    /// stays what it is unless a new one is asked for.
    /// </summary>
    public void loadPlayerData(bool createPlayerDataIfLoadFail)
    {
        var own = ReadOwnSave(out int size);
        if (size > 0)
            Debug.LogRoutine($"loadFailed {own == null}");
        if (own != null)
            Take(own);
        else if (createPlayerDataIfLoadFail)
            createPlayerData();
        Debug.LogRoutine($"loadPlayerData {createPlayerDataIfLoadFail} saveSize {size}");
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
            isStandIn = false; // it has its own worth: it goes up, and nobody is asked about it again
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

    /// <param name="mayHaveBetter">Whether the publisher may have a profile where the device has none.</param>
    private void LoadOwnSave(bool mayHaveBetter)
    {
        if (Player != null)
            return; // the player has gone on meanwhile
        if (!DEBUG_ResetEverySession)
            loadPlayerData(createPlayerDataIfLoadFail: Preferences.GetString(profileKey) != "");
        else if (ReadOwnSave(out _) != null)
            KeepReplaced(Preferences.GetString(profileKey));
        if (Player != null)
            return;
        Debug.LogRoutine("No found local save!");
        isStandIn |= mayHaveBetter;
        BeginAnew();
    }

    /// <summary>The device's own save. If it is damaged, the one before it takes its place, with the settings and the till of that moment.</summary>
    /// <param name="size">How many bytes of JSON were in the newest; 0 if it isn't whole.</param>
    private PlayerData? ReadOwnSave(out int size)
    {
        string text = Preferences.GetString(profileKey);
        var own = TryRead(text, out size);
        if (own == null)
        {
            Preferences.Restore(profileKey, previous => (own = TryRead(previous, out _)) != null);
            if (text != "")
            {
                Debug.LogWarning($"The saved profile is damaged. It is kept as \"{BrokenKey}\" among the preferences; {(own == null ? "a new one begins" : "the one before it counts")}.");
                Preferences.SetString(BrokenKey, text);
            }
        }
        bool isLost = own == null && text == "" && Preferences.Has(SavedKey);
        if (isLost)
        {
            Debug.LogWarning("The saved profile is gone from files that are otherwise whole.");
            Preferences.Delete(SavedKey); // it is told once
            Preferences.SetAside();
        }
        if (own != null)
            GameSession.WasProfileRestored = Preferences.wasRestored;
        else if (text != "" || isLost || Preferences.wasDamaged || Preferences.wasRestored)
        {
            isStandIn |= text != "" || isLost;
            GameSession.WasProfileUnreadable = true;
            Preferences.Delete(profileKey);
        }
        return own;
    }

    private static PlayerData? TryRead(string text, out int size)
    {
        size = 0;
        if (text == "")
            return null; // as at the very first start
        try
        {
            byte[] json = ProfileText.Unpack(text);
            size = json.Length;
            return ProfileText.Parse(json);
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

    /// <summary>What the publisher lacks. A save that only took the place of a damaged one may be older than his copy.</summary>
    private PlayerData? FindNotUploaded()
    {
        if (!wantsServerCopy)
            return Player;
        var own = isStandIn || !Preferences.Has(NotUploadedKey) ? null : ReadOwnSave(out _);
        return GameSession.WasProfileRestored ? null : own;
    }
}
