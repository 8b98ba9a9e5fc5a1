namespace Grimsquad.Content;

using static Posing;

/// <summary>How a body carries itself on its feet.</summary>
/// <param name="stride">How far the body comes in one pass of two steps, in metres; the feet stay where they are set down.</param>
/// <param name="lift">How high the feet are raised.</param>
/// <param name="drop">How far the hips sink below a straight stand.</param>
/// <param name="spread">How far the feet stand apart.</param>
/// <param name="ground">The share of a pass that a foot spends on the ground: below a half it is a run.</param>
internal readonly record struct Gait(float stride, float lift, float drop, float spread, float ground)
{
    /// <summary>Sets the legs for a phase of a walk in a direction, x to the right and y ahead, and lets the hips rise and sink.</summary>
    /// <param name="knees">How far the knees point to the right of ahead, for a body that goes aside.</param>
    public void Walk(ref Pose pose, Vector3[] joints, float phase, Vector2 direction, float bob = 0.03f, float knees = 0)
    {
        // Highest in the middle of a step, or between two when running.
        float high = MathF.Cos((phase * 2 - ground) * MathF.Tau);
        pose.shift += new Vector3(0, -drop + (ground < 0.5f ? -high : high) * bob, 0);
        Step(ref pose, joints, Bones.RightThigh, Foot(phase, direction, spread), knees + 0.1f);
        Step(ref pose, joints, Bones.LeftThigh, Foot(phase + 0.5f, direction, -spread), knees - 0.1f);
    }

    private Vector3 Foot(float phase, Vector2 direction, float side)
    {
        phase -= MathF.Floor(phase);
        float onGround = stride * ground;
        float along, height = 0;
        if (phase < ground)
        {
            along = onGround * (0.5f - phase / ground);
        }
        else
        {
            float swing = (phase - ground) / (1 - ground);
            along = onGround * (Rise(swing, 0, 1) - 0.5f);
            height = lift * MathF.Sin(MathF.Pow(swing, 0.8f) * MathF.PI);
        }
        return new Vector3(side + direction.X * along, height, direction.Y * along);
    }
}
