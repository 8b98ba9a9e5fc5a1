using Grimsquad.Core;
using Grimsquad.Services;
using Grimsquad.State;

namespace Grimsquad.Desktop;

/// <summary>Chooses the folder with the player's data and locks it.</summary>
internal static class DataFolder
{
    public const string TrialsFolder = "trials";

    /// <summary>The preference that marks a profile as made up for a trial.</summary>
    private const string MadeUpKey = "MadeByTrial";

    /// <summary>The systems' error codes for a file that another program has locked.</summary>
    private const int WindowsSharing = 32, LinuxLocked = 11, MacLocked = 35;

    /// <returns>The lock, or null if nothing can be written to the folder.</returns>
    public static IDisposable? Open(Options options)
    {
        if (options.data != null)
            Folders.Use(options.data);
        else
            Folders.UseDefaults(Play.ProgramName);
        return Claim();
    }

    /// <summary>Moves trials to a folder of their own, and checks that the player's files can be opened.</summary>
    /// <exception cref="InaccessibleFileException">One of them can't be opened. The game would begin anew without it.</exception>
    public static void Prepare(Options options)
    {
        KeepTrialsApart(options);
        Preferences.Load();
        SafeFile.Open(Installation.path)?.Dispose();
    }

    /// <summary>Moves trials to a folder of their own, unless the chosen folder only has made-up profiles.</summary>
    private static void KeepTrialsApart(Options options)
    {
        if (options.isTrial)
        {
            if (options.data == null || Preferences.GetString(LocalSave.Key) != "" && !Preferences.Has(MadeUpKey))
                MoveToTrials();
            Preferences.SetInt(MadeUpKey, 1);
        }
        else if (options.isPlayed)
            Preferences.Delete(MadeUpKey); // from now on it is a real profile
    }

    private static void MoveToTrials()
    {
        Folders.Use(Path.Combine(Folders.data, TrialsFolder));
        Directory.CreateDirectory(Folders.data);
    }

    /// <summary>
    /// Locks the data folder, as two games would overwrite each other's progress. The system releases the lock even if the program is
    /// killed.
    /// </summary>
    private static FileStream? Claim(int patience = 20)
    {
        string file = Path.Combine(Folders.data, "in-use");
        if (File.Exists(Folders.data))
            throw new UsageException($"{Folders.data} is a file; --data takes a folder.");
        try
        {
            Directory.CreateDirectory(Folders.data);
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException problem) when ((problem.HResult & 0xFFFF) is WindowsSharing or LinuxLocked or MacLocked)
        {
            // A game that was just killed may take a moment to release the lock.
            if (patience > 0)
            {
                Thread.Sleep(100);
                return Claim(patience - 1);
            }
            throw new UsageException($"Another game is running with the data in {Folders.data}; --data takes another folder.");
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            // The game can be played without saving, and tells the player so.
            Log.Warning($"Nothing can be written to {Folders.data}: {problem.Message}");
            return null;
        }
    }
}
