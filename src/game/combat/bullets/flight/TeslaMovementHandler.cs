namespace Grimsquad.Combat;

/// <summary>Holds a beam on its aim: there is no flight.</summary>
public sealed class TeslaMovementHandler : AimedMovementHandler, IResetable
{
    private const int MostForks = 5;

    /// <summary>The child that is the beam.</summary>
    public SceneObject mainBeam = null!;

    public override bool hasReachedTarget() => false;
    public override float getTimeToTarget() => 0;

    /// <summary>The beam lies ahead again.</summary>
    public void reset() => mainBeam.transform.localRotation = Quaternion.Identity;

    protected override void Start()
    {
        base.Start();
        mainBeam.Get<TeslaBeamHandler>()!.setBeamParams(Get<BulletHandler>()!.damage, WeaponConfig.getSpecs(WeaponIds.BLACK_MALE_GUN)!.radius, MostForks);
    }
}
