namespace Grimsquad.Progression;

/// <summary>A chest earned with stars.</summary>
/// <param name="StarsAmount">The total number of stars needed.</param>
public sealed record StarsRewardChest(int StarsAmount, TokenCurrencyChest ChestReward);
