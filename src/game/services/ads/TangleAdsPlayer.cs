namespace Grimsquad.Services;

/// <summary>
/// The game's own network of films: the city news. Players can switch it off.
/// </summary>
public sealed class TangleAdsPlayer : AdsPlayer
{
    private const string OffKey = "Films.Off";

    /// <summary>Shows a film over the whole screen and reports when it was closed. Also takes whether the film brings a reward.</summary>
    public Action<Action, bool> show = static (_, _) => { };

    private Action<AdsPos> onAdsPlayed = static _ => { };

    private static bool _isOn = true;

    /// <summary>Whether films are offered.</summary>
    public static bool isOn
    {
        get => _isOn;
        set
        {
            _isOn = value;
            if (value)
                Preferences.Delete(OffKey);
            else
                Preferences.SetInt(OffKey, 1);
        }
    }

    public override void Init(Action<AdsPos> onAdsPlayEnd, Action<AdsPos> onAdsClicked)
    {
        Debug.LogInfo($"Tangle Ads Initializing... {Folders.cache}");
        onAdsPlayed = onAdsPlayEnd;
        _isOn = !Preferences.Has(OffKey);
        LoadAll();
        Debug.LogInfo("Tangle Ads Initialized!");
    }

    public override bool IsAdsReady(AdsPos pos) => isOn && base.IsAdsReady(pos);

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
