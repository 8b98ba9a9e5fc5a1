using System.Text;

namespace Grimsquad.Platform;

/// <summary>Writes files whole: whenever the program is killed, the file holds its old content or its new one.</summary>
public static class SafeFile
{
    public static void Write(string path, string text, bool forOwnerOnly = false) => Write(path, Encoding.UTF8.GetBytes(text), forOwnerOnly);

    public static void Write(string path, ReadOnlySpan<byte> content, bool forOwnerOnly = false)
    {
        string fresh = path + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (forOwnerOnly && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new FileStream(fresh, options))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        File.Move(fresh, path, overwrite: true);
    }

    /// <summary>Puts a file aside under a name of its own, so that nothing is lost when a new one takes its place.</summary>
    public static string SetAside(string path)
    {
        for (int number = 1; ; number++)
        {
            string aside = Path.Combine(Path.GetDirectoryName(path)!, $"{Path.GetFileNameWithoutExtension(path)}.broken-{number}{Path.GetExtension(path)}");
            if (File.Exists(aside))
                continue;
            File.Move(path, aside);
            return aside;
        }
    }
}
