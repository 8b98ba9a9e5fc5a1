namespace Grimsquad.Platform;

/// <summary>Walks its object along the surface to a destination, around what stands there and past other agents.</summary>
public sealed class Agent : Component
{
    private const float Nudge = 0.5f;

    /// <summary>The share of a turn that is left is taken so many times a second.</summary>
    private const float TurnEase = 7;

    /// <summary>The highest speed, in metres a second.</summary>
    public float speed = 3.5f;

    public float acceleration = 8;

    /// <summary>The room that it takes among other agents. How near it gets to walls is the surface's to say.</summary>
    public float radius = 0.4f;

    /// <summary>How far from its destination it comes to rest.</summary>
    public float stoppingDistance;

    /// <summary>How fast it turns to where it goes, in degrees a second; 0 leaves the heading to others.</summary>
    public float turnSpeed = 360;

    /// <summary>Holds it where it is; it keeps its path.</summary>
    public bool isStopped;

    /// <summary>Somebody else moves it; the others only make room for it.</summary>
    public bool isLed;

    internal readonly Route route = new();

    /// <summary>The destination has changed.</summary>
    internal bool needsRoute;

    /// <summary>It was pushed to where it doesn't see its next turn.</summary>
    internal bool isLost;

    /// <summary>The crowd's step in which its way was last worked out in full.</summary>
    internal int routedAt;

    /// <summary>How far from corners it likes to keep; each its own way, so that they don't walk in file.</summary>
    internal float cornerDistance;

    /// <summary>Where it stands on the surface. The slab is -1 if it doesn't.</summary>
    internal Spot spot;

    private Vector3? _destination;
    private Vector3 _lastPosition;

    public Vector3 velocity { get; set; }

    /// <summary>Where it was sent; where it is, if it wasn't.</summary>
    public Vector3 destination => _destination ?? transform.position;

    public bool hasDestination => _destination.HasValue;

    /// <summary>Whether it has found a way. After <see cref="SetDestination"/> that can take some frames.</summary>
    public bool hasPath => !route.isEmpty;

    /// <summary>Whether the way leads to the latest destination.</summary>
    public PathStatus pathStatus => needsRoute ? PathStatus.Invalid : route.status;

    /// <summary>The length of the way that lies ahead; as the crow flies while it isn't found.</summary>
    public float remainingDistance => needsRoute || !hasPath
        ? Vector3.Distance(transform.position, destination)
        : route.LengthFrom(transform.position);

    /// <summary>The turns that lie ahead, and the end.</summary>
    public ReadOnlySpan<Vector3> corners => route.ahead;

    public void SetDestination(Vector3 point)
    {
        if (_destination == point)
            return;
        _destination = point;
        needsRoute = true;
    }

    /// <summary>Forgets the destination, and comes to rest.</summary>
    public void ClearDestination()
    {
        _destination = null;
        needsRoute = false;
        route.Clear();
    }

    /// <summary>Puts it somewhere else, at rest and without a destination.</summary>
    public void Warp(Vector3 position)
    {
        ClearDestination();
        velocity = Vector3.Zero;
        transform.position = position;
        if (isRunning)
            FindSpot();
    }

    /// <summary>Pushes it aside, as far as there is ground to stand on; whoever leads it goes on from there.</summary>
    public void Shift(Vector3 way)
    {
        var position = transform.position;
        if (position != _lastPosition)
            Notice(position);
        if (spot.slab < 0)
            return;
        spot = Navigation.surface.Slide(spot, (position + way).Flat());
        transform.position = _lastPosition = spot.point;
    }

    protected internal override void OnEnable()
    {
        Navigation.crowd.Add(this);
        FindSpot();
    }

    protected internal override void OnDisable() => Navigation.crowd.Remove(this);

    /// <summary>Finds its place on the surface anew, and its way from there.</summary>
    internal void FindSpot()
    {
        _lastPosition = transform.position;
        Navigation.surface.TryFind(_lastPosition, Crowd.Reach, out spot);
        needsRoute = hasDestination;
    }

    /// <summary>Says where it is and where it would like to go.</summary>
    internal Walker SetOut()
    {
        var position = transform.position;
        if (position != _lastPosition)
            Notice(position);
        var walker = new Walker { position = spot.point.Flat(), velocity = velocity.Flat(), radius = radius };
        if (isStopped || !hasPath || spot.slab < 0)
            return walker;
        var way = route.next.Flat() - walker.position;
        float distance = way.Length();
        float pace = speed;
        if (route.isOnLastLeg)
        {
            float left = distance - stoppingDistance;
            pace = left > 0.01f ? MathF.Min(speed, MathF.Sqrt(2 * acceleration * left)) : 0;
        }
        if (distance < 1e-4f || pace <= 0)
            return walker;
        walker.direction = way / distance;
        walker.pace = pace;
        walker.remaining = route.LengthFrom(spot.point);
        return walker;
    }

    /// <summary>Goes where the crowd lets it go.</summary>
    internal void Arrive(in Walker walker, float seconds)
    {
        if (spot.slab < 0 || isLed)
            return;
        var start = spot.point;
        spot = Navigation.surface.Slide(spot, walker.position);
        velocity = KeepVelocity(walker.velocity, (spot.point - start).Flat() / seconds);
        if (spot.point == _lastPosition)
            return;
        transform.position = _lastPosition = spot.point;
        if (turnSpeed > 0)
            Turn(seconds);
    }

    /// <summary>Others have moved it. A nudge doesn't change its way.</summary>
    private void Notice(Vector3 position)
    {
        if (spot.slab < 0 || Vector2.DistanceSquared(position.Flat(), spot.point.Flat()) > Nudge * Nudge)
        {
            FindSpot();
            return;
        }
        spot = Navigation.surface.Slide(spot, position.Flat());
        _lastPosition = position;
    }

    /// <summary>Loses what speed others or a wall have taken, but doesn't take on what they pushed it.</summary>
    private static Vector3 KeepVelocity(Vector2 meant, Vector2 actual)
    {
        float squared = meant.LengthSquared();
        if (squared < 1e-6f)
            return Vector3.Zero;
        meant *= Math.Clamp(Vector2.Dot(meant, actual) / squared, 0, 1);
        return new Vector3(meant.X, 0, meant.Y);
    }

    /// <summary>Turns the slower the nearer it is, so that the jostle of a crowd doesn't shake it.</summary>
    private void Turn(float seconds)
    {
        float pace = velocity.Length();
        if (pace < 0.2f || Vector3.Dot(transform.forward, velocity) > 0.9995f * pace)
            return;
        float heading = transform.heading, wanted = Headings.Of(velocity);
        float eased = MathF.Abs(Headings.Between(heading, wanted)) * MathF.Min(1, TurnEase * seconds);
        transform.heading = Headings.Towards(heading, wanted, MathF.Min(turnSpeed * seconds, eased));
    }
}
