using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Grimsquad.State;

/// <summary>
/// The profile's format on the device: JSON, packed, scrambled and encoded as Base64. Scrambling only prevents accidental edits; its
/// numbers are part of the format and never change. A checksum after the last field ensures that a damaged profile isn't read.
/// </summary>
public static class ProfileText
{
    private const string Checksum = ",\"checksum\":\"";
    private const int DigestLength = 32;
    private const byte Mask = 0xA7;
    private static ReadOnlySpan<byte> ScrambleFactors => [53, 101, 17, 199, 71, 29, 157];

    public static string Write(PlayerData player)
    {
        ReadOnlySpan<byte> fields = player.convertToJsonBytes().AsSpan()[..^1];
        byte[] end = Encoding.ASCII.GetBytes($"{Checksum}{DigestOf(fields)}\"}}");
        var packed = LZPacker.Encode([.. fields, .. end], plainEnd: end.Length);
        Scramble(packed);
        return Convert.ToBase64String(packed);
    }

    /// <summary>Returns the JSON of a save, without the checksum.</summary>
    /// <exception cref="FormatException">The text isn't a complete save.</exception>
    public static byte[] Unpack(string text)
    {
        var packed = Convert.FromBase64String(text);
        Unscramble(packed);
        var json = LZPacker.Decode(packed);
        return json.Length > 1 ? WithoutChecksum(json) : throw new FormatException("The saved profile is not whole.");
    }

    /// <exception cref="FormatException">The text isn't a profile.</exception>
    public static PlayerData Read(string text) => Parse(Unpack(text));

    /// <param name="json">An unpacked save.</param>
    /// <exception cref="FormatException">The text isn't a profile.</exception>
    public static PlayerData Parse(byte[] json)
    {
        try
        {
            return Json.Read<PlayerData>(json);
        }
        catch (JsonException exception)
        {
            throw new FormatException($"The saved profile can't be read: {exception.Message}", exception);
        }
    }

    private static void Scramble(byte[] packed)
    {
        for (int i = 0; i < packed.Length; i++)
            packed[i] = (byte)((packed[i] + ScrambleFactors[i % ScrambleFactors.Length]) ^ Mask);
    }

    private static void Unscramble(byte[] packed)
    {
        bool isScrambled = packed.Length > 1 && packed[1] != 0x78; // the first saves weren't scrambled
        for (int i = 0; isScrambled && i < packed.Length; i++)
            packed[i] = (byte)((packed[i] ^ Mask) - ScrambleFactors[i % ScrambleFactors.Length]);
    }

    /// <summary>Removes the checksum. Saves of other versions may have none, and end with any field.</summary>
    private static byte[] WithoutChecksum(byte[] json)
    {
        int end = json.Length - Checksum.Length - DigestLength - 2;
        if (json[^2] != '"' || !HasChecksum(json, json.AsSpan(Math.Max(0, end))))
            return json;
        var fields = json.AsSpan(0, Math.Max(0, end));
        return end > 0 && Encoding.ASCII.GetString(json, end, json.Length - end) == $"{Checksum}{DigestOf(fields)}\"}}"
            ? [.. fields, (byte)'}']
            : throw new FormatException("The saved profile is damaged.");
    }

    /// <summary>Whether a save has a checksum. Its name, its digest or the digest's length may be damaged.</summary>
    private static bool HasChecksum(ReadOnlySpan<byte> json, ReadOnlySpan<byte> end) =>
        json.IndexOf("\"checksum\":"u8) >= 0 || end.IndexOf("checksum"u8) >= 0
        || !end[^Math.Min(end.Length, DigestLength + 2)..^2].ContainsAnyExcept("0123456789abcdef"u8);

    private static string DigestOf(ReadOnlySpan<byte> fields) => Convert.ToHexStringLower(MD5.HashData(fields));
}
