using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>A gun's sounds besides its shots: reloading, and the hum of a warm one.</summary>
public sealed class WeaponAudioHandler : Component
{
    public AudioSourceAndClips segmentIn = new(), ready = new();

    /// <summary>Loops of rotating barrels, or of flowing current.</summary>
    public AudioSource hum = null!;
    public AudioClip barrels = null!, current = null!;

    /// <summary>Sounds of barrels that slow down, and of rising current.</summary>
    public AudioSource change = null!;
    public AudioClip barrelsStop = null!, currentRises = null!;

    /// <summary>Pitch of cold barrels.</summary>
    private const float LowestPitch = 0.7f;

    private static readonly SceneValue<int> _lastSegment = new(static () => -1), _lastReady = new(static () => -1);
    private float _firstPitch;
    private bool _isOn;

    /// <summary>Takes over the sounds of the weapon in hand.</summary>
    public void Take(WeaponSpecs weapon)
    {
        segmentIn.AudioClipsRef = weapon.ingameClipInSound;
        ready.AudioClipsRef = weapon.ingameSwitchToSound;
        Array.ForEach(weapon.ingameClipInSound, ClipMaker.Ask);
        Array.ForEach(weapon.ingameSwitchToSound, ClipMaker.Ask);
    }

    /// <summary>Plays the sound of a filled segment.</summary>
    public void PlaySegmentIn() => segmentIn.PlaySound(ref _lastSegment.value);

    public void PlayReady() => ready.PlaySound(ref _lastReady.value);

    /// <summary>
    /// Plays the hum. Barrels start at a pitch that depends on their warmth, and rise from there. Current plays its rise
    /// first, and hums when it is warm.
    /// </summary>
    /// <param name="warmth">From 0 to 1.</param>
    /// <param name="risen">Share of the warm-up time that has passed.</param>
    public void PlayHum(bool hasTurningBarrels, float warmth, float risen)
    {
        if (!_isOn && !hasTurningBarrels)
            change.PlayOneShot(currentRises);
        if (!_isOn)
            _firstPitch = float.Lerp(LowestPitch, 1, warmth);
        _isOn = true;
        hum.pitch = hasTurningBarrels ? float.Lerp(_firstPitch, 1, MathF.Min(1, risen * risen)) : 1;
        if (hum.isPlaying || !hasTurningBarrels && warmth < 1)
            return;
        hum.clip = hasTurningBarrels ? barrels : current;
        hum.loop = true;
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
