using Grimsquad.Content;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Ways from anywhere in the menu to the shop.</summary>
public sealed partial class MenuStateManager
{
    /// <summary>Opens the shop where the currency is sold.</summary>
    public void OpenShop(GameCurrency currency)
    {
        Show<ShopPanelHandler>();
        _panels.Find<ShopPanelHandler>().OpenShop(currency);
    }

    /// <summary>Opens the shop at the coin doubler.</summary>
    public void OpenShopAtCoinDoublerTiles()
    {
        Show<ShopPanelHandler>();
        _panels.Find<ShopPanelHandler>().OpenShopAndMoveToCoinDoublerTiles();
    }

    /// <summary>Opens the shop at the row of cards.</summary>
    public void OpenShopAtCards()
    {
        Show<ShopPanelHandler>();
        _panels.Find<ShopPanelHandler>().OpenShopAtCards();
    }

    /// <summary>Whether the shop has gems that the player can pay for.</summary>
    internal static bool canBuyGems => ShopManager.sellsPacks && (ShopManager.Instance is not { } shop
        || !ShopOffers.GemPacks.All(pack => shop.GetPrice(pack.product) is { } price && !FennickServer.CanPay(price)));

    /// <summary>Opens the shop at the gems. A player who can't pay for any there is told where to earn some.</summary>
    private void NotEnoughGems(int lack)
    {
        if (canBuyGems)
        {
            OpenShop(GameCurrency.GEMS);
            return;
        }
        var next = GalaxyMapPanel.nextStep;
        PopupScreen.Ask("NotEnoughCash", Localizer.text("NOT_ENOUGH_GEMS"),
            string.Format(Localizer.text("GEMS_TO_EARN"), Utils.FormatCount(lack)), (next.text, PlayOn), later);

        void PlayOn()
        {
            CloseOthers();
            next.take();
        }
    }

    /// <summary>
    /// Offers coins for a film, if one is available. If they wouldn't be enough, playing on comes first. Without a film, a second purchase
    /// without enough coins asks whether to go to the shop.
    /// </summary>
    private void NotEnoughCoins(int lack)
    {
        if (!game.unlocks.Has(Unlock.Shop))
            return;
        if (!FreeCoins.hasFilmForLack)
        {
            NotEnoughCurrencyPopUp.ShowCurrencyPopup(lack, GameCurrency.COINS);
            return;
        }
        var next = GalaxyMapPanel.nextStep;
        (string, Action) film = (Localizer.text("WATCH_FILM"), FreeCoins.PlayFilmForLack);
        PopupScreen.Ask("NotEnoughCash", Localizer.text("NOT_ENOUGH_COINS"),
            string.Format(Localizer.text("FILM_FOR_COINS"), Utils.FormatCount(lack), FreeCoins.ForFilm),
            lack > FreeCoins.ForFilm ? [(next.text, next.take), later, film] : [film, later]);
    }

    private static (string, Action) later => (Localizer.text("RATE_US_LATER"), static () => { });
}
