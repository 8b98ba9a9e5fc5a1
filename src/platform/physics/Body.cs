using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Grimsquad.Platform;

/// <summary>
/// Moves an object by the laws of physics, with all colliders on it and below. While it is kinematic it goes where its
/// transform is put, or as its velocity says, and pushes others aside.
/// </summary>
[Order(int.MinValue)]
public sealed class Body : Component
{
    /// <summary>Its part in the simulation, from when it first has something solid or moves by itself.</summary>
    internal RigidBody? rigid;

    /// <summary>From the object's position to the middle of its mass, in its own axes.</summary>
    internal JVector centre;

    /// <summary>Where the last physics step left it, and the one before.</summary>
    internal Vector3 place, formerPlace;

    /// <summary>What its transform was last given. If it holds anything else now, the game has moved it.</summary>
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
            currentVelocity = Finite(value);
            hasNewVelocity = true;
        }
    }

    /// <summary>In radians a second about each axis.</summary>
    public Vector3 angularVelocity
    {
        get => currentSpin;
        set
        {
            currentSpin = Finite(value);
            hasNewVelocity = true;
        }
    }

    /// <summary>
    /// Not moved by forces, gravity or contacts. It collides with loose bodies alone, and passes through what stands still.
    /// Switching it stops the body.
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

    /// <summary>A mask of the layers that don't hold it up for now. Triggers still notice it.</summary>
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
    /// Shows it on its way from step to step, so that it moves evenly at any frame rate: for those whom the camera watches.
    /// Its transform then lags by up to a step; <see cref="position"/> doesn't.
    /// </summary>
    public bool isSmooth { get; set; }

    /// <summary>Where it is, wherever it is shown.</summary>
    public Vector3 position => transform.position == shownPosition ? place : transform.position;

    internal bool movesByItself => !isKinematic || currentVelocity != Vector3.Zero || currentSpin != Vector3.Zero;

    /// <summary>Pushes it during the coming physics step. Call it each step for a lasting force.</summary>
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

    /// <summary>Changes its velocity at once, a heavy body's less.</summary>
    public void AddImpulse(Vector3 impulse) => AddForce(impulse, ForceMode.Impulse);

    protected internal override void OnEnable() => Simulation.Add(this);

    protected internal override void OnDisable()
    {
        Simulation.Remove(this);
        Stop(); // who comes back from a pool starts at rest
    }

    /// <summary>One body without a finite velocity would stop all others, so whoever sets it hears of it.</summary>
    private Vector3 Finite(Vector3 value) =>
        float.IsFinite(value.LengthSquared()) ? value : throw new ArgumentException($"{sceneObject} can't move at {value}.");

    private void Stop()
    {
        velocity = Vector3.Zero;
        angularVelocity = Vector3.Zero;
    }
}

public enum ForceMode
{
    /// <summary>Over a physics step, against the mass.</summary>
    Force,

    /// <summary>At once, against the mass.</summary>
    Impulse,

    /// <summary>At once, whatever the mass.</summary>
    VelocityChange,

    /// <summary>Over a physics step, whatever the mass.</summary>
    Acceleration,
}

/// <summary>What a body may not do, along and about the world's axes.</summary>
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
