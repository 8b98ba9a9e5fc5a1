/*
 * Turns the bit grid into convex slabs and the portals between them. FindRuns reads the rows
 * upwards and links runs into strips, CutStrip turns each strip into a stack of slabs, and Join
 * records where slabs touch. Contacts at forks and joins wait in _touching until all strips are
 * cut, because only then are the slabs on both sides known. Outlines are kept in cells, with z as
 * the Y of each vector, and ToWorld converts them when slabs are stored. The four outline lists
 * are reused from strip to strip.
 */
using System.Runtime.InteropServices;

namespace Grimsquad.Platform;

/// <summary>
/// Cuts a plan of the ground into slabs. Free cells that neither fork nor join from row to row form a strip. The jagged sides of each strip
/// are smoothed, and the strip is cut wherever one of them bends.
/// </summary>
internal sealed class SlabCutter
{
    /// <summary>
    /// The depth of notches in walls that smoothing ignores, in metres. The smaller depths are for narrow strips, whose sides would
    /// otherwise cross.
    /// </summary>
    private static readonly float[] NotchDepths = [0.5f, 0.1f, 0];

    private readonly GroundPlan _plan;
    private readonly List<Run> _runs = [];
    private readonly List<(int lower, int upper)> _touching = [];
    private readonly List<Slab> _slabs = [];
    private readonly List<Portal> _portals = [];
    private readonly List<Vector2> _left = [];
    private readonly List<Vector2> _right = [];
    private readonly List<Vector2> _smoothLeft = [];
    private readonly List<Vector2> _smoothRight = [];

    /// <summary>Adjacent free cells that stay the same over several rows.</summary>
    private struct Run(int left, int right, int start)
    {
        public readonly int left = left;
        public readonly int right = right;
        public readonly int start = start;
        public int end = start;
        /// <summary>
        /// The number of runs that touch this one across the line above it and the line below it.
        /// </summary>
        public int touchedAbove, touchedBelow;

        /// <summary>The run above that continues the strip, or -1.</summary>
        public int next = -1;
        public bool startsStrip = true;
        /// <summary>
        /// Only the first run of a strip gets firstSlab and only the last one gets lastSlab. Pairs
        /// left in _touching refer to just these runs.
        /// </summary>
        public int firstSlab, lastSlab;
    }

    private SlabCutter(GroundPlan plan) => _plan = plan;

    public static (Slab[] slabs, Portal[] portals) Cut(GroundPlan plan)
    {
        var cutter = new SlabCutter(plan);
        cutter.FindRuns();
        for (int i = 0; i < cutter._runs.Count; i++)
        {
            if (cutter._runs[i].startsStrip)
                cutter.CutStrip(i);
        }
        // The pairs are ordered from left to right along each line, so the portals of one border
        // get consecutive indices, as Border requires.
        foreach (var (lower, upper) in cutter._touching)
            cutter.Join(cutter._runs[lower].lastSlab, cutter._runs[upper].firstSlab);
        return (cutter._slabs.ToArray(), cutter._portals.ToArray());
    }

    private void FindRuns()
    {
        int current = 0;
        for (int row = 0; row < _plan.height; row++)
        {
            // An unchanged row only prolongs the current runs, whose end is set once a different
            // row or the map's end is reached.
            if (row > 0 && _plan.Row(row).SequenceEqual(_plan.Row(row - 1)))
                continue;
            EndRuns(current, row);
            int lower = current;
            current = _runs.Count;
            ReadRow(row);
            Link(lower, current);
        }
        EndRuns(current, _plan.height);
    }

    private void EndRuns(int first, int row)
    {
        foreach (ref var run in CollectionsMarshal.AsSpan(_runs)[first..])
            run.end = row;
    }

    private void ReadRow(int row)
    {
        ulong previous = 0;
        int left = -1;
        var bits = _plan.Row(row);
        for (int i = 0; i < bits.Length; i++)
        {
            // Bits are set where a cell differs from the one before it.
            ulong changes = bits[i] ^ (bits[i] << 1 | previous >> 63);
            previous = bits[i];
            for (; changes != 0; changes &= changes - 1)
            {
                int x = i * 64 + BitOperations.TrailingZeroCount(changes);
                if (left < 0)
                    left = x;
                else
                {
                    _runs.Add(new Run(left, x, row));
                    left = -1;
                }
            }
        }
    }

    /// <summary>Finds the runs that touch across a line. Two runs that touch nothing else there belong to one strip.</summary>
    private void Link(int firstLower, int firstUpper)
    {
        var runs = CollectionsMarshal.AsSpan(_runs);
        int firstPair = _touching.Count;
        for (int lower = firstLower, upper = firstUpper; lower < firstUpper && upper < runs.Length;)
        {
            // The comparison is strict, so runs that meet only at a corner do not touch.
            if (Math.Max(runs[lower].left, runs[upper].left) < Math.Min(runs[lower].right, runs[upper].right))
            {
                _touching.Add((lower, upper));
                runs[lower].touchedAbove++;
                runs[upper].touchedBelow++;
            }
            // The run that ends first cannot touch anything further right, so it is the one to
            // leave behind.
            if (runs[lower].right < runs[upper].right)
                lower++;
            else
                upper++;
        }

        // Pairs that continue a strip are removed in place. If one run touches two above it, both
        // pairs stay and each upper run starts a strip of its own.
        int kept = firstPair;
        for (int i = firstPair; i < _touching.Count; i++)
        {
            var (lower, upper) = _touching[i];
            if (runs[lower].touchedAbove == 1 && runs[upper].touchedBelow == 1)
            {
                runs[lower].next = upper;
                runs[upper].startsStrip = false;
            }
            else
                _touching[kept++] = (lower, upper);
        }
        // The pairs behind the kept ones are leftovers of the compaction and would be joined by
        // mistake.
        CollectionsMarshal.SetCount(_touching, kept);
    }

    private void CutStrip(int firstRun)
    {
        _left.Clear();
        _right.Clear();
        int lastRun = firstRun;
        for (int i = firstRun; i >= 0; i = _runs[i].next)
        {
            var run = _runs[i];
            Extend(_left, run.left, run.start, run.end);
            Extend(_right, run.right, run.start, run.end);
            lastRun = i;
        }

        int firstSlab = _slabs.Count;
        // Each attempt smooths less than the one before. The last uses the raw outline, which can
        // be cut because consecutive runs of a strip overlap.
        foreach (float depth in NotchDepths)
        {
            Smooth(_left, 1, depth / _plan.cell, _smoothLeft);
            Smooth(_right, -1, depth / _plan.cell, _smoothRight);
            if (TryCut(_smoothLeft, _smoothRight))
                break;
            // A failed attempt may have stored some slabs already, so they are dropped before the
            // next one.
            CollectionsMarshal.SetCount(_slabs, firstSlab);
        }
        for (int slab = firstSlab + 1; slab < _slabs.Count; slab++)
            Join(slab - 1, slab);
        // The indexer of a list returns a copy of a struct, so the runs are changed through a
        // span.
        CollectionsMarshal.AsSpan(_runs)[firstRun].firstSlab = firstSlab;
        CollectionsMarshal.AsSpan(_runs)[lastRun].lastSlab = _slabs.Count - 1;
    }

    /// <summary>
    /// Appends the vertical edge of a run. If x stays the same, the previous edge is lengthened
    /// instead, which avoids a point in the middle of a straight wall.
    /// </summary>
    private static void Extend(List<Vector2> side, int x, int start, int end)
    {
        if (side.Count > 0 && side[^1].X == x)
            side[^1] = new Vector2(x, end);
        else
        {
            side.Add(new Vector2(x, start));
            side.Add(new Vector2(x, end));
        }
    }

    /// <summary>Removes notches and nearly collinear points. Free ground lies to the right of side 1 and to the left of side -1.</summary>
    private static void Smooth(List<Vector2> line, int side, float notchDepth, List<Vector2> into)
    {
        into.Clear();
        // The raw outline is copied, as the recursion divides by the depth.
        if (notchDepth == 0)
        {
            into.AddRange(line);
            return;
        }
        // The first and last points survive smoothing, so the ends of a strip keep the exact width
        // of their runs and overlap the strips that touch them.
        into.Add(line[0]);
        Smooth(line, 0, line.Count - 1, side, notchDepth, into);
    }

    /// <summary>
    /// Replaces the points between two ends by a straight line if none strays too far, and
    /// otherwise splits at the worst one. Each call adds only its last point, so the halves do not
    /// repeat the split.
    /// </summary>
    private static void Smooth(List<Vector2> line, int from, int to, int side, float notchDepth, List<Vector2> into)
    {
        const float Tolerance = 1.01f;
        var start = line[from];
        var across = Vector2.Normalize(line[to] - start);
        // Points from the line towards the free ground, for either side.
        across = new Vector2(across.Y, -across.X) * side;
        float worst = 1;
        int split = -1;
        for (int i = from + 1; i < to; i++)
        {
            float height = Vector2.Dot(line[i] - start, across);
            // Walls that stick out into free ground are tolerated by about one cell, notches by
            // their full depth. At a depth of 5, a notch of 3 scores 0.6 and vanishes, while a
            // bump of 2 scores 1.98 and splits the line.
            float excess = height > 0 ? height / Tolerance : -height / notchDepth;
            if (excess > worst)
                (worst, split) = (excess, i);
        }
        if (split < 0)
        {
            into.Add(line[to]);
            return;
        }
        Smooth(line, from, split, side, notchDepth, into);
        Smooth(line, split, to, side, notchDepth, into);
    }

    /// <summary>
    /// Walks up both sides at once and ends a slab at the next bend of either. Returns false if the
    /// sides meet or cross, or if a slab would share no stretch with the one below it; slabs stored
    /// until then are left to the caller.
    /// </summary>
    private bool TryCut(List<Vector2> left, List<Vector2> right)
    {
        int l = 0;
        int r = 0;
        float end = left[^1].Y;
        float lastLeft = float.MinValue;
        float lastRight = float.MaxValue;
        for (float z = left[0].Y; z < end;)
        {
            // This also skips horizontal steps, so the current segments always rise and At does
            // not divide by zero.
            while (left[l + 1].Y <= z)
                l++;
            while (right[r + 1].Y <= z)
                r++;
            float next = Math.Min(left[l + 1].Y, right[r + 1].Y);
            var below = new Border { z = z, left = At(left, l, z), right = At(right, r, z) };
            var above = new Border { z = next, left = At(left, l, next), right = At(right, r, next) };
            if (above.left >= above.right || Math.Max(below.left, lastLeft) >= Math.Min(below.right, lastRight))
                return false;
            _slabs.Add(new Slab { below = ToWorld(below), above = ToWorld(above) });
            lastLeft = above.left;
            lastRight = above.right;
            z = next;
        }
        return true;
    }

    private static float At(List<Vector2> side, int segment, float z)
    {
        var (from, to) = (side[segment], side[segment + 1]);
        // At the upper end the point's own x is returned, free of rounding, so it matches where
        // the next segment starts.
        return z == to.Y ? to.X : from.X + (to.X - from.X) * (z - from.Y) / (to.Y - from.Y);
    }

    private Border ToWorld(Border border) => new()
    {
        z = _plan.origin.Y + border.z * _plan.cell,
        left = _plan.origin.X + border.left * _plan.cell,
        right = _plan.origin.X + border.right * _plan.cell,
    };

    private void Join(int lowerSlab, int upperSlab)
    {
        var slabs = CollectionsMarshal.AsSpan(_slabs);
        ref var lower = ref slabs[lowerSlab].above;
        ref var upper = ref slabs[upperSlab].below;
        // A border stores only its first portal and a count, so its portals must be added one
        // directly after the other.
        if (lower.portalCount++ == 0)
            lower.firstPortal = _portals.Count;
        if (upper.portalCount++ == 0)
            upper.firstPortal = _portals.Count;
        _portals.Add(new Portal
        {
            z = lower.z,
            left = Math.Max(lower.left, upper.left),
            right = Math.Min(lower.right, upper.right),
            lowerSlab = lowerSlab,
            upperSlab = upperSlab,
        });
    }
}
