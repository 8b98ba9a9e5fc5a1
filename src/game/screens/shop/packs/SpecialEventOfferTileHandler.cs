using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Sells a pack of tickets while a special event runs. Only its popup tells when that ends.</summary>
public sealed class SpecialEventOfferTileHandler : ShopTileOffer
{
    protected override Func<long> secondsLeft => static () => SpecialEvent.end - SpecialEvent.now;

    protected override ShopOffer? ChooseOffer() => ShopOffersManager.GetLiveEventOffer();
}
