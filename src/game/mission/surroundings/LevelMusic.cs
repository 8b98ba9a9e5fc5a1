using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>The music of a mission. It fades out while the mission is paused. Belongs beside the <see cref="LevelController"/>.</summary>
public sealed class LevelMusic : Component
{
    /// <summary>Change of the volume per second.</summary>
    private const float FadeSpeed = 2;

    public AudioClip? inGameMusic, inGameCustomMusic, combatMusic;

    /// <summary>For every second generated mission.</summary>
    public AudioClip? otherMusic;

    private AudioSource? _levelMusic;
    private LevelController _controller = null!;

    protected override void Start()
    {
        _controller = Get<LevelController>()!;
        if (Choose() is not { } music)
            return;
        _levelMusic = sceneObject.Add<AudioSource>(source =>
            (source.group, source.clip, source.loop, source.startAt) =
                (SoundGroups.Music, music, true, (float)Chance.Sparkle.Range(0, music.parts) / music.parts));
        AudioManager.Instance?.playMusic(_levelMusic);
    }

    protected override void Update()
    {
        if (_levelMusic == null)
            return;
        // Game time stands while the mission is paused.
        float change = _controller.gameRunning ? Time.delta : -Time.realDelta;
        _levelMusic.volume = Math.Clamp(_levelMusic.volume + change * FadeSpeed, 0, 1);
    }

    /// <summary>
    /// Live events have the music of a fight, and hand-made maps their own. Generated missions take turns between two pieces.
    /// </summary>
    private AudioClip? Choose() => _controller.run switch
    {
        null => inGameMusic,
        { kind.isAllFight: true } => combatMusic,
        { levelFilePath.Length: > 2 } => inGameCustomMusic,
        var run when run.number % 2 == 0 => otherMusic,
        _ => inGameMusic,
    };
}
