using Jitter2.Collision.Shapes;

namespace Grimsquad.Platform;

/// <summary>
/// A shape that casts, overlaps and contacts find. It belongs to the nearest <see cref="Body"/> on its object or above;
/// without one it stands still, unless its transform is moved.
/// It is there before anything else on its object wakes.
/// </summary>
[Order(int.MinValue)]
public abstract class Collider : Component
{
    private static int _lastId;

    internal readonly int id = ++_lastId;
    internal readonly Hull hull;
    internal readonly Solid solid;

    /// <summary>Grows each time it is switched off, so that what was found before doesn't count after.</summary>
    internal int session;

    /// <summary>The next one on the same object that is switched on, too.</summary>
    internal Collider? next;

    /// <summary>Waits to be looked at by the next physics step.</summary>
    internal bool isStirred;

    /// <summary>Has been through a physics step since it was switched on.</summary>
    internal bool isSettled;

    /// <summary>Has a body, or was seen to move.</summary>
    internal bool isMobile;

    /// <summary>The body that it was a part of when it last stirred.</summary>
    internal Body? owner;

    /// <summary>Where it was after the last physics step in which it stirred.</summary>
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
    /// Notices what enters it, and holds up nothing. With a body on the same object it also meets what it flew through
    /// between two physics steps; switch it off to take it elsewhere unseen.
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

    /// <summary>The upright box around it in the world.</summary>
    public Bounds bounds
    {
        get
        {
            hull.Refresh();
            return hull.bounds;
        }
    }

    /// <summary>The body that it is a part of.</summary>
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

    /// <summary>Gives the shape its size in a world of this scale.</summary>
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

/// <summary>An upright post with round ends.</summary>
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

    /// <summary>From end to end, the round ones included.</summary>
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
