namespace Grimsquad.Devtools;

/// <summary>Command lines that are kept for the next time. They lie among the preferences, under the key that they always had.</summary>
internal static class DebugRedisCommandsManager
{
    private const string DEBUG_COMMANDS_LIST_ID = "ZOMBIE_DEBUG_COMMANDS";

    private static string? _read;
    private static string[] _lines = [];

    public static void AddRedisConsoleCommand(string param)
    {
        if (!GetAllRedisConsoleCommands().Contains(param))
            Write([.. GetAllRedisConsoleCommands(), param]);
    }

    public static bool RemoveRedisConsoleCommand(string param)
    {
        string[] left = [.. GetAllRedisConsoleCommands().Where(line => line != param)];
        bool isKnown = left.Length < _lines.Length;
        if (isKnown)
            Write(left);
        return isKnown;
    }

    /// <summary>In the order of the alphabet. Asking again costs nothing.</summary>
    public static string[] GetAllRedisConsoleCommands()
    {
        string kept = Preferences.GetString(DEBUG_COMMANDS_LIST_ID);
        if (kept != _read)
            (_read, _lines) = (kept, kept.Split('\n', StringSplitOptions.RemoveEmptyEntries));
        return _lines;
    }

    private static void Write(string[] lines)
    {
        Preferences.SetString(DEBUG_COMMANDS_LIST_ID, string.Join('\n', lines.Order(StringComparer.Ordinal)));
        Preferences.Save();
    }
}
