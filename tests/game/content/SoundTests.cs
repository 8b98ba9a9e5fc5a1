/*
 * Measures rendered sounds instead of comparing them with recordings. Clips are made first, then
 * ToWave turns their left channel into numbers from -1 to 1, on which peak, centre, loop step and
 * energy are judged. The second test uses the same energy as a fingerprint to tell variants apart.
 */
using System.Collections.Concurrent;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Tests.Content;

/// <summary>Renders every sound of the game and measures its flaws.</summary>
[Collection("Sounds")]
public sealed class SoundTests
{
    [Fact]
    public void NoSoundClipsClicksOrHisses()
    {
        // Clips are rendered on several threads, so the faults need a collection that takes
        // parallel writes. Gathering them shows all bad clips in one run.
        ConcurrentBag<string> faults = [];
        Parallel.ForEach(SoundBook.All, clip =>
        {
            clip.Make();
            var wave = ToWave(clip);
            void Check(bool isGood, string fault)
            {
                if (!isGood)
                    faults.Add($"{clip}: {fault}");
            }

            Check(wave.peak is > 0.005f and < 0.99f, $"its peak is {wave.peak}");
            Check(MathF.Abs(wave.samples.Average()) < 0.002f, "it is off centre");
            // The step from the last sample to the first is no larger than others, so loops have no click.
            float step = 0;
            for (int i = 1; i < wave.length; i++)
                step = MathF.Max(step, MathF.Abs(wave.samples[i] - wave.samples[i - 1]));
            Check(MathF.Abs(wave.samples[0] - wave.samples[^1]) <= step + 1e-4f, "it ends with a click");
            // The filter works on a copy, since the untouched wave is needed as the divisor. A
            // silent clip gives 0 / 0, which is NaN and fails the check below.
            float hiss = Energy(wave.Copy().HighPass(9000)) / Energy(wave);
            Check(hiss < 0.06f, $"{hiss:P0} of it is hiss");
        });
        Assert.Empty(faults);
    }

    [Fact]
    public void ASoundIsTheSameEachTimeAndItsVariantsAreNot()
    {
        var shots = SoundBook.Find("SOUND_PLAYER_WEAPON");
        foreach (var shot in shots)
            shot.Make();
        Assert.Equal(shots.Count, shots.Select(static shot => Energy(ToWave(shot))).Distinct().Count());

        // Two clips with the same name and recipe have to get the same noise, sample by sample.
        var first = new AudioClip("Test", static () => Synthesiser.Noise(0.1f));
        var second = new AudioClip("Test", static () => Synthesiser.Noise(0.1f));
        first.Make();
        second.Make();
        Assert.True(first.samples.SequenceEqual(second.samples));
    }

    /// <summary>The left channel.</summary>
    private static Wave ToWave(AudioClip clip)
    {
        // Channels are interleaved: with two of them, samples 0, 2, 4 and so on are the left one.
        var heard = new float[clip.samples.Length / clip.channels];
        for (int i = 0; i < heard.Length; i++)
            heard[i] = clip.samples[i * clip.channels] / 32768f;
        return new Wave(heard);
    }

    private static float Energy(Wave wave)
    {
        double sum = 0;
        foreach (float sample in wave.samples)
            sum += sample * sample;
        return (float)sum;
    }
}
