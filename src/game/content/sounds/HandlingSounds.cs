using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>
/// How a kind of gun sounds in the hands: when it is taken up, for each segment that is refilled, and when it is ready again.
/// </summary>
internal sealed record HandlingSounds(SoundIds taken, AudioClip[] segmentIn, AudioClip[] ready)
{
    public static readonly HandlingSounds
        Magazine = Make("Magazine", SoundIds.SOUND_WEAPON_READY, MovementSounds.SegmentIn, MovementSounds.Ready),
        Belt = Make("Belt", SoundIds.SOUND_BELT_READY, BeltIn, BeltReady),
        Shells = Make("Shells", SoundIds.SOUND_SHELLS_READY, MovementSounds.Shell, MovementSounds.Pump),
        Fuel = Make("Fuel", SoundIds.SOUND_FUEL_READY, FuelIn, FuelReady),
        Grenades = Make("Grenades", SoundIds.SOUND_GRENADES_READY, GrenadeIn, GrenadesReady),
        Current = Make("Coil", SoundIds.SOUND_COIL_READY, CoilIn, CoilReady),
        Snow = Make("Snow", SoundIds.SOUND_SNOW_READY, MovementSounds.SnowStep, SnowReady),
        Rockets = Make("Rockets", SoundIds.SOUND_ROCKETS_READY, RocketIn, RocketsReady);

    public static IEnumerable<AudioClip> Clips =>
        new[] { Magazine, Belt, Shells, Fuel, Grenades, Current, Snow, Rockets }.SelectMany(static gun => gun.segmentIn.Concat(gun.ready));

    private static HandlingSounds Make(string name, SoundIds taken, Func<Wave> segmentIn, Func<Wave> ready) =>
        new(taken, Variants.Make($"{name} in", 5, -31, segmentIn), Variants.Make($"{name} ready", 3, -26, ready));

    /// <summary>Cartridges rattle into a heavy gun.</summary>
    private static Wave BeltIn() => Mix(
        Crackle(90, 0.15f).BandPass(Vary(1500f, 1900f), 1.8f).FadeIn(0.02f).FadeOut(0.03f).Gain(1.5f),
        GearSounds.Clank(820).Cut(0.08f).Gain(0.6f).After(0.11f));

    /// <summary>The lid of a heavy gun falls shut.</summary>
    public static Wave BeltReady() => Mix(BeltIn(), GearSounds.Clank(420).Cut(0.25f).After(0.2f));

    /// <summary>A tank is screwed on, and gas flows.</summary>
    private static Wave FuelIn() => Mix(
        Ring(0.2f, (Vary(390f, 450f), 1, 0.04f), (Vary(1050f, 1200f), 0.4f, 0.02f)),
        Noise(0.18f).BandPass(2100, 1.2f).FadeIn(0.03f).FadeOut(0.09f).Gain(0.35f).After(0.05f));

    public static Wave FuelReady() => Mix(FuelIn(), GearSounds.FlameStart().Cut(0.4f).Gain(0.5f).After(0.2f));

    /// <summary>A grenade drops into a hollow tube.</summary>
    private static Wave GrenadeIn() => Mix(
        Noise(0.2f).BandPass(Vary(300f, 360f), 9).Strike(0.002f, 0.04f).Gain(3),
        GunSounds.Thump(0.12f, 210, 110, 0.02f).Gain(0.6f));

    public static Wave GrenadesReady() => Mix(GrenadeIn(), GearSounds.Clank(560).Cut(0.2f).Gain(0.8f).After(0.17f));

    /// <summary>A coil takes up a charge.</summary>
    private static Wave CoilIn() => Charge(0.16f, Vary(560f, 680f));

    public static Wave CoilReady() => Mix(CoilIn(), Charge(0.35f, 980).After(0.14f));

    private static Wave Charge(float seconds, float to) => Mix(
        Saw(Course.Through((0, to * 0.3f), (seconds, to)), seconds).BandPass(1300, 0.9f),
        Crackle(120, seconds).BandPass(2800, 1.4f)).FadeIn(0.02f).FadeOut(0.04f);

    /// <summary>Packed snow, and the ring of a toy bell.</summary>
    public static Wave SnowReady() =>
        Mix(MovementSounds.SnowStep(), Ring(0.4f, (2093, 1, 0.09f), (5274, 0.3f, 0.04f)).Gain(0.3f).After(0.12f));

    /// <summary>A cardboard tube slides into place.</summary>
    private static Wave RocketIn() => Mix(
        Noise(0.12f).BandPass(Course.Through((0, 700), (0.12f, Vary(1200f, 1500f))), 1.4f).FadeIn(0.03f).FadeOut(0.03f),
        GunSounds.Thump(0.08f, 190, 120, 0.014f).Gain(0.8f).After(0.1f));

    public static Wave RocketsReady() =>
        Mix(RocketIn(), Crackle(260, 0.3f).BandPass(2400, 1.2f).FadeIn(0.02f).FadeOut(0.15f).Gain(0.8f).After(0.16f));
}
