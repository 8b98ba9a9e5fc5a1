using System.Runtime.Intrinsics;

namespace Grimsquad.Platform;

/// <summary>
/// Finds paths from a point to corners, nearest corners first. If the goal's distances from the landmarks are given, corners that may lie
/// on the shortest path to the goal come first.
/// </summary>
internal sealed class CornerSearch(CornerMap map, Sight sight)
{
    private readonly Node[] _nodes = new Node[map.corners.Length];
    private readonly PriorityQueue<int, float> _open = new();
    private int _run;
    private Vector2 _start;
    private float[] _extraCosts = [];
    private bool _hasGoal;
    private Vector512<float> _goalDistances;

    private struct Node
    {
        public int run;
        public int before;
        public float length;
        public float ahead;
        public bool isReached;
    }

    /// <summary>Paths of this length or more are ignored.</summary>
    public float limit { get; set; }

    /// <summary>A lower bound for the length of all paths that are still to be found.</summary>
    public float least => _open.TryPeek(out _, out float length) ? length : float.MaxValue;

    /// <summary>The number of links examined so far.</summary>
    public long work { get; private set; }

    public void Start(Vector2 start, int slab, float[] extraCosts, Vector512<float>? goalDistances = null)
    {
        _run++;
        _open.Clear();
        _start = start;
        _extraCosts = extraCosts;
        _hasGoal = goalDistances.HasValue;
        _goalDistances = goalDistances.GetValueOrDefault();
        limit = float.MaxValue;
        sight.LookFrom(start, slab);
        foreach (int corner in sight.seen)
            Weigh(corner, -1, Vector2.Distance(map.corners[corner].place, start));
    }

    /// <summary>Returns the next corner, or -1 if no more can be reached within the limit.</summary>
    public int Next()
    {
        while (_open.TryDequeue(out int at, out float least))
        {
            if (least >= limit)
                return -1;
            ref var node = ref _nodes[at];
            if (node.isReached)
                continue;
            node.isReached = true;

            // A shortest path only turns towards the obstacle at the corner.
            ref readonly var corner = ref map.corners[at];
            var way = corner.place - (node.before < 0 ? _start : map.corners[node.before].place);
            float inward = Vector2.Dot(way, corner.inward) / way.Length() - 1e-3f;
            foreach (ref readonly var link in map.LinksFrom(at, corner.SideOf(way)))
            {
                if (link.inward < inward)
                    break;
                Weigh(link.to, at, node.length + link.length);
            }
            return at;
        }
        return -1;
    }

    public bool HasReached(int corner) => _nodes[corner].run == _run && _nodes[corner].isReached;

    public float LengthTo(int corner) => _nodes[corner].length;

    /// <summary>The corner before the given one on the path from the start, or -1.</summary>
    public int Before(int corner) => _nodes[corner].before;

    private void Weigh(int corner, int before, float length)
    {
        work++;
        length += _extraCosts[corner];
        ref var node = ref _nodes[corner];
        if (node.run != _run)
        {
            node.run = _run;
            node.isReached = false;
            node.ahead = _hasGoal ? Largest(Vector512.Abs(map.landmarkDistances[corner] - _goalDistances)) : 0;
        }
        else if (length >= node.length || node.isReached)
            return;
        node.length = length;
        node.before = before;
        if (length + node.ahead < limit)
            _open.Enqueue(corner, length + node.ahead);
    }

    private static float Largest(Vector512<float> of)
    {
        var eight = Vector256.Max(of.GetLower(), of.GetUpper());
        var four = Vector128.Max(eight.GetLower(), eight.GetUpper());
        var two = Vector128.Max(four, Vector128.Shuffle(four, Vector128.Create(2, 3, 0, 1)));
        return Math.Max(two[0], two[1]);
    }
}
