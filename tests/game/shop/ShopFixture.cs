using Grimsquad.Content;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Shop;

/// <summary>A test in the menu, with play money and an open shop.</summary>
public abstract class ShopFixture : WholeGameFixture
{
    protected static ShopManager shop => ShopManager.Instance!;

    /// <summary>The purchase in the open payment window; null if there is none.</summary>
    protected static ShopPurchaser? purchaser => Scenes.Find<PaymentSheet>()?.purchaser;

    protected static int moneyLeft => FennickServer.voucherCents!.Value;

    protected void GoShopping(int cents = Vouchers.Most)
    {
        Preferences.SetString("Publisher.PlayMoney", $$"""{"nextMonth":99999999999,"cents":{{cents}}}""");
        StartProgram();
        SkipLessons();
        game.finalSavePlayerData();
        ComeHome();
    }

    protected static void ComeHome()
    {
        Scenes.Load(SceneNames.Menu);
        RunUntil(static () => MenuStateManager.Instance != null && shop is { shopConfig: not null, subscription: not null }
            && (InternetConnectionManager.isConnected || InternetConnectionManager.isCutOff)); // the first check may take a while
    }

    /// <summary>Begins the offers that are due, as a visit to the shop does, and returns the special one.</summary>
    internal static ShopOffer BeginSpecialOffer()
    {
        ShopOffersManager.DiscardOldShopOffers();
        return ShopOffersManager.GetSpecialOffer()!;
    }

    /// <summary>Buys an offer, pays for it and opens its chests.</summary>
    protected static void Buy(ShopOffer offer)
    {
        PaymentSheet.Open(offer);
        Pay();
    }

    /// <summary>Confirms the payment that is asked for, and waits for its result.</summary>
    protected static void Pay()
    {
        RunUntil(static () => purchaser is { step: PurchaseStep.Asking });
        RunSeconds(0.6f); // at first the window ignores keys, which may have been meant for another
        Press(Key.P);
        RunUntil(static () => purchaser!.step > PurchaseStep.Paying);
    }

    protected static int CentsFor(ShopOffer offer) => 100 * Vouchers.PriceOf(ShopOffers.Prices[offer.product]);

    protected static bool isBusy => Scenes.Find<PaymentSheet>() != null || Scenes.Find<ShopNews>() != null
        || Scenes.Find<ChestOpeningPanelHandler>() != null || Scenes.Find<ContentUnlockedPanelHandler>() != null;

    protected static void OpenAll()
    {
        for (int frame = 0, calm = 0; frame < 6000 && calm < 10; frame++)
        {
            Input.Set(Key.Enter, frame % 13 == 0);
            RunFrames(1);
            calm = isBusy ? 0 : calm + 1; // the next chest takes a moment
        }
        Input.Set(Key.Enter, false);
        Assert.False(isBusy);
    }
}
