namespace Grimsquad.Shop;

/// <summary>The offer's place in the shop, which determines the effects of its purchase there.</summary>
public enum OfferKind { Gems, Rookie, Welcome, Custom, Special, Achievement,
    LiveEvent, Character, Subscription, BattlePass, Cards, Bundle, Gear }

/// <summary>A product and its contents.</summary>
public sealed record ShopOffer
{
    /// <summary>The name of a scene that is generated from the contents.</summary>
    public const string GeneratedScene = "3DGeneratedSpecialOffer";

    public TransactionIDSuffix product;
    public OfferKind kind;

    /// <summary>The id of the title, and the text for its placeholder.</summary>
    public string Name = "", NameParameter = "";

    /// <summary>The advertised discount in per cent; 0 if none is advertised.</summary>
    public int DiscountPercentage;

    /// <summary>The group and name of the setting that sells separate products by graphics quality; empty for most offers.</summary>
    public string QualityScaleEnabledSwrveResourceName = "", QualityScaleEnabledSwrveAttributeName = "";

    public List<ShopItem> ShopItems = [];

    /// <summary>The daily rewards of a subscription.</summary>
    public List<ShopItem> OptionalShopItems = [];

    /// <summary>The achievement that triggers this offer.</summary>
    public string AchievementOfferId = "";

    /// <summary>Whether this is a repeated offer with twice the contents.</summary>
    public bool isDoubled;

    /// <summary>The scene that shows the offer; empty for a plain window.</summary>
    public string Rendered3DPrefabName = GeneratedScene;

    /// <summary>The total value of the contents in US cents.</summary>
    public int value => ShopItems.Sum(static item => item.worth);

    public string title => Localizer.textOrOwn(Name) is var text && text.Contains("{0}") ? text.Replace("{0}", NameParameter) : text;

    /// <summary>Whether the offer holds only cards and is shown as cards.</summary>
    public bool isOfCards => ShopItems.Count > 0 && ShopItems.Take(3).All(static item => item.cards != null);

    /// <summary>The source of the purchase in reports.</summary>
    public string source => kind == OfferKind.Bundle ? "Deeplink" : isDoubled ? "SpecialOffer"
        : kind is OfferKind.Gems or OfferKind.Achievement or OfferKind.Character or OfferKind.Gear or OfferKind.BattlePass
            ? "Purchase"
            : "IAP";

    /// <summary>The source of an item in reports. The subscription's bonus has its own.</summary>
    public string SourceOf(ShopItem item) => item.id == Assortment.current.subscriptionBonus.id ? "Subscription Popup" : source;

    public string productId => product.ToProductId() + variant;

    /// <summary>The suffix of the product's name for the graphics quality.</summary>
    private string variant =>
        QualityScaleEnabledSwrveResourceName == "" || QualityScaleEnabledSwrveAttributeName == ""
        || !SWRVE.GetResourceAttribute(QualityScaleEnabledSwrveResourceName, QualityScaleEnabledSwrveAttributeName, false) ? ""
        : QualityManager.GetQualitySettings() switch { 0 => "_1", 2 => "_2", _ => "" };

    /// <summary>Whether the player would receive no character or gear that he already owns.</summary>
    public bool isWanted => !ShopItems.Exists(static item => item.given.isOwned);

    /// <summary>Returns the offer with the items that this player receives.</summary>
    public ShopOffer ForPlayer() => this with { ShopItems = ShopItems.ConvertAll(static item => item.given) };

    /// <summary>
    /// Whether <see cref="Double"/> follows its purchase: after each special offer, and after custom packs without cards. Welcome packs can't be
    /// doubled.
    /// </summary>
    public bool canBeDoubled => !isDoubled && !product.ToString().StartsWith("welcome_", StringComparison.Ordinal)
        && (kind == OfferKind.Special || kind == OfferKind.Custom && !ShopItems.Exists(static item => item.SkillCards.Count > 0));

    /// <summary>Returns the offer that may follow its purchase: twice the coins, gems and chests for the same price.</summary>
    public ShopOffer Double()
    {
        var items = ShopItems.ConvertAll(static item => item with { CoinsAmount = 2 * item.CoinsAmount, GemsAmount = 2 * item.GemsAmount });
        if (items.Find(static item => item.chest != "") is { } chest)
            items.Add(chest with { });
        return this with { ShopItems = items, isDoubled = true };
    }
}
