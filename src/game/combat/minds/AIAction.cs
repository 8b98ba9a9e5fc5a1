namespace Grimsquad.Combat;

/// <summary>An action of an enemy. It rates its own <see cref="Importance"/>; at 0 it doesn't run.</summary>
public abstract class AIAction : Component
{
    /// <summary>Buffer for queries to the registry. It is filled and read within one call, so all actions can share it.</summary>
    protected static readonly List<ObjectInfo> _enemiesInRangeList = new(20);

    protected static readonly int PlayerInRange = Animator.Hash("PlayerInRange");

    protected AIController _aiController = null!;
    protected Animator _animator = null!;
    protected AIAttackHandler? _attackHandler;
    protected Agent _navMeshAgent = null!;
    protected HealthHandler _healthHandler = null!;

    /// <summary>The action's current <see cref="Importance"/>. It is called for all actions several times a second.</summary>
    public abstract float EvaluateAction();

    /// <summary>Runs several times a second while this is the most important action.</summary>
    public abstract void ExecuteAction();

    /// <summary>Runs when another action takes over or the AI is disabled.</summary>
    public virtual void StopAction() { }

    /// <summary>Runs once, when the enemy is created.</summary>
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

    /// <summary>Whether it is in the middle of a blow or a shot.</summary>
    protected bool isBusyFighting => _attackHandler != null && (_attackHandler.IsAttacking() || _attackHandler.IsRunAttacking());

    protected void ShowHealthBar(bool isShown) => _healthHandler.healthBar?.sceneObject.SetActive(isShown);
}
