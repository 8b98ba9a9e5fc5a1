/*
 * Plays sounds of constant level through AudioManager and measures the mixed output, so the level
 * tells which sounds are running: 0.1 for each button sound and 0.2 for the alarm. The constructor
 * replaces the specs of the game's sound table, makes their sources and sets full volume before a
 * test plays anything. The button sound has three sources and the alarm one, which lets tests run
 * out of them.
 */
using Grimsquad.Presentation;
using Grimsquad.Tests.Audio;

namespace Grimsquad.Tests.Presentation;

/// <summary>Plays the sounds of a small table, and measures the output.</summary>
public sealed class AudioManagerTests : GameFixture
{
    private readonly Ears _ears = new();
    private readonly AudioManager _manager;

    public AudioManagerTests()
    {
        var table = SoundConfig.getInstance()!;
        table.specs = [Sound(SoundIds.SOUND_BUTTONS, 0.1f, sources: 3), Sound(SoundIds.SOUND_ALARM, 0.2f, sources: 1)];
        foreach (var record in table.specs)
            record.MakeSources(table.sceneObject);
        game.SetSfxVolume(1);
        _manager = AudioManager.Instance!;
    }

    public override void Dispose()
    {
        base.Dispose();
        _ears.Dispose();
    }

    [Fact]
    public void WhenAllSourcesAreBusyTheOldestSoundEnds()
    {
        var sources = SoundConfig.getSpecs(SoundIds.SOUND_BUTTONS)!.sources;
        List<int> order = [];
        for (int i = 0; i < 4; i++)
        {
            _manager.playSound(SoundIds.SOUND_BUTTONS);
            order.Add(Array.IndexOf(sources, SoundConfig.getSpecs(SoundIds.SOUND_BUTTONS)!.currentSource));
        }
        // The index moves on before each sound, so the first uses source 1. The fourth call finds
        // all three busy and takes source 1 again, which leaves 3 * 0.1 = 0.3 and not 0.4.
        Assert.Equal([1, 2, 0, 1], order);
        _ears.Listen();
        Assert.Equal(0.3f, _ears.left, 0.005f);
        _manager.stopSound(SoundIds.SOUND_BUTTONS);
        _ears.Listen();
        Assert.Equal(0, _ears.left, 0.001f);
    }

    [Fact]
    public void ASecondSoundTableIsIgnored()
    {
        var first = SoundConfig.getInstance();
        var later = new SceneObject("Later")
            .Add<SoundConfig>(static table => table.specs = [Sound(SoundIds.SOUND_EXPLOSION, 0.1f, sources: 1)]);
        RunFrames(1);
        Assert.Same(first, SoundConfig.getInstance());
        Assert.True(later.IsAlive());
        // The later table lives on, but no sources were made for it.
        Assert.Empty(later.specs[0].sources);
    }

    [Fact]
    public void SoundSettingsApplyAtOnce()
    {
        _manager.playSoundLoop(SoundIds.SOUND_ALARM);
        _ears.Listen();
        Assert.Equal(0.2f, _ears.left, 0.005f);
        game.setSoundOptions(sound: false, music: true);
        // Started while sound is off, it is silent but still runs: once sound is back, it adds its
        // 0.1 to the alarm's 0.2.
        _manager.playSound(SoundIds.SOUND_BUTTONS);
        _ears.Listen();
        Assert.Equal(0, _ears.left, 0.001f);

        game.SetSfxVolume(0.5f);
        game.setSoundOptions(sound: true, music: true);
        _ears.Listen();
        // Half volume over a range of 20 decibels is -10, a gain of about 0.316.
        Assert.Equal(0.3f * AudioMixer.ToGain(-10), _ears.left, 0.005f);
    }

    [Fact]
    public void MusicContinuesIntoTheNextSceneAndOtherSoundsEnd()
    {
        var music = new SceneObject("Music")
            .Add<AudioSource>(source => (source.clip, source.loop, source.group) = (SteadySound.Clip(0.05f), true, SteadySound.Group));
        music.sceneObject.SurviveScenes();
        _manager.playMusic(music);
        // The alarm's 0.2 must be gone after the change of scene, leaving the music's 0.05.
        _manager.playSoundLoop(SoundIds.SOUND_ALARM);
        Scenes.Add("Next", () => { });
        Scenes.Load("Next");
        _ears.Listen();
        Assert.Equal(0.05f, _ears.left, 0.002f);
    }

    [Fact]
    public void APlacedSoundKeepsTheVolumeOfItsSourceAndEndsItsLoop()
    {
        _ = new SceneObject("Ears").Add<AudioListener>();
        var specs = SoundConfig.getSpecs(SoundIds.SOUND_ALARM)!;
        _manager.playSound(specs, IsLoop: true, Att: 0.5f);
        // The alarm has one source, so this takes over the looping one and must end its loop. At
        // 15 metres, halfway between 10 and 20, half the volume is left, on top of the kept 0.5.
        _manager.playSoundAtPosition(SoundIds.SOUND_ALARM, new Vector3(0, 0, 15), 10, 20);
        _ears.Listen();
        Assert.False(specs.currentSource.loop);
        Assert.Equal(0.2f * 0.5f * 0.5f, _ears.left, 0.005f);
        _manager.playSound(SoundIds.SOUND_ALARM);
        Assert.Equal(Vector3.Zero, specs.currentSource.transform.position);
    }

    /// <summary>
    /// The first three rows follow -range * (1 - level). Close to silence the range no longer
    /// matters: 0.01 gives -80 * 0.99 = -79.2, and 0 gives -80.
    /// </summary>
    [Theory]
    [InlineData(1, 30, 0)]
    [InlineData(0.5f, 30, -15)]
    [InlineData(0.5f, 20, -10)]
    [InlineData(0.01f, 30, -79.2f)]
    [InlineData(0, 20, -80)]
    public void LevelsSpreadOverARangeOfDecibels(float level, float range, float decibels) =>
        Assert.Equal(decibels, AudioManager.FloatToDb(level, range), 0.001f);

    private static SoundSpecs Sound(SoundIds id, float level, int sources) =>
        new() { id = id, name = id.ToString(), poolSize = sources, audioMixerGroup = SteadySound.Group, sounds =
            [SteadySound.Clip(level)] };
}
