using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Devtools;

/// <summary>
/// Spends on paper what a player has earned, as most would: claims ranks, opens chests, then buys upgrades, first for cards in use.
/// </summary>
internal static class PaperShopping
{
    private static GameData game => GameData.Instance;

    public static void Spend()
    {
        while (RankLadder.hasUnclaimed)
        {
            foreach (var chest in RankLadder.ClaimNext())
                ChestHaul.Grant(chest);
        }
        OpenChests();
        while (NextUpgrade() is { } card)
            card.Upgrade();
    }

    /// <summary>Opens the chests that stars have earned, and free chests that are ready.</summary>
    private static void OpenChests()
    {
        while (ChapterChestRewardUIHandler.canChestBeClaimed)
        {
            int claimed = game.Player.ClaimedCampaignChestsAmount;
            var ladder = game.getCampaign().ChestRewards;
            ChestHaul.Grant(ladder[Math.Min(claimed, ladder.Count - 1)].ChestReward);
            game.EditPlayer().ClaimedCampaignChestsAmount = claimed + 1;
        }
        for (int slot = 0; slot < FreeChests.Count; slot++)
        {
            if (!FreeChests.IsReady(slot))
                continue;
            FreeChests.Take(slot);
            ChestHaul.Grant(Chests.FreeChest);
        }
    }

    /// <summary>The next upgrade to buy. Cards in use come first, however expensive: all others wait until those are done.</summary>
    private static Skill? NextUpgrade()
    {
        Skill? best = null;
        foreach (var card in Skill.All.Values)
        {
            if (card.IsLocked() || !card.CanSkillBeUpgraded())
                continue;
            if (best == null || Rank(card) < Rank(best) || Rank(card) == Rank(best) && card.upgradePrice.amount < best.upgradePrice.amount)
                best = card;
        }
        return best?.upgradePrice.canBePaid == true ? best : null;
    }

    private static int Rank(Skill card) => card == game.loadout.character ? 0 : game.loadout.Uses(card) ? 1 : 2;
}
