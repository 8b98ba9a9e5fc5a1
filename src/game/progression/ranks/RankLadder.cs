namespace Grimsquad.Progression;

/// <summary>The endless series of ranks. After the defined ranks, a second table repeats; single ranks have their own rewards.</summary>
public static class RankLadder
{
    private const int CardsInSight = 12;

    private static GameData game => GameData.Instance;

    /// <summary>A section of the series: its first rank, and the first rank of the next section.</summary>
    public readonly record struct RankMatchedSector(int index, int min, int max);

    /// <summary>Whether the player can claim a rank. The first ones wait until the game has opened the ranks.</summary>
    public static bool hasUnclaimed =>
        game.Player.progressionClaimedRankNumber < game.Player.level && game.unlocks.Has(Unlock.Ranks);

    /// <summary>The numbers of reached and claimed ranks and of cards. What the menu offers for ranks changes only with them.</summary>
    public static (int reached, int claimed, int cards) progress =>
        (game.Player.level, game.Player.progressionClaimedRankNumber, game.Player.boughtSkillsIds.Count);

    /// <summary>Finds the first character whom an unclaimed rank brings.</summary>
    public static Skill? FindNewMember()
    {
        for (int rank = game.Player.progressionClaimedRankNumber + 1; rank <= game.Player.level; rank++)
        {
            if (RewardOf(rank)?.given is PlayerRewardSkill { Skill: var card } && card.Category == SkillCategory.CharacterSkill)
                return card;
        }
        return null;
    }

    /// <summary>
    /// The section of a rank. Each section is as long as the defined ranks and starts with the last rank of the previous one.
    /// </summary>
    public static RankMatchedSector MatchSector(int rank)
    {
        int length = game.getVantorLevels().Levels.Count - 1, index = (rank - 1) / length;
        return new RankMatchedSector(index, index * length + 1, (index + 1) * length + 1);
    }

    /// <summary>The reward of a rank. The repeated rewards start again in each section.</summary>
    public static PlayerReward? RewardOf(int rank)
    {
        var defined = game.getVantorLevels().Levels;
        if (rank <= defined.Count)
            return defined[rank - 1].Reward;
        if (game.getVantorLevelsInfiniteOverride().Levels
            .Find(other => other.OverridesInfiniteLevel && other.LevelToOverride == rank) is { } special)
            return special.Reward;
        var endless = game.getVantorLevelsInfinite().Levels;
        return endless[Math.Max(0, rank - MatchSector(rank).min - 1) % endless.Count].Reward;
    }

    /// <summary>
    /// Finds the next card that a player of this rank gets, and its rank. If none is near, it finds the next rank's reward.
    /// </summary>
    public static (PlayerReward? reward, int rank) FindNext(int level)
    {
        for (int rank = level + 1; rank <= level + CardsInSight; rank++)
        {
            if (RewardOf(rank)?.given is PlayerRewardSkill card)
                return (card, rank);
        }
        return (RewardOf(level + 1)?.given, level + 1);
    }

    /// <summary>Describes what <see cref="FindNext"/> finds.</summary>
    public static string TellNext(int level)
    {
        var (reward, rank) = FindNext(level);
        return reward switch
        {
            null => "",
            PlayerRewardSkill { Skill: var card } when rank > level + 1 =>
                Localizer.count("RANK_CARD_IN", rank - level, card.GetName()),
            _ => string.Format(Localizer.text("RANK_NEXT_CARD"), reward.GetName()),
        };
    }

    /// <summary>Names the ranks that the player can claim, or the character whom they bring.</summary>
    public static string TellUnclaimed()
    {
        if (FindNewMember() is { } member)
            return string.Format(Localizer.text("RANK_WELCOME"), member.GetName());
        int next = game.Player.progressionClaimedRankNumber + 1, last = game.Player.level;
        return string.Format(Localizer.text(next < last ? "RANKS_CLAIM" : "RANK_CLAIM"), next, last);
    }

    /// <summary>Grants the next unclaimed rank's reward and saves the claim. Returns the chests to open in this frame.</summary>
    public static List<TokenCurrencyChest> ClaimNext()
    {
        int rank = game.Player.progressionClaimedRankNumber + 1;
        if (rank > game.Player.level)
            return [];
        var reward = RewardOf(rank)?.given;
        game.EditPlayer().progressionClaimedRankNumber++;
        var chests = PlayerReward.GrantAll(reward == null ? [] : [reward], "PlayerLevelUp");
        SWRVE.SendEvent("player.levelUp", new SWRVE.EventBuilder().AddParam("reward", reward?.reportName ?? "").AddParam("level", rank)
            .AddParam("playerLevel", game.Player.level).AddParam("topMission", game.missionsWon));
        return chests;
    }
}
