using Grimsquad.Content;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Devtools;

/// <summary>What somebody buys who likes to: the packs that are there once, the night watch, the pass, and for the rest of a month's money gems.</summary>
internal static class Spender
{
    /// <summary>Goes to the desk with what he wants most and can pay. False if there is nothing.</summary>
    public static bool Buy()
    {
        if (ShopManager.Instance is not { shopConfig: not null } shop || PaymentDesk.playMoney is not { } cents)
            return false;
        var wish = Wishes().OfType<ShopOffer>().FirstOrDefault(offer => shop.GetPrice(offer.product) * 100 <= cents);
        if (wish != null)
            PaymentSheet.Open(wish);
        return wish != null;
    }

    private static IEnumerable<ShopOffer?> Wishes() =>
    [
        ShopOffersManager.GetRookieShopOffer(), ShopOffersManager.GetWelcomeShopOffer(), ShopSubscription.GetOffer(),
        GameData.Instance.GetBattlePassVip() ? null : ShopOffers.BattlePass, ShopOffersManager.GetCustomShopOffer(), ShopOffersManager.GetSpecialOffer(), ShopOffers.GemPacks[2],
    ];
}
