/*
 * Keeps one Jitter world in step with the scene. Step settles the stirred colliders first, since
 * that can create rigids, then pushes the bodies into the world, advances it, collects collisions
 * and pulls the results back. A solid collider with a body becomes a shape of that body's rigid;
 * one without gets a rigid of its own, counted in _fixedCount. The world is created with the first
 * rigid and disposed once no body and no such collider is left.
 */
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using JitterWorld = Jitter2.World;
using SolveMode = Jitter2.SolveMode;

namespace Grimsquad.Platform;

/// <summary>The simulated bodies and their solid colliders. Triggers aren't part of it, since they block nothing.</summary>
internal static class Simulation
{
    private static readonly Vector3 EarthGravity = new(0, -9.81f, 0);
    private static readonly List<Body> Bodies = [];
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
        // A body attached to another body is positioned after it, or the other would carry it away.
        int index = Bodies.Count;
        // With depths 0, 1, 2 in the list, a new body of depth 1 goes to index 2, after its equal.
        while (index > 0 && Bodies[index - 1].depth > body.depth)
            index--;
        Bodies.Insert(index, body);

        body.hasNewShape = true;
        body.hasNewVelocity = true;
        BodyMotion.Accept(body);
        StirParts(body);
    }

    public static void Remove(Body body)
    {
        // Colliders that still run are settled again in the next step, on their own or on another
        // body.
        StirParts(body);
        Bodies.Remove(body);
        if (body.rigid != null)
        {
            // Each call takes the first shape off the rigid, so the loop ends when none is left.
            while (body.rigid.Shapes.Count > 0)
                Remove(((Solid)body.rigid.Shapes[0]).collider);
            _world!.Remove(body.rigid);
            body.rigid = null;
        }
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
            // Preserve left the mass as it was; the flag records that the body's shapes have
            // changed.
            collider.owner.hasNewShape = true;
        }
        else
        {
            _fixedCount--;
            _world!.Remove(rigid);
            ForgetIfEmpty();
        }
    }

    /// <summary>Makes the next step find a body's contacts anew. Otherwise the bodies that it touches would keep blocking it.</summary>
    public static void LetGo(RigidBody rigid)
    {
        // The copy is needed because removing a contact changes the set being walked.
        foreach (var contact in rigid.Contacts.ToArray())
            _world!.Remove(contact);
    }

    public static void Step(float seconds)
    {
        foreach (var collider in ColliderIndex.stirred)
            Settle(collider, seconds);
        foreach (var body in Bodies)
        {
            // A body without solid colliders gets a rigid here only if it moves by itself.
            if (body.rigid != null || body.movesByItself)
                BodyMotion.Push(body, RigidOf(body), seconds);
        }
        if (_world == null)
            return;
        // Set in each step, because a world created since the last one doesn't have it yet.
        _world.Gravity = gravity;
        _world.Step(seconds, multiThread: false);
        Collisions.Find(_world);
        BodyMotion.EndDrives();
        foreach (var body in Bodies)
        {
            if (body.rigid != null)
                BodyMotion.Pull(body, body.rigid);
        }
    }

    /// <summary>Moves interpolated bodies part of the way to their latest simulated position.</summary>
    public static void Smooth(float progress)
    {
        foreach (var body in Bodies)
        {
            if (body.isSmooth)
                BodyMotion.Smooth(body, progress);
        }
    }

    public static void Clear()
    {
        _world?.Dispose();
        _world = null;
        _fixedCount = 0;
        Bodies.Clear();
    }

    /// <summary>Adds or updates a collider that is new or has moved.</summary>
    private static void Settle(Collider collider, float seconds)
    {
        if (!collider.isRunning)
            return;
        var owner = collider.body;
        if (owner != collider.owner)
        {
            // The old owner must still be set here, since Remove uses it to tell a body's shape
            // from a rigid of the collider's own.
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
                RigidOf(owner).AddShape(solid, MassInertiaUpdateMode.Preserve);
                owner.hasNewShape = true;
            }
        }
        else if (solid.RigidBody == null)
        {
            // Records the shape version and offset, so that the next call returns false unless
            // they change.
            solid.FitTo(collider.transform);
            // The rigid is placed at hull.position, which already includes the collider's centre.
            solid.Translation = JVector.Zero;
            var rigid = NewRigid();
            _fixedCount++;
            rigid.MotionType = MotionType.Static;
            BodyMotion.Put(rigid, hull.position, hull.rotation);
            rigid.AddShape(solid, MassInertiaUpdateMode.Preserve);
        }
        else
        {
            var rigid = solid.RigidBody;
            // Stirred again after its rigid was made, the collider now counts as one that moves.
            if (rigid.MotionType == MotionType.Static)
                rigid.MotionType = MotionType.Kinematic;
            // A new shape or offset is put in place at once; a mere move is driven over the step's
            // time.
            if (solid.FitTo(collider.transform))
                BodyMotion.Put(rigid, hull.position, hull.rotation);
            else
                BodyMotion.Drive(rigid, hull.position, hull.rotation, seconds);
        }
    }

    private static RigidBody RigidOf(Body body)
    {
        if (body.rigid == null)
        {
            body.rigid = NewRigid();
            // Only the rigids of bodies are watched; colliders without a body get theirs straight
            // from NewRigid.
            Collisions.Watch(body.rigid);
        }
        return body.rigid;
    }

    private static RigidBody NewRigid()
    {
        if (_world == null)
        {
            _world = new JitterWorld
            {
                BroadPhaseFilter = Filter,
                NarrowPhaseFilter = Filter,
                SolveMode = SolveMode.Deterministic,
                CcdRelaxationFactor = 1,
            };
            _world.DynamicTree.Filter = ContactFilter.CanEverTouch;
        }
        var rigid = _world.CreateRigidBody();
        rigid.Damping = (linear: 0, angular: 0.005f); // no linear damping, so that thrown objects land where they were aimed
        return rigid;
    }

    /// <summary>Starts anew once everything is removed, so that a mission doesn't depend on earlier ones.</summary>
    private static void ForgetIfEmpty()
    {
        // Callers must take out their rigid and update the list or count first, because Clear
        // disposes the world.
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
        // The buffer is shared between calls and shouldn't keep removed colliders alive.
        Parts.Clear();
    }
}
