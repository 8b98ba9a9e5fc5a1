using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using JitterWorld = Jitter2.World;

namespace Grimsquad.Platform;

/// <summary>
/// Moves bodies. Before a step it learns where the game has put things, after it it puts objects where their bodies went.
/// What only the game moves is driven there within the step, so that it pushes what is in its way.
/// </summary>
internal static class Simulation
{
    /// <summary>Who moves further than this in one step has been put there and pushes nothing on the way.</summary>
    private const float Jump = 2;

    /// <summary>In units a second. A faster body might pass through a thin wall between two steps, and is followed closely.</summary>
    private const float Fast = 8;

    private static readonly Vector3 EarthGravity = new(0, -9.81f, 0);
    private static readonly List<Body> Bodies = [];
    private static readonly List<RigidBody> Driven = [];
    private static readonly List<Collider> Parts = [];
    private static readonly ContactFilter Filter = new();
    private static JitterWorld? _world;
    private static int _fixedCount;

    public static Vector3 gravity { get; set; } = EarthGravity;

    public static void Add(Body body)
    {
        var at = body.transform;
        for (body.depth = 0; at.parent != null; at = at.parent)
            body.depth++;
        // What hangs on another body is placed after it, or the other would carry it away.
        int index = Bodies.Count;
        while (index > 0 && Bodies[index - 1].depth > body.depth)
            index--;
        Bodies.Insert(index, body);

        body.rigid = NewRigid();
        body.hasNewShape = true;
        body.hasNewVelocity = true;
        Put(body.rigid, body.transform.position, body.transform.rotation);
        StirParts(body);
    }

    public static void Remove(Body body)
    {
        while (body.rigid!.Shapes.Count > 0)
            Remove(((Solid)body.rigid.Shapes[0]).collider);
        StirParts(body);
        Bodies.Remove(body);
        _world!.Remove(body.rigid);
        body.rigid = null;
        ForgetIfEmpty();
    }

    public static void Remove(Collider collider)
    {
        var rigid = collider.solid.RigidBody;
        if (rigid == null)
            return;
        rigid.RemoveShape(collider.solid, MassInertiaUpdateMode.Preserve);
        if (collider.owner != null)
        {
            collider.owner.hasNewShape = true;
        }
        else
        {
            _fixedCount--;
            _world!.Remove(rigid);
            ForgetIfEmpty();
        }
    }

    public static void Step(float seconds)
    {
        foreach (var collider in ColliderIndex.stirred)
            Settle(collider, seconds);
        if (_world == null)
            return;
        foreach (var body in Bodies)
            Push(body, seconds);
        _world.Gravity = gravity;
        _world.Step(seconds, multiThread: false);
        foreach (var rigid in Driven)
            (rigid.Velocity, rigid.AngularVelocity) = (JVector.Zero, JVector.Zero);
        Driven.Clear();
        foreach (var body in Bodies)
            Pull(body);
    }

    public static bool AreTouching(RigidBodyShape a, RigidBodyShape b) => _world!.GetArbiter(a.ShapeId, b.ShapeId, out _);

    public static void Clear()
    {
        _world?.Dispose();
        _world = null;
        _fixedCount = 0;
        Bodies.Clear();
        Driven.Clear();
    }

    /// <summary>Gives a collider that came or moved its place in the simulation.</summary>
    private static void Settle(Collider collider, float seconds)
    {
        if (!collider.isRunning)
            return;
        var owner = collider.body;
        if (owner != collider.owner)
        {
            Remove(collider);
            collider.owner = owner;
        }
        if (collider.isTrigger)
        {
            collider.isMobile |= owner != null;
            return;
        }

        var solid = collider.solid;
        var hull = collider.hull;
        if (owner != null)
        {
            collider.isMobile = true;
            owner.hasNewShape |= solid.FitTo(owner.transform);
            if (solid.RigidBody == null)
            {
                owner.rigid!.AddShape(solid, MassInertiaUpdateMode.Preserve);
                owner.hasNewShape = true;
            }
        }
        else if (solid.RigidBody == null)
        {
            solid.FitTo(collider.transform);
            solid.Translation = JVector.Zero;
            var rigid = NewRigid();
            _fixedCount++;
            rigid.MotionType = MotionType.Static;
            Put(rigid, hull.position, hull.rotation);
            rigid.AddShape(solid, MassInertiaUpdateMode.Preserve);
        }
        else
        {
            var rigid = solid.RigidBody;
            if (rigid.MotionType == MotionType.Static)
                rigid.MotionType = MotionType.Kinematic;
            if (solid.FitTo(collider.transform))
                Put(rigid, hull.position, hull.rotation);
            else
                Drive(rigid, hull.position, hull.rotation, seconds);
        }
    }

    private static void Push(Body body, float seconds)
    {
        var rigid = body.rigid!;
        var place = body.transform;
        var kind = body.isKinematic ? MotionType.Kinematic : MotionType.Dynamic;
        if (rigid.MotionType != kind)
            rigid.MotionType = kind;
        rigid.AffectedByGravity = body.usesGravity;
        rigid.AllowedMotion = body.isKinematic ? MotionAxes.All : MotionAxes.All & ~(MotionAxes)body.freezes;
        bool isReshaped = body.hasNewShape;
        if (isReshaped)
            Weigh(body);
        if (body.hasNewVelocity || body.isKinematic)
        {
            if (rigid.Velocity != (JVector)body.currentVelocity)
                rigid.Velocity = body.currentVelocity;
            if (rigid.AngularVelocity != (JVector)body.currentSpin)
                rigid.AngularVelocity = body.currentSpin;
            body.hasNewVelocity = false;
        }
        rigid.EnableCcd = !body.isKinematic && body.currentVelocity.LengthSquared() > Fast * Fast;
        if (!isReshaped && body.target == null && place.version == body.seenVersion)
            return;
        var rotation = place.rotation;
        var middle = (JVector)body.position + JVector.Transform(body.centre, rotation);
        if (body.isKinematic && !isReshaped)
            Drive(rigid, middle, rotation, seconds);
        else
            Put(rigid, middle, rotation);
        body.seenVersion = place.version;
    }

    private static void Pull(Body body)
    {
        var rigid = body.rigid!;
        bool wasMoved = !body.isKinematic || body.target != null || body.currentVelocity != Vector3.Zero || body.currentSpin != Vector3.Zero;
        body.target = null;
        if (!wasMoved)
            return;
        if (!body.isKinematic)
        {
            body.currentVelocity = rigid.Velocity;
            body.currentSpin = rigid.AngularVelocity;
        }
        if (!rigid.IsActive)
            return;
        var place = body.transform;
        if ((body.freezes & Freeze.Rotation) != Freeze.Rotation)
            place.rotation = rigid.Orientation;
        Vector3 position = rigid.Position - JVector.Transform(body.centre, place.rotation);
        if (position != place.position)
            place.position = position;
        body.seenVersion = place.version;
    }

    /// <summary>Spreads a body's mass over its colliders by their volume, about the middle of them all.</summary>
    private static void Weigh(Body body)
    {
        var rigid = body.rigid!;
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
        foreach (var shape in rigid.Shapes)
            ((Solid)shape).Translation = ((Solid)shape).offset - body.centre;
        rigid.SetMassInertia(body.mass);
    }

    /// <summary>Lets something go to a place during the coming step, on top of any motion of its own.</summary>
    private static void Drive(RigidBody rigid, JVector position, JQuaternion rotation, float seconds)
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

    private static void Put(RigidBody rigid, JVector position, JQuaternion rotation)
    {
        rigid.Data.Orientation = rotation;
        rigid.Position = position; // tells the simulation of both
    }

    private static RigidBody NewRigid()
    {
        if (_world == null)
        {
            _world = new JitterWorld { BroadPhaseFilter = Filter, NarrowPhaseFilter = Filter };
            _world.DynamicTree.Filter = ContactFilter.CanEverTouch;
        }
        return _world.CreateRigidBody();
    }

    /// <summary>Starts afresh once all are gone, so that a mission doesn't depend on what was played before.</summary>
    private static void ForgetIfEmpty()
    {
        if (_fixedCount == 0 && Bodies.Count == 0)
            Clear();
    }

    private static void StirParts(Body body)
    {
        body.sceneObject.GetAllInChildren(Parts);
        foreach (var part in Parts)
        {
            if (part.isRunning)
                ColliderIndex.Stir(part);
        }
        Parts.Clear();
    }
}
