using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Sounds;

/// <summary>The steps, the gun and the pain of somebody of the squad.</summary>
public static class SquadSounds
{
    private static readonly AudioClip[]
        Steps = Clips.Make("Step", 10, -37, Handling.Step),
        SnowSteps = Clips.Make("Step in snow", 8, -36, Handling.SnowStep),
        SegmentIn = Clips.Make("Magazine", 5, -33, Handling.SegmentIn),
        Ready = Clips.Make("Gun ready", 3, -30, Handling.Ready),
        Hurt = Clips.Make("Hurt", 6, -22, Speech.Hurt);

    private static readonly AudioClip Barrels = Clips.Make("Barrels", 1, -28, Handling.Barrels)[0], Current = Clips.Make("Current", 1, -22, Handling.Current)[0];

    internal static IEnumerable<AudioClip> All => [.. Steps, .. SnowSteps, .. SegmentIn, .. Ready, .. Hurt, Barrels, Current];

    public static void Give(SceneObject soldier)
    {
        var body = Source(soldier, Groups.Small);
        soldier.Add<PlayerMovementAudioHandler>(feet =>
        {
            feet.FootstepsAudioSourceAndClips = Sound(body, Steps);
            feet.FootstepsOnSnowAudioSourceAndClips = Sound(body, SnowSteps);
        });
        soldier.Add<WeaponAudioHandler>(gun =>
        {
            (gun.segmentIn, gun.ready) = (Sound(body, SegmentIn), Sound(body, Ready));
            (gun.hum, gun.barrels, gun.current) = (Source(soldier, Groups.Fight), Barrels, Current);
        });
        var pain = Sound(Source(soldier, Groups.Fight), Hurt);
        int last = -1;
        soldier.Get<HealthHandler>()!.MeleeHitSoundMethodToCall = () => pain.PlaySound(ref last);
    }

    private static AudioSource Source(SceneObject soldier, AudioGroup group) =>
        soldier.Add<AudioSource>(source => (source.group, source.isSpatial) = (group, true));

    private static AudioSourceAndClips Sound(AudioSource source, AudioClip[] clips) =>
        new() { AudioSourceRef = source, AudioClipsRef = clips, MinVolumeRange = 0.7f, MinPitchRange = 0.94f, MaxPitchRange = 1.06f };
}
