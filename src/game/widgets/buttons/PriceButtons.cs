using Grimsquad.Progression;

namespace Grimsquad.Widgets;

/// <summary>Adds buttons with a price.</summary>
public static class PriceButtons
{
    /// <summary>Adds a button that shows a price, charges it, and then runs its action.</summary>
    public static DisableableButton AddPriceButton(this SceneObject parent, string text, Price price, Place place, Action onPaid,
        ButtonKind kind = ButtonKind.Ordinary, float size = 28) =>
        parent.AddButton(text, kind, place, () =>
        {
            if (price.TryPay())
                onPaid();
        }, face =>
        {
            face.size = size;
            face.ShowPrice(price);
        });

    public static void ShowPrice(this ButtonFace face, Price? price)
    {
        (face.currency, face.price, face.canPay) = (null, "", null);
        if (price is { } cost)
            (face.currency, face.price, face.canPay) = (IconOf(cost.currency), Utils.FormatCount(cost.amount), () => cost.canBePaid);
    }

    /// <summary>Shows in place of a price what the button brings: coins, unless another sign is given.</summary>
    public static void ShowGain(this ButtonFace face, int amount, IconSet? icon = null) =>
        (face.currency, face.price, face.canPay) = (icon ?? Icons.Coin, $"+{Utils.FormatCount(amount)}", null);

    public static IconSet IconOf(GameCurrency currency) => currency switch
    {
        GameCurrency.COINS => Icons.Coin,
        GameCurrency.GEMS => Icons.Gem,
        GameCurrency.EVENT_TICKETS => Icons.Ticket,
        GameCurrency.KEYS_A => Icons.SilverKey,
        GameCurrency.KEYS_B => Icons.GoldKey,
        _ => Icons.EpicKey,
    };
}
