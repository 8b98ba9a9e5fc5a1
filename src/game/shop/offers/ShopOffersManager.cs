using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>Which packs this player can buy now. None of them offers somebody whom he has: it would give nothing for him.</summary>
public static partial class ShopOffersManager
{
    /// <summary>How long a new player sees the welcome pack, and anybody an offer that is made for him.</summary>
    private const int WelcomeSeconds = 7 * Utils.DAY_IN_SECONDS, OfferSeconds = Utils.DAY_IN_SECONDS;

    private const int MissionsBeforeWelcome = 4;

    private static GameData game => GameData.Instance;
    private static long now => Utils.getSystemTimestamp();

    /// <summary>The pack for the first purchase, until it was bought.</summary>
    public static ShopOffer? GetRookieShopOffer() =>
        game.GetVerifiedPurchasesIds().Contains(ShopOffers.Rookie.product.ToString()) ? null : ShopOffers.Rookie;

    /// <summary>The welcome pack, in the first week, for who has made his way for a while: whoever it brings would win the first missions alone.</summary>
    public static ShopOffer? GetWelcomeShopOffer() =>
        GetWelcomeRemainingTime() > 0 && game.getHighestCompletedLevel() + 1 >= MissionsBeforeWelcome ? Find(Choose("WelcomeOffer", ShopOffers.Welcome.product)) : null;

    public static long GetWelcomeRemainingTime() => TimeLeft(game.GetFirstGameOpenTimestamp(), WelcomeSeconds);

    /// <summary>Never more than the whole time, even if the device's clock was ahead when it began.</summary>
    private static long TimeLeft(long begun, int seconds) => Math.Min(seconds, begun + seconds - now);

    /// <summary>The pack that the publisher sells at times, as the second of its list.</summary>
    public static ShopOffer? GetCustomShopOffer() =>
        ShopManager.Instance?.shopConfig is { shop_giftpacks: [_, var gift, ..] } ? Find(Choose("WelcomeOffer_Big", Products.Find(gift.productid) ?? TransactionIDSuffix.welcome_offer_big_d1)) : null;

    /// <summary>The large pack of tickets, while a special event runs.</summary>
    public static ShopOffer? GetLiveEventOffer() => game.CanEnterSpecialEvent() ? ShopOffers.BigEvent : null;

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

    /// <summary>In per cent, how much less an offer costs than its parts one by one. None if it isn't cheaper, or while prices are unknown.</summary>
    public static int? GetOfferPercentageDiscount(ShopOffer offer)
    {
        if (ShopManager.Instance is not { } shop || shop.GetPrice(offer.product) is not { } price)
            return null;
        float discount = MathF.Floor((1 - price / (offer.value / 100f / shop.GetLocalCurrencyToDollarConversionRate())) * 100);
        return discount is >= 1 and < 100 ? (int)discount : null;
    }

    /// <summary>Takes over the amounts that the publisher gives for its packs.</summary>
    public static void FillNetConfig(FennickServer.ShopConfig config)
    {
        if (config.feedback_characters is [var subscription, ..])
            Fill(ShopOffers.Subscription.OptionalShopItems, subscription.daily_extrewards);
        foreach (var (pack, item) in config.shop_gems.Zip(ShopItems.GemPacks))
            Fill([item], pack.rewards);
        foreach (var (pack, item) in config.shop_coins.Zip(ShopItems.CoinPacks))
        {
            Fill([item], pack.rewards);
            if (pack.cost is [{ count: > 0 } cost, ..])
                item.GemsCost = cost.count;
        }
        foreach (var (given, chest) in config.shop_chests.Zip(Chests.InShop))
            Fill(chest, given);
        foreach (var gift in config.firstrechargebag.Take(1).Concat(config.shop_giftpacks.Take(2)))
        {
            if (Products.Find(gift.productid) is { } product && ShopOffers.All.FirstOrDefault(offer => offer.product == product) is { } offer)
                Fill(offer.ShopItems, gift.rewards);
        }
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

    /// <summary>Each item takes the amount of what it holds, and only of the first such thing.</summary>
    private static void Fill(List<ShopItem> items, List<FennickServer.ShopUnit> units)
    {
        foreach (var unit in units.Where(static unit => unit.count > 0))
        {
            switch (unit.id)
            {
                case "coin" when items.Find(static item => item.CoinsAmount > 0) is { } coins:
                    coins.CoinsAmount = unit.count;
                    break;
                case "gem" when items.Find(static item => item.GemsAmount > 0) is { } gems:
                    gems.GemsAmount = unit.count;
                    break;
                case "ticket" when items.Find(static item => item is { SpecialEventTicketsAmount: > 0, CoinsAmount: 0 }) is { } tickets:
                    tickets.SpecialEventTicketsAmount = unit.count;
                    break;
                case "commoncards" or "rarecards" or "epiccards" or "randomcards" or "charactercards" when items.Find(static item => item.SkillCards.Count > 0) is { } cards:
                    cards.SkillCards = [$"{(unit.id == "randomcards" ? "ALL_CARDS" : unit.id == "charactercards" ? "CHARACTER_CARDS" : "GEAR_CARDS")} {unit.count}"];
                    break;
            }
        }
    }

    private static ShopOffer? Find(TransactionIDSuffix product) =>
        ShopOffers.All.FirstOrDefault(offer => offer.product == product) is { isWanted: true } offer ? offer.ForPlayer() : null;

    /// <summary>Remote configuration may put another pack in the place of one.</summary>
    private static TransactionIDSuffix Choose(string resource, TransactionIDSuffix otherwise) =>
        Products.Find(SWRVE.GetResourceAttribute(resource, "offer_id", otherwise.ToString())) ?? otherwise;
}
