namespace Grimsquad.Combat;

/// <summary>What is shown of the player's aim.</summary>
public sealed partial class PlayerController
{
    /// <summary>For the gun, the blade, and gear.</summary>
    public AimIndicator? gunAimIndicator, bladeAimIndicator, skillAimIndicator;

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

    /// <summary>Aims a piece of gear; he looks where it will go.</summary>
    /// <param name="x">On the map, in lengths of the reach; so is y.</param>
    public void SetSkillAiming(bool state, float x, float y, float placementRange, bool canShoot)
    {
        if (!state)
        {
            skillAimIndicator?.Hide();
            return;
        }
        var way = new Vector3(x, 0, y) * placementRange;
        if (way != Vector3.Zero)
            _character?.SetAiming(true, Headings.Of(way), way.Length() / TargetAimJoystickHandler.Reach);
        if (skillAimIndicator == null)
            return;
        skillAimIndicator.SetWeaponRange(placementRange);
        skillAimIndicator.SetCanShoot(canShoot);
        skillAimIndicator.SetDirection(new Vector3(x, y, 0));
        skillAimIndicator.Show();
    }
}
