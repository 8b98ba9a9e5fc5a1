using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>
/// The more of a mission is done, the more restless the dead: more of them come at once, and walkers hurry. Each time it gets worse
/// they are heard from afar, before they are there.
/// </summary>
public sealed class Unrest : Component
{
    private const float LookPause = 0.5f, Step = 6, MessageSeconds = 4;

    public AudioSource? howl;

    private float _most, _nextLook, _nextHowl = Step;

    protected override void Start()
    {
        var game = GameData.Instance;
        enabled = game.MissionKind.endsByObjectives;
        _most = game.getCampaign().EasyModeMultipliers.Unrest.Evaluate(game.GetSessionDifficulty());
    }

    protected override void Update()
    {
        if (Time.now < _nextLook || LevelController.Instance is not { gameRunning: true } level)
            return;
        _nextLook = Time.now + LookPause;
        var (done, all, progress) = MissionController.Instance?.GetMandatoryProgress() ?? default;
        if (done == all)
            return;
        level.unrest = _most * progress / all;
        if (level.unrest < _nextHowl)
            return;
        _nextHowl += Step;
        howl?.Play();
        level.player?.Get<IngameTextHandler>()?.showAside(Localizer.text("PLAYER_UNREST"), MessageSeconds);
    }
}
