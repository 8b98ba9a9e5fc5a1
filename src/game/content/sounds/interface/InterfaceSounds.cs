/*
 * Builds the waves of the interface from soft mallet notes, filtered air and small knocks, mostly
 * with a little room at the end. Air, Key and Buzz are the shared parts: Key also goes into
 * HeavyKey and Clock, Buzz makes both halves of Refusal, and Air is used by RewardSounds as well.
 * Direction carries meaning, as rising notes and air open or confirm while falling ones close or
 * refuse.
 */
using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>Buttons, panels and counters: short and soft. All notes are from the F major pentatonic, which fits the music.</summary>
internal static class InterfaceSounds
{
    /// <summary>
    /// The F4 stays fixed, while the C5 and the click vary a little, so that quick presses don't
    /// sound like one repeated sample.
    /// </summary>
    public static Wave Button() => Mix(
        Band.Mallet("F4", 0.03f).Gain(0.6f),
        Band.Mallet("C5", Vary(0.018f, 0.032f)).Gain(Vary(0.35f, 0.6f)).After(0.012f),
        Noise(0.02f).BandPass(Vary(2300f, 2600f), 1.2f).Strike(0.0005f, 0.004f).Gain(0.4f)).Room(0.15f, 0.06f, 0.5f);

    public static Wave PanelOpens() => Mix(
        Air(0.22f, 500, 1500),
        Band.Mallet("F4", 0.06f).Gain(0.6f).After(0.03f),
        Band.Mallet("C5", 0.07f).Gain(0.55f).After(0.08f)).Room(0.3f, 0.1f);

    /// <summary>
    /// PanelOpens in reverse: the air falls instead of rising, and C5 comes before F4. Change the
    /// two together.
    /// </summary>
    public static Wave PanelCloses() => Mix(
        Air(0.18f, 1300, 450),
        Band.Mallet("C5", 0.05f).Gain(0.5f).After(0.02f),
        Band.Mallet("F4", 0.06f).Gain(0.5f).After(0.07f)).Room(0.3f, 0.1f);

    /// <summary>A large sign that swings in.</summary>
    public static Wave Banner() => Mix(
        Air(0.3f, 350, 1800).Gain(1.3f),
        GunSounds.Thump(0.3f, 150, 62, 0.06f).Gain(0.9f).After(0.2f),
        Band.Mallet("D4", 0.12f).Gain(0.5f).After(0.2f),
        Band.Mallet("A4", 0.12f).Gain(0.4f).After(0.2f)).Room(0.6f, 0.14f);

    /// <summary>
    /// Two buzzes a step apart, the second lower.
    /// </summary>
    public static Wave Refusal() => Mix(Buzz("A3").Gain(0.8f), Buzz("G3").After(0.13f)).Room(0.2f, 0.06f);

    /// <summary>Numbers that count up; it loops.</summary>
    public static Wave Counting()
    {
        // The length is 16 ticks of 0.06 seconds. It must stay that product, or the rhythm would
        // limp where the loop starts over.
        var ticks = new Wave(0.96f);
        string[] notes = ["F5", "C5", "F5", "D5"];
        // Each note is cut to 0.055 seconds, just under the step, so notes don't overlap and the
        // last ends at 0.955, before the loop closes. The first of every four is louder and gives
        // the beat.
        for (int i = 0; i < 16; i++)
            ticks.Add(Band.Mallet(notes[i % 4], 0.014f).Cut(0.055f), i * 0.06f, i % 4 == 0 ? 0.7f : 0.5f);
        ticks.Cut(0.96f);
        return ticks;
    }

    public static Wave Counted() =>
        Mix(Band.Mallet("F5", 0.12f).Gain(0.7f), Band.Bell("C6", 0.7f).Gain(0.35f).After(0.05f)).Room(0.5f, 0.14f);

    public static Wave Key() => Mix(
        Ring(0.05f, (Vary(1500f, 1900f), 1, 0.005f), (Vary(2900f, 3400f), 0.6f, 0.003f)).Gain(0.5f),
        GunSounds.Thump(0.05f, 260, 140, 0.008f).Gain(0.6f),
        Noise(0.02f).BandPass(2600, 0.9f).Strike(0.0003f, 0.003f).Gain(0.5f));

    /// <summary>Letters hammered into a steel door.</summary>
    public static Wave HeavyKey() =>
        Mix(Key(), GunSounds.Thump(0.3f, 130, 54, 0.05f).Gain(0.7f), GearSounds.Clank(310).Gain(0.8f)).Room(0.8f, 0.18f, 1.6f, 2000);

    /// <summary>A tick of the countdown to the next horde.</summary>
    public static Wave Clock() =>
        Mix(Band.Mallet("D4", 0.05f), GunSounds.Thump(0.12f, 120, 70, 0.03f).Gain(0.7f), Key().Gain(0.25f)).Room(0.4f, 0.12f);

    /// <summary>Three, two, one: a drum and a horn, each higher than the last.</summary>
    public static Wave CountDown(string note) => Mix(
        GunSounds.Thump(0.6f, 150, 58, 0.11f).Gain(0.6f),
        Noise(0.2f).LowPass(1400).Strike(0.001f, 0.03f).Gain(0.5f),
        Band.Horn(note, 0.45f).Gain(1.2f)).Room(0.9f, 0.18f, 1.6f);

    /// <summary>
    /// The sweep rises or falls with the order of from and to. The fades take 0.5 and 0.45 of the
    /// length, so they don't overlap, whatever the duration.
    /// </summary>
    public static Wave Air(float seconds, float from, float to) =>
        Noise(seconds).BandPass(Course.Through((0, from), (seconds, to)), 1.1f).FadeIn(seconds * 0.5f).FadeOut(seconds * 0.45f).Gain(0.45f);

    /// <summary>
    /// The square is tuned one percent above the saw, 222.2 against 220 Hz for example, and the two
    /// rub against each other, which makes the tone sour.
    /// </summary>
    private static Wave Buzz(string note) =>
        Saw(Band.Pitch(note), 0.12f).Add(Square(Band.Pitch(note) * 1.01f, 0.12f), 0, 0.5f).LowPass(1100).FadeIn(0.004f).FadeOut(0.04f);
}
