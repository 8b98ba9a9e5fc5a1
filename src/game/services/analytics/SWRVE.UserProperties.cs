namespace Grimsquad.Services;

public sealed partial class SWRVE
{
    private static UserPropertiesBuilder? userPropertiesBuilder;

    /// <summary>The player's last known properties, and which of them have changed since they were last sent.</summary>
    public sealed class UserPropertiesBuilder
    {
        private readonly Dictionary<string, object?> _values = [];
        private readonly List<string> _markedToSend = [];

        public void SetUserPropertiesToSendIfChanged(string propertyName, object? propertyValue, object? ignoreValue = null)
        {
            bool isNew = _values.TryAdd(propertyName, propertyValue);
            if (propertyValue == null || (!isNew && propertyValue.Equals(_values[propertyName])))
                return;
            if (!_markedToSend.Contains(propertyName) && !propertyValue.Equals(ignoreValue))
                _markedToSend.Add(propertyName);
            _values[propertyName] = propertyValue;
        }

        /// <summary>The changed properties that have a value; null while no property is known.</summary>
        public Dictionary<string, string>? GetUserPropertiesToSend() =>
            _values.Count == 0 ? null : _markedToSend.ToDictionary(name => name, name => TextOf(_values[name]));

        public void RemoveMarkedProperties() => _markedToSend.Clear();
    }

    public static void SendUserAttributes(bool sendIAPProperties)
    {
        if (!hasConsent)
            return;
        CollectUserProperties(sendIAPProperties);
        userPropertiesBuilder?.RemoveMarkedProperties();
    }

    public static void CollectUserProperties(bool collectIAPProperties)
    {
        if (!hasConsent || userPropertiesBuilder == null)
            return;
        var player = game.Player;
        Collect("currentSC", player.coins);
        Collect("currentHC", player.gems);
        Collect("spentSC", player.totalCoins - player.coins);
        Collect("spentHC", player.totalGems - player.gems);
        Collect("playerLevel", player.level);
        Collect("totalKills", player.totalKills);
        Collect("totalDeaths", player.totalDeaths);
        Collect("totalStars", player.starsCount);
        Collect("topMission", player.highestCompletedLevelIndex + 1);
        Collect("currentRank", player.progressionClaimedRankNumber);
        Collect("facebookId", player.playerFaceBookID is { Length: > 0 } id ? id : null);
        Collect("deviceQualitySettings", QualityManager.GetQualitySettings());
        Collect("rewardedVideoPotencialWatches", player.PotencialRewardedVideosWatches);
        Collect("rewardedVideoWatched", player.RewardedVideosWatched);
        Collect("rewardedVideoConversionRate", player.RewardedVideoConversionRate);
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
        if (!hasConsent || game.Player is not { lastIAPTimestamp: > 0 } player)
            return;
        long now = Utils.getSystemTimestamp();
        Collect("Frequency", player.totalNumberOfPurchasedIAPS / ((now - player.profileCreationTimestamp) / 3600f));
        Collect("Recency", (now - player.lastIAPTimestamp) / 3600f);
    }

    private static void Collect(string name, object? value) => userPropertiesBuilder!.SetUserPropertiesToSendIfChanged(name, value);
}
