/*
 * Makes the clips of one kind of zombie. Each clip set hands Variants.Make a recipe, which draws
 * lengths, pitches and mostly vowels at random, sounds them through a Throat and ends in Finish.
 * Finish levels the voice, then adds gurgling, strain, mask and room. As the recipes are random,
 * each call gives another wave, while a clip set is kept once it is made.
 */
using static Grimsquad.Platform.Synthesiser;

namespace Grimsquad.Content.Sounds;

/// <summary>The voice of one kind of the dead.</summary>
internal sealed record ZombieVoice(string name, float pitch, float size, float roughness, float breath)
{
    /// <summary>How much the voice gurgles, from 0 to 1.</summary>
    public float wetness { get; init; }

    /// <summary>Whether a mask muffles the voice.</summary>
    public bool isMasked { get; init; }

    /// <summary>
    /// Made at the first read and kept, so later reads get the same array instead of new random
    /// takes.
    /// </summary>
    public AudioClip[] groans => field ??= Variants.Make($"{name} groans", 5, -21, Groan);
    public AudioClip[] snarls => field ??= Variants.Make($"{name} snarls", 5, -16, Snarl);
    public AudioClip[] risings => field ??= Variants.Make($"{name} rises", 3, -25, Rise);
    public AudioClip[] grunts => field ??= Variants.Make($"{name} grunts", 4, -26, Grunt);

    /// <summary>A zombie that wanders about.</summary>
    public Wave Groan()
    {
        // With a pitch of 100 and a draw of 1.1, high is 110: the tune starts at 90, peaks at 110
        // and sinks to between 60 and 77.
        float seconds = Vary(0.9f, 1.7f), high = pitch * Vary(0.95f, 1.25f);
        var tune = Course.Through((0, high * 0.82f), (seconds * Vary(0.2f, 0.45f), high), (seconds, high * Vary(0.55f, 0.7f)));
        return Finish(throat.Voice(seconds, tune, (0, Any(Vowel.Uh, Vowel.Oo, Vowel.Er)),
            (seconds * 0.4f, Any(Vowel.Oh, Vowel.Ah, Vowel.Uh)),
            (seconds, Any(Vowel.Uh, Vowel.Oo)))
            .FadeIn(seconds * 0.25f).FadeOut(seconds * 0.5f), 1.2f);
    }

    /// <summary>A zombie that has seen the player.</summary>
    private Wave Snarl()
    {
        float seconds = Vary(0.5f, 0.85f), high = pitch * Vary(1.7f, 2.2f);
        var tune = Course.Through((0, high * 0.7f), (seconds * 0.25f, high), (seconds * 0.6f, high * 0.85f), (seconds, high * 0.5f));
        // The cap holds roughness in the range Throat expects: 0.8 becomes 1, not 1.1. Above 1,
        // the strength of a beat could fall below zero.
        var angry = new Throat { size = size * 0.96f, roughness = MathF.Min(1, roughness + 0.3f), breath = breath * 2 };
        return Finish(angry.Voice(seconds, tune, (0, Any(Vowel.Er, Vowel.Uh)), (seconds * 0.3f, Any(Vowel.Ah, Vowel.Eh)),
            (seconds, Any(Vowel.Er, Vowel.Oh)))
            .FadeIn(0.03f).FadeOut(seconds * 0.45f), 2.6f);
    }

    /// <summary>A zombie that gets up: a gasp for air, then a growl.</summary>
    private Wave Rise()
    {
        float seconds = Vary(1.1f, 1.5f);
        var gasp = throat.Shape(Noise(0.5f).Gain(0.25f).FadeIn(0.35f).FadeOut(0.1f), (0, Vowel.Oo), (0.45f, Vowel.Ah));
        var tune = Course.Through((0, pitch * 0.6f), (seconds * 0.7f, pitch * 1.5f), (seconds, pitch * 1.1f));
        var growl = throat.Voice(seconds, tune, (0, Vowel.Oo), (seconds * 0.7f, Vowel.Ah), (seconds, Vowel.Uh))
            .FadeIn(seconds * 0.5f).FadeOut(seconds * 0.3f);
        // The growl starts 0.3 s into the gasp of 0.5 s, so the two overlap.
        return Finish(gasp.Add(growl, 0.3f), 1.8f);
    }

    /// <summary>A zombie that was hit.</summary>
    private Wave Grunt()
    {
        float seconds = Vary(0.16f, 0.28f), high = pitch * Vary(1.4f, 1.8f);
        return Finish(throat.Voice(seconds, Course.Through((0, high), (seconds, high * 0.6f)), (0, Any(Vowel.Ah, Vowel.Uh, Vowel.Eh)),
            (seconds, Vowel.Uh)).FadeIn(0.012f).FadeOut(seconds * 0.7f), 1.8f);
    }

    private Throat throat => new() { size = size, roughness = roughness, breath = breath };

    private Wave Finish(Wave voice, float strain)
    {
        // Levels the peak to 1 first, so that strain acts alike on loud and quiet voices. The
        // floor keeps a silent wave from dividing by zero.
        voice.Gain(1 / MathF.Max(voice.peak, 1e-3f));
        if (wetness > 0)
        {
            // A wetness of 0.6 hands Sway 0.4 and 1.1, and mixes the squelch in at 0.18.
            voice.Gain(Sway(34, voice.seconds, 1 - wetness, 1.1f));
            voice.Add(HitSounds.Squelch(voice.seconds, 240, 900, 45).Gain(wetness * 0.3f));
        }
        voice.Drive(strain);
        // Comes after Drive, so that the mask also dulls what the strain adds.
        if (isMasked)
            voice.LowPass(1500).Boost(520, 2.2f, 2).Room(0.12f, 0.35f, 0.25f, 1800);
        return voice.Room(0.5f, 0.08f, 1.2f, 2200);
    }

    /// <summary>
    /// Needs at least one vowel, since an empty list has nothing to index.
    /// </summary>
    private static Vowel Any(params ReadOnlySpan<Vowel> vowels) => vowels[Vary(0, vowels.Length)];
}
