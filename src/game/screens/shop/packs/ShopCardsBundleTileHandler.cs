using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Sells a bundle of cards for the equipped gear, for a day.</summary>
public sealed class ShopCardsBundleTileHandler : ShopTileOffer
{
    protected override long Duration => Math.Max(0, CardBundle.secondsLeft);

    protected override ShopOffer? ChooseOffer() => CardBundle.Get();
}
