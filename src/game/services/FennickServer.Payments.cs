using System.Globalization;
using System.Text.RegularExpressions;

namespace Grimsquad.Services;

/// <summary>Orders for real money. The publisher numbers them and reports their results.</summary>
public sealed partial class FennickServer
{
    /// <summary>A request for an order number, which is sent as Base64.</summary>
    public sealed class OrderInfo
    {
        public string appid = "", channel = "", productid = "", userid = "";
    }

    /// <summary>A request for the payment of a numbered order, which is sent as Base64.</summary>
    public sealed class PrepareOrderReq
    {
        public string packagename = "", version = "", channel = "", productid = "", userid = "", price = "", billno = "";
    }

    /// <summary>A numbered order and its payment page; the page is empty if there is none.</summary>
    public readonly record struct PreparedOrder(string id, string page);

    /// <summary>Products that were paid but never delivered.</summary>
    public sealed class RedeemLostRet
    {
        /// <summary>Null if the answer is unusable.</summary>
        public List<ExchangeProduct> data = null!;
    }

    public sealed class SubscriptionRet
    {
        public int ret;
        public string msg = "";

        /// <inheritdoc cref="RedeemLostRet.data"/>
        public SubscriptionState? data;
    }

    public sealed class SubscriptionState
    {
        /// <summary>The end of the paid time in Unix seconds; 0 if there never was a subscription.</summary>
        public long until;

        public bool isRunning, renews;

        /// <summary>Whether it ended because the next month couldn't be paid.</summary>
        public bool lackedMoney;
    }

    private const string Subscription = "Shop/getsubscription", SubscriptionEnd = "Shop/cancelsubscription";

    /// <summary>Orders a product at a price: gets a number, and then its payment. An order that lacks one of them is refused.</summary>
    public void PrepareOrder(string productId, float price, Action<PreparedOrder> onPrepared, Action onFailed)
    {
        GetOrderId(productId, reply =>
        {
            string number = reply.Split('\n')[0].Trim();
            if (!OrderNumber().IsMatch(number))
            {
                Refuse("gives no number to the order of");
                return;
            }
            GetAliPayOrderId(productId, price, number, payment =>
            {
                if (FindPage(payment.Trim()) is { } page)
                    onPrepared(new PreparedOrder(number, page));
                else
                    Refuse("doesn't tell how to pay");
            }, onFailed);
        }, onFailed);

        void Refuse(string fault)
        {
            Debug.LogWarning($"The publisher {fault} {productId}.");
            onFailed();
        }
    }

    /// <summary>Asks for an order number, which is the first line of the reply.</summary>
    public void GetOrderId(string productId, Action<string> onGetResult, Action onFailed)
    {
        string order = Json.Write(new OrderInfo { appid = PackageName, channel = channel, productid = productId, userid = id });
        Http.inst.Load($"{ServerAdd}pay/index.php/GetBillNumber/getbillno?data={Helvix.Utils.Base64Encode(order)}",
            onGetResult, onFailed, timeout: 20, isSecret: true); // Base64 hides the player's id from the log's filter
    }

    /// <summary>Asks for the payment of a numbered order. The reply is a page's address, or a text for the payment service.</summary>
    public void GetAliPayOrderId(string productId, float price, string number, Action<string> onGetResult, Action onFailed)
    {
        string order = Json.Write(new PrepareOrderReq
        {
            packagename = PackageName, version = appVersion, channel = channel,
            productid = productId, userid = id, price = price.ToString("0.##", CultureInfo.InvariantCulture), billno = number,
        });
        Http.inst.Load($"{ServerAdd}pay/index.php/Alipay/prepareorder",
            onGetResult, onFailed, Helvix.Utils.Base64Encode(order), 20, isSecret: true);
    }

    /// <summary>
    /// Returns the page where a payment is made, or null if there is none, as when a server sends a text about an error. Empty payments need
    /// no page.
    /// </summary>
    private string? FindPage(string payment) =>
        payment == "" || payment.StartsWith("http", StringComparison.Ordinal) ? payment
        : settings.paymentPage == "" || payment[0] is '<' or '{' ? null : settings.paymentPage + Uri.EscapeDataString(payment);

    /// <summary>Whether the publisher takes play money instead of real money.</summary>
    public static bool takesVouchers => inst is not { isBuiltIn: false };

    /// <summary>The remaining play money in cents; null if the publisher takes real money.</summary>
    public static int? voucherCents => takesVouchers ? Vouchers.left : null;

    /// <summary>Whether there is enough play money. Real money isn't checked.</summary>
    public static bool CanPay(float price) => voucherCents is not { } cents || cents >= MathF.Round(100 * price);

    /// <summary>Pays an order with play money, or opens the publisher's payment page.</summary>
    public void Pay(PreparedOrder order)
    {
        if (isBuiltIn)
            Vouchers.Pay(order.id);
        else if (order.page != "")
            _ = Outside.OpenPage(order.page);
    }

    /// <summary>Asks for the result of an order. It may still be open.</summary>
    public void ConfirmOrderId(string orderId, Action<PaymentResult> onAnswered, Action onFailed)
    {
        string service = settings.orderService == "" ? $"{ServerAdd}pay" : $"{settings.orderService}/demo";
        Http.inst.Load($"{service}/index.php/QueryOrder/query?billno={Uri.EscapeDataString(orderId)}", receipt =>
        {
            if (PaymentResult.Read(receipt, orderId) is { } result)
                onAnswered(result);
            else
                onFailed();
        }, onFailed, isSecret: true); // the receipt is signed
    }

    public void RedeemLostPurchase(Action<RedeemLostRet>? onGetResult, Action? onFailed) =>
        Ask<RedeemLostRet>(
            $"pay/index.php/Callback/retryrecharge?userid={Uri.EscapeDataString(id)}&channel={channel}&packagename={PackageName}",
            "", 10, answer =>
        {
            if (answer.data == null)
                onFailed?.Invoke();
            else
                onGetResult?.Invoke(answer);
        }, onFailed);

    public void GetSubscription(Action<SubscriptionRet>? onGetResult, Action? onFailed) =>
        Post(Subscription, Json.Write(new SyncDataReq { playerid = id }), 30, onGetResult, onFailed);

    /// <summary>Cancels the subscription at the end of the paid time.</summary>
    public void CancelSubscription(Action<SubscriptionRet>? onGetResult, Action? onFailed) =>
        Post(SubscriptionEnd, Json.Write(new SyncDataReq { playerid = id }), 30, onGetResult, onFailed);

    /// <summary>Order numbers have a digit, unlike words such as "null", and aren't negative.</summary>
    [GeneratedRegex(@"^(?=.*\d)\w[\w-]{0,63}$", RegexOptions.ECMAScript)]
    private static partial Regex OrderNumber();
}
