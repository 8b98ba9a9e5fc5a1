namespace Grimsquad.Shop;

/// <summary>
/// An order, with all that was ordered: what is paid is what is given, whatever the shop sells by then. The profile keeps it from just before the
/// payment until the goods are handed over, in the same save.
/// </summary>
public sealed class Purchase
{
    public string orderId = "";
    public float price;

    /// <summary>When it was confirmed, in Unix seconds.</summary>
    public long time;

    public ShopOffer offer = new();

    /// <summary>The publisher has said that it is paid.</summary>
    public bool isPaid;
}
