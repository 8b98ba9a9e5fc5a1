/*
 * Lists a pack's rewards in rows that open the offer's popup, above a button that buys the pack.
 * Stock has to find an offer before title, contents or Lay are used, as they rely on _offer not
 * being null.
 */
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
        // The local variable keeps the popup on the offer laid out here, even if Stock replaces
        // _offer later.
        var offer = _offer!;
        var goods = house.AddRect("Goods", Place.Top(0, 70, 290, 198));
        goods.AddColumn(Place.Fill(), 6, column =>
        {
            // An item can bring several rewards, and each gets its own row.
            foreach (var thing in offer.ShopItems.SelectMany(static item => item.ToRewards()).Select(RewardTile.Of))
                column.AddBox(Place.AlongTop(0, 62), Look.Tile).sceneObject
                    .AddTextWithIcon(thing.picture, thing.name, Lettering.StrongBody, Place.Left(16, 0));
        });
        // Without a function for the seconds left, the popup shows no countdown and doesn't close
        // by itself.
        ShopPieces.MakeDoor(goods, () => OfferPopup.Show(offer));
        OfferButton.Add(house, offer, Place.Bottom(0, 16, 290, 76), "BUY_NOW_FOR");
    }
}
