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

    public override string LocalizedObjectiveName => string.Format(Localizer.text(ObjectiveName), enemiesToKill, givenTime);

    private bool isMet => killCount >= enemiesToKill;
    private int secondsLeft => (int)MathF.Ceiling(givenTime - (Time.now - startTimeStamp - GetPausedTime()));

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
        else
            runTopClock(secondsLeft);
    }

    /// <summary>The note on the deadline belongs to the time, and would make no sense beside the count alone.</summary>
    protected override (string text, Color color) counterNote =>
        !isMet && secondsLeft > FullScreenCountDownHandler.CountedSeconds ? deadlineNote : base.counterNote;

    /// <summary>Writes the count and the time. The time is gone as soon as the last enemy has fallen, and not with the counter.</summary>
    protected override void updateTopCounter()
    {
        if (isMet)
            base.updateTopCounter();
        else
            writeTopClock(secondsLeft, Count(killCount, enemiesToKill));
    }

    protected override void onRevived() => StartClock();

    private void StartClock()
    {
        startTimeStamp = Time.now;
        ResetPausedTime();
    }
}
