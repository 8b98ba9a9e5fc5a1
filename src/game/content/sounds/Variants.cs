using Grimsquad.Presentation;

namespace Grimsquad.Content.Sounds;

internal static class Variants
{
    /// <summary>Makes numbered variants of a sound, all of the same loudness.</summary>
    public static AudioClip[] Make(string name, int count, float loudness, Func<Wave> recipe) =>
        [.. Enumerable.Range(1, count).Select(variant => new AudioClip($"{name} {variant}", () => recipe().Trim().At(loudness)))];

    /// <summary>
    /// Lets a source play the clips at random, with a volume from <paramref name="softest"/> to 1 and a pitch that varies by
    /// <paramref name="shift"/>.
    /// </summary>
    public static AudioSourceAndClips On(AudioSource source, AudioClip[] clips, float softest = 0.7f, float shift = 0.07f)
    {
        foreach (var clip in clips)
            ClipMaker.Ask(clip);
        return new()
        {
            AudioSourceRef = source, AudioClipsRef = clips,
            MinVolumeRange = softest, MinPitchRange = 1 - shift, MaxPitchRange = 1 + shift,
        };
    }
}
