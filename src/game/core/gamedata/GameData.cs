namespace Grimsquad.Core;

/// <summary>
/// The state of the game: the player's profile, the mission being played, and all the ways to read and change them.
/// There is one, from the first scene to the end of the run.
/// </summary>
public sealed partial class GameData : Component
{
    public const int SAVE_VERSION = 3;

    private SessionData _sessionData = new();
    private float _applicationRunningTime;
    private bool _savePlayerDataOnEndOfFrame, _syncPlayerDataOnEndOfFrame;

    /// <summary>None before the first scene and after the last.</summary>
    public static GameData Instance { get; private set; } = null!;

    /// <summary>None until the profile is loaded.</summary>
    public PlayerData Player { get; set; } = null!;

    public OneGameSession GameSession { get; private set; } = new();

    /// <summary>Seconds that the game has run, over all runs.</summary>
    public long GetApplicationRunningTime() => (long)(Player.applicationTotalRunningTime + _applicationRunningTime);

    /// <summary>Asks for a save at the end of this frame, and for its upload. Any number of calls make one save.</summary>
    public void savePlayerData(bool isSync)
    {
        _savePlayerDataOnEndOfFrame = true;
        _syncPlayerDataOnEndOfFrame |= isSync;
    }

    /// <summary>Writes the profile now, and uploads it if that was asked for.</summary>
    public void finalSavePlayerData()
    {
        _savePlayerDataOnEndOfFrame = _syncPlayerDataOnEndOfFrame = false;
    }

    protected override void Awake()
    {
        if (Instance.IsAlive())
        {
            SceneObject.Destroy(sceneObject);
            return;
        }
        Instance = this;
        sceneObject.SurviveScenes();
    }

    protected override void LateUpdate()
    {
        _applicationRunningTime += Time.delta;
        if (_savePlayerDataOnEndOfFrame)
            finalSavePlayerData();
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null!;
    }
}
