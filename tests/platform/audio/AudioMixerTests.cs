/*
 * Plays sounds through AudioSource components and measures what the mixer makes of them. Play
 * creates a source and starts it, Steady makes its clip, and Ears runs the world and the mixer
 * together in frames of 1/60 second. Ears keeps the peak of the last frame for each ear, the
 * loudest sample so far and the largest step between samples on the left, so a test sets click
 * back to 0 before the part it wants to measure. A few tests leave Ears aside and call MixLive or
 * only run the world, to check timing without regular mixing.
 */
namespace Grimsquad.Tests.Audio;

/// <summary>
/// Checks the samples that the mixer returns. The clips have a constant loudness, so that it can be measured.
/// </summary>
public sealed class AudioMixerTests : WorldFixture
{
    /// <summary>
    /// The group of every source that names no other. Its volume and mute are set by these two
    /// names with AudioMixer.Set, in decibels.
    /// </summary>
    private static readonly AudioGroup Group = new("Test", "TestVolume", "TestMute");

    private readonly Ears _ears = new();

    public override void Dispose()
    {
        base.Dispose();
        _ears.Dispose();
    }

    /// <summary>
    /// The volume of 0.5 and -20 decibels, a factor of 0.1, turn 0.4 into 0.02. A sudden change
    /// would be a step of 0.38 between two samples, but the largest allowed is 0.01, so levels have
    /// to glide.
    /// </summary>
    [Fact]
    public void VolumeChangesCauseNoClicks()
    {
        var source = Play(Steady(0.4f, 9));
        _ears.Listen();
        Assert.Equal(0.4f, _ears.left, 0.001f);

        source.volume = 0.5f;
        AudioMixer.Set("TestVolume", -20);
        _ears.click = 0;
        _ears.Listen();
        Assert.Equal(0.02f, _ears.left, 0.001f);
        source.mute = true;
        _ears.Listen();
        Assert.Equal(0, _ears.left, 0.001f);
        // A muted source runs on silently, so it continues in the right place when it is heard
        // again.
        Assert.True(source.isPlaying);

        source.mute = false;
        AudioMixer.Set("TestVolume", 0);
        AudioMixer.Set("TestMute", -80);
        _ears.Listen();
        Assert.Equal(0, _ears.left, 0.001f);
        Assert.InRange(_ears.click, 0, 0.01f);
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(7.5f, 1)]
    [InlineData(23.75f, 0.5f)]
    [InlineData(45, 0)]
    public void ASpatialSoundDependsOnDistanceAndDirection(float distance, float level)
    {
        _ = new SceneObject("Ears").Add<AudioListener>();
        var source = Play(Steady(0.3f, 9), isSpatial: true);
        source.transform.position = new Vector3(distance, 0, 0);
        _ears.Listen();
        // Both ears are joined by their power, so the result is the loudness whatever the
        // direction. The source is on +x, to the right of a listener who isn't turned. At level 0
        // both ears are silent and there is nothing to compare.
        Assert.Equal(0.3f * level, MathF.Sqrt((_ears.left * _ears.left + _ears.right * _ears.right) / 2), 0.005f);
        Assert.True(level == 0 || _ears.right > _ears.left * 1.5f);
    }

    /// <summary>
    /// The clip and two one-shots add up to 0.2 + 0.1 + 0.1. Destroying the source ends its clip
    /// but not the one-shots, which leaves 0.2 until their half second is over.
    /// </summary>
    [Fact]
    public void OneShotsAreAddedToTheClipAndContinueWithoutTheirSource()
    {
        var source = Play(Steady(0.2f, 9));
        source.PlayOneShot(Steady(0.1f, 0.5f));
        source.PlayOneShot(Steady(0.1f, 0.5f));
        _ears.Listen();
        Assert.Equal(0.4f, _ears.left, 0.001f);
        SceneObject.Destroy(source.sceneObject);
        _ears.Listen();
        Assert.Equal(0.2f, _ears.left, 0.001f);
        _ears.Listen(0.5f);
        Assert.Equal(0, _ears.left);
    }

    [Fact]
    public void ASourceThatStartsManyTimesInAFrameIsHeardOnce()
    {
        var source = Play(Steady(0.05f, 9));
        for (int i = 0; i < 9; i++)
            source.Play();
        _ears.Listen();
        // Ten voices at once would reach 0.5. The check uses loudest, since left holds only the
        // last frame and would miss a short peak at the start.
        Assert.Equal(0.05f, _ears.loudest, 0.001f);
    }

    /// <summary>A device takes sound in large pieces. What starts between two of them must not move to the beginning of the next.</summary>
    [Fact]
    public void SoundsKeepTheirDistanceOnADevice()
    {
        // The number of samples in a millisecond, counting both ears.
        const int Millisecond = AudioMixer.Rate / 1000 * 2;
        AudioMixer.MixLive(new float[10 * Millisecond]);
        Thread.Sleep(15);
        Play(Steady(0.1f, 1));
        var next = new float[50 * Millisecond];
        AudioMixer.MixLive(next);
        // The sound started about 15 ms after the last piece was taken, so it has to appear inside
        // this one and not at its first sample. The range is wide because Sleep may take longer
        // than asked. Without any sound FindIndex gives -1, which fails too.
        Assert.InRange(Array.FindIndex(next, static sample => sample > 0.05f), 12 * Millisecond, 36 * Millisecond);
    }

    [Fact]
    public void PitchAndLoopDecideWhenASoundEnds()
    {
        // The same half second three times: at pitch 2 it is over after 0.25 seconds, so 0.35
        // seconds separate the fast one from the slow one. The loop goes on until it is stopped.
        var (slow, fast, endless) = (Play(Steady(0.1f, 0.5f)), Play(Steady(0.1f, 0.5f)), Play(Steady(0.1f, 0.5f)));
        fast.pitch = 2;
        endless.loop = true;
        _ears.Listen(0.35f);
        Assert.True(slow.isPlaying);
        Assert.False(fast.isPlaying);
        Assert.True(endless.isPlaying);
        _ears.Listen(1);
        Assert.False(slow.isPlaying);
        Assert.False(fast.isPlaying);
        Assert.True(endless.isPlaying);
        Assert.Equal(0.1f, _ears.left, 0.001f);
        endless.Stop();
        Assert.False(endless.isPlaying);
    }

    [Fact]
    public void ALoopHasNoSeam()
    {
        var tone = new AudioClip("Loop", () => Synthesiser.Sine(440, 1.2f).Gain(0.5f).Loop(0.2f));
        tone.Make();
        var source = Play(tone);
        source.loop = true;
        source.pitch = 0.73f;
        _ears.Listen();
        _ears.click = 0;
        _ears.Listen(4);
        // A sine can't rise faster per sample than its height times its frequency times tau,
        // divided by the rate. Half as much again is allowed, and a jump at the seam would exceed
        // that. The lower end shows that the tone was heard at all.
        Assert.InRange(_ears.click, 0.001f, 0.5f * 440 * MathF.Tau / AudioMixer.Rate * 1.5f);
    }

    [Fact]
    public void ALoopCanStartInTheMiddle()
    {
        using var mayBeMade = new ManualResetEventSlim();
        var halves = new AudioClip("Halves", () =>
        {
            // Holds the samples back, so the source is already playing while its clip isn't ready.
            // That must be silence and not an error. Make has to come after Set, or the test would
            // wait for itself.
            mayBeMade.Wait();
            return new Wave([.. Enumerable.Repeat(0.1f, 24000), .. Enumerable.Repeat(0.3f, 24000)]);
        });
        var source = new SceneObject("Source")
            .Add<AudioSource>(source => (source.clip, source.loop, source.startAt) = (halves, true, 0.5f));
        source.Play();
        _ears.Listen();
        Assert.Equal(0, _ears.left);

        mayBeMade.Set();
        halves.Make();
        _ears.click = 0;
        _ears.Listen(0.2f);
        // Starting halfway gives the loud half first. Half a second later the loop has passed its
        // end and is in the quiet half, and after another half second it is in the loud one again.
        Assert.Equal(0.3f, _ears.left, 0.001f);
        Assert.InRange(_ears.click, 0, 0.01f);
        _ears.Listen(0.5f);
        Assert.Equal(0.1f, _ears.left, 0.001f);
        _ears.Listen(0.5f);
        Assert.Equal(0.3f, _ears.left, 0.001f);
    }

    /// <summary>
    /// Forty sounds would add up to 20, but the output stays below 1. They end after 0.3 seconds,
    /// and the limiter needs some time to let go, so the quiet sound is played only after a pause
    /// and must then come through unchanged.
    /// </summary>
    [Fact]
    public void LoudSumsAreLimitedAndQuietSoundsStayUnchanged()
    {
        for (int i = 0; i < 40; i++)
            Play(Steady(0.5f, 0.3f));
        _ears.Listen(0.2f);
        Assert.InRange(_ears.left, 0.7f, 0.98f);
        _ears.Listen(1.5f);
        Play(Steady(0.3f, 1));
        _ears.Listen();
        Assert.Equal(0.3f, _ears.left, 0.01f);
    }

    /// <summary>
    /// Thirty sounds of 0.1 would add up to 3. The group's own limit holds them at 0.2, far below
    /// that of the whole output.
    /// </summary>
    [Fact]
    public void ManySoundsStayNearTheLimitOfTheirGroup()
    {
        var crowd = new AudioGroup("Crowd") { most = 0.2f };
        for (int i = 0; i < 30; i++)
            Play(Steady(0.1f, 5), crowd);
        _ears.Listen(0.5f);
        Assert.Equal(0.2f, _ears.left, 0.01f);
    }

    [Fact]
    public void AGroupIsQuieterWhileAnotherPlays()
    {
        var crowd = new AudioGroup("Crowd") { yieldsTo = Group, yielding = 0.5f };
        Play(Steady(0.1f, 5), crowd);
        _ears.Listen();
        Assert.Equal(0.1f, _ears.left, 0.001f);
        Play(Steady(0.4f, 0.5f));
        _ears.Listen(0.3f);
        // The crowd is halved while the other group plays: 0.1 * 0.5 + 0.4. Once that sound has
        // ended, the crowd comes back to 0.1.
        Assert.Equal(0.45f, _ears.left, 0.005f);
        _ears.Listen(2);
        Assert.Equal(0.1f, _ears.left, 0.002f);
    }

    [Fact]
    public void AWarningMakesTheFightAndItsDependentGroupsQuieter()
    {
        var warning = new AudioGroup("Warning");
        var fight = new AudioGroup("Fight") { yieldsTo = warning, yielding = 0.5f };
        // Nothing plays in the fight group, so the crowd has no reason of its own to yield. It
        // still drops to 0.05, because the fight's yielding to the warning is passed on to it: 0.3
        // + 0.05.
        var crowd = new AudioGroup("Crowd") { yieldsTo = fight, yielding = 1 };
        Play(Steady(0.1f, 5), crowd);
        _ears.Listen();
        Assert.Equal(0.1f, _ears.left, 0.001f);
        Play(Steady(0.3f, 5), warning);
        _ears.Listen(0.3f);
        Assert.Equal(0.35f, _ears.left, 0.002f);
    }

    /// <summary>
    /// The quiet source and the 63 others use all 64 voices. One more has to take a voice, and it
    /// takes that of the source at 0.0001, not one of those at 0.001. This happens within Play,
    /// before anything is mixed again.
    /// </summary>
    [Fact]
    public void WhenAllVoicesAreBusyTheQuietestEnds()
    {
        var quiet = Play(Steady(0.001f, 9));
        quiet.volume = 0.1f;
        _ears.Listen();
        var others = Enumerable.Range(0, 63).Select(_ => Play(Steady(0.001f, 9))).ToList();
        Assert.True(quiet.isPlaying);
        Assert.True(Play(Steady(0.001f, 9)).isPlaying);
        Assert.False(quiet.isPlaying);
        Assert.All(others, other => Assert.True(other.isPlaying));
    }

    [Fact]
    public void SoundsEndEvenIfTheDeviceWasRemoved()
    {
        AudioMixer.isHeard = true;
        var source = Play(Steady(0.1f, 0.5f));
        _ears.Listen();
        // Only the world runs here. Nobody takes samples any more, although the mixer is still set
        // to be heard, and the sound must end all the same.
        RunSeconds(2);
        Assert.False(source.isPlaying);
    }

    [Fact]
    public void WithoutADeviceSoundsEndByTheWorldsTime()
    {
        // Undoes what Ears set when it was made, so that the world's time alone decides: the half
        // second is still running at 0.4 and over at 0.6.
        AudioMixer.isHeard = false;
        var source = Play(Steady(0.1f, 0.5f));
        RunSeconds(0.4f);
        Assert.True(source.isPlaying);
        RunSeconds(0.2f);
        Assert.False(source.isPlaying);
    }

    private static AudioSource Play(AudioClip clip, AudioGroup? group = null, bool isSpatial = false)
    {
        var source = new SceneObject("Source")
            .Add<AudioSource>(source => (source.clip, source.group, source.isSpatial) = (clip, group ?? Group, isSpatial));
        source.Play();
        return source;
    }

    private static AudioClip Steady(float level, float seconds)
    {
        // The samples are made before the clip is returned. Otherwise a source could start in
        // silence, as in ALoopCanStartInTheMiddle, and the levels would be measured too early.
        var clip = new AudioClip("Steady", () => new Wave([.. Enumerable.Repeat(level, (int)(seconds * AudioMixer.Rate))]));
        clip.Make();
        return clip;
    }
}
