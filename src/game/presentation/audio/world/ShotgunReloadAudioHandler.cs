namespace Grimsquad.Presentation;

/// <summary>Sounds of a shell and of the slide, called by the reloading animation.</summary>
public sealed class ShotgunReloadAudioHandler : Component
{
    public AudioSource AudioSourceRef = null!;
    public AudioClip ReloadClipA = null!, ReloadClipB = null!;

    public void PlayReloadA() => AudioSourceRef.PlayOneShot(ReloadClipA);

    public void PlayReloadB() => AudioSourceRef.PlayOneShot(ReloadClipB);
}
