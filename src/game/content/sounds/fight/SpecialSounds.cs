/*
 * Makes the clips of special enemies and their hazards, and attaches them to scene objects. The
 * static fields pair each clip with a recipe for its wave, and the Make methods at the end hold
 * the longer recipes. The public methods go through Source, which asks ClipMaker for the clip and
 * then adds a spatial AudioSource to the object. Cries take a detour through Voice, which picks a
 * variant and a pitch. Burst, Blaze and Smoulder hand their sources to an InitAndLoopAudioHandler,
 * which pairs an opening sound with a loop or has the loop alone.
 */
using Grimsquad.Presentation;
using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>The sounds of special enemies. Each has its own warning, so that players know by ear which attack comes.</summary>
internal static class SpecialSounds
{
    /// <summary>
    /// Several variants of each cry, made by calling the same recipe again with new random draws.
    /// Voice goes by the length of the array, so the counts can change here alone.
    /// </summary>
    private static readonly AudioClip[]
        Bellows = Variants.Make("Bellow", 3, -17, MakeBellow),
        Screams = Variants.Make("Scream", 4, -17, MakeScream),
        Yelps = Variants.Make("Yelp", 4, -16, MakeYelp);

    /// <summary>
    /// Each clip gets a delegate that makes its wave, not the wave itself. Those that end in Loop
    /// are meant to repeat, and the number given there is the overlap of end and start.
    /// </summary>
    private static readonly AudioClip
        Hooves = new("Stampede", static () => MakeStampede().Trim().At(-17)),
        Whirl = new("Whirlwind", static () => MakeWind().At(-21).Loop(0.3f)),
        Splash = new("Poison bursts", static () => Mix(HitSounds.Burst(1.4f), HitSounds.Acid().After(0.05f)).Trim().At(-19)),
        Bottle = new("Bottle bursts", static () => Mix(HitSounds.Glass(), GearSounds.FlameStart().After(0.04f)).Trim().At(-20)),
        Fire = new("Blaze", static () => GearSounds.Flame().At(-29).Loop(0.4f)),
        Fumes = new("Poison seethes", static () => HitSounds.Squelch(2.2f, 260, 900, 18).At(-34).Loop(0.3f));

    /// <summary>
    /// A clip added to the fields above must be listed here too, or whoever reads this list won't
    /// know of it.
    /// </summary>
    internal static IEnumerable<AudioClip> Clips => [.. Bellows, .. Screams, .. Yelps, Hooves, Whirl, Splash, Fumes, Bottle, Fire];

    public static AudioSource Bellow(SceneObject enemy) => Voice(enemy, Bellows);

    public static AudioSource Scream(SceneObject enemy) => Voice(enemy, Screams);

    public static AudioSource Yelp(SceneObject enemy) => Voice(enemy, Yelps);

    /// <summary>
    /// The source is added right away, but sounds only when the returned action is called. Calling
    /// that action again replays the same source.
    /// </summary>
    public static Action Stampede(SceneObject enemy) => Source(enemy, SoundGroups.Threats, Hooves).Play;

    /// <summary>
    /// Returns the looping source without calling Play on it, so starting and stopping are up to
    /// the caller.
    /// </summary>
    public static AudioSource Wind(SceneObject enemy)
    {
        var source = Source(enemy, SoundGroups.Fight, Whirl);
        source.loop = true;
        return source;
    }

    /// <summary>
    /// Two sources on one object, as the splash plays once in the Fight group while the fumes loop
    /// in the Small group. AutoEnable is off and the handler is returned, so the caller decides
    /// when it begins.
    /// </summary>
    public static InitAndLoopAudioHandler Burst(SceneObject cloud) => cloud.Add<InitAndLoopAudioHandler>(sounds =>
    {
        sounds.AutoEnable = false;
        sounds.InitAudioSourceAndClips = new() { AudioSourceRef = Source(cloud, SoundGroups.Fight, Splash), AudioClipsRef = [Splash] };
        sounds.LoopAudioSourceAndClips = new() { AudioSourceRef = Source(cloud, SoundGroups.Small, Fumes), AudioClipsRef = [Fumes] };
    });

    /// <summary>A bottle bursts, and its petrol burns for so many seconds.</summary>
    public static void Blaze(SceneObject fire, float seconds) => fire.Add<InitAndLoopAudioHandler>(sounds =>
    {
        sounds.InitAudioSourceAndClips = new()
        {
            AudioSourceRef = Source(fire, SoundGroups.Fight, Bottle), AudioClipsRef = [Bottle], MinPitchRange = 0.94f,
            MaxPitchRange = 1.06f,
        };
        sounds.LoopAudioSourceAndClips = new() { AudioSourceRef = Source(fire, SoundGroups.Small, Fire), AudioClipsRef = [Fire] };
        (sounds.LoopFadeIn, sounds.LoopFadeInTime) = (true, 0.3f);
        sounds.LoopFadeOut = true;
        // The burning time is the delay before the fade, so the 0.8 seconds of fading come on top:
        // 5 seconds of fire are followed by a fade up to 5.8.
        sounds.LoopFadeOutDelay = seconds;
        sounds.LoopFadeOutTime = 0.8f;
    });

    /// <summary>The flames on a burning enemy.</summary>
    public static void Smoulder(SceneObject fire) => fire.Add<InitAndLoopAudioHandler>(sounds =>
        sounds.LoopAudioSourceAndClips = new()
        {
            AudioSourceRef = Source(fire, SoundGroups.Small, Fire), AudioClipsRef = [Fire], MinPitchRange = 1.2f, MaxPitchRange = 1.3f,
        });

    /// <summary>Each enemy has a voice of its own, so that the same warning doesn't sound alike all evening.</summary>
    private static AudioSource Voice(SceneObject enemy, AudioClip[] voices)
    {
        // The draw must leave out its upper end, or the index could run past the last voice.
        // Variant and pitch are chosen once here and stay with the source.
        var source = Source(enemy, SoundGroups.Threats, voices[Chance.Sparkle.Range(0, voices.Length)]);
        source.pitch = Chance.Sparkle.Range(0.94f, 1.06f);
        return source;
    }

    /// <summary>
    /// Each call adds another AudioSource to the owner. Callers should keep the result and not ask
    /// again for every sound.
    /// </summary>
    private static AudioSource Source(SceneObject owner, AudioGroup group, AudioClip clip)
    {
        // The clip is requested before any source refers to it.
        ClipMaker.Ask(clip);
        return owner.Add<AudioSource>(source =>
        {
            source.group = group;
            source.clip = clip;
            source.isSpatial = true;
        });
    }

    /// <summary>A bull in a helmet.</summary>
    private static Wave MakeBellow()
    {
        var chest = new Throat { size = 1.35f, roughness = 0.9f, breath = 0.4f };
        float high = Vary(138f, 165f);
        // The random times can't overtake each other: the second point comes at 0.25 seconds at
        // the latest, the third at 0.45 at the earliest. Keep them in order when changing the
        // ranges.
        var tune = Course.Through((0, 70), (Vary(0.15f, 0.25f), 128), (Vary(0.45f, 0.55f), high), (0.8f, 92));
        return Mix(
            chest.Voice(0.8f, tune, (0, Vowel.Uh), (0.3f, Vowel.Oh), (0.8f, Vowel.Oo)).FadeIn(0.04f).FadeOut(0.25f),
            Noise(0.5f).BandPass(900, 0.8f).FadeIn(0.2f).FadeOut(0.2f).Gain(0.15f)).Drive(2.2f).Room(0.6f, 0.12f);
    }

    private static Wave MakeStampede()
    {
        var run = new Wave(1.3f);
        // The gallop speeds up: pauses shrink by a tenth from 0.17 seconds until they reach the
        // floor of 0.09. That gives ten hooves, the last near 1.07 seconds, so its 0.2 second
        // thump still ends within the 1.3 seconds of the wave.
        for (float at = 0, pause = 0.17f; at < 1.1f; at += pause, pause = MathF.Max(0.09f, pause * 0.9f))
        {
            // The grit under each hoof is all that small speakers can play.
            var grit = Noise(0.1f).BandPass(Vary(450f, 750f), 0.8f).Strike(0.002f, 0.025f).Drive(2);
            run.Add(GunSounds.Thump(0.2f, Vary(105f, 135f), 46, 0.04f).Add(grit, 0, 1.4f), at, 0.7f);
        }
        return run.Room(0.4f, 0.1f);
    }

    /// <summary>
    /// The 0.3 in the length must equal the overlap given to Loop for Whirl, or the beat would
    /// stumble where the loop closes. Both bands share one beat, so they swell together.
    /// </summary>
    private static Wave MakeWind()
    {
        const float Seconds = 0.3f + 7 / 4.8f; // Whole beats, after the overlap of the loop is gone
        return Mix(
            Noise(Seconds).BandPass(620, 1.1f).Gain(Beat(4.8f, Seconds, 0.15f, 1.2f)).Gain(1.5f),
            Noise(Seconds).BandPass(1700, 1.6f).Gain(Beat(4.8f, Seconds, 0, 0.9f)).Gain(0.7f));
    }

    /// <summary>Two hoarse cries, the second higher.</summary>
    private static Wave MakeYelp()
    {
        var throat = new Throat { size = 0.9f, roughness = 0.85f, breath = 0.4f };
        var cries = new Wave(0.75f);
        float low = Vary(270f, 320f), high = Vary(360f, 430f);
        // The first cry ends at 0.2 seconds, before the second can start. The second ends at 0.72
        // at the latest, within the wave. The pitch ranges don't meet, so the second is higher
        // whatever is drawn.
        foreach (var (at, pitch, seconds) in ((float, float, float)[])[(0, low, 0.2f), (Vary(0.21f, 0.27f), high, 0.45f)])
        {
            // The voice leaps early and then sags: a cry at 300 Hz peaks at 510 after a third of
            // its time and ends at 270.
            var tune = Course.Through((0, pitch), (seconds * 0.35f, pitch * 1.7f), (seconds, pitch * 0.9f));
            cries.Add(throat.Voice(seconds, tune, (0, Vowel.Eh), (seconds, Vowel.Ah)).FadeIn(0.02f).FadeOut(seconds * 0.4f), at);
        }
        return cries.Drive(1.8f).Room(0.8f, 0.15f);
    }

    private static Wave MakeScream()
    {
        var throat = new Throat { size = 0.8f, roughness = 0.55f, breath = 0.3f };
        float high = Vary(900f, 1050f);
        // Both middle points hang on the same draw, so the scream still climbs between them: with
        // high at 1000 it goes from 420 to 890, 1000 and back to 600.
        var tune = Course.Through((0, 420), (Vary(0.12f, 0.24f), high * 0.89f), (Vary(0.7f, 1f), high), (1.3f, 600));
        return throat.Voice(1.3f, tune, (0, Vowel.Eh), (0.3f, Vowel.Ah), (1.3f, Vowel.Eh))
            .FadeIn(0.05f).FadeOut(0.35f).Drive(1.6f).Room(1, 0.18f);
    }
}
