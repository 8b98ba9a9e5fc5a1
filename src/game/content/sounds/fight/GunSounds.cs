using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>
/// Guns in a street: the crack of the muzzle, the blast of powder gas, a low thump, the steel of the action, and echoes from houses.
/// Guns that fire fast have little echo, as it would pile up to a hiss.
/// </summary>
internal static class GunSounds
{
    public static Wave Rifle() => InStreet(0.16f, Mix(
        Crack(0.005f, 1500).Gain(0.4f),
        Blow(0.3f, 4200, 600, 0.03f),
        Thump(0.2f, 230, 82, 0.03f).Gain(0.5f),
        Action(2300, 0.04f).Gain(0.05f)));

    /// <summary>Heavier and duller than the rifle, with a clatter. It fires fourteen times a second.</summary>
    public static Wave MachineGun() => InStreet(0.1f, Mix(
        Crack(0.003f, 1100).Gain(0.4f),
        Blow(0.22f, 3600, 420, 0.025f),
        Thump(0.16f, 175, 72, 0.026f).Gain(0.5f),
        Action(1500, 0.03f).Gain(0.1f)));

    public static Wave Shotgun() => InStreet(0.3f, Mix(
        Crack(0.009f, 900).Gain(0.5f),
        Blow(0.5f, 4600, 340, 0.06f),
        Thump(0.4f, 165, 52, 0.07f).Gain(0.6f)));

    /// <summary>A hollow tube with hardly a bang.</summary>
    public static Wave GrenadeLauncher() => InStreet(0.22f, Mix(
        Blow(0.3f, 2200, 380, 0.04f).Gain(0.6f),
        Thump(0.4f, 260, 84, 0.06f).Gain(0.7f),
        Noise(0.3f).BandPass(Vary(310f, 350f), 9).Strike(0.002f, 0.05f).Gain(3),
        Action(1200, 0.09f).Gain(0.08f)));

    /// <summary>Small, quick and electric, so that nobody takes it for the leader's gun.</summary>
    public static Wave Turret() => InStreet(0.1f, Mix(
        Crack(0.003f, 2000).Gain(0.5f),
        Blow(0.14f, 4200, 900, 0.014f).Gain(0.8f),
        Square(Course.Slide(Vary(880f, 940f), 210, 0.02f), 0.12f, 0.3f).LowPass(2600).Strike(0.001f, 0.022f).Gain(0.35f),
        Thump(0.12f, 260, 105, 0.022f).Gain(0.4f)));

    /// <summary>A puff of air and packed snow, with the ring of a toy bell.</summary>
    public static Wave SnowGun() => InStreet(0.1f, Mix(
        Noise(0.25f).BandPass(Course.Slide(1500, 420, 0.05f), 0.9f).Strike(0.004f, 0.045f).Gain(1.4f),
        Thump(0.2f, 210, 96, 0.035f).Gain(0.5f),
        Ring(0.3f, (2093, 0.5f, 0.05f), (5274, 0.25f, 0.03f)).Gain(0.09f)));

    /// <summary>A rocket that leaves with a whistle.</summary>
    public static Wave FireworkLaunch()
    {
        float top = Vary(1500f, 2100f);
        return InStreet(0.2f, Mix(
            Thump(0.2f, 230, 90, 0.04f).Gain(0.5f),
            Noise(0.55f).BandPass(Course.Slide(900, 3000, 0.25f), 0.8f).Strike(0.03f, 0.13f).Gain(0.8f),
            Sine(Course.Through((0, top * 0.55f), (0.45f, top)), 0.5f, Noise(0.5f).LowPass(300).Gain(0.25f))
                .Strike(0.06f, 0.14f).Gain(0.22f)));
    }

    public static Wave Crack(float seconds, float from) =>
        Noise(0.06f).HighPass(from).LowPass(9000).Strike(0.0003f, seconds * Vary(0.85f, 1.15f));

    /// <summary>Powder gas: a burst that dulls at once.</summary>
    public static Wave Blow(float seconds, float bright, float dull, float decay)
    {
        float luck = Vary(0.88f, 1.12f);
        return Noise(seconds).LowPass(Course.Slide(bright * luck, dull * luck, decay * 1.4f), 0.9f)
            .HighPass(90).Strike(0.0004f, decay).Drive(3.2f);
    }

    public static Wave Thump(float seconds, float from, float to, float decay)
    {
        float luck = Vary(0.94f, 1.06f);
        return Sine(Course.Slide(from * luck, to * luck, decay * 0.5f), seconds).Strike(0.0008f, decay).Drive(1.8f);
    }

    /// <summary>The bolt: a few bars of steel, struck after the shot.</summary>
    private static Wave Action(float pitch, float after)
    {
        pitch *= Vary(0.93f, 1.07f);
        return Ring(0.1f, (pitch, 1, 0.012f), (pitch * 1.71f, 0.8f, 0.009f), (pitch * 2.43f, 0.5f, 0.006f)).After(after * Vary(0.9f, 1.1f));
    }

    private static Wave InStreet(float share, Wave shot) => shot.Drive(1.3f)
        .Echoes((Vary(0.07f, 0.085f), share * 0.5f, 1500), (Vary(0.13f, 0.15f), share * 0.3f, 1000))
        .Room(0.7f, share * 0.35f, 1.6f, 1800);
}
