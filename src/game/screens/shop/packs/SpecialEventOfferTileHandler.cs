using Grimsquad.Events;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The pack of tickets, while a special event runs. Settings can have it say until when.</summary>
public sealed class SpecialEventOfferTileHandler : ShopTileOffer
{
    protected override long Duration => base.Duration;

    protected override ShopOffer? ChooseOffer() => ShopOffersManager.GetLiveEventOffer();
}
