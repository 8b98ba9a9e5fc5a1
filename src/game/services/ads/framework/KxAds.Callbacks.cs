/*
 * Turns a network's callbacks into static events, so listeners subscribe to the class and need no
 * reference to the object that InitializeAds gives to the network. The Action<string> events carry
 * a finished text, with the state or error already written into it; a reward alone is passed on as
 * data. Callbacks without an event have empty bodies. Listeners run inside the network's call, on
 * its thread, and delay its return.
 */
namespace Grimsquad.Services;

/// <summary>Forwards the networks' callbacks as events, each with a text for the log.</summary>
public sealed partial class KxAds : IAdsCallbacks
{
    /// <summary>
    /// Static, so a listener stays subscribed, and is kept in memory, until it unsubscribes. An
    /// event without listeners is null, which is why each is raised with "?.".
    /// </summary>
    public static event Action<string>?
        OnAdInitialized, OnAdInitializeFailed, OnInterstitialAdReady,
        OnInterstitialAdStarted, OnInterstitialAdFailed, OnInterstitialAdClose,
        OnBannerAdShowed, OnBannerAdLoaded, OnBannerAdLoadFailed, OnBannerAdClose,
        OnOfferwallOpened, OnOfferwallShowFailed, OnOfferwallAvailable,
        OnRewardedVideoAdFailedToLoad, OnRewardedVideoAdStarted, OnRewardedVideoAdShowFailed,
        OnRewardedVideoAdClose, OnIsRewardedVideoAdAvailable;

    /// <summary>The reward's name and amount.</summary>
    public static event Action<string, double>? OnRewardedSuccessful;

    public void CallAdInitialized(string result) => OnAdInitialized?.Invoke($"Success initialization, type of provider: {result}");
    public void CallAdInitializeFailed(string error) => OnAdInitializeFailed?.Invoke($"Initialization failed! Error: {error}");

    /// <summary>
    /// Raised for both states: false gives "Interstitial video ready: False", so being called
    /// doesn't by itself mean that an advert is ready.
    /// </summary>
    public void CallInterstitialAdReady(bool isAvailable) => OnInterstitialAdReady?.Invoke($"Interstitial video ready: {isAvailable}");
    public void CallInterstitialAdStarted() => OnInterstitialAdStarted?.Invoke("Interstitial starts playing");
    public void CallInterstitialAdFailed(string error) => OnInterstitialAdFailed?.Invoke($"Interstitial Ad error: {error}");
    public void CallInterstitialAdClose() => OnInterstitialAdClose?.Invoke("Interstitial ad closed");

    public void CallBannerAdShowed() => OnBannerAdShowed?.Invoke("Banner showed");
    public void CallBannerAdLoaded(string size, string position) =>
        OnBannerAdLoaded?.Invoke($"Banner has loaded, size: {size}, position: {position}");
    public void CallBannerAdLoadFailed(string error) => OnBannerAdLoadFailed?.Invoke($"Banner Ad error: {error}");
    public void CallBannerAdClose() => OnBannerAdClose?.Invoke("Banner has closed");
    /// <summary>
    /// Empty because no event exists for it; the interface still requires the method. The same
    /// holds for the other empty bodies below.
    /// </summary>
    public void CallBannerAdClicked() { }

    public void CallOfferwallCreditsFailedEvent(string description) { }
    public void CallOfferwallAdCredit(Dictionary<string, object> credits) { }
    public void CallOfferwallClosed() { }
    public void CallOfferwallOpened() => OnOfferwallOpened?.Invoke("Offerwall has opened");
    public void CallOfferwallShowFailed(string error) => OnOfferwallShowFailed?.Invoke($"Offerwall show failed! Error: {error}");
    public void CallOfferwallAvailable(string available) => OnOfferwallAvailable?.Invoke($"Offerwall Ad ready: {available}");

    public void CallRewardedVideoAdFailedToLoad(string error) =>
        OnRewardedVideoAdFailedToLoad?.Invoke($"RewardedVideo failed to load, error: {error}");
    public void CallRewardedVideoAdStarted() => OnRewardedVideoAdStarted?.Invoke("RewardedVideo starts playing");
    public void CallRewardedVideoAdShowFailed(string error) => OnRewardedVideoAdShowFailed?.Invoke($"RewardedVideo error: {error}");
    public void CallRewardedVideoAdClose() => OnRewardedVideoAdClose?.Invoke("RewardedVideo will be close");
    public void CallIsRewardedVideoAdAvailable(bool isAvailable) =>
        OnIsRewardedVideoAdAvailable?.Invoke($"Rewarded video ready: {isAvailable}");
    /// <summary>
    /// The cast selects the overload for double; without it, this method would call itself without
    /// end. An amount of 5 arrives as 5.0 in the same event.
    /// </summary>
    public void CallRewardedVideoAdRewarded(int amount, string rewardName) => CallRewardedVideoAdRewarded((double)amount, rewardName);
    /// <summary>
    /// The order changes here: the network gives the amount first, the event gives the name first.
    /// </summary>
    public void CallRewardedVideoAdRewarded(double amount, string rewardName) => OnRewardedSuccessful?.Invoke(rewardName, amount);
    public void CallRewardedVideoAdOpened() { }
    public void CallRewardedVideoAdEnded() { }

    public void DebugError(string message) => Debug.LogError(message);
    /// <summary>
    /// Ordinary messages of the network are dropped; only its errors reach the game's log.
    /// </summary>
    public void DebugLog(string message) { }
}
