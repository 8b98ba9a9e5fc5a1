namespace Grimsquad.Combat;

/// <summary>
/// The mind of an enemy. Four times a second it asks all actions on its object how important they are, and runs the most important one;
/// among equals the last. It starts when the spawn animation is over.
/// </summary>
[Order(-10)] // runs before the actions, which move the enemy in the same frame
public sealed class AIController : Component, IResetable
{
    /// <summary>Metres beyond the agent's stopping distance that count as arrived.</summary>
    private const float Tolerance = 0.05f;

    private const float SpeedUp = 2, SlowDown = 3;

    private static readonly int Forward = Animator.Hash("Forward"), PlayerInRange = Animator.Hash("PlayerInRange"),
        Attack = Animator.Hash("Attack");

    public EnemyIds enemyId = EnemyIds.ENEMY_NONE;
    [SetOutside] public float evaluateActionsDelay = 0.25f;
    [SetOutside] public float executeActionDelay = 0.25f;

    /// <summary>Factor on the speed of the walk animation.</summary>
    public float moveAnimationSpeed = 1;

    private readonly List<AIAction> _actions = [];
    private float _evaluateActionsTime, _executeActionTime;
    private float _animatorSpeedValue;
    private AIAction? _bestAction, _lastExecutedAction;
    private Agent _navMeshAgent = null!;
    private Animator _animator = null!;
    private bool _isDisabled, _animationHandlingDisabled;

    /// <summary>False while it digs itself out.</summary>
    private bool _spawned;
    private WanderingAIAction? _wandering;
    private ChaseAIAction? _chase;
    private AIAttackHandler? _attackHandler;

    /// <summary>The agent's speed on the template. Actions change the agent's own.</summary>
    public float baseSpeed { get; private set; }

    /// <summary>
    /// The one that it chases, or else the one that it attacks. Wandering, chasing and attacking each keep a target of their own, because
    /// they lose it in different ways: the chase forgets it when another action takes over, but the attack handler doesn't. A special
    /// attack keeps the one at which it was aimed.
    /// </summary>
    public SceneObject? target => chased ?? _attackHandler?.GetTarget();

    public SceneObject? chased => _chase?.GetTarget();

    public void reset()
    {
        _isDisabled = false;
        _evaluateActionsTime = _executeActionTime = Time.now;
        _bestAction = _lastExecutedAction = null;
        _spawned = false;
        _animator.SetBool(PlayerInRange, false);
        _animator.SetFloat(Forward, _animatorSpeedValue = 0);
        _animator.ResetTrigger(Attack);
        _navMeshAgent.Warp(transform.position);
    }

    /// <summary>Makes the enemy notice and chase somebody, whatever it was after. If it loses him, it stays alert.</summary>
    public void Hunt(SceneObject? prey)
    {
        _wandering?.DetectEnemy(prey);
        Chase(prey);
    }

    /// <summary>Only changes whom the enemy chases. If it loses him, it goes on as before; without anybody, it looks for one.</summary>
    public void Chase(SceneObject? prey) => _chase?.SetTarget(prey);

    public void SetDestination(Vector3 point)
    {
        if (sceneObject.activeInHierarchy && Vector3.DistanceSquared(point, _navMeshAgent.destination) >= 1e-10f)
            _navMeshAgent.SetDestination(point);
    }

    /// <summary>Whether it has arrived, or is as near as it can get.</summary>
    public bool HasReachedDestination() => _navMeshAgent.remainingDistance <= _navMeshAgent.stoppingDistance + Tolerance;

    public void DisableMovement()
    {
        if (!sceneObject.activeInHierarchy)
            return;
        _animator.SetFloat(Forward, _animatorSpeedValue = 0);
        _navMeshAgent.isStopped = true;
    }

    public void EnableMovement()
    {
        if (sceneObject.activeInHierarchy)
            _navMeshAgent.isStopped = false;
    }

    /// <summary>Interrupts the current action and stops all others, as when the enemy is frozen.</summary>
    public void DisableAI()
    {
        _lastExecutedAction?.StopAction();
        _lastExecutedAction = null;
        DisableMovement();
        _isDisabled = true;
    }

    public void EnableAI()
    {
        EnableMovement();
        _isDisabled = false;
    }

    private void Freeze(bool isFrozen)
    {
        if (isFrozen)
            DisableAI();
        else
            EnableAI();
        _attackHandler?.enabled = !isFrozen;
    }

    /// <summary>Adds an action until <see cref="Unlearn"/> removes it.</summary>
    public void Learn(AIAction action) => _actions.Add(action);

    public void Unlearn(AIAction action)
    {
        action.StopAction();
        _actions.Remove(action);
        if (_bestAction == action)
            _bestAction = null;
        if (_lastExecutedAction == action)
            _lastExecutedAction = null;
    }

    /// <summary>Keeps the current action for some seconds.</summary>
    public void SetNewEvaluationTime(float delay) => _evaluateActionsTime = Time.now + delay;

    /// <summary>Lets somebody else control the walk animation.</summary>
    public void DisableAnimationHandling(bool state) => _animationHandlingDisabled = state;

    protected override void Awake()
    {
        sceneObject.GetAll(_actions);
        _navMeshAgent = Get<Agent>()!;
        _animator = sceneObject.GetInChildren<Animator>()!;
        baseSpeed = _navMeshAgent.speed;
        (_wandering, _chase, _attackHandler) = (Get<WanderingAIAction>(), Get<ChaseAIAction>(), Get<AIAttackHandler>());
        Get<StatusEffectHandler>()?.frozen += Freeze;
    }

    protected override void Start() => reset();

    protected override void Update()
    {
        if (!_spawned)
        {
            _spawned = _animator.currentState != "spawn";
            _navMeshAgent.isStopped = !_spawned;
            return;
        }
        if (!_isDisabled)
        {
            EvaluateActions();
            ExecuteBestAction();
        }
        if (!_animationHandlingDisabled && !_navMeshAgent.isStopped)
            HandleAnimation();
    }

    private void EvaluateActions()
    {
        if (Time.now < _evaluateActionsTime)
            return;
        _evaluateActionsTime = Time.now + evaluateActionsDelay;
        _bestAction = null;
        float best = 0;
        foreach (var action in _actions)
        {
            float score = action.EvaluateAction();
            if (score > 0 && score >= best)
                (_bestAction, best) = (action, score);
        }
        if (_bestAction != null && _bestAction != _lastExecutedAction)
            _executeActionTime = Time.now;
    }

    private void ExecuteBestAction()
    {
        if (_bestAction == null || Time.now < _executeActionTime)
            return;
        _executeActionTime = Time.now + executeActionDelay;
        if (_lastExecutedAction != _bestAction)
            _lastExecutedAction?.StopAction();
        _bestAction.ExecuteAction();
        _lastExecutedAction = _bestAction;
    }

    private void HandleAnimation()
    {
        float ratio = _navMeshAgent.velocity.Length() / _navMeshAgent.speed;
        if (MathF.Abs(ratio - _animatorSpeedValue) < SlowDown * Time.delta)
            return;
        _animatorSpeedValue = Math.Clamp(_animatorSpeedValue + Time.delta * (ratio > _animatorSpeedValue ? SpeedUp : -SlowDown), 0, 1);
        _animator.SetFloat(Forward, _animatorSpeedValue * moveAnimationSpeed);
    }
}
