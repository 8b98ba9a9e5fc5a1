using System.Globalization;

namespace Grimsquad.Shop;

/// <summary>
/// Purchases that the publisher knows of, but not the game: they were paid, and then the profile was lost. They have no order numbers, so
/// an unchanged answer would deliver them again. Therefore, only what the publisher's last answer didn't contain is delivered.
/// </summary>
internal static class LostPurchases
{
    /// <summary>The highest number of lost purchases accepted from an answer. More would be an error.</summary>
    private const int Most = 100;

    private static GameData game => GameData.Instance;

    /// <summary>Asks the publisher for lost purchases, and enters them as paid orders.</summary>
    /// <param name="whenFound">Called when there are new ones.</param>
    /// <param name="asksAgain">
    /// Whether another question follows. Publishers that keep track then return an empty answer, and may later report the same product
    /// again.
    /// </param>
    public static void Ask(OrderBook orders, Action whenFound, bool asksAgain = true)
    {
        if (InternetConnectionManager.isLost)
            return;
        List<Purchase> undecided = [.. orders.undecided];
        FennickServer.inst!.RedeemLostPurchase(lost =>
        {
            if (!Enter(lost, orders, undecided))
                return;
            whenFound();
            if (asksAgain)
                Ask(orders, whenFound, asksAgain: false);
        }, null);
    }

    /// <summary>Enters new lost purchases into the order book. Returns false if there are none.</summary>
    /// <param name="undecided">
    /// Orders that were undecided when the publisher was asked. A lost purchase of the same product counts as their payment, so that
    /// nothing is delivered twice.
    /// </param>
    private static bool Enter(FennickServer.RedeemLostRet lost, OrderBook orders, List<Purchase> undecided)
    {
        var before = game.Player.takenLostPurchases;
        Dictionary<string, int> taken = [];
        bool isNew = false;
        int left = Most;
        foreach (var product in lost.data.Take(Most))
        {
            bool isReward = Products.Find(product.productid) == TransactionIDSuffix.preregistration_rewards;
            var offer = isReward ? null : ShopOffersManager.FindOffer(product.productid);
            int count = 1;
            if (!isReward && (offer == null || !int.TryParse(product.count, NumberStyles.None, CultureInfo.InvariantCulture, out count)))
            {
                Debug.LogWarning($"Redeem Error {product.productid}");
                continue;
            }
            count = Math.Min(count, left);
            left -= count;
            int all = taken.GetValueOrDefault(product.productid) + count;
            int missing = Math.Min(all - before.GetValueOrDefault(product.productid), count);
            taken[product.productid] = all;
            isNew |= missing > 0;
            if (isReward && missing > 0)
                game.EditPlayer().pendingRewardForPreregistration = true;
            for (int i = 0; i < missing && offer != null; i++)
            {
                var order = undecided.Find(order => order.offer.product == offer.product);
                if (order == null)
                    orders.AddPaid(offer);
                else if (undecided.Remove(order) && !order.isPaid) // otherwise its goods have come meanwhile
                    orders.AddPaid(order.offer, inPlaceOf: order);
            }
        }
        if (taken.Count != before.Count || taken.Except(before).Any())
            game.EditPlayer().takenLostPurchases = taken;
        if (!isNew)
            return false;
        game.offers.WantNew();
        game.savePlayerData(true);
        return true;
    }
}
