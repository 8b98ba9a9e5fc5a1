namespace Grimsquad.Platform;

/// <summary>Draws a band through a list of points.</summary>
public sealed class LineRenderer : Visible<LineRenderer>
{
    public Gradient color = Color.White;
    public float startWidth = 0.1f;
    public float endWidth = 0.1f;

    /// <summary>Whether the last point is connected to the first.</summary>
    public bool isClosed;

    /// <summary>Whether the points are in the object's own space and move with it.</summary>
    public bool isLocal;

    /// <summary>Whether the band lies flat on the ground instead of facing the camera.</summary>
    public bool isFlat;

    /// <summary>Whether the colour is added to the background instead of covering it.</summary>
    public bool isAdditive;

    /// <summary>
    /// The colour of a soft glow on both sides. It covers the background, since added light is invisible on snow and in the sun.
    /// </summary>
    public Color halo = Color.Clear;

    /// <summary>The width in metres of a dark edge on both sides, which keeps the band visible on ground of the same colour.</summary>
    public float edge;

    private Vector3[] _points = [];
    private int _count;

    /// <summary>New points start at zero.</summary>
    public int pointCount
    {
        get => _count;
        set
        {
            if (_points.Length < value)
                Array.Resize(ref _points, value);
            if (value > _count)
                Array.Clear(_points, _count, value - _count);
            _count = value;
        }
    }

    public Span<Vector3> points => _points.AsSpan(0, _count);

    public float width
    {
        set => startWidth = endWidth = value;
    }

    public void SetPoints(ReadOnlySpan<Vector3> points)
    {
        pointCount = points.Length;
        points.CopyTo(_points);
    }
}
