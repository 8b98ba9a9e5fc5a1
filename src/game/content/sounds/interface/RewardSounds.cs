/*
 * Builds the waves of rewards from mallets, bells and horns, over thumps, clanks and air. Most of
 * the larger ones follow one plan: Climb plays the given notes in turn, horns or a thump land as
 * it finishes, and Glitter is spread on top. The delays in After are set by hand to match the pace
 * of the climb, so a change to its pause or number of notes means moving the layers that follow.
 * Card and Chest take their notes from the caller and scale the glitter and its gain with their
 * number.
 */
using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>Rewards. Better ones have more notes, which climb higher and shine brighter.</summary>
internal static class RewardSounds
{
    /// <summary>A coin. Coins that fly to the counter play it an octave higher.</summary>
    public static Wave Coin() =>
        Mix(Ping("C6", Vary(0.05f, 0.1f)).Gain(Vary(0.5f, 1f)), Ping("F6", Vary(0.09f, 0.15f)).After(Vary(0.04f, 0.075f)))
            .Room(0.3f, 0.08f);

    public static Wave Item()
    {
        // The draw leaves out its upper end, so it gives 0 or 1 and each chord comes up half the
        // time.
        string[] notes = Vary(0, 2) == 0 ? ["F5", "A5", "C6"] : ["C5", "F5", "A5"];
        return Mix(Band.Mallet(notes[0], 0.05f), Band.Mallet(notes[1], 0.05f).After(0.05f), Band.Mallet(notes[2], 0.09f).After(0.1f))
            .Room(0.4f, 0.12f);
    }

    /// <summary>A star of the results. Each is a step higher.</summary>
    public static Wave Star(string note, string octave) => Mix(
        GunSounds.Thump(0.25f, 170, 72, 0.045f).Gain(0.8f),
        Noise(0.12f).HighPass(2500).LowPass(9000).Strike(0.001f, 0.02f).Gain(0.25f),
        Band.Bell(note, 1.1f).Gain(0.6f),
        Band.Bell(octave, 0.8f).Gain(0.3f).After(0.03f)).Room(0.8f, 0.18f);

    /// <summary>
    /// With a pause of 0.11 the third note starts at 0.22 seconds, just when the horns enter.
    /// </summary>
    public static Wave Objective() => Mix(
        Climb(0.11f, "F4", "C5", "A5"),
        Band.Horn("F4", 0.6f).Add(Band.Horn("C5", 0.6f)).Gain(0.3f).After(0.22f)).Room(0.9f, 0.2f);

    /// <summary>
    /// Six notes at 0.07 seconds put the last at 0.35. Horns, thump and glitter arrive together one
    /// step later, at 0.42.
    /// </summary>
    public static Wave LevelUp() => Mix(
        InterfaceSounds.Air(0.35f, 500, 3500),
        Climb(0.07f, "F4", "A4", "C5", "F5", "A5", "C6"),
        Band.Horn("F4", 0.9f).Add(Band.Horn("A4", 0.9f)).Add(Band.Horn("C5", 0.9f)).Gain(0.3f).After(0.42f),
        GunSounds.Thump(0.4f, 150, 58, 0.08f).Gain(0.7f).After(0.42f),
        Glitter(0.8f, 2800).Gain(0.25f).After(0.42f)).Room(1.2f, 0.2f);

    /// <summary>A tool strikes twice, and the card glows.</summary>
    public static Wave Upgrade() => Mix(
        GearSounds.Clank(620).Gain(0.5f),
        GearSounds.Clank(780).Gain(0.6f).After(0.12f),
        InterfaceSounds.Air(0.4f, 400, 3000).After(0.12f),
        Climb(0.06f, "D5", "F5", "A5", "D6").After(0.3f)).Room(0.9f, 0.16f);

    /// <summary>A card turns over. Rarer ones get more notes.</summary>
    public static Wave Card(params string[] notes) => Mix(
        Noise(0.09f).BandPass(Course.Through((0, 1100), (0.08f, 3000)), 1).FadeIn(0.02f).FadeOut(0.05f).Gain(0.6f),
        GunSounds.Thump(0.08f, 210, 120, 0.014f).Gain(0.4f).After(0.06f),
        Climb(0.065f, notes).After(0.06f),
        Glitter(0.3f * notes.Length, 2600).Gain(0.05f * notes.Length).After(0.1f)).Room(0.4f + 0.2f * notes.Length, 0.16f);

    /// <summary>
    /// The second chord enters at 0.52 seconds while the first still sounds until 0.8, so they join
    /// without a gap.
    /// </summary>
    public static Wave Trophy() => Mix(
        InterfaceSounds.Air(0.5f, 300, 2600),
        Band.Horn("D4", 0.5f).Add(Band.Horn("A4", 0.5f)).Gain(0.35f).After(0.3f),
        Band.Horn("F4", 1).Add(Band.Horn("C5", 1)).Add(Band.Horn("A4", 1)).Gain(0.35f).After(0.52f),
        Glitter(1, 2400).Gain(0.2f).After(0.5f)).Room(1.3f, 0.2f);

    /// <summary>
    /// The falling air is the chest on its way down. It lasts 0.25 seconds, so thump, clank and
    /// wood strike just before it is gone.
    /// </summary>
    public static Wave ChestLands() => Mix(
        InterfaceSounds.Air(0.25f, 1500, 400),
        GunSounds.Thump(0.4f, 160, 56, 0.075f).After(0.2f),
        GearSounds.Clank(380).Gain(0.7f).After(0.2f),
        Wood(260).Gain(1.8f).After(0.21f)).Room(0.6f, 0.14f);

    /// <summary>A latch, a lid, and light from within.</summary>
    public static Wave Chest(float weight, params string[] notes) => Mix(
        GearSounds.Clank(700 / weight).Gain(0.4f),
        Creak(0.22f * weight, 95 / weight).Gain(0.35f).After(0.06f),
        Wood(240 / weight).Gain(0.7f).After(0.08f + 0.2f * weight),
        InterfaceSounds.Air(0.45f, 400, 3600).Gain(0.9f).After(0.1f * weight),
        Climb(0.075f, notes).After(0.1f + 0.2f * weight),
        Band.Glow(notes[0], 0.8f + 0.4f * weight).Gain(0.5f).After(0.1f + 0.2f * weight),
        Glitter(0.15f * notes.Length + 0.3f, 2500).Gain(0.05f * notes.Length).After(0.2f + 0.2f * weight))
        .Room(0.7f + weight * 0.4f, 0.18f);

    public static Wave Stars() => Mix(Climb(0.05f, "F5", "G5", "A5", "C6", "D6"), Glitter(0.5f, 3000).Gain(0.25f)).Room(0.8f, 0.18f);

    public static Wave Victory() => Mix(
        GunSounds.Thump(0.7f, 130, 50, 0.14f),
        Noise(0.9f).HighPass(3000).LowPass(9000).Strike(0.002f, 0.16f).Gain(0.2f),
        Band.Horn("F3", 1.4f).Add(Band.Horn("C4", 1.4f)).Add(Band.Horn("F4", 1.4f)).Add(Band.Horn("A4", 1.4f)).Gain(0.45f))
        .Room(1.5f, 0.22f, 1.5f);

    /// <summary>Notes that follow each other and ring on together.</summary>
    public static Wave Climb(float pause, params string[] notes)
    {
        // Starts empty and grows as notes are added. Without notes it stays empty, but Chest also
        // reads notes[0], so that one needs at least one note.
        var all = new Wave(0);
        for (int i = 0; i < notes.Length; i++)
        {
            // The last note rings longer and its bell is twice as loud, so the run comes to rest
            // on it instead of just stopping.
            bool isLast = i == notes.Length - 1;
            all.Add(Band.Mallet(notes[i], isLast ? 0.16f : 0.07f), i * pause, 0.6f);
            all.Add(Band.Bell(notes[i], isLast ? 1.3f : 0.5f), i * pause, isLast ? 0.4f : 0.2f);
        }
        return all;
    }

    /// <summary>Many tiny bells of the same scale.</summary>
    private static Wave Glitter(float seconds, float from)
    {
        var all = new Wave(seconds);
        // Steps of the major pentatonic as ratios to the root, up to the octave, so that any
        // random mix of them stays in tune with the melody.
        float[] scale = [1, 1.122f, 1.26f, 1.498f, 1.682f, 2];
        float root = Band.Pitch("F7");
        // A fraction counts as a whole bell: 0.8 seconds give 17.6, so 18 bells.
        for (int i = 0; i < seconds * 22; i++)
        {
            // The value of from only chooses the octave: 2800 keeps the root at F7, 2600 puts
            // everything an octave lower. No bell starts in the last 15 percent, which leaves time
            // to ring out.
            float at = Vary(0f, 0.85f) * seconds, pitch = root * scale[Vary(0, scale.Length)] * (from > 2700 ? 1 : 0.5f);
            all.Add(Ring(0.14f, (pitch, 1, 0.025f)), at, Vary(0.1f, 0.35f) * (1 - at / seconds));
        }
        return all;
    }

    private static Wave Ping(string note, float decay)
    {
        float pitch = Band.Pitch(note);
        // The length follows the decay, so a longer ring isn't cut off: 0.1 gives half a second.
        // Higher partials die sooner, which leaves a bright start and a plain end.
        return Ring(decay * 5, (pitch, 1, decay), (pitch * 2.76f, 0.55f, decay * 0.5f), (pitch * 5.4f, 0.2f, decay * 0.25f)).Gain(0.6f);
    }

    /// <summary>
    /// Partials that aren't whole multiples, with short decays and a tap of noise, make a knock
    /// rather than a note.
    /// </summary>
    private static Wave Wood(float pitch) => Mix(
        Ring(0.25f, (pitch, 1, 0.03f), (pitch * 1.83f, 0.6f, 0.022f), (pitch * 3.1f, 0.4f, 0.012f)).Gain(0.6f),
        Noise(0.05f).BandPass(900, 0.8f).Strike(0.0005f, 0.008f).Gain(0.6f));

    /// <summary>A hinge that sticks and slips.</summary>
    private static Wave Creak(float seconds, float perSecond)
    {
        // So low a saw is heard as separate slips more than as a tone. At 95 per second it speeds
        // up to about 161 and settles at 114, as a hinge gives way and then slows.
        var slips = Saw(Course.Through((0, perSecond), (seconds * 0.6f, perSecond * 1.7f), (seconds, perSecond * 1.2f)), seconds);
        return slips.BandPass(830, 5).Add(slips.Copy().BandPass(1420, 7), 0, 0.7f).Gain(2).FadeIn(seconds * 0.2f).FadeOut(seconds * 0.3f);
    }
}
