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
}
