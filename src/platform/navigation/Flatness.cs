namespace Grimsquad.Platform;

internal static class Flatness
{
    /// <summary>A point or way as seen from above.</summary>
    public static Vector2 Flat(this Vector3 vector) => new(vector.X, vector.Z);
}
