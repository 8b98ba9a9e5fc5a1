namespace Grimsquad.Widgets;

/// <summary>An icon in all variants that the interface uses.</summary>
public sealed class IconSet
{
    private const float Grid = 24;

    public IconSet(Action<IconPen> draw, Color? own = null)
    {
        var pen = new IconPen();
        draw(pen);
        line = new Icon(Grid, pen.DrawOutlines());
        full = new Icon(Grid, pen.DrawSilhouette());
        var body = own ?? Look.Soft;
        solid = new Icon(Grid, pen.DrawBody(body), pen.DrawDetails(Color.Mix(body, Color.Hex("1A1420"), 0.6f)));
    }

    /// <summary>Outlines in the image's colour, for actions and things not owned yet.</summary>
    public Icon line { get; }

    /// <summary>A silhouette in the icon's own colours, for things that the player owns.</summary>
    public Icon solid { get; }

    /// <summary>A silhouette in the image's colour.</summary>
    public Icon full { get; }
}

/// <summary>
/// Draws an icon with strokes 2 wide on a grid of 24, from the upper left. Coordinates are given as x, y, x, y and so on.
/// </summary>
public sealed class IconPen
{
    private const float Width = 2;

    private readonly List<Action<IconLayer>> _fills = [], _edges = [], _details = [];

    /// <summary>Adds a line inside the silhouette.</summary>
    public void Line(params float[] places) => _details.Add(layer => Stroke(layer, Points(places)));

    /// <summary>Adds a line that is part of the silhouette.</summary>
    public void Edge(params float[] places) => _edges.Add(layer => Stroke(layer, Points(places)));

    /// <summary>Adds a closed shape.</summary>
    public void Shape(params float[] places) => Shape(Points(places));

    public void Box(float x, float y, float width, float height, float radius)
    {
        List<Vector2> corners = [];
        for (int i = 0; i < 20; i++)
        {
            // Five points round each corner, clockwise from the right
            var (sin, cos) = MathF.SinCos((i / 5 * 4 + i % 5) * MathF.PI / 8);
            var middle = new Vector2(i / 5 is 0 or 3 ? x + width - radius : x + radius, i / 5 < 2 ? y + height - radius : y + radius);
            corners.Add(middle + new Vector2(cos, sin) * radius);
        }
        Shape([.. corners]);
    }

    public void Circle(float x, float y, float radius)
    {
        _fills.Add(layer => layer.Disc(new Vector2(x, y), radius));
        Ring(x, y, radius);
    }

    /// <summary>Adds an open circle.</summary>
    public void Ring(float x, float y, float radius) => _edges.Add(layer => layer.Ring(new Vector2(x, y), radius, Width));

    public void Dot(float x, float y, float radius) => _details.Add(layer => layer.Disc(new Vector2(x, y), radius));

    /// <summary>Adds an arc. Angles are in degrees, clockwise from the right.</summary>
    public void Arc(float x, float y, float radius, float from, float to) =>
        _details.Add(layer => layer.Arc(new Vector2(x, y), radius, from, to, Width));

    internal IconLayer DrawOutlines() => Draw(null, [.. _edges, .. _details]);
    internal IconLayer DrawSilhouette() => Draw(null, [.. _fills, .. _edges, .. _details]);
    internal IconLayer DrawBody(Color color) => Draw(color, [.. _fills, .. _edges]);
    internal IconLayer DrawDetails(Color color) => Draw(color, _details);

    private void Shape(Vector2[] corners)
    {
        _fills.Add(layer => layer.Solid(corners));
        _edges.Add(layer => Stroke(layer, [.. corners, corners[0]]));
    }

    private static IconLayer Draw(Color? color, List<Action<IconLayer>> strokes)
    {
        var layer = new IconLayer(24, color);
        foreach (var stroke in strokes)
            stroke(layer);
        return layer;
    }

    private static void Stroke(IconLayer layer, Vector2[] points)
    {
        for (int i = 1; i < points.Length; i++)
            layer.Line(points[i - 1], points[i], Width);
    }

    private static Vector2[] Points(float[] places) => [.. places.Chunk(2).Select(place => new Vector2(place[0], place[1]))];
}
