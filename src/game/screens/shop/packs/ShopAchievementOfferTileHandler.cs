using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The pack that follows some chapters and good places in the league, for a day.</summary>
public sealed class ShopAchievementOfferTileHandler : ShopTileOffer
{
    public override bool beginsWhenSeen => GameData.Instance.CurrentlyDisplayedAchievementOffer == "" || Duration == 0;

    protected override long Duration => Math.Max(0, ShopOffersManager.GetAchievementRemainingTime());

    protected override ShopOffer? ChooseOffer() => ShopOffersManager.GetAchievementOffer();
}
