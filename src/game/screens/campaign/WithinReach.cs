using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Tells what the next mission can bring beyond its own pay. It only promises what a victory is sure to bring, or the mission's stars.
/// </summary>
public static class WithinReach
{
    private static GameData game => GameData.Instance;

    /// <summary>Describes the most valuable thing within reach, or else the next card that a rank brings.</summary>
    public static string Tell(int number)
    {
        var campaign = game.getCampaign();
        string found = FindRank(campaign, number) ?? FindZone(campaign, number) ?? FindStarChest(campaign, number) ?? FindUpgrade(number)
            ?? "";
        return found != "" ? string.Format(Localizer.text("WITHIN_REACH"), found)
            : game.unlocks.Has(Unlock.Ranks) ? RankLadder.TellNext(game.Player.level) : "";
    }

    /// <summary>The next rank's reward, if the mission's objectives give enough experience.</summary>
    private static string? FindRank(GalaxyCampaign campaign, int number)
    {
        if (!game.unlocks.Has(Unlock.Ranks))
            return null;
        float each = ObjectiveKit.BaseExperience * campaign.EasyModeMultipliers.ObjectiveExpMultiplier.Evaluate(number - 1);
        int tasks = campaign.GetMission(number).ObjectivesData.Count(static task => !task.isOptional);
        return game.experience.missing <= each * tasks ? RankLadder.RewardOf(game.Player.level + 1)?.given.GetName() : null;
    }

    /// <summary>The next zone, if this is the last mission before it and the player's rank opens it.</summary>
    private static string? FindZone(GalaxyCampaign campaign, int number)
    {
        int next = campaign.GetMissionChapterNumber(number) + 1;
        return number == game.missionsWon + 1 && campaign.GetChapterFirstPlanetNumber(next) == number + 1
            && !campaign.GetChapter(next).IsLockedByRank() ? string.Format(Localizer.text("ZONE"), next) : null;
    }

    private static string? FindStarChest(GalaxyCampaign campaign, int number)
    {
        int missing = campaign.GetStarsRequired(game.Player.ClaimedCampaignChestsAmount) - game.stars.count;
        int open = Enumerable.Range(0, 3).Count(star => !game.stars.Has(number - 1, star));
        return game.unlocks.Has(Unlock.StarChest) && missing > 0 && missing <= open ? Localizer.text("STAR_CHEST") : null;
    }

    /// <summary>The next level of the leader or his gear, if only the coins of the mission's chest are missing.</summary>
    private static string? FindUpgrade(int number)
    {
        int coins = Chests.MissionChest.RowOfMission(number).CoinsAmount;
        foreach (var card in Skill.All.Values)
        {
            if (game.loadout.Uses(card) && SkillsPanelHandler.IsOpenFor(card) && !card.IsLocked() && card.CanSkillBeUpgraded()
                && card.upgradePrice.missing > 0 && card.upgradePrice.missing <= coins)
                return string.Format(Localizer.text("CARD_RARITY_AND_LEVEL"), card.GetName(), card.levelInUse + 2);
        }
        return null;
    }
}
