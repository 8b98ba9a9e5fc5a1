namespace Grimsquad.Services;

/// <summary>The films by their purpose.</summary>
public static class AdsConfig
{
    /// <summary>All purposes, in the order in which films are loaded.</summary>
    public static readonly AdsPos[] Places =
        [AdsPos.FreeChest, AdsPos.FreeCard, AdsPos.FreeCoin, AdsPos.FreeGem,
            AdsPos.ExtraChest, AdsPos.DoubleReward, AdsPos.Pause, AdsPos.Revive, AdsPos.Trial];

    /// <summary>The name in reports. Purposes that share a film share a name.</summary>
    public static string NameOf(AdsPos pos) => pos == AdsPos.Pause ? nameof(AdsPos.Pause) : pos.ToString();
}

/// <summary>The kinds of films.</summary>
public enum AdsType { Any, RewardedVideo, Interstitial, Banner }

/// <summary>Tracks which films are ready. Each network derives its own player.</summary>
public abstract class AdsPlayer : Component
{
    /// <summary>The kind of film that is shown.</summary>
    public AdsType defaultType = AdsType.RewardedVideo;

    /// <summary>
    /// Whether a reward follows the film that is asked for. Its purpose doesn't tell: those for tickets and for pauses are the same.
    /// </summary>
    public bool isRewarded;

    /// <summary>The loaded films, each listed by its kind and as Any.</summary>
    private readonly HashSet<(AdsPos, AdsType)> _loaded = [];

    /// <summary>Starts the network and loads a film for each purpose.</summary>
    public abstract void Init(Action<AdsPos> onAdsPlayEnd, Action<AdsPos> onAdsClicked);

    public abstract void Load(AdsPos pos);

    public abstract void PlayAds(AdsPos pos);

    public bool IsAdsReady(AdsPos pos) => _loaded.Contains((pos, defaultType));

    protected void LoadAll()
    {
        foreach (var pos in AdsConfig.Places)
            Load(pos);
    }

    protected void OnAdsLoaded(AdsPos pos, AdsType type) => _loaded.UnionWith([(pos, type), (pos, AdsType.Any)]);

    protected void OnAdsUnloaded(AdsPos pos, AdsType type) => _loaded.ExceptWith([(pos, type), (pos, AdsType.Any)]);
}
