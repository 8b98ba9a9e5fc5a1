namespace Grimsquad.Platform;

public enum PathStatus
{
    /// <summary>It leads all the way.</summary>
    Complete,

    /// <summary>It leads to the reachable point that is nearest to the goal.</summary>
    Partial,

    /// <summary>There is none: the start isn't on the surface.</summary>
    Invalid,
}

/// <summary>A place on a surface, found beforehand.</summary>
public readonly record struct Spot(Vector3 point, int slab);

/// <summary>
/// The ground on which a body of some radius can walk. Baked from blocks: low ones are the ground, the others stand on it.
/// Its queries allocate nothing, and are for one thread.
/// </summary>
public sealed class Surface
{
    /// <summary>The height of a body, which passes below what hangs higher.</summary>
    private const float Headroom = 2;

    /// <summary>What rises no higher from the ground is walked over.</summary>
    private const float Climb = 0.4f;

    /// <summary>How far off the surface the ends of a path may lie, as when someone leans against a wall.</summary>
    internal const float Reach = 0.6f;

    /// <summary>Ground of less than this area, in square metres, that leads nowhere is left out.</summary>
    private const float LeastArea = 2;

    /// <summary>Ways may touch a wall, so they are let through by a hair's breadth.</summary>
    private const float Touch = 1e-3f;

    private const float FinestCell = 0.1f;
    private const int MostCells = 1 << 14;

    private readonly Block[] _blocks;
    private readonly float _ground;
    private readonly Vector2 _origin;
    private readonly Vector2 _size;
    private readonly Slab[] _slabs;
    private readonly Portal[] _portals;
    private readonly SlabIndex _index;
    private readonly PathFinder _pathFinder;
    private readonly Corner[] _corners;
    private readonly float[] _noCosts;
    private readonly List<int> _turns = [];
    private Vector3 _lastEndPoint = new(float.NaN);
    private Spot _lastEnd;

    /// <summary>Bakes a surface about a height.</summary>
    public Surface(ReadOnlySpan<Block> blocks, float radius = 0.4f, float ground = 0)
    {
        _blocks = blocks.ToArray();
        _ground = ground;
        (_origin, _size) = MeasureGround();
        float cell = FinestCell;
        while (Math.Max(_size.X, _size.Y) > cell * MostCells)
            cell *= 2;
        (_slabs, _portals) = SlabCutter.Cut(Draw(cell, radius));
        MarkIslands();
        _index = new SlabIndex(_slabs, _origin, _size);
        var map = new CornerMap(_slabs, _portals);
        _pathFinder = new PathFinder(_slabs, _portals, map);
        _corners = map.corners;
        _noCosts = new float[_corners.Length];
        jams = new float[_corners.Length];
    }

    /// <summary>The pieces that the surface consists of.</summary>
    public int slabCount => _slabs.Length;

    /// <summary>How many metres of detour it is worth to keep away from each corner, because a crowd waits there.</summary>
    internal float[] jams { get; }

    /// <summary>Grows with the work of finding paths, the same on every machine.</summary>
    internal int pathWork => _pathFinder.work;

    /// <summary>Finds the nearest place within a distance, as seen from above.</summary>
    public bool TryFind(Vector3 point, float distance, out Spot spot)
    {
        var place = point.Flat();
        int slab = _index.At(place);
        if (slab < 0)
            slab = _index.Nearest(place, distance, -1, out place);
        spot = new Spot(ToPoint(place), slab);
        return slab >= 0;
    }

    /// <summary>Finds the shortest path: its start, each turn, and its end.</summary>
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

    /// <summary>Looks along the surface in a straight line. True if it ends on the way; the hit is where.</summary>
    public bool Raycast(Spot from, Vector3 to, out Vector3 hit)
    {
        int slab = from.slab;
        bool isClear = TryWalk(ref slab, from.point.Flat(), to.Flat(), out var end, out _);
        hit = ToPoint(end);
        return !isClear;
    }

    /// <summary>Finds a walker's way. It passes corners at some distance, and keeps away from jams.</summary>
    internal void FindRoute(Spot from, Vector3 to, float distance, Route route)
    {
        route.Clear();
        route.status = FindEnd(from, to, out var end);
        if (Raycast(from, end.point, out _))
        {
            _pathFinder.FindShared(from, end, jams, _turns);
            for (int i = _turns.Count - 1; i >= 0; i--)
                from = AddTurn(from, _turns[i], distance, route);
        }
        route.Add(end.point, -1);
    }

    /// <summary>Lets those who share a goal look anew, since jams have changed.</summary>
    internal void ForgetWays() => _pathFinder.Forget();

    /// <summary>Leads a route on to an end that has moved, if that is seen from its last turn.</summary>
    internal bool TryExtend(Spot from, Vector3 to, Route route)
    {
        if (route.status != PathStatus.Complete)
            return false;
        if (to != _lastEndPoint)
        {
            _lastEndPoint = to;
            TryFind(to, Reach, out _lastEnd);
        }
        var turn = route.isOnLastLeg ? from.point : route.lastTurn;
        if (_lastEnd.slab < 0 || Raycast(_lastEnd, turn, out _))
            return false;
        route.MoveEnd(_lastEnd.point);
        return true;
    }

    /// <summary>Goes along the surface, and where it ends on the way slides along its edge.</summary>
    internal Spot Slide(Spot from, Vector2 to)
    {
        int slab = from.slab;
        if (!TryWalk(ref slab, from.point.Flat(), to, out var at, out var wall))
            TryWalk(ref slab, at, at + wall * Vector2.Dot(to - at, wall), out at, out _);
        return new Spot(ToPoint(at), slab);
    }

    /// <summary>Writes the plan of the ground: its size in cells and a cell's in metres, then a line of text for each row from low z to high.</summary>
    public void Write(TextWriter writer, float cell = 0.5f)
    {
        var plan = Draw(cell, 0);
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

    /// <summary>The goal itself; or the reachable point that is nearest to it.</summary>
    private PathStatus FindEnd(Spot from, Vector3 to, out Spot end)
    {
        int island = _slabs[from.slab].island;
        if (TryFind(to, Reach, out end) && _slabs[end.slab].island == island)
            return PathStatus.Complete;
        int slab = _index.Nearest(to.Flat(), float.MaxValue, island, out var place);
        end = new Spot(ToPoint(place), slab);
        return PathStatus.Partial;
    }

    private Spot AddTurn(Spot from, int turn, float distance, Route route)
    {
        ref readonly var corner = ref _corners[turn];
        var spot = new Spot(ToPoint(corner.place), _portals[corner.portal].lowerSlab);
        Raycast(spot, ToPoint(corner.place - corner.inward * distance * 2), out var far);
        var aside = Vector3.Lerp(spot.point, far, 0.5f); // in a gap, no further than its middle
        if (!Raycast(from, aside, out _))
            spot = Slide(spot, aside.Flat());
        route.Add(spot.point, turn);
        return spot;
    }

    private static bool IsTurn(Vector2 from, Vector2 corner, Vector2 to)
    {
        var way = corner - from;
        var next = to - corner;
        return MathF.Abs(way.X * next.Y - way.Y * next.X) > 1e-3f * way.Length() * next.Length();
    }

    private Vector3 ToPoint(Vector2 place) => new(place.X, _ground, place.Y);

    private bool IsGround(in Block block) => block.isWalkable && MathF.Abs(block.top - _ground) <= Climb;

    /// <summary>Whether it stands in the way. What isn't walkable does so even if it is flat.</summary>
    private bool IsObstacle(in Block block) =>
        block.top > _ground + (block.isWalkable ? Climb : -FinestCell) && block.bottom < _ground + Headroom;

    private (Vector2 origin, Vector2 size) MeasureGround()
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        foreach (ref readonly var block in _blocks.AsSpan())
        {
            if (!IsGround(block))
                continue;
            var (sin, cos) = MathF.SinCos(block.heading * Headings.DegreesToRadians);
            var reach = new Vector2(
                MathF.Abs(cos) * block.size.X + MathF.Abs(sin) * block.size.Z,
                MathF.Abs(sin) * block.size.X + MathF.Abs(cos) * block.size.Z) / 2;
            var center = block.center.Flat();
            min = Vector2.Min(min, center - reach);
            max = Vector2.Max(max, center + reach);
        }
        return max.X < min.X ? (Vector2.Zero, Vector2.Zero) : (min, max - min);
    }

    private GroundPlan Draw(float cell, float radius)
    {
        var plan = new GroundPlan(_origin, _size, cell);
        foreach (ref readonly var block in _blocks.AsSpan())
        {
            if (IsGround(block))
                plan.Draw(block, 0, isFree: true);
        }
        plan.Wear(radius);
        foreach (ref readonly var block in _blocks.AsSpan())
        {
            if (IsObstacle(block))
                plan.Draw(block, radius, isFree: false);
        }
        return plan;
    }

    private void MarkIslands()
    {
        const int Unmarked = -2;
        foreach (ref var slab in _slabs.AsSpan())
            slab.island = Unmarked;
        List<int> island = [];
        int count = 0;
        for (int first = 0; first < _slabs.Length; first++)
        {
            if (_slabs[first].island != Unmarked)
                continue;
            island.Clear();
            float area = 0;
            Join(first);
            for (int i = 0; i < island.Count; i++)
            {
                var (below, above) = (_slabs[island[i]].below, _slabs[island[i]].above);
                area += (below.right - below.left + above.right - above.left) / 2 * (above.z - below.z);
                for (int portal = below.firstPortal; portal < below.endPortal; portal++)
                    Join(_portals[portal].lowerSlab);
                for (int portal = above.firstPortal; portal < above.endPortal; portal++)
                    Join(_portals[portal].upperSlab);
            }
            count++;
            if (area < LeastArea)
            {
                foreach (int slab in island)
                    _slabs[slab].island = -1;
            }
        }

        void Join(int slab)
        {
            if (_slabs[slab].island != Unmarked)
                return;
            _slabs[slab].island = count;
            island.Add(slab);
        }
    }

    /// <summary>Goes straight from slab to slab. If it fails, it ends at a wall, of which it gives the direction.</summary>
    private bool TryWalk(ref int slab, Vector2 from, Vector2 to, out Vector2 end, out Vector2 wall)
    {
        var way = to - from;
        float slope = way.X / way.Y;
        while (true)
        {
            ref readonly var at = ref _slabs[slab];
            bool isUpward = way.Y > 0;
            ref readonly var border = ref isUpward ? ref at.above : ref at.below;
            bool endsHere = isUpward ? to.Y <= border.z : to.Y >= border.z;
            float x = endsHere ? to.X : from.X + (border.z - from.Y) * slope;
            float z = endsHere ? to.Y : border.z;
            float left = endsHere ? at.Left(z) : border.left;
            float right = endsHere ? at.Right(z) : border.right;
            if (x < left - Touch || x > right + Touch)
            {
                end = HitSide(at, from, way, x < left, out wall);
                return false;
            }
            if (endsHere)
            {
                end = to;
                wall = default;
                return true;
            }
            int next = -1;
            for (int i = border.firstPortal; i < border.endPortal; i++)
            {
                ref readonly var portal = ref _portals[i];
                if (x > portal.right + Touch)
                    continue;
                if (x >= portal.left - Touch)
                    next = isUpward ? portal.upperSlab : portal.lowerSlab;
                break;
            }
            if (next < 0)
            {
                end = new Vector2(x, z);
                wall = Vector2.UnitX;
                return false;
            }
            slab = next;
        }
    }

    private static Vector2 HitSide(in Slab slab, Vector2 from, Vector2 way, bool isLeft, out Vector2 wall)
    {
        var start = new Vector2(isLeft ? slab.below.left : slab.below.right, slab.below.z);
        var side = new Vector2(isLeft ? slab.above.left : slab.above.right, slab.above.z) - start;
        wall = Vector2.Normalize(side);
        float across = way.X * side.Y - way.Y * side.X;
        var offset = start - from;
        float progress = (offset.X * side.Y - offset.Y * side.X) / across;
        return from + way * Math.Clamp(progress, 0, 1);
    }
}
