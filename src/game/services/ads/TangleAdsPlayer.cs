namespace Grimsquad.Services;

/// <summary>The game's own network of films: the city news.</summary>
public sealed class TangleAdsPlayer : AdsPlayer
{
    /// <summary>Shows a film over the whole screen and reports when it was closed. Also takes whether the film brings a reward.</summary>
    public Action<Action, bool> show = static (_, _) => { };

    private Action<AdsPos> onAdsPlayed = static _ => { };

    public override void Init(Action<AdsPos> onAdsPlayEnd, Action<AdsPos> onAdsClicked)
    {
        Debug.LogInfo($"Tangle Ads Initializing... {Folders.cache}");
        onAdsPlayed = onAdsPlayEnd;
        LoadAll();
        Debug.LogInfo("Tangle Ads Initialized!");
    }

    /// <summary>The film is available at once.</summary>
    public override void Load(AdsPos pos)
    {
        string name = AdsConfig.NameOf(pos);
        Debug.LogInfo($"Loading Ads {name}");
        OnAdsLoaded(pos, AdsType.RewardedVideo);
        Debug.LogInfo($"Ads {name} Loaded");
        Debug.LogInfo($"Ads {name} cached");
    }

    /// <summary>Nobody plays when a film starts and ends, so the memory is cleaned up then.</summary>
    public override void PlayAds(AdsPos pos)
    {
        GC.Collect();
        if (defaultType == AdsType.RewardedVideo)
            Show(pos);
    }

    private void Show(AdsPos pos) => show(() =>
    {
        onAdsPlayed(pos);
        GC.Collect();
        OnAdsUnloaded(pos, AdsType.RewardedVideo);
        Load(pos);
    }, isRewarded);
}
