namespace Grimsquad.Tests;

/// <summary>A data folder of the test's own, gone when the test is over.</summary>
public sealed class DataFolder : IDisposable
{
    public string path { get; } = Directory.CreateTempSubdirectory("grimsquad-test-").FullName;

    /// <param name="isForOthers">Another process will use it, and this one keeps its own.</param>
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
