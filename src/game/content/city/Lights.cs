namespace Grimsquad.Content.City;

/// <summary>Street lamps, signs and lit windows.</summary>
public static class Lights
{
    /// <summary>Whether what is built from now on is lit. Set it by the time of day before a city is built.</summary>
    public static bool areOn { get; set; }

    /// <summary>Paint that shines while the lights are on.</summary>
    internal static Color Lit(this Color color, float glow = 0.9f) => areOn ? color.Glowing(glow) : color;
}
