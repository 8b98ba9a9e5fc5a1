using System.Runtime.InteropServices;

namespace Grimsquad.Platform;

/// <summary>An agent's route: its turns, each at a corner of the surface, and its end.</summary>
internal sealed class Route
{
    private readonly List<Vector3> _points = [];
    private readonly List<int> _corners = [];
    private int _next;

    /// <summary>The length of the route after the next point, in metres.</summary>
    private float _rest;

    public PathStatus status = PathStatus.Invalid;

    public bool isEmpty => _points.Count == 0;
    public bool isOnLastLeg => _next == _points.Count - 1;

    /// <summary>The point that the agent currently walks to.</summary>
    public Vector3 next => _points[_next];
    public Vector3 afterNext => _points[_next + 1];

    /// <summary>The surface corner at the next point, or -1 at the end.</summary>
    public int nextCorner => _corners[_next];

    public Vector3 lastTurn => _points[^2];
    public ReadOnlySpan<Vector3> ahead => CollectionsMarshal.AsSpan(_points)[_next..];

    public void Clear()
    {
        _points.Clear();
        _corners.Clear();
        _next = 0;
        _rest = 0;
        status = PathStatus.Invalid;
    }

    public void Add(Vector3 point, int corner)
    {
        if (!isEmpty)
            _rest += Vector3.Distance(_points[^1], point);
        _points.Add(point);
        _corners.Add(corner);
    }

    public void Advance()
    {
        _rest -= Vector3.Distance(next, afterNext);
        _next++;
    }

    public void MoveEnd(Vector3 end)
    {
        if (!isOnLastLeg)
            _rest += Vector3.Distance(lastTurn, end) - Vector3.Distance(lastTurn, _points[^1]);
        _points[^1] = end;
    }

    public float LengthFrom(Vector3 position) => Vector3.Distance(position, next) + _rest;
}
