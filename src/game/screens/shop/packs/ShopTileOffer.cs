using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>A pack for money, in a large house: the scene in its window shows what it holds, and who leads the squad that gets it.</summary>
public abstract class ShopTileOffer : ShopTile
{
    private const float ThingWidth = 176, ThingStep = 189;
    private static readonly Vector2 SceneSize = new(554, 410);

    private Text? _timeLeft;

    public override float width => 586;
    public override bool isTall => true;

    protected ShopOffer? displayedOffer { get; private set; }

    /// <summary>What is left of its time, in seconds.</summary>
    protected virtual long Duration => ShopOffersManager.Endless;

    private bool hasEnd => Duration != ShopOffersManager.Endless;

    protected sealed override string title => displayedOffer!.title;

    protected sealed override string contents => Describe(displayedOffer!);

    public sealed override bool Stock()
    {
        displayedOffer = ChooseOffer();
        return displayedOffer != null;
    }

    /// <summary>What can be bought here now.</summary>
    protected abstract ShopOffer? ChooseOffer();

    /// <summary>What a pack is, what it holds and how much cheaper that is.</summary>
    internal static string Describe(ShopOffer offer) =>
        string.Create(CultureInfo.InvariantCulture, $"{offer.product} {string.Join(' ', offer.ShopItems.Concat(offer.OptionalShopItems).SelectMany(static item => item.ToRewards()).Select(static reward => reward.reportName))} {ShopOffersManager.GetOfferPercentageDiscount(offer)} {InternetConnectionManager.isConnected}");

    /// <summary>Says how much cheaper a pack is than its parts, if it is.</summary>
    internal static void AddSale(SceneObject window, ShopOffer offer, float margin)
    {
        bool hasBadges = ShopPieces.hasBadges;
        if (ShopOffersManager.GetOfferPercentageDiscount(offer) is { } discount)
            window.AddTag(string.Format(Localizer.text("OFFER_VALUE_OFF"), discount), Place.TopLeft(margin, margin), Look.Brick);
        if (hasBadges && ShopOffers.Sales.TryGetValue(offer.productId, out int sale))
            window.AddTag(string.Format(Localizer.text("SHOP_SALE"), sale), Place.BottomRight(margin, margin), Look.Lamp);
        if (hasBadges && offer.productId == ShopOffers.BestSeller)
            window.AddTag(Localizer.text("SHOP_BEST_SELLER"), Place.BottomLeft(margin, margin), Look.Lamp);
    }

    protected override void Lay(SceneObject house)
    {
        var offer = displayedOffer!;
        var place = Place.Top(0, 72, SceneSize.X, SceneSize.Y);
        var scene = OfferPage.AddGoods(house, offer, place, 3.7f, InternetConnectionManager.isConnected);
        ShopPieces.MakeDoor(scene, () => OfferPopup.Show(offer, hasEnd ? () => Duration : null));
        AddSale(scene, offer, 12);
        _timeLeft = hasEnd ? scene.AddTime("", Place.TopRight(12, 12)) : null;
        ShopItem[] things = [.. offer.ShopItems.OrderByDescending(static item => item.character != CharacterIds.CHARACTER_NONE).ThenByDescending(static item => item.chest != "").ThenByDescending(static item => item.CoinsAmount > 0)];
        if (offer.isOfCards)
            things = [.. things.Where(static item => item.cards == null)]; // the others are to be seen already
        float width = offer.isOfCards ? SceneSize.X : ThingWidth;
        for (int i = 0; i < things.Length; i++)
        {
            // A thing may hold two: the second stands below the first.
            PlayerReward[] rewards = [.. things[i].ToRewards().OrderByDescending(static reward => reward is PlayerRewardChest)];
            var tile = RewardTile.Of(rewards[0]);
            var thing = house.AddReward(Place.TopLeft(16 + i * ThingStep, 498, width, 150), tile.picture, tile.name, rewards.Length > 1 ? $"+ {NameShortly(rewards[1])}" : "");
            if (rewards[0] is not PlayerRewardChest { Chest: var chest })
                continue;
            ShopPieces.MakeDoor(thing, () => ChestContentPopupHandler.Show(chest, showLocationInfo: true), takesFocus: false);
            thing.AddIcon(Icons.Info.line, Place.TopRight(8, 8, 26, 26), Look.Soft);
        }
        OfferButton.Add(house, offer, Place.Bottom(0, 20, 554, 92), "BUY_NOW_FOR");
    }

    private static string NameShortly(PlayerReward reward) => reward switch
    {
        PlayerRewardCardsOfEach => Localizer.text("SHOP_CARDS"),
        PlayerRewardDoubler => Localizer.text("DOUBLER_TITLE"),
        _ => reward.GetName(),
    };

    protected override void Tick()
    {
        if (_timeLeft == null)
            return;
        long left = Duration;
        if (left <= 0)
            onChange();
        else
            _timeLeft.text = OfferPage.WriteEnd(left);
    }
}
