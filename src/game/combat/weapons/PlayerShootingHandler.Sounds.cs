using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>How the player's weapons sound, and the cases that fall from them.</summary>
public sealed partial class PlayerShootingHandler
{
    /// <summary>His shots and their cases are heard from here. Without them, each is heard from where it was.</summary>
    public AudioSource? SingleShotAudioSourceToUse, BulletShellsAudioSourceToUse;

    /// <summary>A stream of fire is heard from here: how it begins and ends, and as long as it burns.</summary>
    public AudioSource? LoopedWeaponStartEndAudioSource, LoopedWeaponLoopAudioSource;

    private int lastAudioClipIndex = -1;
    private bool longSoundIsPlaying;
    private Action? _dropShell; // made once, as shots allocate nothing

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

    /// <summary>Turning barrels hiss when they have fired all they can.</summary>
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
