using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>Which packs this player can buy now. None of them offers somebody whom he has: it would give nothing for him.</summary>
public static partial class ShopOffersManager
{
    /// <summary>What is left of the time of an offer that has no end.</summary>
    public const long Endless = long.MaxValue;

    /// <summary>How long anybody sees an offer that is made for him, unless settings say otherwise.</summary>
    private const int OfferSeconds = Utils.DAY_IN_SECONDS;

    private static readonly List<TokenCurrencyChest> _chests = [];

    private static GameData game => GameData.Instance;
    private static long now => Utils.getSystemTimestamp();

    private static FennickServer.ShopConfig? list => ShopManager.Instance?.shopConfig;

    /// <summary>The pack for the first purchase, until it was bought. What the publisher doesn't list isn't sold, as with the other packs.</summary>
    public static ShopOffer? GetRookieShopOffer() =>
        list is { firstrechargebag: [] } || game.GetVerifiedPurchasesIds().Contains(ShopOffers.Rookie.product.ToString()) ? null : ShopOffers.Rookie;

    /// <summary>The welcome pack, which new players see for a while. Settings can have them win some missions first.</summary>
    public static ShopOffer? GetWelcomeShopOffer() =>
        list is { shop_giftpacks: [] } || GetWelcomeRemainingTime() <= 0 || game.missionsWon < SWRVE.GetResourceAttribute("WelcomeOffer", "MissionsBefore", 0) ? null
        : Choose("WelcomeOffer", ShopOffers.Welcome.product, ShopOffers.Welcome.product) is { } product ? Find(product) : null;

    /// <summary>In seconds. When its time is over it begins anew, unless settings have it end for good.</summary>
    public static long GetWelcomeRemainingTime()
    {
        int seconds = SWRVE.GetResourceAttribute("SpecialOffer", "SpecialOfferDurationSeconds", -1);
        if (TimeLeft(game.SpecialOfferTimestamp, seconds) is > 0 and var left)
            return left;
        if (game.SpecialOfferTimestamp != 0)
        {
            game.AddSeenSpecialOfferId(ShopOffers.Welcome.product.ToString());
            Remember(null);
        }
        game.SpecialOfferTimestamp = BeginNext(game.SpecialOfferTimestamp, seconds);
        game.savePlayerData(true);
        return TimeLeft(game.SpecialOfferTimestamp, seconds);
    }

    /// <summary>Never more than the whole time, even if the device's clock was ahead when it began. A time that isn't above 0 has no end.</summary>
    private static long TimeLeft(long begun, int seconds) => seconds <= 0 ? Endless : Math.Min(seconds, begun + seconds - now);

    /// <summary>When the offer that follows one whose time is over began. None begins late because nobody looked.</summary>
    private static long BeginNext(long begun, int seconds) => begun == 0 ? now : now - (now - begun) % seconds;

    /// <summary>The pack that the publisher sells at times, as the second of his list. It may be any of the packs; what isn't known isn't sold.</summary>
    public static ShopOffer? GetCustomShopOffer()
    {
        if (list is not { shop_giftpacks: [_, var gift, ..] })
            return null;
        const TransactionIDSuffix Unknown = TransactionIDSuffix.welcome_offer_big_d1;
        var product = Choose("WelcomeOffer_Big", Products.Find(gift.productid) ?? Unknown, Unknown);
        return product is { } known and not Unknown && Find(known) is { } offer ? offer with { kind = OfferKind.Custom } : null;
    }

    private static int customOfferSeconds => SWRVE.GetResourceAttribute("CustomOffer", "CustomOfferDurationSeconds", -1);

    /// <summary>In seconds. When its time is over, another begins.</summary>
    public static long GetCustomRemainingTime()
    {
        int seconds = customOfferSeconds;
        if (TimeLeft(game.CustomOfferTimestamp, seconds) is > 0 and var left)
            return left;
        game.CustomOfferTimestamp = BeginNext(game.CustomOfferTimestamp, seconds);
        if (GetCustomShopOffer() is { } ended)
            game.AddSeenSpecialOfferId(ended.product.ToString());
        game.DisplayedCustomOfferIndex++;
        game.SavedCardsBundleOfferIdSuffix = "";
        game.savePlayerData(true);
        return TimeLeft(game.CustomOfferTimestamp, seconds);
    }

    /// <summary>The player hasn't seen the pack that is sold now, the publisher's or the one made for him.</summary>
    public static bool hasNewOffer => GetCustomShopOffer() != null
        ? game.CustomOfferTimestamp == 0 || TimeLeft(game.CustomOfferTimestamp, customOfferSeconds) <= 0 || game.CustomOfferTimestamp != game.CustomOfferNotificationTimestamp
        : GetSpecialOfferRemainingTime() <= 0 || game.SpecialOfferTimestamp != game.SpecialOfferNotificationTimestamp;

    /// <summary>The large pack of tickets, while a special event runs.</summary>
    public static ShopOffer? GetLiveEventOffer() => game.SellsEventTickets() ? ShopOffers.BigEvent : null;

    /// <summary>
    /// Somebody who can be tried before a mission; none for a player who has him. While the welcome pack brings him he is sold
    /// with it, since alone he costs more. Orson has no price: he comes with the subscription.
    /// </summary>
    public static ShopOffer? GetCharacterOffer(CharacterIds character) =>
        GetWelcomeShopOffer() is { } pack && pack.ShopItems.Exists(item => item.character == character) ? pack
        : ShopOffers.Leaders.FirstOrDefault(offer => offer.ShopItems[0].character == character) is { isWanted: true } offer ? offer : null;

    /// <summary>What a product holds, such as one that a gift code names. None for what isn't known.</summary>
    public static ShopOffer? FindOffer(string productId) =>
        Products.Find(productId) is { } product && ShopOffers.All.Concat(CombineSpecialOffers()).FirstOrDefault(offer => offer.product == product) is { } found ? found.ForPlayer() : null;

    /// <summary>
    /// In per cent, how much less an offer costs than its parts one by one, or how much less it is said to. None if it isn't cheaper, or while prices are unknown.
    /// </summary>
    public static int? GetOfferPercentageDiscount(ShopOffer offer)
    {
        if (ShopManager.Instance is not { } shop || shop.GetPrice(offer.product) is not { } price)
            return null;
        float discount = MathF.Floor((1 - price / (offer.value / 100f / shop.GetLocalCurrencyToDollarConversionRate())) * 100);
        if (offer.DiscountPercentage > 0)
            discount = offer.DiscountPercentage;
        return discount is >= 1 and < 100 ? (int)discount : null;
    }

    /// <summary>Takes over the amounts that the publisher gives for his packs. What he no longer names is as it was before.</summary>
    public static void FillNetConfig(FennickServer.ShopConfig config)
    {
        ShopItems.ReturnToOwn();
        if (config.feedback_characters is [var subscription, ..])
            Fill(ShopOffers.Subscription.OptionalShopItems, subscription.daily_extrewards);
        foreach (var (pack, item) in config.shop_gems.Zip(ShopItems.GemPacks))
            Fill([item], FirstAs("gem", pack.rewards));
        foreach (var (pack, item) in config.shop_coins.Zip(ShopItems.CoinPacks))
        {
            if (pack.rewards is [] || item.GemsCost > 0 && pack.cost is not [{ count: > 0 }, ..])
                continue; // no other amount at the old price
            Fill([item], FirstAs("coin", pack.rewards));
            if (pack.cost is [{ count: > 0 } cost, ..])
                item.GemsCost = cost.count;
        }
        _chests.Clear();
        _chests.AddRange(config.shop_chests.Zip(Chests.InShop, ToChest));
        foreach (var (offer, gift) in PacksOf(config))
            Fill(offer.ShopItems, gift.rewards);
    }

    /// <summary>The publisher's packs, and what each of them is here. The first ones go by their places in his list, the custom one by its name.</summary>
    internal static IEnumerable<(ShopOffer offer, FennickServer.ShopGift gift)> PacksOf(FennickServer.ShopConfig config)
    {
        if (config.firstrechargebag is [var first, ..])
            yield return (ShopOffers.Rookie, first);
        if (config.shop_giftpacks is [var welcome, ..])
            yield return (ShopOffers.Welcome, welcome);
        if (config.shop_giftpacks is [_, var custom, ..] && Products.Find(custom.productid) is { } product && ShopOffers.All.FirstOrDefault(offer => offer.product == product) is { } named)
            yield return (named, custom);
    }

    /// <summary>The chest in a place of the publisher's list; the game's own where he lists none.</summary>
    public static TokenCurrencyChest GetChest(int slot) => _chests.ElementAtOrDefault(slot) ?? Chests.InShop[slot];

    /// <summary>The publisher may sell another chest in a place, and call it as he likes.</summary>
    private static TokenCurrencyChest ToChest(FennickServer.ShopChest given, TokenCurrencyChest usual)
    {
        var chest = given.chesttype switch { "midbox" => Chests.MediumChest, "bigbox" => Chests.LargeChest, "smallbox" when usual != Chests.FreeChest => Chests.SmallChest, _ => usual };
        if (chest != usual || given.description != "" && given.description != usual.ChestName)
        {
            chest = chest.Copy();
            if (given.description != "")
                chest.ChestName = given.description;
        }
        Fill(chest, given);
        if (usual == Chests.FreeChest)
            chest.GalacticTokenFrequency = 0; // what the publisher gives away has no more than he names
        return chest;
    }

    /// <summary>Takes over what the publisher asks for a chest, and how rare its cards are. What can't be read stays as it was.</summary>
    private static void Fill(TokenCurrencyChest chest, FennickServer.ShopChest given)
    {
        if (given.cost is [{ count: > 0 } cost, ..])
            chest.GemsCost = cost.count;
        float[] rates = [.. given.drop_rate.Split('-').Select(static text => float.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float rate) ? rate : -1)];
        if (rates.Length == 3 && rates.Min() >= 0 && rates.Sum() > 0)
            (chest.CommonTokenFrequency, chest.RareTokenFrequency, chest.EpicTokenFrequency) = (rates[0], rates[1], rates[2]);
        else
            Debug.LogWarning($"The publisher gives chest {given.chestid} the rates \"{given.drop_rate}\"; three numbers such as \"80-18-2\" would be right.");
    }

    /// <summary>Where only one thing is sold, its count is all that matters, whatever the publisher calls it.</summary>
    private static List<FennickServer.ShopUnit> FirstAs(string id, List<FennickServer.ShopUnit> rewards) =>
        [.. rewards.Take(1).Select(first => new FennickServer.ShopUnit { id = id, count = first.count })];

    /// <summary>Each item takes the amount of what it holds. Of several things only one is changed: coins before gems, these before cards, and tickets last.</summary>
    private static void Fill(List<ShopItem> items, List<FennickServer.ShopUnit> units)
    {
        foreach (var item in items)
        {
            item.KeepOwn();
            foreach (var unit in units.Where(static unit => unit.count > 0))
                Fill(item, unit);
        }
    }

    private static void Fill(ShopItem item, FennickServer.ShopUnit unit)
    {
        switch (unit.id)
        {
            case "coin" when item.CoinsAmount > 0:
                item.CoinsAmount = unit.count;
                break;
            case "gem" when item is { CoinsAmount: 0, GemsAmount: > 0 }:
                item.GemsAmount = unit.count;
                break;
            case "ticket" when item is { CoinsAmount: 0, GemsAmount: 0, SkillCards: [], SpecialEventTicketsAmount: > 0 }:
                item.SpecialEventTicketsAmount = unit.count;
                break;
            case not ("coin" or "gem" or "ticket") when item is { CoinsAmount: 0, GemsAmount: 0, SkillCards: not [] }:
                item.SkillCards = [$"{unit.id switch { "randomcards" => "ALL_CARDS", "commoncards" or "rarecards" or "epiccards" => "GEAR_CARDS", _ => "CHARACTER_CARDS" }} {unit.count}"];
                break;
        }
    }

    private static ShopOffer? Find(TransactionIDSuffix product) =>
        ShopOffers.All.FirstOrDefault(offer => offer.product == product) is { isWanted: true } offer ? offer.ForPlayer() : null;

    /// <summary>Remote configuration may put another pack in the place of one, by its name or number, or by an empty name none.</summary>
    /// <param name="unknown">For a name that nothing has.</param>
    private static TransactionIDSuffix? Choose(string resource, TransactionIDSuffix otherwise, TransactionIDSuffix unknown) =>
        SWRVE.GetResourceAttribute(resource, "offer_id", otherwise.ToString()) is not { Length: > 0 } name ? null
        : Products.Find(name) ?? (Enum.TryParse(name, out TransactionIDSuffix numbered) && Enum.IsDefined(numbered) ? numbered : unknown);
}
