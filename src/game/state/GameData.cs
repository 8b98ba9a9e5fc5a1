namespace Grimsquad.State;

/// <summary>
/// The state of the game: the player's profile and the current mission. The methods pass on to the classes that do the work. A single
/// instance lives from the first scene to the end of the run.
/// </summary>
[Order(1000)]
public sealed partial class GameData : Component
{
    public const int SAVE_VERSION = 3;

    private readonly ProfileStore _profile;
    private readonly Loadout _loadout;
    private readonly Experience _experience;
    private readonly RankTables _ranks = new();
    private readonly PurchaseRecord _purchases;
    private readonly OfferRecord _offers;
    private readonly MissionRecord _missions;
    private readonly StarRecord _stars;
    private readonly EventRecord _events;
    private readonly Lessons _lessons;

    public GameData()
    {
        _profile = new(GameSession);
        purse = new(_profile, this);
        cards = new(_profile);
        _loadout = new(_profile, cards);
        _experience = new(_profile);
        _purchases = new(_profile);
        _offers = new(_profile);
        _missions = new(_profile, getCampaign);
        _stars = new(_profile, getCampaign);
        _events = new(_profile);
        _lessons = new(_profile);
        run = new(this);
    }

    private static GameData? _instance;

    /// <summary>Code that can also run before the first scene or after the last calls <see cref="Find"/>.</summary>
    public static GameData Instance => _instance ?? throw new InvalidOperationException("There is no game yet, or no longer.");

    public OneGameSession GameSession { get; } = new();

    /// <summary>Null before the first scene and after the last.</summary>
    public static GameData? Find() => _instance;

    /// <summary>Also null until the profile is loaded.</summary>
    public static GameData? FindLoaded() => _instance is { Player: not null } ? _instance : null;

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

    // Numbers that the profile keeps by id

    public static SavedLevel<T>? getPlayerLevelItem<T>(List<SavedLevel<T>>? list, T id) => list.FindItem(id);
    public static int getPlayerLevelItemValue<T>(List<SavedLevel<T>>? list, T id) => list.ValueOf(id);
    public static void addPlayerLevelItem<T>(List<SavedLevel<T>>? list, T id, int value) => list.AddItem(id, value);
    public static void increasePlayerLevelItemValue<T>(List<SavedLevel<T>>? list, T id, int amount) => list.Increase(id, amount);

    /// <summary>Rereads the settings, which may have changed since the last scene.</summary>
    public void updateVariables(Scene from, Scene to)
    {
        _experience.ReadSettings();
        _ranks.Forget();
    }

    protected override void Awake()
    {
        if (!this.StaysUnless(_instance))
            return;
        _instance = this;
        PoolConfig.level = getSessionLevel;
        SyncLoad();
    }

    protected override void OnEnable()
    {
        if (_instance != this)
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
        if (_instance == this)
            _instance = null;
    }

    private void OnActiveSceneChanged(Scene from, Scene to) => updatePayerType();
}
