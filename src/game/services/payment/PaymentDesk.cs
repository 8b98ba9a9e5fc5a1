namespace Grimsquad.Services;

/// <summary>The one place where money is asked for. Whether an order was paid, only the publisher can say.</summary>
public static class PaymentDesk
{
    /// <summary>What is left of the play money, in cents; none if a publisher takes real money.</summary>
    public static int? playMoney => FennickServer.inst is { isBuiltIn: true } ? PlayMoney.left : null;

    /// <summary>Whether the play money reaches. What somebody has in the world is nobody's business.</summary>
    public static bool CanPay(float price) => playMoney is not { } cents || cents >= MathF.Round(100 * price);

    /// <summary>Lets the player pay: from his play money, or on the publisher's page.</summary>
    public static void Pay(string orderId, string page)
    {
        if (FennickServer.inst is { isBuiltIn: true })
            PlayMoney.Pay(orderId);
        else if (page != "")
            _ = Outside.OpenPage(page);
    }
}
