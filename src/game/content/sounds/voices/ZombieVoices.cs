using Grimsquad.Combat;
using Grimsquad.Presentation;
using static Grimsquad.Core.EnemyIds;

namespace Grimsquad.Content.Sounds;

/// <summary>The voices of the horde, by kind.</summary>
public static class ZombieVoices
{
    //                                                 pitch  size  rough  breath
    private static readonly ZombieVoice
        Townsman = new("Townsman",       88, 1.02f, 0.45f, 0.22f),
        Runner = new("Runner",          150, 0.93f, 0.75f, 0.55f),
        Housewife = new("Housewife",    172, 0.86f, 0.5f, 0.2f),
        Anarchist = new("Anarchist",    116, 0.98f, 0.7f, 0.35f),
        Punk = new("Punk",              128, 0.95f, 0.9f, 0.3f),
        Firefighter = new("Firefighter", 76, 1.06f, 0.4f, 0.5f) { isMasked = true },
        Bomber = new("Bomber",           70, 1.1f, 0.6f, 0.3f) { wetness = 0.25f },
        Footballer = new("Footballer",   56, 1.2f, 0.65f, 0.2f),
        Toxic = new("Toxic",             82, 1.08f, 0.4f, 0.4f) { wetness = 0.8f };

    private static readonly AudioClip[]
        Flesh = Variants.Make("Bullet in flesh", 8, -25, Hits.Flesh),
        Blunt = Variants.Make("Blow on flesh", 5, -21, Hits.Blunt),
        Swing = Variants.Make("Claw", 4, -34, () => Gear.Whoosh(0.22f));

    internal static IEnumerable<AudioClip> Clips =>
    [
        .. ((ZombieVoice[])[Townsman, Runner, Housewife, Anarchist, Punk, Firefighter, Bomber, Footballer, Toxic])
            .SelectMany(static voice => (AudioClip[])[.. voice.groans, .. voice.snarls, .. voice.risings, .. voice.grunts]),
        .. Flesh, .. Blunt, .. Swing,
    ];

    /// <summary>Gives one of the dead its voice.</summary>
    public static ZombieAudioHandler Give(SceneObject zombie, EnemyIds kind)
    {
        var voice = Of(kind);
        var mouth = zombie.Add<AudioSource>(source => (source.group, source.isSpatial) = (Groups.Horde, true));
        var body = zombie.Add<AudioSource>(source => (source.group, source.isSpatial) = (Groups.Small, true));
        return zombie.Add<ZombieAudioHandler>(handler =>
        {
            handler.Idle = Variants.On(mouth, voice.groans, 0.5f);
            handler.Attack = Variants.On(mouth, voice.snarls, 0.5f);
            handler.Spawn = Variants.On(mouth, voice.risings, 0.8f);
            handler.BulletHitAddon = Variants.On(mouth, voice.grunts, 0.8f);
            handler.BulletHit = Variants.On(body, Flesh, 0.8f);
            handler.MeleeHit = Variants.On(body, Blunt, 0.9f);
            handler.MeleeSwing = Variants.On(body, Swing, 0.7f);
        });
    }

    /// <summary>Groans from streets further off, so that no street is ever quite silent.</summary>
    public static void AddDistant(SceneObject city)
    {
        var distance = city.Add<AudioSource>(static source => (source.group, source.isSpatial) = (Groups.Horde, true));
        city.Add<FollowPlayer>();
        city.Add<Disable3dAudioPositioningOnEndOfMission>();
        var groans = Variants.On(distance, Townsman.groans, 0.05f, 0.2f);
        groans.MaxVolumeRange = 0.14f;
        city.Add<PlayRandomSoundOnEnable>(far => (far.AudioSourceAndClipsToPlayOnEnable, far.StartDelay, far.Loop, far.LoopDelayMin, far.LoopDelayMax) = (groans, 8, true, 7, 22));
    }

    private static ZombieVoice Of(EnemyIds kind) => kind switch
    {
        ENEMY_ZOMBIE_RUNNER or ENEMY_ZOMBIE_RUNNER_2 => Runner,
        ENEMY_ZOMBIE_HOUSEWIFE or ENEMY_ZOMBIE_HOUSEWIFE_2 => Housewife,
        ENEMY_ZOMBIE_ANARCHIST or ENEMY_ZOMBIE_ANARCHIST_2 => Anarchist,
        ENEMY_ZOMBIE_PUNK or ENEMY_ZOMBIE_PUNK_2 or ENEMY_ZOMBIE_CHINESE => Punk,
        ENEMY_ZOMBIE_FIREFIGHTER or ENEMY_ZOMBIE_FIREFIGHTER_2 => Firefighter,
        ENEMY_ZOMBIE_BOMBER or ENEMY_ZOMBIE_BOMBER_2 => Bomber,
        ENEMY_ZOMBIE_FOOTBALLER or ENEMY_ZOMBIE_FOOTBALLER_2 => Footballer,
        ENEMY_ZOMBIE_TOXIC or ENEMY_ZOMBIE_TOXIC_2 => Toxic,
        _ => Townsman,
    };
}
