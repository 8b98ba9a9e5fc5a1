namespace Grimsquad.Progression;

/// <summary>A chest that is earned by stars.</summary>
/// <param name="StarsAmount">All stars of the campaign that it takes.</param>
public sealed record StarsRewardChest(int StarsAmount, TokenCurrencyChest ChestReward);
