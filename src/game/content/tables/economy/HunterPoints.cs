using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>
/// Rewards for hunter points. Only the chapters' missions give points, 10 to 20 for each win. A single pass through them reaches five
/// goals; for the others, players return to the first districts.
/// </summary>
public sealed class HunterPoints : ContentSubject
{
    public static readonly HunterPointsSettings Settings = new()
    {
        rewards =
        [
            Goal(20, Coins(500)),
            Goal(30, Cards(RarityIds.COMMON, 2)),
            Goal(40, Gems(20)),
            Goal(50, Chest(Chests.MediumChest)),
            Goal(60, Coins(1500), Cards(RarityIds.RARE, 2)),
            Goal(80, Gems(40)),
            Goal(100, Chest(Chests.LargeChest)),
            Goal(120, Gems(50), Cards(RarityIds.EPIC, 1)),
        ],
        commonCardChest = CardChest(RarityIds.COMMON, tokens: 30),
        rareCardChest = CardChest(RarityIds.RARE, tokens: 12),
        epicCardChest = CardChest(RarityIds.EPIC, tokens: 4),
        galacticCardChest = CardChest(RarityIds.GALACTIC, tokens: 2),
    };

    internal override void ReadRemoteValues()
    {
        foreach (var chest in (ReadOnlySpan<TokenCurrencyChest>)[Settings.commonCardChest, Settings.rareCardChest, Settings.epicCardChest,
            Settings.galacticCardChest])
            chest.updateVariables();
    }

    private static HunterPointsEntry Goal(int points, params HunterPointsReward[] rewards) =>
        new() { pointsNeeded = points, rewards = [.. rewards] };
    private static HunterPointsReward Coins(int quantity) => new() { type = HunterPointsRewardType.Coins, quantity = quantity };
    private static HunterPointsReward Gems(int quantity) => new() { type = HunterPointsRewardType.Gems, quantity = quantity };
    private static HunterPointsReward Chest(TokenCurrencyChest chest) =>
        new() { type = HunterPointsRewardType.Chest, chest = chest, quantity = 1 };
    private static HunterPointsReward Cards(RarityIds rarity, int quantity) =>
        new() { type = HunterPointsRewardType.Card, rarity = rarity, quantity = quantity };

    /// <summary>A chest with cards of one rarity. The goal sets how many different cards it shows.</summary>
    private static TokenCurrencyChest CardChest(RarityIds rarity, int tokens) =>
        TokenCurrencyChest.OfCards($"Hunter{rarity}", rarity, kinds: 1, tokens, "HUNTER_POINTS");
}
