using System.Runtime.Intrinsics;

namespace Grimsquad.Platform;

/// <summary>A straight path from one corner to another.</summary>
internal readonly record struct Link(int to, float length, float inward);

/// <summary>
/// Which corners can see each other. This is enough to find shortest paths, since they turn only at corners. It also stores each corner's
/// distance from some landmarks, which gives a lower bound for the distance between any two points.
/// </summary>
internal sealed class CornerMap
{
    public const int LandmarkCount = 16;
    private const int BatchSize = 64;

    public readonly Corner[] corners;
    public readonly Vector512<float>[] landmarkDistances;

    private readonly Link[] _links;
    private readonly int[] _firstLinks;

    public CornerMap(Slab[] slabs, Portal[] portals)
    {
        corners = Corner.FindAll(slabs, portals);
        int[] landmarks = ChooseLandmarks(slabs, portals);

        // Batches of corners are processed in parallel and joined in order, so that the map is the same on every machine.
        var batches = new (List<(int from, int to)> ways, List<(int from, int to)> endings)[(corners.Length + BatchSize - 1) / BatchSize];
        Parallel.For(0, batches.Length, i => batches[i] = FindVisible(slabs, portals, i * BatchSize));
        List<(int from, int to)> ways = [.. batches.SelectMany(static batch => batch.ways)];

        (_firstLinks, _links) = Connect(ways);
        landmarkDistances = new Vector512<float>[corners.Length];
        var lengths = new float[landmarks.Length][];
        Parallel.For(0, landmarks.Length, i => lengths[i] = MeasureFrom(landmarks[i]));
        for (int corner = 0; corner < corners.Length; corner++)
        {
            for (int i = 0; i < landmarks.Length; i++)
                landmarkDistances[corner] = landmarkDistances[corner].WithElement(i, lengths[i][corner]);
        }

        // Paths that end at a corner instead of turning there may arrive from any direction.
        var turning = (Vector512<float>[])landmarkDistances.Clone();
        foreach (var (from, to) in batches.SelectMany(static batch => batch.endings))
        {
            var distances = turning[to] + Vector512.Create(Vector2.Distance(corners[from].place, corners[to].place));
            landmarkDistances[from] = Vector512.Min(landmarkDistances[from], distances);
        }

        // Corners on other islands can't be reached from the landmarks; 0 gives no lower bound for them.
        foreach (ref var distances in landmarkDistances.AsSpan())
        {
            var isReached = Vector512.LessThan(distances, Vector512.Create(float.MaxValue));
            distances = Vector512.ConditionalSelect(isReached, distances, Vector512<float>.Zero);
        }
    }

    /// <summary>The links from a corner that keep it on one side, sorted by how much they turn, largest first.</summary>
    public ReadOnlySpan<Link> LinksFrom(int corner, int side)
    {
        int group = corner * 2 + side;
        return _links.AsSpan(_firstLinks[group].._firstLinks[group + 1]);
    }

    /// <summary>
    /// Picks distant corners of the main island as landmarks. Paths may start there in any direction, so their walls are ignored.
    /// </summary>
    private int[] ChooseLandmarks(Slab[] slabs, Portal[] portals)
    {
        if (corners.Length == 0)
            return [];
        var islands = corners.Select(corner => slabs[portals[corner.portal].lowerSlab].island).ToArray();
        int main = islands.CountBy(island => island).MaxBy(pair => pair.Value).Key;
        var distances = islands.Select(island => island == main ? float.MaxValue : -1).ToArray();
        var landmarks = new int[Math.Min(LandmarkCount, corners.Length)];
        for (int i = 0; i < landmarks.Length; i++)
        {
            int farthest = distances.IndexOf(distances.Max());
            landmarks[i] = farthest;
            for (int corner = 0; corner < corners.Length; corner++)
                distances[corner] = Math.Min(distances[corner], Vector2.DistanceSquared(corners[corner].place, corners[farthest].place));
        }
        foreach (int landmark in landmarks)
            corners[landmark].wall = corners[landmark].otherWall = Vector2.Zero;
        return landmarks;
    }

    /// <summary>
    /// Finds the corners visible from a batch of corners: each connection once, and separately the corners where a path can only end.
    /// </summary>
    private (List<(int from, int to)> ways, List<(int from, int to)> endings) FindVisible(Slab[] slabs, Portal[] portals, int first)
    {
        List<(int from, int to)> ways = [];
        List<(int from, int to)> endings = [];
        var sight = new Sight(slabs, portals, corners);
        for (int from = first; from < Math.Min(first + BatchSize, corners.Length); from++)
        {
            sight.LookFrom(from);
            foreach (int to in sight.seen)
            {
                if (!corners[from].IsPassedBy(corners[to].place - corners[from].place))
                    endings.Add((from, to));
                else if (to > from)
                    ways.Add((from, to));
            }
        }
        return (ways, endings);
    }

    private (int[] firstLinks, Link[] links) Connect(List<(int from, int to)> ways)
    {
        var ends = new int[corners.Length * 2 + 1];
        foreach (var (from, to) in ways)
        {
            ends[GroupOf(from, to)]++;
            ends[GroupOf(to, from)]++;
        }
        for (int i = 1; i < ends.Length; i++)
            ends[i] += ends[i - 1];

        // The groups are filled from their ends, so afterwards each end marks the group's start.
        var links = new Link[ways.Count * 2];
        foreach (var (from, to) in ways)
        {
            links[--ends[GroupOf(from, to)]] = Measure(from, to);
            links[--ends[GroupOf(to, from)]] = Measure(to, from);
        }
        for (int i = 0; i < ends.Length - 1; i++)
            links.AsSpan(ends[i]..ends[i + 1]).Sort(static (a, b) => b.inward.CompareTo(a.inward));
        return (ends, links);
    }

    private int GroupOf(int from, int to) => from * 2 + corners[from].SideOf(corners[to].place - corners[from].place);

    private Link Measure(int from, int to)
    {
        var way = corners[to].place - corners[from].place;
        float length = way.Length();
        return new Link(to, length, Vector2.Dot(way, corners[from].inward) / length);
    }

    private float[] MeasureFrom(int landmark)
    {
        var lengths = new float[corners.Length];
        Array.Fill(lengths, float.MaxValue);
        lengths[landmark] = 0;
        var open = new PriorityQueue<int, float>();
        open.Enqueue(landmark, 0);
        while (open.TryDequeue(out int corner, out float length))
        {
            if (length > lengths[corner])
                continue;
            foreach (ref readonly var link in _links.AsSpan(_firstLinks[corner * 2].._firstLinks[corner * 2 + 2]))
            {
                if (length + link.length >= lengths[link.to])
                    continue;
                lengths[link.to] = length + link.length;
                open.Enqueue(link.to, length + link.length);
            }
        }
        return lengths;
    }
}
