using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>
/// An attack that a kind is feared for. While it lasts the mind and the legs wait; however it ends,
/// by death, frost or a pool, nothing of it stays behind.
/// </summary>
public abstract class SpecialAIAction : AIAction
{
    /// <summary>What nobody passes through.</summary>
    protected const int Solids = ~(1 << Layers.IgnoreRaycast | 1 << Layers.Player | 1 << Layers.Enemy | 1 << Layers.Debris | 1 << Layers.Bullet);

    private const float SearchPause = 0.5f, Contact = 0.1f;

    private static readonly int Stunned = Animator.Hash("Stunned"), StartStunned = Animator.Hash("StartStunned");

    /// <summary>Tells over its head what is coming.</summary>
    private AIStatusDisplayer? _status;
    private Collider _selfCollider = null!;
    private float _nextTargetCheckTime;

    protected ChaseAIAction? chaseAIAction { get; private set; }
    protected WanderingAIAction? wanderingAIAction { get; private set; }

    /// <summary>Whom it attacks.</summary>
    protected SceneObject? target { get; set; }

    /// <summary>It has missed, and for a moment can't guard itself.</summary>
    public virtual bool isOpen => false;

    protected float _selfColliderRadius => _selfCollider.bounds.size.Z / 2;

    protected override void InitAction()
    {
        _status = Get<AIStatusDisplayer>();
        _selfCollider = Get<Collider>()!;
        chaseAIAction = Get<ChaseAIAction>();
        wanderingAIAction = Get<WanderingAIAction>();
    }

    protected override void OnEnable()
    {
        target = null;
        _nextTargetCheckTime = Time.now;
    }

    protected override void OnDisable() => StopAction();

    protected bool isTargetAlive => target is { isDestroyed: false, activeInHierarchy: true };

    /// <summary>Takes the body over.</summary>
    /// <param name="mayStrike">Its hands stay free for ordinary blows.</param>
    protected void Begin(bool mayStrike)
    {
        if (!mayStrike)
            _attackHandler?.SetTarget(null);
        _aiController.DisableMovement();
        _aiController.DisableAnimationHandling(true);
        _navMeshAgent.isLed = true;
        _status?.SetStatus(AIStatus.SPECIAL_ATTACK);
    }

    /// <summary>Gives the body back.</summary>
    /// <param name="huntsOn">Goes on after the same target.</param>
    protected void End(bool huntsOn = true)
    {
        _status?.RemoveStatus(AIStatus.SPECIAL_ATTACK);
        _navMeshAgent.isLed = false;
        _aiController.DisableAnimationHandling(false);
        _aiController.EnableMovement();
        _aiController.SetNewEvaluationTime(0);
        if (!sceneObject.activeInHierarchy)
            return;
        _navMeshAgent.Warp(transform.position);
        if (huntsOn && isTargetAlive)
            chaseAIAction?.SetTarget(target);
    }

    protected void ShowDazed(bool isDazed)
    {
        _animator.SetBool(Stunned, isDazed);
        if (isDazed)
            _animator.SetTrigger(StartStunned);
        else
            _animator.ResetTrigger(StartStunned);
    }

    protected void HideWarning() => _status?.RemoveStatus(AIStatus.SPECIAL_ATTACK);

    protected bool isBusyFighting => _attackHandler != null && (_attackHandler.IsAttacking() || _attackHandler.IsRunAttacking());

    /// <summary>Whom it hunts or fights; with nobody, it looks for somebody now and then.</summary>
    protected SceneObject? ChooseTarget(bool searches, bool ofHunt = true)
    {
        target = (ofHunt ? chaseAIAction?.GetTarget() : null) ?? _attackHandler?.GetTarget();
        if (target != null || !searches || Time.now < _nextTargetCheckTime)
            return target;
        _nextTargetCheckTime = Time.now + SearchPause;
        return target = LevelInfo.Instance?.findClosestPriorityAdjusted(transform.position, HealthType.TYPE_FRIENDLY);
    }

    /// <summary>Whether the target is neither too near nor too far, and the way to it is free.</summary>
    protected bool IsInReach(float nearest, float farthest)
    {
        if (target == null)
            return false;
        float distance = Vector3.DistanceSquared(transform.position, target.transform.position);
        nearest += _selfColliderRadius;
        farthest += _selfColliderRadius;
        return distance < farthest * farthest && distance >= nearest * nearest && SeesTarget(farthest);
    }

    protected bool SeesTarget(float farthest) => target.IsAlive() && _attackHandler!.IsObjectInLineOfSight(target, farthest);

    protected Vector3 wayToTarget => Ways.Of((target!.transform.position - transform.position) with { Y = 0 });

    /// <summary>
    /// Moves along the ground. False if something stands in the way; it is then as near to that as one can walk.
    /// It stops short of whom it meets, and shoves nobody along.
    /// </summary>
    /// <param name="met">Who stands before it and isn't of its own side.</param>
    protected bool Rush(Vector3 step, out HealthHandler? met)
    {
        var place = transform.position;
        met = null;
        foreach (var info in LevelInfo.Instance?.getAliveObjectsInArea(place + step, _selfColliderRadius + Contact, _enemiesInRangeList) ?? [])
        {
            if (info.healthHandler!.type == _healthHandler.type || Vector3.Dot(info.obj.transform.position - place, step) < 0)
                continue;
            met = info.healthHandler;
            return true;
        }
        bool isBlocked = Navigation.Raycast(place, place + step, out var end);
        transform.position = end with { Y = place.Y };
        return !isBlocked;
    }
}
