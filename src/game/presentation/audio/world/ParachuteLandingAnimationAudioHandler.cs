/*
 * Plays both clips as one-shots on a single source, so the landing sound doesn't cut off an
 * opening sound that is still playing.
 */
namespace Grimsquad.Presentation;

/// <summary>The parachute's sounds, called by its animation.</summary>
public sealed class ParachuteLandingAnimationAudioHandler : Component
{
    public AudioSource MainAudioSource = null!;
    public AudioClip ParachuteOpenAudioClip = null!, ParachuteLandAudioClip = null!;

    public void ParachuteOpenSound() => MainAudioSource.PlayOneShot(ParachuteOpenAudioClip);

    public void ParachuteLandSound() => MainAudioSource.PlayOneShot(ParachuteLandAudioClip);
}
