namespace Grimsquad.Combat;

/// <summary>
/// The objects around a place, in a borrowed list that is returned on disposal. Each blast needs a list of its own, because hits may set off further
/// blasts.
/// </summary>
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
