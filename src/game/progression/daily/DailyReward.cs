using Grimsquad.Content;

namespace Grimsquad.Progression;

/// <summary>What a day's visit brings. The publisher's gifts use the same numbers.</summary>
public enum DailyRewardType { None, Coin, Gem, Card, Chest, Skill, Character }

/// <summary>The rarity of the cards of a day.</summary>
public enum CardLevel { None, Normal, Rare, Epic }

/// <param name="card">What a day of a skill or a character unlocks.</param>
public sealed record DailyReward(DailyRewardType type, int count, CardLevel cardLevel = CardLevel.None, Skill? card = null)
{
    /// <summary>What is given for it. A card that the player lacks is unlocked; of one he has there are some more.</summary>
    public PlayerReward ToReward(int multiplier = 1) => type switch
    {
        DailyRewardType.Coin => new PlayerRewardSC(count * multiplier),
        DailyRewardType.Gem => new PlayerRewardHC(count * multiplier),
        DailyRewardType.Card => new PlayerRewardCards(RarityOf(cardLevel), count * multiplier),
        DailyRewardType.Chest => new PlayerRewardChest(Chests.DailyChest.Holding(multiplier)),
        _ => card!.IsLocked() ? new PlayerRewardSkill(card) { isAheadOfRank = true } : new PlayerRewardTokens(card, count * multiplier),
    };

    public static RarityIds RarityOf(CardLevel level) => level switch { CardLevel.Normal => RarityIds.COMMON, CardLevel.Rare => RarityIds.RARE, _ => RarityIds.EPIC };
}
