namespace Grimsquad.Platform;

/// <summary>Volume over time.</summary>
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

    /// <summary>Multiplies this wave by another, such as one that trembles.</summary>
    public Wave Gain(Wave by)
    {
        for (int i = 0; i < length; i++)
            samples[i] *= i < by.length ? by.samples[i] : 0;
        return this;
    }

    /// <summary>Swells within <paramref name="attack"/> seconds, then fades. Each <paramref name="decay"/> seconds leave a third.</summary>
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

    /// <summary>
    /// Overdrives the wave as a strained amplifier does. Quiet parts grow by <paramref name="amount"/>, loud ones hardly.
    /// </summary>
    public Wave Drive(float amount)
    {
        for (int i = 0; i < length; i++)
            samples[i] = MathF.Tanh(samples[i] * amount);
        return this;
    }

    /// <summary>
    /// Fades the end into the beginning, so that the wave repeats without a seam. It gets shorter by the overlap, in seconds.
    /// </summary>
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

    /// <summary>Ends the wave after so many seconds, and lays the rest over its beginning.</summary>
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
