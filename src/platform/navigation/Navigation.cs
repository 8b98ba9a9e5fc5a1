namespace Grimsquad.Platform;

/// <summary>The scene's walkable surface, and the agents that walk on it.</summary>
public static class Navigation
{
    internal static readonly Crowd crowd = new();

    /// <summary>The surface that was baked last.</summary>
    public static Surface surface { get; private set; } = new([]);

    /// <summary>Bakes the surface from the colliders of some layers.</summary>
    public static void Bake(int mask = -1) { }

    public static void Bake(ReadOnlySpan<Block> blocks) => surface = new Surface(blocks);

    internal static void Step(float seconds) => crowd.Step(seconds);
    internal static void Clear() => surface = new Surface([]);
}
