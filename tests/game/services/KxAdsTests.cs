/*
 * Checks how KxAds stands between the game and an advertising network. Calls go through its static
 * methods to the one registered IAdsController, and the network reports back through the KxAds
 * object it received in Initialize, which raises the static events. The nested Network is a stub
 * whose own assertions and exception test what reaches it and what happens to its faults.
 */
namespace Grimsquad.Tests.Services;

public sealed class KxAdsTests : WorldFixture
{
    [Fact]
    public void ANetworkIsRegisteredOnceAndItsFaultsAreOnlyLogged()
    {
        // Asking before a network is registered gives false and one logged error, not an
        // exception.
        Assert.False(KxAds.IsBannerLoaded());
        Assert.StartsWith("There wasn't initialization of ad! Error: ", Assert.Single(errors));
        errors.Clear();

        List<string> told = [];
        KxAds.OnInterstitialAdReady += told.Add;
        KxAds.OnRewardedSuccessful += (name, amount) => told.Add($"{amount} {name}");
        KxAds.InitializeAds<Network>(adsConsent: false, "me");
        // The second attempt must not reach the network: the assertions in
        // SetPersonalizedAdsConsent and SetUserId accept only the values of the first.
        KxAds.InitializeAds<Network>(adsConsent: true, "you");
        Assert.Equal("Error! Another attempt to register implementation of Network.", Assert.Single(errors));
        errors.Clear();
        KxAds.LoadInterstitial("ignored");
        // "True" shows that the network got an empty placement in place of "ignored", for it
        // reports whether the text was empty.
        Assert.Equal(["Interstitial video ready: True", "5 gems"], told);
        // The stub throws here, which the caller sees as false, with the message in the log.
        Assert.False(KxAds.IsRewardedVideoLoaded());
        Assert.EndsWith("No films today", Assert.Single(errors));
        errors.Clear();
    }

    private sealed class Network : IAdsController
    {
        private KxAds _callbacks = null!;

        public bool Initialize(KxAds callbacks)
        {
            _callbacks = callbacks;
            return true;
        }

        public void LoadInterstitial(string placement)
        {
            _callbacks.CallInterstitialAdReady(placement == "");
            // The network names the amount first, while the event passes the name first; the
            // test's text "5 gems" shows that neither got lost.
            _callbacks.CallRewardedVideoAdRewarded(5, "gems");
        }

        public void SetPersonalizedAdsConsent(bool consent) => Assert.False(consent);
        public void SetUserId(string userId) => Assert.Equal("me", userId);
        public bool IsRewardedVideoAvailable() => throw new InvalidOperationException("No films today");

        public void ShowBanner() { }
        public void LoadBanner(KxAds.BannerSize size, KxAds.BannerPosition position, string placement) { }
        public bool IsBannerLoaded() => false;
        public void CloseBanner() { }
        public bool IsInterstitialLoaded() => false;
        public void ShowInterstitial() { }
        public void LoadRewardedVideo() { }
        public void ShowRewardedVideo() { }
        public void CloseRewardedVideo() { }
        public void ApplicationPause(bool paused) { }
        public void SetRewardedVideoPlacement(string placement) { }
    }
}
