namespace Grimsquad.Services;

/// <summary>The one way to films that are watched for a reward. A button that offers one asks <see cref="IsAdsReady"/> first.</summary>
public sealed class AdsManager : Component
{
    public AdsPlayer player = null!;

    private readonly Dictionary<AdsPos, Action> adsPlayedActionDict = [], adsClickedActionDict = [];

    /// <summary>There from the first scene to the end of the run.</summary>
    public static AdsManager inst { get; private set; } = null!;

    public bool IsAdsReady(AdsPos pos) => player.IsAdsReady(pos);

    /// <summary>Shows a film. The reward is given in <paramref name="onAdFinished"/>, once it has been closed; without a film, <paramref name="onNoAds"/> runs at once.</summary>
    public void PlayAds(AdsPos pos, Action? onAdFinished = null, Action? onAdClicked = null, Action? onNoAds = null)
    {
        if (!IsAdsReady(pos))
        {
            Debug.LogTrouble("Ads is not ready!");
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
        player.PlayAds(pos);
        Debug.LogRoutine($"PlayAds {name}");
        AnalyzeManager.inst?.OnAdPlay(name);
    }

    protected override void Awake()
    {
        inst = this;
        player.Init(OnAdsFinished, OnAdsClicked);
    }

    private void OnAdsFinished(AdsPos pos) => adsPlayedActionDict.GetValueOrDefault(pos)?.Invoke();

    private void OnAdsClicked(AdsPos pos) => adsClickedActionDict.GetValueOrDefault(pos)?.Invoke();
}
