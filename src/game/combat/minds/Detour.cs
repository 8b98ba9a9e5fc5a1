namespace Grimsquad.Combat;

/// <summary>
/// Helps a chasing enemy that hasn't come closer to its target for some seconds. Between two equally long ways it could otherwise run
/// to and fro forever; this keeps it on one of them up to the next corner.
/// </summary>
internal struct Detour()
{
    private const float NoNearerSeconds = 3, CornerSeconds = 6, CornerReach = 2;

    /// <summary>Metres by which it has to come closer to count as getting on.</summary>
    private const float Progress = 0.5f;

    private float _nearest = float.MaxValue, _nearestAt = Time.now;
    private Vector3? _corner;
    private float _cornerUntil;

    /// <summary>Returns the corner to run to; null while the enemy gets on without help.</summary>
    /// <param name="near">The distance in metres from which on it needs no help.</param>
    public Vector3? ChooseCorner(Vector3 place, Vector3 target, float near)
    {
        if (_corner is { } corner && Time.now < _cornerUntil && Vector3.Distance(corner, place) > CornerReach)
            return corner;
        _corner = null;
        float distance = Vector3.Distance(target, place);
        bool isGettingOn = distance < _nearest - Progress || distance < near;
        if (!isGettingOn && Time.now < _nearestAt + NoNearerSeconds)
            return null;
        (_nearest, _nearestAt) = (distance, Time.now);
        if (isGettingOn || !Paths.Lead(place, target))
            return null;
        // An agent doesn't start towards a corner at which it already stands.
        int next = Paths.corners.FindIndex(1, corner => Vector3.Distance(corner, place) > CornerReach);
        if (next < 0)
            return null;
        _cornerUntil = Time.now + CornerSeconds;
        return _corner = Paths.corners[next];
    }
}
