/*
 * Writes a header for zero samples first, then appends the samples of each Write as little-endian
 * integers. Dispose has to come last, as only then does the header get the real length.
 */
using System.Buffers.Binary;

namespace Grimsquad.Platform;

/// <summary>Writes a WAV file of 16 bits a sample. With two channels, samples alternate between left and right.</summary>
public sealed class WaveFile : IDisposable
{
    private const int HeaderSize = 44;

    private readonly FileStream _file;
    private readonly int _channels;
    private byte[] _bytes = [];

    public WaveFile(string path, int channels)
    {
        (_file, _channels) = (File.Create(path), channels);
        _file.Write(Header(0));
    }

    public void Write(ReadOnlySpan<float> samples)
    {
        if (_bytes.Length < samples.Length * 2)
            _bytes = new byte[samples.Length * 2];
        // Clamping keeps the cast within range: 1.5 becomes 32767, and -1 becomes -32767.
        for (int i = 0; i < samples.Length; i++)
            BinaryPrimitives.WriteInt16LittleEndian(_bytes.AsSpan(i * 2),
                (short)MathF.Round(Math.Clamp(samples[i], -1, 1) * short.MaxValue));
        _file.Write(_bytes, 0, samples.Length * 2);
    }

    /// <summary>Writes the final length into the header, and closes the file.</summary>
    public void Dispose()
    {
        int size = (int)(_file.Length - HeaderSize);
        _file.Position = 0;
        _file.Write(Header(size));
        _file.Dispose();
    }

    private byte[] Header(int size)
    {
        var header = new byte[HeaderSize];
        "RIFF"u8.CopyTo(header);
        "WAVEfmt "u8.CopyTo(header.AsSpan(8));
        "data"u8.CopyTo(header.AsSpan(36));
        // This length leaves out the first 8 bytes of the file: 100 bytes of samples give 136.
        Number(4, size + HeaderSize - 8);
        Number(16, 16);
        // Two 16-bit fields share one number, the lower one first: format 1, which is plain PCM,
        // then the channels. Stereo gives the bytes 1, 0, 2, 0.
        Number(20, 1 | _channels << 16);
        Number(24, AudioMixer.Rate);
        Number(28, AudioMixer.Rate * _channels * 2);
        Number(32, _channels * 2 | 16 << 16);
        Number(40, size);
        return header;

        void Number(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(at), value);
    }
}
