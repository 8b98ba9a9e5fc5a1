/*
 * Makes speech and voices from a modelled throat. Say turns two timelines, the mouth's shapes and
 * the voice's volume, into sound and lays hisses over it; Radio then narrows the result and sets
 * clicks around it. Deploying and HealthLow pass through both, and their times are seconds from
 * the start of the words, rising and within the length given to Say. Xeldar's sounds skip both and
 * end in Room.
 */
using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>Voices that speak: the squad's radio, and Xeldar on the hologram.</summary>
internal static class Speech
{
    /// <summary>"Deploying."</summary>
    public static Wave Deploying() => Radio(Say(0.95f,
        [
            (0, D), (0.05f, D), (0.09f, Vowel.Ih), (0.13f, Vowel.Ih), (0.17f, Lips), (0.27f, L), (0.33f, L),
            (0.38f, Oi), (0.5f, Oi), (0.6f, Vowel.Ee), (0.7f, Vowel.Ih), (0.78f, Ng), (0.93f, Ng),
        ],
        [
            (0, 0), (0.02f, 0.15f), (0.045f, 0.15f), (0.06f, 0.9f), (0.14f, 0.8f), (0.17f, 0), (0.27f, 0), (0.29f, 0.5f), (0.34f, 0.7f),
            (0.4f, 1), (0.6f, 0.9f), (0.72f, 0.7f), (0.79f, 0.35f), (0.88f, 0.3f), (0.94f, 0),
        ],
        (0.04f, 0.02f, 3400, 0.25f), (0.25f, 0.02f, 700, 0.15f)));

    /// <summary>Two quick tones, then "Health low."</summary>
    public static Wave HealthLow()
    {
        var tone = Band.Chip("A5", 0.12f).Add(Band.Chip("D6", 0.12f), 0, 0.7f).Room(0.2f, 0.06f, 0.5f);
        // The voice is silent where a hiss must stand alone: until 0.07 for the "H", and from 0.34
        // to 0.43 for the "th".
        var words = Radio(Say(0.98f,
            [
                (0, Vowel.Eh), (0.17f, Vowel.Eh), (0.25f, DarkL), (0.33f, DarkL), (0.42f, L), (0.5f, L),
                (0.56f, Vowel.Oh), (0.7f, Vowel.Oh), (0.9f, Vowel.Oo),
            ],
            [
                (0, 0), (0.07f, 0), (0.09f, 1), (0.19f, 1), (0.26f, 0.7f), (0.32f, 0.5f), (0.34f, 0), (0.43f, 0), (0.45f, 0.5f),
                (0.51f, 0.6f), (0.57f, 1), (0.75f, 0.9f), (0.9f, 0.4f), (0.97f, 0),
            ],
            (0, 0.09f, 2000, 0.25f), (0.33f, 0.11f, 3200, 0.12f)));
        // Add writes into the wave it is called on, so the second beep has to be a copy. The beeps
        // start at 0 and 0.17, and the radio's click at 0.42.
        return tone.At(-12).Add(tone.Copy(), 0.17f).Add(words.At(-12), 0.42f);
    }

    /// <summary>Xeldar's hologram appears.</summary>
    public static Wave XeldarAppears() => Mix(
        Saw(Course.Through((0, 90), (0.5f, 360)), 0.6f).LowPass(Course.Through((0, 400), (0.5f, 3000)), 2.5f).Gain(Sway(30, 0.6f, 0.2f, 1))
            .FadeIn(0.1f).FadeOut(0.15f).Gain(0.5f),
        Band.Glow("D5", 1).Add(Band.Glow("G5", 1)).Gain(0.4f).After(0.35f)).Room(0.9f, 0.2f);

    /// <summary>Xeldar talks in syllables without words.</summary>
    public static Wave XeldarTalks()
    {
        Vowel[] mouths = [Vowel.Ee, Vowel.Oh, Vowel.Eh, Vowel.Oo, Vowel.Ah];
        var talk = new Wave(0);
        float at = 0;
        // The upper bound is left out, as the picks from mouths below rely on, so there are 4 to 6
        // syllables.
        int syllables = Vary(4, 7);
        for (int i = 0; i < syllables; i++)
        {
            float length = Vary(0.07f, 0.15f), pitch = Vary(190f, 300f);
            var (from, to) = (mouths[Vary(0, mouths.Length)], mouths[Vary(0, mouths.Length)]);
            talk.Add(new Throat { size = 0.78f }.Voice(length, Course.Through((0, pitch), (length, pitch * Vary(0.8f, 1.35f))), (0, from),
                (length, to)).FadeIn(0.012f).FadeOut(0.04f), at);
            // Moving on by the full length keeps syllables from overlapping, with a gap of up to
            // 0.04.
            at += length + Vary(0f, 0.04f);
        }
        // A low hum gives the voice a second tone.
        return talk.Gain(Sine(73, talk.seconds).Gain(0.45f).Add(new Wave([.. Enumerable.Repeat(0.7f, talk.length)])))
            .Gain(0.5f).Room(0.6f, 0.2f);
    }

    // Voiced consonants, and the vowel that begins "oy"
    private static readonly Vowel
        D = new(250, 1750, 2700), L = new(360, 1150, 2800), DarkL = new(420, 900, 2700),
        Lips = new(250, 800, 2200), Ng = new(260, 2000, 2700),
        Oi = new(500, 820, 2400);

    /// <summary>Speaks words: the shapes of the mouth by time, the volume of the voice by time, and the hisses of consonants.</summary>
    private static Wave Say(float seconds, (float, Vowel)[] mouth, (float, float)[] voice,
        params ReadOnlySpan<(float at, float seconds, float pitch, float gain)> hisses)
    {
        var woman = new Throat { size = 0.88f, breath = 0.04f };
        var said = woman.Voice(seconds, Course.Through((0, 205), (seconds * 0.5f, 190), (seconds, 160)), mouth).Gain(Course.Through(voice));
        // This comes after the volume and before the hisses, so that their gains are shares of a
        // voice whose peak is 1.
        said.Gain(1 / said.peak);
        foreach (var hiss in hisses)
            said.Add(Noise(hiss.seconds).BandPass(hiss.pitch, 1).FadeIn(hiss.seconds * 0.2f).FadeOut(hiss.seconds * 0.5f),
                hiss.at, hiss.gain);
        return said;
    }

    /// <summary>Lets words sound like a small loudspeaker, with a click before and after.</summary>
    private static Wave Radio(Wave words)
    {
        var click = Noise(0.045f).BandPass(1900, 1).FadeIn(0.002f).FadeOut(0.015f).Gain(0.35f);
        // Drive adds overtones above the first filter's limit, so the band is narrowed again, this
        // time together with the clicks.
        return Join(click, words.HighPass(320).LowPass(3900).Drive(1.8f), click.Copy()).HighPass(300).LowPass(4200);
    }
}
