namespace Grimsquad.Platform;

/// <summary>Moves its object along the surface to a destination, avoiding obstacles and other agents.</summary>
public sealed class Agent : Component
{
    private const float Nudge = 0.5f;

    /// <summary>Smooths turns: the agent turns by this share of the remaining angle per second.</summary>
    private const float TurnEase = 7;

    /// <summary>The highest speed, in metres a second.</summary>
    public float speed = 3.5f;

    public float acceleration = 8;

    /// <summary>The distance kept from other agents, in metres. The distance from walls is set by the surface.</summary>
    public float radius = 0.4f;

    /// <summary>The distance from the destination at which the agent stops, in metres.</summary>
    public float stoppingDistance;

    /// <summary>How fast the agent turns towards its direction, in degrees a second; 0 leaves the heading to other code.</summary>
    public float turnSpeed = 360;

    /// <summary>Stops the agent without discarding its path.</summary>
    public bool isStopped;

    /// <summary>Whether other code moves the object. Other agents still avoid it.</summary>
    public bool isLed;

    internal readonly Route route = new();

    /// <summary>Whether the destination has changed since the route was found.</summary>
    internal bool needsRoute;

    /// <summary>Whether the agent was pushed out of sight of its next turn.</summary>
    internal bool isLost;

    /// <summary>The crowd's step in which the route was last calculated completely.</summary>
    internal int routedAt;

    /// <summary>The preferred distance from corners in metres. It differs between agents, so that they don't walk in single file.</summary>
    internal float cornerDistance;

    /// <summary>The agent's place on the surface. The slab is -1 if it is off the surface.</summary>
    internal Spot spot;

    private Vector3? _destination;
    private Vector3 _lastPosition;

    public Vector3 velocity { get; set; }

    /// <summary>The last destination that was set, or the current position without one.</summary>
    public Vector3 destination => _destination ?? transform.position;

    public bool hasDestination => _destination.HasValue;

    /// <summary>Whether there is a path. Finding one can take some frames after <see cref="SetDestination"/>.</summary>
    public bool hasPath => !route.isEmpty;

    /// <summary>Whether the path leads to the latest destination.</summary>
    public PathStatus pathStatus => needsRoute ? PathStatus.Invalid : route.status;

    /// <summary>The length of the remaining path, or the straight distance until a path is found.</summary>
    public float remainingDistance => needsRoute || !hasPath
        ? Vector3.Distance(transform.position, destination)
        : route.LengthFrom(transform.position);

    /// <summary>The remaining turns of the path, and its end.</summary>
    public ReadOnlySpan<Vector3> corners => route.ahead;

    public void SetDestination(Vector3 point)
    {
        if (_destination == point)
            return;
        _destination = point;
        needsRoute = true;
    }

    /// <summary>Discards the destination and stops.</summary>
    public void ClearDestination()
    {
        _destination = null;
        needsRoute = false;
        route.Clear();
    }

    /// <summary>Teleports the agent, stops it and discards its destination.</summary>
    public void Warp(Vector3 position)
    {
        ClearDestination();
        velocity = Vector3.Zero;
        transform.position = position;
        if (isRunning)
            FindSpot();
    }

    /// <summary>Pushes the agent aside without leaving the surface. An agent that other code leads continues from there.</summary>
    public void Shift(Vector3 way)
    {
        var position = transform.position;
        if (position != _lastPosition)
            HandleMove(position);
        if (spot.slab < 0)
            return;
        spot = Navigation.surface.Slide(spot, (position + way).Flat());
        transform.position = _lastPosition = spot.point;
    }

    /// <summary>Pushes a broad agent away from walls, because paths lead as close to them as an ordinary body fits.</summary>
    /// <param name="room">Metres that it keeps beyond that.</param>
    public void KeepOffWalls(float room)
    {
        const int Directions = 8;
        const float Speed = 2.5f; // in metres a second for each metre that is missing
        var (place, push) = (transform.position, Vector3.Zero);
        for (int i = 0; i < Directions; i++)
        {
            var way = Headings.ToDirection(i * 360f / Directions);
            if (Navigation.Raycast(place, place + way * room, out var wall))
                push -= way * (room - Vector3.Distance(place, wall));
        }
        if (push != Vector3.Zero)
            Shift(push * (Speed * Time.delta));
    }

    protected internal override void OnEnable()
    {
        Navigation.crowd.Add(this);
        FindSpot();
    }

    protected internal override void OnDisable() => Navigation.crowd.Remove(this);

    /// <summary>Finds the agent's place on the surface again, and requests a new route.</summary>
    internal void FindSpot()
    {
        _lastPosition = transform.position;
        Navigation.surface.TryFind(_lastPosition, Crowd.Reach, out spot);
        needsRoute = hasDestination;
    }

    /// <summary>Returns the agent's position and the movement it wants to make.</summary>
    internal Walker SetOut()
    {
        var position = transform.position;
        if (position != _lastPosition)
            HandleMove(position);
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

    /// <summary>Moves the agent to the position that the crowd calculated.</summary>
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

    /// <summary>Handles a move by other code. The route is kept after a small push.</summary>
    private void HandleMove(Vector3 position)
    {
        if (spot.slab < 0 || Vector2.DistanceSquared(position.Flat(), spot.point.Flat()) > Nudge * Nudge)
        {
            FindSpot();
            return;
        }
        spot = Navigation.surface.Slide(spot, position.Flat());
        _lastPosition = position;
    }

    /// <summary>Reduces the intended velocity to what was actually achieved, without adding velocity from being pushed.</summary>
    private static Vector3 KeepVelocity(Vector2 meant, Vector2 actual)
    {
        float squared = meant.LengthSquared();
        if (squared < 1e-6f)
            return Vector3.Zero;
        meant *= Math.Clamp(Vector2.Dot(meant, actual) / squared, 0, 1);
        return new Vector3(meant.X, 0, meant.Y);
    }

    /// <summary>
    /// Turns towards the velocity, slower as the angle gets smaller, so that jostling in a crowd doesn't make the agent shake.
    /// </summary>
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
