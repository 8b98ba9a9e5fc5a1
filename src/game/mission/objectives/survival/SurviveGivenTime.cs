/*
 * Measures survival by the clock: activation stamps the start, and progress, countdown and
 * leastSeconds follow from the time since then, less pauses. EvacuateEndCallback replaces the
 * counter with an evacuation, which is handed the standard end callback.
 */
namespace Grimsquad.Missions;

/// <summary>Stay alive until the time is over. Then a helicopter comes, if the template binds <see cref="EvacuateEndCallback"/>.</summary>
public class SurviveGivenTime : Objective
{
    /// <summary>In seconds.</summary>
    public float SurviveTime = 60;
    public AudioSource? helicopterAudioSource;

    private float startTimeStamp;

    public override bool ShouldUseTypeWriter => false;
    public override string LocalizedObjectiveName => string.Format(Localizer.text(ObjectiveName), (int)SurviveTime);

    /// <summary>
    /// Until activation there is no valid start stamp, so the full time counts.
    /// </summary>
    public override float leastSeconds => Math.Max(0, SurviveTime - (IsObjectiveActive ? survived : 0));

    private float survived => Time.now - GetPausedTime() - startTimeStamp;
    /// <summary>
    /// Rounds up, so 0.2 seconds left still show as 1.
    /// </summary>
    private int secondsLeft => (int)MathF.Ceiling(SurviveTime - survived);

    public void EvacuateEndCallback()
    {
        HideTopCounter();
        BeginEvacuation();
        StartRoutine(Evacuation.Run(playerGameObject!, playerGameObject!, "Mission.SurviveGivenTime", helicopterAudioSource,
            clears: float.PositiveInfinity, StandardEndObjectiveCallback));
    }

    protected override void objectiveAwake()
    {
        ObjectiveActivatedEvent += () => startTimeStamp = Time.now;
        useTopCounter();
    }

    protected override void objectiveUpdate()
    {
        if (!IsObjectiveCompleted)
            runTopClock(secondsLeft);
    }

    /// <summary>
    /// 15 of 60 seconds give 0.25. A time of 0 or less counts as done, which also avoids dividing
    /// by zero.
    /// </summary>
    protected override float updateObjectiveProgress() => SurviveTime > 0 ? Math.Clamp(survived / SurviveTime, 0, 1) : 1;

    protected override (string text, Color color) counterNote => holdOutNote;

    protected override void updateTopCounter() => writeTopClock(secondsLeft);
}
