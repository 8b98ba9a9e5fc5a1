namespace Grimsquad.Presentation;

/// <summary>
/// The table of all sounds that are played by id. Each has its own sources, created once for the whole run; later tables are ignored.
/// </summary>
public sealed class SoundConfig : ListConfig<SoundSpecs, SoundIds>
{
    protected override void Awake()
    {
        if (exists)
            return;
        base.Awake();
        foreach (var record in specs)
            record.MakeSources(sceneObject);
    }
}

/// <summary>The record of a sound. Its pool size limits how many play at the same time; a new one replaces the oldest.</summary>
public sealed class SoundSpecs : IListItem<SoundIds>
{
    public AudioClip[] sounds = [];
    public AudioSource[] sources = [];
    public AudioGroup? audioMixerGroup;
    [SetOutside] public float Pitch = 1;

    /// <summary>Bounds of a random factor on the pitch.</summary>
    public float PitchShiftRangeFrom = 1, PitchShiftRangeTo = 1;

    private int _currentIndex;

    /// <summary>The source that was used last.</summary>
    public AudioSource currentSource => sources[_currentIndex];

    public AudioClip pickClip() => sounds[Chance.Sparkle.Range(0, sounds.Length)];

    /// <summary>The next source in turn, with the clip. It may still be playing.</summary>
    public AudioSource getSource(AudioClip clip)
    {
        _currentIndex = (_currentIndex + 1) % sources.Length;
        currentSource.clip = clip;
        return currentSource;
    }

    public void MakeSources(SceneObject parent)
    {
        foreach (var clip in sounds)
            ClipMaker.Ask(clip);
        sources = new AudioSource[poolSize];
        for (int i = 0; i < poolSize; i++)
            sources[i] = parent.AddChild(name).Add<AudioSource>(source => source.group = audioMixerGroup);
    }
}
