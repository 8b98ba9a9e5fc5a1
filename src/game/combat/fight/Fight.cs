using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// The level controller, as far as combat and enemies know it: who fights, whether play is on, and what happens. What knows more than that,
/// such as the player's gear, lies on its object and extends it. From missions up, code uses the LevelController itself.
/// </summary>
public abstract class Fight : Component
{
    public delegate void EnemyDeathDelegate(SceneObject enemy, Hit hit);

    private static Fight? _instance;

    /// <summary>The player's soldier, whom the scene brings in. Code without a fight at hand reads <see cref="leader"/>.</summary>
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
    public readonly Squad squad = new();
    public readonly Briefing briefing = new();

    /// <summary>Keeps the player from using gear. It is free again when all callers have released it.</summary>
    internal readonly SharedLock gearLock = new();

    /// <summary>
    /// Whether the mouse button was pressed to throw the gear in the player's hand. It neither shoots nor sends him anywhere then.
    /// </summary>
    internal bool isClickTaken;

    /// <summary>Tells what each hit on anybody has done.</summary>
    public event HitListener? somebodyWasHit;

    /// <summary>Runs for each enemy that dies, no matter who killed it. The kill is already counted then.</summary>
    public EnemyDeathDelegate? onEnemyDeath;

    /// <summary>Runs when a giant falls, with the coins and gems that it leaves.</summary>
    public event Action<SceneObject, int, int>? giantFell;

    /// <summary>Runs when the player's own damage kills an enemy.</summary>
    public Action? AIKillCallback;

    private readonly Throng _throng = new();

    /// <summary>Runs some seconds after the player has died, to end the mission.</summary>
    public event Action? playerDied;

    /// <summary>Runs when the helicopter starts to pick up the player.</summary>
    public event Action? EvacuationStartedAction;

    /// <summary>Runs when the player has switched between gun and blade.</summary>
    [ExternalOnly] public event Action? WeaponSwitchAction;

    public static Fight? Instance => _instance.IsAlive() ? _instance : null;

    /// <summary>The player's soldier, who leads the squad; null in scenes without a fight.</summary>
    public static SceneObject? leader => Instance?.player;

    /// <summary>The enemies around the player; nobody in scenes without a fight.</summary>
    public static Throng throng => Instance?._throng ?? Throng.None;

    public void NoticeEvacuationStarted()
    {
        isLeaving = true;
        EvacuationStartedAction?.Invoke();
    }

    public void NoticeHit(in HitReport report) => somebodyWasHit?.Invoke(report);

    public void NoticeGiantFall(SceneObject giant, int coins, int gems) => giantFell?.Invoke(giant, coins, gems);

    public void NoticeDeath() => playerDied?.Invoke();

    public void NoticeWeaponSwitch() => WeaponSwitchAction?.Invoke();

    protected override void Awake() => _instance = this;

    protected override void Update()
    {
        if (player.IsAlive())
            _throng.Measure(player);
        (SignOrder.leader, SignOrder.isBrawl) = (player, _throng.isBrawl);
    }
}
