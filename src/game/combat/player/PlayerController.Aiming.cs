namespace Grimsquad.Combat;

/// <summary>What is shown of the player's aim.</summary>
public sealed partial class PlayerController
{
    /// <summary>Shown while gear is aimed.</summary>
    public AimIndicator? AimIndicatorSkill;

    /// <summary>Those of the weapons that he has brought.</summary>
    private AimIndicator? gunAimIndicator, bladeAimIndicator;

    /// <param name="angle">The heading of the aim.</param>
    public void SetAiming(bool state, float angle, float distance, bool canShoot)
    {
        _character?.SetAiming(state, angle, distance);
        bool isMelee = WeaponSwitchHandler.IsMeleeWeaponEquiped();
        (isMelee ? gunAimIndicator : bladeAimIndicator)?.Hide();
        if ((isMelee ? bladeAimIndicator : gunAimIndicator) is not { } shown)
            return;
        if (!state || _attackHandler?.GetSpecs() is not { } weapon)
        {
            shown.Hide();
            return;
        }
        shown.SetWeaponRange(weapon.range);
        shown.SetCanShoot(canShoot);
        shown.SetDistance(distance);
        shown.Show();
    }

    /// <summary>Aims a piece of gear. By the setting <c>Gear.ThrowersLookThere</c>, he looks where it will go.</summary>
    /// <param name="x">On the map, in lengths of the reach; so is y.</param>
    public void SetSkillAiming(bool state, float x, float y, float placementRange, bool canShoot)
    {
        if (!state)
        {
            AimIndicatorSkill?.Hide();
            return;
        }
        var way = new Vector3(x, 0, y) * placementRange;
        if (AimIndicatorSkill == null)
            return;
        AimIndicatorSkill.SetWeaponRange(placementRange);
        AimIndicatorSkill.SetCanShoot(canShoot);
        AimIndicatorSkill.SetDirection(new Vector3(x, y, 0));
        AimIndicatorSkill.Show();
    }

    private AimIndicator? AddAimIndicator(string what, WeaponSpecs weapon)
    {
        string path = weapon.aimIndicatorPrefabPath;
        var indicator = path.Length > 3 ? Resources.Load<Template>(path)?.Create(parent: sceneObject).Get<AimIndicator>() : null;
        if (indicator == null)
            Debug.LogError($"AimIndicator for {what} not Instantiated for Weapon {weapon.id}, WeaponSpecs PrefabPath used: '{path}'", sceneObject);
        return indicator;
    }
}
