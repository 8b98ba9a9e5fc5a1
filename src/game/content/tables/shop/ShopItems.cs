using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Content;

/// <summary>All items that offers are made of. balance.md explains the numbers.</summary>
public sealed class ShopItems : ContentSubject
{
    /// <summary>Packs of gems, in the order of the publisher's list. The first is the reward for a video.</summary>
    public static readonly IReadOnlyList<ShopItem> GemPacks =
    [
        Gems("GemsFree", 2, 0), Gems("GemsSmall", 160, 199), Gems("GemsMedium", 410, 499),
        Gems("GemsLarge", 850, 999) with { BadgeBestSeller = true }, Gems("GemsHuge", 2250, 1999), Gems("GemsColossal", 6000, 4999),
    ];

    // A special offer contains one of each list. All coin packs have the same value, and so do all chests; only the
    // gems determine an offer's size.
    public static readonly IReadOnlyList<ShopItem>
        OfferGems = [.. GemPacks.Skip(1), Gems("GemsVault", 3400, 2999)],
        OfferCoins =
        [
            Coins("CoinsL", 2000, 60),
            Coins("CoinsTickets", 1200, 60) with { SpecialEventTicketsAmount = 3 },
            Coins("CoinsDoubler", 1200, 60) with { CoinDoublerExtensionMinutes = 30 },
        ],
        OfferChests =
        [
            Chest("OfferMedium", Chests.MediumChest, 125),
            Chest("OfferGear", Chests.SmallChest, 125) with { SkillCards = ["GEAR_CARDS 3"] },
            Chest("OfferSquad", Chests.SmallChest, 125) with { SkillCards = ["CHARACTER_CARDS 2"] },
        ];

    public static readonly ShopItem LargeChest = Chest("OfferLarge", Chests.LargeChest, 275);

    // Sold for gems. The first coin pack is the reward for a video.
    public static readonly IReadOnlyList<ShopItem>
        CoinPacks = [Coins("CoinsFree", 100, 3), ForGems(30, Coins("CoinsPack1", 1200, 36)), ForGems(80, Coins("CoinsPack2", 3600, 108)),
            ForGems(200, Coins("CoinsPack3", 10000, 300)), ForGems(500, Coins("CoinsPack4", 27500, 825))],
        KeyPacks =
        [
            ForGems(25, new ShopItem { id = "KeysOne", KeysAmount = 1 }), ForGems(65, new ShopItem { id = "KeysThree", KeysAmount = 3 }),
            // For players who lack a single key
            Key("KeySilver", CurrencyKeyDropdown.KEYS_A), Key("KeyGold", CurrencyKeyDropdown.KEYS_B), Key("KeyViolet",
                CurrencyKeyDropdown.KEYS_C),
        ],
        TicketPacks = [ForGems(30, Tickets("TicketsThree", 3)), ForGems(90, Tickets("TicketsTen", 10))],
        DoublerPacks =
        [
            ForGems(20, new ShopItem { id = "DoublerShort", CoinDoublerExtensionMinutes = 15 }),
            ForGems(60, new ShopItem { id = "DoublerLong", CoinDoublerExtensionMinutes = 60 }),
        ];

    /// <summary>Free once a day, by rank.</summary>
    public static readonly IReadOnlyList<FreeCoinsRewardScalling> FreeCoins = [new(1, 50),
        new(6, 100), new(12, 200), new(20, 400), new(30, 600)];

    /// <summary>Extra reward for a subscription in the first two days after the player has seen it.</summary>
    public static readonly ShopItem SubscriptionBonus = Gems("SubscriptionBonus", 100, 0);

    internal static ShopItem Gems(string id, int amount, int value) => new() { id = id, GemsAmount = amount, ValueInCents = value };

    internal static ShopItem Coins(string id, int amount, int value) => new() { id = id, CoinsAmount = amount, ValueInCents = value };

    internal static ShopItem Tickets(string id, int amount) =>
        new() { id = id, SpecialEventTicketsAmount = amount, ValueInCents = 11 * amount };

    internal static ShopItem Leader(CharacterIds character, int value = 0, int cards = 0) =>
        new() { id = character.ToString(), character = character, ValueInCents = value, SkillCards =
            cards > 0 ? [$"CHARACTER_CARDS {cards}"] : [] };

    private static ShopItem Chest(string id, TokenCurrencyChest chest, int value) =>
        new() { id = id, chest = chest.name, ValueInCents = value };

    private static ShopItem Key(string id, CurrencyKeyDropdown kind) =>
        ForGems(10, new ShopItem { id = id, KeysAmount = 1, KeysType = kind });

    private static ShopItem ForGems(int cost, ShopItem item) => item with { GemsCost = cost };

    internal override void Register() => Assortment.current = new()
    {
        prices = ShopOffers.Prices, offers = ShopOffers.All,
        rookie = ShopOffers.Rookie, welcome = ShopOffers.Welcome, subscription = ShopOffers.Subscription, tickets = ShopOffers.BigEvent,
        leaders = ShopOffers.Leaders, gemOffers = ShopOffers.GemPacks,
        items = ListAll(), gems = GemPacks, coins = CoinPacks,
        specialGems = OfferGems, specialCoins = OfferCoins, specialChests = OfferChests,
        subscriptionBonus = SubscriptionBonus, freeCoins = FreeCoins, chests = Chests.InShop,
    };

    internal override void ReadRemoteValues()
    {
        foreach (var item in Assortment.current.items)
            item.updateVariables();
    }

    private static List<ShopItem> ListAll()
    {
        ShopItem[] all = [.. OfferGems, .. OfferCoins, .. OfferChests, .. GemPacks, .. CoinPacks, .. KeyPacks, .. TicketPacks,
            .. DoublerPacks, LargeChest, SubscriptionBonus,
            .. ShopOffers.All.SelectMany(static offer => offer.ShopItems.Concat(offer.OptionalShopItems))];
        return [.. all.Distinct<ShopItem>(ReferenceEqualityComparer.Instance)];
    }
}
