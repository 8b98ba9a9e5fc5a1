namespace Grimsquad.Services;

/// <summary>Films of the one network that there is. It has none yet.</summary>
public sealed class TangleAdsPlayer : AdsPlayer
{
    public override void Init(Action<AdsPos> onAdsPlayEnd, Action<AdsPos> onAdsClicked) => LoadAll();

    public override void Load(AdsPos pos) { }

    public override void PlayAds(AdsPos pos) { }
}
