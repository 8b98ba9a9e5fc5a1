namespace Grimsquad.Combat;

/// <summary>
/// The distance from the player to the edge of the picture's <see cref="FreePart"/>, to which the view moves for enemies. It assumes a
/// usual window, whatever the real one is, so that fights are the same on every screen.
/// </summary>
public static class PictureEdge
{
    /// <summary>Metres by the angle to the camera's direction.</summary>
    private static readonly Curve Reach =
        new((0, 15.6f), (15, 16.2f), (30, 18), (45, 22.5f), (60, 18.6f), (75, 14.6f), (90, 12.7f), (135, 12.8f), (150, 11), (180, 9.5f));

    private const float ViewHeading = 45;

    public static float At(float heading) => Reach.Evaluate(MathF.Abs(Headings.Between(ViewHeading, heading)));

    /// <summary>Whether the player can see a place on the ground.</summary>
    /// <param name="margin">Metres beyond the edge that count as visible.</param>
    public static bool Encloses(Vector3 player, Vector3 place, float margin = 1)
    {
        var way = (place - player) with { Y = 0 };
        return way.Length() < At(Headings.Of(way)) + margin;
    }
}
