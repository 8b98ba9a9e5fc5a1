namespace Grimsquad.Presentation;

/// <summary>
/// Sounds of the hand that fetches shells and returns to the gun, called by the reloading animation. The shells themselves are heard when
/// they fill the magazine.
/// </summary>
public sealed class ShotgunReloadAudioHandler : Component
{
    public AudioSource AudioSourceRef = null!;
    public AudioClip ReloadClipA = null!, ReloadClipB = null!;

    public void PlayReloadA() => AudioSourceRef.PlayOneShot(ReloadClipA);

    public void PlayReloadB() => AudioSourceRef.PlayOneShot(ReloadClipB);
}
