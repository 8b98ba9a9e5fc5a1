namespace Grimsquad.Services;

/// <summary>A film when the menu first opens in a run, for those who have never paid. It starts at once, or not at all.</summary>
public sealed class FirstInterstitial : Component
{
    public float MaximumTimeToShow = 1;

    private static bool interstitialShown;

    private bool _isActive;
    private int _afterSessions;

    protected override void Awake() => interstitialShown = false;

    protected override void Start()
    {
        _isActive = SWRVE.GetPlatformSpecificResourceAttribute("AdsInterstitial", "MenuActive", true);
        _afterSessions = SWRVE.GetPlatformSpecificResourceAttribute("AdsInterstitial", "MenuActiveAfterSessions", 1);
    }

    protected override void Update()
    {
        if (!_isActive || interstitialShown || !Interstitials.CanShow(MaximumTimeToShow) || GameData.Instance.getSessionCount() < _afterSessions)
            return;
        interstitialShown = true;
        AdsManager.inst.PlayAds(AdsPos.Pause);
    }
}

/// <summary>
/// A film when the player comes home from a mission: not in his first week, not after every mission, never once he has paid, and never when films
/// are switched off.
/// </summary>
public sealed class BackFromGameplayInterstitial : Component
{
    public float MaximumTimeToShow = 1;

    private int tryCount, _afterSessions, _sinceFirst, _eachRuns;
    private bool _isActive;

    /// <summary>The player is on his way home from a mission.</summary>
    public static bool RequestShow { get; set; }

    protected override void Awake() => RequestShow = false;

    protected override void OnEnable() => Scenes.activeSceneChanged += CountMenus;

    protected override void Start()
    {
        _isActive = SWRVE.GetPlatformSpecificResourceAttribute("AdsInterstitial", "AfterGameplayActive", true);
        _afterSessions = SWRVE.GetPlatformSpecificResourceAttribute("AdsInterstitial", "AfterGameplayActivateAfterSessions", 1);
        _eachRuns = Math.Max(1, SWRVE.GetPlatformSpecificResourceAttribute("AdsInterstitial", "AfterGameplayDisplayEachRuns", 1));
        _sinceFirst = SWRVE.GetPlatformSpecificResourceAttribute("AdsInterstitial", "AfterGameplayFirstSessionActivateAfter", 0);
    }

    protected override void Update()
    {
        if (!_isActive || !RequestShow || tryCount % _eachRuns != 0 || !Interstitials.CanShow(MaximumTimeToShow)
            || GameData.Instance.getSessionCount() < _afterSessions && tryCount < _sinceFirst)
            return;
        RequestShow = false;
        long days = SWRVE.GetPlatformSpecificResourceAttribute("AdsInterstitial", "daysToShowInterstitial", 7);
        if (Utils.getSystemTimestamp() >= GameData.Instance.GetFirstGameOpenTimestamp() + days * Utils.DAY_IN_SECONDS)
            AdsManager.inst.PlayAds(AdsPos.Pause);
    }

    protected override void OnDisable() => Scenes.activeSceneChanged -= CountMenus;

    private void CountMenus(Scene from, Scene to)
    {
        if (to.name == SceneNames.Menu)
            tryCount++;
    }
}

internal static class Interstitials
{
    /// <summary>
    /// Only in the first moment of the menu: who has begun to do something isn't interrupted. Nor, if a setting says so, is whoever waits for what he
    /// ordered: he may have paid for it, and gets that first.
    /// </summary>
    public static bool CanShow(float within) =>
        Scenes.active.name == SceneNames.Menu && Time.sinceSceneLoad < within && AdsManager.inst.IsAdsReady(AdsPos.Pause)
        && GameData.Instance is { Player: not null } game && game.isTutorialCompleted() && !game.IsPayingUser();
}
