using System.Security.Cryptography;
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

    public static Installation current
    {
        get
        {
            string file = Path.Combine(Folders.data, "installation.json");
            if (_current == null || _file != file)
                (_current, _file) = (Load(file) ?? Make(file), file);
            return _current;
        }
    }

    private bool isWhole => playerId != "" && settingsKey.Length == 32 && settingsVector.Length == 24;

    private static Installation? Load(string file)
    {
        if (!File.Exists(file))
            return null;
        try
        {
            var read = Json.Read<Installation>(File.ReadAllText(file));
            if (read.isWhole)
                return read;
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            // as bad as a missing value
        }
        Debug.LogWarning($"{file} is damaged and kept as {SafeFile.SetAside(file)}. The game makes a new player id.");
        return null;
    }

    private static Installation Make(string file)
    {
        var made = new Installation
        {
            playerId = $"{Guid.NewGuid():N}_{CPUInfo.Info.CPUFreqHz / 1_000_000}",
            settingsKey = Convert.ToBase64String(RandomNumberGenerator.GetBytes(24)),
            settingsVector = Convert.ToBase64String(RandomNumberGenerator.GetBytes(16)),
        };
        try
        {
            SafeFile.Write(file, Json.Write(made), forOwnerOnly: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"{file} can't be written, so the next start makes a new player id: {exception.Message}");
        }
        return made;
    }
}
