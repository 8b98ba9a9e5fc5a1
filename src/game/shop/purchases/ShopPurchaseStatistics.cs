namespace Grimsquad.Shop;

/// <summary>What the profile remembers of purchases. Offers grow with it, and films between missions end.</summary>
internal static class ShopPurchaseStatistics
{
    /// <summary>Notes a purchase. Each product is listed once, with its price.</summary>
    public static void Record(Purchase purchase)
    {
        var game = GameData.Instance;
        string name = purchase.offer.product.ToString();
        float dollars = purchase.price * ShopManager.Instance!.GetLocalCurrencyToDollarConversionRate();
        game.AddVerifiedPurchase(name, dollars);
        game.increaseTotalNumberOfPurchasedIAPS();
        if (game.getFirstIAPTimestamp() == 0)
            game.setFirstIAPTimestamp(Utils.getSystemTimestamp());
        game.setLastIAPTimestamp(Utils.getSystemTimestamp());
        game.setTotalUSDSpent(game.getTotalUSDSpent() + dollars);
    }

    /// <summary>Lets a product that has run out be listed anew.</summary>
    public static void Forget(TransactionIDSuffix product)
    {
        GameData.Instance.RemoveVerifiedPurchaseIds(product.ToString());
    }
}
