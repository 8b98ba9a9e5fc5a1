namespace Grimsquad.Platform;

/// <summary>
/// A box that stands upright, perhaps turned about the vertical (in degrees). Walkable surfaces are baked from these:
/// one walks on the low ones and around the others.
/// </summary>
public readonly record struct Block(Vector3 center, Vector3 size, float heading = 0, bool isWalkable = true)
{
    public float top => center.Y + size.Y / 2;
    public float bottom => center.Y - size.Y / 2;
}
