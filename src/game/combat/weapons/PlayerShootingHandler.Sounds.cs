using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>How the player's weapons sound, and the cases that fall from them.</summary>
public sealed partial class PlayerShootingHandler
{
    private bool longSoundIsPlaying;
    private Action? _dropShell; // made once, as shots allocate nothing

    private void PlayShot()
    {
        if (_specs!.isStream)
            StartLongSound();
        else
            AudioManager.Instance?.playSoundAtPosition(_specs.shotSound, transform.position);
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

    private void PlayShellDropSound() => AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_PLAYER_SHELL_DROP, transform.position);

    private void StartLongSound()
    {
        if (longSoundIsPlaying)
            return;
        longSoundIsPlaying = true;
        AudioManager.Instance?.playSound(SoundIds.SOUND_PLAYER_FLAMETHROWER_START);
        AudioManager.Instance?.playSoundLoop(SoundIds.SOUND_PLAYER_FLAMETHROWER);
    }

    private void StopLongSound()
    {
        if (!longSoundIsPlaying)
            return;
        longSoundIsPlaying = false;
        AudioManager.Instance?.stopSoundLoop(SoundIds.SOUND_PLAYER_FLAMETHROWER);
        AudioManager.Instance?.playSound(SoundIds.SOUND_PLAYER_FLAMETHROWER_END);
    }
}
