using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>
/// The more of a mission is done, the more restless the dead: more of them come at once, and walkers hurry. Each time it gets worse
/// they are heard from afar, before they are there. Whoever has just lost the mission meets them calmer, and they hit him less hard.
/// Settings of <c>Gameplay</c> ask for both.
/// </summary>
public sealed class Unrest : Component
{
    private const float LookPause = 0.5f, Step = 6, MessageSeconds = 4;

    /// <summary>Nobody is warned of what he won't live to see: so much of the last objective has to be left.</summary>
    private const float LeastLeft = 0.3f;

    /// <summary>What is left of the unrest after each loss, and what each takes off their strength, which never falls below a least.</summary>
    private const float Calm = 0.5f, Relief = 0.15f, LeastStrength = 0.55f;

    public AudioSource? howl;

    private float _most, _nextLook, _nextHowl = Step;

    protected override void Start()
    {
        var game = GameData.Instance;
        enabled = game.MissionKind.endsByObjectives;
        _most = game.getCampaign().EasyModeMultipliers.Unrest.Evaluate(game.GetSessionDifficulty()) * MathF.Pow(Calm, game.lossesInARow);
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
        if (level.unrest < _nextHowl || all - progress < LeastLeft)
            return;
        _nextHowl += Step;
        howl?.Play();
        level.player?.Get<IngameTextHandler>()?.showAside(Localizer.text("PLAYER_UNREST"), MessageSeconds);
    }
}
