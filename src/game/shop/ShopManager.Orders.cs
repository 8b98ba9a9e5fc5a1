using System.Globalization;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>Orders, from the press on a price until the goods are there. Those that a former run left open are asked about when the player comes home.</summary>
public sealed partial class ShopManager
{
    /// <summary>An order that the publisher hasn't decided for so long is forgotten.</summary>
    private const long LongestWait = 30 * Utils.DAY_IN_SECONDS;

    /// <summary>In seconds, between two questions about an order. They become rarer.</summary>
    private const float FirstPause = 0.5f, LongestPause = 10;

    /// <summary>Nobody loses more of one thing; a larger number is a mistake.</summary>
    private const int MostOfALost = 100;

    private readonly HashSet<Purchase> _watched = [];

    /// <summary>What is being bought; none before the first purchase.</summary>
    public ShopPurchaser? purchaser { get; private set; }

    /// <summary>Paid, and not handed over yet: the player had turned to something else.</summary>
    public IEnumerable<Purchase> waiting => open.Where(purchase => purchase.isPaid && purchase != purchaser?.purchase);

    /// <summary>Something has arrived that the player doesn't know of, or the subscription has ended.</summary>
    public event Action? NewsCame;

    /// <summary>What the publisher says of the subscription.</summary>
    public FennickServer.SubscriptionState? subscription { get; private set; }

    /// <summary>The subscription has ended for want of money, and nobody has told the player.</summary>
    public bool hasEndedForLack { get; set; }

    private static List<Purchase> open => GameData.Instance.Player.openPurchases;

    /// <summary>Begins a purchase. The offer is taken as it stands now.</summary>
    public ShopPurchaser Buy(ShopOffer offer)
    {
        purchaser = new ShopPurchaser(this, offer with { ShopItems = offer.ShopItems.ConvertAll(static item => item.given with { otherwise = null }), OptionalShopItems = [] });
        return purchaser;
    }

    /// <summary>The player has turned away from what he is buying. If it is paid after all, it waits for him.</summary>
    public void Leave()
    {
        purchaser?.Cancel();
        purchaser = null;
    }

    /// <summary>Hands over what was paid, all in one save with the mark that it was. Gives its chests; what is in them is the player's already.</summary>
    public List<TokenCurrencyChest> Deliver(IReadOnlyList<Purchase> paid)
    {
        List<TokenCurrencyChest> chests = [];
        foreach (var purchase in paid.Where(open.Remove))
        {
            foreach (var part in purchase.offer.ShopItems.GroupBy(purchase.offer.SourceOf))
                chests.AddRange(PlayerReward.GrantAll(part.SelectMany(static item => item.ToRewards()), part.Key));
            ShopPurchaseStatistics.Record(purchase);
            ShopOffersManager.OnBought(purchase.offer);
            AnalyzeManager.inst?.OnPurchaseSuccess(purchase.offer.productId);
        }
        fillChests?.Invoke(chests);
        TellOfChange();
        return chests;
    }

    /// <summary>Ends the subscription when what is paid runs out.</summary>
    public void CancelSubscription(Action onFailed) => FennickServer.inst!.CancelSubscription(Take, onFailed);

    internal void AskForSubscription() => FennickServer.inst!.GetSubscription(Take, () => Take(new FennickServer.SubscriptionRet { ret = 1 }));

    private void Take(FennickServer.SubscriptionRet answer)
    {
        var told = answer.ret == 0 ? answer.data : null;
        subscription = told ?? ShopSubscription.ReadOwn();
        if (told != null)
            GameData.Instance.GetClaimSubscriptionData().paidUntil = told.until;
        TellOfChange();
        if (ShopSubscription.isRunning || !ShopSubscription.End() || !subscription.lackedMoney)
            return;
        hasEndedForLack = true;
        NewsCame?.Invoke();
    }

    /// <summary>Asks about an order until the publisher has decided. Only in the menu: what comes during a mission isn't won there.</summary>
    internal void Watch(Purchase purchase)
    {
        if (_watched.Add(purchase))
            StartRoutine(AskAbout(purchase));
    }

    /// <summary>Asks about all that is open; once nothing is, also for what was paid and that nobody here knows of.</summary>
    private void WatchAll()
    {
        var undecided = open.FindAll(static purchase => !purchase.isPaid);
        undecided.ForEach(Watch);
        if (undecided.Count == 0 && !InternetConnectionManager.isLost)
            FennickServer.inst!.RedeemLostPurchase(TakeLost, null);
    }

    private void Restore()
    {
        AskForSubscription();
        WatchAll();
    }

    /// <summary>
    /// Gives what the publisher found beyond his last answer: lost purchases have no numbers, so one who only says the same again would give
    /// it again. Whoever has noted what he gave has nothing left when he is asked at once, and may find the same another time.
    /// </summary>
    private void TakeLost(FennickServer.RedeemLostRet lost)
    {
        if (Give(lost))
            FennickServer.inst!.RedeemLostPurchase(again => Give(again), null);
    }

    private bool Give(FennickServer.RedeemLostRet lost)
    {
        var (player, before) = (GameData.Instance.Player, GameData.Instance.Player.takenLostPurchases);
        player.takenLostPurchases = [];
        bool isNew = false;
        foreach (var product in lost.data)
        {
            bool isReward = Products.Find(product.productid) == TransactionIDSuffix.preregistration_rewards;
            var offer = isReward ? null : ShopOffersManager.FindOffer(product.productid);
            int count = 1;
            if (!isReward && (offer == null || !int.TryParse(product.count, NumberStyles.None, CultureInfo.InvariantCulture, out count)))
            {
                Debug.LogTrouble($"Redeem Error {product.productid}");
                continue;
            }
            int all = player.takenLostPurchases.GetValueOrDefault(product.productid) + Math.Min(count, MostOfALost);
            int missing = Math.Min(all - before.GetValueOrDefault(product.productid), Math.Min(count, MostOfALost));
            player.takenLostPurchases[product.productid] = all;
            isNew |= missing > 0;
            if (isReward && missing > 0)
                GameData.Instance.setPreregistartionRewardPending(true);
            for (int i = 0; i < missing && offer != null; i++)
                open.Add(new Purchase { offer = offer, price = GetPrice(offer.product) ?? 0, time = Utils.getSystemTimestamp(), isPaid = true });
        }
        if (!isNew)
        {
            if (before.Count > 0 && lost.data.Count == 0)
                GameData.Instance.savePlayerData(true);
            return false;
        }
        GameData.Instance.TurnOnNewOfferForRestore();
        GameData.Instance.savePlayerData(true);
        NewsCame?.Invoke();
        return true;
    }

    private IEnumerator<Wait?> AskAbout(Purchase purchase)
    {
        float pause = FirstPause;
        while (open.Contains(purchase) && isInMenu())
        {
            string? answer = null;
            FennickServer.inst!.ConfirmOrderId(purchase.orderId, text => answer = text, () => answer = "");
            while (answer == null)
                yield return null;
            var result = PaymentResult.Read(answer, purchase.orderId);
            if (result.outcome != PaymentOutcome.Open)
            {
                Settle(purchase, result);
                break;
            }
            if (answer != "" && Utils.getSystemTimestamp() - purchase.time > LongestWait)
            {
                open.Remove(purchase);
                GameData.Instance.savePlayerData(true);
                break;
            }
            yield return Wait.RealSeconds(pause);
            pause = Math.Min(LongestPause, pause * 1.2f);
        }
        _watched.Remove(purchase);
    }

    private void Settle(Purchase purchase, PaymentResult result)
    {
        purchase.isPaid = result.outcome == PaymentOutcome.Paid;
        if (!purchase.isPaid && open.Remove(purchase))
            GameData.Instance.savePlayerData(true);
        if (purchaser?.purchase == purchase)
            purchaser.Settle(result);
        else if (purchase.isPaid)
            NewsCame?.Invoke();
    }
}
