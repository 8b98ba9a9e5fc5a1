namespace Grimsquad.Content.City;

/// <summary>Street lamps, signs and lit windows.</summary>
public static class Lights
{
    /// <summary>Whether pieces built from now on are lit. Set it for the time of day before a city is built.</summary>
    public static bool areOn { get; set; }

    /// <summary>A paint that glows while the lights are on.</summary>
    internal static Color Lit(this Color color, float glow = 0.9f) => areOn ? color.Glowing(glow) : color;
}
