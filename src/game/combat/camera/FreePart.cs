namespace Grimsquad.Combat;

/// <summary>
/// The part of the picture in which the fight is shown: below the line of counters along the window's upper edge, and above the strip with
/// the player's health and gear along the lower one. The camera, the signs to hidden attackers and the displays all ask it.
/// </summary>
public static class FreePart
{
    /// <summary>The heights of the line and of the strip, in canvas units.</summary>
    public const float LineHeight = 54, StripHeight = 76;

    /// <summary>
    /// Metres on the ground from the picture's middle up to the place where the player stands at rest. The camera looks down at a slant, so
    /// it shows more ground above the middle. From this place, the player sees people equally far above and below him.
    /// </summary>
    public const float Lift = 2;

    /// <summary>
    /// Metres on the ground from that place to those where enemies still stand in this part from head to foot: up, down and to the sides.
    /// From the camera's usual distance; it draws back from crowds.
    /// </summary>
    public const float Ahead = 8.8f, Back = 8.6f, Aside = 10.3f;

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
