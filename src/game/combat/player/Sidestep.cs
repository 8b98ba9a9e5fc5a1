namespace Grimsquad.Combat;

/// <summary>
/// Takes him round what he runs into, if it is as small as a lamp post, a porch or a few sandbags, and along a wall that he meets at
/// an angle. Straight before a wall he stops.
/// </summary>
internal sealed class Sidestep
{
    private const float Ahead = 0.5f, LookSeconds = 0.1f;

    /// <summary>Behind what stands there he wants to go on, within so much, and at most on so long a detour.</summary>
    private const float Step = 1.2f, Farthest = 3.6f, Room = 0.3f, Detour = 2.5f;

    /// <summary>From there on a detour has led past it: the cosine between the way to its end and where he wants to go.</summary>
    private const float Past = 0.6f;

    /// <summary>Straight on, or else to one side; in degrees.</summary>
    private static readonly float[] Turns = [0, 45, -45];

    private Vector3 _way, _found;
    private Vector3? _goal;
    private float _nextLook;

    /// <summary>Where to walk, for somebody who wants to go a way.</summary>
    public Vector3 Around(Vector3 position, Vector3 way)
    {
        if (way != _way)
            _goal = null;
        else if (Time.now < _nextLook)
            return _found;
        (_way, _nextLook) = (way, Time.now + LookSeconds);
        if (_goal is { } end && (IsPast(position, end) || !Paths.Lead(position, end)))
            _goal = null;
        if (_goal == null && Navigation.Raycast(position, position + way * Ahead, out _))
            _goal = Find(position, way);
        return _found = _goal == null ? way : FirstLeg(position);
    }

    private bool IsPast(Vector3 position, Vector3 goal) =>
        Vector3.Distance(position with { Y = 0 }, goal with { Y = 0 }) < Step / 2
        || Vector3.Dot(Ways.To(position with { Y = 0 }, goal with { Y = 0 }), _way) > Past && !Navigation.Raycast(position, goal, out _);

    /// <summary>A place beyond, to which the last path leads.</summary>
    private static Vector3? Find(Vector3 position, Vector3 way)
    {
        foreach (float turn in Turns)
        {
            var aside = Vector3.Transform(way, Headings.ToRotation(turn));
            for (float distance = Step; distance <= Farthest; distance += Step)
            {
                if (Navigation.TryNearest(position + aside * distance, Room, out var goal) && Paths.Lead(position, goal) && Paths.length <= distance + Detour)
                    return goal;
            }
        }
        return null;
    }

    private static Vector3 FirstLeg(Vector3 position)
    {
        var corners = Paths.corners;
        int next = 0; // whoever has squeezed in somewhere first has to come out again
        while (next < corners.Count - 1 && Vector3.Distance(position, corners[next]) < 0.1f)
            next++;
        return Ways.To(position with { Y = 0 }, corners[next] with { Y = 0 });
    }
}
