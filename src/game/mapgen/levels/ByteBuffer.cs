using System.Text;

namespace Grimsquad.Mapgen;

/// <summary>
/// Reads and writes the numbers and texts of level files, low byte first. Reading and writing have positions of their own. Fractions are
/// stored as whole steps of a precision, which the reader must know as well.
/// </summary>
public sealed class ByteBuffer
{
    public byte[] buffer = [];

    /// <summary>Number of bytes in use.</summary>
    public int size;

    /// <summary>Bytes by which the buffer grows at a time.</summary>
    public int bufferPreAllocSize = 4096;

    private int writePointer, readPointer;

    public ByteBuffer()
    {
    }

    public ByteBuffer(int allocSize) => buffer = new byte[allocSize];

    public void WriteByte(byte value)
    {
        if (writePointer >= buffer.Length)
            AllocBuffer();
        buffer[writePointer++] = value;
        size = Math.Max(size, writePointer);
    }

    public void WriteChar(char value) => WriteByte((byte)value);

    public void WriteWord(ushort value)
    {
        WriteByte((byte)value);
        WriteByte((byte)(value >> 8));
    }

    public void WriteInt8(int value) => WriteByte((byte)value);
    public void WriteInt16(int value) => WriteWord((ushort)value);
    public void WriteFloat16(float x, float precision) => WriteInt16((int)(x / precision));
    public void WriteFloat8(float x, float precision) => WriteInt8((int)(x / precision));

    /// <summary>Writes a text of characters from 1 to 255, and a 0 behind it.</summary>
    public void WriteString(string text)
    {
        foreach (char letter in text)
        {
            if (letter is '\0' or > 'ÿ')
                throw new ArgumentException($"\"{text}\" has a character that takes more than a byte.", nameof(text));
            WriteChar(letter);
        }
        WriteByte(0);
    }

    public void WriteBytes(byte[] bytes)
    {
        if (bytes.Length > ushort.MaxValue)
            throw new ArgumentException($"{bytes.Length} bytes are too many; {ushort.MaxValue} can be written at once.", nameof(bytes));
        WriteWord((ushort)bytes.Length);
        foreach (byte value in bytes)
            WriteByte(value);
    }

    /// <summary>Writes a colour without its alpha.</summary>
    public void WriteColor(Color color)
    {
        foreach (float part in (ReadOnlySpan<float>)[color.r, color.g, color.b])
            WriteByte((byte)(uint)Math.Max(0, part * 255));
    }

    public byte ReadByte()
    {
        int at = readPointer++;
        return at < buffer.Length ? buffer[at]
            : throw new EndOfStreamException($"The data ends at byte {buffer.Length}, in the middle of something.");
    }

    public char ReadChar() => (char)ReadByte();
    public ushort ReadWord() => (ushort)(ReadByte() | ReadByte() << 8);

    /// <summary>From 0 to 255.</summary>
    public int ReadInt8() => ReadByte();
    public int ReadInt16() => (short)ReadWord();
    public float ReadFloat16(float precision) => ReadInt16() * precision;

    /// <summary>Never negative.</summary>
    [ExternalOnly] public float ReadFloat8(float precision) => ReadUnsignedFloat8(precision);
    public float ReadUnsignedFloat8(float precision) => ReadByte() * precision;

    public string ReadString()
    {
        var text = new StringBuilder();
        while (ReadChar() is var letter and not '\0')
            text.Append(letter);
        return text.ToString();
    }

    public byte[] ReadBytes()
    {
        var bytes = new byte[ReadWord()];
        for (int i = 0; i < bytes.Length; i++)
            bytes[i] = ReadByte();
        return bytes;
    }

    public Color ReadColor() => new(ReadByte() / 255f, ReadByte() / 255f, ReadByte() / 255f);

    public void SaveBuffer(string file) => SafeFile.Write(Path.GetFullPath(file), buffer.AsSpan(0, size));

    public void LoadBuffer(string file) => Take(File.ReadAllBytes(file));

    /// <summary>
    /// Loads one of the game's own files, or nothing if there is none. The original stays as it is: writing continues behind it, in a copy.
    /// </summary>
    public void LoadBufferFromAsset(string path) => Take(Resources.Load<byte[]>(path) ?? []);

    private void AllocBuffer() => Array.Resize(ref buffer, buffer.Length + bufferPreAllocSize);

    private void Take(byte[] bytes)
    {
        buffer = bytes;
        size = bytes.Length;
        writePointer = bytes.Length;
        readPointer = 0;
    }
}
