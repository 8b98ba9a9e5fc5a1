/*
 * Builds the clips that move a zombie's body, in two ways. Moves with key moments, such as claws
 * and throws, list stances with their shares of the duration, and Stance.Clip turns these into a
 * curve of poses at the first evaluation. The others compute a pose from the phase at each
 * evaluation, starting from Pose.Rest or from the result of Stance.ToPose. Strike then adds the
 * events of attacks: sounds, hits and the end. Static fields are initialised from top to bottom,
 * so a stance has to stand above the clips whose lists name it.
 */
namespace Grimsquad.Content;

using static Posing;

/// <summary>The clips of zombies, except for walking.</summary>
internal static class ZombieClips
{
    /// <summary>
    /// Has the same measures as the joints in Stance. Paw places one foot with these after ToPose
    /// has placed both with those, so a change in only one place would give its legs different
    /// measures.
    /// </summary>
    private static readonly Vector3[] Joints = Anatomy.Joints(0.32f, 0.11f);
    /// <summary>
    /// Clips that begin and end with this stance can follow each other without a jump. A "with"
    /// expression makes a changed copy, so the variants below leave it untouched, but an edit here
    /// alters the ends of those clips.
    /// </summary>
    private static readonly Stance Ready =
        new() { hips = new(0.1f, 0, 0), chest = new(0.25f, 0, 0), leftArm = new(-1, 0, -0.2f), rightArm = new(-1, 0, 0.2f) };

    /// <summary>Comes out of the ground: a hand first, then the head, then both arms push the body up.</summary>
    public static readonly Clip Rise = new Clip("rise", 1.7f, (phase, individual) =>
    {
        var pose = Pose.Rest;
        // The shares 0.32 and 0.68 add up to 1, so the body comes up in two pushes. With both Rise
        // terms at 0 the shift below is -2.01, with only the first at 1 it is -1.386, and with
        // both at 1 it is -0.06.
        float up = 0.32f * Rise(phase, 0.08f, 0.3f) + 0.68f * Rise(phase, 0.36f, 0.72f), heave = Swell(phase, 0.28f, 0.42f, 0.75f),
            shake = Swell(phase, 0.74f, 0.84f, 1);
        // Even individuals turn to one side and odd ones to the other, which is why two variants
        // are enough. The tremble runs through about nine and a half swings from phase 0 to 1, but
        // shows only where shake is not 0.
        float side = individual % 2 == 0 ? 1 : -1, tremble = MathF.Sin(phase * 60);
        pose.shift = new Vector3(0, -1.95f * (1 - up) - 0.06f, 0);
        pose.turns[Bones.Pelvis] = Turn(0.1f + 0.25f * heave, 0.3f * side * (1 - up), 0.06f * tremble * shake);
        // Adding 0.06 cancels the constant part of the shift, so the feet rise with the body from
        // -1.95 and end exactly at ground height 0. The shift must therefore be set before this
        // step.
        Step(ref pose, Joints, Bones.LeftThigh, new Vector3(-0.14f, pose.shift.Y + 0.06f, 0.1f));
        Step(ref pose, Joints, Bones.RightThigh,
            new Vector3(0.14f, pose.shift.Y + 0.06f + 0.3f * Swell(phase, 0.45f, 0.6f, 0.75f), -0.05f));
        pose.turns[Bones.Chest] = Turn(0.2f + 0.4f * heave, 0.25f * tremble * shake);
        // The head pitches against the chest: when heave bends the chest forward by 0.4, the head
        // goes back by as much and the face stays up.
        pose.turns[Bones.Head] = Turn(-0.3f - 0.4f * heave, -0.4f * tremble * shake, 0.25f * side);
        // The arms first reach up, then push against the edge.
        float reach = 1 - Rise(phase, 0.25f, 0.45f), press = Swell(phase, 0.3f, 0.5f, 0.8f);
        // With full reach and no press the pitch is -2.8, an arm stretched up. Without both it is
        // -0.9, and a full press alone brings it to -0.6 while spreading the arm by 0.5.
        pose.turns[Bones.LeftUpperArm] = Turn(-0.9f - 1.9f * reach + 0.3f * press, 0, -0.2f - 0.5f * press);
        // The extra Rise factor holds this arm back at first, so the left hand breaks through the
        // ground alone.
        pose.turns[Bones.RightUpperArm] = Turn(-0.9f - 1.6f * reach * Rise(phase, 0.1f, 0.2f) + 0.3f * press, 0, 0.2f + 0.5f * press);
        pose.turns[Bones.LeftForearm] = Turn(-0.4f - 0.7f * press);
        pose.turns[Bones.RightForearm] = Turn(-0.4f - 0.7f * press);
        return pose;
    }, variants: 2).Call(0.05f, "PlaySpawnSound");

    /// <summary>
    /// Claw uses this twice, at 0.18 and 0.33, with only the body moved a little. The claws thus
    /// stay up for 0.15 of 0.9 s, about 0.14 s, without the zombie freezing.
    /// </summary>
    private static readonly Stance Raised = new()
    {
        body = new(0, 0, -0.16f), hips = new(-0.16f, -0.2f, 0), chest = new(-0.3f, -0.3f, 0), head = new(0.1f, 0.3f, 0),
        leftArm = new(-2.6f, 0, -0.5f), rightArm = new(-2.9f, 0, 0.5f), leftElbow = 0.3f, rightElbow = 0.5f,
    };

    /// <summary>Lifts both claws, holds them up for a moment, so that everybody sees the blow coming, and strikes down.</summary>
    public static readonly Clip Claw = Stance.Clip("claw", 0.9f,
        (0, Ready),
        (0.18f, Raised),
        (0.33f, Raised with { body = new(0, 0.02f, -0.2f) }),
        (0.46f, new()
        {
            body = new(0, -0.18f, 0.12f), hips = new(0.25f, 0.2f, 0), chest = new(0.45f, 0.45f, 0), head = new(-0.5f, -0.3f, 0),
            leftArm = new(-0.9f, 0, 0.1f), rightArm = new(-0.75f, 0, -0.35f), leftElbow = 0.1f, rightElbow = 0.1f,
        }),
        (0.62f, new()
        {
            body = new(0, -0.17f, 0.1f), hips = new(0.24f, 0.25f, 0), chest = new(0.42f, 0.5f, 0), head = new(-0.45f, -0.3f, 0),
            leftArm = new(-0.4f, 0, 0), rightArm = new(-0.2f, 0, -0.4f),
        }),
        (1, Ready)).Strike(0.44f);

    /// <summary>Strikes with one claw, then the other.</summary>
    public static readonly Clip DoubleClaw = Stance.Clip("double claw", 1.25f,
        (0, Ready),
        (0.17f, new()
        {
            chest = new(-0.1f, 0.6f, 0), head = new(0, -0.4f, 0), leftArm = new(-1, 0, -0.2f), rightArm = new(-2.4f, 0, 0.9f),
            rightElbow = 1.1f, hips = new(0, 0.2f, 0),
        }),
        (0.33f, new()
        {
            body = new(0, -0.13f, 0.14f), hips = new(0.2f, -0.2f, 0), chest = new(0.4f, -0.6f, 0), head = new(-0.4f, 0.4f, 0),
            leftArm = new(-1, 0, -1), leftElbow = 1.2f, rightArm = new(-1, 0, -0.6f), rightElbow = 0.1f,
        }),
        (0.5f, new()
        {
            body = new(0, -0.06f, 0.1f), chest = new(-0.1f, -0.7f, 0), head = new(0, 0.5f, 0), leftArm = new(-2.5f, 0, -0.9f),
            leftElbow = 1.1f, rightArm = new(-0.3f, 0, 0),
        }),
        (0.66f, new()
        {
            body = new(0, -0.2f, 0.26f), hips = new(0.3f, 0.2f, 0), chest = new(0.5f, 0.6f, 0), head = new(-0.5f, -0.4f, 0),
            leftArm = new(-0.9f, 0, 0.6f), leftElbow = 0.1f, rightArm = new(0.2f, 0, 0.4f),
        }),
        (1, Ready)).Strike(0.31f, 0.64f);

    /// <summary>Strikes while running. Only the upper body is used; the legs keep running.</summary>
    public static readonly Clip RunningClaw = Stance.Clip("running claw", 0.7f,
        (0, Ready),
        (0.2f, new()
        {
            chest = new(-0.1f, 0.5f, 0), head = new(-0.2f, -0.4f, 0), rightArm = new(-2.7f, 0, 0.8f), rightElbow = 0.5f,
            leftArm = new(-1.2f, 0, -0.3f),
        }),
        (0.36f, new()
        {
            chest = new(-0.15f, 0.6f, 0), head = new(-0.2f, -0.5f, 0), rightArm = new(-2.8f, 0, 0.9f), rightElbow = 0.5f,
            leftArm = new(-1.2f, 0, -0.3f),
        }),
        (0.52f, new()
        {
            chest = new(0.5f, -0.6f, 0), head = new(-0.6f, 0.4f, 0), rightArm = new(-1, 0, -0.6f), rightElbow = 0.1f,
            leftArm = new(0.4f, 0, -0.5f),
        }),
        (1, Ready)).Strike(0.5f);

    /// <summary>Throws overarm. The arm is held up for a while before, so that players see who is about to throw.</summary>
    public static readonly Clip Throw = Hurl("throw", "PlayMeleeSwingSound"), ThrowKnife = Hurl("throw a knife", "PlayKnifeThrowSound"),
        ThrowBrick = Hurl("throw a brick", "PlayBrickThrowSound");

    /// <summary>
    /// The throws differ only in name and sound; poses and timing are shared, so an edit here
    /// changes them all.
    /// </summary>
    private static Clip Hurl(string name, string sound)
    {
        // Used at 0.48, and at 0.2 with the arm higher and less bent. The arm is thus up for 0.28
        // of 1.25 s, or 0.35 s, which is the warning that players get.
        Stance raised = new()
        {
            body = new(0, -0.12f, -0.16f), hips = new(-0.1f, 0.5f, 0), chest = new(-0.3f, 0.5f, 0), head = new(0.1f, -0.9f, 0),
            leftArm = new(-1.6f, 0, 0), leftElbow = 0.1f, rightArm = new(-2.2f, 0, 1.3f), rightElbow = 1.7f, weapon = new(0.3f, 0, 0),
        };
        // The first and last stances are equal, so repeated throws join up. The hit at 0.58 comes
        // just before the arm is almost straight at 0.6; when moving one of these times, move the
        // other too.
        return Stance.Clip(name, 1.25f,
            (0, Ready with { rightArm = new(0.2f, 0, 0.8f), rightElbow = 1.6f }),
            (0.2f, raised with { rightArm = new(-2.5f, 0, 0.9f), rightElbow = 0.9f }),
            (0.48f, raised),
            (0.6f, new()
            {
                body = new(0, -0.12f, 0.14f), hips = new(0.2f, -0.3f, 0), chest = new(0.35f, -0.5f, 0), head = new(-0.4f, 0.7f, 0),
                leftArm = new(0.5f, 0, -0.4f), rightArm = new(-2, 0, 0.1f), rightElbow = 0.15f,
            }),
            (0.74f, new()
            {
                body = new(0, -0.16f, 0.18f), hips = new(0.3f, -0.4f, 0), chest = new(0.5f, -0.6f, 0), head = new(-0.5f, 0.8f, 0),
                leftArm = new(0.6f, 0, -0.5f), rightArm = new(-0.6f, 0, -0.5f), rightElbow = 0.3f,
            }),
            (1, Ready with { rightArm = new(0.2f, 0, 0.8f), rightElbow = 1.6f })).Strike(sound, 0.58f);
    }

    /// <summary>Swings the axe over the head and into the ground.</summary>
    public static readonly Clip Chop = Stance.Clip("chop", 1.15f,
        (0, Ready with { rightArm = new(0.3f, 0, 0.3f), weapon = new(2.2f, 0, 0) }),
        (0.4f, new()
        {
            body = new(0, -0.02f, -0.14f), hips = new(-0.15f, 0, 0), chest = new(-0.4f, 0.2f, 0), head = new(0.2f, 0, 0),
            leftArm = new(-2.8f, 0, 0.3f), leftElbow = 0.9f, rightArm = new(-2.9f, 0, -0.2f), rightElbow = 0.9f, weapon = new(0.2f, 0, 0),
        }),
        (0.52f, new()
        {
            body = new(0, -0.3f, 0.24f), hips = new(0.45f, 0, 0), chest = new(0.6f, -0.1f, 0), head = new(-0.8f, 0, 0),
            leftArm = new(-1, 0, 0.4f), leftElbow = 0.3f, rightArm = new(-1, 0, -0.2f), rightElbow = 0.2f, weapon = new(0.9f, 0, 0),
        }),
        (0.74f, new()
        {
            body = new(0, -0.29f, 0.22f), hips = new(0.45f, 0, 0), chest = new(0.62f, -0.1f, 0), head = new(-0.7f, 0, 0),
            leftArm = new(-0.9f, 0, 0.4f), leftElbow = 0.4f, rightArm = new(-0.9f, 0, -0.2f), rightElbow = 0.3f, weapon = new(0.9f, 0, 0),
        }),
        (1, Ready with { rightArm = new(0.3f, 0, 0.3f), weapon = new(2.2f, 0, 0) })).Strike(0.5f);

    /// <summary>Rams with the shoulder.</summary>
    public static readonly Clip Bash = Stance.Clip("bash", 0.85f,
        (0, Ready),
        (0.3f, new()
        {
            body = new(0, -0.28f, -0.2f), hips = new(0.2f, 0.5f, 0), chest = new(0.3f, 0.4f, 0), head = new(-0.4f, -0.8f, 0),
            leftArm = new(-0.6f, 0, 0.2f), leftElbow = 1.8f, rightArm = new(0.3f, 0, 0.5f), rightElbow = 1.5f,
        }),
        (0.48f, new()
        {
            body = new(0, -0.16f, 0.42f), hips = new(0.35f, 0.9f, -0.15f), chest = new(0.2f, 0.5f, -0.2f), head = new(-0.3f, -1.2f, 0),
            leftArm = new(-0.3f, 0, -0.4f), leftElbow = 2, rightArm = new(0.5f, 0, 0.6f), rightElbow = 1,
            feet = (new(-0.12f, 0, 0.55f), new(0.2f, 0, -0.3f)),
        }),
        (1, Ready)).Strike(0.45f);

    /// <summary>Scrapes the ground with one foot before a charge.</summary>
    public static readonly Clip Paw = new("paw", 0.8f, phase =>
    {
        // ToPose puts both feet at their default places. The left one stays there, while the right
        // leg is posed anew below, so that step has to come after this call.
        var pose = new Stance
        {
            body = new(0, -0.26f, -0.05f), hips = new(0.5f, 0, 0), chest = new(0.5f, 0.1f * Wave(phase), 0),
            head = new(-0.85f, 0, 0.1f * Wave(phase * 2)),
            leftArm = new(-0.5f, 0, -0.5f), rightArm = new(-0.5f, 0, 0.5f), leftElbow = 1.2f, rightElbow = 1.2f,
        }.ToPose();
        float scrape = Wave(phase);
        // The foot slides from 0.18 ahead to 0.38 behind as scrape goes from -1 to 1. Max keeps
        // its height at 0 while Swing is negative, so it drags along the ground, and lifts it by
        // up to 0.12 for the way back.
        Step(ref pose, Joints, Bones.RightThigh, new Vector3(0.2f, 0.12f * MathF.Max(0, Swing(phase)), -0.1f - 0.28f * scrape));
        return pose;
    }, loops: true);

    /// <summary>Staggers while stunned.</summary>
    public static readonly Clip Dazed = new("dazed", 1.6f, phase =>
    {
        // Roll drives the sideways values and nod those to the front and back, so one factor can
        // be tuned without the other.
        var (roll, nod) = (Wave(phase), Swing(phase));
        // The feet keep their default places, so the body sways above planted feet. The hips tilt
        // against chest and head, and the arms swing in opposite directions.
        return new Stance
        {
            body = new(0.07f * roll, -0.16f, 0.04f * nod), hips = new(0.12f * nod, 0, -0.1f * roll),
            chest = new(0.25f + 0.15f * nod, 0, 0.14f * roll), head = new(0.1f + 0.35f * nod, 0, 0.4f * roll),
            leftArm = new(0.1f + 0.15f * nod, 0, -0.3f), rightArm = new(0.1f - 0.15f * nod, 0, 0.3f), leftElbow = 0.2f, rightElbow = 0.2f,
        }.ToPose();
    }, loops: true);

    /// <summary>Spins on one foot with both arms stretched out.</summary>
    public static readonly Clip Whirl = new("whirl", 0.42f, phase =>
    {
        // The feet must be null here, because ToPose ignores the angles of legs and knees
        // otherwise. Legs posed by angles also go round with the pelvis instead of holding on to
        // places on the ground.
        var pose = new Stance
        {
            body = new(0, -0.14f, 0), chest = new(0.1f, 0, 0.12f * Wave(phase)), head = new(-0.1f, 0.5f, 0),
            leftArm = new(0, 0, -1.5f), rightArm = new(0, 0, 1.5f), leftElbow = 0.1f, rightElbow = 0.1f,
            weapon = new(1.57f, 0, 0), feet = null, leftLeg = new(-0.15f, 0, -0.25f), rightLeg = new(0.2f, 0, 0.25f),
            leftKnee = 0.2f, rightKnee = 0.7f,
        }.ToPose();
        // Replaces the pelvis turn from ToPose, so it has to come after it. Phase 0.5 gives half a
        // turn and phase 1 a full one, which looks like phase 0, so the loop has no seam.
        pose.turns[Bones.Pelvis] = Turn(0.08f, phase * MathF.Tau, 0.1f);
        return pose;
    }, loops: true);

    /// <summary>Draws a deep breath and spits.</summary>
    public static readonly Clip Spit = Stance.Clip("spit", 1.1f,
        (0, new() { leftArm = new(-0.45f, 0, -0.6f), rightArm = new(-0.45f, 0, 0.6f) }),
        (0.2f, new()
        {
            body = new(0, 0, -0.12f), hips = new(-0.25f, 0, 0), chest = new(-0.4f, 0, 0), head = new(-0.5f, 0, 0),
            leftArm = new(0.4f, 0, -0.9f), rightArm = new(0.4f, 0, 0.9f), leftElbow = 1.2f, rightElbow = 1.2f,
        }),
        (0.3f, new()
        {
            body = new(0, -0.2f, 0.18f), hips = new(0.35f, 0, 0), chest = new(0.45f, 0, 0), head = new(-0.5f, 0, 0),
            leftArm = new(0.9f, 0, -0.7f), rightArm = new(0.9f, 0, 0.7f), leftElbow = 0.2f, rightElbow = 0.2f,
        }),
        (0.6f, new()
        {
            body = new(0, -0.18f, 0.14f), hips = new(0.3f, 0, 0), chest = new(0.5f, 0, 0), head = new(-0.1f, 0, 0),
            leftArm = new(0.2f, 0, -0.5f), rightArm = new(0.2f, 0, 0.5f),
        }),
        (1, new() { leftArm = new(-0.45f, 0, -0.6f), rightArm = new(-0.45f, 0, 0.6f) }));

    /// <summary>Jerks back from a hit. Only the upper body is used.</summary>
    public static readonly Clip Flinch = Stance.Clip("flinch", 0.32f,
        (0, Ready),
        (0.25f, new() { chest = new(-0.3f, 0.45f, 0.1f), head = new(-0.5f, 0.3f, 0.3f), leftArm = new(-1.1f, 0, -0.8f),
            rightArm = new(0.3f, 0, 0.7f) }),
        (1, Ready));

    /// <summary>Hops with both feet together and a stiff body.</summary>
    public static Clip Hop(float length, float seconds) => new("hop", seconds, phase =>
    {
        const float Landed = 0.4f;
        // Only one of the two is at work at a time: squat peaks at phase 0.2 and air at 0.7. Both
        // are 0 at phases 0, 0.4 and 1, so ground, flight and the next loop join smoothly. The
        // clamp keeps squat at 0 during the flight.
        float air = phase < Landed ? 0 : MathF.Sin((phase - Landed) / (1 - Landed) * MathF.PI),
            squat = MathF.Sin(Math.Clamp(phase / Landed, 0, 1) * MathF.PI);
        var pose = Pose.Rest;
        // Height grows with the length of the hop: for a length of 1 the body goes from -0.19 in
        // the deepest squat to 0.25 at the top.
        pose.shift = new Vector3(0, -0.05f - 0.14f * squat + 0.3f * length * air, 0);
        pose.turns[Bones.Pelvis] = Turn(0.04f + 0.1f * squat);
        // On the ground the feet move back evenly from 0.5 to -0.5. Times length and Landed, that
        // is 0.4 of the length in 0.4 of the time, so they don't slide if the zombie advances by
        // one length per loop. In the air they return to the front.
        float along = phase < Landed ? 0.5f - phase / Landed : Rise(phase, Landed, 1) - 0.5f;
        foreach (int side in BodyBuilder.Sides)
            Step(ref pose, Joints, BodyBuilder.Thigh(side), new Vector3(side * 0.1f, 0.28f * length * air, along * length * Landed));
        pose.turns[Bones.Chest] = Turn(0.02f + 0.06f * squat);
        pose.turns[Bones.Head] = Turn(-0.02f - 0.1f * squat);
        // About a quarter turn, so both arms point stiffly ahead. They give a little: -1.62 at the
        // top of the hop and -1.36 in the squat.
        pose.turns[Bones.LeftUpperArm] = Turn(-1.5f - 0.12f * air + 0.14f * squat);
        pose.turns[Bones.RightUpperArm] = Turn(-1.5f - 0.12f * air + 0.14f * squat);
        return pose;
    }, loops: true);

    /// <summary>
    /// Sways slightly in place, with straight arms held ahead as in Hop and the feet equally far
    /// apart. The elbows are set to 0 because a stance bends them by 0.5 otherwise.
    /// </summary>
    public static readonly Clip StandStiff = new("stand stiff", 3, phase =>
        new Stance
        {
            body = new(0, -0.04f, 0), chest = new(0.02f, 0, 0), head = new(0, 0, 0.06f * Wave(phase)),
            leftArm = new(-1.45f + 0.04f * Wave(phase), 0, 0), rightArm = new(-1.45f - 0.04f * Wave(phase), 0, 0),
            leftElbow = 0, rightElbow = 0, feet = (new(-0.1f, 0, 0), new(0.1f, 0, 0)),
        }.ToPose(), loops: true);

    /// <summary>Adds the animation events of an attack: a sound before each hit, the hits themselves, and the end.</summary>
    private static Clip Strike(this Clip clip, params ReadOnlySpan<float> hits) => clip.Strike("PlayMeleeSwingSound", hits);

    /// <summary>
    /// Takes the sound as a parameter for attacks that don't use the common swing. Without hits,
    /// only the end event is added.
    /// </summary>
    private static Clip Strike(this Clip clip, string sound, params ReadOnlySpan<float> hits)
    {
        // The sound leads by 0.12 on the scale of the hit times: hits at 0.31 and 0.64 have sounds
        // at 0.19 and 0.52. A hit before 0.12 would put its sound at a negative time.
        foreach (float hit in hits)
            clip.Call(hit - 0.12f, sound).Call(hit, "AttackStartEvent");
        // The loop drops what Call returns and goes on with the same clip, so this relies on Call
        // adding its events to that clip.
        return clip.CallAtEnd("AttackEndEvent");
    }
}
