namespace Grimsquad.State;

/// <summary>
/// Packs bytes into runs of literals and references to what stood up to 1023 bytes before.
/// A packed stream is 0x89, 0x78, the unpacked size in three bytes, then the tokens.
/// </summary>
public static class LZPacker
{
    private const int HeaderSize = 5;
    private const int LengthBits = 5, LengthBitsOfFirstSaves = 6;
    private const int MaxDistance = 1 << (15 - LengthBits);
    private const int MinWordLength = 3;
    private const int MaxWordLength = MinWordLength + (1 << LengthBits) - 2;
    private const int MaxLiterals = 128;

    public static byte[] Encode(ReadOnlySpan<byte> input)
    {
        if (input.Length >= 1 << 24)
            throw new ArgumentException($"{input.Length} bytes are too many to pack.", nameof(input));
        var output = new byte[HeaderSize + input.Length + input.Length / MaxLiterals + 1];
        (output[0], output[1]) = (0x89, 0x78);
        (output[2], output[3], output[4]) = ((byte)input.Length, (byte)(input.Length >> 8), (byte)(input.Length >> 16));
        int size = HeaderSize;
        int literals = 0;
        int at = 0;
        while (at < input.Length)
        {
            int minimum = literals == 0 ? MinWordLength - 1 : MinWordLength;
            var (from, length) = FindLongestMatch(input, at, minimum);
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
            output[size++] = (byte)(distance >> 7 << LengthBits | length - MinWordLength + 1);
            at += length;
        }
        WriteLiterals(input, output, ref size, ref literals);
        return output[..size];
    }

    /// <summary>Gives nothing for what isn't a whole packed stream.</summary>
    public static byte[] Decode(ReadOnlySpan<byte> input)
    {
        if (input.Length < HeaderSize || input[1] != 0x78 || input[0] is not (0x89 or 0x87))
            return [];
        int lengthBits = input[0] == 0x89 ? LengthBits : LengthBitsOfFirstSaves;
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
            int length = MinWordLength - 1 + (second & lengthMask);
            if (distance == 0 || distance > size || size + length > output.Length)
                return [];
            for (int end = size + length; size < end; size++)
                output[size] = output[size - distance];
        }
        return size == output.Length ? output : [];
    }

    /// <summary>The first of the longest matches before a position; its length is 0 if none is long enough. A match may run on into what it stands for.</summary>
    private static (int from, int length) FindLongestMatch(ReadOnlySpan<byte> input, int at, int minimum)
    {
        var pattern = input[at..Math.Min(at + MaxWordLength, input.Length)];
        int from = 0;
        int longest = minimum - 1;
        int candidate = Math.Max(0, at + 1 - MaxDistance);
        while (longest < pattern.Length && candidate <= at - minimum)
        {
            // Only a place that agrees in one byte more than the best so far can be better.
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

    /// <summary>Writes the last bytes of what was read so far, as many as are waiting.</summary>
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
