namespace Grimsquad.Platform;

/// <summary>
/// A box, rotated only about the vertical (in degrees). Surfaces are baked from blocks: low ones are ground, the others are obstacles.
/// </summary>
public readonly record struct Block(Vector3 center, Vector3 size, float heading = 0, bool isWalkable = true)
{
    public float top => center.Y + size.Y / 2;
    public float bottom => center.Y - size.Y / 2;
}
