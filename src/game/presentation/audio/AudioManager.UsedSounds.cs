namespace Grimsquad.Presentation;

/// <summary>For whoever tidies up the table: which of its sounds were ever played.</summary>
public sealed partial class AudioManager
{
    /// <summary>Keeps a list of the sounds played, over all runs, in the data folder.</summary>
    public bool SoundLogging;

    public List<string> UsedSoundIds = [];

    private static string usedSoundsFile => Path.Combine(Folders.data, "SoundsUsed.dat");

    /// <summary>Begins or ends the list. It goes on where an earlier run left it.</summary>
    public void LogSounds(bool isOn)
    {
        SoundLogging = isOn;
        ReadUsedSounds();
    }

    private void ReadUsedSounds()
    {
        if (SoundLogging && File.Exists(usedSoundsFile))
            UsedSoundIds = [.. File.ReadAllLines(usedSoundsFile)];
    }

    private void Record(SoundIds id)
    {
        if (!SoundLogging || UsedSoundIds.Contains(id.ToString()))
            return;
        UsedSoundIds.Add(id.ToString());
        string list = string.Concat(UsedSoundIds.Select(name => name + "\n"));
        File.WriteAllText(usedSoundsFile, list);
        File.WriteAllText(Path.Combine(Folders.data, "SoundsUsedList.txt"), list);
    }
}
