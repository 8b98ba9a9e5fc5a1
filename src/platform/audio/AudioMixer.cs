namespace Grimsquad.Platform;

/// <summary>The mixer's faders by name, in decibels: 0 leaves the sound as it is, -80 is silence.</summary>
public static class AudioMixer
{
    private static readonly Dictionary<string, float> Faders = [];

    public static float Get(string fader) => Faders.GetValueOrDefault(fader);
    public static void Set(string fader, float decibels) => Faders[fader] = decibels;

    /// <summary>Spreads a level from 0 to 1 over a range of decibels; nearly 0 is silence.</summary>
    public static float ToDecibels(float level, float range) => level > 0.01f ? level * range - range : level * 80 - 80;
}
