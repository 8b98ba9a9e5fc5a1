using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>A mode with a time limit, in which the player gets as far as he can. A stage is won as soon as its goal is reached.</summary>
public abstract class CountdownMode : LiveEventMode
{
    /// <summary>The time limit.</summary>
    public float seconds = 120;

    /// <summary>Raised with the seconds that the player has won.</summary>
    public event Action<float>? TimeAdded;

    public override string GetStartDescription() => Lines(string.Format(Localizer.text(kind.openingId), MathF.Ceiling(seconds / 60)));

    public override string GetSpecialEventStartDescription() =>
        Lines(string.Format(Localizer.text(kind.stageOpeningId), currentSpecialEventGoal,
            LiveEventModeController.WriteTime((int)(seconds * TIMER_UPDATE_RATE))));

    protected void AddTime(float more)
    {
        if (!IsObjectiveActive || IsObjectiveCompleted)
            return;
        increaseTimer(more);
        TimeAdded?.Invoke(more);
    }

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        if (tournament.isSpecialTournament)
            seconds = SpecialEvent.SecondsOf(SpecialEvent.stage, seconds);
        SetTimer(seconds);
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        decreaseTimer(Time.delta);
    }

    protected override float updateObjectiveProgress() => getActualTime() <= 0 ? 1
        : tournament.isSpecialTournament ? Math.Min(1, (float)GetScore() / Math.Max(1, currentSpecialEventGoal)) : 0;
}
