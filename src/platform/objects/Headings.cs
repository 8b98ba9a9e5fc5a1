namespace Grimsquad.Platform;

/// <summary>Converts between directions, headings and rotations. Angles are in degrees; right and down are positive.</summary>
public static class Headings
{
    public const float DegreesToRadians = MathF.PI / 180;

    /// <summary>The heading of a direction on the ground, in [0, 360): 0 along z, 90 along x.</summary>
    public static float Of(Vector3 direction)
    {
        float heading = MathF.Atan2(direction.X, direction.Z) / DegreesToRadians;
        return heading < 0 ? heading + 360 : heading;
    }

    public static Vector3 ToDirection(float heading)
    {
        var (sin, cos) = MathF.SinCos(heading * DegreesToRadians);
        return new Vector3(sin, 0, cos);
    }

    public static Quaternion ToRotation(float heading) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, heading * DegreesToRadians);

    /// <summary>A rotation about z, then x, then y.</summary>
    public static Quaternion ToRotation(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(y * DegreesToRadians, x * DegreesToRadians, z * DegreesToRadians);

    /// <summary>The rotation that looks along a direction and stays upright.</summary>
    public static Quaternion Look(Vector3 direction)
    {
        float flat = MathF.Sqrt(direction.X * direction.X + direction.Z * direction.Z);
        return Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), MathF.Atan2(-direction.Y, flat), 0);
    }

    /// <summary>The shortest turn from one heading to another, in (-180, 180].</summary>
    public static float Between(float from, float to)
    {
        float turn = (to - from) % 360;
        return turn > 180 ? turn - 360 : turn <= -180 ? turn + 360 : turn;
    }

    /// <summary>Turns a heading towards another by at most <paramref name="step"/> degrees.</summary>
    public static float Towards(float from, float to, float step)
    {
        float turn = Between(from, to);
        return MathF.Abs(turn) <= step ? to : from + MathF.Sign(turn) * step;
    }
}
