using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>The instruments, for the music and for everything in the interface that has a pitch. Notes are written "F#5".</summary>
internal static class Band
{
    private const string Steps = "C D EF G A B";

    public static float Pitch(string note)
    {
        int step = Steps.IndexOf(note[0]) + (note.Contains('#') ? 1 : note.Contains('b') ? -1 : 0), octave = note[^1] - '0';
        return 440 * MathF.Pow(2, octave - 4 + (step - 9) / 12f);
    }

    /// <summary>A wooden bar and a soft beater.</summary>
    public static Wave Mallet(string note, float decay = 0.12f)
    {
        float pitch = Pitch(note);
        return Mix(
            Ring(decay * 5, (pitch, 1, decay), (pitch * 3.93f, 0.22f, decay * 0.3f), (pitch * 9.2f, 0.06f, decay * 0.12f)),
            Noise(0.02f).BandPass(pitch * 2, 1).Strike(0.0005f, 0.003f).Gain(0.25f));
    }

    /// <summary>Bronze, far away and kind.</summary>
    public static Wave Bell(string note, float seconds = 1.2f)
    {
        float pitch = Pitch(note);
        var shine = Sine(pitch * 3.5f, seconds).Strike(0.001f, seconds * 0.07f).Gain(0.22f);
        return Mix(
            Sine(pitch, seconds, shine).Strike(0.002f, seconds * 0.22f),
            Sine(pitch * 2.002f, seconds).Strike(0.002f, seconds * 0.12f).Gain(0.25f)).Gain(0.8f);
    }

    /// <summary>A tone that swells softly, and breathes.</summary>
    public static Wave Glow(string note, float seconds)
    {
        float pitch = Pitch(note);
        return Mix(Sine(pitch, seconds), Sine(pitch * 1.004f, seconds).Gain(0.7f), Sine(pitch * 2, seconds).Gain(0.25f), Sine(pitch * 3.001f, seconds).Gain(0.08f))
            .FadeIn(seconds * 0.3f).FadeOut(seconds * 0.65f).Gain(0.5f);
    }

    /// <summary>What the squad's own machines say.</summary>
    public static Wave Chip(string note, float seconds) =>
        Square(Pitch(note), seconds, 0.35f).LowPass(Pitch(note) * 4).FadeIn(0.002f).FadeOut(seconds * 0.5f);
}
