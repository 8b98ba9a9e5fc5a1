namespace Grimsquad.Combat;

/// <summary>
/// The distance from the player to the edge of the picture's <see cref="FreePart"/>, to which the view moves for enemies. It assumes a
/// usual window, whatever the real one is, so that fights are the same on every screen.
/// </summary>
public static class PictureEdge
{
    /// <summary>Metres by the angle to the camera's direction.</summary>
    private static readonly Curve Reach =
        new((0, 17), (15, 17.6f), (30, 19.7f), (45, 24.2f), (60, 21.4f), (75, 17), (90, 14.8f), (135, 14.6f), (150, 12.6f), (180, 10.8f));

    private const float ViewHeading = 45;

    public static float At(float heading) => Reach.Evaluate(MathF.Abs(Headings.Between(ViewHeading, heading)));

    /// <summary>Whether the player can see a place on the ground.</summary>
    /// <param name="margin">Metres beyond the edge that count as visible.</param>
    public static bool Encloses(Vector3 player, Vector3 place, float margin = 1) => DistanceTo(player, place) < margin;

    /// <summary>Metres from a place outside the picture to its edge; below 0 for a place within.</summary>
    public static float DistanceTo(Vector3 player, Vector3 place)
    {
        var way = (place - player) with { Y = 0 };
        return way.Length() - At(Headings.Of(way));
    }
}
