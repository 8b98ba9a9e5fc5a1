namespace Grimsquad.Platform;

/// <summary>Plays its own clip, and any number of other clips over it.</summary>
public sealed class AudioSource : Component
{
    /// <summary>The usual volume by distance: full up to 7.5 metres, silent from 40.</summary>
    public static readonly Curve NearbyRollOff = new((7.5f, 1), (40, 0));

    /// <summary>The usual <see cref="spatialBlend"/>: near sounds surround the listener, far ones come from their side.</summary>
    public static readonly Curve NearbyBlend = new((0, 0), (10, 0.8f), (20, 0.9f), (40, 1), (80, 1));

    public AudioClip? clip;
    public float volume = 1;
    public float pitch = 1;
    public bool mute;
    public bool loop;

    /// <summary>Where its clip begins when it is played, as a share of the clip's length. A loop repeats the whole clip.</summary>
    public float startAt;

    public AudioGroup? group;

    /// <summary>Whether distance and direction to the listener have an effect.</summary>
    public bool isSpatial;

    /// <summary>Volume by the listener's distance in metres.</summary>
    public Curve rollOff = NearbyRollOff;

    /// <summary>How much the direction matters, from 0 to 1, by the listener's distance in metres.</summary>
    public Curve spatialBlend = NearbyBlend;

    private Playback _playback;

    public bool isPlaying => _playback.isPlaying;

    /// <summary>Plays its clip anew.</summary>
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

    /// <summary>Ends its clip. Clips that were played over it continue to their end, even if the source is disabled.</summary>
    public void Stop() => _playback.Stop();

    protected internal override void OnDisable() => Stop();
}
