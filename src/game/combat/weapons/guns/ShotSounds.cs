/*
 * Plays the sound of each shot, as a single clip or, for stream weapons, as a loop that runs until
 * EndStream. Play can be called for every shot of a stream, since _isStreaming lets the loop start
 * just once. Cartridge cases are emitted with the shot but heard a moment later, through a delayed
 * call on the gun.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The sounds of the shots of a soldier's gun, and its cartridge cases.</summary>
internal sealed class ShotSounds
{
    private readonly PlayerShootingHandler _gun;
    private readonly Action _dropCase; // stored, so that shots allocate nothing
    private int _lastClip = -1;
    private bool _isStreaming;

    public ShotSounds(PlayerShootingHandler gun) => (_gun, _dropCase) = (gun, PlayCase);

    public void Play(WeaponSpecs weapon, ParticleEmitter? cases)
    {
        if (weapon.isStream)
            StartStream();
        else
            Play(weapon.shotSound, _gun.SingleShotAudioSourceToUse, 0.8f);
        if (!weapon.throwsCases)
            return;
        cases?.Emit(1);
        _gun.CallLater(Chance.Sparkle.Range(0.2f, 0.4f), _dropCase);
    }

    public void EndStream()
    {
        // Without this check, the end sound would also play when no stream was running.
        if (!_isStreaming)
            return;
        _isStreaming = false;
        _gun.LoopedWeaponLoopAudioSource?.Stop();
        AudioManager.Instance?.PlayAudioClip(_gun.LoopedWeaponStartEndAudioSource, SoundIds.SOUND_PLAYER_FLAMETHROWER_END);
    }

    private void StartStream()
    {
        if (_isStreaming)
            return;
        _isStreaming = true;
        AudioManager.Instance?.PlayAudioClip(_gun.LoopedWeaponStartEndAudioSource, SoundIds.SOUND_PLAYER_FLAMETHROWER_START);
        AudioManager.Instance?.PlayAudioClip(_gun.LoopedWeaponLoopAudioSource, SoundIds.SOUND_PLAYER_FLAMETHROWER, loop: true);
    }

    private void PlayCase() => Play(SoundIds.SOUND_PLAYER_SHELL_DROP, _gun.BulletShellsAudioSourceToUse, 0.2f);

    /// <summary>
    /// Without a source the sound plays at the gun's place, and neither leastVolume nor _lastClip
    /// has an effect.
    /// </summary>
    private void Play(SoundIds sound, AudioSource? source, float leastVolume)
    {
        if (source != null)
            AudioManager.Instance?.PlayRandomAudioClip(source, sound, ref _lastClip, leastVolume);
        else
            AudioManager.Instance?.playSoundAtPosition(sound, _gun.transform.position);
    }
}
