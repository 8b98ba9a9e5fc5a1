/*
 * Builds the whole shop list anew for each request from ShopOffers, ShopItems and Chests, and
 * returns it as JSON. Small helpers turn table entries into the publisher's form, with PriceOf for
 * prices in money and UnitsOf for rewards. The only state kept here is a start time in
 * Preferences, from which the weeks for the custom pack are counted. The numbers of videos come
 * from ShopTimesTopic.
 */
using System.Globalization;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Content;

/// <summary>
/// The shop list of the built-in publisher, made from the game's own tables. Every second week it has a custom pack, a different one each
/// time.
/// </summary>
internal sealed class ShopListTopic : PublisherTopic
{
    private const string SinceKey = "Publisher.ShopSince";
    private const int Week = 7 * Utils.DAY_IN_SECONDS;

    public override IReadOnlyList<string> paths => [Game + "Shop/getshoplist"];

    public override string Answer(string path, string data)
    {
        int now = (int)Utils.deviceSeconds;
        int since = Preferences.GetInt(SinceKey);
        // Zero counts as no start yet, so the weeks begin with this request. A start in the future
        // would make the week zero or negative, and no custom pack would come until the clock had
        // caught up.
        if (since == 0 || since > now) // a wrong clock may have left a time in the future
            Preferences.SetInt(SinceKey, since = now);
        // Whole weeks since the start, from 0. Even weeks have no custom pack. Week 1 takes pack 1
        // / 2 % 3 = 0, week 3 takes pack 1, week 5 pack 2, and week 7 starts over with pack 0.
        int week = (now - since) / Week;
        return Json.Write(new FennickServer.ShopConfig
        {
            feedback_characters =
            [
                new()
                {
                    giftid = "1", daily_extrewards = UnitsOf(ShopOffers.Subscription.OptionalShopItems),
                    price = PriceOf(ShopOffers.Subscription), productid = ShopOffers.Subscription.productId,
                },
            ],
            firstrechargebag = [GiftOf(ShopOffers.Rookie)],
            shop_giftpacks = week % 2 == 1
                ? [GiftOf(ShopOffers.Welcome), GiftOf(ShopOffers.CustomPacks[week / 2 % ShopOffers.CustomPacks.Count])]
                : [GiftOf(ShopOffers.Welcome)],
            shop_chests = [.. Chests.InShop.Select(ChestOf)],
            shop_cards = new() { flushcost = [Unit("gem", 10)], flushcd = ShopTimesTopic.CardSeconds },
            shop_coins = [.. ShopItems.CoinPacks.Select(static (pack, i) =>
                new FennickServer.ShopCoin { coinid = i.ToString(CultureInfo.InvariantCulture), rewards = UnitsOf([pack]),
                cost = [Unit("gem", pack.GemsCost)] })],
            shop_gems = [.. ShopItems.GemPacks.Select(GemOf)],
        });
    }

    /// <summary>
    /// The type follows from the position in Chests.InShop, so a new order there also changes which
    /// chest is shown as "midbox" or "bigbox".
    /// </summary>
    private static FennickServer.ShopChest ChestOf(TokenCurrencyChest chest, int index) => new()
    {
        chestid = index.ToString(CultureInfo.InvariantCulture), description = chest.ChestName,
        chesttype = index switch { 2 => "midbox", 3 => "bigbox", _ => "smallbox" },
        drop_rate = chest.rates,
        cost = [Unit("gem", chest.GemsCost)],
    };

    /// <summary>
    /// Index 0 is the pack for videos: it has no price or product, but carries the video counts.
    /// ShopOffers.GemPacks leaves that pack out, hence index - 1: pack 3, GemsLarge, finds its
    /// price at offer 2, large_hc.
    /// </summary>
    private static FennickServer.ShopGem GemOf(ShopItem pack, int index) => new()
    {
        gemid = index.ToString(CultureInfo.InvariantCulture), rewards = UnitsOf([pack]), discountdesc = "0",
        hotdesc = pack.BadgeBestSeller ? "1" : "0",
        price = index == 0 ? "" : PriceOf(ShopOffers.GemPacks[index - 1]), productid = index == 0 ? ""
            : ShopOffers.GemPacks[index - 1].productId,
        totaladcount = index == 0 ? ShopTimesTopic.GemFilms : 0, curadcount = index == 0 ? ShopTimesTopic.gemFilmsSeen : 0,
    };

    private static FennickServer.ShopGift GiftOf(ShopOffer offer) =>
        new() { giftid = offer.product.ToString(), rewards = UnitsOf(offer.ShopItems),
            price = PriceOf(offer), productid = offer.productId };

    /// <summary>
    /// The lookup throws for a product that isn't in Prices, so an offer needs a price there before
    /// it can be listed.
    /// </summary>
    private static string PriceOf(ShopOffer offer) =>
        Vouchers.PriceOf(ShopOffers.Prices[offer.product]).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Only coins, gems and tickets become units, and amounts of zero are dropped. Rookie gives 330
    /// "gem" and 2000 "coin", and nothing for its chest.
    /// </summary>
    private static List<FennickServer.ShopUnit> UnitsOf(IEnumerable<ShopItem> items) =>
    [
        .. items.SelectMany(static item =>
            new[] { Unit("coin", item.CoinsAmount), Unit("gem", item.GemsAmount), Unit("ticket", item.SpecialEventTicketsAmount) })
            .Where(static unit => unit.count > 0),
    ];

    private static FennickServer.ShopUnit Unit(string id, int count) => new() { id = id, count = count };
}
