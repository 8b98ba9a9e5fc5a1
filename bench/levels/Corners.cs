using Grimsquad.Combat;

namespace Grimsquad.Bench;

/// <summary>
/// Finds places where a crowd can trap the player: he walks into every corner that he can reach, counts the directions that lead out, and
/// names what stands in the others.
/// </summary>
internal static class Corners
{
    /// <summary>Metres between two places that are tried, and metres that he has to get away.</summary>
    private const float Step = 0.2f, Way = 1.1f;

    /// <summary>The player's radius, and the height at which he bumps into things, in metres.</summary>
    private const float Radius = 0.33f, Height = 0.9f;

    /// <summary>A place is a trap if at most this many of all directions lead out. The corner of a room has a quarter.</summary>
    private const int Directions = 24, Few = 4;

    private const int MostPlaces = 400000;

    private static int solids
    {
        get
        {
            int all = 0;
            for (int layer = 0; layer < 32; layer++)
            {
                if (layer is not (Layers.Player or Layers.Enemy) && Physics.CanTouch(Layers.Player, layer))
                    all |= 1 << layer;
            }
            return all;
        }
    }

    /// <summary>The name of what is before the player, if anything is.</summary>
    public static string? FindAhead(Vector3 place, Vector3 way) =>
        Physics.SphereCast(place with { Y = Height }, Radius - 0.05f, way, out var hit, Way, solids) ? NameOf(hit.sceneObject) : null;

    /// <summary>Returns one place of each trap, with the number of directions that lead out.</summary>
    public static List<(Vector3 place, int ways, string between)> Find(Vector3 start)
    {
        int solids = Corners.solids;
        List<(Vector3 place, int ways, string between)> traps = [];
        HashSet<(int, int)> seen = [(0, 0)];
        Queue<(int x, int z)> left = new(seen);
        while (left.TryDequeue(out var at) && seen.Count < MostPlaces)
        {
            var place = start + new Vector3(at.x * Step, Height, at.z * Step);
            if (Physics.CheckSphere(place, Radius, solids))
                continue;
            int ways = 0;
            SortedSet<string> around = [];
            for (int i = 0; i < Directions; i++)
            {
                if (!Physics.SphereCast(place, Radius - 0.02f, Headings.ToDirection(i * 360f / Directions), out var hit, Way, solids))
                    ways++;
                else
                    around.Add(NameOf(hit.collider.sceneObject));
            }
            if (ways <= Few)
            {
                int known = traps.FindIndex(trap => Vector3.Distance(trap.place, place) < 2);
                if (known < 0)
                    traps.Add((place, ways, string.Join(" + ", around)));
                else if (traps[known].ways > ways)
                    traps[known] = (place, ways, string.Join(" + ", around));
            }
            foreach (var next in ((int, int)[])[(at.x + 1, at.z), (at.x - 1, at.z), (at.x, at.z + 1), (at.x, at.z - 1)])
            {
                if (seen.Add(next))
                    left.Enqueue(next);
            }
        }
        return traps;
    }

    /// <summary>The name of the whole piece that a collider belongs to.</summary>
    private static string NameOf(SceneObject part)
    {
        var piece = part.transform;
        while (piece.parent is { } above && !piece.sceneObject.name.StartsWith("Levels/"))
            piece = above;
        return (piece.parent == null ? part : piece.sceneObject).name.Replace("(Clone)", "").Replace("Levels/", "");
    }
}
