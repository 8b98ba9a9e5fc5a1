namespace Grimsquad.Platform;

/// <summary>Letters in the world that face the camera and hide behind nothing. The font has capitals, digits and a few signs.</summary>
public sealed class WorldText : Visible<WorldText>
{
    public string text = "";

    /// <summary>Of the letters, in metres.</summary>
    public float height = 0.4f;
    public Color color = Color.White;
    public Color outline = Color.Hex("1D1830");

    /// <summary>In degrees, counter-clockwise.</summary>
    public float tilt;
}
