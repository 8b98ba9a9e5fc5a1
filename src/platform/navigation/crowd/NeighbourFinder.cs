namespace Grimsquad.Platform;

/// <summary>Two walkers near each other, with the direction from the first to the second and the gap between them in metres.</summary>
internal readonly record struct Neighbours(int a, int b, Vector2 direction, float gap);

/// <summary>Finds pairs of walkers that are near each other, by sorting them into a grid.</summary>
internal sealed class NeighbourFinder
{
    private const int MostCells = 1 << 16;

    private Neighbours[] _found = new Neighbours[256];
    private int _count;
    private Entry[] _entries = [];
    private int[] _cells = [];

    /// <summary>The index of each cell's first entry, row by row.</summary>
    private int[] _starts = [];

    private record struct Entry(Vector2 position, float radius, int walker);

    /// <summary>Finds the pairs with at most the given gap between them.</summary>
    public ReadOnlySpan<Neighbours> Find(ReadOnlySpan<Walker> walkers, float mostGap)
    {
        _count = 0;
        int width = Sort(walkers, mostGap);
        for (int i = 0; i < walkers.Length; i++)
        {
            // Earlier cells have already been compared with this one. That leaves the cell itself, the next one and three in the row above.
            int cell = _cells[_entries[i].walker];
            Compare(i, i + 1, _starts[cell + 2], mostGap);
            Compare(i, _starts[cell + width - 1], _starts[cell + width + 2], mostGap);
        }
        return _found.AsSpan(0, _count);
    }

    private void Compare(int index, int from, int to, float mostGap)
    {
        var (position, radius, walker) = _entries[index];
        foreach (ref readonly var other in _entries.AsSpan(from..to))
        {
            var way = other.position - position;
            float squared = way.LengthSquared();
            float room = radius + other.radius + mostGap;
            if (squared >= room * room)
                continue;
            if (_count == _found.Length)
                Array.Resize(ref _found, _count * 2);
            float distance = MathF.Sqrt(squared);
            var direction = distance > 1e-4f ? way / distance : Vector2.UnitX;
            _found[_count++] = new Neighbours(walker, other.walker, direction, distance - radius - other.radius);
        }
    }

    /// <summary>Sorts the walkers by cell, with an empty border around the grid. Returns the width of the grid.</summary>
    private int Sort(ReadOnlySpan<Walker> walkers, float mostGap)
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        float widest = 0;
        foreach (ref readonly var walker in walkers)
        {
            min = Vector2.Min(min, walker.position);
            max = Vector2.Max(max, walker.position);
            widest = MathF.Max(widest, walker.radius);
        }
        float size = MathF.Max(widest * 2 + mostGap, MathF.Sqrt((max.X - min.X) * (max.Y - min.Y) / MostCells));
        int width = (int)((max.X - min.X) / size) + 3;
        int count = width * ((int)((max.Y - min.Y) / size) + 3) + 1;
        if (_starts.Length < count)
            _starts = new int[count * 2];
        if (_entries.Length < walkers.Length)
        {
            _entries = new Entry[walkers.Length * 2];
            _cells = new int[walkers.Length * 2];
        }

        var starts = _starts.AsSpan(0, count);
        starts.Clear();
        for (int i = 0; i < walkers.Length; i++)
        {
            var place = (walkers[i].position - min) / size;
            _cells[i] = ((int)place.Y + 1) * width + (int)place.X + 1;
            starts[_cells[i]]++;
        }
        for (int i = 1; i < starts.Length; i++)
            starts[i] += starts[i - 1];
        for (int i = walkers.Length - 1; i >= 0; i--)
            _entries[--starts[_cells[i]]] = new Entry(walkers[i].position, walkers[i].radius, i);
        return width;
    }
}
