namespace Grimsquad.Combat;

/// <summary>The model of a soldier's gun, and the parts of it that the gun needs.</summary>
internal sealed class GunModel
{
    public readonly SceneObject sceneObject;
    public readonly Transform? muzzle, machineGunRotator;

    /// <summary>Throws out cartridge cases.</summary>
    public readonly ParticleEmitter? shellEmmiter;
    private readonly WeaponTremble? _tremble;

    public GunModel(WeaponSpecs gun, SceneObject hand)
    {
        sceneObject = gun.model!.Create(parent: hand);
        muzzle = sceneObject.transform.FindDeepChild("BulletSpawnPoint");
        machineGunRotator = sceneObject.transform.FindDeepChild("Rotator");
        shellEmmiter = sceneObject.transform.FindDeepChild("ShellEmmiter")?.sceneObject.Get<ParticleEmitter>();
        _tremble = sceneObject.Get<WeaponTremble>();
    }

    public bool isFiring { set => _tremble?.isFiring = value; }
}
