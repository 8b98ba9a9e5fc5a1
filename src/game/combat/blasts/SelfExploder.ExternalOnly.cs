using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>Options that only external code sets, and the code that they need.</summary>
public partial class SelfExploder
{
    [ExternalOnly] public bool explodeOnDeath, explodeOnCollision;
    [ExternalOnly] public bool damageScalesWithDifficulty, dpsScalesWithDifficulty;

    /// <summary>Damage a second by the status effect.</summary>
    [ExternalOnly] public float dpsBase;

    /// <summary>Cards whose values replace the damage, and that of the status effect.</summary>
    [ExternalOnly] public Skill? weaponDamageSkill, effectDamageSkill;

    public float getEffectDps() => effectDamageSkill.Stat(SkillUpgradeType.StatusEffectDpsIncreaseUpgrade)
        ?? dpsBase * (dpsScalesWithDifficulty ? game.getDamageDifficultyMultiplier() : 1);

    private float? extraDamage => weaponDamageSkill.Stat(SkillUpgradeType.WeaponDamage);

    private float extraDamageFactor => damageScalesWithDifficulty ? game.getDamageDifficultyMultiplier() : 1;

    private bool hasExtraTrigger => explodeOnDeath && _healthHandler?.isDead() == true;
}
