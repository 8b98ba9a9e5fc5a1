namespace Grimsquad.Services;

/// <summary>Shows films, most of them for a reward. Callers check <see cref="HasFilm"/> first.</summary>
public sealed class AdsManager : Component
{
    public AdsPlayer player = null!;

    [ExternalOnly] public LinkAds? linkAds;

    private readonly Dictionary<AdsPos, Action> adsPlayedActionDict = [], adsClickedActionDict = [];

    /// <summary>The instance from the first scene to the end of the run.</summary>
    public static AdsManager inst { get; private set; } = null!;

    /// <summary>The real time at which the last film ended that the player had chosen to watch.</summary>
    public float lastChosenFilm { get; private set; } = float.NegativeInfinity;

    public bool IsAdsReady(AdsPos pos) => player.IsAdsReady(pos);

    /// <summary>Whether the player sees films. New players first learn what they are; only films to get up again don't wait.</summary>
    public static Func<bool> areOffered { get; set; } = static () => true;

    /// <summary>Whether a film can be shown now. False also before the manager exists.</summary>
    public static bool HasFilm(AdsPos pos) => inst.IsAlive() && (pos == AdsPos.Revive || areOffered()) && inst.IsAdsReady(pos);

    /// <summary>
    /// Shows a film. <paramref name="onAdFinished"/> gives the reward when the film is closed, also before its end; without a film,
    /// <paramref name="onNoAds"/> runs at once.
    /// </summary>
    /// <param name="isRewarded">False for films that only come before something.</param>
    public void PlayAds(AdsPos pos, Action? onAdFinished = null, Action? onAdClicked = null, Action? onNoAds = null,
        bool isRewarded = true)
    {
        if (!IsAdsReady(pos))
        {
            Debug.LogWarning("Ads is not ready!");
            onNoAds?.Invoke();
            return;
        }
        string name = AdsConfig.NameOf(pos);
        adsPlayedActionDict[pos] = () =>
        {
            if (onAdFinished != null)
                lastChosenFilm = Time.realNow;
            onAdFinished?.Invoke();
            AnalyzeManager.inst?.OnAdComplete(name);
        };
        adsClickedActionDict[pos] = () =>
        {
            onAdClicked?.Invoke();
            AnalyzeManager.inst?.OnAdClicked(name);
        };
        player.isRewarded = isRewarded && onAdFinished != null;
        player.PlayAds(pos);
        Debug.LogInfo($"PlayAds {name}");
        AnalyzeManager.inst?.OnAdPlay(name);
    }

    [ExternalOnly] public void ToggleLinkAd(bool isOpen) => linkAds?.ToggleLinkObj(isOpen);

    protected override void Awake()
    {
        inst = this;
        player.Init(OnAdsFinished, OnAdsClicked);
    }

    private void OnAdsFinished(AdsPos pos) => adsPlayedActionDict.GetValueOrDefault(pos)?.Invoke();

    private void OnAdsClicked(AdsPos pos) => adsClickedActionDict.GetValueOrDefault(pos)?.Invoke();
}
