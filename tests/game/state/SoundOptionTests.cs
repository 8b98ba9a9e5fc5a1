/*
 * Checks how the sound options and the fading of all sound arrive at the AudioMixer.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Tests.State;

public sealed class SoundOptionTests : GameFixture
{
    [Fact]
    public void OptionsReachTheMixerInDecibels()
    {
        game.SetMsxVolume(0.5f);
        game.SetSfxVolume(0.005f);
        // Switching sound off sets MuteSfx to -80 and leaves SfxVolume alone, so the chosen volume
        // is still there when sound comes back.
        game.setSoundOptions(sound: false, music: true);
        Assert.Equal([-15, -79.6f, -80, 0], new[] { "MsxVolume", "SfxVolume", "MuteSfx", "MuteMsx" }.Select(AudioMixer.Get));
        // Volumes end at 1, so 3 is stored as 1.
        game.SetSfxVolume(3);
        Assert.Equal(1, player.SfxVolume);
    }

    [Fact]
    public void AllSoundFadesDuringAPause()
    {
        // With the game's time standing still, the fade has to run on real time. After 0.3 seconds
        // it is about halfway to -60.
        Time.scale = 0;
        game.FadeOutGlobalVolume();
        RunSeconds(0.3f);
        Assert.InRange(AudioMixer.Get("GlobalVolume"), -35, -25);
        game.FadeInGlobalVolume();
        PlayUntil(static () => AudioMixer.Get("GlobalVolume") == 0);

        // The flag holds back the next fade-out. The test never clears it, yet after a FadeIn the
        // sound fades again, so it does not last.
        game.GlobalFadeOutVolumeDisabled = true;
        game.FadeOutGlobalVolume();
        RunSeconds(0.3f);
        Assert.Equal(0, AudioMixer.Get("GlobalVolume"));
        game.FadeInGlobalVolume();
        game.FadeOutGlobalVolume();
        PlayUntil(static () => AudioMixer.Get("GlobalVolume") == -60);
        game.FadeInGlobalVolume();
        PlayUntil(static () => AudioMixer.Get("GlobalVolume") == 0);
    }
}
