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

    /// <summary>The player's level of the card, or the one with which a locked character would join.</summary>
    public int levelInUse => Category == SkillCategory.CharacterSkill && IsLocked() ? FindJoiningLevel() : level;

    /// <summary>Adds the card to the player's.</summary>
    public void Join()
    {
        if (game.Player.boughtSkillsIds.Contains(Id))
            return;
        int learnt = Category == SkillCategory.CharacterSkill ? FindJoiningLevel() : level;
        game.cards.Buy(Id);
        if (learnt > level)
            game.cards.Upgrade(Id, learnt - level);
    }

    /// <summary>
    /// A new character starts as strong as the best of the squad, but with at least one upgrade left. Characters of higher ranks are
    /// stronger by nature, so those who come ahead of their rank, or have none, start a level below the best health.
    /// </summary>
    private int FindJoiningLevel()
    {
        var squad = All.Values.Where(other => other != this && other.Category == SkillCategory.CharacterSkill && !other.IsLocked());
        bool isEarly = !IsEarnedByRank();
        float best = squad.Select(other => Compare(other, other.level)).DefaultIfEmpty(1).Max();
        int learnt = level, step = isEarly ? 2 : 1;
        while (learnt < masteryFrom - 1 && Compare(this, learnt + step) <= best)
            learnt++;
        return learnt;

        float Compare(Skill card, int at) =>
            isEarly ? card.GetSkillValue(SkillUpgradeType.IncreasedHealthUpgrade, at) : card.GetGrowth(at);
    }
}
