/*
 * Buys from the shop through a publisher with limited abilities, and checks regional prices and
 * expired offers. The long test creates the publisher before the game starts, buys a list of
 * offers, compares the orders that the publisher received, and then restarts the program to see
 * what the profile kept. The other tests convert prices without a running game, or wait for the
 * shop street to appear. A skill's static cost changes on the way, so it is read at construction
 * and put back in Dispose.
 */
using Grimsquad.Content;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Shop;

/// <summary>Tests the shop with a publisher that names few prices and offers only the basic requests.</summary>
public sealed class PlainPublisherTests : ShopFixture
{
    /// <summary>
    /// Field initializers run before the base constructor, so this is the cost from before the
    /// fixture does anything.
    /// </summary>
    private readonly int _cost = VantorSkills.CharacterFlamethrower.BuyCost;

    [Fact]
    public void EverythingHasAPriceAndCanBeBought()
    {
        using var publisher = new PlainPublisher(folder);
        GoShopping();
        game.offers.Queue("AchievementOfferChapter3");
        player.highestCompletedLevelIndex = 4;
        ShopOffersManager.DiscardOldShopOffers();
        // The list is complete before the first purchase, because a getter such as
        // GetRookieShopOffer returns null once its offer is sold.
        ShopOffer[] offers =
        [
            ShopSubscription.GetOffer()!, ShopOffersManager.GetRookieShopOffer()!, ShopOffersManager.GetWelcomeShopOffer()!,
            ShopOffersManager.GetSpecialOffer()!, ShopOffersManager.GetAchievementOffer()!,
            ShopOffers.Event, ShopOffers.BigEvent, ShopOffers.BattlePass, .. ShopOffers.GemPacks,
            .. ShopOffers.Leaders.Where(static offer => ShopOffers.Prices.ContainsKey(offer.product) && offer.isWanted),
        ];
        foreach (var offer in offers)
        {
            Assert.NotNull(shop.GetPriceText(offer.product));
            Buy(offer);
            Assert.Equal((offer.product, PurchaseStep.Delivered), (offer.product, purchaser!.step));
            OpenAll();
        }
        // Orders arrive in the sequence of the list above, so these are the subscription, the
        // rookie offer and the welcome offer.
        Assert.Equal([("subscription_vip_m", "30"), ("welcome_offer_1_d1", "6"), ("welcome_offer_rick_d1", "12")],
            publisher.orders.Take(3).Select(static order => (order.product[Products.Prefix.Length..], order.price)));
        Assert.Contains(publisher.orders, static order => order == ("com.fennick.kelvane.battle_pass", "9.99"));
        RunUntil(static () => VantorSkills.CharacterFlamethrower.BuyCost == 4321);
        Assert.True(ShopSubscription.isRunning);
        Assert.True(ShopSubscription.Claim());

        // This publisher doesn't store subscriptions, so the profile does.
        game.finalSavePlayerData();
        World.Reset();
        Preferences.Reload();
        StartProgram();
        ComeHome();
        Assert.True(ShopSubscription.isRunning);
        Assert.Null(ShopSubscription.GetOffer());
        Assert.DoesNotContain(errors, static error => error.Contains("sending the request"));
    }

    /// <summary>
    /// With 9.99 as the base price, US has a fixed 2 for the large pack but 9.99 * 0.15 = 1.4985
    /// for the pass, TW multiplies both by 5 to 49.95, and CN leaves both as they are. The floats
    /// are compared without a tolerance.
    /// </summary>
    [Theory]
    [InlineData("US", 2, 9.99f * 0.15f)]
    [InlineData("TW", 9.99f * 5, 9.99f * 5)]
    [InlineData("CN", 9.99f, 9.99f)]
    public void PricesThatThePublisherOmitsAreInItsRegionsCurrency(string region, float large, float pass)
    {
        var currency = Currency.OfRegion(region);
        Assert.Equal((large, pass),
            (currency.PriceOf(TransactionIDSuffix.large_hc, 9.99f), currency.PriceOf(TransactionIDSuffix.battle_pass, 9.99f)));
    }

    /// <summary>An offer that expires at once must not make the street and its house update each other forever.</summary>
    [Theory]
    [InlineData("""{"SpecialOffer":{"SpecialOfferDurationSeconds":0}}""")]
    [InlineData("""{"SpecialOffer":{"SpecialOfferDurationSeconds":-1},"WelcomeOffer_Big":{"offer_id":"live_event_1_d1"}}""")]
    [InlineData("""{"CustomOffer":{"CustomOfferDurationSeconds":1}}""")]
    public void TheStreetOpensWithExpiredOffers(string settings)
    {
        GoShopping();
        // This has to follow GoShopping, which returns only when shopConfig is loaded; the next
        // line adds to it.
        Set(settings);
        shop.shopConfig!.shop_giftpacks.Add(new() { productid = ShopOffers.Custom.productId });
        MenuStateManager.Instance!.Show<ShopPanelHandler>();
        PlayUntil(static () => Scenes.Find<ShopStreet>() != null);
    }

    public override void Dispose()
    {
        VantorSkills.CharacterFlamethrower.BuyCost = _cost;
        base.Dispose();
    }
}
