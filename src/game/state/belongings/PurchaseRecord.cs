namespace Grimsquad.State;

/// <summary>Keeps what the player has bought for money, and how many of the offered films were watched.</summary>
public sealed class PurchaseRecord(ProfileStore profile)
{
    /// <summary>The average of the last five prices in dollars; 0 for players who have no paid product.</summary>
    public float averagePrice => profile.Player.verifiedPurchasesIds.Count == 0 ? 0
        : profile.Player.verifiedPurchasesDollarPrices.TakeLast(5).DefaultIfEmpty().Average();

    /// <summary>Records a payment. It affects the size of offers, and ends the films between missions.</summary>
    public void Record(string product, float dollars)
    {
        Add(product, dollars);
        var player = profile.Edit();
        player.totalNumberOfPurchasedIAPS++;
        player.lastIAPTimestamp = Utils.getSystemTimestamp();
        if (player.firstIAPTimestamp == 0)
            player.firstIAPTimestamp = player.lastIAPTimestamp;
        SetSpent(player.totalUSDSpent + dollars);
    }

    /// <summary>Lists a product once, with its price.</summary>
    public void Add(string product, float dollars)
    {
        var player = profile.Edit();
        if (!player.verifiedPurchasesIds.Contains(product))
        {
            player.verifiedPurchasesIds.Add(product);
            player.verifiedPurchasesDollarPrices.Add(dollars);
        }
        profile.Save(isSync: true);
    }

    /// <summary>Removes an expired product from the list, so that it can be listed again. Its price was paid and stays.</summary>
    public void Remove(string product) => profile.Edit().verifiedPurchasesIds.Remove(product);

    public void SetSpent(float dollars)
    {
        profile.Edit().totalUSDSpent = dollars;
        UpdatePayerType();
    }

    /// <summary>Sets the player's payer segment from the money spent. Without configured thresholds it stays unchanged.</summary>
    public void UpdatePayerType()
    {
        var thresholds = SWRVE.GetResourceAttributeArray<float>("Player", "PayersSegmentationUSDThresholds", []);
        if (profile.Player is not { } player)
            return;
        int segment = Array.FindLastIndex(thresholds, threshold => threshold <= player.totalUSDSpent);
        var names = SWRVE.GetResourceAttributeArray<string>("Player", "PayersSegmentationNames", []);
        if (segment >= 0 && segment < names.Length)
            profile.Edit().payerType = names[segment].Trim();
    }

    // Films for rewards

    public void NoteOfferedFilm()
    {
        profile.Edit().PotencialRewardedVideosWatches++;
        UpdateFilmRate();
    }

    public void NoteWatchedFilm()
    {
        profile.Edit().RewardedVideosWatched++;
        UpdateFilmRate();
    }

    /// <summary>Calculates the share of offered films that were watched.</summary>
    public void UpdateFilmRate()
    {
        var player = profile.Edit();
        int offered = player.PotencialRewardedVideosWatches;
        player.RewardedVideoConversionRate = offered == 0 ? 0 : (float)player.RewardedVideosWatched / offered;
        profile.Save(isSync: true);
    }
}
