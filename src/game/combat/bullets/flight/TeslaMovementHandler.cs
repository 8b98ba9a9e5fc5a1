namespace Grimsquad.Combat;

/// <summary>Holds a beam on its aim: there is no flight.</summary>
public sealed class TeslaMovementHandler : MovementHandler
{
    private const int MostForks = 5;

    /// <summary>The child that is the beam.</summary>
    public SceneObject mainBeam = null!;

    private Collider? _targetCollider;

    public override void setTarget(SceneObject? target)
    {
        _targetCollider = target?.Get<Collider>();
        if (target != null)
            setTarget(_targetCollider?.bounds.center ?? target.transform.position);
    }

    public override void setTarget(Vector3 point) => movementVector = point;
    public override bool hasReachedTarget() => false;
    public override float getTimeToTarget() => 0;

    public override Vector3 getDirectionVector() =>
        _targetCollider.IsAlive() ? Ways.To(transform.position, _targetCollider.bounds.center) : base.getDirectionVector();

    protected override void Start() => mainBeam.Get<TeslaBeamHandler>()!.setBeamParams(
        Get<BulletHandler>()!.damage, WeaponConfig.getSpecs(WeaponIds.BLACK_MALE_GUN)!.radius, MostForks);
}
