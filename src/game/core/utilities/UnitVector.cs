namespace Grimsquad.Core;

/// <summary>Directions in space, with a length of 1 or 0.</summary>
internal static class UnitVector
{
    public static Vector3 FromTo(Vector3 from, Vector3 to) => Of(to - from);

    public static Vector3 Of(Vector3 way)
    {
        float length = way.Length();
        return length < 0.00001f ? Vector3.Zero : way / length;
    }

    /// <summary>Turns a direction towards another by at most an angle in radians. Negative angles turn it away.</summary>
    public static Vector3 Turn(Vector3 from, Vector3 to, float most)
    {
        if (from == Vector3.Zero || to == Vector3.Zero)
            return to;
        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(from, to) / (from.Length() * to.Length()), -1, 1));
        if (most >= angle)
            return to;
        var axis = Vector3.Cross(from, to);
        axis = axis.LengthSquared() < 1e-10f ? Vector3.UnitY : Vector3.Normalize(axis);
        return Vector3.Transform(from, Quaternion.CreateFromAxisAngle(axis, MathF.Max(most, angle - MathF.PI)));
    }
}
