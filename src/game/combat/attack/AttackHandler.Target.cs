namespace Grimsquad.Combat;

/// <summary>The target: how it is found, whether it is in reach, and how the weapon turns to it.</summary>
public abstract partial class AttackHandler
{
    /// <summary>The part that turns to the target and must face it before an attack, such as a turret's head.</summary>
    public Transform? rotatedTransform;
    public bool keepRotated;

    /// <summary>Turning speed in degrees a second; below 0 it turns at once.</summary>
    public float maxAngleDelta;

    private protected AttackTarget? _targetAttackTarget;
    private protected HealthHandler? _targetHealthHandler;
    private protected float _attackTargetColliderRadius, _selfColliderRadius;

    /// <summary>Degrees between its direction and its target; -1 if it hasn't tried to attack in this frame.</summary>
    private protected float _currentAttackAngle;

    private SceneObject? _attackTarget;
    private Vector3 _localForward;
    private bool _isAutoAim;

    public virtual void setTarget(SceneObject? target)
    {
        _attackTarget = target;
        if (target != null)
        {
            _attackTargetColliderRadius = RadiusOf(target.Get<Collider>());
            _targetAttackTarget = target.Get<AttackTarget>();
            _targetHealthHandler = target.Get<HealthHandler>();
        }
        if (rotatedTransform != null)
            _localForward = rotatedTransform.forward;
    }

    public virtual SceneObject? getTarget() => _attackTarget.IsAlive() ? _attackTarget : null;

    internal bool hasLivingTarget => getTarget() != null && _targetHealthHandler?.isDead() == false;

    public void setClosestTarget() => setTarget(getClosestTarget());

    /// <summary>The best enemy within range and sight, or else something breakable.</summary>
    public SceneObject? getClosestTarget() => FindTarget(HealthType.TYPE_HOSTILE) ?? FindTarget(HealthType.TYPE_NEUTRAL);

    private SceneObject? FindTarget(HealthType side) => _collider == null ? null
        : LevelInfo.Instance?.findClosestPriorityAdjusted(_collider.bounds.center, true, side, searchRange);

    /// <summary>Range in which it looks for targets itself, in metres.</summary>
    internal virtual float searchRange => getRange();

    public virtual bool isInAttackRange() => getTarget() is { } target
        && Vector3.Distance(transform.position, target.transform.position) < getRange() + _attackTargetColliderRadius + _selfColliderRadius;

    /// <summary>Whether the weapon chooses its targets itself.</summary>
    public void SetIsAutoAim(bool isAutoAim) => _isAutoAim = isAutoAim;
    public bool GetIsAutoAim() => _isAutoAim;

    public bool isZeroPriority() => _targetAttackTarget is not { defaultPriority: not 0 };

    private void ForgetLostTarget()
    {
        if (_attackTarget != null
            && (!_attackTarget.IsAlive() || !_attackTarget.activeInHierarchy || _targetHealthHandler?.isDead() == true))
            setTarget(null);
    }

    /// <summary>The part that has to face the target; null if it can attack in all directions.</summary>
    private protected virtual Transform? facingPart => rotatedTransform;

    private float MeasureAngle() => getTarget() is { } target && facingPart is { } part
        ? MathF.Abs(Headings.Between(Headings.Of(target.transform.position - part.position), part.heading)) : 0;

    protected override void LateUpdate()
    {
        if (rotatedTransform == null || getTarget() is not { } target || !(isAttacking() || keepRotated))
            return;
        var way = target.transform.position - rotatedTransform.position;
        if (way == Vector3.Zero)
            return;
        way = Vector3.Normalize(way);
        _localForward = maxAngleDelta < 0 ? way : Ways.Turn(_localForward, way, Time.delta * maxAngleDelta * Headings.DegreesToRadians);
        rotatedTransform.forward = _localForward;
    }

    private protected static float RadiusOf(Collider? collider) => (collider?.bounds.size.X ?? 0) / 2;
}
