namespace Grimsquad.Shop;

/// <summary>What the profile remembers of purchases. Offers grow with it, and films between missions end.</summary>
internal static class ShopPurchaseStatistics
{
    /// <summary>Notes each purchase with its price: the first of a product under its name, a further one under its order.</summary>
    public static void Record(Purchase purchase)
    {
        var game = GameData.Instance;
        string name = purchase.offer.product.ToString();
        float dollars = purchase.price * ShopManager.Instance!.GetLocalCurrencyToDollarConversionRate();
        game.AddVerifiedPurchase(game.GetVerifiedPurchasesIds().Contains(name) ? $"{name}/{purchase.orderId}" : name, dollars);
        game.increaseTotalNumberOfPurchasedIAPS();
        if (game.getFirstIAPTimestamp() == 0)
            game.setFirstIAPTimestamp(Utils.getSystemTimestamp());
        game.setLastIAPTimestamp(Utils.getSystemTimestamp());
        game.setTotalUSDSpent(game.getTotalUSDSpent() + dollars);
    }
}
