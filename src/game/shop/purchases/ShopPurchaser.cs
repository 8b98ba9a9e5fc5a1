using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>
/// An order with its contents, so that a later change in the shop doesn't affect it. The profile stores it from the payment until the
/// delivery, which is saved together with the goods.
/// </summary>
public sealed class Purchase
{
    public string orderId = "";
    public float price;

    /// <summary>The Unix time of the confirmation.</summary>
    public long time;

    public ShopOffer offer = new();

    /// <summary>Whether the publisher has confirmed the payment.</summary>
    public bool isPaid;
}

public enum PurchaseStep { Ordering, Asking, Paying, Delivered, Refused, Cancelled }

/// <summary>
/// A single purchase, from the click on the price to the delivery. The payment window shows its steps and passes on the player's choices.
/// </summary>
public sealed class ShopPurchaser
{
    private const string Declined = "IAP_FAIL";

    private readonly ShopManager _shop;
    private FennickServer.PreparedOrder _order;

    private static GameData game => GameData.Instance;

    internal ShopPurchaser(ShopManager shop, ShopOffer offer)
    {
        (_shop, purchase) = (shop, new Purchase { offer = offer });
        if (!InternetConnectionManager.isConnected)
            End(PurchaseStep.Refused, "SYS_NO_CONNECTION_TITLE");
        else if (shop.GetPrice(offer.product) is not { } price)
            End(PurchaseStep.Refused, "PAY_NO_PRICE");
        else if (!FennickServer.CanPay(price))
            End(PurchaseStep.Refused, PlayMoney.TooLittle); // the payment would be refused only after the player has confirmed it
        else
        {
            purchase.price = price;
            AnalyzeManager.inst?.OnPurchase(offer.productId);
            FennickServer.inst!.PrepareOrder(offer.productId, price, Ask, () => End(PurchaseStep.Refused, "NOT_INITIALIZED_TITLE"));
        }
    }

    public Purchase purchase { get; }
    public PurchaseStep step { get; private set; }

    /// <summary>The reason of a refusal: a text's id, or the publisher's own text.</summary>
    public string reason { get; private set; } = "";

    /// <summary>The delivered chests to open. Their contents already belong to the player.</summary>
    public List<ChestHaul> chests { get; private set; } = [];

    /// <summary>The purchase has reached its next step.</summary>
    public event Action? Changed;

    /// <summary>Confirms the payment. The publisher decides on the result.</summary>
    public void Confirm()
    {
        if (step != PurchaseStep.Asking)
            return;
        purchase.time = Utils.getSystemTimestamp();
        game.EditPlayer().openPurchases.Add(purchase);
        FennickServer.inst!.Pay(_order);
        game.finalSavePlayerData(); // play money and order are saved together, so that nothing is lost if the game is killed
        Go(PurchaseStep.Paying);
        _shop.Watch(purchase);
    }

    /// <summary>Cancels the purchase. After the payment this has no effect.</summary>
    public void Cancel()
    {
        if (step is PurchaseStep.Ordering or PurchaseStep.Asking)
            End(PurchaseStep.Cancelled);
    }

    /// <summary>Ends the purchase with the publisher's decision.</summary>
    internal void Settle(PaymentResult result)
    {
        if (result.outcome != PaymentOutcome.Paid)
        {
            End(result.outcome == PaymentOutcome.Cancelled ? PurchaseStep.Cancelled : PurchaseStep.Refused, result.reason == "" ? Declined
                : result.reason);
            return;
        }
        chests = _shop.Deliver([purchase]);
        Go(PurchaseStep.Delivered);
    }

    private void Ask(FennickServer.PreparedOrder order)
    {
        if (step != PurchaseStep.Ordering)
            return;
        (purchase.orderId, _order) = (order.id, order);
        Go(PurchaseStep.Asking);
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
