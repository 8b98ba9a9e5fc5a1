namespace Grimsquad.Presentation;

/// <summary>Plays a random sound when it is enabled, and optionally more after random pauses.</summary>
public sealed class PlayRandomSoundOnEnable : Component
{
    public AudioSourceAndClips AudioSourceAndClipsToPlayOnEnable = new();

    /// <summary>Starts only when it is created, not each time it is enabled.</summary>
    [ExternalOnly] public bool AwakeOnly;

    /// <summary>Seconds before the next sound.</summary>
    public float StartDelay;
    public bool Loop;

    /// <summary>Bounds of the pause between two sounds, in seconds.</summary>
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
