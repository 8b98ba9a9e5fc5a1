using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Sells a pack of tickets while a special event runs.</summary>
public sealed class SpecialEventOfferTileHandler : ShopTileOffer
{
    protected override ShopOffer? ChooseOffer() => ShopOffersManager.GetLiveEventOffer();
}
