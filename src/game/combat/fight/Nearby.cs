namespace Grimsquad.Combat;

/// <summary>
/// The objects around a place, in a borrowed list that is returned on disposal. Everything that hits or alerts while it walks such a list
/// needs one of its own, because a hit may set off another blast.
/// </summary>
internal readonly ref struct Nearby
{
    private static readonly Stack<List<ObjectInfo>> Free = new();

    public readonly List<ObjectInfo> list;

    private Nearby(List<ObjectInfo> list) => this.list = list;

    public static Nearby Find(Vector3 place, float radius)
    {
        var list = Borrow();
        LevelInfo.Instance?.getObjectsInArea(place, radius, list);
        return new(list);
    }

    /// <summary>Finds the living of one side.</summary>
    public static Nearby Find(Vector3 place, float radius, HealthType side)
    {
        var list = Borrow();
        LevelInfo.Instance?.getAliveObjectsInArea(place, radius, side, list);
        return new(list);
    }

    public List<ObjectInfo>.Enumerator GetEnumerator() => list.GetEnumerator();

    public void Dispose()
    {
        list.Clear();
        Free.Push(list);
    }

    private static List<ObjectInfo> Borrow() => Free.TryPop(out var free) ? free : new(20);
}
