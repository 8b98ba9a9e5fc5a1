using Grimsquad.Presentation;
using static Grimsquad.Core.SoundIds;
using static Grimsquad.Platform.Synthesiser;

namespace Grimsquad.Content.Sounds;

/// <summary>All sounds that are played by name.</summary>
internal static class SoundTable
{
    public static SoundSpecs[] Records() =>
    [
        Sound(SOUND_PLAYER_WEAPON, Groups.Fight, 4, () => Noise(0.2f).LowPass(Course.Slide(8000, 400, 0.03f)).Strike(0.001f, 0.03f).At(-18)),
    ];

    private static SoundSpecs Sound(SoundIds id, AudioGroup group, int variants, Func<Wave> recipe) => new()
    {
        id = id, poolSize = 6, audioMixerGroup = group,
        sounds = [.. Enumerable.Range(1, variants).Select(variant => new AudioClip($"{id} {variant}", recipe))],
    };
}
