using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Grimsquad.Platform;

/// <summary>Decides which solid colliders can touch, and in which direction they push each other.</summary>
internal sealed class ContactFilter : IBroadPhaseFilter, INarrowPhaseFilter
{
    private const float Steep = 0.7f;

    /// <summary>Two colliders without a body never touch, since neither can move.</summary>
    public static bool CanEverTouch(IDynamicTreeProxy a, IDynamicTreeProxy b)
    {
        var (first, second) = (((Solid)a).collider.owner, ((Solid)b).collider.owner);
        return first != second;
    }

    public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b)
    {
        var (first, second) = (((Solid)a).collider, ((Solid)b).collider);
        return Physics.CanTouch(first.sceneObject.layer, second.sceneObject.layer) && !Passes(first, second) && !Passes(second, first);
    }

    private static bool Passes(Collider mover, Collider other) =>
        mover.owner is { } body && (body.passes >> other.sceneObject.layer & 1) != 0;

    public bool Filter(RigidBodyShape a, RigidBodyShape b, ref JVector pointA,
        ref JVector pointB, ref JVector normal, ref float penetration)
    {
        normal = ToFreeDirection(normal, a.RigidBody, b.RigidBody);
        return true;
    }

    /// <summary>
    /// Turns a push into a direction in which at least one of the two bodies can move. If too little of it points that way, as when a body
    /// that can't rise steps on something, it pushes neither; otherwise the body would be thrown aside.
    /// </summary>
    private static JVector ToFreeDirection(JVector normal, RigidBody a, RigidBody b)
    {
        var free = MotionAxes.None;
        if (a.MotionType == MotionType.Dynamic)
            free |= a.AllowedMotion;
        if (b.MotionType == MotionType.Dynamic)
            free |= b.AllowedMotion;
        if ((free & MotionAxes.Linear) == MotionAxes.Linear)
            return normal;
        var possible = new JVector(
            (free & MotionAxes.LinearX) != 0 ? normal.X : 0,
            (free & MotionAxes.LinearY) != 0 ? normal.Y : 0,
            (free & MotionAxes.LinearZ) != 0 ? normal.Z : 0);
        float length = possible.Length();
        return length > Steep ? possible * (1 / length) : JVector.Normalize(normal - possible);
    }
}
