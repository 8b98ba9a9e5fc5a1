namespace Grimsquad.Services;

/// <summary>The one network of films. On the desktop it is the game itself that makes and shows them, and the player can do without.</summary>
public sealed class TangleAdsPlayer : AdsPlayer
{
    private const string OffKey = "Films.Off";

    /// <summary>Shows a film over everything, and says when it has been closed.</summary>
    public Action<Action> show = static _ => { };

    private Action<AdsPos> onAdsPlayed = static _ => { };

    private static bool _isOn = true;

    /// <summary>Whether films are offered at all.</summary>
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
        Debug.LogRoutine($"Tangle Ads Initializing... {Folders.cache}");
        onAdsPlayed = onAdsPlayEnd;
        _isOn = !Preferences.Has(OffKey);
        LoadAll();
        Debug.LogRoutine("Tangle Ads Initialized!");
    }

    public override bool IsAdsReady(AdsPos pos) => isOn && base.IsAdsReady(pos);

    /// <summary>There is always another film.</summary>
    public override void Load(AdsPos pos)
    {
        string name = AdsConfig.NameOf(pos);
        Debug.LogRoutine($"Loading Ads {name}");
        OnAdsLoaded(pos, AdsType.RewardedVideo);
        Debug.LogRoutine($"Ads {name} Loaded");
        Debug.LogRoutine($"Ads {name} cached");
    }

    /// <summary>A film begins and ends with a moment in which nobody plays: the best one to tidy up the memory.</summary>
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
    });
}
