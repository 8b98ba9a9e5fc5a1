namespace Grimsquad.Combat;

/// <summary>
/// Leads the player around small obstacles, such as lamp posts, benches and cars, and along everything that he meets at an angle. He stops
/// when he runs straight into a wall.
/// </summary>
internal sealed class Sidestep
{
    private const float Ahead = 0.5f, LookSeconds = 0.1f;

    // In metres, for the places behind the obstacle that are tried:
    private const float Step = 1.2f; // from one to the next
    private const float Room = 0.3f; // tolerance around each
    private const float Farthest = 3.6f; // to the last one
    private const float Detour = 2.5f; // by which the way there may be longer than the straight line

    // In metres, for things that are no larger than a van. Houses are higher.
    private const float FarthestPastThing = 4.8f; // in place of Farthest
    private const float DetourPastThing = 3; // in place of Detour
    private const float ThingLength = 7; // their greatest length
    private const float ThingHeight = 3; // their greatest height
    private const float ThingCastHeight = 0.4f; // above the ground, where they are looked for
    private const int Things = 1 << Layers.Default | 1 << Layers.InvisibleCollider;

    /// <summary>Cosine of the angle between the wanted direction and the detour's end from which on the obstacle is passed.</summary>
    private const float Past = 0.6f;

    /// <summary>The directions that are tried, in degrees from the wanted one.</summary>
    private static readonly float[] Turns = [0, 45, -45];

    // In metres, for things that he touches:
    private const float BodyRadius = 0.33f; // the radius of his body
    private const float Touch = 0.25f; // ahead of him, where he notices them
    private const float Gap = 0.05f; // left beside them
    private const float LongestSlide = 2; // the longest way aside
    private const float EdgeAhead = 0.8f; // ahead of him, where he looks for edges

    /// <summary>Sine of the angle to an edge's normal within which he runs straight into it.</summary>
    private const float Straight = 0.2f;

    private Vector3 _way, _found;
    private Vector3? _goal;
    private float _nextLook;

    /// <summary>The direction in which to walk for a wanted direction.</summary>
    public Vector3 Around(Vector3 position, Vector3 way)
    {
        bool isNew = way != _way;
        if (isNew)
            (_way, _goal) = (way, null);
        if (_goal == null && FollowEdge(position, way) is { } along)
            return along;
        if (!isNew && Time.now < _nextLook)
            return _found;
        _nextLook = Time.now + LookSeconds;
        if (_goal is { } end && (IsPast(position, end) || !Paths.Lead(position, end) || Paths.length > FarthestPastThing + DetourPastThing))
            _goal = null;
        if (_goal == null && Navigation.Raycast(position, position + way * Ahead, out _))
            _goal = Find(position, way);
        return _found = PassTouched(position, _goal == null ? way : FirstLeg(position));
    }

    /// <summary>
    /// Leads the player along a thing or a wall that he meets at an angle, always to the side to which he runs. Returns null if there is
    /// none, or if it ends in a corner.
    /// </summary>
    private static Vector3? FollowEdge(Vector3 position, Vector3 way)
    {
        if (!IsBlocked(position, way, EdgeAhead, out var edge))
            return null;
        var outwards = UnitVector.Of(edge.normal with { Y = 0 });
        var along = way - outwards * Vector3.Dot(way, outwards);
        if (along.Length() < Straight)
            return null;
        along = Vector3.Normalize(along);
        return IsBlocked(position, along, EdgeAhead, out _) ? null : edge.distance < Touch ? along : way;
    }

    /// <summary>
    /// Leads the player past a single thing that he touches. The walkable ground doesn't know things that came after it, such as supply
    /// boxes.
    /// </summary>
    private static Vector3 PassTouched(Vector3 position, Vector3 way)
    {
        if (!IsBlocked(position, way, Touch, out var hit))
            return way;
        var thing = hit.collider.bounds;
        var across = new Vector3(way.Z, 0, -way.X);
        float middle = Vector3.Dot(thing.center - position, across);
        float halfWidth = Vector3.Dot(Vector3.Abs(across), thing.size / 2) + BodyRadius + Gap;
        int nearerSide = middle > 0 ? -1 : 1;
        foreach (int side in (ReadOnlySpan<int>)[nearerSide, -nearerSide])
        {
            float length = MathF.Abs(middle + side * halfWidth);
            if (length <= LongestSlide && !IsBlocked(position, across * side, length, out _)
                && !IsBlocked(position + across * (side * length), way, Step, out _))
                return across * side;
        }
        return way;
    }

    private static bool IsBlocked(Vector3 position, Vector3 way, float length, out RayHit hit) =>
        Physics.SphereCast(position + ThingCastHeight * Vector3.UnitY, BodyRadius, way, out hit, length, Things);

    private bool IsPast(Vector3 position, Vector3 goal) =>
        Vector3.Distance(position with { Y = 0 }, goal with { Y = 0 }) < Step / 2
        || Vector3.Dot(UnitVector.FromTo(position with { Y = 0 }, goal with { Y = 0 }), _way) > Past
        && !Navigation.Raycast(position, goal, out _);

    /// <summary>A place behind the obstacle. Its path is the last one calculated.</summary>
    private static Vector3? Find(Vector3 position, Vector3 way)
    {
        var (farthest, detour) = IsThing(position, way) ? (FarthestPastThing, DetourPastThing) : (Farthest, Detour);
        foreach (float turn in Turns)
        {
            var aside = Vector3.Transform(way, Headings.ToRotation(turn));
            for (float distance = Step; distance <= farthest; distance += Step)
            {
                if (Navigation.TryNearest(position + aside * distance, Room, out var goal) && Paths.Lead(position, goal)
                    && Paths.length <= distance + detour)
                    return goal;
            }
        }
        return null;
    }

    /// <summary>Whether the obstacle is a single thing and no house.</summary>
    private static bool IsThing(Vector3 position, Vector3 way) =>
        Physics.SphereCast(position + ThingCastHeight * Vector3.UnitY, Room, way, out var hit, Ahead * 2, Things)
            && hit.collider.bounds.size is var size && size.Y <= ThingHeight && MathF.Max(size.X, size.Z) <= ThingLength;

    private static Vector3 FirstLeg(Vector3 position)
    {
        var corners = Paths.corners;
        int next = 0; // the first corner may lead out of a gap
        while (next < corners.Count - 1 && Vector3.Distance(position, corners[next]) < 0.1f)
            next++;
        return UnitVector.FromTo(position with { Y = 0 }, corners[next] with { Y = 0 });
    }
}
