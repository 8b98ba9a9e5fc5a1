namespace Grimsquad.Combat;

/// <summary>How an enemy hurts somebody. All but blows can come from far away, or from an enemy who is already dead.</summary>
public enum Means { Blow, Missile, Bomb, Fire, Poison }

/// <summary>
/// A hit on its whole way: a bullet carries it from the muzzle to the victim, and it says how the kill is counted.
/// </summary>
/// <param name="damage">A negative value heals.</param>
public readonly record struct Hit(float damage, DamageType type = DamageType.TYPE_DEFAULT)
{
    /// <summary>
    /// The attacker; null if nobody is to blame, or if the attacker has been destroyed since. After a hit without an attacker, unless it
    /// was a blast, an enemy stops chasing its target.
    /// </summary>
    public SceneObject? from { get => field.IsAlive() ? field : null; init; }

    public Means means { get; init; } = type switch
    {
        DamageType.TYPE_FIRE => Means.Fire,
        DamageType.TYPE_POISON => Means.Poison,
        _ => Means.Blow,
    };

    /// <summary>Throws the body if the hit is fatal, as <see cref="AddExplosionForce.GetPush"/> says.</summary>
    public Vector3 push { get; init; }

    public bool isFromGear { get; init; }

    /// <summary>True if it kills whatever protects the victim, even a giant.</summary>
    public bool isDeadly { get; init; }

    /// <summary>Id of the gear or the status effect. Weapons have none.</summary>
    public string source { get; init; } = "";

    /// <summary>Whether a frozen victim suffers it from the cold. Its numbers have another colour.</summary>
    public bool isFrost => source == FrozenSource;

    // A kill is counted for the gear's card, or else for the leader's gun, also if a squad-mate or an enemy has struck

    /// <summary>The gun or blade; none for gear. Hits that name none, such as frost and splinters, count as the leader's own gun.</summary>
    public WeaponIds weapon
    {
        get => field == WeaponIds.NOT_SET && !isFromGear ? leadersGun.id : field;
        init;
    } = WeaponIds.NOT_SET;

    /// <summary>The name of the gear's card, or else that of the leader's own gun, also if another weapon has killed.</summary>
    public string credit => !isFromGear ? leadersGun.GetName()
        : source != "" ? source : from?.Get<AttackIdentifier>()?.AttackSkillId.Id ?? "";

    private static WeaponSpecs leadersGun => GameData.Instance.getActiveWeapon();

    /// <summary>The source of hits by frost.</summary>
    public const string FrozenSource = "STATUS_EFFECT_FROZEN";

    public static Hit Heal(float amount) => new(-amount, DamageType.TYPE_HEAL);

    /// <summary>Whether somebody struck with their own weapon, not with gear.</summary>
    public bool IsByWeaponOf(SceneObject? attacker) => attacker != null && from == attacker && !isFromGear;
}
