namespace Grimsquad.Combat;

/// <summary>The model of a soldier's gun, and the parts of it that the gun needs.</summary>
internal sealed class GunModel
{
    public readonly SceneObject sceneObject;
    public readonly Transform? muzzle, barrels;

    /// <summary>Throws out cartridge cases.</summary>
    public readonly ParticleEmitter? cases;
    private readonly WeaponTremble? _tremble;

    public GunModel(WeaponSpecs gun, SceneObject hand)
    {
        sceneObject = gun.model!.Create(parent: hand);
        muzzle = sceneObject.transform.FindDeepChild("BulletSpawnPoint");
        barrels = sceneObject.transform.FindDeepChild("Rotator");
        cases = sceneObject.transform.FindDeepChild("ShellEmmiter")?.sceneObject.Get<ParticleEmitter>();
        _tremble = sceneObject.Get<WeaponTremble>();
    }

    public bool isFiring { set => _tremble?.isFiring = value; }
}
