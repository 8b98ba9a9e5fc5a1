namespace Grimsquad.Platform;

/// <summary>The program's folders on this system. A folder is created when the first file is written into it.</summary>
public static class Folders
{
    private static string? _data, _cache;

    /// <summary>The folder for files that must last: profile and settings.</summary>
    public static string data => _data ?? throw new InvalidOperationException("Folders.Use comes first.");

    /// <summary>The folder for files that can be created or downloaded again.</summary>
    public static string cache => _cache ?? throw new InvalidOperationException("Folders.Use comes first.");

    /// <summary>Uses the system's usual folders for a program of this name.</summary>
    public static void UseDefaults(string program)
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify);
        string cacheHome = OperatingSystem.IsWindows() ? home
            : OperatingSystem.IsMacOS() ? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile),
                "Library", "Caches")
            : Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } set ? set
            : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache");
        Use(Path.Combine(home, program),
            OperatingSystem.IsWindows() ? Path.Combine(home, program, "Cache") : Path.Combine(cacheHome, program));
    }

    /// <summary>Uses one folder for everything, with the cache inside.</summary>
    public static void Use(string folder) => Use(folder, Path.Combine(folder, "cache"));

    private static void Use(string data, string cache) => (_data, _cache) = (Path.GetFullPath(data), Path.GetFullPath(cache));
}
