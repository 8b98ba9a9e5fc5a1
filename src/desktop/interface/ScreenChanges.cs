using System.Runtime.InteropServices;

namespace Grimsquad.Desktop.UserInterface;

/// <summary>Finds the parts of the screen where the interface has changed since the last picture.</summary>
internal sealed class ScreenChanges
{
    private const int MostParts = 3;

    /// <summary>Drawing a separate part costs about as much as this many pixels.</summary>
    private const float CostOfPart = 16000;

    private readonly List<Rect> _parts = new(MostParts);
    private readonly List<Quad> _quads = [];
    private readonly List<QuadRun> _runs = [];

    /// <summary>Returns the parts that have to be drawn again. The list is valid until the next call.</summary>
    public List<Rect> Find(ReadOnlySpan<Quad> quads, ReadOnlySpan<QuadRun> runs)
    {
        _parts.Clear();
        var last = CollectionsMarshal.AsSpan(_quads);
        int shared = Math.Min(quads.Length, last.Length), start = 0, end = 0;
        while (start < shared && IsSame(quads[start], last[start]))
            start++;
        while (end < shared - start && IsSame(quads[^(end + 1)], last[^(end + 1)]))
            end++;
        // If quads were added or removed, all between the common start and the common end count as changed.
        bool isSameCount = quads.Length == last.Length;
        for (int i = start; i < quads.Length - end; i++)
        {
            if (!isSameCount || !IsSame(quads[i], last[i]))
                Include(quads[i]);
        }
        for (int i = start; i < last.Length - end; i++)
        {
            if (!isSameCount || !IsSame(quads[i], last[i]))
                Include(last[i]);
        }
        IncludePictures(quads, runs);

        CollectionsMarshal.SetCount(_quads, quads.Length);
        quads.CopyTo(CollectionsMarshal.AsSpan(_quads));
        CollectionsMarshal.SetCount(_runs, runs.Length);
        runs.CopyTo(CollectionsMarshal.AsSpan(_runs));
        return _parts;
    }

    /// <summary>Adds the quads whose picture has been redrawn or replaced.</summary>
    private void IncludePictures(ReadOnlySpan<Quad> quads, ReadOnlySpan<QuadRun> runs)
    {
        for (int i = 0; i < runs.Length; i++)
        {
            var (start, count, picture) = runs[i];
            // A longer run may show its picture in one more place.
            bool isSameRun = i < _runs.Count && _runs[i].picture == picture && _runs[i].count == count;
            if (picture == null || picture.drawnIn != Time.frame && isSameRun)
                continue;
            foreach (var quad in quads.Slice(start, count))
            {
                if (quad.kind == QuadKind.Picture)
                    Include(quad);
            }
        }
    }

    private void Include(in Quad quad)
    {
        var reach = Vector2.Abs(quad.right) + Vector2.Abs(quad.up) + new Vector2(Math.Max(0, -quad.stroke) + 2);
        var min = Vector2.Max(quad.center - reach, new Vector2(quad.clip.X, quad.clip.Y));
        var max = Vector2.Min(quad.center + reach, new Vector2(quad.clip.Z, quad.clip.W));
        if (min.X < max.X && min.Y < max.Y)
            Include(Rect.Between(min, max));
    }

    /// <summary>Extends the part that then covers the fewest unchanged pixels, unless a separate part is cheaper.</summary>
    private void Include(Rect changed)
    {
        int best = -1;
        float least = _parts.Count < MostParts ? CostOfPart : float.MaxValue;
        for (int i = 0; i < _parts.Count; i++)
        {
            var joined = Join(_parts[i], changed);
            float waste = Area(joined) - Area(_parts[i]) - Area(changed);
            if (waste < least)
                (best, least) = (i, waste);
        }
        if (best < 0)
            _parts.Add(changed);
        else
            _parts[best] = Join(_parts[best], changed);
    }

    private static Rect Join(Rect one, Rect other) => Rect.Between(Vector2.Min(one.min, other.min), Vector2.Max(one.max, other.max));

    private static float Area(Rect part) => part.width * part.height;

    private static bool IsSame(in Quad one, in Quad other) =>
        MemoryMarshal.AsBytes(new ReadOnlySpan<Quad>(in one)).SequenceEqual(MemoryMarshal.AsBytes(new ReadOnlySpan<Quad>(in other)));
}
