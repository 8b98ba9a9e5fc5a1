namespace Grimsquad.Services;

/// <summary>The films by what they are offered for.</summary>
public static class AdsConfig
{
    /// <summary>In the order in which they are asked for.</summary>
    public static readonly AdsPos[] Places =
        [AdsPos.FreeChest, AdsPos.FreeCard, AdsPos.FreeCoin, AdsPos.FreeGem, AdsPos.ExtraChest, AdsPos.DoubleReward, AdsPos.Pause, AdsPos.Revive, AdsPos.Trial];

    /// <summary>The name for reports. What shares a film shares a name, too.</summary>
    public static string NameOf(AdsPos pos) => pos == AdsPos.Pause ? nameof(AdsPos.Pause) : pos.ToString();
}

/// <summary>Knows which films are ready. A network's own player derives from it and tells it.</summary>
public abstract class AdsPlayer : Component
{
    private readonly HashSet<AdsPos> rewardedVideoLoaded = [];

    /// <summary>Starts the network and asks it for a film for each place.</summary>
    public abstract void Init(Action<AdsPos> onAdsPlayEnd, Action<AdsPos> onAdsClicked);

    public abstract void Load(AdsPos pos);

    public abstract void PlayAds(AdsPos pos);

    public virtual bool IsAdsReady(AdsPos pos) => rewardedVideoLoaded.Contains(pos);

    protected void LoadAll()
    {
        foreach (var pos in AdsConfig.Places)
            Load(pos);
    }

    protected void OnAdsLoaded(AdsPos pos) => rewardedVideoLoaded.Add(pos);

    protected void OnAdsUnloaded(AdsPos pos) => rewardedVideoLoaded.Remove(pos);
}
