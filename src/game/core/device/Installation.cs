using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Grimsquad.Core;

/// <summary>
/// Data that this copy of the game created at its first start: the player's id for the publisher, and the key of the encrypted
/// preferences. It is stored in installation.json in the data folder, which only the user can read. A player who loses the
/// folder gets the same id again.
/// </summary>
public sealed class Installation
{
    private static Installation? _current;
    private static string? _file;

    public string playerId = "";

    /// <summary>32 letters.</summary>
    public string settingsKey = "";

    /// <summary>16 bytes in Base64.</summary>
    public string settingsVector = "";

    /// <summary>The checksum of the three values above; empty in old files.</summary>
    public string checksum = "";

    public static string path => Path.Combine(Folders.data, "installation.json");

    public static Installation current
    {
        get
        {
            string file = path;
            if (_current == null || _file != file)
                (_current, _file) = (Load(file), file);
            return _current;
        }
    }

    private string digest => Helvix.Utils.md5(playerId + settingsKey + settingsVector);

    private bool isWhole => playerId != "" && Encoding.UTF8.GetByteCount(settingsKey) == 32
        && Convert.TryFromBase64String(settingsVector, new byte[16], out int length)
        && length == 16 && (checksum == "" || checksum == digest);

    /// <summary>Loads the file, or its second copy if it is damaged.</summary>
    private static Installation Load(string file)
    {
        var known = Read(file);
        if (known is { checksum: not "" })
            return known;
        bool isDamaged = known == null && File.Exists(file);
        known ??= Read(SafeFile.PreviousOf(file));
        if (isDamaged)
        {
            string remedy = known == null ? "The game makes a new player id." : "Its copy counts.";
            Debug.LogWarning($"{file} is damaged and kept as {SafeFile.SetAside(file)}. {remedy}");
        }
        known ??= Make();
        known.checksum = known.digest;
        try
        {
            for (int copy = 0; copy < 2; copy++)
                SafeFile.Write(file, Encoding.UTF8.GetBytes(Json.Write(known)), forOwnerOnly: true, keepsPrevious: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"{file} can't be written, so who the player is may be forgotten: {exception.Message}");
        }
        return known;
    }

    private static Installation? Read(string file)
    {
        using var stream = SafeFile.Open(file);
        if (stream == null)
            return null;
        try
        {
            using var text = new StreamReader(stream);
            return Json.Read<Installation>(text.ReadToEnd()) is { isWhole: true } read ? read : null;
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>A hash, since the publisher needn't know the computer; a random id if the computer has none.</summary>
    private static string deviceId => Outside.computer == "" ? $"{Guid.NewGuid():N}"
        : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"Grimsquad {Outside.computer}")))[..32];

    private static Installation Make() => new()
    {
        playerId = $"{deviceId}_{CPUInfo.Info.highestFreqHz / 1_000_000}",
        settingsKey = Convert.ToBase64String(RandomNumberGenerator.GetBytes(24)),
        settingsVector = Convert.ToBase64String(RandomNumberGenerator.GetBytes(16)),
    };
}
