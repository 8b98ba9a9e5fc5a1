/*
 * Plays an opening sound and starts a random loop in the same call, then lays optional volume
 * fades over the loop. Enabling triggers this when AutoEnable is set, and ManualEnable works only
 * when it is not. The fades are tied to this component, so disabling ends them together with the
 * loop.
 */
namespace Grimsquad.Presentation;

/// <summary>Plays one sound, and loops another until it is disabled. The loop can fade in and out.</summary>
public sealed class InitAndLoopAudioHandler : Component
{
    /// <summary>Starts when it is enabled. Otherwise <see cref="ManualEnable"/> starts it.</summary>
    public bool AutoEnable = true;

    public AudioSourceAndClips InitAudioSourceAndClips = new(), LoopAudioSourceAndClips = new();
    public bool LoopFadeIn, LoopFadeOut;
    public float LoopFadeInTime = 1, LoopFadeOutDelay, LoopFadeOutTime = 1;

    /// <summary>
    /// Shared by all instances, so that objects starting one after another don't pick the same
    /// index twice in a row; -1 matches no clip.
    /// </summary>
    private static int LastInitSoundClipIndex = -1, LastLoopSoundClipIndex = -1;

    public void ManualEnable()
    {
        if (!AutoEnable)
            Begin();
    }

    protected override void OnEnable()
    {
        if (AutoEnable)
            Begin();
    }

    protected override void OnDisable()
    {
        Tweens.Kill(this);
        LoopAudioSourceAndClips.AudioSourceRef?.Stop();
    }

    private void Begin()
    {
        InitAudioSourceAndClips.PlaySound(ref LastInitSoundClipIndex);
        LoopAudioSourceAndClips.PlaySoundLoop(ref LastLoopSoundClipIndex);
        // Without clips or a live source PlaySoundLoop starts nothing, and there may be no loop to
        // fade.
        if (LoopAudioSourceAndClips.AudioSourceRef is not { isPlaying: true } loop)
            return;
        if (LoopFadeIn)
            FadeIn(loop);
        if (LoopFadeOut)
            FadeOut(loop);
    }

    private void FadeIn(AudioSource loop)
    {
        // PlaySoundLoop has just drawn this random volume; it is kept as the target before silence
        // overwrites it.
        float volume = loop.volume;
        loop.volume = 0;
        Tween.Float(0, volume, LoopFadeInTime, now => loop.volume = now).SetTarget(this);
    }

    private void FadeOut(AudioSource loop) =>
        Tween.From(() => loop.volume, 0, LoopFadeOutTime, now => loop.volume = now, float.Lerp).SetDelay(LoopFadeOutDelay).SetTarget(this);
}
