namespace Grimsquad.Progression;

/// <summary>Compares characters, and adds new ones to the squad.</summary>
public sealed partial class Skill
{
    /// <summary>The number of last upgrades that cost months and add little. Common cards have none.</summary>
    public const int MasterySteps = 3;

    /// <summary>The level from which only those last upgrades remain.</summary>
    public int masteryFrom => UpgradePrices == RarityIds.COMMON ? Levels - 1 : Levels - 1 - MasterySteps;

    /// <summary>Tells the damage of a character's gun in a second, at a level. The content sets it, as it knows the guns.</summary>
    internal static Func<Skill, int, float> tellDamage { get; set; } = static (card, level) =>
        card.GetSkillValue(SkillUpgradeType.WeaponDamage, level);

    /// <summary>How strong the character is at a level: health times damage in a second.</summary>
    public float GetStrength(int level) => GetSkillValue(SkillUpgradeType.IncreasedHealthUpgrade, level) * tellDamage(this, level);

    /// <summary>The player's level of the card, or the one with which a locked character would join.</summary>
    public int levelInUse => Category == SkillCategory.CharacterSkill && IsLocked() ? FindJoiningLevel() : level;

    /// <summary>Adds the card to the player's.</summary>
    public void Join()
    {
        if (game.Player.boughtSkillsIds.Contains(Id))
            return;
        CatchUp();
        game.cards.Buy(Id);
    }

    /// <summary>Adds the cards of all claimed ranks that the player doesn't own. Older versions gave some of them at other ranks.</summary>
    public static void JoinByClaimedRanks()
    {
        foreach (var card in All.Values)
        {
            if (card.GetRequiredRankNumber() > 0 && !card.IsLocked())
                card.Join();
        }
    }

    /// <summary>Brings a character who joins, or leads a single mission, to the level of the squad.</summary>
    public void CatchUp()
    {
        int missing = Category == SkillCategory.CharacterSkill ? FindJoiningLevel() - level : 0;
        if (missing > 0)
            game.cards.Upgrade(Id, missing);
    }

    /// <summary>
    /// A new character starts at least as strong as the best of the squad, but with one of the upgrades left that don't take months.
    /// </summary>
    private int FindJoiningLevel()
    {
        float best = All.Values.Where(other => other != this && other.Category == SkillCategory.CharacterSkill && !other.IsLocked())
            .Select(static other => other.GetStrength(other.level)).DefaultIfEmpty().Max();
        int learnt = level;
        while (learnt < masteryFrom - 1 && GetStrength(learnt) < best)
            learnt++;
        return learnt;
    }
}
