using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Grimsquad.Platform;

/// <summary>A collider's shape at its place in the world, as casts and overlaps test it.</summary>
internal sealed class Hull(Collider collider, RigidBodyShape shape) : IDynamicTreeProxy, IRayCastable, ISweepTestable
{
    /// <summary>The smallest extent of a shape, in metres; the simulation can't handle 0.</summary>
    public const float Thinnest = 1e-3f;

    /// <summary>Metres that a moving collider can move before its entry in the tree has to be updated.</summary>
    private const float Leeway = 0.25f;

    public readonly Collider collider = collider;
    public readonly RigidBodyShape shape = shape;
    public JVector position;
    public JQuaternion rotation = JQuaternion.Identity;
    public Bounds bounds;
    public bool hasNewShape = true;

    /// <summary>Whether the tree has the current position.</summary>
    public bool isIndexed;

    /// <summary>Increases with each change of the shape itself.</summary>
    public int shapeVersion;

    private int _seenVersion = -1;
    private Vector3 _scale;

    public int NodePtr { get; set; }
    public int SetIndex { get; set; } = -1;
    public JVector Velocity => JVector.Zero;

    /// <summary>The bounds in the tree, slightly enlarged to leave room for movement.</summary>
    public JBoundingBox WorldBoundingBox { get; private set; }

    public bool isInItsRoom =>
        WorldBoundingBox.Contains((JVector)bounds.min) && WorldBoundingBox.Contains((JVector)bounds.max);

    public void TakeRoom(bool canMove)
    {
        var leeway = new Vector3(canMove ? Leeway : 0);
        WorldBoundingBox = new JBoundingBox(bounds.min - leeway, bounds.max + leeway);
    }

    /// <summary>Updates the position if the object has moved or the shape has changed.</summary>
    public void Refresh()
    {
        var transform = collider.transform;
        if (transform.version == _seenVersion && !hasNewShape)
            return;
        _seenVersion = transform.version;
        var scale = transform.scale;
        if (hasNewShape || scale != _scale)
        {
            collider.Fit(scale);
            _scale = scale;
            hasNewShape = false;
            shapeVersion++;
        }
        JVector newPosition = transform.ToWorld(collider.center);
        JQuaternion newRotation = transform.rotation;
        shape.CalculateBoundingBox(newRotation, newPosition, out var box);
        if (!float.IsFinite((box.Max - box.Min).LengthSquared()))
        {
            Log.Error($"{collider.sceneObject} is nowhere: its position is {transform.position}, its rotation {transform.rotation}. Its collider stays where it was.");
            return;
        }
        position = newPosition;
        rotation = newRotation;
        bounds = new Bounds(box.Min, box.Max);
        isIndexed = false;
    }

    public bool RayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        var localOrigin = JVector.ConjugatedTransform(origin - position, rotation);
        var localDirection = JVector.ConjugatedTransform(direction, rotation);
        bool isHit = shape.LocalRayCast(localOrigin, localDirection, out normal, out lambda);
        normal = JVector.Transform(normal, rotation);
        return isHit;
    }

    public bool Sweep<T>(in T support, in JQuaternion orientation,
        in JVector from, in JVector sweep, out JVector pointA, out JVector pointB, out JVector normal, out float lambda)
        where T : ISupportMappable =>
        NarrowPhase.Sweep(support, shape, orientation, rotation, from, position,
            sweep, JVector.Zero, out pointA, out pointB, out normal, out lambda);

    public bool Overlaps<T>(in T support, in JQuaternion orientation, in JVector place) where T : ISupportMappable =>
        NarrowPhase.Overlap(support, shape, orientation, rotation, place, position);
}
