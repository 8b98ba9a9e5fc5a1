using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Text;

namespace Grimsquad.Platform;

/// <summary>The faces of the Inter font. They are resources of a packaged library, which is only read, never executed.</summary>
internal static class InterFont
{
    public static FontFace Load(FontWeight weight)
    {
        using var library = typeof(InterFont).Assembly.GetManifestResourceStream("Inter.dll")!;
        using var reader = new PEReader(library);
        var metadata = reader.GetMetadataReader();
        foreach (var handle in metadata.ManifestResources)
        {
            var resource = metadata.GetManifestResource(handle);
            if (metadata.StringComparer.Equals(resource.Name, "!AvaloniaResources"))
            {
                int resources = reader.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress;
                return new FontFace($"Inter {weight}",
                    Unpack(reader.GetSectionData(resources + (int)resource.Offset), $"Inter-{weight}.ttf"));
            }
        }
        throw new InvalidDataException("The font Inter is missing from the program.");
    }

    /// <summary>
    /// Unpacks a file from the resource: its length, the index's length, a version, then an index with path, offset and length of each
    /// file.
    /// </summary>
    private static byte[] Unpack(PEMemoryBlock block, string file)
    {
        var reader = block.GetReader();
        reader.ReadInt32();
        int files = 8 + reader.ReadInt32();
        reader.ReadInt32();
        for (int count = reader.ReadInt32(); count > 0; count--)
        {
            var path = Encoding.UTF8.GetString(reader.ReadBytes(reader.ReadCompressedLength()));
            int offset = reader.ReadInt32(), length = reader.ReadInt32();
            if (path.EndsWith(file, StringComparison.Ordinal))
                return [.. block.GetContent(files + offset, length)];
        }
        throw new InvalidDataException($"{file} is missing from the program.");
    }

    /// <summary>Reads a length in BinaryWriter's format: seven bits a byte, lowest first.</summary>
    private static int ReadCompressedLength(this ref BlobReader reader)
    {
        int length = 0, shift = 0;
        byte part;
        do
        {
            part = reader.ReadByte();
            length |= (part & 0x7F) << shift;
            shift += 7;
        }
        while ((part & 0x80) != 0);
        return length;
    }
}
