using Jitter2.Collision.Shapes;

namespace Grimsquad.Platform;

/// <summary>
/// A shape for casts, overlaps and contacts. It belongs to the nearest <see cref="Body"/> on its object or a parent; without one it is
/// static unless its transform is moved.
/// </summary>
[Order(int.MinValue)] // wakes before the other components of its object, which may look for colliders
public abstract class Collider : Component
{
    private static int _lastId;

    internal readonly int id = ++_lastId;
    internal readonly Hull hull;
    internal readonly Solid solid;

    /// <summary>Increases each time the collider is disabled, so that earlier contacts become invalid.</summary>
    internal int session;

    /// <summary>The next enabled collider on the same object.</summary>
    internal Collider? next;

    /// <summary>Whether the next physics step has to examine the collider.</summary>
    internal bool isStirred;

    /// <summary>Whether a physics step has run since the collider was enabled.</summary>
    internal bool isSettled;

    /// <summary>Whether the collider has a body or has been moved.</summary>
    internal bool isMobile;

    /// <summary>The body it belonged to when it last changed.</summary>
    internal Body? owner;

    /// <summary>Its position after the last physics step in which it changed.</summary>
    internal Vector3 lastPosition;

    private protected Collider(RigidBodyShape shape)
    {
        hull = new Hull(this, shape);
        solid = new Solid(this, shape);
    }

    public Vector3 center
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    }

    /// <summary>
    /// Triggers report what enters them and block nothing. A trigger with a body on the same object also reports what it passed between two
    /// physics steps; disable it to move it elsewhere without reports.
    /// </summary>
    public bool isTrigger
    {
        get;
        set
        {
            if (field == value)
                return;
            bool wasRunning = isRunning;
            if (wasRunning)
                OnDisable();
            field = value;
            if (wasRunning)
                OnEnable();
        }
    }

    /// <summary>The axis-aligned bounding box in the world.</summary>
    public Bounds bounds
    {
        get
        {
            hull.Refresh();
            return hull.bounds;
        }
    }

    /// <summary>The body that the collider belongs to.</summary>
    public Body? body
    {
        get
        {
            for (var at = transform; at != null; at = at.parent)
            {
                foreach (var component in at.sceneObject.components)
                {
                    if (component is Body { isRunning: true } found)
                        return found;
                }
            }
            return null;
        }
    }

    protected internal sealed override void OnEnable() => ColliderIndex.Add(this);

    protected internal sealed override void OnDisable()
    {
        session++;
        ColliderIndex.Remove(this);
        Simulation.Remove(this);
    }

    /// <summary>Scales the shape.</summary>
    internal abstract void Fit(Vector3 scale);

    private protected void Reshape()
    {
        hull.hasNewShape = true;
        if (isRunning)
            ColliderIndex.Note(transform);
    }

    private protected static float AtLeastThin(float length) => MathF.Max(MathF.Abs(length), Hull.Thinnest);
}

public sealed class BoxCollider() : Collider(new BoxShape(1))
{
    public Vector3 size
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = Vector3.One;

    internal override void Fit(Vector3 scale)
    {
        var full = size * scale;
        ((BoxShape)hull.shape).Size = new(AtLeastThin(full.X), AtLeastThin(full.Y), AtLeastThin(full.Z));
    }
}

public sealed class SphereCollider() : Collider(new SphereShape())
{
    public float radius
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = 0.5f;

    internal override void Fit(Vector3 scale)
    {
        scale = Vector3.Abs(scale);
        ((SphereShape)hull.shape).Radius = AtLeastThin(radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
    }
}

/// <summary>An upright capsule.</summary>
public sealed class CapsuleCollider() : Collider(new CapsuleShape())
{
    public float radius
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = 0.5f;

    /// <summary>The total height, including the round ends.</summary>
    public float height
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = 2;

    internal override void Fit(Vector3 scale)
    {
        scale = Vector3.Abs(scale);
        var capsule = (CapsuleShape)hull.shape;
        capsule.Radius = AtLeastThin(radius * MathF.Max(scale.X, scale.Z));
        capsule.Length = MathF.Max(0, height * scale.Y - 2 * capsule.Radius);
    }
}
