using Jitter2.Collision;

namespace Grimsquad.Platform;

/// <summary>
/// Finds colliders by position. Transforms report here when they move; the next query updates their colliders first, so that results are
/// always current.
/// </summary>
internal static class ColliderIndex
{
    private static readonly List<Transform> Moved = [];
    private static int _count;

    public static DynamicTree solids { get; private set; } = NewTree();
    public static DynamicTree triggers { get; private set; } = NewTree();

    /// <summary>Colliders that were added, moved or changed since the last physics step.</summary>
    public static List<Collider> stirred { get; } = [];

    public static void Add(Collider collider)
    {
        // An empty index starts with new trees, so that a mission doesn't depend on earlier ones.
        if (_count == 0)
            Clear();
        _count++;
        var hull = collider.hull;
        hull.Refresh();
        hull.TakeRoom(collider.isMobile);
        hull.isIndexed = true;
        collider.isSettled = false;
        TreeOf(collider).AddProxy(hull, active: false);
        ref var last = ref collider.transform.colliders;
        while (last != null)
            last = ref last.next;
        last = collider;
        collider.transform.reportsMove = true;
        Stir(collider);
    }

    public static void Remove(Collider collider)
    {
        _count--;
        ref var link = ref collider.transform.colliders;
        while (link != collider)
            link = ref link!.next;
        link = collider.next;
        collider.next = null;
        TreeOf(collider).RemoveProxy(collider.hull);
    }

    /// <summary>Records that an object's colliders have moved or changed.</summary>
    public static void Note(Transform transform)
    {
        transform.reportsMove = false;
        Moved.Add(transform);
    }

    public static void Stir(Collider collider)
    {
        if (collider.isStirred)
            return;
        collider.isStirred = true;
        stirred.Add(collider);
    }

    /// <summary>Updates the positions of all recorded colliders.</summary>
    public static void Update()
    {
        for (int i = 0; i < Moved.Count; i++)
        {
            for (var collider = Moved[i].colliders; collider != null; collider = collider.next)
                Update(collider);
        }
        Moved.Clear();
    }

    public static void Calm()
    {
        foreach (var collider in stirred)
        {
            collider.isStirred = false;
            collider.isSettled = collider.isRunning;
        }
        stirred.Clear();
    }

    public static void Clear()
    {
        Calm();
        _count = 0;
        Moved.Clear();
        solids = NewTree();
        triggers = NewTree();
    }

    private static void Update(Collider collider)
    {
        collider.transform.reportsMove = true;
        var hull = collider.hull;
        hull.Refresh();
        if (hull.isIndexed)
            return;
        hull.isIndexed = true;
        collider.isMobile |= collider.isSettled;
        if (!hull.isInItsRoom)
        {
            hull.TakeRoom(collider.isMobile);
            TreeOf(collider).Update(hull);
        }
        Stir(collider);
    }

    private static DynamicTree TreeOf(Collider collider) => collider.isTrigger ? triggers : solids;

    private static DynamicTree NewTree() => new(static (_, _) => false);
}
