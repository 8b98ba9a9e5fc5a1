/*
 * Times two things separately with 64 looping sources: a world frame after all sources have been
 * moved, and one call of the mixer. The frames run first, so the mixer works with the places that
 * the last of them left behind.
 */
namespace Grimsquad.Bench;

/// <summary>Measures the mixing of ten milliseconds with every voice in use. All are pitched, placed in the world and moving.</summary>
internal static class AudioBench
{
    private const int Voices = 64, Milliseconds = 10;

    public static void Run(string[] args)
    {
        AudioMixer.isHeard = true;
        var clip = new AudioClip("Noise", static () => Synthesiser.Noise(3).Gain(0.05f));
        clip.Make();
        var group = new AudioGroup("Bench");
        _ = new SceneObject("Ears").Add<AudioListener>();
        var sources = new AudioSource[Voices];
        for (int i = 0; i < Voices; i++)
        {
            // Pitches run from 0.8 to 1.43, so no two sources share one.
            float pitch = 0.8f + i * 0.01f;
            sources[i] = new SceneObject("Source").Add<AudioSource>(source =>
                (source.clip, source.loop, source.pitch, source.group, source.isSpatial) = (clip, true, pitch, group, true));
            sources[i].Play();
        }

        // Two floats for each sample moment, left and right: a rate of 48000 would give 480 * 2 =
        // 960.
        var stereo = new float[AudioMixer.Rate * Milliseconds / 1000 * 2];
        int turn = 0;
        var follow = Measure.Time(4000, () =>
        {
            // Each source circles by one degree a frame at its own distance, from 0 to 31.5.
            turn++;
            for (int i = 0; i < Voices; i++)
                sources[i].transform.position = Headings.ToDirection(turn + i * 5) * (i * 0.5f);
            World.Frame(1 / 60f);
        });
        var mix = Measure.Time(4000, () => AudioMixer.Mix(stereo));
        Measure.Print(new
        {
            voices = Voices, milliseconds = Milliseconds, mixMsMedian = mix.median,
            mixMsP99 = mix.p99, allocatedBytesPerMix = mix.bytesPerRun,
            worldFrameMsMedian = follow.median, allocatedBytesPerFrame = follow.bytesPerRun,
        });
    }
}
