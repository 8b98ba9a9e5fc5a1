namespace Grimsquad.Tests;

/// <summary>The states of a data folder in the course of a test. A game that is killed finds one of them when it starts again.</summary>
public sealed class SavedStates(DataFolder folder)
{
    private readonly List<Dictionary<string, byte[]>> _states = [];

    public int count => _states.Count;

    /// <summary>Remembers the folder's files if they have changed.</summary>
    public void Note()
    {
        var now = Directory.GetFiles(folder.path).Where(static file => !file.EndsWith("in-use"))
            .ToDictionary(static file => file, File.ReadAllBytes);
        if (count == 0 || now.Any(file => !_states[^1].TryGetValue(file.Key, out var old) || !old.SequenceEqual(file.Value)))
            _states.Add(now);
    }

    /// <summary>Ends the world and puts back one of the states, the oldest being 0.</summary>
    public void GoBackTo(int state)
    {
        World.End();
        foreach (var (file, content) in _states[state])
            File.WriteAllBytes(file, content);
        Preferences.Reload();
    }
}
