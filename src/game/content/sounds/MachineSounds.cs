using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>The sounds of machines in the street that still have power.</summary>
internal static class MachineSounds
{
    /// <summary>The contact that closes as a machine starts.</summary>
    public static Wave Relay() => Ring(0.08f, (Vary(1500f, 1900f), 1, 0.008f), (3100, 0.5f, 0.005f), (420, 0.7f, 0.015f));

    /// <summary>Mains hum, a motor and some air. A higher <paramref name="kind"/> has a higher motor.</summary>
    public static Wave Hum(int kind)
    {
        const float Seconds = 4;
        float motor = 70 + 35 * kind;
        return Mix(
            Saw(50, Seconds).Add(Saw(100.4f, Seconds), 0, 0.8f).LowPass(420).Gain(0.5f),
            Saw(motor, Seconds).LowPass(motor * 5).Gain(Sway(2, Seconds, 0.7f, 1)).Gain(0.25f),
            Noise(Seconds).BandPass(600 + 250 * kind, 0.7f).Gain(0.12f));
    }
}
