using System.Text;

namespace Grimsquad.Platform;

/// <summary>Writes files whole: whenever the program is killed, the file holds its old content or its new one.</summary>
public static class SafeFile
{
    public static void Write(string path, string text, bool forOwnerOnly = false) => Write(path, Encoding.UTF8.GetBytes(text), forOwnerOnly);

    /// <param name="path">Made with its folder if it is missing. Where a link stands, what it leads to is written.</param>
    /// <param name="keepsPrevious">What was there before stays beside it, under the name that <see cref="PreviousOf"/> gives.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool forOwnerOnly = false, bool keepsPrevious = false)
    {
        path = Resolve(path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string fresh = path + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (forOwnerOnly && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using var stream = new FileStream(fresh, options);
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        catch (IOException)
        {
            TryTo(() => File.Delete(fresh)); // half of it would only take the last room on a full disk
            throw;
        }
        // The old content gets a second name before the first goes to the new one. Some disks can't do that, and keep the new one alone.
        if (!keepsPrevious || !File.Exists(path) || !TryTo(() => File.Replace(fresh, path, PreviousOf(path))))
            File.Move(fresh, path, overwrite: true);
    }

    public static string PreviousOf(string path) => WithMark(Resolve(path), "previous");

    /// <summary>Puts a file aside under a name of its own, so that nothing is lost when a new one takes its place. Gives that name, or the old one where nothing can be moved.</summary>
    public static string SetAside(string path)
    {
        for (int number = 1; ; number++)
        {
            string aside = WithMark(path, $"broken-{number}");
            if (!File.Exists(aside))
                return TryTo(() => File.Move(path, aside)) ? aside : path;
        }
    }

    private static string WithMark(string path, string mark) =>
        Path.Combine(Path.GetDirectoryName(path)!, $"{Path.GetFileNameWithoutExtension(path)}.{mark}{Path.GetExtension(path)}");

    private static string Resolve(string path) =>
        new FileInfo(path).LinkTarget == null ? path : File.ResolveLinkTarget(path, returnFinalTarget: true)!.FullName;

    private static bool TryTo(Action act)
    {
        try
        {
            act();
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
