using Grimsquad.Combat;
using Grimsquad.Presentation;
using static Grimsquad.Core.EnemyIds;
using static Grimsquad.Platform.Synthesiser;

namespace Grimsquad.Content.Sounds;

/// <summary>The voices of the dead by kind, and those of crowds.</summary>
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
        Swing = Variants.Make("Claw", 4, -34, () => Gear.Whoosh(0.22f)),
        Knife = Variants.Make("Thrown knife", 4, -29, Gear.SpinningKnife),
        Brick = Variants.Make("Thrown brick", 4, -28, Gear.HeavyThrow);

    private static readonly AudioClip
        Chorus = new("Howl of many", static () => MakeHowl().Trim().At(-20)),
        Crowd = new("Murmur of many", MakeMurmur);

    internal static IEnumerable<AudioClip> Clips =>
    [
        .. ((ZombieVoice[])[Townsman, Runner, Housewife, Anarchist, Punk, Firefighter, Bomber, Footballer, Toxic])
            .SelectMany(static voice => (AudioClip[])[.. voice.groans, .. voice.snarls, .. voice.risings, .. voice.grunts]),
        .. Flesh, .. Blunt, .. Swing, .. Knife, .. Brick, Chorus, Crowd,
    ];

    /// <summary>Gives a zombie its voice, and the sounds of hits on it.</summary>
    public static ZombieAudioHandler Give(SceneObject zombie, EnemyIds kind)
    {
        var voice = Of(kind);
        var mouth = zombie.Add<AudioSource>(source => (source.group, source.isSpatial) = (Groups.Horde, true));
        var body = zombie.Add<AudioSource>(source => (source.group, source.isSpatial) = (Groups.Small, true));
        return zombie.Add<ZombieAudioHandler>(handler =>
        {
            handler.Idle = Variants.On(mouth, voice.groans, 0.5f);
            handler.Attack = Variants.On(mouth, voice.snarls, SWRVE.GetResourceAttribute("Voices", "SoftestSnarl", 1f));
            handler.Spawn = Variants.On(mouth, voice.risings, 0.8f);
            handler.BulletHitAddon = Variants.On(mouth, voice.grunts, 0.8f);
            handler.BulletHit = Variants.On(body, Flesh, 0.8f);
            handler.MeleeHit = Variants.On(body, Blunt, 0.9f);
            handler.MeleeSwing = Variants.On(body, Swing, 0.7f);
            handler.KnifeThrow = Variants.On(body, Knife, 0.8f);
            handler.BrickThrow = Variants.On(body, Brick, 0.8f);
        });
    }

    /// <summary>Adds groans from distant streets, so that the city is never silent.</summary>
    public static void AddDistant(SceneObject city)
    {
        var distance = city.Add<AudioSource>(static source => (source.group, source.isSpatial) = (Groups.Horde, true));
        city.Add<FollowPlayer>();
        city.Add<Disable3dAudioPositioningOnEndOfMission>();
        var groans = Variants.On(distance, Townsman.groans, 0.05f, 0.2f);
        groans.MaxVolumeRange = 0.14f;
        city.Add<PlayRandomSoundOnEnable>(far =>
            (far.AudioSourceAndClipsToPlayOnEnable, far.StartDelay, far.Loop, far.LoopDelayMin, far.LoopDelayMax) = (groans, 8, true, 7, 22));
    }

    /// <summary>The murmur of the crowd around the player, under the single voices.</summary>
    public static void AddMurmur(SceneObject level)
    {
        ClipMaker.Ask(Crowd);
        var source = level.Add<AudioSource>(static source =>
            (source.group, source.clip, source.loop, source.volume) = (Groups.Horde, Crowd, true, 0));
        level.Add<HordeMurmur>(murmur => murmur.source = source);
    }

    /// <summary>The howl of many that announces more enemies.</summary>
    public static AudioSource Howl(SceneObject level)
    {
        ClipMaker.Ask(Chorus);
        return level.Add<AudioSource>(static source => (source.group, source.clip) = (Groups.Horde, Chorus));
    }

    private static Wave MakeHowl()
    {
        const int Throats = 9;
        const float Seconds = 2.2f;
        var streets = new Wave(Seconds + 1.4f);
        for (int i = 0; i < Throats; i++)
        {
            var throat = new Throat { size = Vary(0.85f, 1.2f), roughness = Vary(0.3f, 0.7f), breath = 0.3f };
            float low = Vary(80f, 170f), high = low * Vary(1.9f, 2.5f);
            var tune = Course.Through((0, low), (Seconds * Vary(0.3f, 0.5f), high), (Seconds * 0.75f, high * 0.95f), (Seconds, low * 1.2f));
            var voice = throat.Voice(Seconds, tune, (0, Vowel.Uh), (Seconds * 0.4f, Vowel.Oh), (Seconds, Vowel.Oo)).FadeIn(0.5f).FadeOut(0.9f);
            streets.Add(voice, i * Vary(0.08f, 0.15f), 1 / MathF.Max(voice.peak, 1e-3f));
        }
        return streets.LowPass(1900).Room(1.6f, 0.35f);
    }

    /// <summary>Groans of all kinds from all sides, through each other, without beginning or end.</summary>
    private static Wave[] MakeMurmur()
    {
        const int Throats = 48;
        const float Seconds = 9;
        ZombieVoice[] kinds = [Townsman, Runner, Housewife, Anarchist, Punk, Bomber, Footballer];
        Wave[] ears = [new(Seconds), new(Seconds)];
        for (int i = 0; i < Throats; i++)
        {
            var groan = kinds[i % kinds.Length].Groan().Gain(Vary(0.25f, 1f));
            float at = Vary(0f, Seconds), side = Vary(0.15f, 0.85f);
            ears[0].Add(groan, at, 1 - side);
            ears[1].Add(groan, at, side);
        }
        return [.. ears.Select(static ear => ear.LowPass(2400).Room(1.2f, 0.25f).Fold(Seconds).At(-20))];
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
