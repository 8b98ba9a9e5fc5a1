using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Devtools;

/// <summary>
/// Buys what players who like to spend money would: the packs sold once, the night watch, the pass, and gems for
/// the rest of the month's money.
/// </summary>
internal static class Spender
{
    /// <summary>Opens the payment for the most wanted offer that the money allows. False if there is none.</summary>
    public static bool Buy()
    {
        if (ShopManager.Instance is not { shopConfig: not null } shop || ShopManager.vouchers is not { } cents)
            return false;
        ShopOffersManager.DiscardOldShopOffers(); // as if the player looked around in the shop
        var wish = Wishes().OfType<ShopOffer>().FirstOrDefault(offer => shop.GetPrice(offer.product) * 100 <= cents);
        if (wish != null)
            PaymentSheet.Open(wish);
        return wish != null;
    }

    private static IEnumerable<ShopOffer?> Wishes() =>
    [
        ShopOffersManager.GetRookieShopOffer(), ShopOffersManager.GetWelcomeShopOffer(), ShopSubscription.GetOffer(),
        BattlePassManager.IsEnabled() && !GameData.Instance.Player.BattlePassVip ? ShopOffers.BattlePass : null,
        ShopOffersManager.GetCustomShopOffer(), ShopOffersManager.GetSpecialOffer(), ShopOffers.GemPacks[2],
    ];
}
