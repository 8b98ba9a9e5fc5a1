namespace Grimsquad.Platform;

internal static class Flatness
{
    /// <summary>The vector as seen from above: x and z.</summary>
    public static Vector2 Flat(this Vector3 vector) => new(vector.X, vector.Z);
}
