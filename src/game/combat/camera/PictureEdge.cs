namespace Grimsquad.Combat;

/// <summary>
/// The distance from the player to the edge of the picture's <see cref="FreePart"/>, to which the view moves for enemies. It assumes a
/// usual window, whatever the real one is, so that fights are the same on every screen.
/// </summary>
public static class PictureEdge
{
    /// <summary>Metres by the angle to the camera's direction.</summary>
    private static readonly Curve Reach =
        new((0, 17), (15, 17.6f), (30, 19.6f), (45, 24.5f), (60, 20.2f), (75, 15.9f), (90, 13.8f), (135, 13.9f), (150, 12), (180, 10.3f));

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
