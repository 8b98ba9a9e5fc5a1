/*
 * Builds the waves of weapons' moving parts, fire, turrets, thrown things, the decoy and what
 * drops from the sky. Each method mixes a few layers and returns a raw wave; the callers trim it,
 * set its loudness and, for running sounds, join its ends with Loop. Clank and Whoosh are building
 * blocks that other recipes reuse, Clank in HandlingSounds too, so a change to either is heard in
 * many places. Times inside a recipe depend on each other: a layer placed with After often starts
 * just where another one ends.
 */
using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>The squad's gear, and what comes from the sky.</summary>
internal static class GearSounds
{
    /// <summary>A flame that catches.</summary>
    public static Wave FlameStart() => Mix(
        Ring(0.05f, (2600, 1, 0.004f), (4100, 0.6f, 0.003f)).Gain(0.3f),
        Noise(0.6f).LowPass(Course.Through((0, 300), (0.12f, 2600), (0.6f, 900)), 0.9f).FadeIn(0.07f).FadeOut(0.35f).Drive(2),
        GunSounds.Thump(0.35f, 140, 62, 0.08f).Gain(0.6f).After(0.05f));

    /// <summary>The fluttering roar of a flamethrower.</summary>
    public static Wave Flame()
    {
        // The two Sways run at different rates, 13 and 24, so that the flutter does not sound like
        // one steady pulse. The last LowPass comes after Drive and dulls the harsh overtones that
        // the distortion adds.
        const float Seconds = 2.4f;
        return Mix(
            Noise(Seconds).LowPass(700, 0.8f).Gain(Sway(13, Seconds, 0.5f, 1.3f)).Gain(1.6f),
            Noise(Seconds).BandPass(1300, 0.7f).Gain(Sway(24, Seconds, 0.1f, 1)).Gain(0.6f),
            Crackle(40, Seconds).BandPass(1800, 2).Gain(1.5f)).Drive(1.6f).LowPass(4200);
    }

    /// <summary>Wood that burns in a barrel.</summary>
    public static Wave Embers()
    {
        const float Seconds = 3.1f;
        return Mix(
            Noise(Seconds).LowPass(420, 0.8f).Gain(Sway(7, Seconds, 0.5f, 1)).Gain(0.5f),
            Crackle(16, Seconds).BandPass(1500, 1.6f).Gain(1.8f));
    }

    public static Wave FlameEnd() => Mix(
        Noise(0.5f).LowPass(Course.Slide(1800, 200, 0.12f), 0.9f).Strike(0.01f, 0.12f).Drive(2),
        Crackle(Course.Through((0, 90), (0.5f, 5)), 0.55f).BandPass(1700, 2).Gain(1.6f).Strike(0.05f, 0.2f));

    /// <summary>An overheated gun: its barrel hisses, and a low tone refuses.</summary>
    public static Wave Overheat() => Mix(
        Noise(0.9f).BandPass(Course.Slide(3600, 1900, 0.3f), 0.9f).Strike(0.02f, 0.22f).Gain(0.8f),
        Square(Course.Through((0, 622), (0.09f, 622), (0.091f, 466)), 0.2f, 0.4f).LowPass(2200).FadeIn(0.003f).FadeOut(0.04f).Gain(0.22f),
        Ring(0.3f, (740, 0.5f, 0.03f), (1870, 0.3f, 0.02f)).Gain(0.4f)).Room(0.3f, 0.1f);

    /// <summary>A turret unfolds, locks its feet, and beeps.</summary>
    public static Wave TurretActivate()
    {
        // The band filter follows the motor at four times its pitch, 440 at the start and 1320 at
        // the peak, so the whine keeps its colour as it climbs. The clank falls at 0.34 s, where
        // the motor comes to rest.
        var servo = Course.Through((0, 110), (0.28f, 330), (0.34f, 300));
        return Mix(
            Saw(servo, 0.35f).Add(Saw(servo * 2.02f, 0.35f), 0, 0.6f).BandPass(servo * 4, 1.2f).FadeIn(0.02f).FadeOut(0.04f).Gain(0.6f),
            Clank(520).After(0.34f),
            Band.Chip("A5", 0.07f).Gain(0.25f).After(0.5f),
            Band.Chip("D6", 0.12f).Gain(0.25f).After(0.58f)).Room(0.35f, 0.1f);
    }

    /// <summary>A motor that turns a turret's head; it loops.</summary>
    public static Wave Servo()
    {
        const float Seconds = 1.6f;
        return Mix(
            Saw(118, Seconds).BandPass(640, 1.4f).Gain(Sway(9, Seconds, 0.7f, 1)).Gain(0.5f),
            Noise(Seconds).BandPass(1900, 2).Gain(0.12f));
    }

    /// <summary>An ammunition belt that runs through a gun; it loops.</summary>
    public static Wave Belt()
    {
        // SoundTable loops this with an overlap of 0.2, which leaves a round of one second.
        const float Seconds = 1.2f;
        return Mix(
            Crackle(34, Seconds).BandPass(2300, 3).Gain(1.4f),
            Saw(61, Seconds).BandPass(380, 1.2f).Gain(Sway(12, Seconds, 0.5f, 1)).Gain(0.4f));
    }

    /// <summary>A plane with two engines that passes overhead.</summary>
    public static Wave Plane()
    {
        const float Seconds = 3.4f;
        // The pitch drops from 128 to 92 between 1 and 1.45 s, as that of a passing engine does,
        // and the volume peaks at 1.2 s, in the middle of the drop. The second engine is 1.3
        // percent higher, so the two beat slowly. The volume curve is applied before Drive, so the
        // plane also sounds rougher when it is near.
        var engine = Course.Through((0, 132), (1, 128), (1.45f, 92), (Seconds, 84));
        var near = Course.Through((0, 0), (0.8f, 0.35f), (1.2f, 1), (1.7f, 0.5f), (Seconds, 0));
        return Mix(
            Saw(engine, Seconds).Add(Saw(engine * 1.013f, Seconds)).LowPass(Course.Through((0, 500), (1.2f, 2600), (Seconds, 300)), 0.9f)
                .Gain(Sway(21, Seconds, 0.6f, 1)).Gain(0.5f),
            Noise(Seconds).BandPass(Course.Through((0, 700), (1.2f, 1900), (Seconds, 350)), 0.8f).Gain(0.8f)).Gain(near).Drive(1.4f)
                .Room(1.2f, 0.14f, 2, 1600);
    }

    /// <summary>One tick of a charge that is about to explode.</summary>
    public static Wave Fuse()
    {
        // Drawn once, so that the ring stays exactly an octave above the beep.
        float pitch = Vary(1400f, 1560f);
        return Mix(
            Square(pitch, 0.045f, Vary(0.35f, 0.5f)).LowPass(3800).FadeIn(0.002f).FadeOut(0.02f).Gain(0.4f),
            Ring(0.05f, (pitch * 2, 0.5f, 0.008f)).Gain(0.4f));
    }

    /// <summary>Air past something that flies or swings.</summary>
    public static Wave Whoosh(float seconds)
    {
        // Pitch and fades are shares of the length, so a whoosh of any length keeps its shape: one
        // of 0.26 s is highest at 0.091 s.
        float high = Vary(1300f, 1700f);
        return Noise(seconds).BandPass(Course.Through((0, high * 0.35f), (seconds * 0.35f, high), (seconds, high * 0.4f)), 1.6f)
            .FadeIn(seconds * 0.3f).FadeOut(seconds * 0.6f);
    }

    public static Wave Throw() => Mix(
        Whoosh(0.3f),
        Ring(0.06f, (1900, 1, 0.006f), (3300, 0.6f, 0.004f)).Gain(0.25f));

    /// <summary>A knife that spins through the air.</summary>
    public static Wave SpinningKnife()
    {
        // The time of one turn, the same for all four glints, so the knife spins evenly. With 0.06
        // they fall at 0.02, 0.08, 0.14 and 0.2 s, and fade from 0.3 to 0.12 as the knife flies
        // off.
        float turn = Vary(0.055f, 0.07f);
        var flight = Whoosh(0.34f).Gain(0.8f);
        for (int i = 0; i < 4; i++)
            flight = flight.Add(Ring(0.05f, (Vary(3400f, 3700f), 1, 0.012f), (5300, 0.5f, 0.008f)), 0.02f + i * turn, 0.3f - i * 0.06f);
        return flight;
    }

    /// <summary>A brick that leaves a hand: a low gust, and grit.</summary>
    public static Wave HeavyThrow() => Mix(
        Noise(0.36f).BandPass(Course.Through((0, 260), (0.12f, Vary(620f, 760f)), (0.36f, 240)), 1.1f).FadeIn(0.07f).FadeOut(0.2f),
        Noise(0.09f).BandPass(2300, 1.5f).Strike(0.004f, 0.03f).Gain(0.18f));

    /// <summary>A sting, a hiss, and a warm chord.</summary>
    public static Wave Stimpack()
    {
        float sting = Vary(1500f, 2000f), hiss = Vary(0.05f, 0.11f);
        // With F5 on top of D4 and A4 the chord is D minor; with D5 it is an open fifth.
        string top = Vary(0, 2) == 0 ? "F5" : "D5";
        return Mix(
            Ring(0.05f, (sting, 1, 0.005f), (sting * 1.7f, 0.7f, 0.004f)).Gain(0.5f),
            Noise(0.35f).BandPass(Course.Slide(Vary(4300f, 5600f), 2600, 0.1f), 1).Strike(0.005f, hiss).Gain(0.5f).After(0.03f),
            Band.Glow("D4", 0.9f).Add(Band.Glow("A4", 0.8f), 0.07f).Add(Band.Glow(top, 0.7f), 0.14f).Gain(0.45f).After(0.08f))
            .Room(0.7f, 0.2f);
    }

    /// <summary>A siren of two tones over the roofs.</summary>
    public static Wave Alarm()
    {
        // The low tone holds for 0.42 s and slides up a fourth within 0.04 s. The square wave is
        // tuned 0.4 percent higher, which makes the siren waver.
        var siren = Course.Through((0, 392), (0.42f, 392), (0.46f, 523), (0.9f, 523));
        return Saw(siren, 0.92f).Add(Square(siren * 1.004f, 0.92f), 0, 0.5f).BandPass(900, 0.6f).LowPass(2600).Drive(1.5f)
            .FadeIn(0.02f).FadeOut(0.05f).Echoes((0.11f, 0.25f, 1500)).Room(1.1f, 0.2f, 2, 1800);
    }

    /// <summary>A loudspeaker that clicks, whistles and beeps as it starts.</summary>
    public static Wave Loudspeaker() => Mix(
        Ring(0.05f, (1900, 1, 0.004f), (3300, 0.6f, 0.003f)),
        Sine(Course.Slide(500, 2100, 0.12f), 0.4f).Strike(0.02f, 0.14f).Gain(0.4f).After(0.08f),
        Band.Chip("C6", 0.16f).After(0.42f)).BandPass(1500, 0.8f).Drive(2);

    /// <summary>A shrill tune from a tin loudspeaker; it loops.</summary>
    public static Wave Taunt()
    {
        // The near-silent noise sets the length. Six notes at steps of 0.2 s take 1.2 s, and the
        // Decoy clip loops with an overlap of 0.05, so 1.25 s brings the first note back on the
        // beat. A change to the notes, the step or the overlap needs a new length.
        var tune = Noise(1.25f).Gain(0.001f); // six notes, and the overlap of the loop
        string[] notes = ["E5", "G5", "E5", "G5", "C5", "E5"];
        for (int i = 0; i < notes.Length; i++)
            tune = tune.Add(Band.Chip(notes[i], 0.16f), i * 0.2f);
        return tune.BandPass(1500, 0.8f).Drive(2);
    }

    /// <summary>
    /// The fall lasts 0.6 s, and the whistle and the rush of air die out there. Thump and blow
    /// start at that moment, the clank and the rubble just after, so all these times have to move
    /// together.
    /// </summary>
    public static Wave CapsuleDrop() => Mix(
        Noise(0.7f).BandPass(Course.Through((0, 2600), (0.6f, 500)), 2).Gain(Course.Through((0, 0), (0.55f, 1), (0.62f, 0))),
        Sine(Course.Through((0, 1250), (0.6f, 420)), 0.62f).Gain(Course.Through((0, 0), (0.5f, 0.3f), (0.6f, 0))),
        GunSounds.Thump(0.6f, 140, 44, 0.11f).After(0.6f),
        GunSounds.Blow(0.5f, 2600, 320, 0.07f).Gain(0.7f).After(0.6f),
        Clank(240).After(0.61f),
        BlastSounds.Rubble(0.8f, 1700).Gain(0.35f).After(0.64f)).Room(1, 0.14f, 1.8f, 1800);

    /// <summary>
    /// The volume curve comes after Drive, so it changes how loud the roar is but not how rough. It
    /// reaches zero at 1.85 s, just before the noise ends.
    /// </summary>
    public static Wave CapsuleTakeoff() => Mix(
        Clank(300).Gain(0.6f),
        Noise(1.9f).LowPass(Course.Through((0, 300), (0.3f, 2400), (1.9f, 900)), 0.8f).Gain(Sway(26, 1.9f, 0.6f, 1)).Drive(2)
            .Gain(Course.Through((0, 0), (0.2f, 1), (0.7f, 0.8f), (1.85f, 0))),
        Saw(Course.Through((0, 55), (1.8f, 190)), 1.9f).LowPass(600).Gain(Course.Through((0, 0), (0.25f, 0.5f), (1.8f, 0))))
            .Room(1, 0.14f, 1.8f, 1800);

    public static Wave Clank(float pitch)
    {
        // Changed before the partials are worked out, so their ratios hold while the whole clank
        // shifts by up to 5 percent: 420 gives 399 to 441.
        pitch *= Vary(0.95f, 1.05f);
        return Mix(
            Ring(0.5f, (pitch, 1, 0.05f), (pitch * 1.58f, 0.8f, 0.04f), (pitch * 2.81f, 0.6f, 0.025f), (pitch * 4.6f, 0.4f, 0.012f))
                .Gain(0.35f),
            GunSounds.Thump(0.1f, 170, 80, 0.02f).Gain(0.5f));
    }
}
