using Grimsquad.Content;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Sells the pack for a first purchase, in a small house.</summary>
public sealed class ShopRookieOfferTileHandler : ShopTile
{
    private ShopOffer? _offer;

    public override float width => 322;

    protected override string title => _offer!.title;
    protected override string contents => ShopTileOffer.Describe(_offer!);

    public override bool Stock()
    {
        _offer = ShopOffersManager.GetRookieShopOffer();
        return _offer != null;
    }

    protected override void Lay(SceneObject house)
    {
        var offer = _offer!;
        var window = house.AddDisplay(Place.Top(0, 70, 290, 198), ShopPieces.Plain, Pictures.Welcome,
            InternetConnectionManager.isConnected);
        ShopPieces.MakeDoor(window, () => OfferPopup.Show(offer));
        OfferButton.Add(house, offer, Place.Bottom(0, 16, 290, 76), "BUY_NOW_FOR");
    }
}
