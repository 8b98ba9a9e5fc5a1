namespace Grimsquad.Platform;

/// <summary>The raw waves and the random numbers of recipes. The same clip gets the same numbers each time.</summary>
public static class Synthesiser
{
    [ThreadStatic]
    private static Generator? _luck;

    private static Generator luck => _luck ??= new Generator(0);

    internal static void Seed(string name)
    {
        int seed = 17;
        foreach (char letter in name)
            seed = unchecked(seed * 31 + letter);
        luck.Seed(seed);
    }

    /// <summary>A random number from a range, so that the variants of a sound differ.</summary>
    public static float Vary(float from, float to) => luck.Range(from, to);

    public static int Vary(int from, int to) => luck.Range(from, to);

    /// <summary>White noise.</summary>
    public static Wave Noise(float seconds)
    {
        var wave = new Wave(seconds);
        for (int i = 0; i < wave.length; i++)
            wave.samples[i] = luck.value * 2 - 1;
        return wave;
    }

    /// <summary>A pure tone. <paramref name="bend"/> shifts its phase, in turns, which makes it ring like metal.</summary>
    public static Wave Sine(Course frequency, float seconds, Wave? bend = null)
    {
        var wave = new Wave(seconds);
        float turn = 0;
        for (int i = 0; i < wave.length; i++)
        {
            wave.samples[i] = MathF.Sin((turn + (bend?.samples[i] ?? 0)) * MathF.Tau);
            turn += frequency[(float)i / Wave.Rate] / Wave.Rate;
            turn -= MathF.Floor(turn);
        }
        return wave;
    }

    /// <summary>A buzzing tone with all overtones.</summary>
    public static Wave Saw(Course frequency, float seconds)
    {
        var wave = new Wave(seconds);
        float phase = luck.value;
        for (int i = 0; i < wave.length; i++)
        {
            float step = frequency[(float)i / Wave.Rate] / Wave.Rate;
            wave.samples[i] = phase * 2 - 1 - Corner(phase, step);
            phase += step;
            phase -= MathF.Floor(phase);
        }
        return wave;
    }

    /// <summary>A hollow tone, with every other overtone.</summary>
    public static Wave Square(Course frequency, float seconds, float width = 0.5f)
    {
        var wave = new Wave(seconds);
        float phase = 0;
        for (int i = 0; i < wave.length; i++)
        {
            float step = frequency[(float)i / Wave.Rate] / Wave.Rate, back = phase + 1 - width;
            back -= MathF.Floor(back);
            wave.samples[i] = (phase < width ? 1 : -1) + Corner(phase, step) - Corner(back, step) + 1 - 2 * width;
            phase += step;
            phase -= MathF.Floor(phase);
        }
        return wave;
    }

    /// <summary>The ring of a struck object: each tone's pitch, its gain, and the seconds until a third of it is left.</summary>
    public static Wave Ring(float seconds, params ReadOnlySpan<(float frequency, float gain, float decay)> tones)
    {
        var wave = new Wave(seconds);
        foreach (var (frequency, gain, decay) in tones)
        {
            // The sine comes from a complex number that turns and shrinks.
            var turn = Complex.FromPolarCoordinates(Math.Exp(-1 / (decay * Wave.Rate)), Math.Tau * frequency / Wave.Rate);
            var at = new Complex(gain, 0);
            for (int i = 0; i < wave.length; i++)
            {
                wave.samples[i] += (float)at.Imaginary;
                at *= turn;
            }
        }
        return wave.FadeOut(MathF.Min(0.01f, seconds / 4));
    }

    /// <summary>Random single ticks, such as of rubble, embers or rain.</summary>
    public static Wave Crackle(Course perSecond, float seconds)
    {
        var wave = new Wave(seconds);
        for (int i = 0; i < wave.length; i++)
        {
            if (luck.value * Wave.Rate < perSecond[(float)i / Wave.Rate])
                wave.samples[i] = luck.Range(-1f, 1f);
        }
        return wave;
    }

    /// <summary>A smooth random movement between two values.</summary>
    public static Wave Sway(float perSecond, float seconds, float from, float to)
    {
        var wave = new Wave(seconds);
        float last = luck.value, next = luck.value, share = 0;
        for (int i = 0; i < wave.length; i++)
        {
            wave.samples[i] = float.Lerp(from, to, float.Lerp(last, next, share * share * (3 - 2 * share)));
            share += perSecond / Wave.Rate;
            if (share >= 1)
            {
                last = next;
                next = luck.value;
                share--;
            }
        }
        return wave;
    }

    /// <summary>A regular beat between two values, such as that of a rotor. It starts at its strongest.</summary>
    public static Wave Beat(float perSecond, float seconds, float from, float to)
    {
        var wave = new Wave(seconds);
        for (int i = 0; i < wave.length; i++)
            wave.samples[i] = float.Lerp(from, to, MathF.Pow(0.5f + 0.5f * MathF.Cos(MathF.Tau * perSecond * i / Wave.Rate), 3));
        return wave;
    }

    /// <summary>Rounds the jump where a phase starts anew. Sharp jumps would add false tones.</summary>
    private static float Corner(float phase, float step)
    {
        if (phase < step)
        {
            float at = phase / step;
            return at + at - at * at - 1;
        }
        if (phase > 1 - step)
        {
            float at = (phase - 1) / step;
            return at * at + at + at + 1;
        }
        return 0;
    }
}
