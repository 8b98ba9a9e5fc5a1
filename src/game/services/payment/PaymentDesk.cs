namespace Grimsquad.Services;

/// <summary>Handles payments. Only the publisher decides whether an order was paid.</summary>
public static class PaymentDesk
{
    /// <summary>The remaining play money in cents; null if the publisher takes real money.</summary>
    public static int? playMoney => FennickServer.inst is { isBuiltIn: true } ? PlayMoney.left : null;

    /// <summary>Whether there is enough play money. Real money isn't checked.</summary>
    public static bool CanPay(float price) => playMoney is not { } cents || cents >= MathF.Round(100 * price);

    /// <summary>Pays an order with play money, or opens the publisher's payment page.</summary>
    public static void Pay(string orderId, string page)
    {
        if (FennickServer.inst is { isBuiltIn: true })
            PlayMoney.Pay(orderId);
        else if (page != "")
            _ = Outside.OpenPage(page);
    }
}
