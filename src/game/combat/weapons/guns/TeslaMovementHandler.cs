namespace Grimsquad.Combat;

/// <summary>Keeps a beam pointed at its aim, without a flight.</summary>
public sealed class TeslaMovementHandler : AimedMovementHandler, IResetable
{
    private const int MostForks = 5;

    /// <summary>The child object with the beam.</summary>
    public SceneObject mainBeam = null!;

    public override bool hasReachedTarget() => false;
    public override float getTimeToTarget() => 0;

    /// <summary>Points the beam ahead again.</summary>
    public void reset() => mainBeam.transform.localRotation = Quaternion.Identity;

    protected override void Start()
    {
        base.Start();
        mainBeam.Get<TeslaBeamHandler>()!.setBeamParams(Get<BulletHandler>()!.hit.damage,
            WeaponConfig.getSpecs(WeaponIds.BLACK_MALE_GUN)!.radius, MostForks);
    }
}
