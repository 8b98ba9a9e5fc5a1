namespace Grimsquad.Platform;

/// <summary>Text in the world that faces the camera and is never hidden. The font has capitals, digits and a few signs.</summary>
public sealed class WorldText : Visible<WorldText>
{
    public static readonly Color Outline = Color.Hex("1D1830");

    public string text = "";

    /// <summary>The height of the letters in metres.</summary>
    public float height = 0.4f;
    public Color color = Color.White;

    /// <summary>The rotation in degrees, counter-clockwise.</summary>
    public float tilt;

    /// <summary>
    /// The width of the strokes and of the outline in the font's units, and how far letters lean to the right per unit of height.
    /// </summary>
    public const float Weight = 1.05f, Edge = 0.95f, Slant = 0.16f;

    /// <summary>Half its width and height in the picture, in metres, including the outline.</summary>
    public Vector2 halfSize
    {
        get
        {
            const float Rim = Weight / 2 + Edge;
            var (sin, cos) = MathF.SinCos(MathF.Abs(tilt) * Headings.DegreesToRadians);
            var flat = new Vector2(StrokeFont.Width(text) / 2 + Slant * StrokeFont.Height / 2 + Rim, StrokeFont.Height / 2 + Rim);
            return new Vector2(flat.X * cos + flat.Y * sin, flat.Y * cos + flat.X * sin) * (height * transform.scale.Y / StrokeFont.Height);
        }
    }
}
