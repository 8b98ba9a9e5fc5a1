/*
 * Feeds the welcome offer and its seconds left, never below 0, to ShopTileOffer, which lays out
 * the house and calls onChange at 0.
 */
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Sells the welcome pack.</summary>
public sealed class ShopSpecialOfferTileHandler : ShopTileOffer
{
    protected override long Duration => Math.Max(0, ShopOffersManager.GetWelcomeRemainingTime());

    protected override ShopOffer? ChooseOffer() => ShopOffersManager.GetWelcomeShopOffer();
}
