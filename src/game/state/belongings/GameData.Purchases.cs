/*
 * Records purchases, spending and video counts in the Player profile. AddVerifiedPurchase appends
 * an id and its price to two lists, and the average price is taken from the end of the second. A
 * new spending total goes through setTotalUSDSpent, which also updates the payer type. Both video
 * counters feed one conversion rate, and calculating it saves the profile. The plain setters leave
 * saving to the caller.
 */
namespace Grimsquad.State;

/// <summary>Purchases, restored purchases, money spent, and videos watched for rewards.</summary>
public sealed partial class GameData
{
    public List<string> GetVerifiedPurchasesIds() => Player.verifiedPurchasesIds;
    /// <summary>
    /// The newest price is last, and the average below relies on it. For 1, 2, 3, 4, 5 and 10 the 1
    /// drops out, which gives 24 / 5 = 4.8.
    /// </summary>
    public List<float> GetVerifiedPurchasesDollarsPrices() => Player.verifiedPurchasesDollarPrices;

    /// <summary>The average of the last five prices; 0 for players who never paid.</summary>
    public float GetAverageDollarPurchaseCost() => Player.verifiedPurchasesDollarPrices.TakeLast(5).DefaultIfEmpty().Average();

    /// <summary>
    /// Goes by the listed ids, not by the purchase counter. Removing the last id turns this false,
    /// while totalNumberOfPurchasedIAPS keeps its value.
    /// </summary>
    public bool IsPayingUser() => Player.verifiedPurchasesIds.Count > 0;
    public int getTotalNumberOfPurchasedIAPS() => Player.totalNumberOfPurchasedIAPS;
    public void increaseTotalNumberOfPurchasedIAPS() => Player.totalNumberOfPurchasedIAPS++;
    public long getFirstIAPTimestamp() => Player.firstIAPTimestamp;
    public void setFirstIAPTimestamp(long timestamp) => Player.firstIAPTimestamp = timestamp;
    public long getLastIAPTimestamp() => Player.lastIAPTimestamp;
    public void setLastIAPTimestamp(long timestamp) => Player.lastIAPTimestamp = timestamp;
    public float getTotalUSDSpent() => Player.totalUSDSpent;
    public string getPayerType() => Player.payerType;
    public SubscriptionData GetClaimSubscriptionData() => Player.subscriptionData;
    public void SetSubscriptionData(SubscriptionData data) => Player.subscriptionData = data;

    public int GetPotencialRewardedVideosWatches() => Player.PotencialRewardedVideosWatches;
    public int GetRewardedVideoWatched() => Player.RewardedVideosWatched;
    public float GetRewardedVideoConversionRate() => Player.RewardedVideoConversionRate;

    /// <summary>Lists a product once, with its price.</summary>
    public void AddVerifiedPurchase(string purchaseId, float purchaseDollarsPrice)
    {
        // A product that is already listed keeps its first price, even if the new one differs.
        if (!Player.verifiedPurchasesIds.Contains(purchaseId))
        {
            Player.verifiedPurchasesIds.Add(purchaseId);
            Player.verifiedPurchasesDollarPrices.Add(purchaseDollarsPrice);
        }
        savePlayerData(true);
    }

    /// <summary>
    /// Doesn't save, unlike AddVerifiedPurchase. An unknown id changes nothing.
    /// </summary>
    public void RemoveVerifiedPurchaseIds(string purchaseID)
    {
        int index = Player.verifiedPurchasesIds.IndexOf(purchaseID);
        if (index < 0)
            return;
        Player.verifiedPurchasesIds.RemoveAt(index);
        // The price list may be shorter than the id list. Without this check RemoveAt would throw
        // after the id is already gone.
        if (index < Player.verifiedPurchasesDollarPrices.Count)
            Player.verifiedPurchasesDollarPrices.RemoveAt(index);
    }

    /// <summary>
    /// Takes the new total, not an amount to add. It must be stored first, because updatePayerType
    /// reads it from the profile.
    /// </summary>
    public void setTotalUSDSpent(float totalUSDSpent)
    {
        Player.totalUSDSpent = totalUSDSpent;
        updatePayerType();
    }

    /// <summary>Sets the player's payer segment from the money spent. Without configured thresholds it stays unchanged.</summary>
    public void updatePayerType()
    {
        var thresholds = SWRVE.GetResourceAttributeArray<float>("Player", "PayersSegmentationUSDThresholds", []);
        if (Player == null)
            return;
        // Expects thresholds in ascending order and picks the last one reached. With 0, 10 and 50,
        // a player who spent 10 gets index 1, and so the second name. The result is -1 if none is
        // reached.
        int segment = Array.FindLastIndex(thresholds, threshold => threshold <= Player.totalUSDSpent);
        var names = SWRVE.GetResourceAttributeArray<string>("Player", "PayersSegmentationNames", []);
        if (segment >= 0 && segment < names.Length)
            Player.payerType = names[segment].Trim();
    }

    /// <summary>Whether paying players can only pay gems where others may watch a video instead.</summary>
    public bool IsRewardedVideoDisabledForGems(int currentGemsCostSetting) =>
        currentGemsCostSetting != 0 && Player.totalNumberOfPurchasedIAPS > 0
        && SWRVE.GetPlatformSpecificResourceAttribute("AdsRewardedVideos", "GemsAlwaysForPayers", false);

    public void RecordPotencialRewardedVideo()
    {
        Player.PotencialRewardedVideosWatches++;
        CalculateRewardedVideoConversionRate();
    }

    public void RecordRewardedVideoWatch()
    {
        Player.RewardedVideosWatched++;
        CalculateRewardedVideoConversionRate();
    }

    public void CalculateRewardedVideoConversionRate()
    {
        int offered = Player.PotencialRewardedVideosWatches;
        // The cast comes before the division, so 3 watched of 4 offered gives 0.75 and not 0. With
        // nothing offered the rate is 0, which avoids dividing by zero.
        Player.RewardedVideoConversionRate = offered == 0 ? 0 : (float)Player.RewardedVideosWatched / offered;
        savePlayerData(true);
    }
}
