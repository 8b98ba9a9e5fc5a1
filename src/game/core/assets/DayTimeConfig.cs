namespace Grimsquad.Core;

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
}
