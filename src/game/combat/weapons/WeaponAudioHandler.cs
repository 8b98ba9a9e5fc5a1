using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>What one hears of a gun beside its shots: hands that reload it, and what hums when it is warm.</summary>
public sealed class WeaponAudioHandler : Component
{
    public AudioSourceAndClips segmentIn = new(), ready = new();

    /// <summary>Barrels that turn, or current that flows.</summary>
    public AudioSource hum = null!;
    public AudioClip barrels = null!, current = null!;

    /// <summary>The barrels coast down, and the current rises.</summary>
    public AudioSource change = null!;
    public AudioClip barrelsStop = null!, currentRises = null!;

    /// <summary>How low barrels hum as they set off.</summary>
    private const float LowestPitch = 0.7f;

    private static int _lastSegment = -1, _lastReady = -1;
    private float _firstPitch;
    private bool _isOn;

    /// <summary>A part of the magazine is in.</summary>
    public void PlaySegmentIn() => segmentIn.PlaySound(ref _lastSegment);

    public void PlayReady() => ready.PlaySound(ref _lastReady);

    /// <summary>Barrels hum higher the warmer they are when they set off, and rise from there. Current rises first, and hums once it is there.</summary>
    /// <param name="warmth">From 0 to 1.</param>
    /// <param name="risen">How much of the time has passed that they take to get warm.</param>
    public void Hum(bool hasTurningBarrels, float warmth, float risen)
    {
        if (!_isOn && !hasTurningBarrels)
            change.PlayOneShot(currentRises);
        if (!_isOn)
            _firstPitch = float.Lerp(LowestPitch, 1, warmth);
        _isOn = true;
        hum.pitch = hasTurningBarrels ? float.Lerp(_firstPitch, 1, MathF.Min(1, risen * risen)) : 1;
        if (hum.isPlaying || !hasTurningBarrels && warmth < 1)
            return;
        (hum.clip, hum.loop) = (hasTurningBarrels ? barrels : current, true);
        AudioManager.Instance?.playSound(hum, 1, 1, 1, spatialized: true);
    }

    public void StopHum(bool hasTurningBarrels)
    {
        if (!_isOn)
            return;
        _isOn = false;
        hum.Stop();
        if (hasTurningBarrels)
            change.PlayOneShot(barrelsStop);
    }
}
