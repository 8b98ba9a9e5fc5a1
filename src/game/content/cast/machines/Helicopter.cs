/*
 * Builds the helicopter's two variants, each with its own model and animation graph. Build chooses
 * by isWaiting: Hovering runs flare, hover, load and leave beside a separate rotor layer, while
 * Waiting holds the landed pose until its trigger and then plays TakeOff, which turns the rotors
 * itself. The flight clips get their poses from Fly, which takes full-size measures and divides
 * them by Scale. Model shrinks the shapes and joints by the same factor, and the figure's scale
 * enlarges everything again.
 */
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

using static Posing;

/// <summary>
/// The helicopter that takes the squad home. It either hovers with its ladder down and calls "MOVEHELIAWAY" once the passenger is on board,
/// or waits on the ground until "HelicopterFlyOff".
/// </summary>
internal static class Helicopter
{
    /// <summary>
    /// The parts borrow a person's bones. LadderEnd has to be a child of Ladder, as a shin is of a
    /// thigh, because its joint and its turn are relative to the upper half.
    /// </summary>
    private const int Rotor = Bones.Head, TailRotor = Bones.LeftUpperArm, Ladder = Bones.LeftThigh, LadderEnd = Bones.LeftShin;

    // The mesh is built at a quarter of its size and scaled up, because the renderer derives a figure's bounds from its scale.
    private const float Scale = 4, HoverHeight = 6.4f, OnSkidsHeight = 0.62f, FlyOffSeconds = 5;

    /// <summary>The ladder's front faces away from the film's camera, whatever way the nose points.</summary>
    private static readonly Quaternion LadderTurn = Headings.ToRotation(
        HelicopterMoveAwayHandler.LadderHeading - HelicopterMoveAwayHandler.Heading);

    /// <summary>
    /// The waves run through whole cycles in one phase, so the loop closes without a jerk.
    /// </summary>
    private static readonly Clip Hover = new("hover", 3.4f,
        phase => Fly(HoverHeight + 0.12f * Wave(phase), 0, 0.05f * Wave(phase + 0.3f), 0.04f * Wave(phase * 2), 0.1f * Wave(phase)),
        loops: true);

    /// <summary>Comes in with the nose up.</summary>
    private static readonly Clip Flare = new("flare", 1.5f,
        phase => Fly(HoverHeight + 0.6f * (1 - phase), 0, -0.32f * (1 - Rise(phase, 0.4f, 1)), 0, 0.5f * (1 - phase)));

    /// <summary>
    /// Rises by 0.5 in its second half, and Leave starts from that same extra 0.5. Changing one
    /// without the other makes the helicopter jump. The event comes at the end, when the climb away
    /// begins.
    /// </summary>
    private static readonly Clip Load = new Clip("load", 1.7f,
        phase => Fly(HoverHeight + 0.5f * Rise(phase, 0.5f, 1), 0, 0.06f * Wave(phase), 0.05f * Wave(phase * 2), 0.12f * Wave(phase)))
        .CallAtEnd("AnimationEvent", "MOVEHELIAWAY");

    /// <summary>Climbs at once, so that the people on the ladder pass over the roofs.</summary>
    private static readonly Clip Leave = new("leave", 5,
        phase => Fly(HoverHeight + 0.5f + 11 * Rise(phase, 0.05f, 0.8f), 0, 0.3f * Rise(phase, 0, 0.2f),
            -0.16f * Swell(phase, 0, 0.25f, 0.7f), -0.4f * Rise(phase, 0, 0.2f)));

    /// <summary>Its rotor stands still, so that nothing moves over the people around it.</summary>
    private static readonly Clip Landed = new("landed", 0.5f, _ => Fly(OnSkidsHeight, 0, 0, 0, 0), loops: true);

    /// <summary>
    /// The start events come 0.05 seconds in and switch on sound and dust; "AWAY" comes at 4.95
    /// seconds and switches the dust off. The length is shared with TakeOff, which turns the phase
    /// back into seconds.
    /// </summary>
    private static readonly Clip FlyOff = new Clip("fly off", FlyOffSeconds, TakeOff)
        .Call(0.01f, "SoundAnimationEvent", "TAKE_OFF").Call(0.01f, "AnimationEvent", "TAKE_OFF").Call(0.99f, "AnimationEvent", "AWAY");

    private static readonly Clip Spin = new("spin", 0.16f, phase =>
    {
        // With four blades, a quarter turn looks like a full one.
        var pose = Pose.Rest;
        pose.turns[Rotor] = Turn(0, phase * MathF.PI / 2);
        // The tail rotor is a single bar, so it looks the same after half a turn.
        pose.turns[TailRotor] = Turn(phase * MathF.PI);
        return pose;
    }, loops: true);

    private static readonly AnimationGraph Hovering = new(graph =>
    {
        var flight = graph.AddLayer("Base");
        var flare = flight.Add("flare", Flare);
        var hover = flight.Add("hover", Hover);
        var load = flight.Add("load", Load);
        var leave = flight.Add("leave", Leave);
        flare.Then(hover, 0.4f);
        // The trigger can come before the flare is over, and then hovering is skipped.
        flare.To(load, 0.4f).When("HelicopterPickupPartTwo");
        hover.To(load, 0.4f).When("HelicopterPickupPartTwo");
        // Passengers without a weapon don't send the trigger.
        hover.To(load, 0.4f).After(0.8f);
        load.Then(leave, 0.4f);
        // The mask has one bit for each rotor bone, so this layer spins them while the flight
        // clips move the rest.
        graph.AddLayer("Rotors", (Limbs)(1 << Rotor | 1 << TailRotor)).Add("spin", Spin);
    });

    /// <summary>
    /// Has no rotor layer, because the rotors have to stand still on the ground and gather speed in
    /// TakeOff. Nothing leads out of "fly off".
    /// </summary>
    private static readonly AnimationGraph Waiting = new(graph =>
    {
        var flight = graph.AddLayer("Base");
        var landed = flight.Add("landed", Landed);
        landed.To(flight.Add("fly off", FlyOff), 0.3f).When("HelicopterFlyOff");
    });

    /// <summary>
    /// Each model is built when first needed and then shared by the helicopters of its kind.
    /// </summary>
    private static readonly Lazy<FigureModel> WithLadder = new(() => Model(hasLadder: true)), OnSkids = new(() => Model(hasLadder: false));

    public static Animator Build(SceneObject helicopter, bool isWaiting)
    {
        if (isWaiting)
        {
            // The dust has to exist before the event component, whose calls refer to it.
            var dust = AddDust(helicopter);
            helicopter.Add<AnimationEventEnableObject>(air =>
                air.AnimationEventToObjectEnableCalls = [("TAKE_OFF", dust, true), ("AWAY", dust, false)]);
            helicopter.Add<AnimationEventToSoundMapper>(static sounds =>
                sounds.SoundEvents = [new("TAKE_OFF", SoundIds.SOUND_HORDE_CAPSULE_TAKEOFF)]);
        }
        helicopter.Add<Figure>(figure => figure.model = (isWaiting ? OnSkids : WithLadder).Value);
        // Graph and model belong together: Spin's quarter turn suits four blades, and the waiting
        // model has two.
        return helicopter.Add<Animator>(animator => animator.graph = isWaiting ? Waiting : Hovering);
    }

    /// <summary>Adds the dust that the rotor whirls up. It starts inactive.</summary>
    public static SceneObject AddDust(SceneObject helicopter) => helicopter.AddChild("Dust", static dust =>
    {
        dust.SetActive(false);
        dust.Add<KeepVerticalPosition>(static ground => ground.TargetYPosition = 0.2f);
        dust.Add<ParticleEmitter>(static puffs =>
        {
            Effects.Burst(puffs, ParticleShape.Puff, 0, Gradient.Fading(Palette.Paving.WithAlpha(0.35f), 0.4f),
                size: (0.3f, 0.6f), speed: (3, 6), spread: 180, lifetime: (0.6f, 1.1f), growth: 2, drag: 2);
            puffs.rate = 26;
            puffs.most = 40;
            puffs.isLooping = true;
            puffs.radius = 2;
        });
    });

    /// <summary>The rotor starts, and the helicopter climbs, turns round, and leaves to where its tail pointed.</summary>
    private static Pose TakeOff(float phase)
    {
        const float RotorSpeed = 10, StartSeconds = 1;
        // The angle is the sum of the speed over time. Speed grows evenly to 10 radians a second
        // during the first second and then stays: 1.25 radians after half a second, 5 after one,
        // and 45 after five.
        float seconds = phase * FlyOffSeconds, started = MathF.Min(seconds, StartSeconds),
            rotor = RotorSpeed * (started * started / (2 * StartSeconds) + seconds - started);
        // The climb is timed to end at 1.1, past the end of the clip, so it doesn't level off in
        // view. The distance grows with the cube of the phase: -6.9 halfway and -55 at the end,
        // negative because it leaves tailwards.
        var pose = Fly(OnSkidsHeight + 16 * Rise(phase, 0, 1.1f), -55 * phase * phase * phase, 0.36f * Rise(phase, 0.15f, 0.4f),
            -0.14f * Swell(phase, 0.2f, 0.45f, 0.9f), 0);
        // Has to follow Fly, whose pitch and roll it keeps. The right-hand turn applies first, so
        // the helicopter tips about its own axes and is then turned round, with its nose still
        // dipping in the direction of flight.
        pose.turns[Bones.Pelvis] = Turn(0, MathF.PI * Rise(phase, 0.1f, 0.5f)) * pose.turns[Bones.Pelvis];
        pose.turns[Rotor] = Turn(0, rotor);
        pose.turns[TailRotor] = Turn(2 * rotor);
        return pose;
    }

    private static Pose Fly(float height, float ahead, float pitch, float roll, float ladder)
    {
        var pose = Pose.Rest;
        // The figure is enlarged by Scale, shifts included, so a height of 6.4 is stored as 1.6.
        pose.shift = new Vector3(0, height, ahead) / Scale;
        pose.turns[Bones.Pelvis] = Turn(pitch, 0, roll);
        // The ladder hangs from the hull, so the hull's pitch and roll are subtracted to keep it
        // upright. LadderTurn applies first, which leaves the sway in the hull's axes. Without a
        // ladder, these two bones carry no shapes.
        pose.turns[Ladder] = Turn(0.5f * ladder - pitch, 0, -roll) * LadderTurn;
        pose.turns[LadderEnd] = Turn(0.7f * ladder);
        return pose;
    }

    private static FigureModel Model(bool hasLadder)
    {
        var body = new MeshBuilder();
        // Covers the shapes only. The joints below are set outside it and have to be divided by
        // Scale one by one.
        using (body.At(0, 0, 0, scale: 1 / Scale))
        {
            Hull(body.On(Bones.Pelvis));
            body.On(Rotor);
            int blades = hasLadder ? 4 : 2; // on the ground, they lie along the hull and hide nobody beside it
            for (int i = 0; i < blades; i++)
            {
                // Multiplies before the whole-number division: 0, 90, 180 and 270 for four blades,
                // 0 and 180 for two. Dividing first would give 0 for each blade.
                using (body.At(0, 0, 0, heading: i * 360 / blades))
                {
                    body.Box(-0.14f, 0, 0.3f, 0.14f, 0.05f, 4.3f, Color.Hex("3A3550"), hasBottom: true);
                    body.Box(-0.14f, 0, 4.3f, 0.14f, 0.05f, 4.6f, Palette.Leader, hasBottom: true);
                }
            }
            body.Box(-0.3f, -0.05f, -0.3f, 0.3f, 0.09f, 0.3f, Palette.Ink, bevel: 0.03f);
            body.On(TailRotor).Box(-0.03f, -0.75f, -0.07f, 0.03f, 0.75f, 0.07f, Palette.Cream, hasBottom: true);
            if (hasLadder)
            {
                // The length of the upper half has to match the joint of LadderEnd, 2.5 below this
                // one, or the halves come apart.
                Rungs(body.On(Ladder), 2.5f);
                Rungs(body.On(LadderEnd), 2.4f);
            }
        }
        var joints = new Vector3[Bones.Count];
        joints[Rotor] = new Vector3(0, 2.56f, -0.2f) / Scale;
        joints[TailRotor] = new Vector3(0.2f, 1.95f, -5.75f) / Scale;
        joints[Ladder] = new Vector3(0, 0.05f, 0.4f) / Scale;
        joints[LadderEnd] = new Vector3(0, -2.5f, 0) / Scale;
        return new FigureModel(hasLadder ? "Helicopter with ladder" : "Helicopter",
            body.Build(), joints) { scale = Scale, hasExactShadow = true, hidesPeople = true };
    }

    private static void Rungs(MeshBuilder ladder, float length)
    {
        foreach (int side in BodyBuilder.Sides)
            ladder.Bar(new Vector3(side * 0.24f, 0, 0), new Vector3(side * 0.24f, -length, 0), 0.04f, Palette.Cream);
        // A length of 2.5 gets six rungs, from 0.3 to 2.4. The lower half's first rung follows 0.4
        // further down, so the spacing hardly changes at the joint.
        for (float y = 0.3f; y < length; y += 0.42f)
            ladder.Bar(new Vector3(-0.26f, -y, 0), new Vector3(0.26f, -y, 0), 0.05f, Palette.Wood);
    }

    /// <summary>
    /// Adds the fuselage at full size, with the nose towards positive z. It relies on the caller to
    /// have chosen the bone and the reduced scale.
    /// </summary>
    private static void Hull(MeshBuilder body)
    {
        var (paint, dark) = (Color.Hex("3F6F78"), Color.Hex("2C4657"));
        body.Body(paint, 0.3f, new(0, 0.75f, 1.7f, 0.1f), new(0.4f, 1.05f, 2.2f, 0.1f),
            new(1.1f, 1.1f, 2.1f), new(1.75f, 0.75f, 1.4f, -0.1f), new(1.95f, 0.45f, 0.9f, -0.2f));
        // A stripe that is 0.02 wider than the hull's section at about the same height, so it
        // shows around the paint.
        body.Body(Palette.Cream, 0.3f, new(0.42f, 1.07f, 2.23f, 0.1f), new(0.6f, 1.1f, 2.23f, 0.09f));
        body.Body(Color.Mix(Palette.Glass, Palette.Ink, 0.15f), 0.25f, new(0.62f, 0.85f, 0.85f, 1.5f), new(1.15f, 0.85f, 0.75f, 1.42f),
            new(1.62f, 0.62f, 0.5f, 1.1f));
        body.Face([new(0.5f, 1.05f, 2.19f), new(0.2f, 1.05f, 2.21f), new(0.02f, 1.5f, 1.78f), new(0.3f, 1.5f, 1.76f)],
            Palette.LightGlass, new Vector3(0, 1, 0));
        body.Box(-0.5f, 1.9f, -1.3f, 0.5f, 2.25f, 0.5f, dark, bevel: 0.12f, chamfer: 0.08f);
        body.Cylinder(0, -0.2f, 2.2f, 0.14f, 2.56f, 0.1f, 6, Palette.DarkMetal);
        body.Box(-0.06f, 2, -0.9f, 0.06f, 2.33f, -0.75f, Palette.Hostile.Glowing(1));

        // Tail
        body.Bar(new Vector3(0, 1.25f, -1.7f), new Vector3(0, 1.5f, -5.6f), 0.75f, paint, 0.26f);
        body.Bar(new Vector3(0, 1.33f, -3.3f), new Vector3(0, 1.42f, -4), 0.6f, Palette.Leader, 0.53f);
        body.Box(-0.06f, 1.3f, -6.1f, 0.06f, 2.7f, -5.4f, Palette.Leader, bevel: 0.05f);
        body.Box(-1, 1.45f, -5.5f, 1, 1.52f, -5.05f, Palette.Cream, bevel: 0.02f, hasBottom: true);

        foreach (int side in BodyBuilder.Sides)
        {
            // The skids run 0.5 below the origin. OnSkidsHeight lifts them to 0.12 above the
            // ground and has to follow if they move.
            body.Bar(new Vector3(side * 1.05f, -0.5f, -1.5f), new Vector3(side * 1.05f, -0.5f, 1.9f), 0.11f, Palette.Ink);
            body.Bar(new Vector3(side * 1.05f, -0.5f, 1.9f), new Vector3(side * 1.05f, -0.3f, 2.2f), 0.11f, Palette.Ink);
            foreach (float z in new[] { -1, 1.1f })
                body.Bar(new Vector3(side * 0.6f, 0.1f, z), new Vector3(side * 1.05f, -0.5f, z), 0.1f, Palette.DarkMetal);
            body.Box(side, 0.55f, -1, side * 1.13f, 1.45f, 0.3f, dark, hasBottom: true);
            body.Box(side, 0.85f, -0.85f, side * 1.16f, 1.3f, 0.1f, Palette.Glass, hasBottom: true);
            body.Bar(new Vector3(side, 0.7f, -0.7f), new Vector3(side * 1.8f, 0.6f, -0.7f), 0.16f, Palette.DarkMetal);
            // Lays the upright cylinder along z and then moves it back, so that it reaches from
            // -1.3 to 0.
            using (body.At(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(side * 1.75f, 0.5f, -1.3f)))
                body.Cylinder(0, 0, 0, 0.24f, 1.3f, 0.22f, 8, Palette.Mustard, hasBottom: true);
        }
    }
}
