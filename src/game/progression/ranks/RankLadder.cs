namespace Grimsquad.Progression;

/// <summary>
/// The ranks in a row, without an end: behind the defined ones, the endless ones come again and again, and some have a reward of their own.
/// </summary>
public static class RankLadder
{
    private const int CardsInSight = 12;

    /// <summary>A stretch of the ladder, from a rank to the first one of the next stretch.</summary>
    public readonly record struct RankMatchedSector(int index, int min, int max);

    public static bool hasUnclaimed => GameData.Instance is var game && game.isTutorialCompleted() && game.getPlayerProgressionClaimedLevelNumber() < game.getPlayerLevel();

    /// <summary>The stretch that a rank lies in. Each is as long as that of the defined ranks, and begins with the rank that the one before ended with.</summary>
    public static RankMatchedSector MatchSector(int rank)
    {
        int length = GameData.Instance.getVantorLevels().Levels.Count - 1, index = (rank - 1) / length;
        return new RankMatchedSector(index, index * length + 1, (index + 1) * length + 1);
    }

    /// <summary>What a rank gives, however far out it lies. The endless rewards begin anew in each stretch.</summary>
    public static PlayerReward? RewardOf(int rank)
    {
        var game = GameData.Instance;
        var defined = game.getVantorLevels().Levels;
        if (rank <= defined.Count)
            return defined[rank - 1].Reward;
        if (game.getVantorLevelsInfiniteOverride().Levels.Find(other => other.OverridesInfiniteLevel && other.LevelToOverride == rank) is { } special)
            return special.Reward;
        var endless = game.getVantorLevelsInfinite().Levels;
        return endless[Math.Max(0, rank - MatchSector(rank).min - 1) % endless.Count].Reward;
    }

    /// <summary>The card that somebody of this rank gets next, and when. Where none is near, what the next rank gives.</summary>
    public static string TellNext(int level)
    {
        for (int rank = level + 1; rank <= level + CardsInSight; rank++)
        {
            if (RewardOf(rank)?.given is PlayerRewardSkill { Skill: var card })
                return string.Format(Localizer.text(rank == level + 1 ? "RANK_NEXT_CARD" : "RANK_CARD_IN"), card.GetName(), rank - level);
        }
        return RewardOf(level + 1)?.given is { } reward ? string.Format(Localizer.text("RANK_NEXT_CARD"), reward.GetName()) : "";
    }

    /// <summary>Grants what the next unclaimed rank gives, if there is one, and saves it with the claim. Its chests have still to be opened, before the frame ends.</summary>
    public static List<TokenCurrencyChest> ClaimNext()
    {
        var game = GameData.Instance;
        int rank = game.getPlayerProgressionClaimedLevelNumber() + 1;
        if (rank > game.getPlayerLevel())
            return [];
        var reward = RewardOf(rank)?.given;
        game.increasePlayerProgressionClaimedLevelNumber();
        var chests = PlayerReward.GrantAll(reward == null ? [] : [reward], "PlayerLevelUp");
        SWRVE.SendEvent("player.levelUp", new SWRVE.EventBuilder().AddParam("reward", reward?.reportName ?? "").AddParam("level", rank)
            .AddParam("playerLevel", game.getPlayerLevel()).AddParam("topMission", game.missionsWon));
        return chests;
    }
}
