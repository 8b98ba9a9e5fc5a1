namespace Grimsquad.Missions;

/// <summary>Something that changes in the middle of an objective, so that it doesn't stay the same for minutes.</summary>
public sealed class Twist : Component
{
    private const float MessageSeconds = 6;

    /// <summary>Of the objective when it happens, from 0 to 1.</summary>
    private const float Progress = 0.5f;

    public Objective objective = null!;

    /// <summary>The id of the message to the player.</summary>
    public string messageId = "";

    public event Action? Came;

    protected override void Update()
    {
        if (objective.ObjectiveProgress < Progress || objective.IsObjectiveCompleted
            || LevelController.Instance is not { gameRunning: true } level)
            return;
        enabled = false;
        Came?.Invoke();
        level.player?.Get<IngameTextHandler>()?.showText(Localizer.text(messageId), MessageSeconds, SoundIds.SOUND_MECHANICAL_BLOWUP,
            () => !objective.IsObjectiveCompleted);
    }
}
