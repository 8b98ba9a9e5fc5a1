namespace Grimsquad.Shop;

/// <summary>Where an offer stands in the shop, and so what its purchase changes there.</summary>
public enum OfferKind { Gems, Rookie, Welcome, Custom, Special, Achievement, LiveEvent, Character, Subscription, BattlePass, Cards, Bundle }

/// <summary>What is bought at once: a product and what it holds.</summary>
public sealed record ShopOffer
{
    /// <summary>A scene built of what the offer holds.</summary>
    public const string GeneratedScene = "3DGeneratedSpecialOffer";

    public TransactionIDSuffix product;
    public OfferKind kind;

    /// <summary>The id of its title, and what stands in the title's gap, if it has one.</summary>
    public string Name = "", NameParameter = "";

    /// <summary>In per cent, how much cheaper it is said to be; 0 where nobody says anything.</summary>
    public int DiscountPercentage;

    /// <summary>The setting, as resource and attribute, that sells variants of it by how finely the game is drawn; none for most.</summary>
    public string QualityScaleEnabledSwrveResourceName = "", QualityScaleEnabledSwrveAttributeName = "";

    public List<ShopItem> ShopItems = [];

    /// <summary>What a subscription gives each day.</summary>
    public List<ShopItem> OptionalShopItems = [];

    /// <summary>The achievement that it belongs to.</summary>
    public string AchievementOfferId = "";

    /// <summary>The same once more, and twice as much of it.</summary>
    public bool isDoubled;

    /// <summary>The scene in which it is shown; empty for a plain window.</summary>
    public string Rendered3DPrefabName = GeneratedScene;

    /// <summary>In US cents, what its parts are worth one by one.</summary>
    public int value => ShopItems.Sum(static item => item.worth);

    public string title => Localizer.textOrOwn(Name) is var text && text.Contains("{0}") ? text.Replace("{0}", NameParameter) : text;

    /// <summary>It sells cards of a few kinds, and shows them as cards.</summary>
    public bool isOfCards => ShopItems.Count > 0 && ShopItems.Take(3).All(static item => item.cards != null);

    /// <summary>Names its purchase to the analytics.</summary>
    public string source => kind == OfferKind.Bundle ? "Deeplink" : isDoubled ? "SpecialOffer" : kind is OfferKind.Gems or OfferKind.Achievement or OfferKind.Character or OfferKind.BattlePass ? "Purchase" : "IAP";

    /// <summary>The same for one of its items: what a subscription brings on top has a name of its own.</summary>
    public string SourceOf(ShopItem item) => item.id == Content.ShopItems.SubscriptionBonus.id ? "Subscription Popup" : source;

    public string productId => product.ToProductId() + variant;

    /// <summary>What the product's name ends with.</summary>
    private string variant =>
        QualityScaleEnabledSwrveResourceName == "" || QualityScaleEnabledSwrveAttributeName == "" || !SWRVE.GetResourceAttribute(QualityScaleEnabledSwrveResourceName, QualityScaleEnabledSwrveAttributeName, false) ? ""
        : QualityManager.GetQualitySettings() switch { 0 => "_1", 2 => "_2", _ => "" };

    /// <summary>It doesn't offer anybody whom the player has, or it has something else in his place.</summary>
    public bool isWanted => !ShopItems.Exists(static item => item is { otherwise: null, isOwned: true });

    /// <summary>With what this player gets of it.</summary>
    public ShopOffer ForPlayer() => this with { ShopItems = ShopItems.ConvertAll(static item => item.given) };

    /// <summary>Whether the same is offered once more after its purchase, with <see cref="Double"/>. Never after packs with cards, or those that welcome somebody.</summary>
    public bool canBeDoubled => kind is OfferKind.Special or OfferKind.Custom && !product.ToString().StartsWith("welcome_", StringComparison.Ordinal) && !isDoubled && !ShopItems.Exists(static item => item.SkillCards.Count > 0);

    /// <summary>What may follow its purchase: twice the coins and gems, and its chest twice, for the same price.</summary>
    public ShopOffer Double()
    {
        List<ShopItem> items = [.. ShopItems.Select(static item => item with { CoinsAmount = 2 * item.CoinsAmount, GemsAmount = 2 * item.GemsAmount })];
        if (items.Find(static item => item.chest != "") is { } chest)
            items.Add(chest with { });
        return this with { ShopItems = items, isDoubled = true };
    }
}
