/*
 * Answers the animation's FOOTSTEP events with a random step clip, from the snow set while the
 * run's kind is snowing and otherwise from the normal one.
 */
using Grimsquad.Progression;

namespace Grimsquad.Presentation;

/// <summary>Footsteps, called by the walking animations.</summary>
public sealed class PlayerMovementAudioHandler : Component
{
    private const float ShortestPause = 0.1f;

    public AudioSourceAndClips FootstepsAudioSourceAndClips = new(), FootstepsOnSnowAudioSourceAndClips = new();

    private int _lastFootstepAudioClipIndex = -1, _lastFootstepOnSnowAudioClipIndex = -1;
    private float lastFootsteptime = -1;

    public void AnimationEvent(string parameter)
    {
        // After a step at 2.00 seconds, one at 2.05 is dropped and one at 2.12 is heard.
        if (parameter != "FOOTSTEP" || Time.now - lastFootsteptime < ShortestPause)
            return;
        lastFootsteptime = Time.now;
        if (GameData.Instance.run.kind.isSnowing)
            FootstepsOnSnowAudioSourceAndClips.PlaySound(ref _lastFootstepOnSnowAudioClipIndex);
        else
            FootstepsAudioSourceAndClips.PlaySound(ref _lastFootstepAudioClipIndex);
    }
}
