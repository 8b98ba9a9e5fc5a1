namespace Grimsquad.Presentation;

/// <summary>A parachute's two sounds, as its clip calls for them.</summary>
public sealed class ParachuteLandingAnimationAudioHandler : Component
{
    public AudioSource MainAudioSource = null!;
    public AudioClip ParachuteOpenAudioClip = null!, ParachuteLandAudioClip = null!;

    public void ParachuteOpenSound() => MainAudioSource.PlayOneShot(ParachuteOpenAudioClip);

    public void ParachuteLandSound() => MainAudioSource.PlayOneShot(ParachuteLandAudioClip);
}
