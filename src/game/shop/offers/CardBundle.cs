using System.Globalization;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>
/// A bundle of coins and of cards for each piece of equipped gear. It is on sale for a day, then pauses. The value of its cards determines
/// its product and price. It is only offered while the player can use all of its cards.
/// </summary>
public static class CardBundle
{
    private const string Name = "CARDS_BUNDLE_EQUIPMENT", Resource = "ShopCardsBundles", Amounts = "5,10,15,20,25,30,35,40,45,50";
    private const int Kinds = 3, LeastCoins = 1000;

    /// <summary>The least discount, as a share of what the contents cost alone.</summary>
    private const float LeastDiscount = 0.1f;

    /// <summary>The value of a coin in other offers, in cents.</summary>
    private const float CoinWorth = 0.03f;

    /// <summary>Each product with the least value of cards in cents that it is used for, and its coins.</summary>
    private static readonly (TransactionIDSuffix product, string size, int threshold, int coins)[] Sizes =
    [
        (TransactionIDSuffix.spe_off_s_d1, "S", 0, 1000), (TransactionIDSuffix.spe_off_m_d1, "M", 100, 2000),
        (TransactionIDSuffix.spe_off_l_d1, "L", 200, 3000),
        (TransactionIDSuffix.spe_off_xl_d1, "XL", 400, 4000), (TransactionIDSuffix.spe_off_xxl_d1, "XXL", 800, 5000),
        (TransactionIDSuffix.spe_off_xxxl_d1, "XXXL", 1400, 6000),
    ];

    /// <summary>The value of a card in cents, by rarity.</summary>
    private static readonly (string rarity, int worth)[] Cards = [("Common", 1), ("Rare", 3), ("Epic", 10), ("Galactic", 50)];

    private static GameData game => GameData.Instance;
    private static Assortment goods => Assortment.current;
    private static long begun => game.Player.cardsBundleTimestamp;
    private static int duration => Math.Max(60, SWRVE.GetResourceAttribute(Resource, "OfferDurationSeconds", Utils.DAY_IN_SECONDS));
    private static int pause => SWRVE.GetResourceAttribute(Resource, "PauseSeconds", 2 * Utils.DAY_IN_SECONDS);

    public static long secondsLeft => Math.Min(duration, begun + duration - Utils.getSystemTimestamp());

    /// <summary>The bundle on sale; null if there is none.</summary>
    public static ShopOffer? Get() =>
        ShopManager.sellsPacks && secondsLeft > 0 && Load() is { } bundle
        && bundle.ShopItems.TrueForAll(static item => item.cards is not { } cards || IsOfUse(cards.card, cards.count)) ? bundle : null;

    /// <summary>Ends a bundle whose time is over or that is no longer of use, and begins the next one after the pause.</summary>
    internal static void DiscardOld()
    {
        if (Get() != null)
            return;
        if (game.Player.savedCardsBundleOfferIdSuffix != "")
            End();
        if (game.Player.lastDisplayedCardsBundleOffer != "" && Utils.getSystemTimestamp() >= begun + duration + pause)
            game.EditPlayer().lastDisplayedCardsBundleOffer = "";
        if (Generate() is not { } next)
            return;
        game.EditPlayer().cardsBundleTimestamp = Utils.getSystemTimestamp();
        Save(next);
    }

    /// <summary>
    /// Creates a bundle. Returns null if the player can't use one of its cards, or if the bundle would equal the last one.
    /// </summary>
    public static ShopOffer? Generate()
    {
        Skill?[] gear = [.. game.Player.equippedActiveSkills.Select(static slot => Skill.All.GetValueOrDefault(slot.ToString()))];
        if (game.Player.lastDisplayedCardsBundleOffer == Name || gear.Length != Kinds
            || !Array.TrueForAll(gear, static card => card != null && IsOfUse(card, CountOf(card))))
            return null;
        int worth = gear.Sum(static card => CountOf(card!) * WorthOf(card!));
        int size = Array.FindLastIndex(Sizes, size => size.threshold == 0
            || worth >= SWRVE.GetPlatformSpecificResourceAttribute(Resource, $"Offer{size.size}_Threshold", size.threshold));
        return Make(Sizes[Math.Max(0, size)].product, Name, [.. gear.Select(static card => $"{card!.Id} {CountOf(card)}")]);
    }

    public static void Save(ShopOffer bundle)
    {
        var player = game.EditPlayer();
        player.savedCardsBundleOfferIdSuffix = bundle.product.ToString();
        player.savedCardsBundleOfferName = bundle.Name;
        player.savedCardsBundleOfferCards = [.. bundle.ShopItems.Take(Kinds).Select(static item => item.SkillCards[0])];
        player.lastDisplayedCardsBundleOffer = bundle.Name;
        game.savePlayerData(true);
    }

    /// <summary>Loads the bundle saved in the profile. Returns null if a part of it no longer exists.</summary>
    public static ShopOffer? Load() =>
        Products.Find(game.Player.savedCardsBundleOfferIdSuffix) is { } product && game.Player.savedCardsBundleOfferCards.Count == Kinds
        && Make(product, game.Player.savedCardsBundleOfferName, game.Player.savedCardsBundleOfferCards) is { isOfCards: true } bundle
            ? bundle : null;

    /// <summary>Ends the bundle after its purchase or its time.</summary>
    public static void End()
    {
        game.EditPlayer().savedCardsBundleOfferIdSuffix = "";
        game.savePlayerData(true);
    }

    private static ShopOffer Make(TransactionIDSuffix product, string name, List<string> entries)
    {
        List<ShopItem> items = entries.ConvertAll(static entry => new ShopItem { id = entry.Split(' ')[0], SkillCards = [entry] });
        foreach (var item in items)
            item.ValueInCents = item.cards is { } cards ? cards.count * WorthOf(cards.card) : 0;
        int coins = CoinsFor(product, items.Sum(static item => item.ValueInCents));
        items.Add(new() { id = "BundleCoins", CoinsAmount = coins, ValueInCents = (int)(coins * CoinWorth) });
        return new ShopOffer { product = product, kind = OfferKind.Cards, Name = name, ShopItems = items };
    }

    /// <summary>The product's coins. Coins are added in hundreds until the least discount is reached.</summary>
    private static int CoinsFor(TransactionIDSuffix product, int cardsWorth)
    {
        var size = Array.Find(Sizes, size => size.product == product);
        int coins = size.size == null ? LeastCoins
            : SWRVE.GetPlatformSpecificResourceAttribute(Resource, $"Offer{size.size}_CoinsAmount", size.coins);
        if (!goods.prices.TryGetValue(product, out float price))
            return coins;
        float lacking = price * 100 / (1 - LeastDiscount) - cardsWorth;
        return Math.Max(coins, (int)MathF.Ceiling(lacking / CoinWorth / 100 + 0.2f) * 100);
    }

    private static bool IsOfUse(Skill card, int count) =>
        !card.IsLocked() && !card.AreAllTokensFound() && !card.IsMaxLevel() && card.GetAmountOfMissingTokens() >= count;

    /// <summary>The number of cards sold at the card's current level.</summary>
    private static int CountOf(Skill card)
    {
        string[] counts = SWRVE.GetPlatformSpecificResourceAttribute(Resource,
            $"{Cards[(int)card.UpgradePrices].rarity}CardsAmounts", Amounts)
            .Split(',');
        string count = counts[Math.Min(game.cards.LevelOf(card.Id), counts.Length - 1)];
        return int.TryParse(count, NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite,
            CultureInfo.InvariantCulture, out int number)
            ? Math.Max(1, number) : 5;
    }

    private static int WorthOf(Skill card)
    {
        var (rarity, worth) = Cards[(int)card.UpgradePrices];
        return SWRVE.GetPlatformSpecificResourceAttribute("ItemsValues", $"{rarity}Card", worth);
    }
}
