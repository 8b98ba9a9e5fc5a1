/*
 * Defines the offers and their prices as static data and checks them for mistakes. Single offers
 * come first, then the lists that group them, and All gathers both. Prices stands apart, so an
 * offer and its price are joined only by their product. The items come from ShopItems, whose
 * Register hands these tables to Assortment.current. Static fields are set in the order in which
 * they are written, so a list must stay below the offers it contains, and All below the lists.
 * Check goes through All, so an offer that is missing there isn't checked.
 */
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Content;

using static ShopItems;
using static TransactionIDSuffix;

/// <summary>Offers with fixed contents, and all prices. Special offers are combined from <see cref="ShopItems"/>.</summary>
public sealed class ShopOffers : ContentSubject
{
    /// <summary>
    /// OfferChests[0] and LargeChest are shared instances, so a change to one of them reaches all
    /// offers that hold it, and ShopItems.ListAll, which compares by reference, lists it once.
    /// Items made here with Gems, Coins or Tickets belong to a single offer. The last number of
    /// Gems and Coins is a value in cents: the parts of Rookie come to 399 + 60 + 125 = 584,
    /// against a price of 399. Subscription keeps its daily rewards in OptionalShopItems, and these
    /// are what ShopListTopic sends for it.
    /// </summary>
    public static readonly ShopOffer
        Rookie = new()
        {
            product = welcome_offer_1_d1, kind = OfferKind.Rookie, Name = "OFFER_ROOKIE",
            ShopItems = [Gems("RookieGems", 330, 399), Coins("RookieCoins", 2000, 60), OfferChests[0]],
        },
        Welcome = new()
        {
            product = welcome_offer_rick_d1, kind = OfferKind.Welcome, Name = "OFFER_WELCOME",
            QualityScaleEnabledSwrveResourceName = "WelcomeOffer", QualityScaleEnabledSwrveAttributeName = "QualityVariants",
            ShopItems = [Leader(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 850), Coins("WelcomeCoins", 1000, 30), OfferChests[0]],
        },
        Custom = new()
        {
            product = welcome_offer_big_1_d1, kind = OfferKind.Custom, Name = "OFFER_CUSTOM",
            ShopItems = [Leader(CharacterIds.CHARACTER_MACHINE_GUN, 360) with { otherwise = LargeChest },
                Gems("CustomGems", 850, 999), LargeChest],
        },
        Event = new()
        {
            product = live_event_1_d1, kind = OfferKind.LiveEvent, Name = "OFFER_EVENT",
            ShopItems = [Tickets("EventTickets", 12), Gems("EventGems", 410, 499), OfferChests[0]],
        },
        BigEvent = new()
        {
            product = live_event_2_d1, kind = OfferKind.LiveEvent, Name = "OFFER_EVENT",
            ShopItems = [Tickets("BigEventTickets", 30), Gems("BigEventGems", 850, 999), LargeChest],
        },
        Subscription = new()
        {
            product = subscription_vip_m, kind = OfferKind.Subscription, Name = "SUBSCRIPTION_TITLE",
            ShopItems = [Leader(CharacterIds.CHARACTER_BLACK_MALE), OfferChests[0],
                new ShopItem { id = "SubscriptionRevives", ReviveAmount = 3 }],
            OptionalShopItems = [Coins("SubscriptionCoins", 300, 9), Gems("SubscriptionGems", 8, 0), Tickets("SubscriptionTickets", 1)],
        },
        BattlePass = new()
        {
            product = battle_pass, kind = OfferKind.BattlePass, Name = "OFFER_BATTLE_PASS",
            ShopItems = [new ShopItem { id = "BattlePass", IsBattlePassOffer = true, ValueInCents = 999 }],
        };

    /// <summary>Offers that a publisher can sell as the custom pack. The built-in publisher alternates between them.</summary>
    public static readonly IReadOnlyList<ShopOffer> CustomPacks =
    [
        Custom,
        new()
        {
            product = live_offer_1_d1, kind = OfferKind.Custom, Name = "OFFER_CHESTS",
            ShopItems = [LargeChest, OfferChests[0], Coins("ChestsCoins", 5000, 150)],
        },
        new()
        {
            product = welcome_offer_big_2_d1, kind = OfferKind.Custom, Name = "OFFER_CUSTOM",
            ShopItems = [Leader(CharacterIds.CHARACTER_MACHINE_GUN, 360) with { otherwise = LargeChest },
                Gems("CustomVault", 3400, 2999), LargeChest],
        },
    ];

    /// <summary>Offers that settings or a publisher can sell instead of the welcome pack.</summary>
    public static readonly IReadOnlyList<ShopOffer> WelcomePacks =
    [
        Welcome,
        WelcomeWith(welcome_offer_rick_1_d1, Leader(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 850),
            Coins("WelcomeFewCoins", 2000, 60), OfferChests[0]),
        WelcomeWith(welcome_offer_rick_2_d1, Leader(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 850),
            Coins("WelcomeManyCoins", 10000, 300), LargeChest),
        WelcomeWith(welcome_offers_d1, Gems("WelcomeGems", 410, 499), Coins("WelcomeSomeCoins", 2000, 60), OfferChests[0]),
        WelcomeWith(welcome_offer_2_d1, Gems("WelcomeManyGems", 850, 999), Coins("WelcomeMoreCoins", 3000, 90), LargeChest),
    ];

    /// <summary>Characters who can be tried before a mission. Orson isn't for sale: he comes with the subscription.</summary>
    public static readonly IReadOnlyList<ShopOffer> Leaders =
    [
        Character(character_vanessa, CharacterIds.CHARACTER_GRENADE_LAUNCHER, 5),
        Character(character_rick, CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 10),
        Character(character_santa, CharacterIds.CHARACTER_SANTA, 10),
        Character(character_black_male, CharacterIds.CHARACTER_BLACK_MALE, 0),
        Character(character_ling_d1, CharacterIds.CHARACTER_CHINESE, 10),
    ];

    /// <summary>Gear that settings or a publisher can price in money.</summary>
    public static readonly IReadOnlyList<ShopOffer> Gear =
    [
        ForMoney(gear_minefield, VantorSkills.Minefield), ForMoney(gear_decoy, VantorSkills.Decoy), ForMoney(gear_stimpack,
            VantorSkills.Stimpack),
        ForMoney(gear_orbital_strike, VantorSkills.OrbitalStrike), ForMoney(gear_freezing_grenade, VantorSkills.FreezingGrenade),
    ];

    /// <summary>The gem packs as offers with one item each.</summary>
    public static readonly IReadOnlyList<ShopOffer> GemPacks =
        [.. new[] { small_hc_1, medium_hc, large_hc, huge_hc, collosal_hc }.Select(static (product, i) =>
            new ShopOffer { product = product, kind = OfferKind.Gems, Name = "OFFER_GEMS", ShopItems = [ShopItems.GemPacks[i + 1]] })];

    /// <summary>The default offer for each product. The custom pack's default product is larger, and the shop never sells it.</summary>
    public static readonly IReadOnlyList<ShopOffer> All = [Rookie, .. WelcomePacks,
        .. CustomPacks,
        Custom with { product = welcome_offer_big_d1, ShopItems = [Custom.ShopItems[0], Gems("CustomHuge", 2250, 1999), LargeChest] },
        Event, BigEvent, Subscription, BattlePass, .. Leaders, .. GemPacks, .. Gear];

    /// <summary>The game's own prices, used where the publisher's list has none. Products without a price aren't sold.</summary>
    public static readonly IReadOnlyDictionary<TransactionIDSuffix, float> Prices = new Dictionary<TransactionIDSuffix, float>
    {
        [small_hc_1] = 1.99f, [medium_hc] = 4.99f, [large_hc] = 9.99f, [huge_hc] = 19.99f, [collosal_hc] = 49.99f,
        [spe_off_s_d1] = 1.99f, [spe_off_m_d1] = 4.99f, [spe_off_l_d1] = 9.99f, [spe_off_xl_d1] = 19.99f, [spe_off_xxl_d1] = 29.99f,
        [spe_off_xxxl_d1] = 49.99f,
        [welcome_offer_1_d1] = 3.99f, [welcome_offer_rick_d1] = 4.99f, [welcome_offer_big_1_d1] = 9.99f, [welcome_offer_big_d1] = 19.99f,
        [welcome_offers_d1] = 4.99f, [welcome_offer_2_d1] = 9.99f, [welcome_offer_rick_1_d1] = 3.99f, [welcome_offer_rick_2_d1] = 9.99f,
        [welcome_offer_big_2_d1] = 29.99f, [live_offer_1_d1] = 4.99f,
        [live_event_1_d1] = 4.99f, [live_event_2_d1] = 9.99f,
        [character_vanessa] = 4.99f, [character_rick] = 9.99f, [character_santa] = 9.99f, [character_ling_d1] = 9.99f,
        [battle_pass] = 9.99f, [subscription_vip_m] = 3.99f,
        [gear_minefield] = 0.49f, [gear_decoy] = 0.99f, [gear_stimpack] = 1.49f,
        [gear_orbital_strike] = 2.49f, [gear_freezing_grenade] = 2.99f,
    };

    /// <summary>
    /// This is the product id as text, not the enum value, of the special offer that costs 4.99.
    /// </summary>
    public static readonly string BestSeller = spe_off_m_d1.ToProductId();

    /// <summary>
    /// The variants share one kind and one name, so only the product and the items tell them apart.
    /// The Swrve names that Welcome has for its quality variants aren't set for them.
    /// </summary>
    private static ShopOffer WelcomeWith(TransactionIDSuffix product, params ShopItem[] items) =>
        new() { product = product, kind = OfferKind.Welcome, Name = "OFFER_WELCOME", ShopItems = [.. items] };

    /// <summary>
    /// With 0 cards, Leader leaves SkillCards empty, as for character_black_male; with 5 it holds
    /// "CHARACTER_CARDS 5". No value is passed on, so the item's ValueInCents is 0, unlike that of
    /// the same character within a welcome pack. The name is built from the enum member, so
    /// renaming a member also changes the text key that Check looks for.
    /// </summary>
    private static ShopOffer Character(TransactionIDSuffix product, CharacterIds character, int cards) =>
        new() { product = product, kind = OfferKind.Character, Name = $"SKILL_{character}", ShopItems = [Leader(character, cards: cards)] };

    /// <summary>
    /// The gear's id serves three times: in the text key, as the id of the item and as the gear
    /// that the item gives. The price isn't set here but comes from Prices, under the same product.
    /// The item gets no value in cents.
    /// </summary>
    private static ShopOffer ForMoney(TransactionIDSuffix product, Skill gear) =>
        new() { product = product, kind = OfferKind.Gear, Name = $"SKILL_{gear.Id}", ShopItems = [new() { id = gear.Id, gear = gear.Id }] };

    /// <summary>
    /// Mistakes are added to faults and the loop goes on, so one run can report several of them,
    /// even for the same offer.
    /// </summary>
    internal override void Check(ContentFaults faults)
    {
        foreach (var offer in All)
        {
            faults.CheckText(offer.Name);
            // A chest is named by text in an item, so a wrong name would compile. It is noticed
            // here because Chest is then null. Optional items are included, since an offer may
            // hold chests there too.
            foreach (var item in offer.ShopItems.Concat(offer.OptionalShopItems)
                .Where(static item => item is { chest: not "", Chest: null }))
                faults.Add($"{offer.product} holds the chest \"{item.chest}\", which isn't there.");
            // Compares the price in cents with the offer's value. The one cent to spare absorbs
            // the rounding of float prices: a price of 9.99 against a value of 999 must pass, even
            // if the product comes out slightly above 999. Offers without a value or a price have
            // nothing to compare and are skipped. The subscription is exempt, so its price can
            // exceed the value without a report.
            if (offer.kind != OfferKind.Subscription && offer.value > 0 && Prices.TryGetValue(offer.product, out float price)
                && price * 100 > offer.value + 1)
                faults.Add($"{offer.product} costs {price}, and its parts are worth less.");
        }
    }
}
