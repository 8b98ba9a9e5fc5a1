namespace Grimsquad.Combat;

/// <summary>
/// Puts another weapon into somebody's hands. The player gets his own back when it is spent; anybody else gets an
/// assault rifle when it is taken away.
/// </summary>
public sealed class EquipWeapon : Activatable
{
    private static readonly Vector3[] WithOwner = [Vector3.Zero];

    public WeaponIds weaponId;

    /// <summary>Ids of the weapon's name, which stands beside its ammunition, and of the text that introduces it.</summary>
    public string title = "", message = "";

    /// <summary>Who gets the weapon; the player if this is null.</summary>
    public SceneObject? target;

    public override Vector3[] getSpawnPosition(Vector3 spawnPosition, Vector3 manualTargetPosition) => WithOwner;

    public override void activate(float end)
    {
        base.activate(end);
        changeTargetWeapon(weaponId);
        target!.Get<AmmoHandler>()?.MarkAsFound(Localizer.text(title), deactivate);
        FoundGear.Explain(target, Localizer.text(message), () => target.Get<AmmoHandler>() is not { isFound: false });
    }

    public override void deactivate()
    {
        var soldier = target.IsAlive() ? target.Get<PlayerShootingHandler>() : null;
        soldier?.ThrowAway();
        changeTargetWeapon(!target.IsAlive() || soldier != null ? GameData.Instance.getActiveWeapon().id : WeaponIds.ASSAULT_RIFLE);
    }

    public void changeTargetWeapon(WeaponIds id)
    {
        target = target.IsAlive() ? target : Fight.leader!;
        if (target.Get<ShootingHandler>() is { } gun && WeaponConfig.getSpecs(id) is { } weapon)
            gun.equipWeapon(weapon);
        else
            Debug.LogWarning($"No ShootingHandler set for {target}");
        if (sceneObject.IsAlive())
            sceneObject.SetActive(false);
    }

    /// <summary>Creates the weapon's pool with the mission, not when the weapon is picked up.</summary>
    protected override void Start()
    {
        if (WeaponConfig.getSpecs(weaponId) is { } weapon)
            WeaponConfig.PreparePool(weapon);
        Get<CollectHandler>()?.AddOnCollectCallback(() => activate(-1));
    }
}
