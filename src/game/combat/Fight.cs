namespace Grimsquad.Combat;

/// <summary>The scene's fight: who plays in it, whether it goes on, and what all in it share. A mission's is its LevelController.</summary>
[Order(-1000)]
public partial class Fight : Component
{
    private const float ActionCameraDistance = 15;

    public delegate void EnemyDeathDelegate(SceneObject enemy, SceneObject? attacker, string sourceId, bool isDamageFromGear);

    private static Fight? _instance;

    public SceneObject? player;

    /// <summary>Films the player's arrival, while it is on.</summary>
    public SceneObject? actionShotCamera;

    /// <summary>While it is off nobody is hurt and no control works.</summary>
    public bool gameRunning;

    /// <summary>All that had to be done is done.</summary>
    public bool isWon;

    /// <summary>The player is on his way out, by helicopter or on foot.</summary>
    public bool isLeaving { get; private set; }

    /// <summary>How restless the dead have become: so many more come at once than at first, and walkers hurry.</summary>
    public float unrest;

    /// <summary>Nobody is near any more, and the next wave needn't wait for its time. Whoever sends it takes this back.</summary>
    public bool isDull;

    /// <summary>Where the player has been going for some seconds, in metres a second; none while he stays about a place.</summary>
    public Vector3? course;

    /// <summary>Until then only a few come at once: a giant has fallen, and who felled it is to breathe.</summary>
    public float quietUntil;

    /// <summary>What is shown over units, and over whom an effect holds.</summary>
    public Template? healthBarPrefab, durationElement;

    /// <summary>Says who is wanted alive for now, so that mates and turrets let him go.</summary>
    public Func<SceneObject, bool>? isBait;

    /// <summary>Whether mates and turrets let somebody go.</summary>
    public static bool Spares(SceneObject? target) => target != null && Instance?.isBait?.Invoke(target) == true;

    /// <summary>Each says of a place whether it belongs to ground that is to be held.</summary>
    public readonly List<Func<Vector3, bool>> heldGrounds = [];

    /// <summary>Where the displays of units are shown.</summary>
    public SceneObject? unitDisplays;

    /// <summary>An enemy died, by whomever.</summary>
    public EnemyDeathDelegate? onEnemyDeath;

    /// <summary>The player's own damage killed an enemy; or he had wounded it, if <see cref="countsWounded"/>.</summary>
    public Action? AIKillCallback;

    /// <summary>The player has died and lain there long enough.</summary>
    public Action? playerDied;

    private readonly List<SceneObject> _players = [];

    /// <summary>The helicopter comes for the player.</summary>
    public event Action? EvacuationStartedAction;

    /// <summary>The player took the other weapon.</summary>
    public event Action? WeaponSwitchAction;

    /// <summary>That of the current scene.</summary>
    public static Fight? Instance => _instance.IsAlive() ? _instance : null;

    /// <summary>The player and the squad.</summary>
    public IReadOnlyList<SceneObject> getPlayers() => _players;

    public void registerPlayer(SceneObject newPlayer)
    {
        if (!_players.Contains(newPlayer))
            _players.Add(newPlayer);
    }

    public void unregisterPlayer(SceneObject gone) => _players.Remove(gone);

    public void NoticeEvacuationStarted()
    {
        isLeaving = true;
        EvacuationStartedAction?.Invoke();
    }

    public void NoticeWeaponSwitch() => WeaponSwitchAction?.Invoke();

    /// <summary>Switches an object on after a while, even though nothing runs on it until then.</summary>
    public void activateObject(SceneObject sleeper, float delay, IEnumerator<Wait?>? done = null) => StartRoutine(Activate(sleeper, delay, done));

    /// <summary>Turns the action camera to a place, and has it film until it is switched off, or only stand by.</summary>
    public void FilmAction(Vector3 place, bool isOn = true)
    {
        if (actionShotCamera is not { } film)
            return;
        film.transform.position = new Vector3(place.X - ActionCameraDistance, film.transform.position.Y, place.Z - ActionCameraDistance);
        film.SetActive(isOn);
    }

    /// <summary>Shakes the camera that leads; below 0 seconds, for a minute.</summary>
    public void SetCameraShake(float amplitude, float frequency, float time, bool fading) =>
        CameraRig.active?.Get<VirtualCameraShake>()?.SetCameraShake(amplitude, frequency, time, fading);

    public void StopCameraShake() => CameraRig.active?.Get<VirtualCameraShake>()?.StopCameraShake();

    public HealthBarElement? requestHealthElement() => healthBarPrefab?.Create(parent: unitDisplays).Get<HealthBarElement>();

    public DurationElement? RequestDurationElement() => durationElement?.Create(parent: unitDisplays).Get<DurationElement>();

    protected override void Awake() => _instance = this;

    private static IEnumerator<Wait?> Activate(SceneObject sleeper, float delay, IEnumerator<Wait?>? done)
    {
        yield return Wait.Seconds(delay);
        if (sleeper.IsAlive())
            sleeper.SetActive(true);
        if (done != null)
            yield return Wait.For(done);
    }
}
