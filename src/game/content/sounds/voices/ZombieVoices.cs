/*
 * Gathers the clips of zombies and attaches them to objects of the scene. Give equips a single
 * zombie from its own voice and from hit and throw sounds that all zombies share. AddDistant and
 * AddMurmur give a whole city or level its background, the latter with a stereo loop that
 * MakeMurmur mixes from many fresh groans.
 */
using Grimsquad.Combat;
using Grimsquad.Presentation;
using static Grimsquad.Platform.Synthesiser;

namespace Grimsquad.Content.Sounds;

/// <summary>What zombies sound like: each by its own voice, and crowds.</summary>
public static class ZombieVoices
{
    /// <summary>
    /// Distinct yields a voice once even if several kinds share it. The query runs anew each time
    /// it is walked through.
    /// </summary>
    private static IEnumerable<ZombieVoice> all => Bestiary.All.Select(static kind => kind.voice).Distinct();

    private static readonly AudioClip[]
        Flesh = Variants.Make("Bullet in flesh", 8, -25, HitSounds.Flesh),
        Blunt = Variants.Make("Blow on flesh", 5, -21, HitSounds.Blunt),
        Swing = Variants.Make("Claw", 4, -34, () => GearSounds.Whoosh(0.22f)),
        Knife = Variants.Make("Thrown knife", 4, -29, GearSounds.SpinningKnife),
        Brick = Variants.Make("Thrown brick", 4, -28, GearSounds.HeavyThrow);

    private static readonly AudioClip Crowd = new("Murmur of many", MakeMurmur);

    /// <summary>
    /// Reading this also reads the four sets of each voice, which makes those not yet made. A new
    /// shared set has to be added here by hand to be listed.
    /// </summary>
    internal static IEnumerable<AudioClip> Clips =>
    [
        .. all.SelectMany(static voice => (AudioClip[])[.. voice.groans, .. voice.snarls, .. voice.risings, .. voice.grunts]),
        .. Flesh, .. Blunt, .. Swing, .. Knife, .. Brick, Crowd,
    ];

    /// <summary>Gives a zombie its voice, and the sounds of hits on it.</summary>
    internal static ZombieAudioHandler Give(SceneObject zombie, ZombieVoice voice)
    {
        // Voice and body get a source each, in different sound groups. A bullet's hit uses both:
        // flesh from the body, a grunt from the mouth.
        var mouth = zombie.Add<AudioSource>(source => (source.group, source.isSpatial) = (SoundGroups.Horde, true));
        var body = zombie.Add<AudioSource>(source => (source.group, source.isSpatial) = (SoundGroups.Small, true));
        return zombie.Add<ZombieAudioHandler>(handler =>
        {
            handler.Idle = Variants.On(mouth, voice.groans, 0.5f);
            handler.Attack = Variants.On(mouth, voice.snarls, 0.5f);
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
        var distance = city.Add<AudioSource>(static source => (source.group, source.isSpatial) = (SoundGroups.Horde, true));
        city.Add<FollowPlayer>();
        city.Add<Disable3dAudioPositioningOnEndOfMission>();
        var groans = Variants.On(distance, Townspeople.Voice.groans, 0.05f, 0.2f);
        groans.MaxVolumeRange = 0.14f;
        city.Add<PlayRandomSoundOnEnable>(far =>
        {
            far.AudioSourceAndClipsToPlayOnEnable = groans;
            far.StartDelay = 8;
            far.Loop = true;
            far.LoopDelayMin = 7;
            far.LoopDelayMax = 22;
        });
    }

    /// <summary>The murmur of the crowd around the player, under the single voices.</summary>
    public static void AddMurmur(SceneObject level)
    {
        ClipMaker.Ask(Crowd);
        var source = level.Add<AudioSource>(static source =>
        {
            source.group = SoundGroups.Horde;
            source.clip = Crowd;
            source.loop = true;
            // Starts silent; HordeMurmur gets the source below and can change its volume.
            source.volume = 0;
        });
        level.Add<HordeMurmur>(murmur => murmur.source = source);
    }

    /// <summary>Groans of all clear voices from all sides, through each other, without beginning or end.</summary>
    private static Wave[] MakeMurmur()
    {
        // Groans last 1.3 s on average, so 48 of them spread over 9 s make about seven sound at
        // once.
        const int Throats = 48;
        const float Seconds = 9;
        // At least one voice must pass this filter, or the remainder by clear.Length below divides
        // by zero.
        ZombieVoice[] clear = [.. all.Where(static voice => !voice.isMasked && voice.wetness < 0.5f)];
        Wave[] ears = [new(Seconds), new(Seconds)];
        for (int i = 0; i < Throats; i++)
        {
            // Calls the recipe instead of reading the kept groans, so that each throat gets a wave
            // of its own. The voices take turns: with ten clear ones, the first eight groan five
            // times and the others four.
            var groan = clear[i % clear.Length].Groan().Gain(Vary(0.25f, 1f));
            // The shares of the two ears add up to 1. A side of 0.15 gives 0.85 to the first ear
            // and 0.15 to the second, so no groan is heard in one ear alone.
            float at = Vary(0f, Seconds), side = Vary(0.15f, 0.85f);
            ears[0].Add(groan, at, 1 - side);
            ears[1].Add(groan, at, side);
        }
        // Fold follows Room, so that the echoes are folded into the loop together with the groans.
        return [.. ears.Select(static ear => ear.LowPass(2400).Room(1.2f, 0.25f).Fold(Seconds).At(-20))];
    }
}
