/*
 * Builds waves for impacts by layering short noise, ringing partials, thumps and crackle, then
 * shaping the mix with drive or room. GunSounds.Thump gives many of them their low end. Bone and
 * Squelch are sounds in themselves but also layers of others: Bone goes into Blunt and Burst,
 * Squelch into Flesh, Burst and Acid, so a change to either is heard there too. Pitches and times
 * are drawn anew on each call, and nothing is kept between calls.
 */
using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>Bullets and blows that hit, and shells that fall.</summary>
internal static class HitSounds
{
    /// <summary>Stone, wood or sheet metal: a dry knock and some dust.</summary>
    public static Wave Wall()
    {
        // One draw tunes the whole knock. At 500 Hz the partials lie at 500, 1150 and 1850, so the
        // pitch varies while the ratios that make the material stay the same.
        float stone = Vary(420f, 780f);
        return Mix(
            Noise(0.05f).HighPass(1800).LowPass(8000).Strike(0.0003f, 0.004f).Gain(0.5f),
            Ring(0.12f, (stone, 1, 0.012f), (stone * 2.3f, 0.7f, 0.008f), (stone * 3.7f, 0.4f, 0.005f)).Gain(0.8f),
            Noise(0.2f).BandPass(Course.Slide(2600, 900, 0.03f), 0.8f).Strike(0.001f, 0.03f).Gain(1.6f)).Drive(1.5f).Room(0.3f, 0.08f);
    }

    /// <summary>A bullet in a body: a slap on wet cloth over something hollow.</summary>
    public static Wave Flesh() => Mix(
        GunSounds.Thump(0.14f, Vary(180f, 230f), 85, 0.024f).Gain(0.9f),
        Noise(0.14f).LowPass(Course.Slide(3400, 500, 0.018f), 1.3f).Strike(0.0008f, 0.018f).Drive(2),
        Squelch(0.16f, 420, 1300, 60).Gain(0.45f).After(0.012f));

    /// <summary>Bone that cracks.</summary>
    public static Wave Bone()
    {
        float bone = Vary(900f, 1400f);
        return Mix(
            Ring(0.08f, (bone, 1, 0.006f), (bone * 1.9f, 0.8f, 0.004f), (bone * 3.1f, 0.5f, 0.003f)),
            Crackle(900, 0.07f).BandPass(2300, 1.5f).Strike(0.001f, 0.02f).Gain(1.6f));
    }

    /// <summary>Something blunt and heavy on a body.</summary>
    public static Wave Blunt() => Mix(
        GunSounds.Thump(0.25f, Vary(150f, 185f), 62, 0.045f),
        Noise(0.16f).LowPass(Course.Slide(2200, 300, 0.03f), 1).Strike(0.001f, 0.03f).Drive(2.4f).Gain(0.8f),
        Bone().Gain(0.35f).After(0.008f));

    /// <summary>A bottle that breaks.</summary>
    public static Wave Glass()
    {
        var glass = Noise(0.06f).HighPass(3000).Strike(0.0004f, 0.008f).Gain(0.8f).Add(GunSounds.Thump(0.08f, 260, 140, 0.015f), 0, 0.3f);
        // The first shard sounds with the impact, and the other eleven scatter after it.
        for (int i = 0; i < 12; i++)
        {
            float at = i == 0 ? 0 : Vary(0.01f, 0.3f), shard = Vary(2600f, 6400f);
            // Later shards are softer: the gain is 0.3 at time 0 and 0.075 at 0.3 seconds. It
            // would reach zero at 0.4, so the latest time drawn above must stay below that.
            glass = glass.Add(Ring(0.18f, (shard, 1, 0.025f), (shard * 1.53f, 0.6f, 0.016f)), at, 0.3f * (1 - at * 2.5f));
        }
        return glass.Room(0.35f, 0.08f);
    }

    public static Wave Snow() => Mix(
        Noise(0.2f).BandPass(Course.Slide(1900, 700, 0.04f), 0.8f).Strike(0.002f, 0.035f),
        GunSounds.Thump(0.1f, 170, 90, 0.02f).Gain(0.5f),
        Crackle(500, 0.25f).BandPass(4200, 1).Strike(0.01f, 0.05f).Gain(0.8f));

    /// <summary>
    /// The crackle thins out from 260 to 20 over 0.4 seconds, so the sparks come dense at first and
    /// then one by one.
    /// </summary>
    public static Wave Stars() => Mix(
        Noise(0.1f).BandPass(2400, 0.8f).Strike(0.0005f, 0.012f),
        Crackle(Course.Through((0, 260), (0.4f, 20)), 0.45f).BandPass(3600, 2).Gain(2).Strike(0.002f, 0.12f),
        GunSounds.Thump(0.15f, 240, 110, 0.02f).Gain(0.2f)).Drive(1.4f).Room(0.4f, 0.1f);

    /// <summary>A brass case that bounces on the pavement, ever lower.</summary>
    public static Wave Shell()
    {
        // Only a starting length: a single ring lasts 0.16 seconds, so this relies on Add to
        // lengthen the wave.
        var shell = new Wave(0.1f);
        float brass = Vary(2900f, 3700f), at = 0, pause = Vary(0.09f, 0.13f);
        // The force left after each bounce also decides when to stop. At a steady 0.4 there are
        // three bounces (1, 0.4, 0.16), at 0.6 five, the last at about 0.13.
        for (float force = 1; force > 0.12f; force *= Vary(0.4f, 0.6f))
        {
            shell.Add(Ring(0.16f, (brass, 1, 0.022f), (brass * 1.52f, 0.5f, 0.016f), (brass * 2.21f, 0.25f, 0.008f)), at, force);
            at += pause;
            // Pauses shrink along with the force, as a lower bounce is a shorter one.
            pause *= Vary(0.5f, 0.75f);
        }
        return shell.Room(0.25f, 0.06f);
    }

    /// <summary>
    /// A greater weight makes the burst deeper and longer. At 1.4 the thump starts near 121 Hz
    /// instead of 170, and the squelch lasts 0.77 seconds instead of 0.55. Weight divides the
    /// pitch, so it must be above zero.
    /// </summary>
    public static Wave Burst(float weight) => Mix(
        GunSounds.Thump(0.4f, 170 / weight, 58 / weight, 0.06f * weight),
        Noise(0.5f).LowPass(Course.Slide(3600, 280, 0.05f * weight), 1.2f).Strike(0.001f, 0.06f * weight).Drive(2.6f).Gain(0.8f),
        Squelch(0.55f * weight, 260, 1100, 75).Gain(0.8f).After(0.02f),
        Bone().Gain(0.4f).After(0.015f),
        Bone().Gain(0.25f).After(Vary(0.05f, 0.12f))).Room(0.5f, 0.1f);

    /// <summary>Acid that hisses and bubbles on the ground.</summary>
    public static Wave Acid() => Mix(
        Squelch(1.1f, 320, 1500, 45).Gain(0.9f),
        Noise(1.1f).BandPass(Course.Slide(3800, 2300, 0.3f), 1.3f).Gain(Sway(22, 1.1f, 0.2f, 1)).Strike(0.03f, 0.3f).Gain(0.4f))
        .Room(0.4f, 0.08f);

    /// <summary>Bubbles and drops: short tones that rise as they close.</summary>
    public static Wave Squelch(float seconds, float from, float to, float perSecond)
    {
        var wet = new Wave(seconds);
        // The fraction is dropped: 1.1 seconds at 45 per second give 49 drops. A product below one
        // gives a silent wave.
        int count = (int)(seconds * perSecond);
        for (int i = 0; i < count; i++)
        {
            // Multiplying two draws crowds the drops towards the start, so the sound is thick at
            // first and then thins out.
            float at = Vary(0f, 1f) * Vary(0.3f, 1f) * seconds, pitch = Vary(from, to), length = Vary(0.012f, 0.04f);
            var drop = Sine(Course.Through((0, pitch), (length, pitch * Vary(1.2f, 1.9f))), length).FadeIn(0.002f).FadeOut(length * 0.8f);
            // Late drops are also softer, down to 0.3 of their drawn gain at the very end.
            wet.Add(drop, at, Vary(0.1f, 0.6f) * (1 - at / seconds * 0.7f));
        }
        return wet.FadeOut(0.02f);
    }
}
