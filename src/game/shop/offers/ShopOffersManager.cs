using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>
/// The packs that this player can buy now. There are none until packs are sold, and none contains a character that the player already owns.
/// The methods here only read; <see cref="DiscardOldShopOffers"/> and <see cref="OnBought"/> are the only ones that end offers and begin
/// others.
/// </summary>
public static partial class ShopOffersManager
{
    /// <summary>The remaining time of offers without an end.</summary>
    public const long Endless = long.MaxValue;

    /// <summary>Seconds that a personal offer lasts, unless settings change it.</summary>
    private const int OfferSeconds = Utils.DAY_IN_SECONDS;

    private const int MissionsBeforeWelcome = 4;

    private static GameData game => GameData.Instance;
    private static Assortment goods => Assortment.current;
    private static long now => Utils.getSystemTimestamp();

    private static FennickServer.ShopConfig? list => ShopManager.Instance?.shopConfig;

    /// <summary>The pack for the first purchase, until it is bought. Like all packs, it is sold only if the publisher lists it.</summary>
    public static ShopOffer? GetRookieShopOffer() =>
        !ShopManager.sellsPacks || list is { firstrechargebag: [] }
        || game.Player.verifiedPurchasesIds.Contains(goods.rookie.product.ToString()) ? null : goods.rookie;

    /// <summary>The welcome pack for new players, after their first missions.</summary>
    public static ShopOffer? GetWelcomeShopOffer() =>
        !ShopManager.sellsPacks || list is { shop_giftpacks: [] }
        || game.missionsWon < MissionsBeforeWelcome ? null
        : Choose("WelcomeOffer", goods.welcome.product, goods.welcome.product) is { } product ? Find(product) : null;

    /// <summary>
    /// Seconds until the welcome pack's time starts again. It has the same time as the special offer, but only if the settings name one.
    /// </summary>
    public static long GetWelcomeRemainingTime() =>
        SWRVE.GetResourceAttribute("SpecialOffer", "SpecialOfferDurationSeconds", -1) <= 0 ? Endless : GetSpecialOfferRemainingTime();

    /// <summary>
    /// The remaining seconds, at most the whole duration, even if the clock was wrong at the start. Offers without a duration are endless.
    /// </summary>
    private static long TimeLeft(long begun, int seconds) => seconds <= 0 ? Endless : Math.Min(seconds, begun + seconds - now);

    /// <summary>
    /// The publisher's temporary pack, which is the second in his list. It can be any known pack; unknown ones aren't sold.
    /// </summary>
    public static ShopOffer? GetCustomShopOffer()
    {
        if (!ShopManager.sellsPacks || list is not { shop_giftpacks: [_, var gift, ..] })
            return null;
        const TransactionIDSuffix Unknown = TransactionIDSuffix.welcome_offer_big_d1;
        var product = Choose("WelcomeOffer_Big", Products.Find(gift.productid) ?? Unknown, Unknown);
        return product is { } known and not Unknown && Find(known) is { } offer ? offer with { kind = OfferKind.Custom } : null;
    }

    private static int customOfferSeconds => SWRVE.GetResourceAttribute("CustomOffer", "CustomOfferDurationSeconds", -1);

    /// <summary>Seconds until the temporary pack's time starts again.</summary>
    public static long GetCustomRemainingTime() => TimeLeft(game.Player.customOfferTimestamp, customOfferSeconds);

    /// <summary>Whether the player hasn't seen the current temporary or special offer.</summary>
    public static bool hasNewOffer => ShopManager.sellsPacks && (GetCustomShopOffer() != null
        ? game.Player.customOfferTimestamp == 0 || GetCustomRemainingTime() <= 0
        || game.Player.customOfferTimestamp != game.Player.customOfferNotificationTimestamp
        : GetSpecialOfferRemainingTime() <= 0 || game.Player.specialOfferTimestamp != game.Player.specialOfferNotificationTimestamp);

    /// <summary>The large ticket pack, during special events.</summary>
    public static ShopOffer? GetLiveEventOffer() => ShopManager.sellsPacks && game.SellsEventTickets() ? goods.tickets : null;

    /// <summary>
    /// The offer for a character; null if the player owns the character. While the welcome pack contains the character, it is offered
    /// instead, since it costs less. Orson comes only with the subscription.
    /// </summary>
    public static ShopOffer? GetCharacterOffer(CharacterIds character) =>
        !ShopManager.sellsPacks ? null
        : GetWelcomeShopOffer() is { } pack && pack.ShopItems.Exists(item => item.character == character) ? pack
        : goods.leaders.FirstOrDefault(offer => offer.ShopItems[0].character == character) is { isWanted: true } offer ? offer : null;

    /// <summary>The offer for gear that settings have priced in money; null for other gear.</summary>
    public static ShopOffer? GetGearOffer(Skill gear) =>
        !ShopManager.sellsPacks ? null
        : goods.offers.FirstOrDefault(offer => offer.kind == OfferKind.Gear && offer.ShopItems[0].gear == gear.Id);

    /// <summary>The offer with a product's name, for example from a gift code; null if it is unknown.</summary>
    public static ShopOffer? FindOffer(string productId) =>
        Products.Find(productId) is { } product
        && goods.offers.Concat(CombineSpecialOffers()).FirstOrDefault(offer => offer.product == product) is { } found
        ? found.ForPlayer()
        : null;

    /// <summary>
    /// The discount in per cent compared with the single parts, at most the advertised one. Null if there is none or prices are unknown.
    /// </summary>
    public static int? GetOfferPercentageDiscount(ShopOffer offer)
    {
        if (ShopManager.Instance is not { } shop || shop.GetPrice(offer.product) is not { } price)
            return null;
        float discount = MathF.Floor((1 - price / (offer.value / 100f / shop.GetLocalCurrencyToDollarConversionRate())) * 100);
        if (offer.DiscountPercentage > 0)
            discount = Math.Min(discount, offer.DiscountPercentage);
        return discount is >= 1 and < 100 ? (int)discount : null;
    }

    private static ShopOffer? Find(TransactionIDSuffix product) =>
        goods.offers.FirstOrDefault(offer => offer.product == product) is { isWanted: true } offer ? offer.ForPlayer() : null;

    /// <summary>Replaces a pack by another one if the settings name it. An empty name removes the pack.</summary>
    /// <param name="unknown">The result for unknown names.</param>
    private static TransactionIDSuffix? Choose(string resource, TransactionIDSuffix otherwise, TransactionIDSuffix unknown) =>
        SWRVE.GetResourceAttribute(resource, "offer_id", otherwise.ToString()) is not { Length: > 0 } name ? null
        : Products.Find(name) ?? (Enum.TryParse(name, out TransactionIDSuffix numbered) && Enum.IsDefined(numbered) ? numbered : unknown);
}
