namespace Grimsquad.Content.Sounds;

internal static class Clips
{
    /// <summary>Variants of a sound, all as loud as each other.</summary>
    public static AudioClip[] Make(string name, int variants, float loudness, Func<Wave> recipe) =>
        [.. Enumerable.Range(1, variants).Select(variant => new AudioClip($"{name} {variant}", () => recipe().Trim().At(loudness)))];
}
