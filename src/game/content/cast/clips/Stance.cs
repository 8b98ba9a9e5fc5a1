namespace Grimsquad.Content;

using static Posing;

/// <summary>One pose of a clip, written with only the values that differ from a normal stand.</summary>
internal sealed record Stance
{
    private static readonly Vector3[] Joints = Anatomy.Joints(0.32f, 0.11f);

    /// <summary>Offset of the body from its feet: to the right, up and ahead.</summary>
    public Vector3 body { get; init; } = new(0, -0.08f, 0);
    public Vector3 hips { get; init; }
    public Vector3 chest { get; init; } = new(0.15f, 0, 0);
    public Vector3 head { get; init; } = new(-0.15f, 0, 0);
    public Vector3 leftArm { get; init; } = new(-0.4f, 0, -0.2f);
    public Vector3 rightArm { get; init; } = new(-0.4f, 0, 0.2f);
    public float leftElbow { get; init; } = 0.5f;
    public float rightElbow { get; init; } = 0.5f;
    public Vector3 weapon { get; init; }

    /// <summary>Places of the feet. If null, the legs are posed by their angles.</summary>
    public (Vector3 left, Vector3 right)? feet { get; init; } = (new(-0.17f, 0, 0.2f), new(0.17f, 0, -0.16f));
    public Vector3 leftLeg { get; init; }
    public Vector3 rightLeg { get; init; }
    public float leftKnee { get; init; }
    public float rightKnee { get; init; }

    public Pose ToPose()
    {
        var pose = Pose.Rest;
        pose.shift = body;
        pose.turns[Bones.Pelvis] = Turn(hips.X, hips.Y, hips.Z);
        pose.turns[Bones.Chest] = Turn(chest.X, chest.Y, chest.Z);
        pose.turns[Bones.Head] = Turn(head.X, head.Y, head.Z);
        pose.turns[Bones.LeftUpperArm] = Turn(leftArm.X, leftArm.Y, leftArm.Z);
        pose.turns[Bones.LeftForearm] = Turn(-leftElbow);
        pose.turns[Bones.RightUpperArm] = Turn(rightArm.X, rightArm.Y, rightArm.Z);
        pose.turns[Bones.RightForearm] = Turn(-rightElbow);
        pose.turns[Bones.Weapon] = Turn(weapon.X, weapon.Y, weapon.Z);
        if (feet is { } placed)
        {
            Step(ref pose, Joints, Bones.LeftThigh, placed.left);
            Step(ref pose, Joints, Bones.RightThigh, placed.right);
        }
        else
        {
            pose.turns[Bones.LeftThigh] = Turn(leftLeg.X, leftLeg.Y, leftLeg.Z);
            pose.turns[Bones.LeftShin] = Turn(leftKnee);
            pose.turns[Bones.RightThigh] = Turn(rightLeg.X, rightLeg.Y, rightLeg.Z);
            pose.turns[Bones.RightShin] = Turn(rightKnee);
        }
        return pose;
    }

    /// <summary>Creates a clip from stances, each at its share of the duration.</summary>
    public static Clip Clip(string name, float seconds, params (float at, Stance stance)[] moments)
    {
        var curve = new Lazy<PoseCurve>(() => new PoseCurve([.. moments.Select(moment => (moment.at, moment.stance.ToPose()))]));
        return new Clip(name, seconds, phase => curve.Value.Evaluate(phase));
    }
}
