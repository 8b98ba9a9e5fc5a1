using static Grimsquad.Platform.Synthesiser;
using static Grimsquad.Platform.Wave;

namespace Grimsquad.Content.Sounds;

/// <summary>A squad member's cries of pain. A man's throat has the size 1 and the pitch 1.</summary>
internal sealed record SoldierVoice(string name, float size, float pitch)
{
    public static readonly SoldierVoice Man = new("Man", 1, 1), Woman = new("Woman", 0.86f, 1.65f);

    public AudioClip[] hurt => field ??= Variants.Make($"{name} hurt", 6, -19, Hurt);
    public AudioClip[] struck => field ??= Variants.Make($"{name} struck", 5, -18, Struck);

    /// <summary>The last cry, and the fall.</summary>
    public Wave Die()
    {
        var throat = new Throat { size = size, roughness = 0.45f, breath = 0.35f };
        float high = pitch * Vary(185f, 240f), turn = Vary(0.2f, 0.45f);
        var cry = throat.Voice(0.8f, Course.Through((0, high * 0.88f), (0.08f, high), (0.8f, pitch * 88)),
            (0, Vary(0, 2) == 0 ? Vowel.Ah : Vowel.Eh), (turn, Vowel.Uh), (0.8f, Vowel.Oo)).FadeIn(0.02f).FadeOut(0.5f);
        cry.Gain(1 / cry.peak).Drive(1.6f);
        return Mix(cry, GunSounds.Thump(0.9f, 110, 40, 0.2f).Gain(0.6f).After(0.5f), HitSounds.Blunt().Gain(0.4f).After(0.55f))
            .Room(1.1f, 0.16f);
    }

    /// <summary>Something hard or heavy hits, and a gasp follows.</summary>
    private Wave Struck() => Mix(
        HitSounds.Bone().Gain(0.5f),
        GunSounds.Thump(0.3f, Vary(130f, 160f), 52, 0.06f).Gain(0.5f),
        Hurt().After(0.03f));

    /// <summary>A blow, and a gasp, which is heard over the guns.</summary>
    private Wave Hurt()
    {
        float seconds = Vary(0.14f, 0.24f), high = pitch * Vary(150f, 200f);
        var throat = new Throat { size = size, roughness = 0.3f, breath = 0.4f };
        var gasp = throat.Voice(seconds, Course.Through((0, high), (seconds, high * 0.65f)), (0, Vary(0, 2) == 0 ? Vowel.Uh : Vowel.Ah),
            (seconds, Vowel.Oo)).FadeIn(0.01f).FadeOut(seconds * 0.6f);
        return Mix(gasp.Gain(1 / gasp.peak), HitSounds.Blunt().Gain(0.5f)).Room(0.4f, 0.06f);
    }
}
