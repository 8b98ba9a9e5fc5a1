namespace Grimsquad.Platform;

/// <summary>An axis-aligned rectangle; x points right, y points up.</summary>
public readonly record struct Rect(float x, float y, float width, float height)
{
    public float left => x;
    public float bottom => y;
    public float right => x + width;
    public float top => y + height;
    public Vector2 min => new(x, y);
    public Vector2 max => new(x + width, y + height);
    public Vector2 size => new(width, height);
    public Vector2 center => new(x + width / 2, y + height / 2);

    public static Rect Between(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);

    public static Rect Around(Vector2 center, Vector2 size) => new(center.X - size.X / 2, center.Y - size.Y / 2, size.X, size.Y);

    public bool Contains(Vector2 point) => point.X >= x && point.X < right && point.Y >= y && point.Y < top;

    public bool Intersects(Rect other) => left < other.right && right > other.left && bottom < other.top && top > other.bottom;

    /// <summary>The intersection of both rectangles; its size is 0 if they don't overlap.</summary>
    public Rect And(Rect other)
    {
        var low = Vector2.Max(min, other.min);
        return Between(low, Vector2.Max(low, Vector2.Min(max, other.max)));
    }

    /// <summary>Extends the rectangle by a margin on each side; a negative margin shrinks it.</summary>
    public Rect Grow(float by) => Grow(by, by);

    /// <inheritdoc cref="Grow(float)"/>
    public Rect Grow(float byX, float byY) => new(x - byX, y - byY, width + 2 * byX, height + 2 * byY);

    public Rect Moved(Vector2 by) => new(x + by.X, y + by.Y, width, height);

    /// <summary>A strip along one side, at a distance from it.</summary>
    public Rect FromLeft(float from, float length) => new(x + from, y, length, height);

    /// <inheritdoc cref="FromLeft"/>
    public Rect FromTop(float from, float length) => new(x, top - from - length, width, length);
}
