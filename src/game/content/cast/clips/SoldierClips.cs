/*
 * Makes the squad's clips for standing, running, strafing, parachuting, climbing, signalling and
 * slashing. The cyclic leg clips compute a pose from the phase: they turn the pelvis first, then
 * let Gait or Step place the feet against it. The others mostly blend between stances at fixed
 * shares of their length, and some share a stance so that one can follow another without a jump.
 * Clips that depend on a direction or a kind of cut are made by methods, the rest once as static
 * fields. Some clips also call named events at set phases.
 */
namespace Grimsquad.Content;

using static Posing;

/// <summary>The squad's clips for the legs and for the whole body. <see cref="Handling"/> has those for the hands.</summary>
internal static class SoldierClips
{
    private static readonly Vector3[] Joints = Anatomy.Soldier;
    /// <summary>
    /// At 0.46 seconds a cycle, as in Strafe, 2 metres of stride match about 4.3 metres per second.
    /// A change of stride or duration changes the speed at which the feet don't slip. With each
    /// foot down for 0.46 of the cycle, both are in the air for 0.08 of it.
    /// </summary>
    private static readonly Gait Jog = new(stride: 2, lift: 0.2f, drop: 0.1f, spread: 0.13f, ground: 0.46f);
    /// <summary>
    /// At the 0.62 seconds of Run this matches about 4.5 metres per second. Both feet are in the
    /// air for a fifth of the cycle.
    /// </summary>
    private static readonly Gait Sprint = new(stride: 2.8f, lift: 0.34f, drop: 0.1f, spread: 0.09f, ground: 0.4f);

    /// <summary>
    /// Lasts 2.6 seconds, like Handling.Carry, so that both breathe at the same pace. The event
    /// comes near the end of each loop, after about 2.55 seconds.
    /// </summary>
    public static readonly Clip Stand = new Clip("stand", 2.6f, phase =>
    {
        var pose = Pose.Rest;
        // Only the hips rise and sink, by 8 millimetres. The feet are put on fixed points below,
        // so the knees take up the movement.
        pose.shift.Y = -0.06f + 0.008f * Wave(phase);
        // The yaw of 0.25 is what Handling.HipsTurn counts on. Shift and pelvis must be set before
        // the two calls of Step, which read them to find the legs' place.
        pose.turns[Bones.Pelvis] = Turn(0.02f, 0.25f);
        Step(ref pose, Joints, Bones.LeftThigh, new Vector3(-0.16f, 0, 0.18f));
        Step(ref pose, Joints, Bones.RightThigh, new Vector3(0.19f, 0, -0.15f), 0.6f);
        return pose;
    }, loops: true).Call(0.98f, "ChangeIdleAnimation");

    /// <summary>Looks over one shoulder, then over the other.</summary>
    public static readonly Clip LookAround = new("look around", 2.4f, static phase =>
    {
        var pose = Pose.Rest;
        // Goes to 1 at a quarter of the clip and to -1 at three quarters, which is right first,
        // then left. The two swells overlap between 0.5 and 0.55, so the head passes the middle
        // without stopping.
        float aside = Swell(phase, 0, 0.25f, 0.55f) - Swell(phase, 0.5f, 0.75f, 1);
        // The -0.4 roughly takes back the hips' 0.25 and the chest's turn in a carried grip, 0.1
        // to 0.2. The yaw therefore runs from 0.45 down to -1.25 and ends where it began.
        pose.turns[Bones.Head] = Turn(-0.05f, -0.4f + 0.85f * aside);
        return pose;
    });

    public static readonly Clip Run = WithSteps(new Clip("run", 0.62f, phase =>
    {
        var pose = Pose.Rest;
        float swing = Swing(phase);
        // At phase 0 the right foot is ahead and the negative yaw brings the right hip forward
        // with it. Handling.Run counts on this -0.14 to keep the head straight, and on the same
        // length of 0.62 seconds.
        pose.turns[Bones.Pelvis] = Turn(0.16f, -0.14f * swing, 0.05f * Wave(phase));
        Sprint.Walk(ref pose, Joints, phase, Vector2.UnitY, 0.05f);
        return pose;
    }, loops: true));

    /// <summary>
    /// Walks in a direction while the upper body looks ahead. The direction is in eighths of a turn, clockwise from ahead.
    /// </summary>
    public static Clip Strafe(int eighth)
    {
        // Eighth 2 gives sin 1 and cos 0, a walk to the right with knees at 0.8. Eighth 3 goes
        // back and right, with knees at about -0.57. The limit is -0.1 rather than 0 because the
        // cosine of a quarter turn can come out slightly negative, which would flip the knees in a
        // walk straight to the side.
        var (sin, cos) = MathF.SinCos(eighth * MathF.Tau / 8);
        // The knees turn with the direction as far as hips allow. Backwards they point the other way.
        float knees = cos > -0.1f ? 0.8f * sin : -0.8f * sin;
        return WithSteps(new Clip($"walk {eighth * 45}", 0.46f, phase =>
        {
            var pose = Pose.Rest;
            float swing = Swing(phase);
            // The 0.25 stays in each direction, so that the weapon from Handling keeps pointing
            // ahead. The cosine makes the body lean forward when walking ahead and back when
            // walking backwards; the sine leans it to the side it walks to.
            pose.turns[Bones.Pelvis] = Turn(0.08f * cos, 0.25f - 0.08f * swing * cos, 0.03f * Wave(phase) - 0.07f * sin);
            Jog.Walk(ref pose, Joints, phase, new Vector2(sin, cos), 0.03f, knees);
            return pose;
        }, loops: true));
    }

    /// <summary>Comes down by parachute within two seconds.</summary>
    public static readonly Clip Descend = new("descend", 2, phase =>
    {
        // The swinging fades out towards the ground. Between 0.7 and 0.95 the legs get ready for
        // landing: both knees end at a bend of 0.3.
        float sway = MathF.Sin(phase * 9) * (1 - phase), ready = Rise(phase, 0.7f, 0.95f);
        // The height falls from 15 metres through about 6.2 at half time to 0, and the fall slows
        // from about 10 to 5 metres per second. The body also drifts 1.5 metres forward, to end on
        // the figure's own place. The legs are posed by angles, without points for the feet, since
        // there is no ground to stand on yet.
        var pose = new Stance
        {
            body = new(0.5f * sway, 15 * (1 - phase) * (1 - 0.35f * phase), -1.5f * (1 - phase)),
            hips = new(-0.15f + 0.1f * ready, 0, -0.14f * sway), chest = new(0.1f, 0, 0), head = new(0.35f, 0, 0),
            leftArm = new(-2.7f, 0, -0.35f), rightArm = new(-2.7f, 0, 0.35f), leftElbow = 0.5f, rightElbow = 0.5f,
            weapon = new(1.57f, 0, 0), feet = null,
            leftLeg = new(-0.5f + 0.2f * ready + 0.15f * sway, 0, -0.12f), rightLeg = new(-0.25f - 0.15f * sway, 0, 0.12f),
            leftKnee = 0.7f - 0.4f * ready, rightKnee = 0.5f - 0.2f * ready,
        };
        return pose.ToPose();
    });

    /// <summary>Lands on one knee, looks round and gets up.</summary>
    public static readonly Clip TouchDown = Stance.Clip("touch down", 0.95f,
        (0, new() { body = new(0, -0.05f, 0), leftArm = new(-2.5f, 0, -0.5f), rightArm = new(-2.5f, 0, 0.5f), weapon = new(1.57f, 0, 0) }),
        (0.16f, new()
        {
            body = new(0, -0.45f, 0), hips = new(0.3f, 0, 0), chest = new(0.5f, 0, 0), head = new(-0.3f, 0, 0),
            leftArm = new(-0.9f, 0, -0.3f), leftElbow = 0.1f, rightArm = new(0.3f, 0, 0.8f), weapon = new(0.8f, 0, 0),
            feet = (new(-0.16f, 0, 0.28f), new(0.16f, 0.06f, -0.3f)),
        }),
        (0.45f, new()
        {
            body = new(0, -0.42f, 0), hips = new(0.25f, 0, 0), chest = new(0.3f, 0.3f, 0), head = new(-0.5f, 0.5f, 0),
            leftArm = new(-0.9f, 0, -0.2f), leftElbow = 0.2f, rightArm = new(0.2f, 0, 0.6f), weapon = new(0.6f, 0, 0),
            feet = (new(-0.16f, 0, 0.28f), new(0.16f, 0.06f, -0.3f)),
        }),
        (1, new()
        {
            chest = new(0.08f, 0.2f, 0), head = new(0, -0.3f, 0), leftArm = new(-0.7f, 0, 0), leftElbow = 1,
            rightArm = new(-0.3f, 0, 0.1f), rightElbow = 1.1f,
        }));

    /// <summary>Waves to the helicopter, then puts the weapon on the back.</summary>
    public static readonly Clip Signal = Stance.Clip("signal", 2.1f,
        (0, new()),
        (0.2f, Waving(-0.3f)), (0.32f, Waving(0.35f)), (0.44f, Waving(-0.3f)), (0.56f, Waving(0.35f)), (0.68f, Waving(-0.1f)),
        (0.86f, new()
        {
            chest = new(0.1f, -0.3f, 0), head = new(0, 0.3f, 0), leftArm = new(-0.3f, 0, -0.2f), rightArm = new(-2.6f, 0, 0.5f),
            rightElbow = 2, weapon = new(-0.6f, 0, 0),
        }),
        (1, new() { leftArm = new(-0.6f, 0, -0.2f), rightArm = new(-1, 0, 0.2f) })).Call(0.87f, "WeaponUnequippedEvent");

    /// <summary>Jumps to the ladder and climbs to the third rung.</summary>
    public static readonly Clip Climb = Stance.Clip("climb", 1.6f,
        (0, new()),
        (0.14f, new()
        {
            body = new(0, -0.34f, 0), hips = new(0.3f, 0, 0), chest = new(0.4f, 0, 0), head = new(-0.8f, 0, 0),
            leftArm = new(0.6f, 0, -0.3f), rightArm = new(0.6f, 0, 0.3f),
        }),
        (0.32f, Hanging(0.55f, 0)), (0.55f, Hanging(0.8f, 1)), (0.78f, Hanging(1.05f, -1)), (1, Hanging(1.25f, 1)));

    /// <summary>
    /// Takes the same stance as the last one of Climb, so height and limbs carry on from there.
    /// Only the hips differ: pitch and roll are a quarter of a cycle apart, which makes them circle
    /// instead of swinging to and fro.
    /// </summary>
    public static readonly Clip Hang = new("hang", 1.8f, phase => (Hanging(1.25f, 1) with
    {
        hips = new(0.12f + 0.1f * Wave(phase), 0, 0.06f * Swing(phase)),
    }).ToPose(), loops: true);

    /// <summary>A cut from the right, from the left, or from above. Each hits after a quarter of the clip.</summary>
    public static Clip Slash(int roll, float seconds) => Stance.Clip($"slash {roll}", seconds, roll switch
    {
        0 =>
        [
            (0, Guard),
            (0.16f, new()
            {
                body = new(0, -0.12f, -0.06f), hips = new(0, 0.5f, 0), chest = new(0.05f, 0.7f, 0), head = new(-0.1f, -0.9f, 0),
                leftArm = new(-1, 0, 0.2f), rightArm = new(-1.3f, 0.9f, 0.2f), rightElbow = 0.9f, weapon = new(0.2f, 0, 0),
            }),
            (0.3f, new()
            {
                body = new(0, -0.2f, 0.16f), hips = new(0.15f, -0.1f, 0), chest = new(0.25f, -0.3f, 0), head = new(-0.3f, 0.3f, 0),
                leftArm = new(0.3f, 0, -0.8f), rightArm = new(-1.25f, -0.1f, 0), rightElbow = 0.1f, weapon = new(1.3f, 0, 0),
            }),
            (0.5f, new()
            {
                body = new(0, -0.19f, 0.16f), hips = new(0.15f, -0.5f, 0), chest = new(0.3f, -0.8f, 0), head = new(-0.3f, 0.9f, 0),
                leftArm = new(0.5f, 0, -0.9f), rightArm = new(-1, -0.9f, 0), rightElbow = 0.4f, weapon = new(1.6f, 0, 0),
            }),
            (1, Guard),
        ],
        1 =>
        [
            (0, Guard),
            (0.16f, new()
            {
                body = new(0, -0.14f, -0.04f), hips = new(0, -0.5f, 0), chest = new(0.1f, -0.7f, 0), head = new(-0.2f, 0.9f, 0),
                leftArm = new(-0.6f, 0, -0.3f), rightArm = new(-1.3f, -1.1f, 0), rightElbow = 1.1f, weapon = new(0.3f, 0, 0),
            }),
            (0.3f, new()
            {
                body = new(0, -0.2f, 0.16f), hips = new(0.15f, 0.1f, 0), chest = new(0.2f, 0.3f, 0), head = new(-0.3f, -0.3f, 0),
                leftArm = new(0.2f, 0, -0.7f), rightArm = new(-1.3f, 0.2f, 0), rightElbow = 0.1f, weapon = new(1.3f, 0, 0),
            }),
            (0.5f, new()
            {
                body = new(0, -0.16f, 0.1f), hips = new(0.05f, 0.5f, 0), chest = new(0.1f, 0.6f, 0), head = new(-0.2f, -0.9f, 0),
                leftArm = new(0.2f, 0, -0.8f), rightArm = new(-1.4f, 1.1f, 0.2f), rightElbow = 0.3f, weapon = new(1.5f, 0, 0),
            }),
            (1, Guard),
        ],
        _ =>
        [
            (0, Guard),
            (0.16f, new()
            {
                body = new(0, 0, -0.08f), hips = new(-0.15f, 0.1f, 0), chest = new(-0.35f, 0.2f, 0), head = new(0.2f, -0.2f, 0),
                leftArm = new(-2.3f, 0.3f, 0), leftElbow = 1, rightArm = new(-2.7f, -0.1f, 0), rightElbow = 1.2f, weapon = new(0.2f, 0, 0),
            }),
            (0.3f, new()
            {
                body = new(0, -0.26f, 0.22f), hips = new(0.35f, 0, 0), chest = new(0.45f, -0.1f, 0), head = new(-0.7f, 0.1f, 0),
                leftArm = new(-1.1f, 0.4f, 0), leftElbow = 0.3f, rightArm = new(-1.2f, -0.3f, 0), rightElbow = 0.1f,
                weapon = new(1.1f, 0, 0),
            }),
            (0.5f, new()
            {
                body = new(0, -0.27f, 0.2f), hips = new(0.4f, 0, 0), chest = new(0.55f, -0.1f, 0), head = new(-0.7f, 0.1f, 0),
                leftArm = new(-0.6f, 0.4f, 0), leftElbow = 0.4f, rightArm = new(-0.7f, -0.3f, 0), rightElbow = 0.2f,
                weapon = new(1.2f, 0, 0),
            }),
            (1, Guard),
        ],
    });

    /// <summary>
    /// First and last stance of each slash, so that cuts can follow each other without a jump. The
    /// yaws of hips, chest and head add up to 0.25 - 0.1 - 0.15 = 0, so he looks straight ahead.
    /// Static fields are set from top to bottom: a clip field above this one must not use it in its
    /// initialiser.
    /// </summary>
    private static readonly Stance Guard = new()
    {
        hips = new(0.02f, 0.25f, 0), chest = new(0.1f, -0.1f, 0), head = new(-0.05f, -0.15f, 0), leftArm = new(-0.5f, 0, -0.4f),
        leftElbow = 1.2f, rightArm = new(-0.8f, 0.3f, 0.1f), rightElbow = 0.9f, weapon = new(0.8f, 0, 0),
    };

    /// <summary>
    /// A negative side moves the raised left arm outwards, a positive one over the head. Signal
    /// alternates between them every 0.12 of its length, about a quarter of a second.
    /// </summary>
    private static Stance Waving(float side) => new()
    {
        chest = new(-0.12f, 0, -0.1f), head = new(-0.6f, 0, 0), leftArm = new(-2.9f, 0, -0.15f + side), leftElbow = 0.3f,
        rightArm = new(-0.35f, 0, 0.2f), rightElbow = 0.9f,
    };

    /// <summary>Hangs on the ladder: arms up, one knee raised.</summary>
    private static Stance Hanging(float height, int side) => new()
    {
        body = new(0, height, 0), hips = new(0.12f, 0, 0), chest = new(-0.1f, 0, 0.05f * side), head = new(-0.4f, 0, 0), feet = null,
        leftArm = new(-2.75f - 0.15f * side, 0, 0.12f), rightArm = new(-2.75f + 0.15f * side, 0, -0.12f), leftElbow = 0.35f - 0.3f * side,
        rightElbow = 0.35f + 0.3f * side,
        leftLeg = new(-0.55f - 0.45f * side, 0, 0), rightLeg = new(-0.55f + 0.45f * side, 0, 0), leftKnee = 0.8f + 0.5f * side,
        rightKnee = 0.8f - 0.5f * side,
    };

    /// <summary>
    /// Only fits cycles in which the right foot lands at phase 0 and the left at 0.5, as Gait.Walk
    /// moves them. Each event comes 0.02 after the landing. The times are shares of the cycle, so
    /// they hold for clips of different lengths.
    /// </summary>
    private static Clip WithSteps(Clip clip) => clip.Call(0.02f, "AnimationEvent", "FOOTSTEP").Call(0.52f, "AnimationEvent", "FOOTSTEP");
}
