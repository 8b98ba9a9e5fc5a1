using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>The night watch: paid each month, with something for every day. The publisher knows whether it runs.</summary>
public static class ShopSubscription
{
    /// <summary>The share of coins and experience that missions give on top.</summary>
    public const float XpCoinPercentageBoost = 0.25f;

    private const int TimeBetweenClaimReward = Utils.DAY_IN_SECONDS;

    /// <summary>How long after the first start a subscription brings gems on top.</summary>
    private const int BuyNowTimeInSeconds = 2 * Utils.DAY_IN_SECONDS;

    private static GameData game => GameData.Instance;
    private static SubscriptionData data => game.GetClaimSubscriptionData();

    /// <summary>What the publisher says of it; none until he has.</summary>
    public static FennickServer.SubscriptionState? state => ShopManager.Instance?.subscription;

    public static bool isRunning => state is { } known && known.until > Utils.getSystemTimestamp();

    /// <summary>In seconds; 0 once the day's things can be taken.</summary>
    public static long GetRemainingTimeToClaim() => Math.Max(0, data.claimTimestamp - Utils.getSystemTimestamp());

    /// <inheritdoc cref="GetRemainingTimeToClaim"/>
    public static long GetBuyNowAndGetRemainingTime() => Math.Max(0, game.GetFirstGameOpenTimestamp() + BuyNowTimeInSeconds - Utils.getSystemTimestamp());

    /// <summary>Whether new ones can be had; remote configuration may end that.</summary>
    public static bool isSold => SWRVE.GetResourceAttribute("Subscription_Monthly", "isEnabled", true);

    /// <summary>None while it runs, and none before the publisher has said whether it does. Orson comes only once.</summary>
    /// <param name="isOnItsPage">There it brings gems on top in the first days; settings may have that everywhere.</param>
    public static ShopOffer? GetOffer(bool isOnItsPage = false)
    {
        if (state == null || isRunning)
            return null;
        var items = ShopOffers.Subscription.ShopItems.FindAll(static item => !item.isOwned);
        if (GetBuyNowAndGetRemainingTime() > 0)
            items.Add(ShopItems.SubscriptionBonus);
        return ShopOffers.Subscription with { ShopItems = items };
    }

    /// <summary>Takes what the day brings, once in 24 hours. Nothing comes if it isn't due.</summary>
    /// <param name="source">Names to the analytics where it was taken.</param>
    public static bool Claim(string source = "Subscription_vip_m")
    {
        if (!isRunning || GetRemainingTimeToClaim() > 0)
            return false;
        data.claimTimestamp = Utils.getSystemTimestamp() + TimeBetweenClaimReward;
        PlayerReward.GrantAll(ShopOffers.Subscription.OptionalShopItems.SelectMany(static item => item.ToRewards()), source);
        return true;
    }

    /// <summary>It was paid for the first time.</summary>
    internal static void Begin()
    {
        data.isOpened = false;
        long from = Math.Max(data.paidUntil, Utils.getSystemTimestamp());
        data.paidUntil = DateTimeOffset.FromUnixTimeSeconds(from).AddMonths(1).ToUnixTimeSeconds();
        game.setSelectedCharacterId(CharacterIds.CHARACTER_BLACK_MALE);
        ShopManager.Instance!.AskForSubscription();
    }

    /// <summary>How it stands by what was paid: each month is bought anew.</summary>
    internal static FennickServer.SubscriptionState ReadOwn() => new() { until = data.paidUntil, isRunning = data.paidUntil > Utils.getSystemTimestamp() };

    /// <summary>Marks that it has ended, and says whether that is news.</summary>
    internal static bool End()
    {
        if (data.isOpened)
            return false;
        data.isOpened = true;
        ShopPurchaseStatistics.Forget(ShopOffers.Subscription.product);
        game.savePlayerData(true);
        return true;
    }
}
