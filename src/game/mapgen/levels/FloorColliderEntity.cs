/*
 * Keeps the footprint of a BoxCollider as eight bytes: width, then depth, each a 32-bit float with
 * the low byte first. The two instance methods pass the collider's size through the static Write
 * and Read, which need no component, so settings can be checked before a floor is built.
 */
using System.Buffers.Binary;

namespace Grimsquad.Mapgen;

/// <summary>Stores the width and depth of a box in a level, such as a stretch of floor.</summary>
public sealed class FloorColliderEntity : Component, IEntity
{
    /// <summary>The width of the largest possible level, in metres.</summary>
    private const float Widest = short.MaxValue * Level.TILE_WIDTH;

    public byte[] SerializeEntityObject()
    {
        var size = Get<BoxCollider>()!.size;
        return Write(size.X, size.Z);
    }

    /// <summary>
    /// Read throws before the collider is touched, so faulty settings leave it as it was. The box
    /// keeps its own height, Y.
    /// </summary>
    public void DeserializeEntityObject(byte[] serializedData)
    {
        var (width, depth) = Read(serializedData);
        var box = Get<BoxCollider>()!;
        box.size = box.size with { X = width, Z = depth };
    }

    public static byte[] Write(float width, float depth)
    {
        byte[] data = new byte[8];
        BinaryPrimitives.WriteSingleLittleEndian(data, width);
        BinaryPrimitives.WriteSingleLittleEndian(data.AsSpan(4), depth);
        return data;
    }

    public static (float width, float depth) Read(byte[] data)
    {
        if (data.Length != 8)
            throw new InvalidDataException($"A floor has 8 bytes of settings, not {data.Length}.");
        float width = BinaryPrimitives.ReadSingleLittleEndian(data);
        float depth = BinaryPrimitives.ReadSingleLittleEndian(data.AsSpan(4));
        // NaN fails these comparisons too, so it is refused like zero, negative and oversized
        // values. The limit is 32767 tiles of 5 m, which is 163835 m.
        return width is > 0 and <= Widest && depth is > 0 and <= Widest ? (width, depth)
            : throw new InvalidDataException($"A floor can't be {width} x {depth} m.");
    }
}
