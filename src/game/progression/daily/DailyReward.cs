namespace Grimsquad.Progression;

/// <summary>The rarity of a daily reward's cards.</summary>
public enum CardLevel { None, Normal, Rare, Epic }

/// <param name="card">The card that a day unlocks.</param>
public sealed record DailyReward(DailyRewardType type, int count, CardLevel cardLevel = CardLevel.None, Skill? card = null)
{
    /// <summary>The name of the calendar's chest.</summary>
    internal const string Chest = "DailyChest";

    /// <summary>Creates the reward. A card that the player lacks is unlocked; for others the player gets more of them.</summary>
    public PlayerReward ToReward(int multiplier = 1) => type switch
    {
        DailyRewardType.Coin => new PlayerRewardSC(count * multiplier),
        DailyRewardType.Gem => new PlayerRewardHC(count * multiplier),
        DailyRewardType.Card => new PlayerRewardCards(RarityOf(cardLevel), count * multiplier),
        DailyRewardType.Chest => new PlayerRewardChest(ChestsConfig.Load(Chest)!.Holding(multiplier)),
        _ => card!.IsLocked() ? new PlayerRewardSkill(card) { isAheadOfRank = true } : new PlayerRewardTokens(card, count * multiplier),
    };

    public static RarityIds RarityOf(CardLevel level) =>
        level switch { CardLevel.Normal => RarityIds.COMMON, CardLevel.Rare => RarityIds.RARE, _ => RarityIds.EPIC };
}
