namespace Grimsquad.State;

/// <summary>
/// Packs bytes into runs of literals and references to earlier bytes, up to 1023 bytes back. A packed stream holds a magic number, the
/// unpacked size in three bytes, and the tokens.
/// </summary>
public static class LZPacker
{
    /// <summary>The first two bytes, low byte first.</summary>
    private const int LZ_MAGIC_NUMBER = 0x7889, LZ_MAGIC_NUMBER_SAVE_VERSION_1 = 0x7887;

    private const int HeaderSize = 5;
    private const int LZ_LENGTH_BITS = 5, LZ_LENGTH_BITS_SAVE_VERSION_1 = 6;
    private const int lzMaxDistance = 1 << (15 - LZ_LENGTH_BITS);
    private const int LZ_MIN_WORD_LENGTH = 3;
    private const int LongestWord = LZ_MIN_WORD_LENGTH + (1 << LZ_LENGTH_BITS) - 2;
    private const int MaxLiterals = 128;

    /// <param name="input">Up to 16 MiB.</param>
    /// <param name="plainEnd">The last bytes that stay as they are, up to 128, so that damage to earlier bytes can't reach them.</param>
    public static byte[] Encode(ReadOnlySpan<byte> input, int plainEnd = 0)
    {
        if (input.Length >= 1 << 24)
            throw new ArgumentException($"{input.Length} bytes are too many to pack.", nameof(input));
        var output = new byte[HeaderSize + input.Length + input.Length / MaxLiterals + 2];
        (output[0], output[1]) = (LZ_MAGIC_NUMBER & 0xFF, LZ_MAGIC_NUMBER >> 8);
        (output[2], output[3], output[4]) = ((byte)input.Length, (byte)(input.Length >> 8), (byte)(input.Length >> 16));
        int size = HeaderSize;
        int literals = 0;
        int at = 0;
        var packed = input[..^plainEnd];
        while (at < packed.Length)
        {
            int minimum = literals == 0 ? LZ_MIN_WORD_LENGTH - 1 : LZ_MIN_WORD_LENGTH;
            var (from, length) = FindLongestMatch(packed, at, minimum);
            if (length == 0)
            {
                at++;
                if (++literals == MaxLiterals)
                    WriteLiterals(input[..at], output, ref size, ref literals);
                continue;
            }
            WriteLiterals(input[..at], output, ref size, ref literals);
            int distance = at - from;
            output[size++] = (byte)(distance | 0x80);
            output[size++] = (byte)(distance >> 7 << LZ_LENGTH_BITS | length - LZ_MIN_WORD_LENGTH + 1);
            at += length;
        }
        WriteLiterals(packed, output, ref size, ref literals);
        literals = plainEnd;
        WriteLiterals(input, output, ref size, ref literals);
        return output[..size];
    }

    /// <summary>Returns an empty array if the input isn't a complete packed stream.</summary>
    public static byte[] Decode(ReadOnlySpan<byte> input)
    {
        int magic = input.Length < HeaderSize ? 0 : input[0] | input[1] << 8;
        if (magic is not (LZ_MAGIC_NUMBER or LZ_MAGIC_NUMBER_SAVE_VERSION_1))
            return [];
        int lengthBits = magic == LZ_MAGIC_NUMBER ? LZ_LENGTH_BITS : LZ_LENGTH_BITS_SAVE_VERSION_1;
        int lengthMask = (1 << lengthBits) - 1;
        var output = new byte[input[2] | input[3] << 8 | input[4] << 16];
        int size = 0;
        int at = HeaderSize;
        while (at < input.Length)
        {
            int token = input[at++];
            if (token < 0x80)
            {
                int count = token + 1;
                if (at + count > input.Length || size + count > output.Length)
                    return [];
                input.Slice(at, count).CopyTo(output.AsSpan(size));
                at += count;
                size += count;
                continue;
            }
            if (at == input.Length)
                return [];
            int second = input[at++];
            int distance = token & 0x7F | second >> lengthBits << 7;
            int length = LZ_MIN_WORD_LENGTH - 1 + (second & lengthMask);
            if (distance == 0 || distance > size || size + length > output.Length)
                return [];
            for (int end = size + length; size < end; size++)
                output[size] = output[size - distance];
        }
        return size == output.Length ? output : [];
    }

    /// <summary>
    /// Finds the first of the longest matches before a position. The length is 0 if none is long enough. A match may
    /// overlap the bytes that it stands for.
    /// </summary>
    private static (int from, int length) FindLongestMatch(ReadOnlySpan<byte> input, int at, int minimum)
    {
        var pattern = input[at..Math.Min(at + LongestWord, input.Length)];
        int from = 0;
        int longest = minimum - 1;
        int candidate = Math.Max(0, at + 1 - lzMaxDistance);
        while (longest < pattern.Length && candidate <= at - minimum)
        {
            // A longer match has to agree in one more byte than the best so far.
            var better = pattern[..(longest + 1)];
            int next = input[candidate..(at - minimum + better.Length)].IndexOf(better);
            if (next < 0)
                break;
            from = candidate + next;
            longest = pattern.CommonPrefixLength(input[from..]);
            candidate = from + 1;
        }
        return longest < minimum ? (0, 0) : (from, longest);
    }

    /// <summary>Writes the pending literals.</summary>
    private static void WriteLiterals(ReadOnlySpan<byte> read, byte[] output, ref int size, ref int literals)
    {
        if (literals == 0)
            return;
        output[size++] = (byte)(literals - 1);
        read[^literals..].CopyTo(output.AsSpan(size));
        size += literals;
        literals = 0;
    }
}
