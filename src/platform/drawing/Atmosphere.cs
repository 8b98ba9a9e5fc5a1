namespace Grimsquad.Platform;

/// <summary>The light and air of a scene, which <see cref="Sky"/> shows. Light values are linear and may exceed 1.</summary>
public sealed record Atmosphere
{
    /// <summary>The sun comes from the side, so that one front of a house is lit and the other is in shade.</summary>
    public static readonly Atmosphere Day = new();

    public static readonly Atmosphere Dusk = new()
    {
        toSun = new(0.12f, 0.62f, -0.80f),
        sunLight = new(2.5f, 1.12f, 0.55f),
        skyLight = new(0.34f, 0.34f, 0.72f),
        equatorLight = new(0.34f, 0.25f, 0.50f),
        groundLight = new(0.34f, 0.16f, 0.28f),
        rimLight = new(0.5f, 0.33f, 0.32f),
        figureLight = new(0.7f, 0.62f, 0.5f),
        lampStrength = 1.2f,
        haze = new(0.66f, 0.33f, 0.32f),
        hazeStart = 26,
        hazeDepth = 40,
        hazeMost = 0.4f,
        glow = 2,
        saturation = 1.15f,
        vignette = 0.45f,
    };

    public static readonly Atmosphere Night = new()
    {
        toSun = new(0.55f, 1, -0.5f),
        sunLight = new(0.19f, 0.23f, 0.46f),
        skyLight = new(0.09f, 0.1f, 0.23f),
        equatorLight = new(0.07f, 0.07f, 0.1825f),
        groundLight = new(0.07f, 0.045f, 0.12f),
        rimLight = new(0.36f, 0.5f, 0.95f),
        figureLight = new(0.98f, 0.88f, 0.74f),
        lampStrength = 1.7f,
        haze = new(0.055f, 0.05f, 0.14f),
        hazeStart = 21,
        hazeDepth = 26,
        hazeMost = 0.75f,
        glow = 2.6f,
        saturation = 1.12f,
        brightness = 1.06f,
        vignette = 0.55f,
    };

    /// <summary>The direction to the sun or the moon.</summary>
    public Vector3 toSun { get; init; } = new(0.22f, 0.95f, -0.80f);
    public Vector3 sunLight { get; init; } = new(3, 2.2f, 1.3f);

    /// <summary>Ambient light on faces that look up, to the side and down.</summary>
    public Vector3 skyLight { get; init; } = new(0.42f, 0.52f, 0.86f);
    public Vector3 equatorLight { get; init; } = new(0.40f, 0.38f, 0.59f);
    public Vector3 groundLight { get; init; } = new(0.38f, 0.24f, 0.32f);

    /// <summary>Light on figures from behind, so that they stand out.</summary>
    public Vector3 rimLight { get; init; } = new(0.22f, 0.187f, 0.136f);

    /// <summary>Light only on figures, from beside the camera, so that they remain visible in the dark.</summary>
    public Vector3 figureLight { get; init; } = new(0.3f, 0.26f, 0.21f);

    /// <summary>The brightness of street lamps and shop windows.</summary>
    public float lampStrength { get; init; } = 1;

    public Vector3 haze { get; init; } = new(0.80f, 0.62f, 0.56f);

    /// <summary>
    /// The distance in metres at which the haze starts, the further distance after which it would hide everything, and its upper limit.
    /// </summary>
    public float hazeStart { get; init; } = 27;
    public float hazeDepth { get; init; } = 40;
    public float hazeMost { get; init; } = 0.30f;

    /// <summary>The brightness of glowing colours.</summary>
    public float glow { get; init; } = 1.3f;

    /// <summary>The share of that brightness in windows and all other scenery. After a power cut, it is next to nothing.</summary>
    public float sceneryGlow { get; init; } = 1;

    /// <summary>The influence of lamps: 1 at night, less by day, when they would overexpose the sunlit ground.</summary>
    public float lampShare => MathF.Min(1, glow * glow / (Night.glow * Night.glow));

    public float saturation { get; init; } = 1.22f;
    public float brightness { get; init; } = 1.05f;

    /// <summary>How much darker the corners of the picture are.</summary>
    public float vignette { get; init; } = 0.35f;

    /// <summary>The linear light of a screen colour.</summary>
    public static Vector3 Light(Color color, float intensity = 1) =>
        new Vector3(color.r * color.r, color.g * color.g, color.b * color.b) * intensity;

    /// <summary>Returns the light between this one and another, as it changes from one to the other.</summary>
    public Atmosphere Towards(Atmosphere other, float share) => new()
    {
        toSun = Vector3.Lerp(toSun, other.toSun, share),
        sunLight = Vector3.Lerp(sunLight, other.sunLight, share),
        skyLight = Vector3.Lerp(skyLight, other.skyLight, share),
        equatorLight = Vector3.Lerp(equatorLight, other.equatorLight, share),
        groundLight = Vector3.Lerp(groundLight, other.groundLight, share),
        rimLight = Vector3.Lerp(rimLight, other.rimLight, share),
        figureLight = Vector3.Lerp(figureLight, other.figureLight, share),
        lampStrength = float.Lerp(lampStrength, other.lampStrength, share),
        haze = Vector3.Lerp(haze, other.haze, share),
        hazeStart = float.Lerp(hazeStart, other.hazeStart, share),
        hazeDepth = float.Lerp(hazeDepth, other.hazeDepth, share),
        hazeMost = float.Lerp(hazeMost, other.hazeMost, share),
        glow = float.Lerp(glow, other.glow, share),
        sceneryGlow = float.Lerp(sceneryGlow, other.sceneryGlow, share),
        saturation = float.Lerp(saturation, other.saturation, share),
        brightness = float.Lerp(brightness, other.brightness, share),
        vignette = float.Lerp(vignette, other.vignette, share),
    };
}
