namespace Grimsquad.Shop;

/// <summary>Records purchases in the profile. They affect the size of offers and end the films between missions.</summary>
internal static class ShopPurchaseStatistics
{
    private static GameData game => GameData.Instance;

    /// <summary>Records a purchase. Each product is listed once, with its price.</summary>
    public static void Record(Purchase purchase)
    {
        string name = purchase.offer.product.ToString();
        float dollars = purchase.price * ShopManager.Instance!.GetLocalCurrencyToDollarConversionRate();
        game.AddVerifiedPurchase(name, dollars);
        game.increaseTotalNumberOfPurchasedIAPS();
        if (game.getFirstIAPTimestamp() == 0)
            game.setFirstIAPTimestamp(Utils.getSystemTimestamp());
        game.setLastIAPTimestamp(Utils.getSystemTimestamp());
        game.setTotalUSDSpent(game.getTotalUSDSpent() + dollars);
    }

    /// <summary>Removes an expired product from the list, so that it can be listed again.</summary>
    public static void Forget(TransactionIDSuffix product)
    {
        game.RemoveVerifiedPurchaseIds(product.ToString());
    }
}
