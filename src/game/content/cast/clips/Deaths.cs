/*
 * Describes five falls as clips, each a name from Corpse, a length and a row of stances. The key
 * times are fractions of the length and rise from 0 to 1. Each clip starts from Standing, passes
 * through stances of its own and reaches a resting stance, which it repeats with the body slightly
 * raised for a bounce and then holds to the end. CastGraphs adds the clips to its graphs under
 * their names. Angles are in radians: a negative x of the hips tips the figure back, a positive
 * one tips it forwards.
 */
using Grimsquad.Combat;

namespace Grimsquad.Content;

/// <summary>The ways in which people fall when they die. They fall in the direction of the hit.</summary>
internal static class Deaths
{
    /// <summary>
    /// The common first key of the clips. This field and the two below must stay above the clips:
    /// static fields are initialised in the order of the text, so a clip declared earlier would
    /// read them while they are still unset. Twisted, Kneeling and Heap are properties, evaluated
    /// at each use, and may therefore stand below. Standing leaves the feet and the leg angles at
    /// their defaults.
    /// </summary>
    private static readonly Stance Standing = new();

    /// <summary>
    /// Final stance of Back. The hips tip by -1.5, about 86 degrees, and sink by 0.74 from a height
    /// of 0.86, which leaves them 0.12 above the ground. Setting feet to null goes with explicit
    /// angles for legs and knees, here and in the other stances that do so. The bounce in Back uses
    /// a changed copy at 0.7, with the body 0.07 higher, so this stance itself stays as it is.
    /// </summary>
    private static readonly Stance OnTheBack = new()
    {
        body = new(0, -0.74f, -0.5f), hips = new(-1.5f, 0, 0.08f), chest = new(-0.05f, 0.1f, 0), head = new(0.1f, 0, 0.4f),
        leftArm = new(-0.4f, 0, -1.2f), rightArm = new(-0.2f, 0, 1.5f),
        leftElbow = 0.4f, rightElbow = 0.2f, feet = null, leftLeg = new(-0.15f, 0, -0.25f),
        rightLeg = new(-0.4f, 0, 0.3f), rightKnee = 0.7f,
    };

    /// <summary>
    /// Final stance of both Forward and Topple, so a change here alters the giant's fall too. The
    /// hips tip forwards by 1.52, about 87 degrees, and the body shifts ahead by 0.45, since the
    /// figure falls away from its feet. The head turns by 0.7 to lie on its side. The bounces lift
    /// the body by 0.04 in Forward and by 0.06 in Topple.
    /// </summary>
    private static readonly Stance OnTheFace = new()
    {
        body = new(0, -0.72f, 0.45f), hips = new(1.52f, 0, 0.06f), chest = new(0.03f, 0, 0), head = new(-0.1f, 0.7f, 0),
        leftArm = new(-2.5f, 0, -0.5f), rightArm = new(-0.1f, 0, 0.5f),
        leftElbow = 0.5f, rightElbow = 0.3f, feet = null, leftLeg = new(0.02f, 0, -0.2f), rightLeg = new(-0.1f, 0, 0.25f),
        leftKnee = 0.1f, rightKnee = 0.25f,
    };

    /// <summary>The feet leave the ground, and the body lands on its back and bounces once.</summary>
    public static readonly Clip Back = Stance.Clip(Corpse.Back, 0.85f,
        (0, Standing),
        (0.22f, new()
        {
            body = new(0, 0.02f, -0.25f), hips = new(-0.5f, 0, 0), chest = new(0.3f, 0.2f, 0), head = new(0.4f, 0, 0),
            leftArm = new(-1.6f, 0, -0.8f), rightArm = new(-1.4f, 0, 0.9f), leftElbow = 0.3f, rightElbow = 0.3f, feet = null,
            leftLeg = new(-0.5f, 0, -0.2f), rightLeg = new(-0.3f, 0, 0.2f), leftKnee = 0.5f, rightKnee = 0.4f,
        }),
        (0.55f, OnTheBack),
        (0.7f, OnTheBack with { body = new(0, -0.67f, -0.52f), head = new(-0.15f, 0, 0.4f), leftArm = new(-0.8f, 0, -1.1f) }),
        (0.86f, OnTheBack), (1, OnTheBack));

    /// <summary>Sinks to the knees, pauses, and falls on the face.</summary>
    public static readonly Clip Forward = Stance.Clip(Corpse.Forward, 1.15f,
        (0, Standing),
        (0.3f, new()
        {
            body = new(0, -0.42f, 0.1f), hips = new(-0.1f, 0, 0), chest = new(0.1f, 0, 0), head = new(0.3f, 0, 0.2f),
            leftArm = new(0.1f, 0, -0.2f), rightArm = new(0.1f, 0, 0.2f), leftElbow = 0.2f, rightElbow = 0.2f, feet = null,
            leftLeg = new(0.1f, 0, -0.1f), rightLeg = new(0.1f, 0, 0.1f), leftKnee = 1.5f, rightKnee = 1.5f,
        }),
        (0.48f, new()
        {
            body = new(0, -0.44f, 0.12f), hips = new(0.1f, 0, 0.06f), chest = new(0.3f, 0, 0), head = new(0.4f, 0, 0.3f),
            leftArm = new(0, 0, -0.15f), rightArm = new(0, 0, 0.15f), leftElbow = 0.2f, rightElbow = 0.2f, feet = null,
            leftLeg = new(-0.1f, 0, -0.1f), rightLeg = new(-0.1f, 0, 0.1f), leftKnee = 1.5f, rightKnee = 1.5f,
        }),
        (0.76f, OnTheFace),
        (0.85f, OnTheFace with { body = new(0, -0.68f, 0.46f) }),
        (1, OnTheFace));

    /// <summary>A giant's fall: it rears up, drops to its knees, sways, and topples on its face like a tree.</summary>
    public static readonly Clip Topple = Stance.Clip(Corpse.Topple, 2.5f,
        (0, Standing),
        (0.12f, new()
        {
            body = new(0, -0.04f, -0.12f), hips = new(-0.2f, 0, 0), chest = new(-0.35f, 0.2f, 0), head = new(-0.5f, 0, 0.2f),
            leftArm = new(-0.5f, 0, -1.3f), rightArm = new(-0.3f, 0, 1.2f), leftElbow = 0.6f, rightElbow = 0.7f,
        }),
        (0.24f, new()
        {
            body = new(0, -0.14f, 0.05f), hips = new(0.1f, 0, -0.08f), chest = new(0.2f, -0.1f, 0), head = new(0.2f, 0, -0.2f),
            leftArm = new(-0.3f, 0, -0.6f), rightArm = new(-0.2f, 0, 0.5f), leftElbow = 0.4f, rightElbow = 0.4f,
        }),
        (Corpse.GiantKneels, Kneeling),
        (0.44f, Kneeling with
        {
            body = new(0, -0.41f, 0.08f), hips = new(-0.12f, 0, -0.05f), chest = new(-0.1f, 0, 0), head = new(-0.3f, 0, 0.2f),
        }),
        (0.56f, Kneeling with { hips = new(0.12f, 0, 0.06f), chest = new(0.2f, 0, 0) }),
        (0.67f, new()
        {
            body = new(0, -0.48f, 0.22f), hips = new(0.6f, 0, 0.05f), chest = new(0.15f, 0, 0), head = new(0.2f, 0.3f, 0),
            leftArm = new(-0.6f, 0, -0.5f), rightArm = new(0.1f, 0, 0.4f), leftElbow = 0.3f, rightElbow = 0.2f, feet = null,
            leftLeg = new(0.05f, 0, -0.17f), rightLeg = new(0, 0, 0.2f), leftKnee = 1.1f, rightKnee = 1.2f,
        }),
        (Corpse.GiantLands + 0.04f, OnTheFace),
        (0.81f, OnTheFace with { body = new(0, -0.66f, 0.46f), chest = new(-0.06f, 0, 0) }),
        (0.88f, OnTheFace), (1, OnTheFace));

    /// <summary>Spins round from the hit and falls half on the back.</summary>
    public static readonly Clip Spin = Stance.Clip(Corpse.Spin, 1,
        (0, Standing),
        (0.25f, new()
        {
            body = new(0.05f, -0.05f, -0.1f), hips = new(0, 1.5f, 0.1f), chest = new(0.1f, 0.5f, 0), head = new(0, 0.4f, 0),
            leftArm = new(-0.3f, 0, -1.3f), rightArm = new(-0.3f, 0, 1.3f), feet = null, leftLeg = new(-0.3f, 0, -0.1f),
            rightLeg = new(0.3f, 0, 0.15f), rightKnee = 0.5f,
        }),
        (0.5f, new()
        {
            body = new(0.1f, -0.3f, -0.2f), hips = new(0.3f, 2.5f, 0.6f), chest = new(0.3f, 0.3f, 0), leftArm = new(-1, 0, -0.8f),
            rightArm = new(-0.6f, 0, 0.9f), feet = null, leftLeg = new(-0.5f, 0, -0.1f), rightLeg = new(0.2f, 0, 0.2f), leftKnee = 0.9f,
            rightKnee = 0.6f,
        }),
        (0.74f, Twisted), (0.84f, Twisted with { body = new(0.1f, -0.68f, 0.2f) }), (1, Twisted));

    /// <summary>Collapses on the spot.</summary>
    public static readonly Clip Crumple = Stance.Clip(Corpse.Crumple, 0.95f,
        (0, Standing),
        (0.35f, new()
        {
            body = new(0, -0.45f, -0.05f), hips = new(0.2f, -0.2f, 0.15f), chest = new(0.6f, 0, 0.1f), head = new(0.5f, 0, 0.3f),
            leftArm = new(-0.3f, 0, -0.1f), rightArm = new(-0.2f, 0, 0.2f), feet = null, leftLeg = new(-0.8f, 0, -0.3f),
            rightLeg = new(-0.5f, 0, 0.3f), leftKnee = 1.9f, rightKnee = 1.9f,
        }),
        (0.65f, Heap), (0.78f, Heap with { body = new(0, -0.66f, -0.1f) }), (1, Heap));

    /// <summary>
    /// Half on the back, with a knee up. Somebody who lay on his side would look as if he stood, because the camera looks down at him.
    /// </summary>
    private static Stance Twisted => new()
    {
        body = new(0.1f, -0.73f, 0.2f), hips = new(-1.4f, 2.9f, 0.3f), chest = new(-0.05f, -0.35f, 0), head = new(0.1f, 0.7f, 0.3f),
        leftArm = new(-0.3f, 0, -2.5f), rightArm = new(-0.6f, 0, 0.9f), leftElbow = 0.5f, rightElbow = 1.1f,
        feet = null, leftLeg = new(-0.9f, 0, -0.35f), rightLeg = new(-0.1f, 0, 0.3f), leftKnee = 1.5f, rightKnee = 0.15f,
    };

    /// <summary>
    /// The giant's rest on its knees, held with small changes while it sways: the hips lean to one
    /// side by 0.05 at 0.44 and to the other by 0.06 at 0.56. Sinking by 0.44 from 0.86 puts the
    /// hips 0.42 above the ground, just the length of a thigh, so the knees touch it. Topple
    /// reaches this stance at Corpse.GiantKneels, which has to stay between the neighbouring keys
    /// 0.24 and 0.44.
    /// </summary>
    private static Stance Kneeling => new()
    {
        body = new(0, -0.44f, 0.1f), hips = new(0.05f, 0, 0), chest = new(0.3f, 0, 0), head = new(0.4f, 0, 0.2f),
        leftArm = new(0.1f, 0, -0.3f), rightArm = new(0.1f, 0, 0.3f), leftElbow = 0.2f, rightElbow = 0.2f, feet = null,
        leftLeg = new(0, 0, -0.15f), rightLeg = new(0, 0, 0.15f), leftKnee = 1.5f, rightKnee = 1.5f,
    };

    /// <summary>
    /// Final stance of Crumple: the hips roll sideways by 1.35, about 77 degrees, with both knees
    /// bent sharply. The body ends only 0.1 behind its starting point, against 0.5 in OnTheBack, so
    /// the figure drops where it stood. The bounce at 0.78 lifts it by 0.05.
    /// </summary>
    private static Stance Heap => new()
    {
        body = new(0, -0.71f, -0.1f), hips = new(0.1f, -0.3f, 1.35f), chest = new(0.5f, 0, 0.15f), head = new(0.3f, 0, 0.3f),
        leftArm = new(-0.9f, 0, -0.3f), rightArm = new(-1.2f, 0, 0.2f),
        leftElbow = 0.9f, feet = null, leftLeg = new(-1.2f, 0, -0.1f), rightLeg = new(-0.9f, 0, 0.1f), leftKnee = 1.7f, rightKnee = 1.4f,
    };
}
