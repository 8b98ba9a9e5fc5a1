using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// The level controller, as far as combat and enemies know it: the players, the state of play, and what all components of the scene share.
/// From missions up, code uses the LevelController itself.
/// </summary>
public abstract partial class Fight : Component
{
    private const float FindTextSeconds = 6;

    public delegate void EnemyDeathDelegate(SceneObject enemy, Hit hit);

    private static Fight? _instance;

    public SceneObject? player;

    /// <summary>Films the player's arrival and departure. Scenes without them have none.</summary>
    public ActionCamera? actionCamera;

    /// <summary>Whether play is on. While it is off, nobody can be hurt and no control works.</summary>
    public bool gameRunning;

    /// <summary>Whether all mandatory objectives are done.</summary>
    public bool isWon { get; protected set; }

    /// <summary>Whether the player is leaving, by helicopter or on foot.</summary>
    public bool isLeaving { get; private set; }

    public readonly HordePace pace = new();

    public readonly UnitDisplays displays = new();

    /// <summary>Whether an enemy is needed alive for now, so that mates and turrets spare it.</summary>
    public Func<SceneObject, bool>? isBait;

    /// <summary>Whether mates and turrets spare the target.</summary>
    public static bool Spares(SceneObject? target) => target != null && Instance?.isBait?.Invoke(target) == true;

    /// <summary>Whether an objective's arrow leads the player to an enemy.</summary>
    public Func<SceneObject, bool>? isArrowFor;

    /// <summary>Tests for whether a place belongs to an area that the player has to hold.</summary>
    public readonly List<Func<Vector3, bool>> heldGrounds = [];

    /// <summary>Tells what each hit on anybody has done.</summary>
    public event HitListener? somebodyWasHit;

    /// <summary>Runs for each enemy that dies, whoever killed it. The kill is already counted then.</summary>
    public EnemyDeathDelegate? onEnemyDeath;

    /// <summary>Runs when the player's own damage kills an enemy.</summary>
    public Action? AIKillCallback;

    private readonly Throng _throng = new();
    private readonly List<SceneObject> _players = [];

    /// <summary>Runs some seconds after the player has died, to end the mission.</summary>
    public event Action? playerDied;

    /// <summary>Runs when the helicopter starts to pick up the player.</summary>
    public event Action? EvacuationStartedAction;

    /// <summary>Runs when the player has switched between gun and blade.</summary>
    public event Action? WeaponSwitchAction;

    public static Fight? Instance => _instance.IsAlive() ? _instance : null;

    /// <summary>The enemies around the player; nobody in scenes without a fight.</summary>
    public static Throng throng => Instance?._throng ?? Throng.None;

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

    public void NoticeHit(in HitReport report) => somebodyWasHit?.Invoke(report);

    public void NoticeDeath() => playerDied?.Invoke();

    public void NoticeWeaponSwitch() => WeaponSwitchAction?.Invoke();

    /// <summary>Activates an object after a delay in seconds. The object itself can't, because nothing runs on it until then.</summary>
    public void activateObject(SceneObject sleeper, float delay, IEnumerator<Wait?>? done = null) =>
        StartRoutine(Activate(sleeper, delay, done));

    /// <summary>Explains in a soldier's banner what he has found.</summary>
    /// <param name="isTrue">Returns whether the explanation still helps.</param>
    public static void PresentFind(SceneObject finder, string explanation, Func<bool> isTrue) =>
        finder.Get<IngameTextHandler>()?.showText(explanation, FindTextSeconds, isTrue);

    protected override void Awake() => _instance = this;

    protected override void Update()
    {
        if (player.IsAlive())
            _throng.Measure(player);
    }

    private static IEnumerator<Wait?> Activate(SceneObject sleeper, float delay, IEnumerator<Wait?>? done)
    {
        yield return Wait.Seconds(delay);
        if (sleeper.IsAlive())
            sleeper.SetActive(true);
        if (done != null)
            yield return Wait.For(done);
    }
}
