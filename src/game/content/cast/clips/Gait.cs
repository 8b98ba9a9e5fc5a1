namespace Grimsquad.Content;

using static Posing;

/// <summary>The movement of the legs in walking and running.</summary>
/// <param name="stride">Distance covered in one cycle of two steps, in metres. At the matching speed the feet don't slip.</param>
/// <param name="lift">How high the feet are lifted, in metres.</param>
/// <param name="drop">How far the hips are below those of a straight stand, in metres.</param>
/// <param name="spread">Distance of each foot from the middle, in metres.</param>
/// <param name="ground">Share of the cycle that a foot is on the ground; below 0.5 it is a run.</param>
internal readonly record struct Gait(float stride, float lift, float drop, float spread, float ground)
{
    /// <summary>
    /// Poses the legs for a phase of the cycle, and moves the hips up and down. In the direction, x is right and y is ahead.
    /// </summary>
    /// <param name="knees">How far the knees point to the right, for walking sideways.</param>
    public void Walk(ref Pose pose, Vector3[] joints, float phase, Vector2 direction, float bob = 0.03f, float knees = 0)
    {
        // The hips are highest in the middle of a step, or between two steps when running.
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
