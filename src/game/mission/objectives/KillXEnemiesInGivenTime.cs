using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Kill a number of enemies before the time is over. The time stands still while the player is dead.</summary>
public sealed class KillXEnemiesInGivenTime : KillObjective
{
    /// <summary>In seconds.</summary>
    public float givenTime = 60;

    /// <summary>The time stands still until the first enemy is near.</summary>
    private bool _isWaiting = true;

    private float startTimeStamp;
    private (int kills, int seconds) _written;

    public override string LocalizedObjectiveName => string.Format(Localizer.text(ObjectiveName), enemiesToKill, givenTime);

    private int secondsLeft => (int)MathF.Ceiling(startTimeStamp + givenTime - Time.now + GetPausedTime());

    protected override void objectiveAwake()
    {
        ObjectiveActivatedEvent += () => startTimeStamp = Time.now;
        base.objectiveAwake();
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (_isWaiting && LevelInfo.Instance?.isInCombat() == false)
            StartClock();
        else
            _isWaiting = false;
        if (!IsObjectiveCompleted && secondsLeft <= 0)
            Fail();
        else if (_written != (killCount, secondsLeft))
        {
            if (_written.seconds != secondsLeft)
                FullScreenCountDownHandler.Count(secondsLeft);
            updateTopCounter();
        }
    }

    /// <summary>It belongs to the time, and would make no sense beside the count alone.</summary>
    protected override (string text, Color color) counterNote =>
        _written.seconds > FullScreenCountDownHandler.CountedSeconds ? deadlineNote : base.counterNote;

    protected override void updateTopCounter()
    {
        _written = (killCount, secondsLeft);
        writeTopClock(_written.seconds, Count(killCount, enemiesToKill));
    }

    protected override void onRevived() => StartClock();

    private void StartClock()
    {
        startTimeStamp = Time.now;
        ResetPausedTime();
    }
}
