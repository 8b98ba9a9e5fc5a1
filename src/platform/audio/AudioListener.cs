namespace Grimsquad.Platform;

/// <summary>The ears in the world. Left and right are as the main camera sees them. Without one, distance doesn't count.</summary>
public sealed class AudioListener : Component
{
    /// <summary>The one enabled last. It is still heard from where it stands when it is switched off.</summary>
    public static AudioListener? current { get; private set; }

    /// <summary>How loud everything is, from 0 to 1.</summary>
    public static float volume { get; set; } = 1;

    protected internal override void OnEnable() => current = this;
}
