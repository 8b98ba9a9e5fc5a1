using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Content.Sounds;
using Grimsquad.Missions;

namespace Grimsquad.Trials;

/// <summary>Brings a playable squad leader into a scene without a mission, as soon as the profile is loaded.</summary>
public sealed class TrialPlayer : Component
{
    private CharacterIds? _who;
    private Vector3 _place;
    private float _heading;
    private bool _lands, _hasEntered;

    /// <summary>
    /// Adds the player, with camera, display and whatever else he needs and the scene lacks. During a scene's construction he enters when
    /// it wakes. He then is <see cref="LevelController.player"/>.
    /// </summary>
    /// <param name="who">The character; null for the one that the profile has selected.</param>
    /// <param name="lands">Whether he lands by parachute; he can't shoot during the first three seconds.</param>
    public static void Enter(Vector3 position, CharacterIds? who = null, float heading = 45, bool lands = false) =>
        _ = new SceneObject("Entrance", entrance => entrance.Add<TrialPlayer>(added =>
            (added._who, added._place, added._heading, added._lands) = (who, position, heading, lands)));

    protected override void Awake()
    {
        Recruit.ProvideProfile();
        if (LevelInfo.Instance == null)
            _ = new SceneObject("LevelInfo", info => info.Add<LevelInfo>());
        if (LevelController.Instance == null)
            _ = new SceneObject("LevelController", level =>
            {
                level.Add<LevelController>();
                level.Add<LevelMusic>(Music.Provide);
            });
        LetIn();
    }

    protected override void Update() => LetIn();

    private void LetIn()
    {
        if (_hasEntered || GameData.FindLoaded() is not { } game)
            return;
        _hasEntered = true;
        if (_who is { } selected)
            game.EditPlayer().selectedCharacterId = selected;
        var level = LevelController.Instance!;
        var player = SquadLeader.Create(level, _heading);
        player.transform.position = _place;
        SquadLeader.Film(player, _lands ? 0.8f : 0);
        if (_lands)
            SquadLeader.Land(player);
        SquadLeader.Wake(level);
        level.StartPlay();
        SceneObject.Destroy(sceneObject);
    }
}
