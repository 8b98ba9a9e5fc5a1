using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Grimsquad.State;

/// <summary>
/// What this copy of the game made for itself at its first start: the id by which the publisher knows the player, and the key of
/// the settings store. It stands in installation.json of the data folder, which only the user can read.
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

    /// <summary>Of the three above; empty in files from before there was one.</summary>
    public string checksum = "";

    public static Installation current
    {
        get
        {
            string file = Path.Combine(Folders.data, "installation.json");
            if (_current == null || _file != file)
                (_current, _file) = (Load(file), file);
            return _current;
        }
    }

    private string digest => Helvix.Utils.md5(playerId + settingsKey + settingsVector);

    private bool isWhole => playerId != "" && settingsKey.Length == 32 && settingsVector.Length == 24 && (checksum == "" || checksum == digest);

    /// <summary>There are two copies, so that one can be damaged.</summary>
    private static Installation Load(string file)
    {
        var known = Read(file);
        if (known is { checksum: not "" })
            return known;
        bool isDamaged = known == null && File.Exists(file);
        known ??= Read(SafeFile.PreviousOf(file));
        if (isDamaged)
            Debug.LogWarning($"{file} is damaged and kept as {SafeFile.SetAside(file)}. {(known == null ? "The game makes a new player id." : "Its copy counts.")}");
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
        try
        {
            return File.Exists(file) && Json.Read<Installation>(File.ReadAllText(file)) is { isWhole: true } read ? read : null;
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static Installation Make() => new()
    {
        playerId = $"{Guid.NewGuid():N}_{CPUInfo.Info.CPUFreqHz / 1_000_000}",
        settingsKey = Convert.ToBase64String(RandomNumberGenerator.GetBytes(24)),
        settingsVector = Convert.ToBase64String(RandomNumberGenerator.GetBytes(16)),
    };
}
