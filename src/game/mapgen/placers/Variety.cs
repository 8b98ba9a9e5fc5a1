namespace Grimsquad.Mapgen;

/// <summary>Chooses houses or street furniture so that places near each other get different kinds.</summary>
/// <param name="distance">Metres within which each kind is placed only once, if there are enough.</param>
internal sealed class Variety(float distance = 22)
{
    private readonly List<(string kind, Vector2 place)> _placed = [];

    /// <summary>
    /// Returns the chosen one of several kinds. If it stands near already, the next one that doesn't, or else the furthest one.
    /// </summary>
    public int Choose(int chosen, int count, Func<int, string?> kindOf, Vector2 place)
    {
        var (best, furthest) = (chosen, -1f);
        for (int i = 0; i < count && furthest < distance; i++)
        {
            int next = (chosen + i) % count;
            if (kindOf(next) is not { } kind)
                return next;
            float nearest = float.MaxValue;
            foreach (var other in _placed)
            {
                if (other.kind == kind)
                    nearest = MathF.Min(nearest, Vector2.Distance(other.place, place));
            }
            if (nearest > furthest)
                (best, furthest) = (next, nearest);
        }
        if (kindOf(best) is { } placed)
            _placed.Add((placed, place));
        return best;
    }
}
