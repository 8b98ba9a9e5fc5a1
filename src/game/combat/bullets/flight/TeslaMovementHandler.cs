namespace Grimsquad.Combat;

/// <summary>Holds a beam on its aim: there is no flight.</summary>
public sealed class TeslaMovementHandler : MovementHandler, IResetable
{
    private const int MostForks = 5;

    /// <summary>Takes a target's place once, and doesn't follow it.</summary>
    public bool preventTargetLock;
    public SceneObject? target;

    /// <summary>The child that is the beam.</summary>
    public SceneObject mainBeam = null!;

    private Collider? _targetCollider;

    public override void setTarget(SceneObject? newTarget)
    {
        target = newTarget;
        _targetCollider = newTarget?.Get<Collider>();
        if (newTarget == null)
            return;
        setTarget(_targetCollider?.bounds.center ?? newTarget.transform.position);
        if (preventTargetLock)
            (target, _targetCollider) = (null, null);
    }

    public override void setTarget(Vector3 point) => movementVector = point;
    public override bool hasReachedTarget() => false;
    public override float getTimeToTarget() => 0;

    public override Vector3 getDirectionVector() =>
        _targetCollider.IsAlive() ? Ways.To(transform.position, _targetCollider.bounds.center) : base.getDirectionVector();

    /// <summary>The beam lies ahead again.</summary>
    public void reset() => mainBeam.transform.localRotation = Quaternion.Identity;

    protected override void Start()
    {
        if (target.IsAlive())
            setTarget(target);
        mainBeam.Get<TeslaBeamHandler>()!.setBeamParams(Get<BulletHandler>()!.damage, WeaponConfig.getSpecs(WeaponIds.BLACK_MALE_GUN)!.radius, MostForks);
    }
}
