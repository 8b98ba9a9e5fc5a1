namespace Grimsquad.Platform;

/// <summary>How loud it is over time.</summary>
public sealed partial class Wave
{
    public Wave Gain(float gain)
    {
        for (int i = 0; i < length; i++)
            samples[i] *= gain;
        return this;
    }

    public Wave Gain(Course gain)
    {
        for (int i = 0; i < length; i++)
            samples[i] *= gain[(float)i / Rate];
        return this;
    }

    /// <summary>Multiplies it with another, such as one that trembles.</summary>
    public Wave Gain(Wave by)
    {
        for (int i = 0; i < length; i++)
            samples[i] *= i < by.length ? by.samples[i] : 0;
        return this;
    }

    /// <summary>Swells within <paramref name="attack"/> seconds, then dies away; after <paramref name="decay"/> more, a third is left.</summary>
    public Wave Strike(float attack, float decay)
    {
        float gain = 1, keep = MathF.Exp(-1 / (decay * Rate));
        int rise = (int)(attack * Rate);
        for (int i = 0; i < length; i++)
        {
            if (i < rise)
            {
                samples[i] *= (float)i / rise;
                continue;
            }
            samples[i] *= gain;
            gain *= keep;
        }
        return FadeOut(MathF.Min(0.01f, seconds / 4));
    }

    public Wave FadeIn(float seconds)
    {
        int count = Math.Min(length, (int)(seconds * Rate));
        for (int i = 0; i < count; i++)
            samples[i] *= Soft((float)i / count);
        return this;
    }

    public Wave FadeOut(float seconds)
    {
        int count = Math.Min(length, (int)(seconds * Rate));
        for (int i = 0; i < count; i++)
            samples[length - 1 - i] *= Soft((float)i / count);
        return this;
    }

    /// <summary>Presses loud parts together, as a strained amplifier does: the more, the rougher. Quiet parts grow by <paramref name="amount"/>.</summary>
    public Wave Drive(float amount)
    {
        for (int i = 0; i < length; i++)
            samples[i] = MathF.Tanh(samples[i] * amount);
        return this;
    }

    /// <summary>Lets the end run into the beginning, so that it repeats without a seam. It gets shorter by the overlap.</summary>
    public Wave Loop(float overlap)
    {
        int count = Math.Min(length / 2, (int)(overlap * Rate)), end = length - count;
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos((float)i / count * MathF.PI / 2);
            samples[i] = samples[i] * sin + samples[end + i] * cos;
        }
        Resize(end);
        return this;
    }

    /// <summary>Ends it there, and lets what would have followed sound over the beginning.</summary>
    public Wave Fold(float seconds)
    {
        int end = Math.Min(length, (int)(seconds * Rate));
        for (int i = end; i < length; i++)
            samples[(i - end) % end] += samples[i];
        Resize(end);
        return this;
    }

    private static float Soft(float share) => share * share * (3 - 2 * share);
}
