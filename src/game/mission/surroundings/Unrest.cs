namespace Grimsquad.Missions;

/// <summary>
/// Makes the enemies more restless as the mission goes on: more of them come at once, and walkers hurry. A howl announces each
/// step. After a loss they are calmer.
/// </summary>
public sealed class Unrest : Component
{
    private const float LookPause = 0.5f, Step = 6, MessageSeconds = 4;

    /// <summary>The share of the last objective that must be left for another howl.</summary>
    private const float LeastLeft = 0.3f;

    public AudioSource? howl;

    private float _most, _nextLook, _nextHowl = Step;

    protected override void Start()
    {
        var game = GameData.Instance;
        _most = game.getCampaign().EasyModeMultipliers.Unrest.Evaluate(LevelController.Instance!.run!.difficultyLevel)
            * game.relief.crowd;
    }

    protected override void Update()
    {
        if (Time.now < _nextLook || LevelController.Instance is not { gameRunning: true } level)
            return;
        _nextLook = Time.now + LookPause;
        var (done, all, progress) = MissionController.Instance?.GetMandatoryProgress() ?? default;
        if (done == all)
            return;
        level.pace.Stir(_most * progress / all);
        if (level.pace.unrest < _nextHowl || all - progress < LeastLeft)
            return;
        _nextHowl += Step;
        howl?.Play();
        level.player?.Get<IngameTextHandler>()?.showAside(Localizer.text("PLAYER_UNREST"), MessageSeconds);
    }
}
