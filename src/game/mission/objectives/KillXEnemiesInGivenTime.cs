namespace Grimsquad.Missions;

/// <summary>Kill a number of enemies before the time is up. The time that the player is dead doesn't count.</summary>
public sealed class KillXEnemiesInGivenTime : KillObjective
{
    /// <summary>In seconds.</summary>
    public float givenTime = 60;

    private float startTimeStamp;
    private (int kills, int seconds) _written;

    public override string LocalizedObjectiveName => string.Format(Localizer.text(ObjectiveName), enemiesToKill, givenTime);

    private float secondsLeft => startTimeStamp + givenTime - Time.now + GetPausedTime();

    protected override void objectiveAwake()
    {
        ObjectiveActivatedEvent += () => startTimeStamp = Time.now;
        base.objectiveAwake();
    }

    protected override void objectiveUpdate()
    {
        if (!IsObjectiveCompleted && secondsLeft <= 0)
            IsObjectiveFailed = true;
        else if (_written != (killCount, (int)secondsLeft))
        {
            if (_written.seconds != (int)secondsLeft)
                FullScreenCountDownHandler.Count((int)secondsLeft + 1);
            updateTopCounter();
        }
    }

    protected override (string text, Color color) counterNote => deadlineNote;

    protected override void updateTopCounter()
    {
        _written = (killCount, (int)secondsLeft);
        writeTopCounter($"{killCount} / {enemiesToKill}   {Utils.formatTime(_written.seconds, zeroesInFront: false)}");
    }

    protected override void onRevived()
    {
        startTimeStamp = Time.now;
        ResetPausedTime();
    }
}
