namespace Grimsquad.Combat;

/// <summary>
/// The part of the picture in which the fight is shown: below the line of counters along the window's upper edge, and above the strip with
/// the player's health and gear along the lower one. The camera, the signs to hidden attackers and the displays all ask it.
/// </summary>
public static class FreePart
{
    /// <summary>The heights of the line and of the strip, in canvas units.</summary>
    public const float LineHeight = 54, StripHeight = 76;

    /// <summary>Metres on the ground from the picture's middle up to this part's middle, where the player stands at rest.</summary>
    public const float Lift = 0.2f;

    /// <summary>
    /// Metres on the ground from its middle to the places where enemies still stand in it from head to foot: up, down and to the sides. The
    /// camera looks down at a slant, so it shows more ground above the middle. From its usual distance; it draws back from crowds.
    /// </summary>
    public const float Ahead = 10.6f, Back = 6.8f, Aside = 10.3f;

    /// <summary>Plates on the line begin so far above the window, which hides their upper corners. In canvas units.</summary>
    public const float Overhang = 12;

    /// <summary>In pixels.</summary>
    public static Rect onScreen => Of(new Rect(0, 0, Screen.width, Screen.height), Canvas.windowScale);

    /// <summary>A place on the line, at a distance from the left or right edge of the window.</summary>
    public static Place OnLine(float x, float width, bool isRight = false) => isRight
        ? Place.TopRight(x, -Overhang, width, LineHeight + Overhang) : Place.TopLeft(x, -Overhang, width, LineHeight + Overhang);

    /// <param name="picture">The whole picture.</param>
    /// <param name="scale">The picture's units in a canvas unit.</param>
    public static Rect Of(Rect picture, float scale = 1) =>
        Rect.Between(picture.min + new Vector2(0, StripHeight * scale), picture.max - new Vector2(0, LineHeight * scale));
}
