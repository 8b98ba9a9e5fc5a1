using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>The sounds of hands, feet and motors.</summary>
internal static class MovementSounds
{
    /// <summary>Blades that beat the air eleven times a second, over a turbine.</summary>
    public static Wave Helicopter()
    {
        const float Seconds = 0.4f + 26 / 11f; // Whole beats, after the overlap of the loop is gone
        return Mix(
            Noise(Seconds).LowPass(420, 0.9f).Gain(Beat(11, Seconds, 0.15f, 1.5f)).Gain(1.8f),
            Noise(Seconds).BandPass(1100, 0.8f).Gain(Beat(11, Seconds, 0, 0.8f)).Gain(0.5f),
            Saw(176, Seconds).BandPass(900, 2).Gain(0.06f)).Drive(1.4f);
    }

    /// <summary>A boot on asphalt: the heel, some grit, the toe.</summary>
    public static Wave Step()
    {
        float weight = Vary(0.8f, 1.1f);
        return Mix(
            GunSounds.Thump(0.1f, 190 * weight, 105, 0.012f).Gain(0.25f),
            Noise(0.06f).BandPass(Vary(700f, 1100f), 0.7f).Strike(0.001f, 0.014f).Gain(1.6f),
            Crackle(Course.Through((0, 500), (0.12f, 200)), 0.13f).BandPass(2600, 0.9f).Strike(0.015f, 0.04f).Gain(1.4f),
            Noise(0.07f).BandPass(Vary(1500f, 2200f), 0.7f).Strike(0.006f, 0.012f).Gain(0.7f).After(Vary(0.055f, 0.075f)));
    }

    /// <summary>A shove with the shoulder: cloth, a low blow, and a gasp.</summary>
    public static Wave Shoulder()
    {
        float high = Vary(120f, 150f);
        var breath = new Throat { roughness = 0.4f, breath = 0.8f }
            .Voice(0.2f, Course.Through((0, high), (0.2f, high * 0.7f)), (0, Vowel.Uh), (0.2f, Vowel.Uh)).FadeIn(0.02f).FadeOut(0.12f);
        return Mix(
            GearSounds.Whoosh(0.16f).Gain(0.5f),
            GunSounds.Thump(0.2f, Vary(120f, 150f), 60, 0.04f).After(0.05f),
            Noise(0.14f).LowPass(Course.Slide(1500, 300, 0.03f), 1).Strike(0.004f, 0.03f).Gain(0.8f).After(0.05f),
            breath.Gain(0.5f / breath.peak)).Room(0.4f, 0.05f);
    }

    public static Wave SnowStep() => Mix(
        GunSounds.Thump(0.08f, 130, 80, 0.014f).Gain(0.25f),
        Crackle(3500, 0.2f).BandPass(Vary(1300f, 1800f), 0.9f).FadeIn(0.02f).Strike(0.02f, 0.05f),
        Noise(0.2f).BandPass(Vary(750f, 1000f), 0.8f).Strike(0.03f, 0.04f).Gain(0.5f));

    public static Wave SegmentIn()
    {
        float steel = Vary(1250f, 1500f), home = Vary(0.05f, 0.075f);
        return Mix(
            Ring(0.07f, (steel, 1, 0.007f), (steel * 1.83f, 0.7f, 0.005f), (steel * 3.2f, 0.4f, 0.003f)),
            Ring(0.07f, (steel * 0.8f, 1, 0.009f), (steel * 1.6f, 0.6f, 0.006f)).Gain(Vary(0.5f, 1f)).After(home),
            GunSounds.Thump(0.06f, 240, 130, 0.01f).Gain(0.6f).After(home));
    }

    /// <summary>The slide of a gun goes back and snaps home.</summary>
    public static Wave Ready() => Mix(
        Noise(0.09f).BandPass(Course.Through((0, 1600), (0.09f, 2700)), 1.4f).FadeIn(0.02f).FadeOut(0.03f).Gain(0.45f),
        SegmentIn().After(0.07f),
        GearSounds.Clank(900).Cut(0.16f).Gain(0.5f).After(0.17f));

    /// <summary>A blade that is drawn, and lands in a glove.</summary>
    public static Wave BladeReady() => Mix(
        GearSounds.Whoosh(0.18f).Gain(0.5f),
        Ring(0.3f, (2350, 1, 0.07f), (3900, 0.6f, 0.05f), (6100, 0.3f, 0.03f)).Gain(0.35f).After(0.06f),
        GunSounds.Thump(0.08f, 210, 120, 0.016f).Gain(0.7f).After(0.15f));

    /// <summary>A shotgun shell slides into the tube.</summary>
    public static Wave Shell() => Mix(
        Noise(0.09f).BandPass(Course.Through((0, 900), (0.09f, 1700)), 1.6f).FadeIn(0.03f).FadeOut(0.02f).Gain(0.4f),
        Ring(0.05f, (1150, 1, 0.008f), (2100, 0.5f, 0.005f)).After(0.08f));

    /// <summary>A hand that reaches into a pouch of shells.</summary>
    public static Wave Pouch() => Mix(
        Noise(0.13f).BandPass(Course.Through((0, 600), (0.13f, 1100)), 0.8f).FadeIn(0.04f).FadeOut(0.06f),
        Crackle(45, 0.1f).BandPass(1900, 1.8f).Gain(0.8f).After(0.03f));

    /// <summary>The hand returns to the fore-end of a gun.</summary>
    public static Wave Grip() => GunSounds.Thump(0.08f, 210, 120, 0.016f);

    /// <summary>The pump of a shotgun, back and forth.</summary>
    public static Wave Pump() => Mix(GearSounds.Clank(760).Cut(0.1f).Gain(0.6f), GearSounds.Clank(980).Cut(0.12f).Gain(0.7f).After(0.11f));

    /// <summary>A parachute that fills with air.</summary>
    public static Wave Canopy() => Mix(
        Noise(0.5f).BandPass(Course.Through((0, 2400), (0.12f, 700), (0.5f, 420)), 0.9f).Strike(0.02f, 0.14f),
        GunSounds.Thump(0.3f, 150, 70, 0.06f).After(0.06f));

    /// <summary>Boots land on stone, and gear rattles.</summary>
    public static Wave Landing() => Mix(
        GunSounds.Thump(0.3f, 120, 48, 0.07f).Gain(0.6f),
        Noise(0.25f).BandPass(700, 0.8f).Strike(0.003f, 0.05f).Gain(1.4f),
        SegmentIn().Gain(0.3f).After(0.05f));

    /// <summary>Six barrels and the motor that turns them.</summary>
    public static Wave Barrels()
    {
        const float Seconds = 1.6f;
        return Mix(
            Saw(116, Seconds).Add(Saw(233.5f, Seconds), 0, 0.6f).BandPass(700, 0.8f),
            Saw(29, Seconds).HighPass(900).LowPass(3200).Gain(0.7f),
            Noise(Seconds).BandPass(1500, 1).Gain(0.25f));
    }

    /// <summary>The motor stops, and the barrels run down.</summary>
    public static Wave BarrelsStop()
    {
        const float Seconds = 0.7f;
        return Mix(
            Saw(Course.Slide(225, 70, 0.25f), Seconds).BandPass(Course.Slide(800, 300, 0.25f), 0.8f),
            Noise(Seconds).BandPass(Course.Slide(1500, 500, 0.25f), 1).Gain(0.3f),
            GearSounds.Clank(700).Cut(0.1f).Gain(0.4f)).FadeOut(0.55f);
    }

    /// <summary>A coil that charges.</summary>
    public static Wave CurrentRises()
    {
        const float Seconds = 0.9f;
        return Mix(
            Saw(Course.Through((0, 60), (Seconds, 420)), Seconds).BandPass(Course.Through((0, 500), (Seconds, 2400)), 1),
            Crackle(90, Seconds).BandPass(3000, 1.4f).Gain(1.5f)).FadeIn(0.2f).FadeOut(0.1f);
    }

    /// <summary>High voltage that crackles.</summary>
    public static Wave Current()
    {
        const float Seconds = 1.6f;
        return Mix(
            Saw(100, Seconds).Add(Square(200.6f, Seconds), 0, 0.5f).BandPass(900, 0.6f).Gain(Sway(17, Seconds, 0.5f, 1)),
            Crackle(140, Seconds).BandPass(3000, 1.4f).Gain(2.2f),
            Noise(Seconds).BandPass(2400, 1.2f).Gain(Sway(40, Seconds, 0, 0.5f))).Drive(1.5f);
    }
}
