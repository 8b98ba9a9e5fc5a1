using Grimsquad.Combat;

namespace Grimsquad.Progression;

/// <summary>How characters compare, and how they join.</summary>
public sealed partial class Skill
{
    /// <summary>The last upgrades of all but common cards take months, and matter least.</summary>
    public const int MasterySteps = 3;

    /// <summary>The level from which on only mastery is left to reach; common cards have none.</summary>
    public int masteryFrom => UpgradePrices == RarityIds.COMMON ? Levels - 1 : Levels - 1 - MasterySteps;

    /// <summary>The mastery reached so far; none while there are other things to learn, or nothing more, or if the last levels are like any.</summary>
    public int? mastery => null;

    /// <summary>What a character's gun does to one enemy in a second of fire.</summary>
    public float GetDamagePerSecond(int level) => GetSkillValue(SkillUpgradeType.WeaponDamage, level) * hitsPerSecond;

    /// <summary>Of a character's gun; 1 for gear.</summary>
    public float hitsPerSecond => WeaponConfig.getSpecs(CharacterWeaponId) is { nrOfBullets: > 0 } gun ? gun.hitsPerSecond : 1;

    /// <summary>How much tougher a character is at a level than at the first. At equal growth characters are equals, whatever their levels are called.</summary>
    public float GetGrowth(int level) => GetSkillValue(SkillUpgradeType.IncreasedHealthUpgrade, level) / GetSkillValue(SkillUpgradeType.IncreasedHealthUpgrade, 0);

    /// <summary>
    /// Makes it the player's. If newcomers keep up, a character has learnt as much on his own as the best of the squad, so that he can
    /// lead at once; but something is always left for the player to teach him.
    /// </summary>
    public void Join()
    {
        var game = GameData.Instance;
        if (game.GetBoughtSkillsIds().Contains(Id))
            return;
        var squad = All.Values.Where(other => other != this && other.Category == SkillCategory.CharacterSkill && !other.IsLocked());
        float best = squad.Select(static other => other.GetGrowth(other.level)).DefaultIfEmpty(1).Max();
        game.AddBoughtSkillId(Id);
        if (Category != SkillCategory.CharacterSkill || !SWRVE.GetResourceAttribute("Cards", "NewcomersKeepUp", false))
            return;
        int learnt = level;
        while (learnt < masteryFrom - 1 && GetGrowth(learnt + 1) <= best)
            learnt++;
        if (learnt > level)
            game.increaseSkillLevel(Id, learnt - level);
    }
}
