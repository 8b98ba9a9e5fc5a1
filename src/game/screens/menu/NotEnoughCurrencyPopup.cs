/*
 * Warns on the second failed purchase in a row, so that a single one goes without a question.
 * ShowCurrencyPopup is the entry: the first call only sets showPopup and starts Forget, and a
 * second one before Forget ends resets the flag, asks, and fills the row that Lay has built. Both
 * answers report to SWRVE and then to GameData.
 */
namespace Grimsquad.Screens;

/// <summary>Asks whether to open the shop when the player lacks a currency for the second time within a few seconds.</summary>
public sealed class NotEnoughCurrencyPopup : PopupHandler
{
    /// <summary>Seconds that the first failed purchase is remembered.</summary>
    [SetOutside] public float timeToDeactivate = 10;

    private const float RowHeight = 84;

    private Text moneyLack = null!;
    private Image currencyImg = null!;
    private Routine? _forgetting;

    private static GameData game => GameData.Instance;

    /// <summary>Whether the next failed purchase opens the popup.</summary>
    public bool showPopup { get; private set; }

    protected override float headRoom => RowHeight;

    public void ShowCurrencyPopup(int lackAmount, GameCurrency currency)
    {
        // Without this, an older countdown could clear the flag during a newer one.
        _forgetting?.Stop();
        if (!showPopup)
        {
            // With 10 seconds, failures at 0 and 6 open the popup; at 0 and 12 the second only
            // starts a new countdown.
            showPopup = true;
            _forgetting = MenuStateManager.Instance!.StartRoutine(Forget());
            return;
        }
        showPopup = false;
        Ask("NotEnoughCash", Localizer.text($"NOT_ENOUGH_{currency}"), Localizer.text("BUY_MORE"),
            (Localizer.text("TO_THE_SHOP"), () => goToShop(currency)), (Localizer.text("RATE_US_LATER"), CloseNotEnoughCashPopup));
        // Icon and text are null until Lay has run, so they are filled after Ask.
        currencyImg.sprite = PriceButtons.IconOf(currency).solid;
        moneyLack.text = string.Format(Localizer.text(currency == GameCurrency.GEMS
            ? "NO_GEMS_POP_UP" : "NO_COINS_POP_PUP"), Utils.FormatCount(lackAmount));
    }

    protected override void Lay(SceneObject canvas)
    {
        base.Lay(canvas);
        var line = panel.AddLine(Place.AlongTop(PanelFace.RoofHeight + 56, 0, 32, 32), 16);
        currencyImg = line.AddIcon(Icons.Coin.solid, 56);
        moneyLack = line.AddText("", Lettering.Title).Grow();
    }

    private IEnumerator<Wait?> Forget()
    {
        yield return Wait.Seconds(timeToDeactivate);
        showPopup = false;
    }

    private void goToShop(GameCurrency currency)
    {
        Tell("goToStore");
        MenuStateManager.Instance!.OpenShop(currency);
        game.NotEnoughCurrencyPopupClosedWithAccept();
    }

    private void CloseNotEnoughCashPopup()
    {
        Tell("cancel");
        game.NotEnoughCurrencyPopupClosedWithCancel();
    }

    private static void Tell(string action) =>
        SWRVE.SendEvent("menu.lackCurrencyPopUp", new SWRVE.EventBuilder().AddParam("action", action));
}
