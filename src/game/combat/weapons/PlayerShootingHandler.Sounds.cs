using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>How the player's weapons sound, and the cases that fall from them.</summary>
public sealed partial class PlayerShootingHandler
{
    private bool longSoundIsPlaying;

    private bool throwsCases => weaponId is WeaponIds.ASSAULT_RIFLE or WeaponIds.SHOTGUN or WeaponIds.SHOTGUN_SHERIFF or WeaponIds.GRENADE_LAUNCHER or WeaponIds.MACHINE_GUN;

    private void PlayShot()
    {
        if (weaponId == WeaponIds.FLAMETHROWER)
            StartLongSound();
        else
            AudioManager.Instance?.playSoundAtPosition(SoundOf(weaponId), transform.position);
        if (!throwsCases)
            return;
        shellEmmiter?.Emit(1);
        CallLater(Chance.Sparkle.Range(0.2f, 0.4f), PlayShellDropSound);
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

    private static SoundIds SoundOf(WeaponIds weapon) => weapon switch
    {
        WeaponIds.SHOTGUN or WeaponIds.SHOTGUN_SHERIFF => SoundIds.SOUND_PLAYER_SHOTGUN,
        WeaponIds.GRENADE_LAUNCHER => SoundIds.SOUND_PLAYER_HAND_CANNON,
        WeaponIds.MACHINE_GUN => SoundIds.SOUND_PLAYER_MACHINEGUN,
        WeaponIds.SANTA_GUN => SoundIds.SOUND_PLAYER_SANTA_GUN,
        WeaponIds.FIREWORKS_GUN => SoundIds.SOUND_PLAYER_FIREWORK,
        WeaponIds.BLACK_MALE_GUN => SoundIds.SOUND_NONE,
        _ => SoundIds.SOUND_PLAYER_WEAPON,
    };
}
