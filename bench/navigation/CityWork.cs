namespace Grimsquad.Bench;

/// <summary>Queries and hunters for a city, drawn from a seed. All places are connected.</summary>
internal sealed class CityWork
{
    private const int Queries = 1000, Hunters = 1000, Candidates = 30;

    /// <summary>Metres that the hunters' target walks between two of its places.</summary>
    private const float Stride = 1.25f;

    public readonly (Vector3 from, Vector3 to)[] paths, rays;
    public readonly Vector3[] points, targets, agents;

    public CityWork(CityGrid map, Surface surface, int seed)
    {
        var luck = new Generator(seed);
        // Yards without a way out are connected with few places.
        var candidates = Draw(Candidates, DrawOpen);
        var home = candidates.MaxBy(place => candidates.Count(other => surface.Connects(place, other)));

        paths = Draw(Queries, () => (DrawConnected(), DrawConnected()));
        rays = Draw(Queries, () => (DrawConnected(), DrawConnected()));
        points = Draw(Queries, DrawAny);
        agents = Draw(Hunters, DrawConnected);
        float heading = 0;
        targets = Draw(CrowdRun.Targets, () =>
        {
            Vector3 next;
            while (!surface.Connects(home, next = home + Headings.ToDirection(heading) * Stride))
                heading += 50;
            return home = next;
        });

        Vector3 DrawAny() => new(luck.Range(0, map.width * map.cell), 0, luck.Range(0, map.height * map.cell));
        Vector3 DrawOpen() => DrawUntil(place => !map.IsBlocked(place));
        Vector3 DrawConnected() => DrawUntil(place => surface.Connects(home, place));

        Vector3 DrawUntil(Predicate<Vector3> fits)
        {
            Vector3 place;
            do
                place = DrawAny();
            while (!fits(place));
            return place;
        }
    }

    private static T[] Draw<T>(int count, Func<T> draw) => [.. Enumerable.Range(0, count).Select(_ => draw())];
}
