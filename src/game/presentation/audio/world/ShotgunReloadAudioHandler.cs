namespace Grimsquad.Presentation;

/// <summary>A shell that is pushed in, and the slide, as the clip of reloading by shells calls for them.</summary>
public sealed class ShotgunReloadAudioHandler : Component
{
    public AudioSource AudioSourceRef = null!;
    public AudioClip ReloadClipA = null!, ReloadClipB = null!;

    public void PlayReloadA() => AudioSourceRef.PlayOneShot(ReloadClipA);

    public void PlayReloadB() => AudioSourceRef.PlayOneShot(ReloadClipB);
}
