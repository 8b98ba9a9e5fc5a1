namespace Grimsquad.Presentation;

/// <summary>Draws a closed line around a polygon, at an offset from its corners: inwards if they run anticlockwise.</summary>
public sealed class ProceduralOutline : Component
{
    public float Thickness = 0.1f;
    [SetOutside] public float Offset;
    public Color color = Color.White;

    /// <summary>Corners in order, in the object's x and y.</summary>
    public List<Vector2> Points = [];

    /// <summary>Moves each corner of the line, if set.</summary>
    public Func<Vector3, Vector3>? DistortionFunction;

    /// <summary>Moves the corners of a polygon along their bisectors. Those on a straight line stay.</summary>
    public static Vector2[] Move(IReadOnlyList<Vector2> points, float offset)
    {
        var moved = new Vector2[points.Count];
        for (int i = 0; i < points.Count; i++)
        {
            var before = Vector2.Normalize(points[i] - points[(i + points.Count - 1) % points.Count]);
            var behind = Vector2.Normalize(points[(i + 1) % points.Count] - points[i]);
            var bisector = before - behind;
            float turn = before.X * behind.Y - before.Y * behind.X;
            moved[i] = bisector.LengthSquared() < 1e-9f ? points[i]
                : points[i] + Vector2.Normalize(bisector) * (turn < 0 ? offset : -offset);
        }
        return moved;
    }

    protected override void Start()
    {
        if (Points.Count < 3)
            return;
        var line = Get<LineRenderer>() ?? sceneObject.Add<LineRenderer>();
        line.isLocal = true;
        line.isClosed = true;
        line.color = color;
        line.width = Thickness;
        line.SetPoints(Array.ConvertAll(Move(Points, Offset), corner =>
            DistortionFunction?.Invoke(new Vector3(corner, 0)) ?? new Vector3(corner, 0)));
    }
}
