using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

internal static class Drums
{
    public static Wave Kick(string note, float seconds) => Mix(
        Sine(Course.Slide(150, 49, 0.028f), 0.4f).Strike(0.001f, 0.1f).Drive(1.6f),
        Noise(0.02f).BandPass(2400, 0.8f).Strike(0.0004f, 0.003f).Gain(0.35f));

    public static Wave Snare(string note, float seconds) => Mix(
        Ring(0.2f, (186, 1, 0.035f), (331, 0.5f, 0.02f)).Gain(0.6f),
        Noise(0.3f).HighPass(1300).LowPass(7500).Strike(0.0008f, 0.05f).Gain(0.55f));

    /// <summary>A wide skin, hit with a club. It is tuned to D, the keynote of the music, so that it doesn't grate on the bass.</summary>
    public static Wave Taiko(string note, float seconds) => Mix(
        Sine(Course.Slide(124, 73.4f, 0.05f), 0.9f).Strike(0.002f, 0.2f).Drive(1.5f),
        Sine(Course.Slide(208, 146.8f, 0.03f), 0.4f).Strike(0.001f, 0.07f).Gain(0.35f),
        Noise(0.12f).LowPass(900).Strike(0.001f, 0.02f).Gain(0.7f));

    public static Wave Hat(string note, float seconds) => Noise(0.08f).HighPass(6500).LowPass(12000).Strike(0.0008f, 0.013f).Gain(0.3f);

    public static Wave Shaker(string note, float seconds) => Noise(0.09f).BandPass(5200, 0.8f).FadeIn(0.02f).FadeOut(0.06f).Gain(0.3f);

    public static Wave Rim(string note, float seconds) =>
        Ring(0.1f, (815, 1, 0.011f), (1660, 0.7f, 0.008f), (2470, 0.3f, 0.005f)).Gain(0.6f);

    /// <summary>A cymbal roll that swells up to a stroke.</summary>
    public static Wave Swell(string note, float seconds) =>
        Noise(seconds).HighPass(2600).LowPass(9000)
            .Gain(Course.Through((0, 0), (seconds * 0.6f, 0.15f), (seconds * 0.97f, 0.6f), (seconds, 0)))
            .Gain(0.4f);
}
