using static Grimsquad.Platform.Synthesiser;

namespace Grimsquad.Content.Sounds;

/// <summary>The mouth's three resonances in hertz, which tell one vowel from another.</summary>
internal readonly record struct Vowel(float first, float second, float third)
{
    public static readonly Vowel
        Ah = new(730, 1090, 2440), Eh = new(530, 1840, 2480), Ee = new(280, 2250, 2950), Oh = new(520, 860, 2400),
        Oo = new(310, 870, 2240), Ih = new(400, 1950, 2550), Uh = new(500, 1300, 2450), Er = new(480, 1300, 1700);
}

/// <summary>A voice, made of vocal folds that buzz and a mouth that moves.</summary>
internal sealed class Throat
{
    /// <summary>1 is a man's; larger throats sound deeper.</summary>
    public float size = 1;

    /// <summary>How unevenly the folds beat: from 0, which sings, to 1, which growls.</summary>
    public float roughness;

    public float breath = 0.1f;

    public Wave Voice(float seconds, Course pitch, params (float seconds, Vowel vowel)[] mouth)
    {
        var teeth = Noise(seconds).BandPass(3900 / size, 0.6f).Gain(Sway(12, seconds, 0.3f, 1));
        var voice = Shape(Buzz(seconds, pitch), mouth);
        return voice.Add(teeth, 0, voice.peak * breath * 0.2f);
    }

    /// <summary>Lets any sound pass through the mouth.</summary>
    public Wave Shape(Wave source, params (float seconds, Vowel vowel)[] mouth)
    {
        Course Ring(Func<Vowel, float> which) => Course.Through([.. mouth.Select(at => (at.seconds, which(at.vowel) / size))]);
        float loss = 1 + roughness;
        return source
            .LowPass(Ring(vowel => vowel.first), 6 / loss)
            .LowPass(Ring(vowel => vowel.second), 10 / loss)
            .LowPass(Ring(vowel => vowel.third), 13 / loss)
            .LowPass(3400 / size, 12 / loss)
            .LowPass(4300 / size, 10 / loss)
            // Lips let high tones out more easily.
            .Boost(3300 / size, 7, 0.45f);
    }

    private Wave Buzz(float seconds, Course pitch)
    {
        const float Opening = 0.42f, Closing = 0.2f;
        var wave = new Wave(seconds);
        var air = Noise(seconds).HighPass(800);
        float phase = 0, strength = 1, speed = 1, drift = 0, flow = 0;
        bool isOdd = false;
        for (int i = 0; i < wave.length; i++)
        {
            float step = pitch[(float)i / Wave.Rate] * speed / Wave.Rate;
            phase += step;
            if (phase >= 1)
            {
                phase -= 1;
                isOdd = !isOdd;
                strength = 1 - roughness * (isOdd ? Vary(0.5f, 1f) : Vary(0f, 0.5f));
                drift = drift * 0.93f + Vary(-1f, 1f) * (0.006f + 0.03f * roughness);
                speed = 1 + drift + Vary(-1f, 1f) * (0.01f + 0.16f * roughness);
            }
            float next = phase < Opening ? 0.5f - 0.5f * MathF.Cos(MathF.PI * phase / Opening)
                : phase < Opening + Closing ? MathF.Cos(MathF.PI / 2 * (phase - Opening) / Closing) : 0;
            // What is heard outside is how fast the flow of air changes.
            wave.samples[i] = (next - flow) / step * 0.12f * strength + air.samples[i] * breath * (0.25f + next);
            flow = next;
        }
        return wave;
    }
}
