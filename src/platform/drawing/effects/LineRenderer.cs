namespace Grimsquad.Platform;

/// <summary>Draws a band through points.</summary>
public sealed class LineRenderer : Visible<LineRenderer>
{
    public Gradient color = Color.White;
    public float startWidth = 0.1f;
    public float endWidth = 0.1f;

    /// <summary>Joins the last point to the first.</summary>
    public bool isClosed;

    /// <summary>The points are in the object's own space, and move with it.</summary>
    public bool isLocal;

    /// <summary>Lies level, as on the ground, instead of turning to the camera.</summary>
    public bool isFlat;

    /// <summary>Adds its light to what is behind, rather than covering it.</summary>
    public bool isAdditive;

    /// <summary>A soft shine to both sides, which covers what is behind: light alone is lost on snow and in the sun.</summary>
    public Color halo = Color.Clear;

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
