using System.Globalization;

namespace Grimsquad.Platform;

/// <summary>A screen colour (not linear); each component is from 0 to 1.</summary>
public readonly record struct Color(float r, float g, float b, float a = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>Reads "RRGGBB" or "RRGGBBAA", with or without "#".</summary>
    public static Color Hex(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is no colour; \"FF6B35\" or \"FF6B35CC\" would be.");

    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        text = text.TrimStart('#');
        color = White;
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint bits))
            return false;
        if (text.Length == 6)
            bits = bits << 8 | 0xFF;
        color = new Color((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
        return true;
    }

    public static Color Mix(Color from, Color to, float share)
    {
        share = Math.Clamp(share, 0, 1);
        return new Color(float.Lerp(from.r, to.r, share), float.Lerp(from.g, to.g, share), float.Lerp(from.b, to.b, share),
            float.Lerp(from.a, to.a, share));
    }

    public Color WithAlpha(float alpha) => this with { a = alpha };

    /// <summary>Multiplies the colour, not the alpha: above 1 makes it lighter, below 1 darker.</summary>
    public Color Times(float factor) => new(Math.Clamp(r * factor, 0, 1), Math.Clamp(g * factor, 0, 1), Math.Clamp(b * factor, 0, 1), a);

    /// <summary>Makes the colour glow, from 0 to 1. Meshes store the glow in the alpha channel, which solid surfaces don't need.</summary>
    public Color Glowing(float glow) => this with { a = 1 - glow };

    /// <summary>Packs the colour into bytes r, g, b, a, lowest byte first.</summary>
    public uint ToBytes() => Byte(r) | Byte(g) << 8 | Byte(b) << 16 | Byte(a) << 24;

    public string ToHex() => $"{Byte(r):X2}{Byte(g):X2}{Byte(b):X2}{Byte(a):X2}";

    private static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}
