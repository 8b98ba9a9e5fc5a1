namespace Grimsquad.Combat;

/// <summary>
/// A hit on its whole way: a bullet carries it from the muzzle to the victim, and it says how the kill is counted.
/// </summary>
/// <param name="damage">A negative value heals.</param>
public readonly record struct Hit(float damage, DamageType type = DamageType.TYPE_DEFAULT)
{
    /// <summary>The attacker. There is none if nobody is to blame, or if the attacker has been destroyed since.</summary>
    public SceneObject? from { get => field.IsAlive() ? field : null; init; }

    public Means means { get; init; } = type == DamageType.TYPE_POISON ? Means.Poison : Means.Blow;

    /// <summary>Throws the body if the hit is fatal.</summary>
    public Vector3 push { get; init; }

    /// <summary>The player's or a squad-mate's weapon. All other hits have none.</summary>
    public WeaponIds weapon { get; init; } = WeaponIds.NOT_SET;

    public bool isFromGear { get; init; }

    /// <summary>Id of the gear or the status effect. Weapons have none.</summary>
    public string source { get; init; } = "";

    /// <summary>
    /// The name under which a kill is counted: that of the gear's card, or else that of the leader's own gun, whatever <see cref="weapon"/>
    /// has killed.
    /// </summary>
    public string credit => !isFromGear ? leadersGun.GetName()
        : source != "" ? source : from?.Get<AttackIdentifier>()?.AttackSkillId.Id ?? "";

    /// <summary>The weapon as which a kill is counted. Frost and splinters name none, so they count as the leader's own gun.</summary>
    public WeaponIds countedWeapon => weapon == WeaponIds.NOT_SET && !isFromGear ? leadersGun.id : weapon;

    private static WeaponSpecs leadersGun => GameData.Instance.getActiveWeapon();

    public static Hit Heal(float amount) => new(-amount, DamageType.TYPE_HEAL);

    /// <summary>Whether somebody struck with their own weapon, not with gear.</summary>
    public bool IsByWeaponOf(SceneObject? attacker) => attacker != null && from == attacker && !isFromGear;
}
