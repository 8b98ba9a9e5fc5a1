namespace Grimsquad.Presentation;

/// <summary>The list of played sounds, which helps to find unused ones in the table.</summary>
public sealed partial class AudioManager
{
    /// <summary>Whether played sounds are added to the list in the data folder. It grows over all runs.</summary>
    public bool SoundLogging { get; private set; }
    public List<string> UsedSoundIds { get; private set; } = [];

    private static string usedSoundsFile => Path.Combine(Folders.data, "SoundsUsed.dat");

    /// <summary>Starts or stops the list. It continues that of an earlier run.</summary>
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
