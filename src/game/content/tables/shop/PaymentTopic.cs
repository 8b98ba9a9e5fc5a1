/*
 * Answers purchase requests by path and leaves the state of orders and of the subscription to
 * Vouchers. An order goes through Prepare, which looks the product up in ShopOffers.Prices before
 * Vouchers takes it; the query path then asks Vouchers about it by bill number. Both subscription
 * paths share the last answer.
 */
using Grimsquad.Shop;

namespace Grimsquad.Content;

/// <summary>
/// Handles purchases for the built-in publisher. It always charges the game's own prices in vouchers, and knows the state of each order.
/// </summary>
internal sealed class PaymentTopic : PublisherTopic
{
    private const string Order = "pay/index.php/GetBillNumber/getbillno", Payment = "pay/index.php/Alipay/prepareorder",
        Query = "pay/index.php/QueryOrder/query", Lost = "pay/index.php/Callback/retryrecharge";
    private const string Subscription = Game + "Shop/getsubscription", SubscriptionEnd = Game + "Shop/cancelsubscription";

    public override IReadOnlyList<string> paths => [Order, Payment, Query, Lost, Subscription, SubscriptionEnd];

    public override string Answer(string path, string data)
    {
        // The order comes as the field "data=" with Base64 text, and that text is the JSON that
        // names the product.
        if (path == Order)
            return Prepare(Json.Read<FennickServer.OrderInfo>(Helvix.Utils.Base64Decode(data.Replace("data=", ""))).productid);
        if (path == Payment)
            return ""; // vouchers need no page
        if (path == Query)
            return Vouchers.Tell(Uri.UnescapeDataString(data.Replace("billno=", "")));
        if (path == Lost)
            return Json.Write(new FennickServer.RedeemLostRet { data = Vouchers.TakeForgotten().ConvertAll(static product =>
                new FennickServer.ExchangeProduct { productid = product, count = "1" }) });
        // There is no return here, so that a cancellation is answered with the state that it
        // leaves behind.
        if (path == SubscriptionEnd)
            Vouchers.CancelSubscription();
        return Json.Write(new FennickServer.SubscriptionRet { data = Vouchers.GetSubscription() });
    }

    /// <summary>
    /// Vouchers takes the amount times 100, so a base price of 4.99 is ordered as 100 *
    /// PriceOf(4.99). Products without an entry in Prices are refused, which is how
    /// character_black_male stays out of sale.
    /// </summary>
    private static string Prepare(string productId) =>
        Products.Find(productId) is { } product && ShopOffers.Prices.TryGetValue(product, out float price)
            ? Vouchers.Order(productId, 100 * Vouchers.PriceOf(price), isMonthly: product == ShopOffers.Subscription.product)
            : Refuse($"{productId} isn't for sale.");
}
