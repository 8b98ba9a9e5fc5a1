/*
 * Keeps one instance per network type and directs calls either to the current one or to one chosen
 * by type parameter. InitializeAds has to come first: it creates, registers and starts a network
 * and makes it current. Most calls to the current network pass through Try, which logs an
 * exception and answers false. Calls by type, and those for consent and user id, let exceptions
 * reach the caller. What the network reports comes back through the static events in the other
 * part of the class.
 */
namespace Grimsquad.Services;

/// <summary>
/// Access to advertising networks, for builds that include one. Networks are identified by type; one of them is current. The game itself
/// shows films through <see cref="AdsManager"/>.
/// </summary>
[ExternalOnly]
public sealed partial class KxAds
{
    public enum BannerSize { BANNER, LARGE, MEDIUM_RECT, SMART }

    public enum BannerPosition { TOP, BOTTOM }

    /// <summary>
    /// A format for Try, which fills {0} with the exception's message and offers the stack trace as
    /// {1}.
    /// </summary>
    private const string NotInitialized = "There wasn't initialization of ad! Error: {0}";

    /// <summary>
    /// Keyed by the instance's runtime type, so there is at most one instance of each type.
    /// </summary>
    private static readonly Dictionary<Type, IAdsController> adsImplementations = [];
    private static IAdsController? defaultAdsImplementation;

    /// <summary>
    /// Throws until a network has been made current. Inside Try that becomes a log entry;
    /// SetPersonalizedAdsConsent and SetUserId pass it on to their caller.
    /// </summary>
    private static IAdsController current => defaultAdsImplementation ?? throw new InvalidOperationException("No network is registered.");

    /// <summary>Makes a network the current one and starts it.</summary>
    public static void InitializeAds<T>(bool adsConsent, string userId) where T : IAdsController, new()
    {
        // Checked before anything is created, so a repeated call neither builds a second instance
        // nor changes which network is current.
        if (IsRegistered(typeof(T)))
        {
            Debug.LogError($"Error! Another attempt to register implementation of {typeof(T).Name}.");
            return;
        }
        // Must be set before the consent and user id below, since both go to the current network.
        defaultAdsImplementation = new T();
        RegisterAdsImplementation(defaultAdsImplementation);
        SetPersonalizedAdsConsent(adsConsent);
        SetUserId(userId);
        // Comes last, so that the network starts with consent and user id already known.
        defaultAdsImplementation.Initialize(new KxAds());
    }

    /// <summary>
    /// Only adds the network, without making it current or starting it. Add throws an
    /// ArgumentException if the type is already registered.
    /// </summary>
    public static void RegisterAdsImplementation(IAdsController implementation) =>
        adsImplementations.Add(implementation.GetType(), implementation);

    public static bool IsRegistered(Type type) => adsImplementations.ContainsKey(type);

    /// <summary>
    /// Logs an error and returns null for a type that isn't registered.
    /// </summary>
    public static IAdsController? GetAdsImplementation(Type type)
    {
        if (!adsImplementations.TryGetValue(type, out var found))
            Debug.LogError($"Error! There is no implementation initialized of {type}. Initialize first.");
        return found;
    }

    /// <summary>
    /// An unregistered type leaves the current network as it is, without a message; if there was
    /// none, it stays null.
    /// </summary>
    public static void SetAsCurrent(Type type) =>
        defaultAdsImplementation = adsImplementations.GetValueOrDefault(type, defaultAdsImplementation!);

    // Calls to the current network. Failures are only logged.
    public static void ShowBanner() => Try(static ads => ads.ShowBanner());
    public static bool IsBannerLoaded() => Try(static ads => ads.IsBannerLoaded());
    public static void LoadBanner(BannerSize size, BannerPosition position) => Try(ads => ads.LoadBanner(size, position, ""));
    public static void CloseBanner() => Try(static ads => ads.CloseBanner());
    public static void ShowInterstitial() =>
        Try(static ads => ads.ShowInterstitial(), "There wasn't initialization of ad system while trying to show interstitial. Error: {0}");
    public static void LoadInterstitial(string placement) => Try(static ads => ads.LoadInterstitial(""));
    public static bool IsInterstitialLoaded() =>
        Try(static ads => ads.IsInterstitialLoaded(), "Something went wrong while trying to check is interstitial loaded! Stacktrace: {1}");
    public static void LoadRewardedVideo() => Try(static ads => ads.LoadRewardedVideo());
    public static void ShowRewardedVideo() => Try(static ads => ads.ShowRewardedVideo());
    public static void CloseRewardedVideo() => Try(static ads => ads.CloseRewardedVideo());
    public static bool IsRewardedVideoLoaded() => Try(static ads => ads.IsRewardedVideoAvailable());
    public static void SetPlacement(string placement) => Try(ads => ads.SetRewardedVideoPlacement(placement));

    /// <summary>
    /// Does nothing while no network is current, where the two methods below throw.
    /// </summary>
    public static void ApplicationPause(bool isPaused) => defaultAdsImplementation?.ApplicationPause(isPaused);
    public static void SetPersonalizedAdsConsent(bool consent) => current.SetPersonalizedAdsConsent(consent);
    public static void SetUserId(string userId) => current.SetUserId(userId);

    // Calls to a network by type
    public static void ShowBanner<T>(string adUnitID) where T : IAdsController => Of<T>().ShowBanner();
    public static bool IsBannerLoaded<T>(string adUnitID) where T : IAdsController => Of<T>().IsBannerLoaded();
    public static void CloseBanner<T>(string adUnitID) where T : IAdsController => Of<T>().CloseBanner();
    public static void ShowInterstitial<T>() where T : IAdsController => Of<T>().ShowInterstitial();
    public static void LoadInterstitial<T>(string placement) where T : IAdsController => Of<T>().LoadInterstitial("");
    public static void IsInterstitialLoaded<T>() where T : IAdsController => Of<T>().IsInterstitialLoaded();
    public static void LoadRewardedVideo<T>() where T : IAdsController => Of<T>().LoadRewardedVideo();
    public static void ShowRewardedVideo<T>() where T : IAdsController => Of<T>().ShowRewardedVideo();
    public static void CloseRewardedVideo<T>() where T : IAdsController => Of<T>().CloseRewardedVideo();
    public static bool IsRewardedVideoLoaded<T>() where T : IAdsController => Of<T>().IsRewardedVideoAvailable();

    /// <summary>
    /// Throws a KeyNotFoundException if T isn't registered. T must be the exact class: a base type
    /// or interface isn't found.
    /// </summary>
    private static IAdsController Of<T>() => adsImplementations[typeof(T)];

    /// <summary>
    /// Wraps a call without a result in a function that returns true, so that exceptions are
    /// handled in one place, the overload below.
    /// </summary>
    private static void Try(Action<IAdsController> call, string fault = NotInitialized) => Try(ads =>
    {
        call(ads);
        return true;
    }, fault);

    /// <summary>
    /// False can mean that the network said no or that the call failed; only the log tells them
    /// apart.
    /// </summary>
    private static bool Try(Func<IAdsController, bool> ask, string fault = NotInitialized)
    {
        try
        {
            // The current network is looked up inside the try block, so a missing one is logged
            // like any other failure.
            return ask(current);
        }
        catch (Exception exception)
        {
            // Both values are always passed; string.Format ignores those that the text doesn't
            // use.
            Debug.LogError(string.Format(fault, exception.Message, exception.StackTrace));
            return false;
        }
    }
}
