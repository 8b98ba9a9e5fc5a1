/*
 * Gets a locale name from Windows or, elsewhere, from the first variable that isn't empty, and
 * cuts it down to a language tag.
 */
using System.Runtime.InteropServices;

namespace Grimsquad.Desktop;

/// <summary>Asks the system for the player's language.</summary>
internal static partial class SystemLanguage
{
    private const int LongestName = 85;

    /// <summary>Such as "de" or "zh-TW"; English where nothing is said.</summary>
    public static string Get()
    {
        string name = OperatingSystem.IsWindows() ? AskWindows()
            : new[] { "LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable).FirstOrDefault(static value => value is { Length: > 0 }) ?? "";
        // A list such as "de:en" gives "de", and "pt_BR.UTF-8" gives "pt-BR".
        string language = name.Split(':', '.', '@')[0].Replace('_', '-');
        // Catches the empty text and the one-letter locale "C".
        return language.Length < 2 ? "en" : language;
    }

    private static string AskWindows()
    {
        var name = new char[LongestName];
        int length = GetUserDefaultLocaleName(name, name.Length);
        // The length counts the closing zero character, which is cut off; 0 means that the call
        // failed.
        return length > 1 ? new string(name, 0, length - 1) : "";
    }

    [LibraryImport("kernel32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int GetUserDefaultLocaleName([Out] char[] name, int length);
}
