namespace Grimsquad.Platform;

/// <summary>
/// Lights its surroundings. Of the moving lights only the three most important ones are drawn; static lights, which never move or change,
/// are unlimited.
/// </summary>
public sealed class PointLight : Visible<PointLight>
{
    public Color color = Color.White;
    public float intensity = 1;

    /// <summary>The distance in metres at which the light has faded to nothing.</summary>
    public float radius = 6;

    /// <summary>Whether the light never moves or changes, as with lamps and shop windows.</summary>
    public bool isStatic;

    /// <summary>Whether the light is a fire.</summary>
    public bool isFire;

    /// <summary>Whether the light is a street lamp with a visible beam and a reflection on wet ground.</summary>
    public bool hasBeam;

    /// <summary>Whether the light needs the town's power, as street lamps and shop windows do.</summary>
    public bool needsPower => !isFire && (isStatic || hasBeam);
}
