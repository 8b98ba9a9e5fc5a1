using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Sounds;

/// <summary>The steps, the gun and the pain of somebody of the squad.</summary>
public static class SquadSounds
{
    private static readonly AudioClip[]
        Steps = Variants.Make("Step", 10, -40, SquadNoises.Step),
        SnowSteps = Variants.Make("Step in snow", 8, -38, SquadNoises.SnowStep),
        SegmentIn = Variants.Make("Magazine", 5, -33, SquadNoises.SegmentIn),
        Ready = Variants.Make("Gun ready", 3, -30, SquadNoises.Ready),
        Swings = Variants.Make("Swing", 5, -31, static () => Gear.Whoosh(0.26f)),
        Hurt = Variants.Make("Hurt", 6, -22, Speech.Hurt);

    private static readonly AudioClip
        Barrels = new("Barrels", static () => SquadNoises.Barrels().At(-28).Loop(0.3f)),
        Current = new("Current", static () => SquadNoises.Current().At(-27).Loop(0.3f));

    /// <summary>What a decoy plays to the dead.</summary>
    internal static readonly AudioClip Decoy = new("Decoy", static () => Gear.Taunt().At(-25).Loop(0.05f));

    internal static IEnumerable<AudioClip> Clips => [.. Steps, .. SnowSteps, .. SegmentIn, .. Ready, .. Swings, .. Hurt, Barrels, Current, Decoy];

    public static void Give(SceneObject soldier)
    {
        var body = Source(soldier, Groups.Small);
        soldier.Add<PlayerMovementAudioHandler>(feet =>
        {
            feet.FootstepsAudioSourceAndClips = Variants.On(body, Steps);
            feet.FootstepsOnSnowAudioSourceAndClips = Variants.On(body, SnowSteps);
        });
        soldier.Add<WeaponAudioHandler>(gun =>
        {
            (gun.segmentIn, gun.ready) = (Variants.On(body, SegmentIn), Variants.On(body, Ready));
            (gun.hum, gun.barrels, gun.current) = (Source(soldier, Groups.Fight), Barrels, Current);
        });
        soldier.Get<PlayerMeleeHandler>()?.MeleeWeaponSwingAudioSource = Variants.On(Source(soldier, Groups.Fight), Swings);
        var pain = Variants.On(Source(soldier, Groups.Fight), Hurt);
        int last = -1;
        soldier.Get<HealthHandler>()!.MeleeHitSoundMethodToCall = () => pain.PlaySound(ref last);
    }

    private static AudioSource Source(SceneObject soldier, AudioGroup group) =>
        soldier.Add<AudioSource>(source => (source.group, source.isSpatial) = (group, true));
}
