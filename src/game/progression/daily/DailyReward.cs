namespace Grimsquad.Progression;

/// <summary>What a day's visit brings. The publisher's gifts use the same numbers.</summary>
public enum DailyRewardType { None, Coin, Gem, Card, Chest, Skill, Character }

/// <summary>The rarity of the cards of a day.</summary>
public enum CardLevel { None, Normal, Rare, Epic }

/// <param name="card">What a day of a skill or a character unlocks.</param>
public sealed record DailyReward(DailyRewardType type, int count, CardLevel cardLevel = CardLevel.None, Skill? card = null);
