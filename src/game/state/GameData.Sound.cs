/*
 * Keeps the sound settings in the profile, from which updateMixer carries them to the mixer, so a
 * changed volume is heard only after that call. Separately, two routines move the mixer's global
 * volume in steps, down for a pause and up again after it. They share one field, and starting a
 * fade first stops the one before, so two never pull against each other.
 */
using Grimsquad.Presentation;

namespace Grimsquad.State;

/// <summary>Volumes and sound switches, and the fade-out of all sound while the game is paused.</summary>
public sealed partial class GameData
{
    private const string GlobalVolume = "GlobalVolume";

    private static readonly Wait DownStep = Wait.RealSeconds(0.05f), UpStep = Wait.RealSeconds(0.1f);

    /// <summary>Keeps the sound on during the next pause. The next fade-in resets it.</summary>
    public bool GlobalFadeOutVolumeDisabled;

    private Routine? AudioVolumeCoroutine;

    public bool isSoundEnabled() => Player.soundEnabled;
    public bool isMusicEnabled() => Player.musicEnabled;
    public float GetSfxVolume() => Player.SfxVolume;
    public void SetSfxVolume(float volume) => Player.SfxVolume = Math.Clamp(volume, 0, 1);
    public float GetMsxVolume() => Player.MsxVolume;
    public void SetMsxVolume(float volume) => Player.MsxVolume = Math.Clamp(volume, 0, 1);

    public void setSoundOptions(bool sound, bool music)
    {
        Player.soundEnabled = sound;
        Player.musicEnabled = music;
        updateMixer();
        AudioManager.Instance?.settingsChanged();
        savePlayerData(true);
    }

    /// <summary>Applies the profile's volumes and switches to the mixer.</summary>
    public void updateMixer()
    {
        AudioMixer.Set("SfxVolume", AudioManager.FloatToDb(Player.SfxVolume, 20));
        AudioMixer.Set("MsxVolume", AudioManager.FloatToDb(Player.MsxVolume, 30));
        // The switches have mixer parameters of their own, so muting leaves the chosen volume
        // intact.
        AudioMixer.Set("MuteMsx", AudioManager.FloatToDb(Player.musicEnabled ? 1 : 0, 30));
        AudioMixer.Set("MuteSfx", AudioManager.FloatToDb(Player.soundEnabled ? 1 : 0, 30));
    }

    public void FadeOutGlobalVolume()
    {
        AudioVolumeCoroutine?.Stop();
        if (!GlobalFadeOutVolumeDisabled)
            AudioVolumeCoroutine = StartRoutine(FadeOut());
    }

    public void FadeInGlobalVolume()
    {
        AudioVolumeCoroutine?.Stop();
        AudioVolumeCoroutine = StartRoutine(FadeIn());
        GlobalFadeOutVolumeDisabled = false;
    }

    private static IEnumerator<Wait?> FadeOut()
    {
        // Starts from the mixer's present level, so that an interrupted fade goes on without a
        // jump. From 0 it takes 12 steps to -60, about 0.6 seconds.
        for (float level = AudioMixer.Get(GlobalVolume); level > -60;)
        {
            AudioMixer.Set(GlobalVolume, level -= 5);
            yield return DownStep;
        }
    }

    private static IEnumerator<Wait?> FadeIn()
    {
        for (float level = AudioMixer.Get(GlobalVolume); level < 0;)
        {
            // From -60 the steps are -40, -20 and 0. From -50 the third would be 10: Min caps what
            // is set, while level itself passes 0 and ends the loop.
            AudioMixer.Set(GlobalVolume, Math.Min(level += 20, 0));
            yield return UpStep;
        }
    }
}
