/*
 * Builds clips whose samples all have one value, and sources that play them through a group of
 * their own under the effects' volume and mute.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Tests.Presentation;

/// <summary>Makes sounds of constant loudness, so that the output tells how many play.</summary>
internal static class SteadySound
{
    public static readonly AudioGroup Group = new("Steady", "SfxVolume", "MuteSfx");

    public static AudioClip Clip(float level, float seconds = 1)
    {
        // The length is cut down to whole samples.
        var clip = new AudioClip("Steady", () => new Wave([.. Enumerable.Repeat(level, (int)(seconds * AudioMixer.Rate))]));
        clip.Make();
        return clip;
    }

    /// <summary>
    /// Each call adds another source to the owner.
    /// </summary>
    public static AudioSourceAndClips On(SceneObject owner, float level, float seconds = 1) =>
        new() { AudioSourceRef = owner.Add<AudioSource>(source => source.group = Group), AudioClipsRef = [Clip(level, seconds)] };
}
