namespace Grimsquad.Combat;

/// <summary>What a weapon attacks: somebody, something breakable, or only a place.</summary>
internal sealed class WeaponTarget
{
    private SceneObject? _attackTarget;
    private Vector3? _attackTargetPosition;
    private Collider? _targetCollider;

    // Without a target, these describe the last one, because the reach of a blow still includes its radius.
    private float _attackTargetColliderRadius;
    private AttackTarget? _targetAttackTarget;
    private HealthHandler? _targetHealthHandler;

    public SceneObject? current => _attackTarget.IsAlive() ? _attackTarget : null;

    /// <summary>The place that a gun shoots at without a target.</summary>
    public Vector3? place { get => _attackTargetPosition; set => _attackTargetPosition = value; }
    public Collider? collider => _targetCollider;
    public float radius => _attackTargetColliderRadius;
    public AttackTarget? priority => _targetAttackTarget;
    public HealthHandler? health => _targetHealthHandler;

    public bool isLiving => current != null && health?.isDead() == false;

    /// <summary>Whether there was a target that has gone or died since.</summary>
    public bool isLost => _attackTarget != null
        && (!_attackTarget.IsAlive() || !_attackTarget.activeInHierarchy || health?.isDead() == true);

    public void Set(SceneObject? target)
    {
        (_attackTarget, _attackTargetPosition, _targetCollider) = (target, null, target?.Get<Collider>());
        if (target == null)
            return;
        _attackTargetColliderRadius = RadiusOf(_targetCollider);
        _targetAttackTarget = target.Get<AttackTarget>();
        _targetHealthHandler = target.Get<HealthHandler>();
    }

    public static float RadiusOf(Collider? collider) => (collider?.bounds.size.X ?? 0) / 2;
}
