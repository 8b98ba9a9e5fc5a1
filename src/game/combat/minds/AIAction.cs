namespace Grimsquad.Combat;

/// <summary>
/// Something that an enemy can do. It says how much it matters now: 0 not at all, up to 1 for ordinary wishes,
/// 999 while it must not be cut short, 9999 while it holds the enemy.
/// </summary>
public abstract class AIAction : Component
{
    /// <summary>For questions to the registry. It is filled and read within one call, whoever asks.</summary>
    protected static readonly List<ObjectInfo> _enemiesInRangeList = new(20);

    protected static readonly int PlayerInRange = Animator.Hash("PlayerInRange");

    protected AIController _aiController = null!;
    protected Animator _animator = null!;
    protected AIAttackHandler? _attackHandler;
    protected Agent _navMeshAgent = null!;
    protected HealthHandler _healthHandler = null!;

    /// <summary>Asked of all actions a few times a second, whichever is being done.</summary>
    public abstract float EvaluateAction();

    /// <summary>Called again and again while it is the best.</summary>
    public abstract void ExecuteAction();

    /// <summary>Another action takes over, or the mind is switched off.</summary>
    public virtual void StopAction() { }

    /// <summary>Once, when the enemy is made.</summary>
    protected virtual void InitAction() { }

    protected override void Awake()
    {
        _aiController = Get<AIController>()!;
        _animator = sceneObject.GetInChildren<Animator>()!;
        _attackHandler = Get<AIAttackHandler>();
        _navMeshAgent = Get<Agent>()!;
        _healthHandler = Get<HealthHandler>()!;
        InitAction();
    }

    protected void ShowHealthBar(bool isShown) => _healthHandler.healthBar?.sceneObject.SetActive(isShown);
}
