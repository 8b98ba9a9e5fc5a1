using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>The monthly subscription with its daily rewards. The publisher knows whether it is active.</summary>
public static class ShopSubscription
{
    /// <summary>The share of extra coins and experience from missions, which <see cref="Boost"/> adds.</summary>
    public const float extraShare = 0.25f;

    private const int ClaimPause = Utils.DAY_IN_SECONDS;

    /// <summary>Seconds in which a new subscription includes bonus gems, from the player's first look at it.</summary>
    private const int BonusSeconds = 2 * Utils.DAY_IN_SECONDS;

    private static GameData game => GameData.Instance;
    private static Assortment goods => Assortment.current;

    /// <summary>What the profile knows. To change it, call <see cref="GameData.EditPlayer"/>, which saves it.</summary>
    private static SubscriptionData data => game.Player.subscriptionData;

    /// <summary>The publisher's answer about the subscription; null until it arrives.</summary>
    public static FennickServer.SubscriptionState? state => ShopManager.Instance?.subscription;

    public static bool isRunning => state is { } known && known.until > Utils.getSystemTimestamp();

    /// <summary>Adds its share to coins or experience, while it is active.</summary>
    public static int Boost(int amount) => isRunning ? amount + (int)(extraShare * amount) : amount;

    /// <summary>Seconds until the next daily reward; 0 if it can be claimed.</summary>
    public static long SecondsToClaim() => Math.Max(0, data.claimTimestamp - Utils.getSystemTimestamp());

    /// <summary>Seconds until the offer of bonus gems ends.</summary>
    public static long SecondsOfBonus() =>
        Math.Max(0, game.Player.subscriptionFirstSeenTimestamp + BonusSeconds - Utils.getSystemTimestamp());

    /// <summary>Starts the time of the bonus gems when the player first sees the offer. In older versions it began with the game.</summary>
    internal static void BeginBonus()
    {
        if (isSold && game.Player.subscriptionFirstSeenTimestamp == 0)
            game.EditPlayer().subscriptionFirstSeenTimestamp =
                game.Player.hasAllUnlocks ? game.Player.firstGameOpenTimestamp : Utils.getSystemTimestamp();
    }

    /// <summary>Whether new subscriptions are sold.</summary>
    public static bool isSold => ShopManager.sellsPacks && SWRVE.GetResourceAttribute("Subscription_Monthly", "isEnabled", true);

    /// <summary>Whether the player has it or can buy it. Otherwise nobody needs more cards of its character.</summary>
    public static bool isOpen => isRunning || isSold;

    /// <summary>Whether it brings a character whom the player doesn't have. Then nothing else sells him.</summary>
    public static bool Brings(Skill card) => isSold && card.UnlockedBySubscription && card.IsLocked() && !card.IsEarnedByRank();

    /// <summary>
    /// The subscription's offer; null while it isn't sold, is active or its state is unknown. Its character is included only once.
    /// </summary>
    public static ShopOffer? GetOffer()
    {
        if (!isSold || state == null || isRunning)
            return null;
        var items = goods.subscription.ShopItems.FindAll(static item => !item.isOwned);
        if (SecondsOfBonus() > 0)
            items.Add(goods.subscriptionBonus);
        return goods.subscription with { ShopItems = items };
    }

    /// <summary>Claims the daily reward, once in 24 hours. Returns false if it isn't due.</summary>
    /// <param name="source">The place of the claim, for reports.</param>
    public static bool Claim(string source = "Subscription_vip_m")
    {
        if (!isRunning || SecondsToClaim() > 0)
            return false;
        game.EditPlayer().subscriptionData.claimTimestamp = Utils.getSystemTimestamp() + ClaimPause;
        PlayerReward.GrantAll(goods.subscription.OptionalShopItems.SelectMany(static item => item.ToRewards()), source);
        return true;
    }

    /// <summary>Cancels it at the end of the paid time.</summary>
    public static void Cancel(Action onFailed) => FennickServer.inst!.CancelSubscription(Take, onFailed);

    /// <summary>Asks the publisher for its state.</summary>
    internal static void Ask() =>
        FennickServer.inst!.GetSubscription(Take, static () => Take(new FennickServer.SubscriptionRet { ret = 1 }));

    /// <summary>Starts the subscription after its first payment.</summary>
    internal static void Begin()
    {
        var kept = game.EditPlayer().subscriptionData;
        kept.isOpened = false;
        long from = Math.Max(kept.paidUntil, Utils.getSystemTimestamp());
        kept.paidUntil = DateTimeOffset.FromUnixTimeSeconds(from).AddMonths(1).ToUnixTimeSeconds();
        game.loadout.Select(CharacterIds.CHARACTER_BLACK_MALE);
        Ask();
    }

    /// <summary>Applies the publisher's answer. Without one, the payments count that the profile knows.</summary>
    private static void Take(FennickServer.SubscriptionRet answer)
    {
        var shop = ShopManager.Instance!;
        if (answer is { ret: 0, data: { } told })
        {
            shop.subscription = told;
            if (data.paidUntil != told.until)
                game.EditPlayer().subscriptionData.paidUntil = told.until;
        }
        else
            shop.subscription = new() { until = data.paidUntil, isRunning = data.paidUntil > Utils.getSystemTimestamp() };
        shop.TellOfChange();
        if (isRunning || !End() || !shop.subscription.lackedMoney)
            return;
        shop.hasEndedForLack = true;
        shop.TellOfNews();
    }

    /// <summary>Marks the subscription as ended. Returns false if it was marked before.</summary>
    private static bool End()
    {
        if (data.isOpened)
            return false;
        game.EditPlayer().subscriptionData.isOpened = true;
        game.purchases.Remove(goods.subscription.product.ToString());
        game.savePlayerData(true);
        return true;
    }
}
