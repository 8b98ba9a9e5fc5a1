using Grimsquad.Presentation;

namespace Grimsquad.Content.Sounds;

internal static class Variants
{
    /// <summary>Makes variants of a sound, all as loud as each other.</summary>
    public static AudioClip[] Make(string name, int count, float loudness, Func<Wave> recipe) =>
        [.. Enumerable.Range(1, count).Select(variant => new AudioClip($"{name} {variant}", () => recipe().Trim().At(loudness)))];

    /// <summary>Gives them to a source, which plays each time another, from a bit softer to as loud as it is, a bit higher or lower.</summary>
    public static AudioSourceAndClips On(AudioSource source, AudioClip[] clips, float softest = 0.7f, float shift = 0.07f)
    {
        foreach (var clip in clips)
            ClipMaker.Ask(clip);
        return new() { AudioSourceRef = source, AudioClipsRef = clips, MinVolumeRange = softest, MinPitchRange = 1 - shift, MaxPitchRange = 1 + shift };
    }
}
