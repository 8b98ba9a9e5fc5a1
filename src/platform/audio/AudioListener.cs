namespace Grimsquad.Platform;

/// <summary>
/// The position from which the world is heard. The main camera decides what is left and right. Without a listener, distance has no effect.
/// </summary>
public sealed class AudioListener : Component
{
    /// <summary>The listener that was enabled last. It stays current when it is disabled.</summary>
    public static AudioListener? current { get; private set; }

    /// <summary>The volume of everything, from 0 to 1.</summary>
    public static float volume { get; set; } = 1;

    protected internal override void OnEnable() => current = this;
}
