using Grimsquad.Missions;

namespace Grimsquad.Combat;

/// <summary>Puts another weapon into somebody's hands.</summary>
public sealed class EquipWeapon : Activatable
{
    private static readonly Vector3[] WithOwner = [Vector3.Zero];

    public WeaponIds weaponId;

    /// <summary>Without one, the player.</summary>
    public SceneObject? target;

    public override Vector3[] getSpawnPosition(Vector3 spawnPosition, Vector3 manualTargetPosition) => WithOwner;

    public override void activate(float end)
    {
        base.activate(end);
        changeTargetWeapon(weaponId);
    }

    public override void deactivate() => changeTargetWeapon(WeaponIds.ASSAULT_RIFLE);

    public void changeTargetWeapon(WeaponIds id)
    {
        target = target.IsAlive() ? target : LevelController.Instance!.player!;
        if (target.Get<ShootingHandler>() is { } gun && WeaponConfig.getSpecs(id) is { } weapon)
            gun.equipWeapon(weapon);
        else
            Debug.LogWarning($"No ShootingHandler set for {target}");
        sceneObject.SetActive(false);
    }
}
