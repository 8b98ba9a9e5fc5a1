using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Shows a film when the menu first opens in a run, to players who never paid. It starts at once or not at all.</summary>
public sealed class FirstInterstitial : Component
{
    [SetOutside] public float MaximumTimeToShow = 1;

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
        if (!_isActive || interstitialShown || !Interstitials.CanShow(MaximumTimeToShow)
            || GameData.Instance.Player.sessionCount < _afterSessions)
            return;
        interstitialShown = true;
        Interstitials.PlayUnlessSoonAfterChosen();
    }
}

/// <summary>
/// Shows a film after a mission, except in the player's first week, and to players who ever paid. Settings can leave out some missions.
/// </summary>
public sealed class BackFromGameplayInterstitial : Component
{
    [SetOutside] public float MaximumTimeToShow = 1;

    private int tryCount, _afterSessions, _sinceFirst, _eachRuns;
    private bool _isActive;

    private static GameData game => GameData.Instance;

    /// <summary>Whether the player is returning from a mission.</summary>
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
        if (!_isActive || !RequestShow || tryCount % _eachRuns != 0 || !Interstitials.CanShow(MaximumTimeToShow))
            return;
        bool isTooEarly = game.Player.sessionCount < _afterSessions && tryCount < _sinceFirst;
        if (isTooEarly)
            return;
        RequestShow = false;
        long days = SWRVE.GetPlatformSpecificResourceAttribute("AdsInterstitial", "daysToShowInterstitial", 7);
        if (Utils.getSystemTimestamp() >= game.Player.firstGameOpenTimestamp + days * Utils.DAY_IN_SECONDS)
            Interstitials.PlayUnlessSoonAfterChosen();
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
    /// Whether the player sees films that bring no reward. A subscription that has ended is no longer among the purchases that the profile
    /// lists, but it still counts.
    /// </summary>
    public static bool areSeen => GameData.FindLoaded() is { } game && game.lessons.areBasicsDone
        && !game.IsPayingUser() && game.Player.totalNumberOfPurchasedIAPS == 0;

    /// <summary>Whether a film may start: only in the first moments of the menu, so that it doesn't interrupt the player.</summary>
    public static bool CanShow(float within) => Scenes.active.name == SceneNames.Menu && Time.sinceSceneLoad < within
        && AdsManager.HasFilm(AdsPos.Pause) && areSeen;

    /// <summary>Shows a film between missions. It is left out soon after one that the player has chosen to watch.</summary>
    public static void PlayUnlessSoonAfterChosen()
    {
        if (Time.realNow > AdsManager.inst.lastChosenFilm + CityNews.MinutesApart * 60)
            Play(AdsPos.Pause);
    }

    /// <summary>Shows a film that brings no reward. It tells players who have vouchers that an order for some ends such films.</summary>
    public static void Play(AdsPos pos, Action? whenSeen = null)
    {
        AdsManager.inst.PlayAds(pos, whenSeen, isRewarded: false);
        if (ShopManager.vouchers != null)
            Scenes.Find<FilmScreen>()?.note.text = Localizer.text("FILM_ORDER");
    }
}
