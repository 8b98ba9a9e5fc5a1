/*
 * Builds a smaller single font in memory: it finds the font's directory in the stream, selects the
 * needed entries, then copies their tables behind a new directory with adjusted offsets. The
 * stream must be seekable, since tables are read at their own positions. GPOS isn't kept, so a
 * FontFace made from the result has no kerning.
 */
using System.Buffers.Binary;

namespace Grimsquad.Platform;

/// <summary>Reads fonts from files, including single fonts of collections (.ttc), and keeps only the tables needed for drawing.</summary>
internal static class FontFile
{
    private static readonly HashSet<string> Needed = ["head", "hhea", "hmtx", "maxp", "cmap", "loca", "glyf", "CFF ", "OS/2"];

    public static byte[] Read(Stream file, int index = 0)
    {
        uint start = 0;
        var header = Read(file, 0, 12);
        if (header.AsSpan(0, 4).SequenceEqual("ttcf"u8))
        {
            int count = (int)U32(header, 8);
            // An index past the last font selects the last one: index 3 in a collection of 2
            // becomes 1.
            start = U32(Read(file, 12, count * 4), Math.Min(index, count - 1) * 4);
            header = Read(file, start, 12);
        }

        var entries = Read(file, start + 12, U16(header, 4) * 16);
        List<byte[]> tables = [];
        for (int at = 0; at < entries.Length; at += 16)
        {
            if (Needed.Contains(System.Text.Encoding.ASCII.GetString(entries, at, 4)))
                tables.Add(entries[at..(at + 16)]);
        }

        // The size is summed with the same padding by which the copy loop advances, or the last
        // tables wouldn't fit.
        int end = 12 + tables.Count * 16;
        foreach (var entry in tables)
            end += Padded(U32(entry, 12));
        var font = new byte[end];
        header.AsSpan(0, 4).CopyTo(font);
        BinaryPrimitives.WriteUInt16BigEndian(font.AsSpan(4), (ushort)tables.Count);
        int next = 12 + tables.Count * 16;
        for (int i = 0; i < tables.Count; i++)
        {
            uint from = U32(tables[i], 8), length = U32(tables[i], 12);
            tables[i].CopyTo(font, 12 + i * 16);
            // Only the offset changes; tag, checksum and length stay as copied.
            BinaryPrimitives.WriteUInt32BigEndian(font.AsSpan(12 + i * 16 + 8), (uint)next);
            file.Position = from;
            file.ReadExactly(font, next, (int)length);
            next += Padded(length);
        }
        return font;
    }

    private static byte[] Read(Stream file, long from, int count)
    {
        var bytes = new byte[count];
        file.Position = from;
        file.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>
    /// Rounds up to a multiple of 4, on which tables start: 5 becomes 8, and 8 stays 8.
    /// </summary>
    private static int Padded(uint length) => (int)(length + 3 & ~3u);

    private static int U16(byte[] data, int at) => BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(at));
    private static uint U32(byte[] data, int at) => BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(at));
}
