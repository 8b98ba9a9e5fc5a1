using System.Runtime.InteropServices;

namespace Grimsquad.Desktop;

/// <summary>Finds the language of the system's interface, which may differ from that of its dates.</summary>
internal static partial class SystemLanguage
{
    private const uint ByName = 8;

    /// <summary>Returns a language such as "de" or "zh-TW", or English if the system names none.</summary>
    public static string Get()
    {
        string name = OperatingSystem.IsWindows() ? AskWindows()
            : new[] { "LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable)
                .FirstOrDefault(static value => value is { Length: > 0 })
                ?? (OperatingSystem.IsMacOS() ? AskMac() : "");
        string language = name.Split(':', '.', '@')[0].Replace('_', '-');
        return language.Length < 2 ? "en" : language;
    }

    /// <summary>Returns the first of the player's preferred languages.</summary>
    private static string AskWindows()
    {
        uint length = 0;
        if (!GetUserPreferredUILanguages(ByName, out _, null, ref length))
            return "";
        var names = new char[length];
        return GetUserPreferredUILanguages(ByName, out _, names, ref length) ? new string(names).Split('\0')[0] : "";
    }

    /// <summary>The same for macOS, where the environment only names the language of programs started from a terminal.</summary>
    private static string AskMac()
    {
        nint languages = CFLocaleCopyPreferredLanguages();
        string first = CFArrayGetCount(languages) > 0 ? MacText.Read(CFArrayGetValueAtIndex(languages, 0)) : "";
        CFRelease(languages);
        return first;
    }

    [LibraryImport("kernel32", StringMarshalling = StringMarshalling.Utf16)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool GetUserPreferredUILanguages(uint kind, out uint count, [Out] char[]? names, ref uint length);

    [LibraryImport(MacText.Library)]
    private static partial nint CFLocaleCopyPreferredLanguages();

    [LibraryImport(MacText.Library)]
    private static partial nint CFArrayGetCount(nint array);

    [LibraryImport(MacText.Library)]
    private static partial nint CFArrayGetValueAtIndex(nint array, nint index);

    [LibraryImport(MacText.Library)]
    private static partial void CFRelease(nint value);
}
