/*
 * Pins down the byte layout of ByteBuffer by reading hand-written bytes, by writing and reading in
 * the same order, and by giving it values it must refuse.
 */
using Grimsquad.Mapgen;

namespace Grimsquad.Tests.Mapgen;

public class ByteBufferTests
{
    private static ByteBuffer Of(params byte[] bytes) => new() { buffer = bytes, size = bytes.Length };

    [Fact]
    public void NumbersAreReadLowByteFirst()
    {
        // The first byte is the low one: 0x39, 0x30 is 12345, or 123.45 at a step of 0.01, and
        // 0x00, 0x80 is -32768. ReadInt8 gives 255 for 0xFF, not -1.
        Assert.Equal((255, -1, 65535), (Of(0xFF).ReadInt8(), Of(0xFF, 0xFF).ReadInt16(), Of(0xFF, 0xFF).ReadWord()));
        Assert.Equal(123.45f, Of(0x39, 0x30).ReadFloat16(0.01f), 3);
        Assert.Equal(-327.68f, Of(0x00, 0x80).ReadFloat16(0.01f), 3);
        Assert.Equal((3.984375f, 1), (Of(0xFF).ReadUnsignedFloat8(1 / 64f), Of(0x40).ReadUnsignedFloat8(1 / 64f)));
    }

    [Fact]
    public void WrittenValuesAreReadBack()
    {
        var file = new ByteBuffer();
        file.WriteFloat8(-0.5f, 1 / 64f);
        file.WriteColor(new Color(0.5f, -1, 1, 0));
        file.WriteString("Café");
        file.WriteBytes(new byte[5000]);
        // size counts the bytes written, while the array behind it has grown to 8192.
        Assert.Equal((5011, 8192), (file.size, file.buffer.Length));
        // At steps of 1/64, -0.5 is -32, stored as 0xE0. Red 0.5 is cut from 127.5 to 127, and
        // green -1 is clamped to 0.
        Assert.Equal([0xE0, 127, 0, 255], file.buffer[..4]);
        Assert.Equal(3.5f, file.ReadFloat8(1 / 64f));
        Assert.Equal(new Color(127 / 255f, 0, 1), file.ReadColor());
        Assert.Equal(("Café", 5000), (file.ReadString(), file.ReadBytes().Length));
    }

    [Fact]
    public void ValuesThatCouldNotBeReadBackAreRefused()
    {
        // 65536 is one more than a two-byte length can hold, and Ā (256) one more than a byte can.
        // In the last case the length says 5 but one byte follows.
        Assert.Throws<ArgumentException>(() => new ByteBuffer().WriteBytes(new byte[65536]));
        Assert.Throws<ArgumentException>(() => new ByteBuffer().WriteString("Ā"));
        Assert.Throws<EndOfStreamException>(() => Of(5, 0, 1).ReadBytes());
    }
}
