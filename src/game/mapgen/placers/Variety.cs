namespace Grimsquad.Mapgen;

/// <summary>Chooses street furniture so that no two places near each other get the same kind.</summary>
internal sealed class Variety
{
    /// <summary>Metres within which each kind is placed only once.</summary>
    private const float Distance = 22;

    private readonly List<(string kind, Vector2 place)> _placed = [];

    /// <summary>Returns the chosen one of several kinds. If it stands near already, the next one that doesn't.</summary>
    public int Choose(int chosen, int count, Func<int, string?> kindOf, Vector2 place)
    {
        for (int i = 0; i < count; i++)
        {
            int next = (chosen + i) % count;
            if (kindOf(next) is not { } kind)
                return next;
            if (_placed.Exists(other => other.kind == kind && Vector2.Distance(other.place, place) < Distance))
                continue;
            _placed.Add((kind, place));
            return next;
        }
        return chosen;
    }
}
