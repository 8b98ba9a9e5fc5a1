using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Offers the pack that was just bought once more with twice the coins, gems and chests. It is offered once and has no time limit.
/// </summary>
public sealed class DoubledOfferPopup : GameScreen
{
    private ShopOffer _bought = null!;

    public static void Show(ShopOffer bought) => Open<DoubledOfferPopup>(order: 30, popup => popup._bought = bought);

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) =>
        canvas.AddPopup(Localizer.text("SPECIAL_PROMOTION"), OfferPage.Width, OfferPage.Height, LayPanel, Close);

    private void LayPanel(SceneObject panel)
    {
        var doubled = _bought.Double();
        OfferPage.AddGoods(panel, doubled);
        OfferPage.AddOffer(panel, Localizer.text("DOUBLE_CONTENT"), doubled, Localizer.text("OFFER_DOUBLED_NOTE"), Close, _bought);
    }
}
