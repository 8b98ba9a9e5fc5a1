using System.Text.Json;

namespace Grimsquad.State;

/// <summary>
/// The profile as the device keeps it: JSON, packed, scrambled and written as Base64. Scrambling only keeps it from being edited
/// by accident; its numbers are part of the format and never change.
/// </summary>
public static class ProfileText
{
    private const byte Mask = 0xA7;
    private static ReadOnlySpan<byte> Addends => [53, 101, 17, 199, 71, 29, 157];

    public static string Write(PlayerData player)
    {
        var packed = LZPacker.Encode(Json.WriteBytes(player));
        for (int i = 0; i < packed.Length; i++)
            packed[i] = (byte)((packed[i] + Addends[i % Addends.Length]) ^ Mask);
        return Convert.ToBase64String(packed);
    }

    /// <summary>The JSON text in a save.</summary>
    /// <exception cref="FormatException">The text is no save, or not a whole one.</exception>
    public static byte[] Unpack(string text)
    {
        var packed = Convert.FromBase64String(text);
        bool isScrambled = packed.Length > 1 && packed[1] != 0x78; // the first saves were not
        for (int i = 0; isScrambled && i < packed.Length; i++)
            packed[i] = (byte)((packed[i] ^ Mask) - Addends[i % Addends.Length]);
        var json = LZPacker.Decode(packed);
        return json.Length > 1 ? json : throw new FormatException("The saved profile is not whole.");
    }

    /// <exception cref="FormatException">The text is no profile.</exception>
    public static PlayerData Read(string text)
    {
        try
        {
            return Json.Read<PlayerData>(Unpack(text));
        }
        catch (JsonException exception)
        {
            throw new FormatException($"The saved profile can't be read: {exception.Message}", exception);
        }
    }
}
