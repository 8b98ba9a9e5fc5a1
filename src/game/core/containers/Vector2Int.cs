namespace Grimsquad.Core;

/// <summary>A tile of the map, or a step between tiles. x points right, y forwards.</summary>
public readonly record struct Vector2Int(int x, int y)
{
    public static readonly Vector2Int Up = new(0, 1), Down = new(0, -1), Right = new(1, 0), Left = new(-1, 0);

    /// <summary>The steps to the four neighbouring tiles, clockwise.</summary>
    public static readonly IReadOnlyList<Vector2Int> Sides = [Up, Right, Down, Left];

    public static Vector2Int operator +(Vector2Int a, Vector2Int b) => new(a.x + b.x, a.y + b.y);
    public static Vector2Int operator -(Vector2Int a, Vector2Int b) => new(a.x - b.x, a.y - b.y);
    public static Vector2Int operator -(Vector2Int a) => new(-a.x, -a.y);
    public static Vector2Int operator *(Vector2Int a, int times) => new(a.x * times, a.y * times);

    public static Vector2Int Min(Vector2Int a, Vector2Int b) => new(Math.Min(a.x, b.x), Math.Min(a.y, b.y));
    public static Vector2Int Max(Vector2Int a, Vector2Int b) => new(Math.Max(a.x, b.x), Math.Max(a.y, b.y));

    public override string ToString() => $"{x},{y}";
}

/// <summary>A rectangle of tiles.</summary>
public readonly record struct RectInt(int x, int y, int width, int height)
{
    public Vector2Int position => new(x, y);
}
