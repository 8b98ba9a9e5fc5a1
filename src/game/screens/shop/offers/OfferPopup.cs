using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>An offer: what is in it stands beside a view of it, and what it costs on the button.</summary>
public sealed class OfferPopup : GameScreen
{
    private ShopOffer _offer = null!;
    private Func<long>? _secondsLeft;
    private Text? _time;
    private long _shown = -1;

    /// <param name="secondsLeft">None for an offer without an end.</param>
    public static void Show(ShopOffer offer, Func<long>? secondsLeft = null) => Open<OfferPopup>(order: 30, popup => (popup._offer, popup._secondsLeft) = (offer, secondsLeft));

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        bool isCheaper = ShopOffersManager.GetOfferPercentageDiscount(_offer) != null;
        var popup = canvas.AddPopup(_offer.title, OfferPage.Width, OfferPage.Height, panel =>
        {
            var scene = OfferPage.AddGoods(panel, _offer);
            ShopTileOffer.AddSale(scene, _offer, 16); // as on the house that one comes from
            if (_secondsLeft != null)
                _time = scene.AddTime("", Place.TopRight(16, 16));
            panel.AddText(Localizer.text("OFFER_ALL"), Lettering.Label, Place.TopLeft(OfferPage.Column, 132));
            OfferPage.AddContents(panel, _offer);
            OfferPage.AddPurchase(panel, _offer, isCheaper ? Localizer.text("OFFER_CHEAPER") : "", Close);
        }, Close);
        OfferPage.MarkAsSeen(_offer);
        OfferPage.Arrive(this, popup, "OfferPopup");
    }

    /// <summary>What has ended isn't offered any longer.</summary>
    protected override void Update()
    {
        if (_secondsLeft == null || _secondsLeft() is var left && left == _shown)
            return;
        _shown = left;
        _time!.text = OfferPage.WriteEnd(Math.Max(0, left));
        if (left > 0 || ShopManager.Instance?.purchaser != null)
            return;
        Close();
        Toast.Show(Localizer.text("OFFER_ENDED"));
    }
}
