using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The sounds of the player's guns, and their cartridge cases.</summary>
public sealed partial class PlayerShootingHandler
{
    /// <summary>Sources for shots and falling cases. Without them, the sounds come from the player's place.</summary>
    public AudioSource? SingleShotAudioSourceToUse, BulletShellsAudioSourceToUse;

    /// <summary>Sources for the start and end of a stream of fire, and for its loop.</summary>
    public AudioSource? LoopedWeaponStartEndAudioSource, LoopedWeaponLoopAudioSource;

    /// <summary>
    /// Seconds for which a stream of fire goes on after the interval of its last shot. While the trigger is held, there is a frame without
    /// a shot between two bursts.
    /// </summary>
    private const float StreamSeconds = 0.1f;

    private int lastAudioClipIndex = -1;
    private bool longSoundIsPlaying;
    private Action? _dropShell; // stored, so that shots allocate nothing

    /// <summary>Whether a stream of fire pours from the gun, also between two bursts.</summary>
    public bool isStreaming =>
        isFiring() || getAttackTimestamp() >= 0 && Time.now - getAttackTimestamp() < _specs!.firerate + StreamSeconds;

    private void PlayShot()
    {
        if (_specs!.isStream)
            StartLongSound();
        else
            Play(_specs.shotSound, SingleShotAudioSourceToUse, 0.8f);
        if (!_specs.throwsCases)
            return;
        shellEmmiter?.Emit(1);
        CallLater(Chance.Sparkle.Range(0.2f, 0.4f), _dropShell ??= PlayShellDropSound);
    }

    /// <summary>Starts a reload. Rotating barrels hiss as they cool.</summary>
    public override void startReload(bool instantReload)
    {
        base.startReload(instantReload);
        if (_specs!.hasTurningBarrels)
            AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_PLAYER_OVERHEAT, transform.position);
    }

    private void PlayShellDropSound() => Play(SoundIds.SOUND_PLAYER_SHELL_DROP, BulletShellsAudioSourceToUse, 0.2f);

    private void Play(SoundIds sound, AudioSource? source, float leastVolume)
    {
        if (source != null)
            AudioManager.Instance?.PlayRandomAudioClip(source, sound, ref lastAudioClipIndex, leastVolume);
        else
            AudioManager.Instance?.playSoundAtPosition(sound, transform.position);
    }

    private void StartLongSound()
    {
        if (longSoundIsPlaying)
            return;
        longSoundIsPlaying = true;
        AudioManager.Instance?.PlayAudioClip(LoopedWeaponStartEndAudioSource, SoundIds.SOUND_PLAYER_FLAMETHROWER_START);
        AudioManager.Instance?.PlayAudioClip(LoopedWeaponLoopAudioSource, SoundIds.SOUND_PLAYER_FLAMETHROWER, loop: true);
    }

    private void StopLongSound()
    {
        if (!longSoundIsPlaying)
            return;
        longSoundIsPlaying = false;
        LoopedWeaponLoopAudioSource?.Stop();
        AudioManager.Instance?.PlayAudioClip(LoopedWeaponStartEndAudioSource, SoundIds.SOUND_PLAYER_FLAMETHROWER_END);
    }
}
