namespace Grimsquad.Presentation;

/// <summary>Plays one of its sounds when it appears, and goes on now and then.</summary>
public sealed class PlayRandomSoundOnEnable : Component
{
    public AudioSourceAndClips AudioSourceAndClipsToPlayOnEnable = new();

    /// <summary>Begins when it appears for the first time, and not again.</summary>
    public bool AwakeOnly;

    /// <summary>Before the first sound, and then before the next.</summary>
    public float StartDelay;
    public bool Loop;

    /// <summary>Seconds between two sounds.</summary>
    public float LoopDelayMin, LoopDelayMax;

    private int _lastSoundId;

    public void PlaySound() => StartRoutine(Play());

    protected override void Awake()
    {
        if (AwakeOnly)
            PlaySound();
    }

    protected override void OnEnable()
    {
        if (!AwakeOnly)
            PlaySound();
    }

    private IEnumerator<Wait?> Play()
    {
        while (true)
        {
            yield return Wait.Seconds(StartDelay);
            AudioSourceAndClipsToPlayOnEnable.PlaySound(ref _lastSoundId);
            if (!Loop)
                yield break;
            StartDelay = Chance.Sparkle.Range(LoopDelayMin, LoopDelayMax);
        }
    }
}
