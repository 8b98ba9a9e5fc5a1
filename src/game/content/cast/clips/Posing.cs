namespace Grimsquad.Content;

/// <summary>
/// Words to write poses with. Turns are in radians about x, y and z: for a limb that hangs down, x below 0 lifts it ahead,
/// and z above 0 lifts it to the right.
/// </summary>
internal static class Posing
{
    public static Quaternion Turn(float x, float y = 0, float z = 0) => Quaternion.CreateFromYawPitchRoll(y, x, z);

    /// <summary>A wave of one pass: 0 at the start, 1 at a quarter.</summary>
    public static float Wave(float phase) => MathF.Sin(phase * MathF.Tau);

    /// <summary>A wave of one pass that begins at its height, as the right foot of a walk does.</summary>
    public static float Swing(float phase) => MathF.Cos(phase * MathF.Tau);

    /// <summary>Grows smoothly from 0 to 1 while a phase goes from one value to another.</summary>
    public static float Rise(float phase, float from, float to)
    {
        float share = Math.Clamp((phase - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }

    /// <summary>Grows from 0 to 1 and sinks back.</summary>
    public static float Swell(float phase, float from, float peak, float to) => phase < peak ? Rise(phase, from, peak) : 1 - Rise(phase, peak, to);

    /// <summary>Turns a forearm or shin and the limb above it so that its end comes to a point in the space of the body they hang on.</summary>
    /// <param name="bendTowards">Where the elbow or knee is to point.</param>
    public static void Reach(ref Pose pose, Vector3[] joints, int upper, Vector3 point, Vector3 bendTowards)
    {
        bool isArm = upper is Bones.LeftUpperArm or Bones.RightUpperArm;
        float first = isArm ? Anatomy.UpperArm : Anatomy.Thigh, second = isArm ? Anatomy.Forearm : Anatomy.Shin;
        var way = point - joints[upper];
        float length = Math.Clamp(way.Length(), MathF.Abs(first - second) + 0.05f, (first + second) * 0.998f);
        float bend = MathF.Acos(Math.Clamp((length * length - first * first - second * second) / (2 * first * second), -1, 1));
        if (isArm)
            bend = -bend; // elbows bend ahead, knees back

        var end = new Vector3(0, -first - second * MathF.Cos(bend), -second * MathF.Sin(bend));
        pose.turns[upper] = Quaternion.Normalize(Align(end, new Vector3(0, -first, 0), way, bendTowards));
        pose.turns[upper + 1] = Turn(bend);
    }

    /// <summary>Puts a foot on a point in the space of the whole figure, however the hips are turned.</summary>
    /// <param name="knee">How far the knee points to the right of ahead.</param>
    public static void Step(ref Pose pose, Vector3[] joints, int thigh, Vector3 point, float knee = 0)
    {
        var toHips = Quaternion.Inverse(pose.turns[Bones.Pelvis]);
        var hips = joints[Bones.Pelvis] + pose.shift;
        Reach(ref pose, joints, thigh, Vector3.Transform(point - hips, toHips), Vector3.Transform(new Vector3(knee, 0, 1), toHips));
    }

    /// <summary>The turn that brings one direction onto another, and what lies beside the first to the side that is asked for.</summary>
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
