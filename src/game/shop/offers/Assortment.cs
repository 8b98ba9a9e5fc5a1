using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>Everything that the shop can sell. The tables in the folder "content" set it.</summary>
public sealed class Assortment
{
    public static Assortment current { get; set; } = null!;

    /// <summary>The game's own prices, used where the publisher's list has none. Products without a price aren't sold.</summary>
    public required IReadOnlyDictionary<TransactionIDSuffix, float> prices;

    /// <summary>The default offer for each product.</summary>
    public required IReadOnlyList<ShopOffer> offers;

    // Some of these offers
    public required ShopOffer rookie, welcome, subscription, tickets;
    public required IReadOnlyList<ShopOffer> leaders, gemOffers;

    /// <summary>All items that offers are made of.</summary>
    public required IReadOnlyList<ShopItem> items;

    /// <summary>Packs in the order of the publisher's list. The first of each is the reward for a film.</summary>
    public required IReadOnlyList<ShopItem> gems, coins;

    /// <summary>The parts of special offers, which contain one of each list.</summary>
    public required IReadOnlyList<ShopItem> specialGems, specialCoins, specialChests;

    /// <summary>Extra reward for a subscription soon after the player has seen it.</summary>
    public required ShopItem subscriptionBonus;

    /// <summary>Free once a day, by rank.</summary>
    public required IReadOnlyList<FreeCoinsRewardScalling> freeCoins;

    /// <summary>The free, the small, the medium and the large chest, in the order of the publisher's list.</summary>
    public required IReadOnlyList<TokenCurrencyChest> chests;

    /// <summary>Finds an item by the id that profiles and settings use.</summary>
    public ShopItem? Find(string id) => items.FirstOrDefault(item => item.id == id);
}
