namespace Grimsquad.Services;

/// <summary>Shows films that are watched for a reward. Buttons check <see cref="IsAdsReady"/> first.</summary>
public sealed class AdsManager : Component
{
    public AdsPlayer player = null!;

    private readonly Dictionary<AdsPos, Action> adsPlayedActionDict = [], adsClickedActionDict = [];

    /// <summary>When there is something new after a fight again, by purpose and in real seconds.</summary>
    private readonly Dictionary<AdsPos, float> _nextAfterFight = [];

    /// <summary>The instance from the first scene to the end of the run.</summary>
    public static AdsManager inst { get; private set; } = null!;

    public bool IsAdsReady(AdsPos pos) => player.IsAdsReady(pos);

    /// <summary>Whether a film is ready. False also before the manager exists.</summary>
    public static bool HasFilm(AdsPos pos) => inst.IsAlive() && inst.IsAdsReady(pos);

    /// <summary>
    /// Shows a film. <paramref name="onAdFinished"/> gives the reward after the film was closed; without a film,
    /// <paramref name="onNoAds"/> runs at once.
    /// </summary>
    public void PlayAds(AdsPos pos, Action? onAdFinished = null, Action? onAdClicked = null, Action? onNoAds = null)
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
            onAdFinished?.Invoke();
            AnalyzeManager.inst?.OnAdComplete(name);
        };
        adsClickedActionDict[pos] = () =>
        {
            onAdClicked?.Invoke();
            AnalyzeManager.inst?.OnAdClicked(name);
        };
        player.isRewarded = onAdFinished != null;
        player.PlayAds(pos);
        Debug.LogInfo($"PlayAds {name}");
        AnalyzeManager.inst?.OnAdPlay(name);
    }

    /// <summary>
    /// Whether a film is ready for what players won in a fight. After each one there is nothing new for a while, so that watching doesn't
    /// become a routine.
    /// </summary>
    public static bool HasFilmAfterFight(AdsPos pos) => HasFilm(pos) && Time.realNow >= inst._nextAfterFight.GetValueOrDefault(pos);

    /// <summary>Shows a film for what players won in a fight.</summary>
    public void PlayFilmAfterFight(AdsPos pos, Action onFinished, Action? onNoAds = null) => PlayAds(pos, () =>
    {
        _nextAfterFight[pos] = Time.realNow + SWRVE.GetResourceAttribute("CityNews", "PauseSeconds", 300f);
        onFinished();
    }, onNoAds: onNoAds);

    protected override void Awake()
    {
        inst = this;
        player.Init(OnAdsFinished, OnAdsClicked);
    }

    private void OnAdsFinished(AdsPos pos) => adsPlayedActionDict.GetValueOrDefault(pos)?.Invoke();

    private void OnAdsClicked(AdsPos pos) => adsClickedActionDict.GetValueOrDefault(pos)?.Invoke();
}
