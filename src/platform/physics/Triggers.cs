using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Grimsquad.Platform;

/// <summary>
/// Finds what enters, stays in and leaves triggers. At least one of the two colliders must be able to move, and only colliders that changed
/// are tested. A trigger with its own body, such as a bullet, also reports everything it passed since the last step.
/// </summary>
internal static class Triggers
{
    /// <param name="wasPassed">Whether the trigger touched the collider in flight and may have passed it since.</param>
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

    /// <summary>Discards a visit that was never reported, so that its end isn't reported either.</summary>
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
            Contacts.Add(isOver ? ContactKind.TriggerExit : ContactKind.TriggerStay,
                trigger, other, visit.triggerSession, visit.otherSession);
            if (isOver)
                Known.Remove(visit.key);
            else
                Visits[kept++] = visit with { wasPassed = false };
        }
        Visits.RemoveRange(kept, Visits.Count - kept);
    }

    /// <summary>Collects the colliders of a tree that a collider touches or touched on its way.</summary>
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
                // They already touched at the trigger's old position, so this is new only if the other one moved along.
                if (Overlap(hull, other.hull))
                    Met.Add((0, other));
            }
            else if (other.hull.Sweep(hull.shape, hull.rotation, collider.lastPosition, way, out _, out _, out _, out float time)
                && time <= 1)
            {
                Met.Add((time, other));
            }
        }
        Near.Clear();
    }

    private static void BeginVisits(Collider collider)
    {
        // A bullet must report what it hit first before anything behind that.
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

    /// <summary>The path of a fast trigger since the last step; zero for triggers too slow to miss anything.</summary>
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
