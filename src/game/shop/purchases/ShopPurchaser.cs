using Grimsquad.Progression;

namespace Grimsquad.Shop;

public enum PurchaseStep { Ordering, Asking, Paying, Delivered, Refused, Cancelled }

/// <summary>The way of one purchase, from the press on a price to the goods. The payment sheet shows it and answers for the player.</summary>
public sealed class ShopPurchaser
{
    private const string Declined = "IAP_FAIL";

    private readonly ShopManager _shop;
    private string _page = "";

    internal ShopPurchaser(ShopManager shop, ShopOffer offer)
    {
        (_shop, purchase) = (shop, new Purchase { offer = offer });
        if (!InternetConnectionManager.isConnected)
            End(PurchaseStep.Refused, "SYS_NO_CONNECTION_TITLE");
        else if (shop.GetPrice(offer.product) is not { } price)
            End(PurchaseStep.Refused, "PAY_NO_PRICE");
        else if (!PaymentDesk.CanPay(price))
            End(PurchaseStep.Refused, PlayMoney.TooLittle); // the desk would only say so after one has paid
        else
        {
            purchase.price = price;
            AnalyzeManager.inst?.OnPurchase(offer.productId);
            FennickServer.inst!.PrepareOrder(offer.productId, price, Ask, () => End(PurchaseStep.Refused, "NOT_INITIALIZED_TITLE"));
        }
    }

    public Purchase purchase { get; }
    public PurchaseStep step { get; private set; }

    /// <summary>Why it was refused: the id of a text, or the publisher's own words.</summary>
    public string reason { get; private set; } = "";

    /// <summary>What has still to be opened of it. It is filled, and the player's already.</summary>
    public List<TokenCurrencyChest> chests { get; private set; } = [];

    /// <summary>It has come to its next step.</summary>
    public event Action? Changed;

    /// <summary>The player pays. From here on it is the publisher who says how it ends.</summary>
    public void Confirm()
    {
        if (step != PurchaseStep.Asking)
            return;
        purchase.time = Utils.getSystemTimestamp();
        GameData.Instance.Player.openPurchases.Add(purchase);
        PaymentDesk.Pay(purchase.orderId, _page);
        GameData.Instance.finalSavePlayerData(); // play money and order go into one file: there is nothing in between for a game that is killed
        Go(PurchaseStep.Paying);
        _shop.Watch(purchase);
    }

    /// <summary>The player doesn't pay. Once he has, this changes nothing.</summary>
    public void Cancel()
    {
        if (step is PurchaseStep.Ordering or PurchaseStep.Asking)
            End(PurchaseStep.Cancelled);
    }

    /// <summary>The publisher has spoken.</summary>
    internal void Settle(PaymentResult result)
    {
        if (result.outcome != PaymentOutcome.Paid)
        {
            End(result.outcome == PaymentOutcome.Cancelled ? PurchaseStep.Cancelled : PurchaseStep.Refused, result.reason == "" ? Declined : result.reason);
            return;
        }
        chests = _shop.Deliver([purchase]);
        Go(PurchaseStep.Delivered);
    }

    private void Ask(FennickServer.PreparedOrder order)
    {
        if (step != PurchaseStep.Ordering)
            return;
        (purchase.orderId, _page) = (order.id, order.page);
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
