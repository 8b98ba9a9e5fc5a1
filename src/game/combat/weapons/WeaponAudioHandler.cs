using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>What one hears of a gun beside its shots: hands that reload it, and what hums when it is warm.</summary>
public sealed class WeaponAudioHandler : Component
{
    public AudioSourceAndClips segmentIn = new(), ready = new();

    /// <summary>Barrels that turn, or current that flows.</summary>
    public AudioSource hum = null!;
    public AudioClip barrels = null!, current = null!;

    private static int _lastSegment = -1, _lastReady = -1;

    /// <summary>A part of the magazine is in.</summary>
    public void PlaySegmentIn() => segmentIn.PlaySound(ref _lastSegment);

    public void PlayReady() => ready.PlaySound(ref _lastReady);

    /// <summary>The warmer the gun, from 0 to 1, the louder and higher it hums.</summary>
    public void Hum(bool hasTurningBarrels, float warmth)
    {
        if (warmth <= 0)
        {
            hum.Stop();
            return;
        }
        (hum.volume, hum.pitch) = (MathF.Min(1, warmth * 2), 0.5f + 0.5f * MathF.Min(1, warmth));
        if (hum.isPlaying)
            return;
        (hum.clip, hum.loop) = (hasTurningBarrels ? barrels : current, true);
        AudioManager.Instance?.playSound(hum, 1, 1, 1, spatialized: true);
    }
}
