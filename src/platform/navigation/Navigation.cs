namespace Grimsquad.Platform;

/// <summary>The scene's walkable surface, and the agents that walk on it.</summary>
public static class Navigation
{
    private static readonly Surface Nowhere = new([]);

    internal static readonly Crowd crowd = new();

    /// <summary>The surface that was baked last.</summary>
    public static Surface surface { get; private set; } = Nowhere;

    /// <summary>
    /// Bakes the surface from the colliders of some layers, as they stand now. One walks on what is low and about level
    /// with y = 0, and around all else but agents.
    /// </summary>
    public static void Bake(int mask = Physics.AllLayers) => Bake(BlockCollector.Collect(mask));

    public static void Bake(ReadOnlySpan<Block> blocks)
    {
        surface = new Surface(blocks);
        crowd.Resettle();
    }

    /// <summary>Finds the shortest path: its start, each turn, and its end.</summary>
    public static PathStatus FindPath(Vector3 from, Vector3 to, List<Vector3> corners) => surface.FindPath(from, to, corners);

    /// <summary>Finds the nearest point on the surface within a distance, as seen from above.</summary>
    public static bool TryNearest(Vector3 point, float distance, out Vector3 found)
    {
        bool isFound = surface.TryFind(point, distance, out var spot);
        found = spot.point;
        return isFound;
    }

    /// <summary>Looks along the surface in a straight line. True if it ends on the way; the hit is where.</summary>
    public static bool Raycast(Vector3 from, Vector3 to, out Vector3 hit)
    {
        hit = from;
        return !surface.TryFind(from, Surface.Reach, out var spot) || surface.Raycast(spot, to, out hit);
    }

    /// <summary>Writes a plan of the ground as text.</summary>
    public static void Write(TextWriter writer, float cell = 0.5f) => surface.Write(writer, cell);

    internal static void Step(float seconds) => crowd.Step(seconds);

    internal static void Clear() => surface = Nowhere;
}
