using Grimsquad.Combat;

namespace Grimsquad.Content.City;

/// <summary>
/// Decides what stops shots: only what plainly stands in their way. Posts, cloth, trees and all that turns to glass to reveal people don't,
/// and neither do low things. The walls of an opened house do, and are high enough to show it.
/// </summary>
internal static class Cover
{
    /// <summary>Metres that the walls of an opened house rise above the player's gun, and the height of their dark edge.</summary>
    private const float AboveGun = 0.05f, Edge = 0.06f;

    /// <summary>The brightness of that edge, as a share of the wall's.</summary>
    private const float EdgeShade = 0.45f;

    /// <summary>The height of such a wall in metres.</summary>
    public const float WallHeight = Gunshot.Height + AboveGun + Edge;

    /// <summary>Length in metres of the smallest thing that stops shots. Posts, tubs and letter boxes don't.</summary>
    private const float LeastLength = 0.95f;

    /// <summary>Metres by which things may reach beyond their solid box.</summary>
    private const float Margin = 0.2f;

    /// <summary>The number of parts into which a side is divided, and how many of them have to be filled.</summary>
    private const int Parts = 16, Least = 8;

    /// <summary>The outlines of everything that always stays, in a level cut through a model at the height of the player's gun.</summary>
    public static List<(Vector3 from, Vector3 to)> Cut(Mesh mesh)
    {
        List<(Vector3, Vector3)> outlines = [];
        for (int i = 0; i < mesh.indices.Length; i += 3)
        {
            var (a, b, c) = (mesh.vertices[mesh.indices[i]], mesh.vertices[mesh.indices[i + 1]], mesh.vertices[mesh.indices[i + 2]]);
            if (a.makesWay)
                continue;
            // The corner that lies alone on one side of the cut is the end of both edges that cross it.
            var (alone, one, other) = IsAbove(a) == IsAbove(b) ? (c, a, b) : IsAbove(a) == IsAbove(c) ? (b, a, c) : (a, b, c);
            if (IsAbove(alone) != IsAbove(one))
                outlines.Add((Cross(alone.position, one.position), Cross(alone.position, other.position)));
        }
        return outlines;

        static bool IsAbove(Vertex corner) => corner.position.Y > Gunshot.Height;
        static Vector3 Cross(Vector3 from, Vector3 to) =>
            Vector3.Lerp(from, to, (Gunshot.Height - from.Y) / (to.Y - from.Y));
    }

    /// <summary>Whether a solid box stops shots: it isn't small, and the outlines fill at least half of its width and depth.</summary>
    public static bool IsGivenBy(Draft.Block block, List<(Vector3 from, Vector3 to)> outlines)
    {
        if (MathF.Max(block.box.size.X, block.box.size.Z) < LeastLength)
            return false;
        Matrix4x4.Invert(block.place ?? Matrix4x4.Identity, out var toBlock);
        var around = Bounds.Around(block.box.center, block.box.size + new Vector3(2 * Margin));
        int width = 0, depth = 0;
        foreach (var outline in outlines)
        {
            var (from, to) = (Vector3.Transform(outline.from, toBlock), Vector3.Transform(outline.to, toBlock));
            var middle = (from + to) / 2;
            if (Vector3.Clamp(middle, around.min, around.max) != middle)
                continue;
            var (start, end) = ((from - block.box.min) / block.box.size, (to - block.box.min) / block.box.size);
            width |= PartsBetween(start.X, end.X);
            depth |= PartsBetween(start.Z, end.Z);
        }
        return int.PopCount(width) >= Least && int.PopCount(depth) >= Least;
    }

    /// <summary>Adds a wall that stays where the rest makes way. Its dark upper edge shows that it was cut there.</summary>
    public static void AddWall(MeshBuilder mesh, float x0, float z0, float x1, float z1, Color paint)
    {
        const float Top = WallHeight - Edge;
        mesh.Box(x0, 0, z0, x1, Top, z1, paint, foot: 0.7f);
        mesh.Box(x0, Top, z0, x1, WallHeight, z1, paint.Times(EdgeShade));
    }

    /// <summary>The parts of a side between two places on it, as bits. Places are shares of the side.</summary>
    private static int PartsBetween(float one, float other)
    {
        int first = PartAt(MathF.Min(one, other)), last = PartAt(MathF.Max(one, other));
        return (2 << last) - (1 << first);

        static int PartAt(float share) => Math.Clamp((int)(share * Parts), 0, Parts - 1);
    }
}
