namespace Grimsquad.Platform;

/// <summary>
/// Shines on what is near. Of the live ones only the three that matter most are seen; of the static ones, which never move or change, any number.
/// </summary>
public sealed class PointLight : Visible<PointLight>
{
    public Color color = Color.White;
    public float intensity = 1;

    /// <summary>In metres; the light fades to nothing there.</summary>
    public float radius = 6;

    /// <summary>Never moves or changes: lamps and shop windows.</summary>
    public bool isStatic;

    /// <summary>Lights up the air below it, and is mirrored by wet ground: a street lamp.</summary>
    public bool hasBeam;
}
