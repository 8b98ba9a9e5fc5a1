using Grimsquad.Progression;

namespace Grimsquad.Shop;

public enum PurchaseStep { Ordering, Asking, Paying, Delivered, Refused, Cancelled }

/// <summary>
/// A single purchase, from the press on the price to the delivery, in order. The payment window shows its steps and passes on the player's
/// choices.
/// </summary>
public sealed class ShopPurchaser(ShopManager shop, ShopOffer offer)
{
    private const string Declined = "IAP_FAIL";

    private FennickServer.PreparedOrder _order;

    /// <summary>The order, with what the player receives at this moment.</summary>
    public Purchase purchase { get; } = new()
    {
        offer = offer with
        {
            ShopItems = offer.ShopItems.ConvertAll(static item => item.given with { otherwise = null }), OptionalShopItems = [],
        },
    };

    public PurchaseStep step { get; private set; }

    /// <summary>The reason of a refusal: a text's id, or the publisher's own text.</summary>
    public string reason { get; private set; } = "";

    /// <summary>The delivered chests to open. Their contents already belong to the player.</summary>
    public List<ChestHaul> chests { get; private set; } = [];

    /// <summary>The purchase has reached its next step.</summary>
    public event Action? Changed;

    /// <summary>Orders the offer from the publisher.</summary>
    public void Begin()
    {
        var ordered = purchase.offer;
        if (!InternetConnectionManager.isConnected)
            End(PurchaseStep.Refused, "SYS_NO_CONNECTION_TITLE");
        else if (!ShopManager.sellsPacks || shop.GetPrice(ordered.product) is not { } price)
            End(PurchaseStep.Refused, "PAY_NO_PRICE");
        else if (!FennickServer.CanPay(price))
            End(PurchaseStep.Refused, Vouchers.TooLittle); // the payment would be refused only after the player has confirmed it
        else
        {
            purchase.price = price;
            AnalyzeManager.inst?.OnPurchase(ordered.productId);
            FennickServer.inst!.PrepareOrder(ordered.productId, price, AskPlayer, () => End(PurchaseStep.Refused, "NOT_INITIALIZED_TITLE"));
        }
    }

    /// <summary>Lets the player confirm the order, to which the publisher has given a number.</summary>
    private void AskPlayer(FennickServer.PreparedOrder order)
    {
        if (step != PurchaseStep.Ordering)
            return;
        (purchase.orderId, _order) = (order.id, order);
        Go(PurchaseStep.Asking);
    }

    /// <summary>Confirms the payment. The publisher decides on the result.</summary>
    public void Confirm()
    {
        if (step != PurchaseStep.Asking)
            return;
        Go(PurchaseStep.Paying);
        shop.orders.Decided += Settle;
        shop.orders.Pay(purchase, _order);
    }

    /// <summary>Ends the purchase with the publisher's decision: delivers the goods if it is paid.</summary>
    private void Settle(Purchase order, PaymentResult result)
    {
        if (order != purchase)
            return;
        shop.orders.Decided -= Settle;
        if (result.outcome == PaymentOutcome.Paid)
        {
            chests = shop.orders.Deliver([purchase]);
            Go(PurchaseStep.Delivered);
        }
        else
            End(result.outcome == PaymentOutcome.Cancelled ? PurchaseStep.Cancelled : PurchaseStep.Refused,
                result.reason == "" ? Declined : result.reason);
    }

    /// <summary>Leaves the purchase. If it is already confirmed, it goes on, and its goods wait for the player.</summary>
    public void Leave()
    {
        shop.orders.Decided -= Settle;
        if (step is PurchaseStep.Ordering or PurchaseStep.Asking)
            step = PurchaseStep.Cancelled;
    }

    private void End(PurchaseStep end, string why = "")
    {
        reason = why;
        Go(end);
    }

    private void Go(PurchaseStep next)
    {
        step = next;
        Changed?.Invoke();
    }
}
