namespace Grimsquad.Shop;

/// <summary>What the profile remembers of purchases. Offers grow with it, and films between missions end.</summary>
internal static class ShopPurchaseStatistics
{
    private static bool eachIsListed => SWRVE.GetResourceAttribute("Purchases", "EachIsListed", false);

    /// <summary>Notes a purchase. Each product is listed once with its price, unless settings want each purchase: a further one goes under its order.</summary>
    public static void Record(Purchase purchase)
    {
        var game = GameData.Instance;
        string name = purchase.offer.product.ToString();
        float dollars = purchase.price * ShopManager.Instance!.GetLocalCurrencyToDollarConversionRate();
        bool isFurther = game.GetVerifiedPurchasesIds().Contains(name) && eachIsListed;
        game.AddVerifiedPurchase(isFurther ? $"{name}/{purchase.orderId}" : name, dollars);
        game.increaseTotalNumberOfPurchasedIAPS();
        if (game.getFirstIAPTimestamp() == 0)
            game.setFirstIAPTimestamp(Utils.getSystemTimestamp());
        game.setLastIAPTimestamp(Utils.getSystemTimestamp());
        game.setTotalUSDSpent(game.getTotalUSDSpent() + dollars);
    }

    /// <summary>What has run out can be listed anew, which it can anyway if each purchase is.</summary>
    public static void Forget(TransactionIDSuffix product)
    {
        if (!eachIsListed)
            GameData.Instance.RemoveVerifiedPurchaseIds(product.ToString());
    }
}
