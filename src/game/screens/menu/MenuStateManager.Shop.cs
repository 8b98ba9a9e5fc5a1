using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The ways from anywhere in the menu to what the player lacks.</summary>
public sealed partial class MenuStateManager
{
    /// <summary>Shows where it can be had; the purse says how much is missing. What lies over the menu gives way.</summary>
    public void OpenShop(GameCurrency currency)
    {
        ShowShop();
        _panels.Find<ShopPanelHandler>().OpenShop(currency);
    }

    /// <summary>Shows where one has coins count double.</summary>
    public void OpenShopAtCoinDoublerTiles()
    {
        ShowShop();
        _panels.Find<ShopPanelHandler>().OpenShopAndMoveToCoinDoublerTiles();
    }

    /// <summary>A chest that is being opened stays until it is empty.</summary>
    private void ShowShop()
    {
        List<GameScreen> open = [];
        Scenes.FindAll(open);
        foreach (var screen in open)
        {
            if (screen is not (MenuStateManager or ChestOpeningPanelHandler or TutorialManager))
                screen.Close();
        }
        Show<ShopPanelHandler>();
    }

    private void NotEnoughGems(int lack) => OpenShop(GameCurrency.GEMS);

    /// <summary>Offers coins for a film. Without one, the purse says how much is missing; who tries again soon is asked whether he wants to buy some.</summary>
    private void NotEnoughCoins(int lack)
    {
        if (!FreeCoins.hasFilmForLack)
        {
            NotEnoughCurrencyPopUp.ShowCurrencyPopup(lack, GameCurrency.COINS);
            return;
        }
        PopupScreen.ShowPopup(Localizer.text("NOT_ENOUGH_COINS"), string.Format(Localizer.text("FILM_FOR_COINS"), Utils.FormatCount(lack), FreeCoins.ForFilm), "NotEnoughCash",
            Localizer.text("WATCH_FILM"), Localizer.text("RATE_US_LATER"), "", "", false, false, false, FreeCoins.PlayFilmForLack);
    }
}
