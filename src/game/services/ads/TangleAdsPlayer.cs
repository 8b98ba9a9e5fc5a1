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
        onAdsPlayed = onAdsPlayEnd;
        _isOn = !Preferences.Has(OffKey);
        LoadAll();
    }

    public override bool IsAdsReady(AdsPos pos) => isOn && base.IsAdsReady(pos);

    /// <summary>There is always another film.</summary>
    public override void Load(AdsPos pos) => OnAdsLoaded(pos);

    /// <summary>A film begins and ends with a moment in which nobody plays: the best one to tidy up the memory.</summary>
    public override void PlayAds(AdsPos pos)
    {
        GC.Collect();
        show(() =>
        {
            onAdsPlayed(pos);
            GC.Collect();
            OnAdsUnloaded(pos);
            Load(pos);
        });
    }
}
