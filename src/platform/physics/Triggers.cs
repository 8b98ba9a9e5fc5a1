using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Grimsquad.Platform;

/// <summary>
/// Finds out what enters, stays in and leaves triggers. One of the two must be able to move. Only what has stirred is tested.
/// A trigger with a body of its own, such as a bullet, also meets all that it flew through since the last step.
/// </summary>
internal static class Triggers
{
    /// <param name="wasPassed">Met in flight, and perhaps left behind since.</param>
    private readonly record struct Visit(Collider trigger, Collider other, int triggerSession, int otherSession, bool wasPassed)
    {
        public (int, int) key => KeyOf(trigger, other);
        public bool isOver => trigger.session != triggerSession || other.session != otherSession;
    }

    private static readonly List<Visit> Visits = [];
    private static readonly HashSet<(int, int)> Known = [];
    private static readonly List<IDynamicTreeProxy> Near = [];
    private static readonly List<(float time, Collider other)> Met = [];

    public static void Find()
    {
        EndVisits();
        foreach (var collider in ColliderIndex.stirred)
        {
            if (!collider.isRunning)
                continue;
            if (collider.isTrigger)
                Meet(collider, ColliderIndex.solids);
            Meet(collider, ColliderIndex.triggers);
            BeginVisits(collider);
            collider.lastPosition = collider.hull.position;
        }
    }

    /// <summary>Takes back a visit that nobody was told of, so that nobody hears of its end.</summary>
    public static void Forget(Collider trigger, Collider other)
    {
        int index = Visits.Count - 1;
        while (Visits[index].trigger != trigger || Visits[index].other != other)
            index--;
        Known.Remove(Visits[index].key);
        Visits.RemoveAt(index);
    }

    public static void Clear()
    {
        Visits.Clear();
        Known.Clear();
    }

    private static void EndVisits()
    {
        int kept = 0;
        for (int i = 0; i < Visits.Count; i++)
        {
            var visit = Visits[i];
            var (trigger, other) = (visit.trigger, visit.other);
            bool isOver = visit.isOver
                || (visit.wasPassed || trigger.isStirred || other.isStirred) && !Overlap(trigger.hull, other.hull);
            Contacts.Add(isOver ? ContactKind.TriggerExit : ContactKind.TriggerStay, trigger, other, visit.triggerSession, visit.otherSession);
            if (isOver)
                Known.Remove(visit.key);
            else
                Visits[kept++] = visit with { wasPassed = false };
        }
        Visits.RemoveRange(kept, Visits.Count - kept);
    }

    /// <summary>Gathers what a collider touches in a tree, or touched on its way.</summary>
    private static void Meet(Collider collider, DynamicTree tree)
    {
        var hull = collider.hull;
        var way = FlightOf(collider);
        var box = new JBoundingBox(hull.bounds.min, hull.bounds.max);
        if (way != Vector3.Zero)
            box = new JBoundingBox(Vector3.Min(box.Min, (Vector3)box.Min - way), Vector3.Max(box.Max, (Vector3)box.Max - way));
        tree.Query(Near, box);
        foreach (var proxy in Near)
        {
            var other = ((Hull)proxy).collider;
            if (!CanMeet(collider, other))
                continue;
            if (way == Vector3.Zero)
            {
                if (Overlap(hull, other.hull))
                    Met.Add((0, other));
            }
            else if (other.hull.Overlaps(hull.shape, hull.rotation, collider.lastPosition))
            {
                // It was in there before and only leaves, unless that one came along.
                if (Overlap(hull, other.hull))
                    Met.Add((0, other));
            }
            else if (other.hull.Sweep(hull.shape, hull.rotation, collider.lastPosition, way, out _, out _, out _, out float time) && time <= 1)
            {
                Met.Add((time, other));
            }
        }
        Near.Clear();
    }

    private static void BeginVisits(Collider collider)
    {
        // A bullet must meet who stood first in its way first.
        Met.Sort(static (a, b) => a.time != b.time ? a.time.CompareTo(b.time) : a.other.id.CompareTo(b.other.id));
        foreach (var (_, other) in Met)
        {
            var (trigger, visitor) = collider.isTrigger ? (collider, other) : (other, collider);
            Known.Add(KeyOf(trigger, visitor));
            Visits.Add(new Visit(trigger, visitor, trigger.session, visitor.session, wasPassed: true));
            Contacts.Add(ContactKind.TriggerEnter, trigger, visitor);
        }
        Met.Clear();
    }

    private static bool CanMeet(Collider a, Collider b) =>
        Physics.CanTouch(a.sceneObject.layer, b.sceneObject.layer)
        && (a.isMobile || b.isMobile)
        && a.sceneObject != b.sceneObject
        && (a.owner == null || a.owner != b.owner)
        && !Known.Contains(KeyOf(a, b));

    /// <summary>How a fast trigger came here since the last step; nothing for those that others can't miss.</summary>
    private static Vector3 FlightOf(Collider collider)
    {
        if (!collider.isTrigger || !collider.isSettled || collider.owner?.sceneObject != collider.sceneObject)
            return Vector3.Zero;
        Vector3 way = collider.hull.position - collider.lastPosition;
        var size = collider.bounds.size;
        float least = MathF.Min(size.X, MathF.Min(size.Y, size.Z)) / 2;
        return way.LengthSquared() > least * least ? way : Vector3.Zero;
    }

    private static bool Overlap(Hull a, Hull b) => b.Overlaps(a.shape, a.rotation, a.position);

    private static (int, int) KeyOf(Collider a, Collider b) => a.id < b.id ? (a.id, b.id) : (b.id, a.id);
}
