/*
 * Carries reports from a network to the game, the opposite direction to IAdsController. KxAds
 * implements it and hands itself to the network in Initialize; most calls then become static
 * events there, while a few are accepted and dropped.
 */
namespace Grimsquad.Services;

/// <summary>Callbacks from an advertising network.</summary>
[ExternalOnly]
public interface IAdsCallbacks
{
    void CallAdInitialized(string result);
    void CallAdInitializeFailed(string error);

    void CallInterstitialAdReady(bool isAvailable);
    void CallInterstitialAdStarted();
    void CallInterstitialAdFailed(string error);
    void CallInterstitialAdClose();

    void CallBannerAdShowed();
    void CallBannerAdLoaded(string size, string position);
    void CallBannerAdLoadFailed(string error);
    void CallBannerAdClose();
    void CallBannerAdClicked();

    void CallOfferwallCreditsFailedEvent(string description);
    void CallOfferwallAdCredit(Dictionary<string, object> credits);
    void CallOfferwallClosed();
    void CallOfferwallOpened();
    void CallOfferwallShowFailed(string error);
    void CallOfferwallAvailable(string available);

    void CallRewardedVideoAdFailedToLoad(string error);
    void CallRewardedVideoAdStarted();
    void CallRewardedVideoAdShowFailed(string error);
    void CallRewardedVideoAdClose();
    /// <summary>
    /// Takes the state as an argument, so one callback can report both that a film has become
    /// available and that there is none any more.
    /// </summary>
    void CallIsRewardedVideoAdAvailable(bool isAvailable);
    void CallRewardedVideoAdRewarded(int amount, string rewardName);
    /// <summary>
    /// Same report as the overload above for fractional amounts; KxAds leads both into one event.
    /// </summary>
    void CallRewardedVideoAdRewarded(double amount, string rewardName);
    void CallRewardedVideoAdOpened();
    void CallRewardedVideoAdEnded();

    void DebugError(string message);
    void DebugLog(string message);
}
