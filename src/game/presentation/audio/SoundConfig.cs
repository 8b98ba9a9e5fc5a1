namespace Grimsquad.Presentation;

/// <summary>The table of all sounds that are played by name. Each has a few sources of its own, made once for the whole run; a table that comes later is left alone.</summary>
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

/// <summary>A sound of the table. Its pool size says how often it can sound at once; then the oldest gives way.</summary>
public sealed class SoundSpecs : IListItem<SoundIds>
{
    public AudioClip[] sounds = [];
    public AudioSource[] sources = [];
    public AudioGroup? audioMixerGroup;
    public float Pitch = 1;

    /// <summary>The pitch is multiplied by a number from this range, another each time.</summary>
    public float PitchShiftRangeFrom = 1, PitchShiftRangeTo = 1;

    private int _currentIndex;

    /// <summary>The source that was handed out last.</summary>
    public AudioSource currentSource => sources[_currentIndex];

    public AudioClip pickClip() => sounds[Chance.Sparkle.Range(0, sounds.Length)];

    /// <summary>Hands out the next source in turn, ready to play a clip. It may still be playing.</summary>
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
