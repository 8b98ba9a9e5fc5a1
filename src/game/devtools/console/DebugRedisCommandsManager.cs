/*
 * Keeps a list of command lines as one preference string, which is split again only when it
 * differs from the string read last.
 */
namespace Grimsquad.Devtools;

/// <summary>Command lines saved in the preferences.</summary>
internal static class DebugRedisCommandsManager
{
    private const string DEBUG_COMMANDS_LIST_ID = "ZOMBIE_DEBUG_COMMANDS";

    /// <summary>
    /// The string that _lines was split from. Null at first, so the first call always splits.
    /// </summary>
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
        // The call above has just updated _lines, so a shorter array means that the line was
        // there.
        bool isKnown = left.Length < _lines.Length;
        if (isKnown)
            Write(left);
        return isKnown;
    }

    /// <summary>All saved lines, sorted. Cheap enough to call in each frame.</summary>
    public static string[] GetAllRedisConsoleCommands()
    {
        string kept = Preferences.GetString(DEBUG_COMMANDS_LIST_ID);
        if (kept != _read)
            (_read, _lines) = (kept, kept.Split('\n', StringSplitOptions.RemoveEmptyEntries));
        // This is the cached array itself, so callers must not change it.
        return _lines;
    }

    private static void Write(string[] lines)
    {
        // A line break separates the entries, so an entry must not contain one.
        Preferences.SetString(DEBUG_COMMANDS_LIST_ID, string.Join('\n', lines.Order(StringComparer.Ordinal)));
        Preferences.Save();
    }
}
