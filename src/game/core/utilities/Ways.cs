namespace Grimsquad.Core;

/// <summary>Ways in space, of length 1 or none at all.</summary>
internal static class Ways
{
    public static Vector3 To(Vector3 from, Vector3 to) => Of(to - from);

    public static Vector3 Of(Vector3 way)
    {
        float length = way.Length();
        return length < 0.00001f ? Vector3.Zero : way / length;
    }

    /// <summary>Turns one direction towards another by no more than an angle, in radians. Below 0 it turns away.</summary>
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
