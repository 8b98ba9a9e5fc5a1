namespace Grimsquad.Content;

/// <summary>
/// Helpers for writing poses. Angles are in radians around x, y and z. For a limb that hangs down, negative x lifts it forward and positive
/// z lifts it to the right.
/// </summary>
internal static class Posing
{
    public static Quaternion Turn(float x, float y = 0, float z = 0) => Quaternion.CreateFromYawPitchRoll(y, x, z);

    /// <summary>A sine wave over one cycle: 0 at the start, 1 at a quarter.</summary>
    public static float Wave(float phase) => MathF.Sin(phase * MathF.Tau);

    /// <summary>A cosine wave over one cycle: 1 at the start, like the right foot of a walk.</summary>
    public static float Swing(float phase) => MathF.Cos(phase * MathF.Tau);

    /// <summary>Rises smoothly from 0 to 1 between two values of the phase.</summary>
    public static float Rise(float phase, float from, float to)
    {
        float share = Math.Clamp((phase - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }

    /// <summary>Rises smoothly from 0 to 1 and falls back.</summary>
    public static float Swell(float phase, float from, float peak, float to) =>
        phase < peak ? Rise(phase, from, peak) : 1 - Rise(phase, peak, to);

    /// <summary>Bends an arm or leg so that its end reaches a point, given relative to the body part it hangs on.</summary>
    /// <param name="bendTowards">The direction that the elbow or knee points in.</param>
    public static void Reach(ref Pose pose, Vector3[] joints, int upper, Vector3 point, Vector3 bendTowards)
    {
        bool isArm = upper is Bones.LeftUpperArm or Bones.RightUpperArm;
        float first = isArm ? Anatomy.UpperArm : Anatomy.Thigh, second = isArm ? Anatomy.Forearm : Anatomy.Shin;
        var way = point - joints[upper];
        float length = Math.Clamp(way.Length(), MathF.Abs(first - second) + 0.05f, (first + second) * 0.998f);
        float bend = MathF.Acos(Math.Clamp((length * length - first * first - second * second) / (2 * first * second), -1, 1));
        if (isArm)
            bend = -bend; // elbows bend forwards, knees backwards

        var end = new Vector3(0, -first - second * MathF.Cos(bend), -second * MathF.Sin(bend));
        pose.turns[upper] = Quaternion.Normalize(Align(end, new Vector3(0, -first, 0), way, bendTowards));
        pose.turns[upper + 1] = Turn(bend);
    }

    /// <summary>Puts a foot on a point, given relative to the whole figure, however the hips are turned.</summary>
    /// <param name="knee">How far the knee points to the right.</param>
    public static void Step(ref Pose pose, Vector3[] joints, int thigh, Vector3 point, float knee = 0)
    {
        var toHips = Quaternion.Inverse(pose.turns[Bones.Pelvis]);
        var hips = joints[Bones.Pelvis] + pose.shift;
        Reach(ref pose, joints, thigh, Vector3.Transform(point - hips, toHips), Vector3.Transform(new Vector3(knee, 0, 1), toHips));
    }

    /// <summary>
    /// Returns the rotation that turns one direction into another, and brings a second direction as close as possible to its own target.
    /// </summary>
    private static Quaternion Align(Vector3 from, Vector3 fromBeside, Vector3 to, Vector3 toBeside)
    {
        var turn = Matrix4x4.Transpose(Basis(from, fromBeside)) * Basis(to, toBeside);
        return Quaternion.CreateFromRotationMatrix(turn);
    }

    private static Matrix4x4 Basis(Vector3 along, Vector3 beside)
    {
        along = Vector3.Normalize(along);
        beside = Vector3.Normalize(beside - along * Vector3.Dot(beside, along));
        var across = Vector3.Cross(along, beside);
        return new Matrix4x4(along.X, along.Y, along.Z, 0, beside.X, beside.Y, beside.Z, 0, across.X, across.Y, across.Z, 0, 0, 0, 0, 1);
    }
}
