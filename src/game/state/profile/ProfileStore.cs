using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>
/// Keeps the player's profile. All changes of a frame are written to the device together, at its end, so that a reward is never saved
/// without the mark that it was claimed.
/// </summary>
public sealed class ProfileStore
{
    private readonly OneGameSession _session;
    private readonly LocalSave _local;

    private bool _isChanged, _wantsUpload;
    private bool _hasFailedToSave, _hasToldOfFailure;

    /// <summary>Seconds of this run that aren't in the profile's total yet.</summary>
    private float _runningTime;

    public ProfileStore(OneGameSession session)
    {
        _session = session;
        _local = new(session);
        publisher = new(this, _local);
    }

    /// <summary>A new profile has replaced the player's progress.</summary>
    public event Action? Reset;

    public ProfileSync publisher { get; }

    /// <summary>
    /// Null until the profile is loaded. It is only for reading: to change it, call <see cref="Edit"/> or <see cref="EditForNextSave"/>.
    /// </summary>
    public PlayerData Player { get; private set; } = null!;

    /// <summary>Seconds that the game has run, over all runs.</summary>
    public long runningTime => Player.applicationTotalRunningTime + (long)_runningTime;

    /// <summary>
    /// A switch for developers: every start begins with a new profile. The player can restore the old one in the settings.
    /// </summary>
    private static bool beginsAnewEachTime => SWRVE.GetResourceAttribute("Player", "ResetEverySession", false);

    /// <summary>Returns the profile for a change, which is saved at the end of this frame.</summary>
    public PlayerData Edit()
    {
        _isChanged = true;
        return Player;
    }

    /// <summary>
    /// Returns the profile for a change that needs no save of its own, such as another kill. The next save takes it along.
    /// </summary>
    public PlayerData EditForNextSave() => Player;

    /// <summary>Requests a save at the end of this frame, and optionally an upload.</summary>
    public void Save(bool isSync)
    {
        _isChanged = true;
        _wantsUpload |= isSync;
    }

    /// <summary>Saves the changes of a frame.</summary>
    public void EndFrame(float seconds)
    {
        _runningTime += seconds;
        if (_isChanged && Player != null)
            Write();
    }

    /// <summary>Writes the profile now, and uploads it if that was requested.</summary>
    public void Write()
    {
        bool isSync = _wantsUpload && ProfileSync.isOnline;
        _isChanged = false;
        _wantsUpload &= !isSync;

        long seconds = (long)_runningTime;
        Player.applicationTotalRunningTime += seconds;
        _runningTime -= seconds;

        _hasFailedToSave = true; // stays so if the profile can't even be packed
        _hasFailedToSave = !_local.Write(Player);
        if (isSync)
            publisher.Upload();
    }

    /// <summary>Checks whether the disk can be written to.</summary>
    public void TryToSave() => _hasFailedToSave = !Preferences.Save();

    /// <summary>Returns true once after a failed save, so that the player is told only once.</summary>
    public bool TakeSaveFailure()
    {
        bool isNews = _hasFailedToSave && !_hasToldOfFailure;
        _hasToldOfFailure |= isNews;
        return isNews;
    }

    /// <summary>Creates a new profile without saving it.</summary>
    public void Create()
    {
        var made = new PlayerData();
        made.migrateSaveData();
        made.PostConstruct();
        Player = made;
    }

    /// <summary>
    /// Loads the local save, or the previous one if it is damaged. If both are unreadable, they are set aside, and a new profile is created
    /// only on request.
    /// </summary>
    public void Load(bool createsIfUnreadable)
    {
        var own = _local.Read(out int size);
        if (size > 0)
            Debug.LogInfo($"loadFailed {own == null}");
        if (own != null)
            Take(own);
        else if (createsIfUnreadable)
            Create();
        Debug.LogInfo($"loadPlayerData {createsIfUnreadable} saveSize {size}");
    }

    /// <summary>Starts with the local save, or with a new profile, unless there is a profile by now.</summary>
    /// <param name="mayHaveBetter">Whether the publisher may hold a profile that the device lacks.</param>
    public void LoadOwn(bool mayHaveBetter)
    {
        if (Player != null)
            return;
        if (!beginsAnewEachTime)
            Load(createsIfUnreadable: LocalSave.text != "");
        else if (_local.Read(out _) != null)
            ReplacedProfiles.Keep(LocalSave.text);
        if (Player != null)
            return;
        Debug.LogInfo("No found local save!");
        LocalSave.isStandIn |= mayHaveBetter;
        BeginAnew();
    }

    /// <summary>Continues with a loaded profile.</summary>
    public void Take(PlayerData loaded)
    {
        loaded.migrateSaveData();
        loaded.sessionCount++;
        Player = loaded;
        Skill.JoinByClaimedRanks();
    }

    /// <summary>Makes the publisher's copy the profile and keeps the replaced one.</summary>
    public void Replace(PlayerData data)
    {
        ReplacedProfiles.Keep(LocalSave.text);
        LocalSave.isStandIn = _session.WasProfileUnreadable = _session.WasProfileRestored = false;
        Take(data);
        Save(isSync: true);
    }

    /// <summary>Restores a kept profile, and keeps the current one in its place. The player's present settings and consents stay.</summary>
    public void TakeBack(PlayerData replaced)
    {
        ReplacedProfiles.Keep(ProfileText.Write(Player));
        LocalSave.isStandIn = false;
        replaced.TakeWishesOf(Player);
        replaced.applicationTotalRunningTime = // later than the publisher's copy
            Math.Max(replaced.applicationTotalRunningTime, Player.applicationTotalRunningTime);
        Take(replaced);
        Save(isSync: true);
    }

    /// <summary>Deletes all stored data and creates a new profile.</summary>
    [ExternalOnly]
    public void Clear()
    {
        SaveManager.ClearSaveData();
        BeginAnew();
    }

    public void ResetProgress()
    {
        Create();
        Write(); // a missing profile would count as lost, and the previous save would be restored
        Reset?.Invoke();
    }

    /// <summary>Returns the last save as text, and requests a new save.</summary>
    public string Export()
    {
        Save(isSync: true);
        return LocalSave.text;
    }

    /// <summary>Loads a profile from a saved text. Invalid text changes nothing.</summary>
    public void Import(string text)
    {
        try
        {
            Take(ProfileText.Read(text));
        }
        catch (FormatException exception)
        {
            Debug.LogWarning($"This is no saved profile: {exception.Message}");
            return;
        }
        Preferences.SetString(LocalSave.Key, text);
        Preferences.Save();
    }

    public void ResetBlood() => Edit().PlayerBloodVisible = SWRVE.GetResourceAttribute("Player", "PlayerBloodDefaultVisibility", false);

    private void BeginAnew()
    {
        Create();
        ResetBlood();
        Save(isSync: true);
    }
}
