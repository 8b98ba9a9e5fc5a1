namespace Grimsquad.Platform;

/// <summary>Something that sounds: its clip, and any number of others over it.</summary>
public sealed class AudioSource : Component
{
    /// <summary>For placed sounds: loudest up to 7.5 metres, silent from 40.</summary>
    public static readonly Curve NearbyRollOff = new((7.5f, 1), (40, 0));

    /// <summary>For placed sounds: all around at the listener, and the farther away, the more from one side.</summary>
    public static readonly Curve NearbyBlend = new((0, 0), (10, 0.8f), (20, 0.9f), (40, 1), (80, 1));

    public AudioClip? clip;
    public float volume = 1;
    public float pitch = 1;
    public bool mute;
    public bool loop;
    public AudioGroup? group;

    /// <summary>Heard from where it is, not just everywhere.</summary>
    public bool isSpatial;

    /// <summary>How loud it is, by the listener's distance.</summary>
    public Curve rollOff = NearbyRollOff;

    /// <summary>How much its direction counts, by the listener's distance.</summary>
    public Curve spatialBlend = NearbyBlend;

    private Playback _playback;

    public bool isPlaying => _playback.isPlaying;

    /// <summary>Plays its clip from the beginning.</summary>
    public void Play()
    {
        Stop();
        if (isActiveAndEnabled && clip != null)
            _playback = Voices.Start(this, clip, isOwn: true);
    }

    /// <summary>Plays a clip over whatever it is playing, with the volume and pitch that the source has now.</summary>
    public void PlayOneShot(AudioClip once)
    {
        if (isActiveAndEnabled)
            Voices.Start(this, once, isOwn: false);
    }

    /// <summary>Ends its clip. What was played over it goes on to its end, also when the source is switched off.</summary>
    public void Stop() => _playback.Stop();

    protected internal override void OnDisable() => Stop();
}
