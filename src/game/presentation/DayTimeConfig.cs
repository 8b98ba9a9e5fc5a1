namespace Grimsquad.Presentation;

public enum RainType { None, Normal, Heavy }

public enum LightType { DirectionalLight, SpotLight }

/// <summary>A time of day: the light of a mission, and its rain.</summary>
public sealed class DayTimeConfig
{
    /// <summary>Ambient light from above, from the horizon and from below.</summary>
    public Color SkyColor, EquatorColor, GroundColor;

    public RainType RainType;
    public LightType LightType;

    /// <summary>The main light.</summary>
    public Color Color;

    public float Intensity;

    /// <summary>Of the directional light, in degrees about x, y and z.</summary>
    public Vector3 Rotation;

    /// <summary>Of the spot light.</summary>
    public float Range, SpotAngle;

    public bool IsNight;

    /// <summary>Its haze, and how the picture is toned.</summary>
    public Atmosphere Air = Atmosphere.Day;

    /// <summary>Lamps burn, and people have left their lights on.</summary>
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
