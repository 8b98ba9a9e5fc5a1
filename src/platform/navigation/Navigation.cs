namespace Grimsquad.Platform;

/// <summary>The scene's walkable surface and the agents that walk on it.</summary>
public static class Navigation
{
    private static readonly Surface Nowhere = new([]);

    internal static readonly Crowd crowd = new();

    /// <summary>The surface of the latest <see cref="Bake(int)"/>.</summary>
    public static Surface surface { get; private set; } = Nowhere;

    /// <summary>
    /// Bakes the surface from the current colliders of some layers. Low colliders near y = 0 are ground, all others are obstacles; agents
    /// are ignored.
    /// </summary>
    public static void Bake(int mask = Physics.AllLayers) => Bake(BlockCollector.Collect(mask));

    public static void Bake(ReadOnlySpan<Block> blocks)
    {
        surface = new Surface(blocks);
        crowd.Resettle();
    }

    /// <summary>Finds the shortest path: the start, each turn and the end.</summary>
    public static PathStatus FindPath(Vector3 from, Vector3 to, List<Vector3> corners) => surface.FindPath(from, to, corners);

    /// <summary>Whether a path leads all the way.</summary>
    public static bool Connects(Vector3 from, Vector3 to) => surface.Connects(from, to);

    /// <summary>Finds the nearest point on the surface within a horizontal distance.</summary>
    public static bool TryNearest(Vector3 point, float distance, out Vector3 found)
    {
        bool isFound = surface.TryFind(point, distance, out var spot);
        found = spot.point;
        return isFound;
    }

    /// <summary>
    /// Casts a straight line along the surface. Returns true if it leaves the surface before its end, and the point where it does.
    /// </summary>
    public static bool Raycast(Vector3 from, Vector3 to, out Vector3 hit)
    {
        hit = from;
        return !surface.TryFind(from, Surface.Reach, out var spot) || surface.Raycast(spot, to, out hit);
    }

    /// <summary>Writes a map of the ground as text.</summary>
    public static void Write(TextWriter writer, float cell = 0.5f) => surface.Write(writer, cell);

    internal static void Step(float seconds) => crowd.Step(seconds);

    internal static void Clear() => surface = Nowhere;
}
