namespace Grimsquad.Platform;

/// <summary>How loud it seems to an ear, which hardly hears the lowest pitches, and needs a moment to hear at all.</summary>
public sealed partial class Wave
{
    private const float Moment = 0.2f, Knee = 0.6f, Most = 0.98f, Lowest = 32;

    /// <summary>Its loudest moment, in decibels; a full sine is near 0.</summary>
    public float loudness
    {
        get
        {
            var heard = Copy().HighPass(90, 0.6f).Boost(4000, 1.5f, 0.5f);
            int window = (int)(Moment * Rate);
            double energy = 0, most = 0;
            for (int i = 0; i < length; i++)
            {
                energy += heard.samples[i] * heard.samples[i];
                if (i >= window)
                    energy -= heard.samples[i - window] * heard.samples[i - window];
                most = Math.Max(most, energy);
            }
            return 10 * MathF.Log10((float)(most * 2 / window) + 1e-12f);
        }
    }

    public float peak => samples.Max(MathF.Abs);

    /// <summary>Makes it as loud as asked, in decibels, without what is too low for any speaker. Peaks that would be cut are bent instead.</summary>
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
}
