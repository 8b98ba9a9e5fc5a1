using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Sells a pack for a day after some chapters and after good places in the league.</summary>
public sealed class ShopAchievementOfferTileHandler : ShopTileOffer
{
    protected override long Duration => Math.Max(0, ShopOffersManager.GetAchievementRemainingTime());

    protected override ShopOffer? ChooseOffer() => ShopOffersManager.GetAchievementOffer();
}
