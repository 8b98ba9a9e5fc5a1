using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Grimsquad.Platform;

/// <summary>
/// Moves an object by physics, with all colliders on it and its children. While it is kinematic it follows its transform or its velocity,
/// and pushes other bodies aside.
/// </summary>
[Order(int.MinValue)] // wakes before the other components of its object, which may push it
public sealed class Body : Component
{
    /// <summary>The simulated body; null until there is a solid collider or the body moves by itself.</summary>
    internal RigidBody? rigid;

    /// <summary>From the object's position to the centre of mass, in the object's axes.</summary>
    internal JVector centre;

    /// <summary>The positions after the last physics step and after the one before.</summary>
    internal Vector3 place, formerPlace;

    /// <summary>The position last written to the transform. If the transform differs, the game has moved it.</summary>
    internal Vector3 shownPosition;
    internal Quaternion shownRotation;

    internal int depth;
    internal bool hasNewVelocity;
    internal bool hasNewShape;
    internal Vector3 currentVelocity;
    internal Vector3 currentSpin;

    public Vector3 velocity
    {
        get => currentVelocity;
        set
        {
            currentVelocity = CheckFinite(value);
            hasNewVelocity = true;
        }
    }

    /// <summary>In radians a second about each axis.</summary>
    public Vector3 angularVelocity
    {
        get => currentSpin;
        set
        {
            currentSpin = CheckFinite(value);
            hasNewVelocity = true;
        }
    }

    /// <summary>
    /// A kinematic body isn't moved by forces, gravity or contacts. It collides only with non-kinematic bodies and passes through static
    /// colliders. Changing this stops the body.
    /// </summary>
    public bool isKinematic
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Stop();
        }
    }

    public float mass
    {
        get;
        set
        {
            field = MathF.Max(value, 1e-3f);
            hasNewShape = true;
        }
    } = 1;

    public bool usesGravity { get; set; } = true;

    public Freeze freezes { get; set; }

    /// <summary>A mask of the layers that currently don't block the body. Triggers still detect it.</summary>
    public int passes
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (rigid != null)
                Simulation.LetGo(rigid);
        }
    }

    /// <summary>
    /// Interpolates the shown position between physics steps, so that the body moves evenly at any frame rate. For bodies that the camera
    /// follows. The transform then lags by up to one step; <see cref="position"/> doesn't.
    /// </summary>
    public bool isSmooth { get; set; }

    /// <summary>The simulated position, without interpolation.</summary>
    public Vector3 position => transform.position == shownPosition ? place : transform.position;

    internal bool movesByItself => !isKinematic || currentVelocity != Vector3.Zero || currentSpin != Vector3.Zero;

    /// <summary>Applies a force during the next physics step. Call it in each step for a constant force.</summary>
    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force)
    {
        if (isKinematic)
            return;
        velocity += mode switch
        {
            ForceMode.Force => force * (Time.physicsStep / mass),
            ForceMode.Acceleration => force * Time.physicsStep,
            ForceMode.Impulse => force / mass,
            _ => force,
        };
    }

    /// <summary>Changes the velocity at once, divided by the mass.</summary>
    public void AddImpulse(Vector3 impulse) => AddForce(impulse, ForceMode.Impulse);

    protected internal override void OnEnable() => Simulation.Add(this);

    protected internal override void OnDisable()
    {
        Simulation.Remove(this);
        Stop(); // bodies that return from a pool start at rest
    }

    /// <summary>Rejects values that aren't finite: a single such velocity would break the simulation for all bodies.</summary>
    private Vector3 CheckFinite(Vector3 value) =>
        float.IsFinite(value.LengthSquared()) ? value : throw new ArgumentException($"{sceneObject} can't move at {value}.");

    private void Stop()
    {
        velocity = Vector3.Zero;
        angularVelocity = Vector3.Zero;
    }
}

public enum ForceMode
{
    /// <summary>Acts over a physics step, divided by the mass.</summary>
    Force,

    /// <summary>Acts at once, divided by the mass.</summary>
    Impulse,

    /// <summary>Acts at once, regardless of the mass.</summary>
    VelocityChange,

    /// <summary>Acts over a physics step, regardless of the mass.</summary>
    Acceleration,
}

/// <summary>Locked movements and rotations, along and about the world's axes.</summary>
[Flags]
public enum Freeze
{
    None = 0,
    PositionX = 1,
    PositionY = 2,
    PositionZ = 4,
    RotationX = 8,
    RotationY = 16,
    RotationZ = 32,
    Position = PositionX | PositionY | PositionZ,
    Rotation = RotationX | RotationY | RotationZ,
    All = Position | Rotation,
}
