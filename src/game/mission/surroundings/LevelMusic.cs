using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>The music of a mission. It makes way while the mission doesn't run. It stands beside the <see cref="LevelController"/>.</summary>
public sealed class LevelMusic : Component
{
    /// <summary>Silence to full volume takes half a second.</summary>
    private const float FadeSpeed = 2;

    public AudioClip? inGameMusic, inGameCustomMusic, combatMusic;

    /// <summary>For every second generated mission, if a setting wants them to take turns.</summary>
    public AudioClip? otherMusic;

    private AudioSource? _levelMusic;
    private LevelController _controller = null!;

    protected override void Start()
    {
        _controller = Get<LevelController>()!;
        if (Choose() is not { } music)
            return;
        _levelMusic = sceneObject.Add<AudioSource>(source =>
            (source.group, source.clip, source.loop, source.startAt) = (Groups.Music, music, true, (float)Chance.Sparkle.Range(0, music.parts) / music.parts));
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

    /// <summary>Live events sound like a fight, hand-made maps like places once held. By a setting, generated missions in a row don't sound the same.</summary>
    private AudioClip? Choose() => GameData.Instance switch
    {
        null => inGameMusic,
        var game when game.MissionKind.isAllFight => combatMusic,
        var game when game.getSessionLevelFilePath().Length > 2 => inGameCustomMusic,
        var game when game.getSessionLevel() % 2 == 1 => otherMusic,
        _ => inGameMusic,
    };
}
