namespace Grimsquad.Platform;

/// <summary>Gives its scene light and air. Where there is none it is day.</summary>
public sealed class Sky : Visible<Sky>
{
    public Atmosphere atmosphere = Atmosphere.Day;

    public static Atmosphere current => shown.IsEmpty ? Atmosphere.Day : shown[^1].atmosphere;
}
