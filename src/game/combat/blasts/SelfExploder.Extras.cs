using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>Extras that a template can give to an explosive. No explosive of the game has one of them.</summary>
public partial class SelfExploder
{
    public bool explodeOnDeath, explodeOnCollision;
    public bool damageScalesWithDifficulty, dpsScalesWithDifficulty;

    /// <summary>Damage a second by the status effect.</summary>
    public float dpsBase;

    /// <summary>Cards whose values replace the damage, and that of the status effect.</summary>
    public Skill? weaponDamageSkill, effectDamageSkill;

    public float getEffectDps() => effectDamageSkill.Stat(SkillUpgradeType.StatusEffectDpsIncreaseUpgrade)
        ?? dpsBase * (dpsScalesWithDifficulty ? game.getDamageDifficultyMultiplier() : 1);

    private float? extraDamage => weaponDamageSkill.Stat(SkillUpgradeType.WeaponDamage);

    private float extraDamageFactor => damageScalesWithDifficulty ? game.getDamageDifficultyMultiplier() : 1;

    private bool hasExtraTrigger => explodeOnDeath && _healthHandler?.isDead() == true;
}
