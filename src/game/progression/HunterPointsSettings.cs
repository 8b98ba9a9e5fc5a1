namespace Grimsquad.Progression;

/// <summary>The goals for hunter points. After the last goal, it repeats.</summary>
public sealed class HunterPointsSettings
{
    public required List<HunterPointsEntry> rewards;
    public required TokenCurrencyChest commonCardChest, rareCardChest, epicCardChest, galacticCardChest;

    /// <summary>The total points that complete a goal.</summary>
    public int GetPointsForIndex(int index)
    {
        int points = 0;
        for (int i = 0; i <= index && i < rewards.Count; i++)
            points += rewards[i].pointsNeeded;
        return index < rewards.Count ? points : points + rewards[^1].pointsNeeded * (index - rewards.Count + 1);
    }

    /// <summary>The number of goals that are reached, from one on.</summary>
    public int CountReached(int index, int points)
    {
        int next = index, left = points - GetPointsForIndex(index - 1);
        while ((left -= rewards[Math.Min(next, rewards.Count - 1)].pointsNeeded) >= 0)
            next++;
        return next - index;
    }

    /// <summary>The share of the way from the previous goal to this one, from 0 to 1.</summary>
    public float GetProgress(int index, int points)
    {
        int previous = GetPointsForIndex(index - 1);
        return (float)(points - previous) / (GetPointsForIndex(index) - previous);
    }

    /// <summary>Writes all points and the total that completes a goal.</summary>
    public string WriteProgress(int index, int points) => $"{Utils.FormatCount(points)} / {Utils.FormatCount(GetPointsForIndex(index))}";

    public HunterPointsEntry GetGoalData(int index)
    {
        if (index < rewards.Count)
            return rewards[index];
        Debug.LogWarning("Hunter points goal index exceeds defined rewards. Last reward repeated");
        return rewards[^1];
    }

    /// <summary>The rewards for a goal.</summary>
    public IEnumerable<PlayerReward> GetRewards(int index) => GetGoalData(index).rewards
        .SelectMany(reward => Enumerable.Repeat(ToReward(reward),
            reward.type == HunterPointsRewardType.Chest ? Math.Max(1, reward.quantity) : 1))
            .OfType<PlayerReward>();

    private PlayerReward? ToReward(HunterPointsReward reward) => reward.type switch
    {
        HunterPointsRewardType.Coins => new PlayerRewardSC(reward.quantity),
        HunterPointsRewardType.Gems => new PlayerRewardHC(reward.quantity),
        HunterPointsRewardType.Chest => reward.chest is { } chest ? new PlayerRewardChest(chest) : TellOfLack(),
        HunterPointsRewardType.Card when GetCardChest(reward.rarity) is { } cards =>
            new PlayerRewardCards(reward.rarity, reward.quantity) { Chest = Showing(cards, reward.quantity) },
        _ => null,
    };

    private static TokenCurrencyChest Showing(TokenCurrencyChest chest, int cards)
    {
        var own = chest.Copy();
        own.RewardsScalling[0].DisplayedCardsAmount = cards;
        return own;
    }

    private static PlayerReward? TellOfLack()
    {
        Debug.LogError("No chest set for chest reward!");
        return null;
    }

    public TokenCurrencyChest? GetCardChest(RarityIds rarity) => rarity switch
    {
        RarityIds.COMMON => commonCardChest,
        RarityIds.RARE => rareCardChest,
        RarityIds.EPIC => epicCardChest,
        RarityIds.GALACTIC => galacticCardChest,
        _ => null,
    };
}

public sealed class HunterPointsEntry
{
    /// <summary>The points needed after the previous goal.</summary>
    public int pointsNeeded;

    public List<HunterPointsReward> rewards = [];
}

public enum HunterPointsRewardType { Unset, Coins, Gems, Chest, Card }

public sealed class HunterPointsReward
{
    public HunterPointsRewardType type;
    public TokenCurrencyChest? chest;
    public RarityIds rarity;

    /// <summary>The number of coins, gems, chests or different cards.</summary>
    public int quantity;
}
