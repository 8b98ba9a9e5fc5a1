/*
 * Lists the goals for hunter points with their rewards, and the chests from which card rewards of
 * each rarity are drawn. The small helpers below keep the list readable: Goal joins a price in
 * points with its rewards, and Coins, Gems, Chest and Cards each make one kind of reward. The
 * points of a mission itself are set elsewhere, by Cities.With, so both have to be balanced
 * together.
 */
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>
/// What hunter points earn. A mission gives 10 at first and 40 late in the campaign, so a goal takes three missions in the
/// beginning and eight at the end.
/// </summary>
public static class HunterPoints
{
    /// <summary>
    /// Goals are in rising order of points. The first costs 30, three missions at 10 points; the
    /// last costs 320, eight missions at 40.
    /// </summary>
    public static readonly HunterPointsSettings Settings = new()
    {
        rewards =
        [
            Goal(30, Coins(200)),
            Goal(40, Coins(250), Cards(RarityIds.COMMON, 3)),
            Goal(50, Gems(10)),
            Goal(60, Coins(400), Cards(RarityIds.RARE, 2)),
            Goal(80, Chest(Chests.SmallChest)),
            Goal(100, Gems(15), Cards(RarityIds.COMMON, 5)),
            Goal(120, Coins(900), Cards(RarityIds.RARE, 3)),
            Goal(150, Chest(Chests.MediumChest)),
            Goal(180, Gems(25), Cards(RarityIds.EPIC, 1)),
            Goal(220, Coins(1800), Cards(RarityIds.RARE, 4)),
            Goal(270, Chest(Chests.LargeChest)),
            Goal(320, Gems(40), Cards(RarityIds.EPIC, 2), Cards(RarityIds.GALACTIC, 1)),
        ],
        commonCardChest = CardChest(RarityIds.COMMON, tokens: 30),
        rareCardChest = CardChest(RarityIds.RARE, tokens: 12),
        epicCardChest = CardChest(RarityIds.EPIC, tokens: 4),
        galacticCardChest = CardChest(RarityIds.GALACTIC, tokens: 2),
    };

    /// <summary>
    /// Takes one or more rewards; the last goal, for example, gives gems, epic cards and a galactic
    /// card together.
    /// </summary>
    private static HunterPointsEntry Goal(int points, params HunterPointsReward[] rewards) => new() { pointsNeeded = points, rewards = [.. rewards] };
    /// <summary>
    /// Leaves chest and rarity unset, as the type alone tells what the quantity counts.
    /// </summary>
    private static HunterPointsReward Coins(int quantity) => new() { type = HunterPointsRewardType.Coins, quantity = quantity };
    private static HunterPointsReward Gems(int quantity) => new() { type = HunterPointsRewardType.Gems, quantity = quantity };
    /// <summary>
    /// The quantity is fixed at 1, so a goal that should give two chests has to list two rewards.
    /// </summary>
    private static HunterPointsReward Chest(TokenCurrencyChest chest) => new() { type = HunterPointsRewardType.Chest, chest = chest, quantity = 1 };
    /// <summary>
    /// Names no chest, just a rarity; the settings hold one card chest for each of the four
    /// rarities.
    /// </summary>
    private static HunterPointsReward Cards(RarityIds rarity, int quantity) => new() { type = HunterPointsRewardType.Card, rarity = rarity, quantity = quantity };

    /// <summary>Holds cards of one rarity alone. How many kinds it shows is the goal's to say.</summary>
    private static TokenCurrencyChest CardChest(RarityIds rarity, int tokens) => new($"Hunter{rarity}")
    {
        ChestName = $"RARITY_{rarity}",
        CommonTokenFrequency = rarity == RarityIds.COMMON ? 1 : 0,
        RareTokenFrequency = rarity == RarityIds.RARE ? 1 : 0,
        EpicTokenFrequency = rarity == RarityIds.EPIC ? 1 : 0,
        GalacticTokenFrequency = rarity == RarityIds.GALACTIC ? 1 : 0,
        IsNotShowingChest = true,
        RewardsScalling = [new ChestRewardScalling { VantorLevel = 1, DisplayedCardsAmount = 1, TotalTokenAmount = tokens }],
    };
}
