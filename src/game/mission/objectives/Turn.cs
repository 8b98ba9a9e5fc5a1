using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Something changes while an objective is being done, so that nobody does the same for minutes.</summary>
public sealed class Turn : Component
{
    private const float MessageSeconds = 6;

    public Objective objective = null!;

    /// <summary>How much of it is done by then, from 0 to 1.</summary>
    public float at = 0.5f;

    /// <summary>The id of what the player is told.</summary>
    public string messageId = "";

    public event Action? Came;

    protected override void Update()
    {
        if (objective.ObjectiveProgress < at || objective.IsObjectiveCompleted || LevelController.Instance is not { gameRunning: true } level)
            return;
        enabled = false;
        Came?.Invoke();
        level.player?.Get<IngameTextHandler>()?.showText(Localizer.text(messageId), MessageSeconds, SoundIds.SOUND_MECHANICAL_BLOWUP);
    }
}
