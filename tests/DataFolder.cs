namespace Grimsquad.Tests;

/// <summary>A data folder for one test, deleted at its end.</summary>
public sealed class DataFolder : IDisposable
{
    public string path { get; } = Directory.CreateTempSubdirectory("grimsquad-test-").FullName;

    /// <param name="isForOthers">Leaves this process's own folder in use, because another process gets the new one.</param>
    public DataFolder(bool isForOthers = false)
    {
        if (isForOthers)
            return;
        Folders.Use(path);
        Preferences.Reload();
    }

    public string File(string name) => Path.Combine(path, name);

    public void Dispose() => Directory.Delete(path, recursive: true);
}
