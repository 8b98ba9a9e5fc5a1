namespace Grimsquad.Platform;

/// <summary>Loudness as people perceive it: the lowest pitches hardly count, and a sound needs a moment to seem loud.</summary>
public sealed partial class Wave
{
    private const float Moment = 0.2f, Knee = 0.6f, Most = 0.98f, Lowest = 32;

    /// <summary>Loudness of the loudest moment, in decibels; a full sine is near 0.</summary>
    public float loudness
    {
        get
        {
            var heard = Heard();
            int window = (int)(Moment * Rate);
            double energy = 0, most = 0;
            for (int i = 0; i < length; i++)
            {
                energy += heard.samples[i] * heard.samples[i];
                if (i >= window)
                    energy -= heard.samples[i - window] * heard.samples[i - window];
                most = Math.Max(most, energy);
            }
            return ToDecibels(most / window);
        }
    }

    /// <summary>Loudness of the whole wave, in decibels; a full sine is near 0.</summary>
    public float averageLoudness => ToDecibels(Heard().samples.Sum(static sample => (double)sample * sample) / length);

    public float peak => samples.Max(MathF.Abs);

    /// <summary>
    /// Sets the loudness of the loudest moment, in decibels. Removes pitches too low for any speaker, and rounds peaks that would be
    /// cut off.
    /// </summary>
    public Wave At(float decibels)
    {
        HighPass(Lowest);
        Gain(AudioMixer.ToGain(decibels - loudness));
        for (int i = 0; i < length; i++)
        {
            float size = MathF.Abs(samples[i]);
            if (size > Knee)
                samples[i] = MathF.CopySign(Knee + (Most - Knee) * MathF.Tanh((size - Knee) / (Most - Knee)), samples[i]);
        }
        return this;
    }

    private Wave Heard() => Copy().HighPass(90, 0.6f).Boost(4000, 1.5f, 0.5f);

    private static float ToDecibels(double power) => 10 * MathF.Log10((float)(power * 2) + 1e-12f);
}
