namespace Grimsquad.Combat;

/// <summary>The display of the player's aim.</summary>
public sealed partial class PlayerController
{
    public AimIndicatorSkill? AimIndicatorSkill;

    /// <summary>The indicators of the player's gun and blade.</summary>
    private AimIndicator? _gunAimIndicator, _bladeAimIndicator;

    /// <param name="angle">Heading of the aim in degrees.</param>
    /// <param name="range">Length of the aim line, if it isn't the weapon's range.</param>
    public void SetAiming(bool state, float angle, float distance, bool canShoot, float? range = null)
    {
        _character?.SetAiming(state, angle, distance);
        bool isMelee = _attackHandler?.getSpecs() is { isMeleeAttack: true };
        (isMelee ? _gunAimIndicator : _bladeAimIndicator)?.Hide();
        if ((isMelee ? _bladeAimIndicator : _gunAimIndicator) is not { } shown)
            return;
        if (!state || _attackHandler?.getSpecs() is not { } weapon)
        {
            shown.Hide();
            return;
        }
        shown.SetWeaponRange(range ?? weapon.range);
        shown.SetCanShoot(canShoot);
        shown.SetDistance(distance);
        shown.Show();
    }

    /// <summary>Shows where a piece of gear will land while it is aimed.</summary>
    /// <param name="x">On the map, in lengths of the gear's reach, as is y.</param>
    /// <param name="effectRadius">Radius in metres of its blast; 0 if there is none.</param>
    public void SetSkillAiming(bool state, float x, float y, float placementRange, bool canShoot, float effectRadius = 0,
        Func<SceneObject, Vector3, ThrowArc?>? foresee = null)
    {
        if (!state)
        {
            AimIndicatorSkill?.Hide();
            return;
        }
        if (AimIndicatorSkill == null)
            return;
        AimIndicatorSkill.SetWeaponRange(placementRange);
        AimIndicatorSkill.SetCanShoot(canShoot);
        AimIndicatorSkill.blastRadius = effectRadius;
        AimIndicatorSkill.foresee = foresee;
        AimIndicatorSkill.SetDirection(new Vector3(x, y, 0));
        AimIndicatorSkill.Show();
    }

    private AimIndicator? AddAimIndicator(string what, WeaponSpecs weapon)
    {
        string path = weapon.aimIndicatorPrefabPath;
        var indicator = path.Length > 3 ? Resources.Load<Template>(path)?.Create(parent: sceneObject).Get<AimIndicator>() : null;
        if (indicator == null)
            Debug.LogError($"AimIndicator for {what} not Instantiated for Weapon {weapon.id}, WeaponSpecs PrefabPath used: '{path}'",
                sceneObject);
        return indicator;
    }
}
