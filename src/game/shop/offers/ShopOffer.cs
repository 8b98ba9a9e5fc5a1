namespace Grimsquad.Shop;

/// <summary>Where an offer stands in the shop, and so what its purchase changes there.</summary>
public enum OfferKind { Gems, Rookie, Welcome, Custom, Special, Achievement, LiveEvent, Character, Subscription, BattlePass }

/// <summary>What is bought at once: a product and what it holds.</summary>
public sealed record ShopOffer
{
    public TransactionIDSuffix product;
    public OfferKind kind;

    /// <summary>The id of its title.</summary>
    public string Name = "";

    public List<ShopItem> ShopItems = [];

    /// <summary>What a subscription gives each day.</summary>
    public List<ShopItem> OptionalShopItems = [];

    /// <summary>The achievement that it belongs to.</summary>
    public string AchievementOfferId = "";

    /// <summary>The same once more, and twice as much of it.</summary>
    public bool isDoubled;

    /// <summary>In US cents, what its parts are worth one by one.</summary>
    public int value => ShopItems.Sum(static item => item.ValueInCents);

    public string productId => product.ToProductId();

    /// <summary>It doesn't offer anybody whom the player has, or it has something else in his place.</summary>
    public bool isWanted => !ShopItems.Exists(static item => item is { otherwise: null, isOwned: true });

    /// <summary>With what this player gets of it.</summary>
    public ShopOffer ForPlayer() => this with { ShopItems = ShopItems.ConvertAll(static item => item.given) };

    /// <summary>Whether the same is offered once more after its purchase, with <see cref="Double"/>. Never after packs with cards.</summary>
    public bool canBeDoubled => kind == OfferKind.Special && !isDoubled && !ShopItems.Exists(static item => item.SkillCards.Count > 0);

    /// <summary>What may follow its purchase: twice the coins and gems, and its chest twice, for the same price.</summary>
    public ShopOffer Double()
    {
        List<ShopItem> items = [.. ShopItems.Select(static item => item with { CoinsAmount = 2 * item.CoinsAmount, GemsAmount = 2 * item.GemsAmount })];
        if (items.Find(static item => item.chest != "") is { } chest)
            items.Add(chest with { });
        return this with { ShopItems = items, isDoubled = true };
    }
}
