/*
 * Makes the notes of the pitched instruments as waves. Each instrument turns the note's name into
 * hertz with Pitch, builds a few raw tones on it, then shapes them with filters, envelopes and a
 * gain. The methods keep no state between calls, which lets Score store a rendered wave and use it
 * again for the same instrument, note and length.
 */
using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>The instruments of the music and of the interface. Notes are written "F#5".</summary>
internal static class Band
{
    /// <summary>
    /// The place of a letter is its number of semitones above C, and the spaces stand for the black
    /// keys: E is 4 and F is 5.
    /// </summary>
    private const string Steps = "C D EF G A B";

    public static float Pitch(string note)
    {
        // The note must begin with a capital letter and end in a single digit.
        int step = Steps.IndexOf(note[0]) + (note.Contains('#') ? 1 : note.Contains('b') ? -1 : 0), octave = note[^1] - '0';
        // A4 has step 9 and gives 440. For F#5 the step is 5 + 1 = 6, so the power is 1 - 3/12 =
        // 0.75 and the pitch about 740.
        return 440 * MathF.Pow(2, octave - 4 + (step - 9) / 12f);
    }

    /// <summary>A wooden bar and a soft beater.</summary>
    public static Wave Mallet(string note, float decay)
    {
        float pitch = Pitch(note);
        return Mix(
            Ring(decay * 5, (pitch, 1, decay), (pitch * 3.93f, 0.22f, decay * 0.3f), (pitch * 9.2f, 0.06f, decay * 0.12f)),
            Noise(0.02f).BandPass(pitch * 2, 1).Strike(0.0005f, 0.003f).Gain(0.25f));
    }

    /// <summary>A soft bronze bell.</summary>
    public static Wave Bell(string note, float seconds)
    {
        float pitch = Pitch(note);
        // The shine is handed to the main Sine instead of being mixed in, and it dies about three
        // times as fast, so the stroke is brighter than what rings on.
        var shine = Sine(pitch * 3.5f, seconds).Strike(0.001f, seconds * 0.07f).Gain(0.22f);
        return Mix(
            Sine(pitch, seconds, shine).Strike(0.002f, seconds * 0.22f),
            Sine(pitch * 2.002f, seconds).Strike(0.002f, seconds * 0.12f).Gain(0.25f)).Gain(0.8f);
    }

    /// <summary>A tone that swells softly.</summary>
    public static Wave Glow(string note, float seconds)
    {
        float pitch = Pitch(note);
        return Sine(pitch, seconds)
            .Add(Sine(pitch * 1.004f, seconds), 0, 0.7f).Add(Sine(pitch * 2, seconds), 0, 0.25f)
            .Add(Sine(pitch * 3.001f, seconds), 0, 0.08f)
            .FadeIn(seconds * 0.3f).FadeOut(seconds * 0.65f).Gain(0.5f);
    }

    /// <summary>The beep of the squad's machines.</summary>
    public static Wave Chip(string note, float seconds) =>
        Square(Pitch(note), seconds, 0.35f).LowPass(Pitch(note) * 4).FadeIn(0.002f).FadeOut(seconds * 0.5f);

    /// <summary>A horn that gets brighter as it is blown.</summary>
    public static Wave Horn(string note, float seconds)
    {
        // The extra 0.15 seconds run into the next note, and keep the end behind the filter's
        // point at 0.07 however short the note is.
        float pitch = Pitch(note), end = seconds + 0.15f;
        return Mix(Saw(pitch, end), Saw(pitch * 1.004f, end), Saw(pitch * 0.997f, end).Gain(0.7f))
            .LowPass(Course.Through((0, pitch * 1.3f), (0.07f, pitch * 4.5f), (end, pitch * 2)), 0.9f)
            .FadeIn(0.025f).FadeOut(MathF.Min(end * 0.6f, 0.5f)).Gain(0.3f);
    }

    /// <summary>Many strings in the background, which swell and fade slowly.</summary>
    public static Wave Strings(string note, float seconds)
    {
        float pitch = Pitch(note), end = seconds + 1.4f;
        var all = new Wave(end);
        foreach (float detune in (ReadOnlySpan<float>)[0.9955f, 0.9985f, 1.0012f, 1.0049f])
            all.Add(Saw(pitch * detune, end));
        // The fade of 1.5 seconds starts just before the written end, as 1.4 were added, so that
        // chords melt into each other.
        return all.LowPass(MathF.Min(pitch * 8, 4200), 0.6f).HighPass(pitch * 0.7f)
            .FadeIn(MathF.Min(0.9f, seconds * 0.5f)).FadeOut(1.5f).Gain(0.16f);
    }

    /// <summary>The same strings, bowed short.</summary>
    public static Wave ShortStrings(string note, float seconds)
    {
        float pitch = Pitch(note);
        return Mix(Saw(pitch * 0.997f, 0.3f), Saw(pitch * 1.003f, 0.3f),
            Noise(0.05f).BandPass(pitch * 6, 1).Strike(0.002f, 0.01f).Gain(0.4f))
            .LowPass(Course.Slide(pitch * 7, pitch * 2, 0.07f), 0.8f).Strike(0.006f, 0.075f).Gain(0.45f);
    }

    /// <summary>A plucked string of steel.</summary>
    public static Wave Pluck(string note, float seconds)
    {
        float pitch = Pitch(note);
        var bright = Saw(pitch, 1.4f).Add(Square(pitch * 1.001f, 1.4f, 0.3f), 0, 0.4f);
        // The string rings for its own 1.4 seconds, whatever length is asked for.
        return bright.LowPass(Course.Slide(pitch * 9, pitch * 1.4f, 0.12f), 0.9f).Strike(0.002f, 0.26f).Gain(0.45f);
    }

    public static Wave Bass(string note, float seconds)
    {
        float pitch = Pitch(note), end = seconds + 0.06f;
        return Mix(Sine(pitch, end), Saw(pitch, end).LowPass(Course.Slide(pitch * 10, pitch * 3, 0.08f), 1.1f).Gain(0.6f))
            .Drive(1.3f).FadeIn(0.004f).FadeOut(MathF.Min(0.12f, end * 0.5f)).Gain(0.5f);
    }
}
