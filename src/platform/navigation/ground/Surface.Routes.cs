namespace Grimsquad.Platform;

// Queries for the crowd.
public sealed partial class Surface
{
    private Vector3 _lastEndPoint = new(float.NaN);
    private Spot _lastEnd;

    /// <summary>For each corner, the detour in metres that is worth taking to avoid the crowd waiting there.</summary>
    internal float[] jams { get; }

    /// <summary>A measure of the path finding done so far, identical on every machine.</summary>
    internal long pathWork => _pathFinder.work;

    /// <summary>Finds a walker's route, keeping some distance from corners and avoiding jams.</summary>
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

    /// <summary>Discards the shared search results, since the jams have changed.</summary>
    internal void ForgetWays() => _pathFinder.Forget();

    /// <summary>Moves the end of a route if the new end is visible from its last turn.</summary>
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
        var aside = Vector3.Lerp(spot.point, far, 0.5f); // in a gap, at most to its middle
        if (!Raycast(from, aside, out _))
            spot = Slide(spot, aside.Flat());
        route.Add(spot.point, turn);
        return spot;
    }
}
