using System.Runtime.Intrinsics;

namespace Grimsquad.Platform;

/// <summary>Finds shortest paths between two points of an island that can't see each other.</summary>
internal sealed class PathFinder
{
    private readonly CornerMap _map;
    private readonly Sight _sight;
    private readonly CornerSearch _search;
    private readonly LastLeg[] _lastLegs;
    private int _run;

    // Paths to a goal that many agents share. The search starts at the goal and extends only as far as the agents are.
    private readonly CornerSearch _waysToGoal;
    private Vector2 _goal = new(float.NaN);
    private bool _isGoalShared;

    public PathFinder(Slab[] slabs, Portal[] portals, CornerMap map)
    {
        _map = map;
        _sight = new Sight(slabs, portals, map.corners);
        _search = new CornerSearch(map, _sight);
        _waysToGoal = new CornerSearch(map, _sight);
        _lastLegs = new LastLeg[map.corners.Length];
    }

    private record struct LastLeg(int run, float length);

    /// <summary>A measure of the work done so far, identical on every machine.</summary>
    public long work => _sight.work + _search.work + _waysToGoal.work;

    /// <summary>Lists the corners of the path, last one first. Each corner may add extra costs, in metres.</summary>
    public void Find(Spot start, Spot goal, float[] extraCosts, List<int> corners)
    {
        corners.Clear();
        _run++;
        var end = goal.point.Flat();
        var goalDistances = Vector512.Create(float.MaxValue);
        _sight.LookFrom(end, goal.slab);
        foreach (int corner in _sight.seen)
        {
            float length = Vector2.Distance(_map.corners[corner].place, end);
            _lastLegs[corner] = new LastLeg(_run, length);
            goalDistances = Vector512.Min(goalDistances, _map.landmarkDistances[corner] + Vector512.Create(length));
        }

        int last = -1;
        _search.Start(start.point.Flat(), start.slab, extraCosts, goalDistances);
        for (int corner = _search.Next(); corner >= 0; corner = _search.Next())
        {
            float length = _search.LengthTo(corner) + _lastLegs[corner].length;
            if (_lastLegs[corner].run == _run && length < _search.limit)
                (_search.limit, last) = (length, corner);
        }
        for (; last >= 0; last = _search.Before(last))
            corners.Add(last);
    }

    /// <summary>Like <see cref="Find"/>, but agents with the same goal share one search from the second agent on.</summary>
    public void FindShared(Spot start, Spot goal, float[] extraCosts, List<int> corners)
    {
        var end = goal.point.Flat();
        if (end != _goal)
        {
            _goal = end;
            _isGoalShared = false;
            Find(start, goal, extraCosts, corners);
            return;
        }
        if (!_isGoalShared)
        {
            _isGoalShared = true;
            _waysToGoal.Start(end, goal.slab, extraCosts);
        }

        _sight.LookFrom(start.point.Flat(), start.slab);
        int first = -1;
        float shortest = float.MaxValue;
        do
        {
            foreach (int corner in _sight.seen)
            {
                if (!_waysToGoal.HasReached(corner))
                    continue;
                float length = _waysToGoal.LengthTo(corner) + Vector2.Distance(_map.corners[corner].place, start.point.Flat());
                if (length < shortest)
                    (shortest, first) = (length, corner);
            }
        }
        while (_waysToGoal.least < shortest && _waysToGoal.Next() >= 0);

        corners.Clear();
        for (; first >= 0; first = _waysToGoal.Before(first))
            corners.Add(first);
        corners.Reverse();
    }

    /// <summary>Discards the shared search, since the costs of corners have changed.</summary>
    public void Forget() => _goal = new Vector2(float.NaN);
}
