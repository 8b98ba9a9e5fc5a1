/*
 * Gathers facts about the player and the device for the analytics, under two separate consent
 * checks. Describe reads the consent flag in the loaded profile and returns a small record or
 * null, while the collecting methods ask SWRVE.hasConsent and otherwise do nothing.
 * SendUserAttributes calls CollectUserProperties, which goes on to CollectUserIAPProperties on
 * request; their values pass through Collect into one shared builder. CollectUserProperties reads
 * the profile directly, so one has to be loaded by then.
 */
namespace Grimsquad.State;

/// <summary>What the analytics hear about the player, with his consent.</summary>
public static class PlayerReports
{
    private static readonly SWRVE.UserPropertiesBuilder userPropertiesBuilder = new();

    private static GameData game => GameData.Instance;

    /// <summary>What each report tells about the player; null without consent.</summary>
    internal static SWRVE.ReportedPlayer? Describe() =>
        GameData.FindLoaded() is { Player: { GDPRAnalyticsAndSupportConsent: true } player } loaded
            ? new(loaded.GetApplicationRunningTime(), player.payerType, player.totalUSDSpent) : null;

    extension(SWRVE)
    {
        public static void SendUserAttributes(bool sendIAPProperties)
        {
            if (!SWRVE.hasConsent)
                return;
            CollectUserProperties(sendIAPProperties);
            userPropertiesBuilder.RemoveMarkedProperties();
        }

        public static void CollectUserProperties(bool collectIAPProperties)
        {
            if (!SWRVE.hasConsent)
                return;
            var player = game.Player;
            Collect("currentSC", player.coins);
            Collect("currentHC", player.gems);
            // Spending is worked out as the total less what is still held: 500 coins in total with
            // 120 left give 380. Gems work alike.
            Collect("spentSC", player.totalCoins - player.coins);
            Collect("spentHC", player.totalGems - player.gems);
            Collect("playerLevel", player.level);
            Collect("totalKills", player.totalKills);
            Collect("totalDeaths", player.totalDeaths);
            Collect("totalStars", player.starsCount);
            Collect("topMission", player.highestCompletedLevelIndex + 1);
            Collect("currentRank", player.progressionClaimedRankNumber);
            // An empty ID is reported as null, the same as a missing one.
            Collect("facebookId", player.playerFaceBookID is { Length: > 0 } id ? id : null);
            Collect("deviceQualitySettings", QualityManager.GetQualitySettings());
            Collect("rewardedVideoPotencialWatches", player.PotencialRewardedVideosWatches);
            Collect("rewardedVideoWatched", player.RewardedVideosWatched);
            Collect("rewardedVideoConversionRate", player.RewardedVideoConversionRate);
            // The cast cuts off fractions of a cent: an average of 2.509 gives 250.
            Collect("avgPurchaseCostCents", (int)(game.purchases.averagePrice * 100));
            Collect("tolk_account_id", player.lastTOLKValidAccountId);
            Collect("device_ram", DeviceMemoryVerification.deviceMegabytes);
            Collect("device_cpu_freq", CPUInfo.Info.CPUFreqHz / 1_000_000.0);
            Collect("device_cpu_cores", CPUInfo.Info.CPUCount);
            Collect("app_store", Utils.GetCurrentStoreName());
            if (collectIAPProperties)
                CollectUserIAPProperties();
        }

        public static void CollectUserIAPProperties()
        {
            // The pattern also turns away a missing profile, and a player without a purchase time,
            // from which Recency is counted.
            if (!SWRVE.hasConsent || game.Player is not { lastIAPTimestamp: > 0 } player)
                return;
            long now = Utils.getSystemTimestamp();
            // Purchases per hour of the profile's age, from timestamps in seconds: 6 purchases in
            // 48 hours give 0.125.
            Collect("Frequency", player.totalNumberOfPurchasedIAPS / ((now - player.profileCreationTimestamp) / 3600f));
            Collect("Recency", (now - player.lastIAPTimestamp) / 3600f);
        }
    }

    private static void Collect(string name, object? value) => userPropertiesBuilder.SetUserPropertiesToSendIfChanged(name, value);
}
