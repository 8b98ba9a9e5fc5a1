namespace Grimsquad.Combat;

/// <summary>
/// How far the picture reaches from the player. It is that of a usual window, whatever this one is, so that the same fight is the same
/// everywhere.
/// </summary>
public static class PictureEdge
{
    /// <summary>By the angle to the way the camera looks.</summary>
    private static readonly Curve Reach = new((0, 15.6f), (15, 16.2f), (30, 18), (45, 22.5f), (60, 18.4f), (75, 14.3f), (90, 12.3f), (135, 11.6f), (150, 9.8f), (180, 8.6f));

    private const float ViewHeading = 45;

    public static float At(float heading) => Reach.Evaluate(MathF.Abs(Headings.Between(ViewHeading, heading)));

    /// <summary>Whether the player sees that place of the ground, or nearly.</summary>
    /// <param name="margin">What lies so far beyond the edge counts, too.</param>
    public static bool Encloses(Vector3 player, Vector3 place, float margin = 1)
    {
        var way = (place - player) with { Y = 0 };
        return way.Length() < At(Headings.Of(way)) + margin;
    }
}
