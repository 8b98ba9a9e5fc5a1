namespace Grimsquad.Platform;

public enum PathStatus
{
    /// <summary>The path reaches the goal.</summary>
    Complete,

    /// <summary>The path ends at the reachable point that is nearest to the goal.</summary>
    Partial,

    /// <summary>There is no path, because the start isn't on the surface.</summary>
    Invalid,
}

/// <summary>A point on a surface with its slab, which saves looking it up again.</summary>
public readonly record struct Spot(Vector3 point, int slab);

/// <summary>
/// The ground on which a body of a certain radius can walk, baked from blocks. Queries allocate nothing and must not run on several threads
/// at once.
/// </summary>
public sealed partial class Surface
{
    /// <summary>How far off the surface the ends of a path may lie, in metres, for example for a body that leans against a wall.</summary>
    internal const float Reach = 0.6f;

    private readonly Site _site;
    private readonly Slab[] _slabs;
    private readonly Portal[] _portals;
    private readonly SlabIndex _index;
    private readonly PathFinder _pathFinder;
    private readonly Corner[] _corners;
    private readonly float[] _noCosts;
    private readonly List<int> _turns = [];

    /// <summary>Bakes a surface at the height <paramref name="ground"/>.</summary>
    public Surface(ReadOnlySpan<Block> blocks, float radius = 0.4f, float ground = 0)
    {
        _site = new Site(blocks.ToArray(), ground);
        (_slabs, _portals) = SlabCutter.Cut(_site.Draw(_site.finestCell, radius));
        Island.MarkAll(_slabs, _portals);
        _index = new SlabIndex(_slabs, _site.origin, _site.size);
        var map = new CornerMap(_slabs, _portals);
        _pathFinder = new PathFinder(_slabs, _portals, map);
        _corners = map.corners;
        _noCosts = new float[_corners.Length];
        jams = new float[_corners.Length];
    }

    /// <summary>The number of slabs in the surface.</summary>
    public int slabCount => _slabs.Length;

    /// <summary>Finds the nearest place within a horizontal distance.</summary>
    public bool TryFind(Vector3 point, float distance, out Spot spot)
    {
        var place = point.Flat();
        int slab = _index.At(place);
        if (slab < 0)
            slab = _index.Nearest(place, distance, -1, out place);
        spot = new Spot(ToPoint(place), slab);
        return slab >= 0;
    }

    /// <summary>Whether a path leads all the way. This is much faster than finding the path.</summary>
    public bool Connects(Vector3 from, Vector3 to) =>
        TryFind(from, Reach, out var start) && TryFind(to, Reach, out var end) && _slabs[start.slab].island == _slabs[end.slab].island;

    /// <summary>Finds the shortest path: the start, each turn and the end.</summary>
    public PathStatus FindPath(Vector3 from, Vector3 to, List<Vector3> corners)
    {
        corners.Clear();
        if (!TryFind(from, Reach, out var start))
            return PathStatus.Invalid;
        var status = FindEnd(start, to, out var end);
        FindPath(start, end, corners);
        return status;
    }

    /// <inheritdoc cref="FindPath(Vector3, Vector3, List{Vector3})"/>
    public PathStatus FindPath(Spot from, Spot to, List<Vector3> corners)
    {
        corners.Clear();
        if (_slabs[from.slab].island != _slabs[to.slab].island)
            return FindPath(from.point, to.point, corners);
        corners.Add(from.point);
        if (Raycast(from, to.point, out _))
        {
            _pathFinder.Find(from, to, _noCosts, _turns);
            for (int i = _turns.Count - 1; i >= 0; i--)
            {
                var place = _corners[_turns[i]].place;
                if (IsTurn(corners[^1].Flat(), place, i > 0 ? _corners[_turns[i - 1]].place : to.point.Flat()))
                    corners.Add(ToPoint(place));
            }
        }
        corners.Add(to.point);
        return PathStatus.Complete;
    }

    /// <summary>
    /// Casts a straight line along the surface. Returns true if it leaves the surface before its end, and the point where it does.
    /// </summary>
    public bool Raycast(Spot from, Vector3 to, out Vector3 hit)
    {
        int slab = from.slab;
        bool isClear = TryWalk(ref slab, from.point.Flat(), to.Flat(), out var end, out _);
        hit = ToPoint(end);
        return !isClear;
    }

    /// <summary>
    /// Writes a map of the ground: its size in cells and the cell size in metres, then one line of text per row, from low to high z.
    /// </summary>
    public void Write(TextWriter writer, float cell = 0.5f)
    {
        var plan = _site.Draw(cell, 0);
        writer.Write(FormattableString.Invariant($"{plan.width} {plan.height} {cell}\n"));
        var line = new char[plan.width];
        for (int z = 0; z < plan.height; z++)
        {
            for (int x = 0; x < line.Length; x++)
                line[x] = plan[x, z] ? '.' : '#';
            writer.Write(line);
            writer.Write('\n');
        }
    }

    /// <summary>Finds the goal, or the reachable point that is nearest to it.</summary>
    private PathStatus FindEnd(Spot from, Vector3 to, out Spot end)
    {
        int island = _slabs[from.slab].island;
        if (TryFind(to, Reach, out end) && _slabs[end.slab].island == island)
            return PathStatus.Complete;
        int slab = _index.Nearest(to.Flat(), float.MaxValue, island, out var place);
        end = slab < 0 ? from : new Spot(ToPoint(place), slab);
        return PathStatus.Partial;
    }

    private static bool IsTurn(Vector2 from, Vector2 corner, Vector2 to)
    {
        var way = corner - from;
        var next = to - corner;
        return MathF.Abs(way.X * next.Y - way.Y * next.X) > 1e-3f * way.Length() * next.Length();
    }

    private Vector3 ToPoint(Vector2 place) => new(place.X, _site.ground, place.Y);
}
