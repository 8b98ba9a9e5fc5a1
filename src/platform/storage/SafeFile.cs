using System.Text;

namespace Grimsquad.Platform;

/// <summary>
/// Opens and writes files that must not get lost. Whenever the program is killed, a file holds either its old or its new content.
/// </summary>
public static class SafeFile
{
    /// <summary>
    /// Opens a file for reading. Returns null if there is none. Waits up to two seconds for backup programs and virus scanners, which may
    /// hold the file for a moment.
    /// </summary>
    /// <exception cref="InaccessibleFileException">The file can't be opened. It isn't damaged, so nothing may replace it.</exception>
    public static FileStream? Open(string path)
    {
        for (int patience = 20; ; patience--)
        {
            try
            {
                return File.OpenRead(path);
            }
            catch (Exception exception) when (exception is FileNotFoundException or DirectoryNotFoundException)
            {
                return null;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                if (patience == 0)
                    throw new InaccessibleFileException(exception);
                Thread.Sleep(100);
            }
        }
    }

    public static void Write(string path, string text, bool forOwnerOnly = false) =>
        Write(path, Encoding.UTF8.GetBytes(text), forOwnerOnly);

    /// <param name="path">The file. Its folder is created if missing; a link is followed.</param>
    /// <param name="keepsPrevious">
    /// Whether the old file stays beside the new one, under the name that <see cref="PreviousOf"/> returns.
    /// </param>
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
            TryTo(() => File.Delete(fresh)); // an incomplete file would only take the last space of a full disk
            throw;
        }
        // Replace keeps the old file under a second name. Some disks don't support that; there only the new file remains.
        if (!keepsPrevious || !File.Exists(path) || !TryTo(() => File.Replace(fresh, path, PreviousOf(path))))
            File.Move(fresh, path, overwrite: true);
    }

    public static string PreviousOf(string path) => WithMark(Resolve(path), "previous");

    /// <summary>
    /// Renames a file to an unused name, so that a new one doesn't overwrite it. Returns that name, or the old one if renaming failed.
    /// </summary>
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

/// <summary>A saved file exists, but another program holds it, or the user has no right to read it.</summary>
public sealed class InaccessibleFileException(Exception cause)
    : IOException($"Saved data can't be opened, and stays as it is: {cause.Message}", cause); // the cause names the file
