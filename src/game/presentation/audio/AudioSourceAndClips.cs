namespace Grimsquad.Presentation;

/// <summary>A source with several clips. It plays a random one each time, with a random volume and pitch.</summary>
public sealed class AudioSourceAndClips
{
    public AudioSource? AudioSourceRef;
    public AudioClip[] AudioClipsRef = [];
    public float MinVolumeRange = 1, MaxVolumeRange = 1;
    public float MinPitchRange = 1, MaxPitchRange = 1;

    /// <summary>Whether there are clips and a source.</summary>
    public bool isReady => AudioClipsRef.Length > 0 && AudioSourceRef.IsAlive();

    /// <summary>
    /// A random number below the count, but not the last one again. Callers may share <paramref name="last"/>, so
    /// that they don't repeat each other.
    /// </summary>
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

    /// <summary>Plays a random clip on top of what the source is playing.</summary>
    public void PlaySound(ref int last)
    {
        if (isReady)
            PlaySound(RandomizeNextSound(AudioClipsRef.Length, ref last));
    }

    /// <summary>Plays a chosen clip on top of what the source is playing.</summary>
    public void PlaySound(int chosen)
    {
        if (!isReady)
            return;
        Vary();
        AudioSourceRef!.PlayOneShot(AudioClipsRef[chosen]);
    }

    /// <summary>Loops a random clip until the source is stopped.</summary>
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
