/*
 * Rasterises rotated boxes into rows of 64-bit words, so that whole stretches of cells can be set,
 * cleared or shrunk at once. Draw clips a box against each row of cell centres and hands the
 * resulting span to Fill, while Wear shrinks the free area through NarrowRows and And. Order
 * matters: Site draws the ground, wears it by the body's radius and only then clears the
 * obstacles, which carry that radius as their margin.
 */
using System.Runtime.InteropServices;

namespace Grimsquad.Platform;

/// <summary>A map of the ground as a grid with one bit per cell; set bits are free to stand on.</summary>
internal sealed class GroundPlan
{
    public readonly int width;
    public readonly int height;
    public readonly float cell;
    public readonly Vector2 origin;
    private readonly int _stride;
    private ulong[] _bits;

    public GroundPlan(Vector2 origin, Vector2 size, float cell)
    {
        this.origin = origin;
        this.cell = cell;
        // The small allowance absorbs rounding: 10.004 cells give 10, not 11.
        width = (int)MathF.Ceiling(size.X / cell - 0.01f);
        height = (int)MathF.Ceiling(size.Y / cell - 0.01f);
        // SlabCutter ends a run where a set bit is followed by a clear one, so a run that reaches
        // the map's edge needs this bit, even at a width of 64.
        _stride = width / 64 + 1; // at least one clear bit ends each row
        _bits = new ulong[_stride * height];
    }

    public ReadOnlySpan<ulong> Row(int z) => _bits.AsSpan(z * _stride, _stride);

    /// <summary>
    /// The casts to uint also reject negative indices, and the shift uses only the lowest six bits
    /// of x.
    /// </summary>
    public bool this[int x, int z] =>
        (uint)x < (uint)width && (uint)z < (uint)height && (_bits[z * _stride + (x >> 6)] >> x & 1) != 0;

    /// <summary>Sets or clears the cells whose centre lies within a block's outline or a margin around it.</summary>
    public void Draw(in Block block, float margin, bool isFree)
    {
        var (sin, cos) = MathF.SinCos(block.heading * Headings.DegreesToRadians);
        var half = new Vector2(block.size.X, block.size.Z) / 2 + new Vector2(margin);
        float x = (block.center.X - origin.X) / cell;
        float z = (block.center.Z - origin.Y) / cell;
        half /= cell;
        float reach = MathF.Abs(sin) * half.X + MathF.Abs(cos) * half.Y;
        int end = Math.Min(height, (int)MathF.Ceiling(z + reach + 0.5f));
        for (int row = Math.Max(0, (int)(z - reach - 0.5f)); row < end; row++)
        {
            float ahead = row + 0.5f - z;
            float from = -1e9f;
            float to = 1e9f;
            // Each call keeps the part of the row between two opposite sides of the box, measured
            // from the box's centre.
            Clip(cos, -sin * ahead, half.X, ref from, ref to);
            Clip(sin, cos * ahead, half.Y, ref from, ref to);
            if (from < to)
                Fill(row, (int)MathF.Ceiling(Math.Max(0, x + from - 0.5f)), (int)MathF.Ceiling(Math.Min(width, x + to - 0.5f)), isFree);
        }
    }

    /// <summary>Clears everything within a distance of blocked cells or of the map's edge.</summary>
    public void Wear(float distance)
    {
        int reach = (int)MathF.Round(distance / cell);
        for (int i = 0; i < reach; i++)
            NarrowRows();
        // Rows are combined from the unchanged _bits into a copy, since rows already worn would
        // otherwise wear their neighbours again.
        var worn = (ulong[])_bits.Clone();
        for (int rise = 1; rise <= reach; rise++)
        {
            And(worn, rise);
            And(worn, -rise);
        }
        _bits = worn;
    }

    private static void Clip(float slope, float offset, float half, ref float from, ref float to)
    {
        // The row runs parallel to these two sides, so it is either unaffected or wholly outside,
        // which an empty range expresses.
        if (MathF.Abs(slope) < 1e-5f)
        {
            if (MathF.Abs(offset) > half)
                to = from;
            return;
        }
        float a = (-half - offset) / slope;
        float b = (half - offset) / slope;
        from = Math.Max(from, Math.Min(a, b));
        to = Math.Min(to, Math.Max(a, b));
    }

    private void Fill(int row, int from, int to, bool isFree)
    {
        int at = row * _stride;
        while (from < to)
        {
            // Cells 60 to 69 take two rounds: 4 bits in one word, then 6 in the next. A full word
            // is a separate case because a shift by 64 acts as a shift by 0.
            int count = Math.Min(to - from, 64 - (from & 63));
            ulong mask = (count == 64 ? ulong.MaxValue : (1ul << count) - 1) << (from & 63);
            if (isFree)
                _bits[at + (from >> 6)] |= mask;
            else
                _bits[at + (from >> 6)] &= ~mask;
            from += count;
        }
    }

    /// <summary>Keeps the cells whose left and right neighbours are free.</summary>
    private void NarrowRows()
    {
        for (int row = 0; row < height; row++)
        {
            var bits = _bits.AsSpan(row * _stride, _stride);
            ulong previous = 0;
            for (int i = 0; i < bits.Length; i++)
            {
                ulong current = bits[i];
                ulong next = i + 1 < bits.Length ? bits[i + 1] : 0;
                // The word before was already overwritten, so its old value comes from previous.
                bits[i] = current & (current << 1 | previous >> 63) & (current >> 1 | next << 63);
                previous = current;
            }
        }
    }

    /// <summary>
    /// Intersects each row with the row of _bits that lies the given number of rows away. Rows
    /// whose partner would lie outside the map are cleared.
    /// </summary>
    private void And(ulong[] into, int rise)
    {
        int shift = Math.Abs(rise) * _stride;
        int outside = Math.Min(shift, into.Length);
        (rise < 0 ? into.AsSpan(0, outside) : into.AsSpan(into.Length - outside)).Clear();
        var target = MemoryMarshal.Cast<ulong, Vector<ulong>>(rise < 0 ? into.AsSpan(outside) : into.AsSpan(0, into.Length - outside));
        var source = rise < 0 ? _bits.AsSpan(0, into.Length - outside) : _bits.AsSpan(outside);
        var wide = MemoryMarshal.Cast<ulong, Vector<ulong>>(source);
        for (int i = 0; i < target.Length; i++)
            target[i] &= wide[i];
        // The words that do not fill a whole vector are handled singly.
        int start = rise < 0 ? outside : 0;
        for (int i = target.Length * Vector<ulong>.Count; i < source.Length; i++)
            into[start + i] &= source[i];
    }
}
