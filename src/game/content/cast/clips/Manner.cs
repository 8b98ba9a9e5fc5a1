namespace Grimsquad.Content;

using static Posing;

/// <summary>The posture and gait of a kind of body. Angles are in radians, lengths in metres.</summary>
internal sealed record Manner(string name)
{
    /// <summary>Distance and duration of one cycle of two steps. Together they give the speed at which the feet don't slip.</summary>
    public float stride { get; init; } = 1.6f;
    public float seconds { get; init; } = 0.84f;
    public float lift { get; init; } = 0.12f;
    public float drop { get; init; } = 0.07f;
    public float spread { get; init; } = 0.12f;

    /// <summary>Share of the cycle that a foot is on the ground; below 0.5 it is a run.</summary>
    public float ground { get; init; } = 0.6f;
    public float bob { get; init; } = 0.035f;

    public float lean { get; init; } = 0.1f;
    public float hunch { get; init; } = 0.25f;

    /// <summary>How far the body leans from side to side, and how far the shoulders turn against the hips.</summary>
    public float sway { get; init; } = 0.09f;
    public float twist { get; init; } = 0.18f;

    public Vector3 head { get; init; } = new(-0.2f, 0, 0);
    public Vector3 leftArm { get; init; } = new(-0.3f, 0, -0.15f);
    public Vector3 rightArm { get; init; } = new(-0.3f, 0, 0.15f);
    public float leftElbow { get; init; } = 0.4f;
    public float rightElbow { get; init; } = 0.4f;
    public float armSwing { get; init; } = 0.15f;
    public Vector3 weapon { get; init; }

    /// <summary>Whether individuals differ in how they hold their heads and arms.</summary>
    public bool isRagged { get; init; }

    public Clip Walk() => new(name, seconds, (phase, individual) =>
    {
        var pose = Pose.Rest;
        float swing = Swing(phase), fall = Wave(phase);
        pose.shift.X = sway * 0.5f * fall;
        pose.turns[Bones.Pelvis] = Turn(lean, -0.6f * twist * swing, -sway * fall);
        new Gait(stride, lift, drop, spread, ground).Walk(ref pose, Joints, phase, Vector2.UnitY, bob);
        Bear(ref pose, individual, swing, fall, 0.05f * Wave(phase * 2));
        return pose;
    }, loops: true, variants: isRagged ? 8 : 1);

    /// <summary>The same gait at two fifths of the speed.</summary>
    public Clip Stroll() =>
        (this with
        {
            name = name + " slowly", stride = stride * 0.62f, seconds = seconds * 1.55f, bob = bob * 0.7f, armSwing = armSwing * 0.7f,
            ground = MathF.Max(ground, 0.58f), lift = lift * 0.8f,
        }).Walk();

    public Clip Stand() => new(name + ", standing", 2.8f, (phase, individual) =>
    {
        var pose = Pose.Rest;
        float drift = Wave(phase);
        pose.shift = new Vector3(0.03f * drift, -drop - 0.008f * Wave(phase * 2), 0);
        pose.turns[Bones.Pelvis] = Turn(lean * 0.6f, 0.05f * drift, -0.04f * drift);
        Step(ref pose, Joints, Bones.LeftThigh, new Vector3(-spread - 0.03f, 0, 0.08f));
        Step(ref pose, Joints, Bones.RightThigh, new Vector3(spread + 0.03f, 0, -0.06f));
        Bear(ref pose, individual, 0.25f * drift, 0.4f * drift, 0.03f * Wave(phase * 2));
        return pose;
    }, loops: true, variants: isRagged ? 8 : 1);

    /// <summary>The same posture for giants, with heavier steps.</summary>
    public Manner AsGiant() => this with
    {
        name = name + " as a giant", isRagged = false, spread = spread + 0.07f,
        bob = 0.06f, sway = sway + 0.05f, twist = 0.3f, hunch = hunch + 0.08f,
        leftArm = new Vector3(-0.4f, 0, -0.5f), rightArm = new Vector3(-0.4f, 0, 0.5f),
        leftElbow = 0.6f, rightElbow = 0.6f, armSwing = 0.45f,
    };

    private static readonly Vector3[] Joints = Anatomy.Joints(0.32f, 0.11f);

    private void Bear(ref Pose pose, int individual, float swing, float fall, float nod)
    {
        var (tilt, bow, skew) = (0f, 0f, 0f);
        var (left, right) = (leftArm, rightArm);
        if (isRagged)
        {
            // Some individuals reach out with both arms, some with one. They lean to the left or right, and one shoulder goes ahead.
            tilt = individual % 2 == 0 ? 0.34f : -0.34f;
            bow = 0.17f * (individual % 3 - 1);
            skew = 0.2f * (individual % 5 - 2);
            float lower = 0.2f + 0.2f * (individual / 2 % 3);
            left.X += individual % 8 is 1 or 6 ? 1.1f : lower - 0.3f;
            right.X += individual % 8 is 3 or 4 ? 1 : 0.5f - lower;
        }
        pose.turns[Bones.Chest] = Turn(hunch + bow + nod, skew + twist * swing, 0.8f * sway * fall + 0.4f * tilt);
        pose.turns[Bones.Head] = Turn(head.X - bow - 0.5f * nod, head.Y - skew - 0.5f * twist * swing, head.Z - tilt);
        pose.turns[Bones.LeftUpperArm] = Turn(left.X - armSwing * swing, left.Y, left.Z);
        pose.turns[Bones.LeftForearm] = Turn(-leftElbow - 0.3f * armSwing * swing);
        pose.turns[Bones.RightUpperArm] = Turn(right.X + armSwing * swing, right.Y, right.Z);
        pose.turns[Bones.RightForearm] = Turn(-rightElbow + 0.3f * armSwing * swing);
        pose.turns[Bones.Weapon] = Turn(weapon.X, weapon.Y, weapon.Z);
    }
}
