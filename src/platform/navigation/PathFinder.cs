/*
 * Searches from corner to corner, led by a lower bound for the rest of the way. Find first notes
 * which corners see the goal, then Search spreads from those that see the start, and the way is
 * read backwards through the nodes. Start and goal themselves aren't in the result. The arrays are
 * kept between searches, and entries count only if they bear the current search's number, so
 * nothing needs clearing, but one instance can't run two searches at once.
 */
using System.Runtime.Intrinsics;

namespace Grimsquad.Platform;

/// <summary>Finds shortest ways over the map of corners. It tries first what is shortest by the least that is known to lie ahead.</summary>
internal sealed class PathFinder(Slab[] slabs, Portal[] portals, CornerMap map)
{
    private readonly Node[] _nodes = new Node[map.corners.Length];
    private readonly LastLeg[] _lastLegs = new LastLeg[map.corners.Length];
    private readonly Sight _sight = new(slabs, portals, map.corners);
    private readonly MinHeap _open = new();
    private int _search;
    private int _goalSearch;
    private Vector2 _goal;
    /// <summary>
    /// For each landmark, the shortest distance to the goal by way of a corner that sees it.
    /// </summary>
    private Vector512<float> _goalDistances;

    private struct Node
    {
        public int search;
        /// <summary>
        /// The corner before this one, or -1 if it was reached straight from the start.
        /// </summary>
        public int from;
        public float length;
        public float ahead;
    }

    private record struct LastLeg(int search, float length);

    /// <summary>Corners that were looked at since the start: a measure of work that doesn't depend on the machine.</summary>
    public int work { get; private set; }

    /// <summary>Finds the corners between two points of an island that don't see each other, from the last to the first.</summary>
    public void Find(Vector2 start, int startSlab, Vector2 goal, int goalSlab, List<Vector2> corners)
    {
        corners.Clear();
        LookFromGoal(goal, goalSlab);
        int last = Search(start, startSlab);
        // If no way was found, last is -1 and the list stays empty.
        for (int corner = last; corner >= 0; corner = _nodes[corner].from)
            corners.Add(map.corners[corner].place);
    }

    private void LookFromGoal(Vector2 goal, int slab)
    {
        // Searches for the same goal in a row share its last legs. The count is checked because
        // the goal is zero at first, which would match a real goal there.
        if (goal == _goal && _goalSearch > 0)
            return;
        _goal = goal;
        _goalSearch++;
        _goalDistances = Vector512.Create(float.MaxValue);
        _sight.LookFrom(goal, slab);
        foreach (int corner in _sight.seen)
        {
            float length = Vector2.Distance(map.corners[corner].place, goal);
            _lastLegs[corner] = new LastLeg(_goalSearch, length);
            _goalDistances = Vector512.Min(_goalDistances, map.landmarkDistances[corner] + Vector512.Create(length));
        }
        work += _sight.seen.Length;
    }

    private int Search(Vector2 start, int slab)
    {
        _search++;
        _open.Clear();
        _sight.LookFrom(start, slab);
        foreach (int corner in _sight.seen)
            Reach(corner, -1, Vector2.Distance(map.corners[corner].place, start), float.MaxValue);

        int last = -1;
        float shortest = float.MaxValue;
        while (_open.count > 0)
        {
            int at = _open.Take(out float least);
            // The bound never exceeds the real rest, so nothing still open can beat the way
            // already found.
            if (least >= shortest)
                break;
            ref readonly var node = ref _nodes[at];
            // Reach adds a corner again when it finds a shorter way. If it was added with 12 and
            // then with 10, the 12 is skipped here.
            if (least > node.length + node.ahead)
                continue;
            if (_lastLegs[at].search == _goalSearch && node.length + _lastLegs[at].length < shortest)
            {
                shortest = node.length + _lastLegs[at].length;
                last = at;
            }

            // A shortest way only turns towards what stands at the corner.
            ref readonly var corner = ref map.corners[at];
            var way = corner.place - (node.from < 0 ? start : map.corners[node.from].place);
            // The cosine between the arrival and the corner's inward direction, with a little room
            // for rounding.
            float inward = Vector2.Dot(way, corner.inward) / way.Length() - 1e-3f;
            foreach (ref readonly var link in map.LinksFrom(at, corner.SideOf(way)))
            {
                // Relies on the links being sorted by falling inward; otherwise usable ones would
                // be lost.
                if (link.inward < inward)
                    break;
                Reach(link.to, at, node.length + link.length, shortest);
            }
        }
        return last;
    }

    private void Reach(int corner, int from, float length, float shortest)
    {
        work++;
        ref var node = ref _nodes[corner];
        if (node.search != _search)
        {
            node.search = _search;
            // By the triangle inequality: if a landmark is 30 from the goal and 12 from the
            // corner, at least 18 lie ahead. The best landmark counts.
            node.ahead = Largest(Vector512.Abs(map.landmarkDistances[corner] - _goalDistances));
        }
        else if (length >= node.length)
            return;
        node.length = length;
        node.from = from;
        if (length + node.ahead < shortest)
            _open.Add(length + node.ahead, corner);
    }

    /// <summary>
    /// Folds the 16 values in halves to 8, 4 and 2, keeping the larger of each pair.
    /// </summary>
    private static float Largest(Vector512<float> of)
    {
        var eight = Vector256.Max(of.GetLower(), of.GetUpper());
        var four = Vector128.Max(eight.GetLower(), eight.GetUpper());
        var two = Vector128.Max(four, Vector128.Shuffle(four, Vector128.Create(2, 3, 0, 1)));
        return Math.Max(two[0], two[1]);
    }
}
