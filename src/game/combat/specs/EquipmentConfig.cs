using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>The record of a piece of gear. Its card holds its strength.</summary>
public sealed class EquipmentSpecs : IListItem<EquipmentIds>
{
    public float Duration, ActivationDelay;
    public Skill Skill = null!;
    public int NumberOfUses = 1;
    public bool Aimable, ThrowableFromTo, CanBePlacedAtPlayerPosition = true, FindsClosestEnemyOnAutoAim;
    public float SkillPlacementRange = 10;

    /// <summary>Radius in metres within which it acts where it lands, unless its card says it; 0 if it has none.</summary>
    public float EffectRadius;

    public float GetEffectRadius() => Skill.HasUpgradeType(SkillUpgradeType.RadiusIncreaseUpgrade)
        ? Skill.GetSkillValue(SkillUpgradeType.RadiusIncreaseUpgrade) : EffectRadius;

    public float GetCooldown() => Cheats.cooldownCheat ? 1 : Skill.GetSkillValue(SkillUpgradeType.CooldownUpgrade);
}

public sealed class EquipmentConfig : ListConfig<EquipmentSpecs, EquipmentIds>;
