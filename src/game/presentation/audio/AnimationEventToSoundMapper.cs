namespace Grimsquad.Presentation;

/// <summary>Plays sounds when an animation calls "SoundAnimationEvent". All entries with the name are played.</summary>
public sealed class AnimationEventToSoundMapper : Component
{
    public AnimationEventToSoundMappingElement[] SoundEvents = [];

    public void SoundAnimationEvent(string name)
    {
        foreach (var entry in SoundEvents)
        {
            if (entry.Mute || entry.AnimationEventName == "" || entry.AnimationEventName != name)
                continue;
            if (entry.AudioSourceToPlay == null)
                AudioManager.Instance?.playSound(entry.SoundIdToPlay);
            else if (entry.StopInsteadOfPlaying)
                entry.AudioSourceToPlay.Stop();
            else
                entry.AudioSourceToPlay.Play();
        }
    }
}

/// <summary>The sound of an event: a source of its own, or a sound of the table.</summary>
public sealed record AnimationEventToSoundMappingElement(string AnimationEventName, SoundIds SoundIdToPlay = SoundIds.SOUND_NONE,
    AudioSource? AudioSourceToPlay = null)
{
    public bool Mute { get; init; }
    public bool StopInsteadOfPlaying { get; init; }
}
