/*
 * Turns the physics engine's contacts into entries for `Contacts`, which delivers them later.
 * While a step runs, the handler from `Watch` gathers arbiters that begin to collide; `Find` then
 * runs after the step, uses that set to tell enter from stay, and empties it.
 */
using Jitter2.Dynamics;
using JitterWorld = Jitter2.World;

namespace Grimsquad.Platform;

/// <summary>Collects the contacts between solid colliders after a step, if a component listens to them.</summary>
internal static class Collisions
{
    private static readonly HashSet<Arbiter> New = [];

    public static void Watch(RigidBody rigid) => rigid.BeginCollide += static arbiter => New.Add(arbiter);

    public static void Find(JitterWorld world)
    {
        foreach (ref var contact in world.RawData.ActiveContacts)
        {
            if (!world.GetArbiter(contact.Key.Key1, contact.Key.Key2, out var arbiter))
                continue;
            bool isNew = New.Contains(arbiter);
            // A new arbiter is kept even with no contact point left, so that its enter is still
            // reported.
            if (!isNew && (contact.UsageMask & ContactData.MaskContactAll) == 0)
                continue; // about to be destroyed
            var first = ColliderOf(arbiter.Body1, contact.Key.Key1);
            var second = ColliderOf(arbiter.Body2, contact.Key.Key2);
            if (!Contacts.IsHeard(first) && !Contacts.IsHeard(second))
                continue;
            // One point stands for the whole contact: the first, unless only the second of these
            // two is in use.
            ref var touch = ref contact.Contact0;
            if ((contact.UsageMask & ContactData.MaskContact0) == 0 && (contact.UsageMask & ContactData.MaskContact1) != 0)
                touch = ref contact.Contact1;
            Contacts.Add(isNew ? ContactKind.CollisionEnter : ContactKind.CollisionStay, first, second,
                arbiter.Body1.Position + touch.RelativePosition1, touch.Normal);
        }
        // Without this, a lasting contact would be reported as an enter after each step.
        New.Clear();
        Contacts.Sort();
    }

    private static Collider ColliderOf(RigidBody rigid, ulong shapeId)
    {
        foreach (var shape in rigid.Shapes)
        {
            if (shape.ShapeId == shapeId)
                return ((Solid)shape).collider;
        }
        throw new InvalidOperationException("A contact of a shape that its body doesn't have.");
    }
}
