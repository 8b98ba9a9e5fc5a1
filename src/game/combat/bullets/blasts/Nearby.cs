namespace Grimsquad.Combat;

/// <summary>Those around a place, in a list that is lent out until it is disposed of. Hits may end in further blasts, each of which needs its own.</summary>
internal readonly ref struct Nearby
{
    private static readonly Stack<List<ObjectInfo>> Free = new();

    public readonly List<ObjectInfo> list;

    private Nearby(List<ObjectInfo> list) => this.list = list;

    public static Nearby Find(LevelInfo around, Vector3 place, float radius) =>
        new(around.getObjectsInArea(place, radius, Free.TryPop(out var free) ? free : new List<ObjectInfo>(20)));

    public void Dispose()
    {
        list.Clear();
        Free.Push(list);
    }
}
