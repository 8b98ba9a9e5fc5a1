using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>An order with its contents, so that a later change in the shop doesn't affect it.</summary>
public sealed class Purchase
{
    public string orderId = "";
    public float price;

    /// <summary>The Unix time of the confirmation.</summary>
    public long time;

    public ShopOffer offer = new();

    /// <summary>Whether the publisher has confirmed the payment.</summary>
    public bool isPaid;
}

/// <summary>
/// The player's open orders: what was ordered, paid and delivered. The profile keeps an order from its payment to its delivery, which is
/// saved together with the goods. Orders left open by an earlier run are checked when the player enters the menu.
/// </summary>
public sealed class OrderBook(ShopManager shop)
{
    /// <summary>Orders are dropped if the publisher hasn't decided on them in this time.</summary>
    private const long LongestWait = 30 * Utils.DAY_IN_SECONDS;

    /// <summary>The highest number of orders that are asked about at the same time.</summary>
    private const int MostQuestions = 10;

    /// <summary>Seconds between two questions about an order. The pauses grow.</summary>
    private const float FirstPause = 0.5f, LongestPause = 10;

    private readonly HashSet<Purchase> _watched = [];
    private int _questions;

    private static GameData game => GameData.Instance;
    private static IReadOnlyList<Purchase> open => game.Player.openPurchases;

    /// <summary>Paid orders whose goods wait, because the player had left the purchase.</summary>
    public IEnumerable<Purchase> waiting => open.Where(static order => order.isPaid);

    /// <summary>Orders that the publisher still has to decide on.</summary>
    public IEnumerable<Purchase> undecided => open.Where(static order => !order.isPaid);

    /// <summary>The publisher has decided on an order. If it is paid and nobody delivers it now, its goods wait for the player.</summary>
    public event Action<Purchase, PaymentResult>? Decided;

    /// <summary>Pays an order, and asks about it until the publisher decides.</summary>
    public void Pay(Purchase order, FennickServer.PreparedOrder prepared)
    {
        order.time = Utils.getSystemTimestamp();
        game.EditPlayer().openPurchases.Add(order);
        FennickServer.inst!.Pay(prepared);
        game.finalSavePlayerData(); // play money and order are saved together, so that nothing is lost if the game is killed
        Watch(order);
    }

    /// <summary>Enters an order that was paid without the game's knowledge.</summary>
    /// <param name="inPlaceOf">The same order, as far as the game knew it. Answers about it no longer count.</param>
    public void AddPaid(ShopOffer offer, Purchase? inPlaceOf = null)
    {
        var orders = game.EditPlayer().openPurchases;
        if (inPlaceOf != null)
            orders.Remove(inPlaceOf);
        orders.Add(new() { offer = offer, price = shop.GetPrice(offer.product) ?? 0, time = Utils.getSystemTimestamp(), isPaid = true });
    }

    /// <summary>Asks about all orders that the publisher hasn't decided on.</summary>
    public void WatchAll() => undecided.ToList().ForEach(Watch);

    /// <summary>
    /// Delivers paid orders and marks them as delivered in the same save. Returns the chests to open; their
    /// contents already belong to the player.
    /// </summary>
    public List<ChestHaul> Deliver(IReadOnlyList<Purchase> paid)
    {
        List<TokenCurrencyChest> chests = [];
        foreach (var order in paid)
        {
            if (!game.EditPlayer().openPurchases.Remove(order))
                continue; // it was already delivered
            foreach (var part in order.offer.ShopItems.GroupBy(order.offer.SourceOf))
                chests.AddRange(PlayerReward.GrantAll(part.SelectMany(static item => item.ToRewards()), part.Key));
            game.purchases.Record(order.offer.product.ToString(), order.price * shop.GetLocalCurrencyToDollarConversionRate());
            ShopOffersManager.OnBought(order.offer);
            AnalyzeManager.inst?.OnPurchaseSuccess(order.offer.productId);
        }
        var filled = ChestHaul.Fill(chests);
        shop.TellOfChange();
        return filled;
    }

    private void Watch(Purchase order)
    {
        if (_watched.Add(order))
            shop.StartRoutine(AskAbout(order));
    }

    /// <summary>Asks about an order until the publisher decides. Answers that come during a mission wait for the menu.</summary>
    private IEnumerator<Wait?> AskAbout(Purchase order)
    {
        float pause = FirstPause;
        while (shop.isInMenu())
        {
            if (_questions == MostQuestions)
            {
                yield return null; // until another order has its answer
                continue;
            }
            if (!open.Contains(order))
                break;
            bool isAnswered = false;
            PaymentResult? result = null;
            _questions++;
            FennickServer.inst!.ConfirmOrderId(order.orderId, answer => (result, isAnswered) = (answer, true), () => isAnswered = true);
            while (!isAnswered)
                yield return null;
            _questions--;
            if (result is { outcome: not PaymentOutcome.Open } decision)
            {
                Decide(order, decision);
                break;
            }
            if (result != null && Utils.getSystemTimestamp() - order.time > LongestWait)
            {
                Drop(order);
                break;
            }
            yield return Wait.RealSeconds(pause);
            pause = Math.Min(LongestPause, pause * 1.2f);
        }
        _watched.Remove(order);
    }

    private void Decide(Purchase order, PaymentResult result)
    {
        order.isPaid = result.outcome == PaymentOutcome.Paid;
        if (order.isPaid)
            game.savePlayerData(true);
        else
            Drop(order);
        Decided?.Invoke(order, result); // in the shop, a ShopPurchaser delivers the goods at once
        if (order.isPaid && open.Contains(order))
            shop.TellOfNews();
    }

    /// <summary>Forgets an order that won't be delivered.</summary>
    private static void Drop(Purchase order)
    {
        game.EditPlayer().openPurchases.Remove(order);
        game.savePlayerData(true);
    }
}
