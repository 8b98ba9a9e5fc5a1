using System.Buffers.Binary;

namespace Grimsquad.Platform;

/// <summary>A font's kerning table: corrections to the distance between pairs of characters.</summary>
internal sealed class Kerning
{
    private const int PairAdjustment = 2, Extension = 9, AdvanceOnly = 4;

    private readonly byte[] _data;
    private readonly List<int> _subtables = [];

    private Kerning(byte[] data) => _data = data;

    /// <summary>Reads the pairs of the "kern" feature. Returns null if the font has none.</summary>
    public static Kerning? Read(byte[] data, int positions)
    {
        var kerning = new Kerning(data);
        int features = positions + kerning.U16(positions + 6), lookups = positions + kerning.U16(positions + 8);
        for (int i = 0; i < kerning.U16(features); i++)
        {
            int record = features + 2 + i * 6;
            if (!data.AsSpan(record, 4).SequenceEqual("kern"u8))
                continue;
            int feature = features + kerning.U16(record + 4);
            for (int j = 0; j < kerning.U16(feature + 2); j++)
                kerning.AddLookup(lookups + kerning.U16(lookups + 2 + kerning.U16(feature + 4 + j * 2) * 2));
            break; // the same for all scripts that the game uses
        }
        return kerning._subtables.Count == 0 ? null : kerning;
    }

    private void AddLookup(int lookup)
    {
        int kind = U16(lookup);
        for (int i = 0; i < U16(lookup + 4); i++)
        {
            int subtable = lookup + U16(lookup + 6 + i * 2);
            if (kind == PairAdjustment)
                _subtables.Add(subtable);
            else if (kind == Extension && U16(subtable + 2) == PairAdjustment)
                _subtables.Add(subtable + (int)BinaryPrimitives.ReadUInt32BigEndian(_data.AsSpan(subtable + 4)));
        }
    }

    /// <summary>The correction between two glyphs, in font units.</summary>
    public int Between(int left, int right)
    {
        foreach (int subtable in _subtables)
        {
            if (U16(subtable + 4) != AdvanceOnly || U16(subtable + 6) != 0)
                continue; // other kinds of adjustments aren't needed for plain text
            int covered = CoverageIndex(subtable + U16(subtable + 2), left);
            if (covered < 0)
                continue;
            if (U16(subtable) == 2)
                return BetweenClasses(subtable, left, right);
            if (InPairs(subtable + U16(subtable + 10 + covered * 2), right) is { } shift)
                return shift;
        }
        return 0;
    }

    private int BetweenClasses(int subtable, int left, int right)
    {
        int row = ClassOf(subtable + U16(subtable + 8), left), column = ClassOf(subtable + U16(subtable + 10), right);
        return I16(subtable + 16 + (row * U16(subtable + 14) + column) * 2);
    }

    private int? InPairs(int pairs, int right)
    {
        int at = Find(right, pairs + 2, U16(pairs), stride: 4, areRanges: false);
        return at < 0 ? null : I16(pairs + 4 + at * 4);
    }

    private int CoverageIndex(int coverage, int glyph)
    {
        bool areRanges = U16(coverage) != 1;
        int at = Find(glyph, coverage + 4, U16(coverage + 2), areRanges ? 6 : 2, areRanges), range = coverage + 4 + at * 6;
        return at < 0 || !areRanges ? at : U16(range + 4) + glyph - U16(range);
    }

    private int ClassOf(int classes, int glyph)
    {
        if (U16(classes) == 1)
        {
            int index = glyph - U16(classes + 2);
            return index >= 0 && index < U16(classes + 4) ? U16(classes + 6 + index * 2) : 0;
        }
        int at = Find(glyph, classes + 4, U16(classes + 2), stride: 6, areRanges: true);
        return at < 0 ? 0 : U16(classes + 8 + at * 6);
    }

    /// <summary>Returns the index of a glyph's entry in a sorted table, or -1 if it has none.</summary>
    /// <param name="stride">Bytes from one entry to the next.</param>
    /// <param name="areRanges">Whether each entry begins with the first and the last glyph of a range, and not with one glyph.</param>
    private int Find(int glyph, int entries, int count, int stride, bool areRanges)
    {
        int low = 0, high = count - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2, entry = entries + middle * stride;
            if (glyph < U16(entry))
                high = middle - 1;
            else if (glyph > U16(areRanges ? entry + 2 : entry))
                low = middle + 1;
            else
                return middle;
        }
        return -1;
    }

    private int U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(_data.AsSpan(at));
    private int I16(int at) => BinaryPrimitives.ReadInt16BigEndian(_data.AsSpan(at));
}
