namespace Grimsquad.State;

/// <summary>
/// Loads the profile. The publisher's copy replaces the local one, unless that has unsent progress. Before a much poorer copy replaces it the player
/// is asked. Replaced profiles are kept.
/// </summary>
public sealed partial class GameData
{
    private const string BrokenKey = "profile.broken";
    private const string LaterKey = "profile.ofLaterVersion";
    private const string PublishersLaterKey = "profile.publishersOfLaterVersion";
    private const string StandInKey = "profile.isStandIn";

    /// <summary>
    /// Marks a new profile that stands in until the publisher's copy is known. It is never uploaded, and the publisher's copy replaces it.
    /// </summary>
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

    /// <summary>A switch for developers: every start begins with a new profile. The player can restore the old one in the settings.</summary>
    private static bool DEBUG_ResetEverySession => SWRVE.GetResourceAttribute("Player", "ResetEverySession", false);

    private bool wantsServerCopy => Player == null || isStandIn;

    /// <summary>Loads the profile at the start: the publisher's copy, else the local save, else a new profile.</summary>
    public void SyncLoad() => SyncDataFromServer(
        onSuccess: () =>
        {
            Debug.LogInfo("SyncLoad Success");
            savePlayerData(true);
        },
        onFail: _ =>
        {
            Debug.LogInfo("SyncLoad Failed");
            LoadOwnSave(mayHaveBetter: false);
        },
        onError: () =>
        {
            if (Player != null)
                return; // the game already runs without the publisher
            if (connectionNotices != null)
                connectionNotices.ShowRetryPopup(SyncLoad, goOn: PlayWithoutServer);
            else
            {
                Debug.LogWarning("SyncLoad error!");
                PlayWithoutServer();
            }
        });

    /// <summary>
    /// Synchronises with the publisher. At the start its copy becomes the profile; later the current profile is uploaded. <paramref name="onFail"/>
    /// receives the publisher's reason for a refusal; <paramref name="onError"/> runs if the publisher can't be reached.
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
        else if (!wantsServerCopy)
            Upload(Player!, onSuccess, onFail, onError);
        else
            FennickServer.inst.DownloadSyncData(answer =>
            {
                if (Player == before)
                    TakeAnswer(answer, onSuccess, onFail);
                // else the player went on without waiting
            }, onError);
    }

    /// <summary>Makes the publisher's copy the profile and keeps the replaced one.</summary>
    public void ApplyPlayerData(PlayerData data)
    {
        KeepReplaced(Preferences.GetString(profileKey));
        isStandIn = GameSession.WasProfileUnreadable = GameSession.WasProfileRestored = false;
        Take(data);
        savePlayerData(true);
    }

    /// <summary>Starts with the local save when the publisher doesn't answer. Later answers are ignored in this run.</summary>
    public void PlayWithoutServer() => LoadOwnSave(mayHaveBetter: true);

    /// <summary>Creates a new profile without saving it.</summary>
    public void createPlayerData()
    {
        var made = new PlayerData();
        made.migrateSaveData();
        made.PostConstruct();
        Player = made;
    }

    /// <summary>
    /// Loads the local save, or the previous one if it is damaged. If both are unreadable, they are set aside, and a new profile is created only on
    /// request.
    /// </summary>
    public void loadPlayerData(bool createPlayerDataIfLoadFail)
    {
        var own = ReadOwnSave(out int size);
        if (size > 0)
            Debug.LogInfo($"loadFailed {own == null}");
        if (own != null)
            Take(own);
        else if (createPlayerDataIfLoadFail)
            createPlayerData();
        Debug.LogInfo($"loadPlayerData {createPlayerDataIfLoadFail} saveSize {size}");
    }

    private void TakeAnswer(FennickServer.SyncDataRet answer, Action onSuccess, Action<string> onFail)
    {
        // Every profile has a version, so an answer without one holds no profile.
        if (answer.ret != 0 || answer.data.saveDataVersion == 0)
        {
            isStandIn = false;
            onFail(answer.msg);
            return;
        }
        if (answer.data.saveDataVersion > SAVE_VERSION)
            KeepLater(PublishersLaterKey, answer.original.GetRawText(), answer.data.saveDataVersion);
        answer.data.migrateSaveData();
        if (FindNotUploaded() is { } unsent && !answer.data.IsLaterStateOf(unsent))
        {
            Take(unsent);
            onSuccess();
        }
        else if (ReadOwnSave(out _) is { } own && own.IsMuchRicherThan(answer.data))
            AskWhichCounts(own, answer.data, onSuccess);
        else
        {
            ApplyPlayerData(answer.data);
            onSuccess();
        }
    }

    /// <summary>Asks the player which profile to keep. Without a screen to ask, the richer one stays.</summary>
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
            isStandIn = false; // the player has decided: it is uploaded, and the question doesn't come again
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

    /// <param name="mayHaveBetter">Whether the publisher may hold a profile that the device lacks.</param>
    private void LoadOwnSave(bool mayHaveBetter)
    {
        if (Player != null)
            return; // a profile was loaded in the meantime
        if (!DEBUG_ResetEverySession)
            loadPlayerData(createPlayerDataIfLoadFail: Preferences.GetString(profileKey) != "");
        else if (ReadOwnSave(out _) != null)
            KeepReplaced(Preferences.GetString(profileKey));
        if (Player != null)
            return;
        Debug.LogInfo("No found local save!");
        isStandIn |= mayHaveBetter;
        BeginAnew();
    }

    /// <summary>Reads the local save. If it is damaged, the previous file replaces it, including that file's settings and play money.</summary>
    /// <param name="size">The size of the newest save's JSON in bytes; 0 if it is damaged.</param>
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
            Preferences.Delete(SavedKey); // reports the loss only once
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
        if (own?.saveDataVersion > SAVE_VERSION)
            KeepLater(LaterKey, Preferences.GetString(profileKey), own.saveDataVersion);
        return own;
    }

    /// <summary>Keeps a profile as a later version of the game wrote it, since this version saves only what it knows.</summary>
    private void KeepLater(string key, string original, int version)
    {
        if (Preferences.GetString(key) != original)
            Debug.LogWarning($"A profile has the later version {version}. It is kept as \"{key}\" among the preferences.");
        Preferences.SetString(key, original);
        GameSession.WasProfileOfLaterVersion = true;
    }

    private static PlayerData? TryRead(string text, out int size)
    {
        size = 0;
        if (text == "")
            return null; // normal at the very first start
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

    /// <summary>
    /// Returns the local save if the publisher may lack it. A restored save doesn't count, since it may be older than the publisher's copy.
    /// </summary>
    private PlayerData? FindNotUploaded()
    {
        var own = isStandIn || !Preferences.Has(NotUploadedKey) ? null : ReadOwnSave(out _);
        return GameSession.WasProfileRestored ? null : own;
    }
}
