/*
 * Turns the bytes of a font file into glyph numbers and widths. The constructor locates the tables
 * once and keeps their offsets, so later lookups read straight from data, which must stay
 * unchanged. Advance and Kern map characters to glyphs through FindGlyph, scale font units to the
 * em with _unit and cache the result per character or ordered pair.
 */
using System.Buffers.Binary;

namespace Grimsquad.Platform;

/// <summary>One font face: its characters and their widths. Lengths are relative to the em, the font's size.</summary>
public sealed class FontFace
{
    private readonly Dictionary<int, float> _advances = [];
    private readonly Dictionary<(int, int), float> _kerns = [];
    private readonly Kerning? _kerning;
    /// <summary>
    /// Byte offsets into data, where 0 means that the table is missing; _advanceCount is a number
    /// of entries.
    /// </summary>
    private readonly int _characterMap, _advanceTable, _advanceCount;
    private readonly bool _hasWideMap;
    /// <summary>
    /// In font units. The constructor flips the sign of the file's descent, so that the sum of both
    /// is the height.
    /// </summary>
    private readonly int _ascent, _descent;
    private readonly float _unit;

    /// <summary>Reads a TrueType or OpenType font. <see cref="FontFile"/> extracts single fonts from collections.</summary>
    public FontFace(string name, byte[] data)
    {
        this.name = name;
        this.data = data;
        int head = Table("head"), lines = Table("hhea");
        _advanceTable = Table("hmtx");
        (_characterMap, _hasWideMap) = FindCharacterMap();
        if (head == 0 || lines == 0 || _advanceTable == 0 || _characterMap == 0)
            throw new InvalidDataException($"The font {name} is damaged or of an unknown kind.");
        // With 2048 units to the em, an advance of 1024 becomes 0.5.
        _unit = 1f / U16(head + 18);
        (_ascent, _descent) = (I16(lines + 4), -I16(lines + 6));
        _advanceCount = U16(lines + 34);
        if (Table("GPOS") is > 0 and var positions)
            _kerning = Kerning.Read(data, positions);
    }

    public string name { get; }

    /// <summary>The complete font file.</summary>
    public byte[] data { get; }

    /// <summary>The height from the lowest descender to the highest ascender.</summary>
    public float height => (_ascent + _descent) * _unit;

    /// <summary>The part above the baseline of a height in pixels.</summary>
    public int AscentOf(int pixels) => (int)(_ascent * (pixels / (float)(_ascent + _descent)));

    public bool Has(int character) => FindGlyph(character) != 0;

    public float Advance(int character)
    {
        // Each entry has 4 bytes, and glyphs past the last entry share its advance: with 3
        // entries, glyph 10 reads entry 2, at byte 8 of the table.
        if (!_advances.TryGetValue(character, out float advance))
            _advances[character] = advance = U16(_advanceTable + Math.Min(FindGlyph(character), _advanceCount - 1) * 4) * _unit;
        return advance;
    }

    /// <summary>The kerning between two characters; negative values move them closer together.</summary>
    public float Kern(int left, int right)
    {
        if (_kerning == null)
            return 0;
        if (!_kerns.TryGetValue((left, right), out float kern))
            _kerns[(left, right)] = kern = _kerning.Between(FindGlyph(left), FindGlyph(right)) * _unit;
        return kern;
    }

    private int FindGlyph(int character) => _hasWideMap ? FindInGroups(character) : FindInSegments(character);

    /// <summary>
    /// Binary search in groups of 12 bytes: first character, last character and glyph of the first.
    /// In a group from 0x4E00 with first glyph 100, 0x4E05 gives 105.
    /// </summary>
    private int FindInGroups(int character)
    {
        int low = 0, high = (int)U32(_characterMap + 12) - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2, group = _characterMap + 16 + middle * 12;
            if (character > U32(group + 4))
                low = middle + 1;
            else if (character < U32(group))
                high = middle - 1;
            else
                return (int)(U32(group + 8) + character - U32(group));
        }
        return 0;
    }

    private int FindInSegments(int character)
    {
        int bytes = U16(_characterMap + 6), ends = _characterMap + 14,
            starts = ends + bytes + 2, shifts = starts + bytes, offsets = shifts + bytes;
        // Narrows to the first segment that ends at or after the character. A character in a gap
        // lands on the segment behind it, and one past all ends on the last, so the range is
        // checked again below.
        int low = 0, high = bytes / 2 - 1;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (character > U16(ends + middle * 2))
                low = middle + 1;
            else
                high = middle;
        }
        int start = U16(starts + low * 2), offset = U16(offsets + low * 2);
        if (character < start || character > U16(ends + low * 2))
            return 0;
        int shift = U16(shifts + low * 2);
        // Shifts wrap around at 65536: character 65 with shift 65507 gives 65572, and so glyph 36.
        if (offset == 0)
            return character + shift & 0xFFFF;
        // The offset counts from its own entry in the offsets array, not from the start of the
        // table.
        int glyph = U16(offsets + low * 2 + offset + (character - start) * 2);
        return glyph == 0 ? 0 : glyph + shift & 0xFFFF;
    }

    private (int at, bool isWide) FindCharacterMap()
    {
        int maps = Table("cmap"), narrow = 0;
        if (maps == 0)
            return default;
        for (int i = 0; i < U16(maps + 2); i++)
        {
            int at = maps + (int)U32(maps + 8 + i * 8);
            // Format 12 can hold characters above 0xFFFF and so wins at once; format 4 is kept in
            // case no such map follows.
            if (U16(at) == 12)
                return (at, true);
            if (U16(at) == 4)
                narrow = at;
        }
        return (narrow, false);
    }

    private int Table(string tag)
    {
        for (int i = 0; i < U16(4); i++)
        {
            int entry = 12 + i * 16;
            if (data[entry] == tag[0] && data[entry + 1] == tag[1] && data[entry + 2] == tag[2] && data[entry + 3] == tag[3])
                return (int)U32(entry + 8);
        }
        return 0;
    }

    private int U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(at));
    private int I16(int at) => BinaryPrimitives.ReadInt16BigEndian(data.AsSpan(at));
    private uint U32(int at) => BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(at));
}
