/*
 * Carries the game's calls to one network, the opposite direction to IAdsCallbacks; KxAds holds
 * one implementation per type.
 */
namespace Grimsquad.Services;

/// <summary>An advertising network.</summary>
[ExternalOnly]
public interface IAdsController
{
    /// <summary>
    /// KxAds.InitializeAds sets consent and user id before this call, so an implementation must
    /// accept both while still uninitialized.
    /// </summary>
    bool Initialize(KxAds callbacks);

    void ShowBanner();
    void LoadBanner(KxAds.BannerSize size, KxAds.BannerPosition position, string placement);
    bool IsBannerLoaded();
    void CloseBanner();

    void LoadInterstitial(string placement);
    bool IsInterstitialLoaded();
    void ShowInterstitial();

    void LoadRewardedVideo();
    void ShowRewardedVideo();
    void CloseRewardedVideo();
    bool IsRewardedVideoAvailable();

    void ApplicationPause(bool paused);
    void SetPersonalizedAdsConsent(bool consent);
    void SetUserId(string userId);
    void SetRewardedVideoPlacement(string placement);
}
