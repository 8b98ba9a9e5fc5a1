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
        game.purchases.Add(name, dollars);
        game.EditPlayer().totalNumberOfPurchasedIAPS++;
        if (game.Player.firstIAPTimestamp == 0)
            game.EditPlayer().firstIAPTimestamp = Utils.getSystemTimestamp();
        game.EditPlayer().lastIAPTimestamp = Utils.getSystemTimestamp();
        game.purchases.SetSpent(game.Player.totalUSDSpent + dollars);
    }

    /// <summary>Removes an expired product from the list, so that it can be listed again.</summary>
    public static void Forget(TransactionIDSuffix product)
    {
        game.purchases.Remove(product.ToString());
    }
}
