using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Runs the mission of its scene, and tells everybody in it whether play goes on.</summary>
[Order(-1000)]
public class LevelController : Component
{
    public delegate void EnemyDeathDelegate(SceneObject enemy, SceneObject? attacker, string sourceId, bool isDamageFromGear);

    private static LevelController? _instance;

    public SceneObject? player;

    /// <summary>Films the player's arrival, while it is on.</summary>
    public SceneObject? actionShotCamera;

    /// <summary>While it is off nobody is hurt and no control works.</summary>
    public bool gameRunning;

    /// <summary>An enemy died, by whomever.</summary>
    public EnemyDeathDelegate? onEnemyDeath;

    /// <summary>The player's own damage killed an enemy.</summary>
    public Action? AIKillCallback;

    /// <summary>What is shown over units, and over whom an effect holds.</summary>
    public Template? healthBarPrefab, durationElement;

    /// <summary>Where the displays of units are shown.</summary>
    public SceneObject? unitDisplays;

    private readonly List<SceneObject> _players = [];

    /// <summary>That of the current scene. None where no mission is played.</summary>
    public static LevelController? Instance
    {
        get
        {
            if (!_instance.IsAlive())
                _instance = Scenes.Find<LevelController>();
            return _instance;
        }
    }

    /// <summary>The player and the squad.</summary>
    public IReadOnlyList<SceneObject> getPlayers() => _players;

    public void registerPlayer(SceneObject newPlayer)
    {
        if (!_players.Contains(newPlayer))
            _players.Add(newPlayer);
    }

    /// <summary>Shakes the camera that leads; below 0 seconds, for a minute.</summary>
    public void SetCameraShake(float amplitude, float frequency, float time, bool fading) =>
        CameraRig.active?.Get<VirtualCameraShake>()?.SetCameraShake(amplitude, frequency, time, fading);

    public void StopCameraShake() => CameraRig.active?.Get<VirtualCameraShake>()?.StopCameraShake();

    public HealthBarElement? requestHealthElement() => healthBarPrefab?.Create(parent: unitDisplays).Get<HealthBarElement>();

    public DurationElement? RequestDurationElement() => durationElement?.Create(parent: unitDisplays).Get<DurationElement>();

    /// <summary>Ends the mission after a while. Nobody can be hurt any more.</summary>
    public virtual void endGame(float delay) => gameRunning = false;

    /// <summary>Switches an object on after a while, even though nothing runs on it until then.</summary>
    public void activateObject(SceneObject sleeper, float delay) => StartRoutine(Activate(sleeper, delay));

    private static IEnumerator<Wait?> Activate(SceneObject sleeper, float delay)
    {
        yield return Wait.Seconds(delay);
        if (sleeper.IsAlive())
            sleeper.SetActive(true);
    }
}
