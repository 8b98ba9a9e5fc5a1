using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>The weapon's record, and the damage that it does in these hands.</summary>
public abstract partial class AttackHandler
{
    public WeaponIds weaponId = WeaponIds.ASSAULT_RIFLE;

    /// <summary>Factor on all damage.</summary>
    public float damageBase;
    public bool damageScalesWithDifficulty;

    /// <summary>Card whose damage replaces the weapon's.</summary>
    public Skill? damageIncreaseSkill;

    private protected WeaponSpecs? _specs;

    public float dmgModifier { get; private set; }

    public virtual void equipWeapon(WeaponSpecs specs)
    {
        weaponId = specs.id;
        _specs = specs;
    }

    /// <summary>The equipped weapon's record, or that of the weapon that will be equipped first.</summary>
    public WeaponSpecs? getSpecs() => _specs ?? WeaponConfig.getSpecs(weaponId);

    /// <summary>The equipped weapon's record; null if none is equipped yet.</summary>
    public WeaponSpecs? GetSpecs() => _specs;

    public virtual float getRange() => getSpecs()!.range;

    /// <summary>Changes the range in the record itself, so for everybody who shares it.</summary>
    public void setRange(float range) => getSpecs()!.range = range;

    public void initDamageModifier()
    {
        bool isHarder = damageScalesWithDifficulty && GameData.Instance.run.kind.hasCampaignBalance;
        dmgModifier = damageBase * (isHarder ? GameData.Instance.getDamageDifficultyMultiplier() : 1);
    }

    /// <summary>Damage of one hit, without the attacker's own factors.</summary>
    public float getDamage()
    {
        var specs = getSpecs()!;
        float damage = damageIncreaseSkill == null ? specs.damage
            : GameData.Instance.cards.ValueOf(damageIncreaseSkill.Id, 0, SkillUpgradeType.DamageIncreaseUpgrade);
        return damage * specs.damageMultiplier;
    }
}
