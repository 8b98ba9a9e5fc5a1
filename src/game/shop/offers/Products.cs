/*
 * Translates products to the publisher's ids and back; Find also takes bare names, such as
 * CardBundle saves, and variants.
 */
namespace Grimsquad.Shop;

/// <summary>The products' names as the publisher writes them.</summary>
public static class Products
{
    public const string Prefix = "com.fennick.kelvane.";

    private const string Subscription = Prefix + "subscription.vip1";

    public static string ToProductId(this TransactionIDSuffix product) =>
        product == TransactionIDSuffix.subscription ? Subscription : Prefix + product;

    /// <summary>Returns null for unknown products.</summary>
    public static TransactionIDSuffix? Find(string productId)
    {
        // The parse below would miss this id, as "subscription.vip1" is no enum name.
        if (productId == Subscription)
            return TransactionIDSuffix.subscription;
        string name = productId.StartsWith(Prefix, StringComparison.Ordinal) ? productId[Prefix.Length..] : productId;
        // The full name goes first because small_hc_1 itself ends like a variant; small_hc_1_2
        // fails here and is retried as small_hc_1. Comparing the text rejects a defined member's
        // number, which TryParse accepts.
        if (Enum.TryParse(name, out TransactionIDSuffix product) && product.ToString() == name)
            return product;
        // A variant of a product
        return name.EndsWith("_1", StringComparison.Ordinal) || name.EndsWith("_2", StringComparison.Ordinal) ? Find(name[..^2]) : null;
    }
}
