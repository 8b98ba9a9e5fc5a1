using Grimsquad.Content;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The popup of an offer, with its scene, its contents and its price.</summary>
public sealed class OfferPopup : GameScreen
{
    /// <summary>Distance of the tags from the edges of the scene.</summary>
    private const float Margin = 16;

    private ShopOffer _offer = null!;
    private Func<long>? _secondsLeft;
    private Text? _time;
    private long _shown = -1;

    /// <param name="secondsLeft">Returns the seconds until the offer ends; null if it doesn't end.</param>
    public static void Show(ShopOffer offer, Func<long>? secondsLeft = null) =>
        Open<OfferPopup>(order: 30, popup => (popup._offer, popup._secondsLeft) = (offer, secondsLeft));

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        bool isCheaper = ShopOffersManager.GetOfferPercentageDiscount(_offer) != null;
        var popup = canvas.AddPopup(_offer.title, OfferPage.Width, OfferPage.Height, panel =>
        {
            var scene = OfferPage.AddGoods(panel, _offer);
            AddSale(scene, _offer);
            if (_secondsLeft != null)
                _time = scene.AddTime("", Place.TopRight(Margin, Margin));
            OfferPage.AddOffer(panel, Localizer.text("OFFER_ALL"), _offer, isCheaper ? Localizer.text("OFFER_CHEAPER") : "", Close);
        }, Close);
        OfferPage.MarkAsSeen(_offer);
        OfferPage.Arrive(this, popup);
    }

    /// <summary>Updates the time left, and closes the popup when the offer ends.</summary>
    protected override void Update()
    {
        if (_secondsLeft == null || _secondsLeft() is var left && left == _shown)
            return;
        _shown = left;
        _time!.text = OfferPage.WriteEnd(Math.Max(0, left));
        if (left > 0 || Scenes.Find<PaymentSheet>() != null)
            return;
        Close();
        Toast.Show(Localizer.text("OFFER_ENDED"));
    }

    /// <summary>Adds a tag for the discount and, if enabled, one for the best seller.</summary>
    internal static void AddSale(SceneObject window, ShopOffer offer)
    {
        if (ShopOffersManager.GetOfferPercentageDiscount(offer) is { } discount)
            window.AddTag(string.Format(Localizer.text(ShopPieces.hasBadges ? "SHOP_SALE" : "OFFER_VALUE_OFF"), discount),
                Place.TopLeft(Margin, Margin), Look.Face, size: 17);
        if (ShopPieces.hasBadges && ShopPieces.hasBestSellers && offer.productId == ShopOffers.BestSeller)
            window.AddTag(Localizer.text("SHOP_BEST_SELLER"), Place.BottomLeft(Margin, Margin), Look.Lamp);
    }
}
