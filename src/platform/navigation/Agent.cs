namespace Grimsquad.Platform;

/// <summary>Walks its object along the surface to a destination, around what stands there and past other agents.</summary>
public sealed class Agent : Component
{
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

    internal readonly List<Vector3> path = [];
    internal int nextCorner;
    internal bool isPathStale;
    internal int pathAge;
    internal Spot spot;
    internal Vector3 lastPosition;
    private Vector3? _destination;

    public Vector3 velocity { get; set; }

    /// <summary>Where it was sent; where it is, if it wasn't.</summary>
    public Vector3 destination => _destination ?? transform.position;

    public bool hasDestination => _destination.HasValue;

    /// <summary>Whether it has found a way. After <see cref="SetDestination"/> that can take some frames.</summary>
    public bool hasPath => path.Count > 0;

    public PathStatus pathStatus { get; internal set; } = PathStatus.Invalid;

    public bool isOnSurface => isRunning && spot.slab >= 0;

    /// <summary>The length of the way that lies ahead; as the crow flies while it isn't found.</summary>
    public float remainingDistance
    {
        get
        {
            var position = transform.position;
            if (!hasPath)
                return Vector3.Distance(position, destination);
            float length = Vector3.Distance(position, path[nextCorner]);
            for (int i = nextCorner + 1; i < path.Count; i++)
                length += Vector3.Distance(path[i - 1], path[i]);
            return length;
        }
    }

    /// <summary>The turns that lie ahead, and the end.</summary>
    public ReadOnlySpan<Vector3> corners => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(path)[nextCorner..];

    public void SetDestination(Vector3 point)
    {
        if (_destination == point)
            return;
        _destination = point;
        isPathStale = true;
    }

    /// <summary>Forgets the destination.</summary>
    public void ClearPath()
    {
        _destination = null;
        path.Clear();
        nextCorner = 0;
        isPathStale = false;
        pathStatus = PathStatus.Invalid;
    }

    /// <summary>Puts it somewhere else, with no destination.</summary>
    public void Warp(Vector3 position)
    {
        ClearPath();
        transform.position = position;
        velocity = Vector3.Zero;
        if (isRunning)
            Land();
    }

    protected internal override void OnEnable()
    {
        Land();
        isPathStale = _destination.HasValue;
        Navigation.crowd.Add(this);
    }

    protected internal override void OnDisable() => Navigation.crowd.Remove(this);

    /// <summary>Finds its place on the surface, after others have moved it.</summary>
    internal void Land()
    {
        lastPosition = transform.position;
        Navigation.surface.TryFind(lastPosition, Crowd.Reach, out spot);
    }
}
