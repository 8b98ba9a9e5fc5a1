using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Grimsquad.Platform;

/// <summary>
/// Passes the game's positions to the simulation before a step, and the simulated positions to the objects after it. Kinematic bodies move
/// continuously during the step, so that they push what is in their way.
/// </summary>
internal static class BodyMotion
{
    /// <summary>Metres. A body that moves further in one step was teleported, and pushes nothing on the way.</summary>
    private const float Jump = 2;

    /// <summary>Metres a second. Faster bodies could pass through a thin wall between two steps, so their path is checked.</summary>
    private const float Fast = 8;

    private static readonly List<RigidBody> Driven = [];

    public static void Push(Body body, RigidBody rigid, float seconds)
    {
        var place = body.transform;
        var kind = body.isKinematic ? MotionType.Kinematic : MotionType.Dynamic;
        if (rigid.MotionType != kind)
            rigid.MotionType = kind;
        rigid.AffectedByGravity = body.usesGravity;
        rigid.AllowedMotion = body.isKinematic ? MotionAxes.All : MotionAxes.All & ~(MotionAxes)body.freezes;
        bool isReshaped = body.hasNewShape;
        if (isReshaped)
            DistributeMass(body, rigid);
        if (body.hasNewVelocity || body.isKinematic)
        {
            if (rigid.Velocity != (JVector)body.currentVelocity)
                rigid.Velocity = body.currentVelocity;
            if (rigid.AngularVelocity != (JVector)body.currentSpin)
                rigid.AngularVelocity = body.currentSpin;
            // A body that fell asleep in the step that should have woken it would otherwise ignore every push.
            if (!body.isKinematic && !rigid.IsActive && rigid.Velocity != JVector.Zero)
                rigid.SetActivationState(true);
            body.hasNewVelocity = false;
        }
        rigid.EnableCcd = !body.isKinematic && body.currentVelocity.LengthSquared() > Fast * Fast;
        bool isMoved = place.position != body.shownPosition;
        if (!isReshaped && !isMoved && place.rotation == body.shownRotation)
            return;
        var position = body.position;
        var middle = (JVector)position + JVector.Transform(body.centre, place.rotation);
        if (!float.IsFinite(middle.LengthSquared()))
            return; // its colliders report it
        if (body.isKinematic && !isReshaped)
        {
            Drive(rigid, middle, place.rotation, seconds);
            return;
        }
        Put(rigid, middle, place.rotation);
        body.place = position;
    }

    public static void Pull(Body body, RigidBody rigid)
    {
        bool followsTransform = body.isKinematic && body.currentVelocity == Vector3.Zero && body.currentSpin == Vector3.Zero;
        if (followsTransform)
        {
            Accept(body);
            return;
        }
        if (!body.isKinematic)
        {
            body.currentVelocity = rigid.Velocity;
            body.currentSpin = rigid.AngularVelocity;
        }
        body.formerPlace = body.place;
        if (rigid.IsActive)
        {
            if ((body.freezes & Freeze.Rotation) != Freeze.Rotation)
                body.transform.rotation = rigid.Orientation;
            body.place = rigid.Position - JVector.Transform(body.centre, body.transform.rotation);
        }
        Show(body, body.place);
        body.shownRotation = body.transform.rotation;
    }

    public static void Smooth(Body body, float progress)
    {
        if (body.transform.position == body.shownPosition)
            Show(body, body.formerPlace + (body.place - body.formerPlace) * progress);
    }

    /// <summary>Moves the simulated body to its transform.</summary>
    public static void Accept(Body body)
    {
        (body.shownPosition, body.shownRotation) = (body.transform.position, body.transform.rotation);
        body.place = body.formerPlace = body.shownPosition;
    }

    private static void Show(Body body, Vector3 position)
    {
        if (body.transform.position != position)
            body.transform.position = position;
        body.shownPosition = body.transform.position;
    }

    /// <summary>Distributes the mass over the colliders by volume and finds the centre of mass.</summary>
    private static void DistributeMass(Body body, RigidBody rigid)
    {
        body.hasNewShape = false;
        float volume = 0;
        var centre = JVector.Zero;
        foreach (var shape in rigid.Shapes)
        {
            shape.CalculateMassInertia(out _, out _, out float part);
            volume += part;
            centre += part * ((Solid)shape).offset;
        }
        body.centre = volume > 0 ? centre * (1 / volume) : JVector.Zero;

        // Even a body scaled to nothing needs some resistance to rotation.
        var inertia = JSymmetricMatrix.Identity * (body.mass * 1e-3f);
        foreach (var shape in rigid.Shapes)
        {
            ((Solid)shape).Translation = ((Solid)shape).offset - body.centre;
            shape.CalculateMassInertia(out var part, out _, out _);
            inertia += part * (body.mass / volume);
        }
        rigid.SetMassInertia(inertia, body.mass);
    }

    /// <summary>Moves a body to a position during the next step, in addition to its own velocity.</summary>
    public static void Drive(RigidBody rigid, JVector position, JQuaternion rotation, float seconds)
    {
        var way = position - rigid.Position;
        if (way.LengthSquared() > Jump * Jump)
        {
            Put(rigid, position, rotation);
            return;
        }
        var turn = rotation * JQuaternion.Conjugate(rigid.Orientation);
        if (turn.W < 0)
            turn = new JQuaternion(-turn.X, -turn.Y, -turn.Z, -turn.W);
        var axis = new JVector(turn.X, turn.Y, turn.Z);
        float sine = axis.Length();
        if (sine > 1e-6f)
            rigid.AngularVelocity += axis * (2 * MathF.Atan2(sine, turn.W) / (sine * seconds));
        rigid.Velocity += way * (1 / seconds);
        Driven.Add(rigid);
    }

    /// <summary>Stops the driven bodies where they are.</summary>
    public static void EndDrives()
    {
        foreach (var rigid in Driven)
            (rigid.Velocity, rigid.AngularVelocity) = (JVector.Zero, JVector.Zero);
        Driven.Clear();
    }

    public static void Put(RigidBody rigid, JVector position, JQuaternion rotation)
    {
        rigid.Data.Orientation = rotation;
        rigid.Position = position; // applies both values to the simulation
    }
}
