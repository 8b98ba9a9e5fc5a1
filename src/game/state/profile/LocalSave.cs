namespace Grimsquad.State;

/// <summary>The profile's save on the device, one of the <see cref="Preferences"/>. Saves that can't be read are set aside.</summary>
public sealed class LocalSave(OneGameSession session)
{
    public const string Key = "profile";
    private const string BrokenKey = "profile.broken";
    private const string LaterKey = "profile.ofLaterVersion";
    private const string PublishersLaterKey = "profile.publishersOfLaterVersion";
    private const string StandInKey = "profile.isStandIn";
    private const string NotUploadedKey = "profile.notUploaded";

    /// <summary>Marks files that have held a profile. If the mark is there without a profile, the profile was lost.</summary>
    private const string SavedKey = "profile.wasSaved";

    /// <summary>The save as it is written; empty if there is none.</summary>
    public static string text => Preferences.GetString(Key);

    /// <summary>
    /// Marks a new profile that stands in until the publisher's copy is known. It is never uploaded, and the publisher's copy replaces it.
    /// </summary>
    public static bool isStandIn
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

    /// <summary>The number of saves in this run.</summary>
    public int count { get; private set; }

    /// <summary>Returns false if the disk can't be written to.</summary>
    public bool Write(PlayerData player)
    {
        count++;
        Preferences.SetString(Key, ProfileText.Write(player));
        Preferences.SetInt(SavedKey, 1);
        Preferences.SetInt(NotUploadedKey, 1);
        return Preferences.Save();
    }

    /// <summary>Notes that the publisher has a save, by its number, if no later one was written.</summary>
    public void MarkUploaded(int save)
    {
        if (save == count)
            Preferences.Delete(NotUploadedKey);
    }

    /// <summary>
    /// Returns the local save if the publisher may lack it. A restored save doesn't count, since it may be older than the publisher's copy.
    /// </summary>
    public PlayerData? FindNotUploaded()
    {
        var own = isStandIn || !Preferences.Has(NotUploadedKey) ? null : Read(out _);
        return session.WasProfileRestored ? null : own;
    }

    /// <summary>
    /// Reads the local save. If it is damaged, the previous file replaces it, including that file's settings and play money.
    /// </summary>
    /// <param name="size">The size of the newest save's JSON in bytes; 0 if it is damaged.</param>
    public PlayerData? Read(out int size)
    {
        string newest = text;
        var own = TryRead(newest, out size);
        if (own == null)
        {
            Preferences.Restore(Key, previous => (own = TryRead(previous, out _)) != null);
            if (newest != "")
            {
                Debug.LogWarning($"The saved profile is damaged. It is kept as \"{BrokenKey}\" among the preferences; "
                    + $"{(own == null ? "a new one begins" : "the one before it counts")}.");
                Preferences.SetString(BrokenKey, newest);
            }
        }
        bool isLost = own == null && newest == "" && Preferences.Has(SavedKey);
        if (isLost)
        {
            Debug.LogWarning("The saved profile is gone from files that are otherwise whole.");
            Preferences.Delete(SavedKey); // reports the loss only once
            Preferences.SetAside();
        }
        if (own != null)
            session.WasProfileRestored = Preferences.wasRestored;
        else if (newest != "" || isLost || Preferences.wasDamaged || Preferences.wasRestored)
        {
            isStandIn |= newest != "" || isLost;
            session.WasProfileUnreadable = true;
            Preferences.Delete(Key);
        }
        if (own?.saveDataVersion > GameData.SAVE_VERSION)
            KeepLater(LaterKey, text, own.saveDataVersion);
        return own;
    }

    /// <summary>Keeps the publisher's copy as it was sent, if a later version of the game wrote it.</summary>
    public void KeepLater(PlayerData publishers, FennickServer.SyncDataRet answer)
    {
        if (publishers.saveDataVersion > GameData.SAVE_VERSION)
            KeepLater(PublishersLaterKey, answer.original.GetRawText(), publishers.saveDataVersion);
    }

    /// <summary>Reads a save from its text; null if it is damaged or empty.</summary>
    /// <param name="size">The size of its JSON in bytes.</param>
    public static PlayerData? TryRead(string text, out int size)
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

    /// <summary>Keeps a profile as a later version of the game wrote it, since this version saves only what it knows.</summary>
    private void KeepLater(string key, string original, int version)
    {
        if (Preferences.GetString(key) != original)
            Debug.LogWarning($"A profile has the later version {version}. It is kept as \"{key}\" among the preferences.");
        Preferences.SetString(key, original);
        session.WasProfileOfLaterVersion = true;
    }
}
