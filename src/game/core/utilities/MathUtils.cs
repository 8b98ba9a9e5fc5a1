namespace Grimsquad.Core;

/// <summary>Rotations and directions on the grid.</summary>
public static class MathUtils
{
    /// <summary>
    /// Rotates a vector counter-clockwise, in degrees. Results of other angles than quarter turns are rounded to whole tiles.
    /// </summary>
    public static Vector2Int RotateVector2Int(Vector2Int vector, int angle)
    {
        switch ((angle % 360 + 360) % 360)
        {
            case 0: return vector;
            case 90: return new(-vector.y, vector.x);
            case 180: return -vector;
            case 270: return new(vector.y, -vector.x);
        }
        var (sin, cos) = MathF.SinCos(angle * Headings.DegreesToRadians);
        return new((int)MathF.Round(vector.x * cos - vector.y * sin), (int)MathF.Round(vector.x * sin + vector.y * cos));
    }

    /// <summary>The direction of a unit step in degrees, clockwise from up; 0 for other vectors.</summary>
    public static int Vector2IntToRotation(Vector2Int vector) => vector switch
    {
        (1, 0) => 90,
        (0, -1) => 180,
        (-1, 0) => 270,
        _ => 0,
    };

    public static bool IsOutOfBounds<T>(Vector2Int point, T[,] grid) =>
        (uint)point.x >= (uint)grid.GetLength(0) || (uint)point.y >= (uint)grid.GetLength(1);

    /// <summary>The unit step towards a point. Diagonal directions use x.</summary>
    public static Vector2Int NormalizeDirection(Vector2Int vector) =>
        vector.x != 0 ? new(Math.Sign(vector.x), 0) : new(0, Math.Sign(vector.y));
}
