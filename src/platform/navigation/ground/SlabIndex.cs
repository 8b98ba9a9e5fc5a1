/*
 * Answers which slab lies at or near a point without testing them all. The constructor counts the
 * entries per cell, turns the counts into offsets into one shared array and fills it, after which
 * MeasureGaps notes how far each cell is from an occupied one. At reads a single cell, while
 * Nearest searches square rings of cells outwards and skips those known to be empty. The index
 * keeps the slab array itself and reads it in each query, so the slabs must not move afterwards.
 */
namespace Grimsquad.Platform;

/// <summary>Finds slabs by position, using a coarse grid whose cells list the slabs that overlap them.</summary>
internal sealed class SlabIndex
{
    private const float CellSize = 1;

    private readonly Slab[] _slabs;
    private readonly Vector2 _origin;
    private readonly int _width;
    private readonly int _height;
    private readonly int[] _ends;
    private readonly int[] _entries = [];

    /// <summary>For each cell, the minimum distance to the nearest slab in cells.</summary>
    private readonly byte[] _gaps;

    public SlabIndex(Slab[] slabs, Vector2 origin, Vector2 size)
    {
        _slabs = slabs;
        _origin = origin;
        _width = (int)(size.X / CellSize) + 1;
        _height = (int)(size.Y / CellSize) + 1;
        // The extra element stays at the total number of entries, so that the last cell has an end
        // too.
        _ends = new int[_width * _height + 1];
        _gaps = new byte[_width * _height];

        for (int i = 0; i < slabs.Length; i++)
            Enter(i, isCounted: false);
        for (int i = 1; i < _ends.Length; i++)
            _ends[i] += _ends[i - 1];

        // The cells are filled from their ends, so afterwards each end marks the cell's start.
        _entries = new int[_ends[^1]];
        // With counts of 2, 0 and 1, the sums are 2, 2, 3 and 3, and filling leaves 0, 2, 2 and 3.
        // Going backwards keeps the slabs of each cell in ascending order.
        for (int i = slabs.Length - 1; i >= 0; i--)
            Enter(i, isCounted: true);
        MeasureGaps();
    }

    /// <summary>The slab at a point, or -1.</summary>
    public int At(Vector2 point)
    {
        // Rounding down keeps a point just left of the grid out: -0.5 becomes -1, where a plain
        // cast would give 0.
        int x = (int)MathF.Floor((point.X - _origin.X) / CellSize);
        int z = (int)MathF.Floor((point.Y - _origin.Y) / CellSize);
        if ((uint)x >= (uint)_width || (uint)z >= (uint)_height)
            return -1;
        foreach (int slab in Cell(x, z))
        {
            if (_slabs[slab].Contains(point))
                return slab;
        }
        return -1;
    }

    /// <summary>Finds the nearest point within a distance, on one island or on any. Returns its slab, or -1 if there is none.</summary>
    public int Nearest(Vector2 point, float distance, int island, out Vector2 nearest)
    {
        nearest = point;
        int best = -1;
        // Only points strictly nearer than this count, so a distance of zero finds nothing and
        // leaves the point as it was.
        float bestSquared = distance * distance;
        int x = CellOf(point.X, _origin.X, _width);
        int z = CellOf(point.Y, _origin.Y, _height);
        // The squared distance from the point to the grid, which is zero inside it. The search
        // itself starts from the nearest cell of the grid.
        float outside = Vector2.DistanceSquared(point, Vector2.Clamp(point, _origin, _origin + new Vector2(_width, _height) * CellSize));
        int farthest = Math.Max(_width, _height);
        for (int ring = _gaps[z * _width + x]; ring <= farthest; ring++)
        {
            // The start may lie at the very edge of its cell, so ring 3 is only sure to be 2 cells
            // away. The search ends once even that cannot beat the best point.
            float inside = Math.Max(0, ring - 1) * CellSize;
            if (outside + inside * inside >= bestSquared)
                break;
            // Between its top and bottom rows, a ring has just a left and a right cell, which are
            // two ring widths apart. Ring 0 needs a step of 1, or the loop would not end.
            int step = ring == 0 ? 1 : ring * 2;
            for (int cellZ = Math.Max(0, z - ring); cellZ <= Math.Min(_height - 1, z + ring); cellZ++)
            {
                bool isWholeRow = cellZ == z - ring || cellZ == z + ring;
                for (int cellX = x - ring; cellX <= x + ring; cellX += isWholeRow ? 1 : step)
                {
                    if ((uint)cellX < (uint)_width)
                        Compare(Cell(cellX, cellZ), point, island, ref best, ref bestSquared, ref nearest);
                }
            }
        }
        return best;
    }

    private void Compare(ReadOnlySpan<int> slabs, Vector2 point, int island, ref int best, ref float bestSquared, ref Vector2 nearest)
    {
        foreach (int slab in slabs)
        {
            ref readonly var candidate = ref _slabs[slab];
            // A negative island accepts slabs of any island.
            if (island >= 0 && candidate.island != island)
                continue;
            var found = candidate.Nearest(point);
            float squared = Vector2.DistanceSquared(found, point);
            if (squared < bestSquared)
            {
                best = slab;
                bestSquared = squared;
                nearest = found;
            }
        }
    }

    private ReadOnlySpan<int> Cell(int x, int z)
    {
        int cell = z * _width + x;
        return _entries.AsSpan(_ends[cell].._ends[cell + 1]);
    }

    private static int CellOf(float position, float origin, int count) =>
        Math.Clamp((int)((position - origin) / CellSize), 0, count - 1);

    /// <summary>Adds a slab to each cell that it overlaps. The first pass only counts the entries.</summary>
    private void Enter(int index, bool isCounted)
    {
        ref readonly var slab = ref _slabs[index];
        // Ground that Island rejected as too small is not entered, so no query finds it.
        if (slab.island < 0)
            return;
        int last = CellOf(slab.above.z, _origin.Y, _height);
        for (int z = CellOf(slab.below.z, _origin.Y, _height); z <= last; z++)
        {
            // The sides are straight, so within this row of cells the slab reaches farthest left
            // and right at the start or end of its part.
            float start = Math.Max(slab.below.z, _origin.Y + z * CellSize);
            float end = Math.Min(slab.above.z, _origin.Y + (z + 1) * CellSize);
            int right = CellOf(Math.Max(slab.Right(start), slab.Right(end)), _origin.X, _width);
            for (int x = CellOf(Math.Min(slab.Left(start), slab.Left(end)), _origin.X, _width); x <= right; x++)
            {
                // Both passes have to visit the same cells, or the entries would spill into those
                // of other cells.
                if (isCounted)
                    _entries[--_ends[z * _width + x]] = index;
                else
                    _ends[z * _width + x]++;
            }
        }
    }

    /// <summary>
    /// Two sweeps in opposite directions carry the distance from occupied cells to all others.
    /// Diagonal steps count as one, as in the rings of Nearest: 3 cells across and 1 up are 3
    /// apart.
    /// </summary>
    private void MeasureGaps()
    {
        for (int i = 0; i < _gaps.Length; i++)
            _gaps[i] = _ends[i] == _ends[i + 1] ? byte.MaxValue : (byte)0;
        for (int z = 0; z < _height; z++)
        {
            for (int x = 0; x < _width; x++)
                Spread(x, z, -1);
        }
        for (int z = _height - 1; z >= 0; z--)
        {
            for (int x = _width - 1; x >= 0; x--)
                Spread(x, z, 1);
        }
    }

    /// <summary>
    /// Takes the least of the neighbours that the current sweep has already visited, plus one.
    /// Values stop at 255, which is still a valid lower bound for cells farther away.
    /// </summary>
    private void Spread(int x, int z, int side)
    {
        int least = _gaps[z * _width + x];
        if (least == 0)
            return;
        if ((uint)(x + side) < (uint)_width)
            least = Math.Min(least, _gaps[z * _width + x + side] + 1);
        if ((uint)(z + side) < (uint)_height)
        {
            int row = (z + side) * _width;
            for (int at = Math.Max(0, x - 1); at <= Math.Min(_width - 1, x + 1); at++)
                least = Math.Min(least, _gaps[row + at] + 1);
        }
        _gaps[z * _width + x] = (byte)least;
    }
}
