namespace Grimsquad.Platform;

/// <summary>A smooth movement through given poses, each at its phase.</summary>
public sealed class PoseCurve(params (float phase, Pose pose)[] keys)
{
    public Pose Evaluate(float phase)
    {
        int next = 1;
        while (next < keys.Length - 1 && keys[next].phase <= phase)
            next++;
        var (from, to) = (keys[next - 1], keys[next]);
        float span = to.phase - from.phase, share = Math.Clamp((phase - from.phase) / span, 0, 1);

        var pose = Pose.Rest;
        for (int i = 0; i < Bones.Count; i++)
        {
            var start = from.pose.turns[i];
            var end = Near(to.pose.turns[i], start);
            var leaving = SlopeAt(next - 1, i, start) * span;
            var arriving = SlopeAt(next, i, end) * span;
            pose.turns[i] = Quaternion.Normalize(new Quaternion(
                Curve.Bend(start.X, leaving.X, end.X, arriving.X, share), Curve.Bend(start.Y, leaving.Y, end.Y, arriving.Y, share),
                Curve.Bend(start.Z, leaving.Z, end.Z, arriving.Z, share), Curve.Bend(start.W, leaving.W, end.W, arriving.W, share)));
        }
        var (shiftFrom, shiftTo) = (from.pose.shift, to.pose.shift);
        var (slopeFrom, slopeTo) = (ShiftSlopeAt(next - 1) * span, ShiftSlopeAt(next) * span);
        pose.shift = new Vector3(Curve.Bend(shiftFrom.X, slopeFrom.X, shiftTo.X, slopeTo.X, share),
            Curve.Bend(shiftFrom.Y, slopeFrom.Y, shiftTo.Y, slopeTo.Y, share),
            Curve.Bend(shiftFrom.Z, slopeFrom.Z, shiftTo.Z, slopeTo.Z, share));
        return pose;
    }

    /// <summary>The speed of a limb at a key, from the keys before and after it. It is 0 at both ends.</summary>
    private Quaternion SlopeAt(int key, int limb, Quaternion turn)
    {
        if (key == 0 || key == keys.Length - 1)
            return default;
        var (before, after) = (keys[key - 1], keys[key + 1]);
        return (Near(after.pose.turns[limb], turn) - Near(before.pose.turns[limb], turn)) * (1 / (after.phase - before.phase));
    }

    private Vector3 ShiftSlopeAt(int key) => key == 0 || key == keys.Length - 1
        ? default
        : (keys[key + 1].pose.shift - keys[key - 1].pose.shift) / (keys[key + 1].phase - keys[key - 1].phase);

    /// <summary>A rotation has two quaternions; this returns the one on the same side as another quaternion.</summary>
    private static Quaternion Near(Quaternion turn, Quaternion other) => Quaternion.Dot(turn, other) < 0 ? -turn : turn;
}
