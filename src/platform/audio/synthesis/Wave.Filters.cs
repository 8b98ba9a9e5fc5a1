namespace Grimsquad.Platform;

/// <summary>Filters.</summary>
public sealed partial class Wave
{
    private const int FilterStep = 16;

    public Wave LowPass(Course frequency, float resonance = 0.7f) => Filter(frequency, resonance, 0, 0, 1);
    public Wave HighPass(Course frequency, float resonance = 0.7f) => Filter(frequency, resonance, 1, 0, 0);

    /// <summary>Lets a band through unchanged. A higher resonance makes it narrower.</summary>
    public Wave BandPass(Course frequency, float resonance = 1) => Filter(frequency, resonance, 0, 1, 0);

    /// <summary>Raises a band by a factor, or lowers it.</summary>
    public Wave Boost(Course frequency, float factor, float resonance = 1) => Filter(frequency, resonance, 1, factor, 1);

    /// <summary>A state-variable filter: it stays stable however fast its frequency changes.</summary>
    private Wave Filter(Course frequency, float resonance, float high, float band, float low)
    {
        float damping = 1 / resonance, g = 0, a1 = 0, first = 0, second = 0;
        for (int i = 0; i < length; i++)
        {
            if (i == 0 || (i % FilterStep == 0 && !frequency.isSteady))
            {
                g = MathF.Tan(MathF.PI * Math.Clamp(frequency[(float)i / Rate], 10, Rate * 0.45f) / Rate);
                a1 = 1 / (1 + g * (g + damping));
            }
            float above = (samples[i] - second) * a1 - first * (g + damping) * a1;
            float middle = g * above + first;
            float below = g * middle + second;
            (first, second) = (g * above + middle, g * middle + below);
            samples[i] = above * high + middle * damping * band + below * low;
        }
        return this;
    }
}
