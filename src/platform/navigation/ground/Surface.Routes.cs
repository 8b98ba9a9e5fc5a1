namespace Grimsquad.Platform;

// What the crowd asks.
public sealed partial class Surface
{
    private Vector3 _lastEndPoint = new(float.NaN);
    private Spot _lastEnd;

    /// <summary>How many metres of detour it is worth to keep away from each corner, because a crowd waits there.</summary>
    internal float[] jams { get; }

    /// <summary>Grows with the work of finding paths, the same on every machine.</summary>
    internal long pathWork => _pathFinder.work;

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
}
