/*
 * Checks the packed format byte by byte, then by packing and unpacking, and with damaged input. A
 * stream has two bytes that mark it, three for the unpacked length, lowest first, and then runs of
 * plain bytes and references to earlier output. Decode returns nothing for a stream that doesn't
 * add up.
 */
using System.Text;

namespace Grimsquad.Tests.State;

public sealed class LZPackerTests
{
    [Theory]
    [InlineData("", "8978000000")]
    [InlineData("abc", "8978030000" + "02616263")]
    [InlineData("aa", "8978020000" + "016161")]
    [InlineData("abcabcabcabc", "89780c0000" + "02616263" + "8307")]
    [InlineData("abcdXabcdab", "89780b0000" + "046162636458" + "8502" + "8900")]
    public void PacksIntoTheKnownBytes(string text, string packed)
    {
        var bytes = LZPacker.Encode(Encoding.UTF8.GetBytes(text));
        Assert.Equal(packed, Convert.ToHexStringLower(bytes));
        Assert.Equal(text, Encoding.UTF8.GetString(LZPacker.Decode(bytes)));
    }

    [Fact]
    public void CutsLongMatchesAndLongRuns()
    {
        byte[] hundred = [.. Enumerable.Range(0, 100).Select(i => (byte)i)];
        var packed = LZPacker.Encode([.. hundred, .. hundred]);
        Assert.Equal(0x63, packed[5]);
        // A match ends at 33 bytes, so 100 take three of them and a single plain byte, 0x63. The
        // distance 100 is 0x64, which with the top bit gives e4.
        Assert.Equal("e41fe41fe41f0063", Convert.ToHexStringLower(packed[^8..]));

        packed = LZPacker.Encode([.. Enumerable.Range(0, 200).Select(i => (byte)i)]);
        // A plain run ends at 128 bytes, so 200 become 128 and 72, and the second run starts 129
        // bytes after the first.
        Assert.Equal((127, 71), (packed[5], packed[5 + 129]));
    }

    [Theory]
    [InlineData(1023, true)]
    [InlineData(1024, false)]
    public void LooksBack1023Bytes(int distance, bool isFound)
    {
        // Three letters that come back, with nothing between that repeats three of its own
        var input = new byte[distance + 3];
        for (int i = 3; i < distance; i++)
            input[i] = (byte)(i % 2 == 0 ? 10 + i / 200 : 20 + i / 2 % 100);
        input[0] = input[distance] = 1;
        input[1] = input[distance + 1] = 2;
        input[2] = input[distance + 2] = 3;
        var packed = LZPacker.Encode(input);
        // The top three bits of the second byte extend the distance to ten bits, which end at
        // 1023. There all three are set, hence the 7.
        Assert.Equal(isFound, packed[^2] >= 0x80 && packed[^1] >> 5 == 7);
        Assert.Equal(input, LZPacker.Decode(packed));
    }

    [Fact]
    public void UnpackingRestoresThePackedBytes()
    {
        var chance = new Generator(7);
        for (int round = 0; round < 300; round++)
        {
            var input = new byte[chance.Range(0, 3000)];
            int letters = chance.Range(1, 40);
            for (int i = 0; i < input.Length; i++)
                input[i] = (byte)chance.Range(0, letters);
            Assert.Equal(input, LZPacker.Decode(LZPacker.Encode(input)));
        }
    }

    [Fact]
    public void ReadsTheFirstSavesWithTheirLongerMatches()
    {
        // With the mark 0x87 the whole second byte is length, 63 + 2. Read as 0x89 it would mean
        // 33 bytes from 129 back.
        byte[] packed = [0x87, 0x78, 66, 0, 0, 0, 0x61, 0x81, 63]; // a, then 65 times what stood one before
        Assert.Equal(new string('a', 66), Encoding.UTF8.GetString(LZPacker.Decode(packed)));
    }

    [Fact]
    public void DamagedStreamsUnpackToNothing()
    {
        byte[][] damaged =
        [
            [0x89, 0x78, 3, 0], [0x89, 0x79, 1, 0, 0, 0, 65], // too short, and no packed stream
            [0x89, 0x78, 9, 0, 0, 8, 65], [0x89, 0x78, 2, 0, 0, 0, 65, 0x81], // end too soon
            [0x89, 0x78, 1, 0, 0, 2, 65, 66, 67], [0x89, 0x78, 2, 0, 0, 0, 65, 0x81, 9], // hold more than they say
            [0x89, 0x78, 3, 0, 0, 0, 65, 0x85, 0], [0x89, 0x78, 3, 0, 0, 0, 65, 0x80, 0], // refer to before the start, and to themselves
            [0x89, 0x78, 9, 0, 0, 0, 65], // holds less than it says
        ];
        Assert.All(damaged, stream => Assert.Empty(LZPacker.Decode(stream)));

        var chance = new Generator(3);
        var whole = LZPacker.Encode(Encoding.UTF8.GetBytes(string.Concat(Enumerable.Repeat("""{"id":"GRENADE","value":3},""", 60))));
        for (int round = 0; round < 2000; round++)
        {
            var broken = whole.ToArray();
            broken[chance.Range(0, broken.Length)] = (byte)chance.Range(0, 256);
            // The result isn't compared, as a changed byte can still leave a stream that unpacks.
            LZPacker.Decode(broken.AsSpan(0, chance.Range(0, broken.Length + 1))); // must not throw
        }
    }
}
