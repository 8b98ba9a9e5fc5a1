namespace Grimsquad.Platform;

/// <summary>
/// Content that the game loads by path, such as "Effects/Particles/Sparks": either made by code or a file of the assets folder. Paths
/// ignore case on every system; the file extension is optional.
/// </summary>
public static class Resources
{
    private static readonly Dictionary<string, Lazy<object>> Made = new(StringComparer.OrdinalIgnoreCase);
    private static Dictionary<string, string>? _files;

    /// <summary>Registers content under a path. It is created on first use and shared from then on.</summary>
    public static void Add(string path, Func<object> make) => Made[path] = new Lazy<object>(make);

    /// <summary>Returns the content of a path, or null if it is missing or of another type. Files load as string or byte[].</summary>
    public static T? Load<T>(string path) where T : class
    {
        if (Made.TryGetValue(path, out var made))
            return made.Value as T;
        if (!Files().TryGetValue(path, out var file))
            return null;
        return typeof(T) == typeof(string) ? (T)(object)File.ReadAllText(file)
            : typeof(T) == typeof(byte[]) ? (T)(object)File.ReadAllBytes(file)
            : null;
    }

    private static Dictionary<string, string> Files()
    {
        if (_files != null)
            return _files;
        var files = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        string root = Path.Combine(AppContext.BaseDirectory, "assets");
        if (!Directory.Exists(root))
            return _files = files;
        foreach (string file in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string path = Path.GetRelativePath(root, file).Replace('\\', '/');
            files[path] = file;
            files.TryAdd(Path.ChangeExtension(path, null), file);
        }
        return _files = files; // assigned only when complete, since other threads may read it meanwhile
    }
}
