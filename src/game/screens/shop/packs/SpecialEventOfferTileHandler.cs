using Grimsquad.Events;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The pack of tickets, while a special event runs.</summary>
public sealed class SpecialEventOfferTileHandler : ShopTileOffer
{
    protected override long Duration => Math.Max(0, SpecialEvent.end - SpecialEvent.now);

    protected override ShopOffer? ChooseOffer() => ShopOffersManager.GetLiveEventOffer();
}
