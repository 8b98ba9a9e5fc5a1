/*
 * Builds the waves of explosions, and of the beam, cold, falling bodies and thunder that go with
 * them, by mixing filtered noise, falling tones and rings. Blast is the core that Explosion,
 * OrbitalStrike and Machine share, scaled by a weight, and Rubble is the layer of debris, which
 * GearSounds borrows for its capsule. Most recipes end in Room, after the layers are joined, so
 * that all of them sound in the same space. Random values make each run a little different, which
 * is what sets the variants of a sound apart.
 */
using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>Explosions: a crack, roaring fire, a low blow, and rubble that comes down.</summary>
internal static class BlastSounds
{
    public static Wave Explosion() => Blast(1).Add(Rubble(1.6f, 1900), 0.12f, 0.5f).Room(1.3f, 0.12f, 2, 1600);

    /// <summary>An air strike: the air tears, then a heavy blast follows.</summary>
    public static Wave OrbitalStrike() => Mix(
        Saw(Course.Slide(2400, 60, 0.05f), 0.4f).LowPass(5000).Strike(0.001f, 0.06f).Gain(0.5f),
        Blast(1.6f),
        Sine(Course.Slide(64, 34, 0.3f), 2).Strike(0.01f, 0.55f).Drive(1.6f).Gain(0.5f),
        Rubble(2, 1500).Gain(0.5f).After(0.2f)).Room(2, 0.15f, 2.4f, 1500);

    /// <summary>A beam that gathers strength over its target.</summary>
    public static Wave OrbitalBeam()
    {
        // The pitch climbs two octaves, from 140 to 560. The second saw runs at 1.507 times this,
        // just off a pure fifth, so the two beat against each other.
        var rise = Course.Through((0, 140), (1.4f, 560));
        return Mix(
            Saw(rise, 1.5f).Add(Saw(rise * 1.507f, 1.5f)).LowPass(Course.Through((0, 300), (1.4f, 3200)), 2).Gain(0.35f),
            Sine(rise * 4, 1.5f).Gain(Sway(18, 1.5f, 0, 0.3f)),
            Noise(1.5f).BandPass(Course.Through((0, 500), (1.4f, 4000)), 2).Gain(0.5f))
            .Gain(Course.Through((0, 0), (1.3f, 1), (1.45f, 0.9f))).FadeOut(0.06f).Room(0.8f, 0.15f);
    }

    /// <summary>A burst of cold air, and ice that tinkles.</summary>
    public static Wave Freezing()
    {
        var ice = new Wave(1.1f);
        for (int i = 0; i < 26; i++)
        {
            // Multiplying two random numbers crowds the splinters towards the start, with none
            // later than 0.7 s. Later ones are softer: 0.12 at the start, 0.036 at 0.7 s.
            float at = Vary(0f, 1f) * Vary(0f, 0.7f), pitch = Vary(1900f, 6200f);
            ice.Add(Ring(0.25f, (pitch, 1, 0.03f), (pitch * 1.47f, 0.6f, 0.02f), (pitch * 2.09f, 0.4f, 0.012f)), at, 0.12f * (1 - at));
        }
        return Mix(
            GunSounds.Blow(0.6f, 3800, 500, 0.07f).Gain(0.7f),
            GunSounds.Thump(0.5f, 150, 58, 0.09f).Gain(0.7f),
            Noise(0.9f).BandPass(Course.Slide(6500, 2600, 0.3f), 1.2f).Strike(0.02f, 0.16f).Gain(0.3f),
            ice).Room(1, 0.16f, 1.3f, 6000);
    }

    /// <summary>A machine blows up, and its plates clatter over the street.</summary>
    public static Wave Machine()
    {
        var blast = Blast(0.75f);
        float at = 0.15f;
        for (int i = 0; i < 7; i++)
        {
            float plate = Vary(320f, 1150f);
            // The result of Add is not used, so the loop relies on blast itself being changed. The
            // volume falls from 0.16 for the first plate to about 0.05 for the seventh.
            blast.Add(
                Ring(0.4f, (plate, 1, 0.07f), (plate * 1.59f, 0.8f, 0.06f), (plate * 2.73f, 0.7f, 0.04f), (plate * 4.11f, 0.4f, 0.02f)), at,
                0.16f / (1 + i * 0.35f));
            at += Vary(0.05f, 0.16f);
        }
        return blast.Room(1, 0.12f, 1.8f, 2400);
    }

    /// <summary>A huge body hits the ground: a dull, deep blow, and stones that it throws up.</summary>
    public static Wave GiantFall() => Mix(
        GunSounds.Thump(1.1f, 105, 34, 0.22f),
        GunSounds.Blow(0.7f, 900, 150, 0.13f).Gain(0.8f),
        Rubble(1.3f, 1400).Gain(0.4f).After(0.06f)).Room(1.3f, 0.12f, 2, 1500);

    /// <summary>Thunder that rolls far away.</summary>
    public static Wave Thunder()
    {
        const float Seconds = 4.5f;
        return Mix(
            Noise(Seconds).LowPass(Course.Slide(1400, 130, 0.7f), 0.7f).Gain(Sway(5, Seconds, 0.15f, 1)).Strike(0.03f, 1.1f).Gain(3),
            Noise(0.6f).BandPass(Course.Slide(1800, 400, 0.1f), 0.6f).Strike(0.004f, 0.09f)).Drive(1.6f).Room(2.5f, 0.25f, 2.5f, 900);
    }

    /// <summary>
    /// Stones fall thickest at 0.15 s and thin out to the end, so seconds has to be longer than
    /// that. A second, sparser layer lies at 0.35 of the pitch: 665 for 1900.
    /// </summary>
    public static Wave Rubble(float seconds, float pitch) =>
        Crackle(Course.Through((0, 0), (0.15f, 130), (seconds, 6)), seconds).BandPass(pitch, 2.5f).Gain(2.5f)
            .Add(Crackle(Course.Through((0, 0), (0.1f, 45), (seconds, 2)), seconds).BandPass(pitch * 0.35f, 3).Gain(5))
            .Gain(Course.Slide(1, 0.1f, seconds * 0.4f)).FadeOut(0.05f);

    /// <summary>
    /// More weight makes the roar longer, deeper and slower to fade: weight 1 gives 1.6 s and sinks
    /// to 190, weight 1.6 gives 1.9 s and sinks to about 119. It is a divisor, so it must be above
    /// zero.
    /// </summary>
    private static Wave Blast(float weight)
    {
        // Drawn once, so that the three layers that use it shift in pitch together.
        float luck = Vary(0.9f, 1.1f);
        return Mix(
            GunSounds.Crack(0.01f, 700).Gain(0.5f),
            Noise(1.1f + weight * 0.5f).LowPass(Course.Slide(5200 * luck, 190 / weight, 0.12f * weight), 0.8f).HighPass(70)
                .Strike(0.001f, 0.2f * weight).Drive(3.4f),
            Noise(1.2f).BandPass(Course.Slide(900 * luck, 260, 0.2f), 0.7f).Strike(0.01f, 0.22f * weight).Drive(2).Gain(0.7f),
            Sine(Course.Slide(130 * luck, 40, 0.07f * weight), 0.9f).Strike(0.001f, 0.17f * weight).Drive(2).Gain(0.55f));
    }
}
