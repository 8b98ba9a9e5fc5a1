namespace Grimsquad.Progression;

/// <summary>A stat of a card, with a value for each card level.</summary>
public sealed class SkillUpgrade(SkillUpgradeType upgradeType, params float[] values)
{
    public SkillUpgradeType UpgradeType { get; } = upgradeType;
    public float[] Values = values;

    /// <summary>The value at a level, from 0. Levels beyond the ends use the nearest value.</summary>
    public float GetUpgradeValue(int level) => Values[Math.Clamp(level, 0, Values.Length - 1)];
}
