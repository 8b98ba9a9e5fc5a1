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

/// <summary>What kinds of films networks have.</summary>
public enum AdsType { Any, RewardedVideo, Interstitial, Banner }

/// <summary>Knows which films are ready. A network's own player derives from it and tells it.</summary>
public abstract class AdsPlayer : Component
{
    /// <summary>What is shown at each place.</summary>
    public AdsType defaultType = AdsType.RewardedVideo;

    /// <summary>Each film stands here by its kind, and as any.</summary>
    private readonly HashSet<(AdsPos, AdsType)> _loaded = [];

    /// <summary>Starts the network and asks it for a film for each place.</summary>
    public abstract void Init(Action<AdsPos> onAdsPlayEnd, Action<AdsPos> onAdsClicked);

    public abstract void Load(AdsPos pos);

    public abstract void PlayAds(AdsPos pos);

    public virtual bool IsAdsReady(AdsPos pos) => _loaded.Contains((pos, defaultType));

    protected void LoadAll()
    {
        foreach (var pos in AdsConfig.Places)
            Load(pos);
    }

    protected void OnAdsLoaded(AdsPos pos, AdsType type) => _loaded.UnionWith([(pos, type), (pos, AdsType.Any)]);

    protected void OnAdsUnloaded(AdsPos pos, AdsType type) => _loaded.ExceptWith([(pos, type), (pos, AdsType.Any)]);
}
