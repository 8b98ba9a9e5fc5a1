namespace Grimsquad.State;

/// <summary>
/// The state of the game: the player's profile, the current mission, and the small classes that change them. What concerns several of
/// these is a method here. A single instance lives from the first scene to the end of the program.
/// </summary>
/// <remarks>
/// Its parts are the files <c>GameData.*.cs</c> in this folder. What needs more than the state knows is an extension elsewhere: the weapons
/// of the characters in <c>CharacterWeapons</c>, the special event in <c>SpecialEvent</c>, and the sound in <c>GameSound</c>.
/// </remarks>
[Order(1000)] // runs after all others, so that a frame's changes are saved with it
public sealed partial class GameData : Component
{
    public const int SAVE_VERSION = 3;

    private readonly ProfileStore _profile;
    private readonly RankTables _ranks = new();

    public GameData()
    {
        _profile = new(GameSession);
        purse = new(_profile, this);
        cards = new(_profile);
        loadout = new(_profile, cards);
        experience = new(_profile);
        purchases = new(_profile);
        offers = new(_profile);
        missions = new(_profile, getCampaign);
        stars = new(_profile, getCampaign);
        events = new(_profile);
        unlocks = new(_profile, missions);
        lessons = new(_profile, unlocks);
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

    // The small classes, which each keep one subject

    /// <summary>Everything that the player can spend.</summary>
    public Purse purse { get; }

    public CardBook cards { get; }
    public Loadout loadout { get; }
    public Experience experience { get; }
    public PurchaseRecord purchases { get; }
    public OfferRecord offers { get; }
    public MissionRecord missions { get; }
    public StarRecord stars { get; }
    public EventRecord events { get; }
    public Unlocks unlocks { get; }
    public Lessons lessons { get; }

    /// <summary>The mission that was chosen last. After its end it keeps its results until the next one is chosen.</summary>
    public MissionRun run { get; private set; }

    // The profile. Its changes are saved together at the end of the frame.

    public event Action? OnResetPlayerProgress { add => _profile.Reset += value; remove => _profile.Reset -= value; }

    /// <summary>Null until the profile is loaded. It is only for reading: to change it, call <see cref="EditPlayer"/>.</summary>
    public PlayerData Player => _profile.Player;

    /// <summary>Returns the profile for a change, which is saved at the end of this frame.</summary>
    public PlayerData EditPlayer() => _profile.Edit();

    public long GetApplicationRunningTime() => _profile.runningTime;
    public void savePlayerData(bool isSync) => _profile.Save(isSync);
    public void finalSavePlayerData() => _profile.Write();
    public void TryToSave() => _profile.TryToSave();
    public bool TakeSaveFailure() => _profile.TakeSaveFailure();
    public void resetPlayerProgress() => _profile.ResetProgress();
    public string getPlayerDataAsBase64() => _profile.Export();
    public void setPlayerDataFromBase64(string profileString) => _profile.Import(profileString);
    public void dumpProfileToXML(string args) => ProfileDump.Write(Player, Folders.data);
    public PlayerData? FindBetterReplaced() => ReplacedProfiles.FindBetterThan(Player);
    public void TakeBack(PlayerData replaced) => _profile.TakeBack(replaced);

    // The publisher's copy of the profile

    public void SyncLoad() => _profile.publisher.Load();
    public void PlayWithoutServer() => _profile.publisher.GoOnWithout();

    /// <summary>Rereads the settings, which may have changed since the last scene.</summary>
    public void updateVariables(Scene from, Scene to)
    {
        experience.ReadSettings();
        _ranks.Forget();
    }

    protected override void Awake()
    {
        if (!this.StaysUnless(_instance))
            return;
        _instance = this;
        PoolConfig.missionIndex = () => run.activeLevel;
        SWRVE.describePlayer = PlayerReports.Describe;
        FennickServer.settle = order => EditPlayer().Settle(order);
        AdsManager.areOffered = () => unlocks.IsKnown(Unlock.CityNews);
        SyncLoad();
    }

    protected override void OnEnable()
    {
        if (_instance != this)
            return;
        Scenes.activeSceneChanged += updateVariables;
        Scenes.activeSceneChanged += OnActiveSceneChanged;
    }

    protected override void Start() => SWRVE.CollectUserProperties(collectIAPProperties: false);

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

    private void OnActiveSceneChanged(Scene from, Scene to) => purchases.UpdatePayerType();
}
