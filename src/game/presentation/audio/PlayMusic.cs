/*
 * Builds a looping music source on a new scene object, either in Start or at each enabling, and
 * hands it to the audio manager, which mutes it by the player's setting and starts it. A delay
 * postpones the hand-over, not the creation of the source. Disabling can fade the volume to 0, but
 * doesn't stop the source.
 */
namespace Grimsquad.Presentation;

/// <summary>Plays music in a scene, optionally after a delay.</summary>
public sealed class PlayMusic : Component
{
    private const float InSeconds = 1, OutSeconds = 0.5f;

    public AudioClip? music;

    /// <summary>In real seconds.</summary>
    public float delay;

    public bool fadeIn;
    [ExternalOnly] public bool fadeOutOnDisable;

    /// <summary>Starts each time it is enabled, not only once.</summary>
    [ExternalOnly] public bool playOnEnableInsteadOfStart;

    private AudioSource? _source;

    protected override void OnEnable()
    {
        if (playOnEnableInsteadOfStart)
            Play();
    }

    protected override void Start()
    {
        if (!playOnEnableInsteadOfStart)
            Play();
    }

    protected override void OnDisable()
    {
        if (fadeOutOnDisable && _source.IsAlive())
            Fade(_source, 0, OutSeconds);
    }

    private void Play()
    {
        if (music == null)
            return;
        var source = _source =
            new SceneObject("Music").Add<AudioSource>(source =>
            {
                source.group = SoundGroups.Music;
                source.clip = music;
                source.loop = true;
            });
        if (delay <= 0)
            Begin(source);
        else
            source.CallLater(delay, () => Begin(source), inRealTime: true);
    }

    private void Begin(AudioSource source)
    {
        if (fadeIn)
        {
            // Silence has to come before Fade, which takes its starting level from the source; the
            // volume then climbs from 0 to 1.
            source.volume = 0;
            Fade(source, 1, InSeconds);
        }
        AudioManager.Instance?.playMusic(source);
    }

    /// <summary>
    /// Starting at the source's own volume lets a fade-out begin below 1.
    /// </summary>
    private static void Fade(AudioSource source, float to, float seconds) =>
        Tween.From(() => source.volume, to, seconds, now => source.volume = now, float.Lerp).SetTarget(source);
}
