/*
 * Checks what the player hears from mission music and from the sliders in the options. Music is
 * judged by the state of its AudioSource, effects by the output that Ears measures while Listen
 * lets time pass.
 */
using Grimsquad.Content.Sounds;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Screens;
using Grimsquad.Tests.Audio;

namespace Grimsquad.Tests.Presentation;

public sealed class SoundSettingTests : GameFixture
{
    private readonly Ears _ears = new();

    public override void Dispose()
    {
        base.Dispose();
        _ears.Dispose();
    }

    [Fact]
    public void MissionMusicStopsDuringAPause()
    {
        var level = new SceneObject("Level").Add<LevelController>();
        level.gameRunning = true;
        level.sceneObject.Add<LevelMusic>(Music.Provide);
        RunFrames(2);
        var music = level.Get<AudioSource>()!;
        Assert.Equal(1, music.volume);

        (level.gameRunning, Time.scale) = (false, 0);
        // Time.scale is 0 here, so the music has to fade out without the help of the game's time.
        PlayUntil(() => music.volume == 0);
        (level.gameRunning, Time.scale) = (true, 1);
        PlayUntil(() => music.volume == 1);
        Assert.True(music.isPlaying);
    }

    [Fact]
    public void MissionsBeginWithDifferentPartsOfTheirMusic()
    {
        HashSet<float> starts = [];
        // With five equally likely parts, the chance that 200 missions miss one is negligible.
        for (int i = 0; i < 200; i++)
        {
            var level = new SceneObject("Level").Add<LevelController>().sceneObject;
            level.Add<LevelMusic>(Music.Provide);
            RunFrames(1);
            starts.Add(level.Get<AudioSource>()!.startAt);
            SceneObject.Destroy(level);
        }
        Assert.Equal([0, 0.2f, 0.4f, 0.6f, 0.8f], starts.Order());
    }

    [Fact]
    public void TheEffectsSliderPlaysASampleOnlyWhileItMoves()
    {
        var shot = SoundConfig.getSpecs(SoundIds.SOUND_PLAYER_WEAPON)!;
        // A short, steady clip at a fixed pitch leaves silence between two samples, so that they
        // can be counted.
        shot.sounds = [SteadySound.Clip(0.1f, 0.1f)];
        (shot.PitchShiftRangeFrom, shot.PitchShiftRangeTo) = (1, 1);
        game.SetSfxVolume(0.4f);
        var panel = new SceneObject("Options").Add<OptionsPanelAudioSlidersHandler>(panel =>
            (panel.MsxSlider, panel.SfxSlider) = (new SceneObject("Music").Add<Slider>(), new SceneObject("Effects").Add<Slider>()));
        _ears.Listen(0.3f);
        // Taking over the stored volume of 0.4 moves the slider, but must not play a sample.
        Assert.Equal((0.4f, 0f), (panel.SfxSlider!.value, _ears.loudest));

        int shots = 0;
        for (int i = 0; i < 60; i++)
        {
            panel.SfxSlider.value = 0.5f + i * 0.005f;
            // A sample is counted where sound follows silence. The slider moves for 60 steps of
            // 1/60 s, and 4 or 5 samples in that second mean that they do not start at each step.
            bool wasSilent = _ears.left < 0.001f;
            _ears.Listen(1 / 60f);
            shots += wasSilent && _ears.left > 0.001f ? 1 : 0;
        }
        Assert.InRange(shots, 4, 5);
        // The last step is 0.5 + 59 * 0.005 = 0.795.
        Assert.Equal(0.795f, player.SfxVolume, 0.001f);

        panel.ToggleSfxMute();
        Assert.Equal((-80f, 0f), (AudioMixer.Get("MuteSfx"), AudioMixer.Get("MuteMsx")));
        Assert.False(player.soundEnabled);
    }
}
