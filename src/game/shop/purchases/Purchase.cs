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
