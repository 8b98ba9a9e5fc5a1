using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>
/// A mode with a time limit, in which the player gets as far as he can. A stage is won as soon as its goal is reached. The end is a finale,
/// in which many more enemies come.
/// </summary>
public abstract class CountdownMode : LiveEventMode
{
    /// <summary>The seconds that are left when the finale begins, and the share of a stage's goal at which it begins earlier.</summary>
    public const float FinaleSeconds = 25, FinaleProgress = 0.7f;

    /// <summary>The time limit.</summary>
    public float seconds = 120;

    /// <summary>Sends the enemies of the finale.</summary>
    public ChallengeEnemySpawner? finaleSpawner;

    /// <summary>Factor on health and damage of all enemies that appear in the finale.</summary>
    public float finaleStrength = 1;

    /// <summary>Raised with the seconds that the player has won.</summary>
    public event Action<float>? TimeAdded;

    /// <summary>Raised when the finale begins.</summary>
    public event Action? FinaleBegan;

    /// <summary>True from the finale's beginning on, even if the player wins time then.</summary>
    public bool isFinale { get; private set; }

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
        ObjectiveCompletedEvent += () => finaleSpawner?.SetSpawnerActive(false);
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        decreaseTimer(Time.delta);
        if (!isFinale && (getActualTime() <= FinaleSeconds || stageProgress >= FinaleProgress))
            BeginFinale();
    }

    /// <summary>The reached share of a stage's goal; 0 in a tournament.</summary>
    private float stageProgress =>
        tournament.isSpecialTournament ? Math.Min(1, (float)GetScore() / Math.Max(1, currentSpecialEventGoal)) : 0;

    private void BeginFinale()
    {
        isFinale = true;
        if (finaleSpawner is { } spawner)
        {
            game.run.difficulty.Set(MultiplierType.EnemyHealth, spawner, finaleStrength);
            game.run.difficulty.Set(MultiplierType.EnemyDamage, spawner, finaleStrength);
            spawner.StartSpawner();
        }
        LevelController.Instance!.Get<LevelMusic>()?.Hurry();
        FinaleBegan?.Invoke();
    }

    protected override float updateObjectiveProgress() => getActualTime() <= 0 ? 1 : stageProgress;
}
