namespace Grimsquad.Platform;

/// <summary>Sets the scene's light and air. Without it, the scene has daylight.</summary>
public sealed class Sky : Visible<Sky>
{
    public Atmosphere atmosphere = Atmosphere.Day;

    public static Atmosphere current => shown.IsEmpty ? Atmosphere.Day : shown[^1].atmosphere;
}
