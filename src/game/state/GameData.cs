namespace Grimsquad.State;

/// <summary>
/// The state of the game: the player's profile, the current mission, and the methods that read and change them. A single instance lives from the
/// first scene to the end of the run.
/// </summary>
[Order(1000)]
public sealed partial class GameData : Component
{
    public const int SAVE_VERSION = 3;

    private float _applicationRunningTime;

    /// <summary>Null before the first scene and after the last.</summary>
    public static GameData Instance { get; private set; } = null!;

    /// <summary>Null until the profile is loaded.</summary>
    public PlayerData Player { get; set; } = null!;

    public OneGameSession GameSession { get; private set; } = new();

    public static int getSaveVersion() => SAVE_VERSION;
    public long getProfileCreationTimestamp() => Player.profileCreationTimestamp;
    public long GetFirstGameOpenTimestamp() => Player.firstGameOpenTimestamp;

    /// <summary>Seconds that the game has run, over all runs.</summary>
    public long GetApplicationRunningTime() => Player.applicationTotalRunningTime + (long)_applicationRunningTime;

    protected override void Awake()
    {
        if (!this.StaysUnless(Instance))
            return;
        Instance = this;
        PoolConfig.level = getSessionLevel;
        SyncLoad();
    }

    protected override void OnEnable()
    {
        if (Instance != this)
            return;
        Scenes.activeSceneChanged += updateVariables;
        Scenes.activeSceneChanged += OnActiveSceneChanged;
    }

    /// <summary>Runs after all other components, so that a frame's changes are saved with it.</summary>
    protected override void LateUpdate()
    {
        _applicationRunningTime += Time.delta;
        if (_savePlayerDataOnEndOfFrame && Player != null)
            finalSavePlayerData();
    }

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
        if (Instance == this)
            Instance = null!;
    }

    private void OnActiveSceneChanged(Scene from, Scene to) => updatePayerType();
}
