namespace Grimsquad.Platform;

/// <summary>
/// A sound in the making, for one ear. Each method changes the wave itself and returns it, so that recipes can chain them;
/// <see cref="Copy"/> keeps a wave for a second use.
/// </summary>
public sealed partial class Wave
{
    public const int Rate = AudioMixer.Rate;

    public Wave(float seconds) => samples = new float[Math.Max(1, (int)(seconds * Rate))];

    public Wave(float[] samples) => this.samples = samples;

    /// <summary>Silence is 0. A clip cuts values beyond -1 and 1.</summary>
    public float[] samples { get; private set; }

    public int length => samples.Length;
    public float seconds => (float)length / Rate;

    /// <summary>Lays waves over each other. The result is as long as the longest.</summary>
    public static Wave Mix(params ReadOnlySpan<Wave> layers)
    {
        var all = new Wave(0);
        foreach (var layer in layers)
            all.Add(layer);
        return all;
    }

    /// <summary>Puts waves one after another.</summary>
    public static Wave Join(params ReadOnlySpan<Wave> parts)
    {
        var all = new Wave(0);
        float at = 0;
        foreach (var part in parts)
        {
            all.Add(part, at);
            at += part.seconds;
        }
        return all;
    }

    public Wave Copy() => new([.. samples]);

    /// <summary>Lays another wave over this one, from <paramref name="at"/> seconds on. This one grows if need be.</summary>
    public Wave Add(Wave other, float at = 0, float gain = 1)
    {
        int start = (int)(at * Rate);
        if (start + other.length > length)
            Resize(start + other.length);
        var own = samples.AsSpan(start);
        for (int i = 0; i < other.length; i++)
            own[i] += other.samples[i] * gain;
        return this;
    }

    /// <summary>Puts silence before the wave.</summary>
    public Wave After(float seconds)
    {
        samples = [.. new float[(int)(seconds * Rate)], .. samples];
        return this;
    }

    /// <summary>Drops what comes after so many seconds, without a click.</summary>
    public Wave Cut(float seconds)
    {
        Resize(Math.Min(length, (int)(seconds * Rate)));
        return FadeOut(0.005f);
    }

    /// <summary>Drops the end from where it is too soft to be heard.</summary>
    public Wave Trim()
    {
        float faint = peak * 0.001f;
        int end = length;
        while (end > 1 && MathF.Abs(samples[end - 1]) < faint)
            end--;
        Resize(end);
        return FadeOut(MathF.Min(0.03f, seconds / 4));
    }

    private void Resize(int newLength)
    {
        var resized = samples;
        Array.Resize(ref resized, newLength);
        samples = resized;
    }
}
