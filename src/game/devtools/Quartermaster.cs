using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Devtools;

/// <summary>Spends what a player has earned as most would: claims the ranks, and then upgrades, first what is in use.</summary>
public static class Quartermaster
{
    public static void Spend()
    {
        while (RankLadder.hasUnclaimed)
        {
            if (RankLadder.ClaimNext() is PlayerRewardChest { Chest: var chest })
                ChestHaul.Grant(chest);
        }
        while (NextUpgrade() is { } card)
            card.Upgrade();
    }

    /// <summary>What is in use comes first, however dear: the rest waits until that has all its cards can give.</summary>
    private static Skill? NextUpgrade()
    {
        var game = GameData.Instance;
        Skill? best = null;
        foreach (var card in VantorSkills.SkillsDictionary.Values)
        {
            if (card.IsLocked() || !card.CanSkillBeUpgraded())
                continue;
            if (best == null || Rank(card) < Rank(best) || Rank(card) == Rank(best) && card.upgradePrice < best.upgradePrice)
                best = card;
        }
        return best != null && best.upgradePrice <= game.getCoins() ? best : null;
    }

    private static int Rank(Skill card) => card == GameData.Instance.getSelectedCharacterSkill() ? 0
        : Enum.TryParse<EquipmentIds>(card.Id, out var gear) && GameData.Instance.isSkillActive(gear) >= 0 ? 1 : 2;
}
