using System.Globalization;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>
/// Orders, from the click on a price to the delivery. Orders left open by an earlier run are checked when the player enters the menu.
/// </summary>
public sealed partial class ShopManager
{
    /// <summary>Orders are dropped if the publisher hasn't decided on them in this time.</summary>
    private const long LongestWait = 30 * Utils.DAY_IN_SECONDS;

    /// <summary>The highest number of orders that are asked about at the same time.</summary>
    private const int MostQuestions = 10;

    /// <summary>Seconds between two questions about an order. The pauses grow.</summary>
    private const float FirstPause = 0.5f, LongestPause = 10;

    /// <summary>The highest number of lost purchases accepted from an answer. More would be an error.</summary>
    private const int MostLost = 100;

    private readonly HashSet<Purchase> _watched = [];
    private int _questions;

    /// <summary>The current or last purchase; null before the first.</summary>
    public ShopPurchaser? purchaser { get; private set; }

    /// <summary>Paid orders that weren't delivered because the player had left the purchase.</summary>
    public IEnumerable<Purchase> waiting => open.Where(purchase => purchase.isPaid && purchase != purchaser?.purchase);

    /// <summary>Goods arrived unnoticed, or the subscription ended.</summary>
    public event Action? NewsCame;

    /// <summary>The subscription's state according to the publisher.</summary>
    public FennickServer.SubscriptionState? subscription { get; private set; }

    /// <summary>Whether the subscription ended because the play money ran out, and the player hasn't been told.</summary>
    public bool hasEndedForLack { get; set; }

    /// <summary>The orders that the profile keeps. They are added and removed through <see cref="GameData.EditPlayer"/>.</summary>
    private static IReadOnlyList<Purchase> open => game.Player.openPurchases;

    /// <summary>Starts the purchase of an offer with its present contents.</summary>
    public ShopPurchaser Buy(ShopOffer offer)
    {
        purchaser = new ShopPurchaser(this,
            offer with { ShopItems = offer.ShopItems.ConvertAll(static item => item.given with { otherwise = null }),
                OptionalShopItems = [] });
        return purchaser;
    }

    /// <summary>Stops showing the current purchase. If it is still paid, its goods wait for the player.</summary>
    public void Leave()
    {
        purchaser?.Cancel();
        purchaser = null;
    }

    /// <summary>
    /// Delivers paid orders and marks them as delivered in the same save. Returns the chests to open; their
    /// contents already belong to the player.
    /// </summary>
    public List<ChestHaul> Deliver(IReadOnlyList<Purchase> paid)
    {
        List<TokenCurrencyChest> chests = [];
        foreach (var purchase in paid.Where(game.EditPlayer().openPurchases.Remove))
        {
            foreach (var part in purchase.offer.ShopItems.GroupBy(purchase.offer.SourceOf))
                chests.AddRange(PlayerReward.GrantAll(part.SelectMany(static item => item.ToRewards()), part.Key));
            ShopPurchaseStatistics.Record(purchase);
            ShopOffersManager.OnBought(purchase.offer);
            AnalyzeManager.inst?.OnPurchaseSuccess(purchase.offer.productId);
        }
        var filled = fillChests(chests);
        TellOfChange();
        return filled;
    }

    /// <summary>Cancels the subscription at the end of the paid time.</summary>
    public void CancelSubscription(Action onFailed) => FennickServer.inst!.CancelSubscription(Take, onFailed);

    internal void AskForSubscription() =>
        FennickServer.inst!.GetSubscription(Take, () => Take(new FennickServer.SubscriptionRet { ret = 1 }));

    private void Take(FennickServer.SubscriptionRet answer)
    {
        var told = answer.ret == 0 ? answer.data : null;
        subscription = told ?? ShopSubscription.ReadOwn();
        if (told != null)
            ShopSubscription.Keep(told.until);
        TellOfChange();
        if (ShopSubscription.isRunning || !ShopSubscription.End() || !subscription.lackedMoney)
            return;
        hasEndedForLack = true;
        NewsCame?.Invoke();
    }

    /// <summary>Asks about an order until the publisher decides. Answers that come during a mission wait for the menu.</summary>
    internal void Watch(Purchase purchase)
    {
        if (_watched.Add(purchase))
            StartRoutine(AskAbout(purchase));
    }

    /// <summary>Asks about all open orders. When there are none, asks for lost purchases.</summary>
    private void WatchAll()
    {
        Purchase[] undecided = [.. open.Where(static purchase => !purchase.isPaid)];
        Array.ForEach(undecided, Watch);
        if (undecided.Length == 0 && !InternetConnectionManager.isLost)
            FennickServer.inst!.RedeemLostPurchase(TakeLost, null);
    }

    private void Restore()
    {
        AskForSubscription();
        WatchAll();
    }

    /// <summary>
    /// Delivers lost purchases that the publisher's last answer didn't contain. They have no order numbers, so an unchanged
    /// answer would otherwise deliver them again. Publishers that keep track return an empty answer to the next question, and may
    /// report the same product again later.
    /// </summary>
    private void TakeLost(FennickServer.RedeemLostRet lost)
    {
        if (Give(lost))
            FennickServer.inst!.RedeemLostPurchase(again => Give(again), null);
    }

    private bool Give(FennickServer.RedeemLostRet lost)
    {
        var before = game.Player.takenLostPurchases;
        Dictionary<string, int> taken = [];
        bool isNew = false;
        int left = MostLost;
        foreach (var product in lost.data.Take(MostLost))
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
                game.setPreregistartionRewardPending(true);
            for (int i = 0; i < missing && offer != null; i++)
                game.EditPlayer().openPurchases.Add(
                    new Purchase { offer = offer, price = GetPrice(offer.product) ?? 0, time = Utils.getSystemTimestamp(), isPaid = true });
        }
        if (isNew || taken.Count != before.Count || taken.Except(before).Any())
            game.EditPlayer().takenLostPurchases = taken;
        if (!isNew)
            return false;
        game.TurnOnNewOfferForRestore();
        game.savePlayerData(true);
        NewsCame?.Invoke();
        return true;
    }

    private IEnumerator<Wait?> AskAbout(Purchase purchase)
    {
        float pause = FirstPause;
        while (isInMenu() && (_questions == MostQuestions || open.Contains(purchase)))
        {
            if (_questions == MostQuestions)
            {
                yield return null;
                continue;
            }
            string? answer = null;
            _questions++;
            FennickServer.inst!.ConfirmOrderId(purchase.orderId, text => answer = text, () => answer = "");
            while (answer == null)
                yield return null;
            _questions--;
            var result = PaymentResult.Read(answer, purchase.orderId);
            if (result.outcome != PaymentOutcome.Open)
            {
                Settle(purchase, result);
                break;
            }
            if (answer != "" && Utils.getSystemTimestamp() - purchase.time > LongestWait)
            {
                Drop(purchase);
                break;
            }
            yield return Wait.RealSeconds(pause);
            pause = Math.Min(LongestPause, pause * 1.2f);
        }
        _watched.Remove(purchase);
    }

    /// <summary>Forgets an order that won't be delivered.</summary>
    private static void Drop(Purchase purchase)
    {
        game.EditPlayer().openPurchases.Remove(purchase);
        game.savePlayerData(true);
    }

    private void Settle(Purchase purchase, PaymentResult result)
    {
        purchase.isPaid = result.outcome == PaymentOutcome.Paid;
        if (purchase.isPaid)
            game.savePlayerData(true);
        else
            Drop(purchase);
        if (purchaser?.purchase == purchase)
            purchaser.Settle(result);
        else if (purchase.isPaid)
            NewsCame?.Invoke();
    }
}
