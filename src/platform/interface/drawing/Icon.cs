namespace Grimsquad.Platform;

/// <summary>
/// A small picture made of strokes and shapes on a square grid, sharp at every size. Its layers are drawn on top of each other, each in its
/// own colour or in that of the image.
/// </summary>
public sealed class Icon(float grid, params IconLayer[] layers) : Sprite
{
    public override Vector2 size { get; } = new(grid);

    internal override void Draw(Painter painter, Rect within, Color color, float radius)
    {
        foreach (var layer in layers)
            painter.Layer(within, layer, layer.color is { } own ? own with { a = own.a * color.a } : color);
    }
}

/// <summary>The strokes and shapes of an icon that have the same colour. Coordinates start at the upper left, y down.</summary>
public sealed class IconLayer(float grid, Color? color = null)
{
    private enum Kind { Line, Ring, Solid, Arc }

    private readonly record struct Shape(Kind kind, Vector2 a, Vector2 b, float radius, float width, Vector2[] corners);

    private readonly List<Shape> _shapes = [];

    /// <summary>Null uses the colour of the image that shows the icon.</summary>
    public Color? color { get; } = color;

    public void Line(Vector2 from, Vector2 to, float width) => _shapes.Add(new Shape(Kind.Line, from, to, 0, width, []));

    public void Ring(Vector2 center, float radius, float width) => _shapes.Add(new Shape(Kind.Ring, center, default, radius, width, []));

    public void Disc(Vector2 center, float radius) => Line(center, center, radius * 2);

    /// <summary>Adds a part of a ring. Angles are in degrees, clockwise from the right.</summary>
    public void Arc(Vector2 center, float radius, float from, float to, float width)
    {
        float middle = (from + to) / 2 * MathF.PI / 180, half = (to - from) / 2 * MathF.PI / 180;
        _shapes.Add(new Shape(Kind.Arc, center, new Vector2(middle, half), radius, width, []));
    }

    public void Solid(params Vector2[] corners) => _shapes.Add(new Shape(Kind.Solid, default, default, 0, 0, corners));

    /// <summary>Draws the layer as a square bitmap, top row first.</summary>
    internal byte[] Rasterize(int size)
    {
        var pixels = new byte[size * size];
        float unit = grid / size;
        foreach (var shape in _shapes)
        {
            var (min, max) = Reach(shape);
            int left = Clamp(min.X / unit - 1, size), right = Clamp(max.X / unit + 2, size);
            int top = Clamp(min.Y / unit - 1, size), bottom = Clamp(max.Y / unit + 2, size);
            for (int y = top; y < bottom; y++)
            {
                for (int x = left; x < right; x++)
                {
                    float distance = Distance(shape, new Vector2(x + 0.5f, y + 0.5f) * unit) / unit;
                    byte cover = (byte)(Math.Clamp(0.5f - distance, 0, 1) * 255);
                    ref byte pixel = ref pixels[y * size + x];
                    pixel = Math.Max(pixel, cover);
                }
            }
        }
        return pixels;
    }

    private static int Clamp(float pixel, int size) => Math.Clamp((int)pixel, 0, size);

    private static (Vector2 min, Vector2 max) Reach(Shape shape)
    {
        if (shape.kind == Kind.Solid)
            return (shape.corners.Aggregate(Vector2.Min), shape.corners.Aggregate(Vector2.Max));
        var end = shape.kind == Kind.Line ? shape.b : shape.a;
        var reach = new Vector2(shape.radius + shape.width / 2);
        return (Vector2.Min(shape.a, end) - reach, Vector2.Max(shape.a, end) + reach);
    }

    /// <summary>The distance of a point from a shape; negative inside.</summary>
    private static float Distance(Shape shape, Vector2 point)
    {
        var from = point - shape.a;
        switch (shape.kind)
        {
            case Kind.Line:
                return DistanceToLine(point, shape.a, shape.b) - shape.width / 2;
            case Kind.Ring:
                return MathF.Abs(from.Length() - shape.radius) - shape.width / 2;
            case Kind.Arc:
                float angle = MathF.IEEERemainder(MathF.Atan2(from.Y, from.X) - shape.b.X, MathF.Tau);
                if (MathF.Abs(angle) <= shape.b.Y)
                    return MathF.Abs(from.Length() - shape.radius) - shape.width / 2;
                var (sin, cos) = MathF.SinCos(shape.b.X + MathF.CopySign(shape.b.Y, angle));
                return (from - new Vector2(cos, sin) * shape.radius).Length() - shape.width / 2;
            default:
                return DistanceToSolid(shape.corners, point);
        }
    }

    private static float DistanceToLine(Vector2 point, Vector2 a, Vector2 b)
    {
        var along = b - a;
        float length = along.LengthSquared();
        float share = length > 0 ? Math.Clamp(Vector2.Dot(point - a, along) / length, 0, 1) : 0;
        return (point - a - along * share).Length();
    }

    private static float DistanceToSolid(Vector2[] corners, Vector2 point)
    {
        float distance = float.PositiveInfinity;
        bool isInside = false;
        var before = corners[^1];
        foreach (var corner in corners)
        {
            distance = Math.Min(distance, DistanceToLine(point, before, corner));
            if (corner.Y > point.Y != before.Y > point.Y
                && point.X < (before.X - corner.X) * (point.Y - corner.Y) / (before.Y - corner.Y) + corner.X)
                isInside = !isInside;
            before = corner;
        }
        return isInside ? -distance : distance;
    }
}
