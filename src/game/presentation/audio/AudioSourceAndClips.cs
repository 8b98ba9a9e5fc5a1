namespace Grimsquad.Presentation;

/// <summary>A sound that an object makes itself: each time another of its clips, a bit louder or softer, higher or lower.</summary>
public sealed class AudioSourceAndClips
{
    public AudioSource? AudioSourceRef;
    public AudioClip[] AudioClipsRef = [];
    public float MinVolumeRange = 1, MaxVolumeRange = 1;
    public float MinPitchRange = 1, MaxPitchRange = 1;

    /// <summary>There is something to play, and a source for it.</summary>
    public bool isReady => AudioClipsRef.Length > 0 && AudioSourceRef.IsAlive();

    /// <summary>Any of so many, but not the last one again. Whoever shares <paramref name="last"/> never repeats each other.</summary>
    public static int RandomizeNextSound(int count, ref int last)
    {
        int next = 0;
        if (count > 1)
        {
            do
                next = Chance.Sparkle.Range(0, count);
            while (next == last);
        }
        return last = next;
    }

    /// <summary>Plays a clip over whatever its source is playing.</summary>
    public void PlaySound(ref int last)
    {
        if (isReady)
            PlaySound(RandomizeNextSound(AudioClipsRef.Length, ref last));
    }

    /// <summary>The same with a clip that was chosen before.</summary>
    public void PlaySound(int chosen)
    {
        if (!isReady)
            return;
        Vary();
        AudioSourceRef!.PlayOneShot(AudioClipsRef[chosen]);
    }

    /// <summary>Plays a clip again and again, until the source is stopped.</summary>
    public void PlaySoundLoop(ref int last)
    {
        if (!isReady)
            return;
        Vary();
        AudioSourceRef!.clip = AudioClipsRef[RandomizeNextSound(AudioClipsRef.Length, ref last)];
        AudioSourceRef.loop = true;
        AudioSourceRef.Play();
    }

    private void Vary()
    {
        AudioSourceRef!.volume = Chance.Sparkle.Range(MinVolumeRange, MaxVolumeRange);
        AudioSourceRef.pitch = Chance.Sparkle.Range(MinPitchRange, MaxPitchRange);
    }
}
