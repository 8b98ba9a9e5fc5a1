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
    /// it shows more ground above the middle. The view moves up and down from here, to where the fight is.
    /// </summary>
    public const float Lift = 1.6f;

    /// <summary>
    /// Metres on the ground from that place to those where enemies still stand in this part from head to foot: up, down and to the sides.
    /// From the camera's usual distance; it draws back from crowds.
    /// </summary>
    public const float Ahead = 9.2f, Back = 8.2f, Aside = 12.6f;

    /// <summary>Metres that this part is wider to each side, for each metre farther up.</summary>
    public const float Widening = 0.43f;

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
