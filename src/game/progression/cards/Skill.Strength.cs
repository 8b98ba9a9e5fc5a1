namespace Grimsquad.Progression;

/// <summary>Compares characters, and adds new ones to the squad.</summary>
public sealed partial class Skill
{
    /// <summary>The number of last upgrades that cost months and add little. Common cards have none.</summary>
    public const int MasterySteps = 3;

    /// <summary>The level from which only those last upgrades remain.</summary>
    public int masteryFrom => UpgradePrices == RarityIds.COMMON ? Levels - 1 : Levels - 1 - MasterySteps;

    /// <summary>
    /// The character's health compared with its first level. Characters of equal growth are equally strong, whatever their levels.
    /// </summary>
    public float GetGrowth(int level) =>
        GetSkillValue(SkillUpgradeType.IncreasedHealthUpgrade, level) / GetSkillValue(SkillUpgradeType.IncreasedHealthUpgrade, 0);

    /// <summary>
    /// Adds the card to the player's. A new character starts as strong as the best of the squad, but with at least one upgrade left.
    /// Characters of higher ranks are stronger by nature, so those who come ahead of their rank, or have none, start a level below the best
    /// health.
    /// </summary>
    public void Join()
    {
        if (game.Player.boughtSkillsIds.Contains(Id))
            return;
        var squad = All.Values.Where(other => other != this && other.Category == SkillCategory.CharacterSkill && !other.IsLocked());
        bool isEarly = !IsEarnedByRank();
        float best = squad.Select(other => Compare(other, other.level)).DefaultIfEmpty(1).Max();
        game.cards.Buy(Id);
        if (Category != SkillCategory.CharacterSkill)
            return;
        int learnt = level, step = isEarly ? 2 : 1;
        while (learnt < masteryFrom - 1 && Compare(this, learnt + step) <= best)
            learnt++;
        if (learnt > level)
            game.cards.Upgrade(Id, learnt - level);

        float Compare(Skill card, int at) =>
            isEarly ? card.GetSkillValue(SkillUpgradeType.IncreasedHealthUpgrade, at) : card.GetGrowth(at);
    }
}
