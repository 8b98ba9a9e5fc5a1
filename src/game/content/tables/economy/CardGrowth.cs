using Grimsquad.Progression;

namespace Grimsquad.Content;

using static SkillUpgradeType;

/// <summary>
/// How cards grow with their level. Each stat grows by a constant factor from its value at the first card level to the one at the last.
/// Only in the last three upgrades of cards above common, health and damage grow more slowly.
/// </summary>
internal static class CardGrowth
{
    public static SkillUpgrade[] Grow(RarityIds rarity, (SkillUpgradeType stat, float first, float last)[] stats)
    {
        const float LateGrowth = 1.03f;
        int steps = RarityTable.LevelsOf(rarity) - 1;
        return Array.ConvertAll(stats, grown =>
        {
            bool isStrength = grown.stat == IncreasedHealthUpgrade || grown.stat == WeaponDamage || grown.stat == DamageIncreaseUpgrade
                || grown.stat == ArmourIncreaseUpgrade;
            int late = isStrength && rarity != RarityIds.COMMON ? Skill.MasterySteps : 0;
            float growth = MathF.Pow(grown.last / grown.first / MathF.Pow(LateGrowth, late), 1f / (steps - late));
            return new SkillUpgrade(grown.stat,
                [.. Enumerable.Range(0, steps + 1).Select(level => Tidy(grown.stat,
                    grown.first * MathF.Pow(growth, Math.Min(level, steps - late))
                        * MathF.Pow(LateGrowth, Math.Max(0, level - steps + late))))]);
        });
    }

    /// <summary>Rounds a value to the precision that players see.</summary>
    private static float Tidy(SkillUpgradeType stat, float value)
    {
        bool isWhole = value >= 20 || stat == CountIncreaseUpgrade || stat == StrikesIncreaseUpgrade;
        return isWhole ? MathF.Round(value) : MathF.Round(value * 10) / 10;
    }
}
