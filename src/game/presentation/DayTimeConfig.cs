namespace Grimsquad.Presentation;

public enum RainType { None, Normal, Heavy }

public enum LightType { DirectionalLight, SpotLight }

/// <summary>A time of day: light and rain of a mission.</summary>
public sealed class DayTimeConfig
{
    public Color SkyColor, EquatorColor, GroundColor;

    public RainType RainType;
    public LightType LightType;

    public Color Color;

    public float Intensity;

    /// <summary>Rotation of the directional light, in degrees.</summary>
    public Vector3 Rotation;

    /// <summary>Range of the spot light in metres, and its angle in degrees.</summary>
    public float Range, SpotAngle;

    public bool IsNight;

    /// <summary>Haze and colour grading.</summary>
    public Atmosphere Air = Atmosphere.Day;

    /// <summary>Whether street lamps and windows are lit.</summary>
    public bool AreLampsLit => Air != Atmosphere.Day;

    public Atmosphere ToAtmosphere() => Air with
    {
        toSun = Vector3.Transform(-Vector3.UnitZ, Headings.ToRotation(Rotation.X, Rotation.Y, Rotation.Z)),
        sunLight = LightType == LightType.DirectionalLight ? Linear(Color) * Intensity : Vector3.Zero,
        skyLight = Linear(SkyColor),
        equatorLight = Linear(EquatorColor),
        groundLight = Linear(GroundColor),
    };

    private static Vector3 Linear(Color color) => new(color.r, color.g, color.b);
}
