namespace Grimsquad.Missions;

/// <summary>A landing zone. Once it was held for long enough, a helicopter takes the player away.</summary>
public sealed class CaptureAreaEvacuate : CaptureArea
{
    public AudioSource? helicopterAudioSource;

    private bool _saidStopped;

    protected override (string text, Color color) counterNote =>
        saysStopped ? (Localizer.text("COUNTER_STOPPED"), Look.BrickTrail) : holdOutNote;

    protected override string returnId => "AREA_CLOCK_STOPPED";

    private int secondsLeft => (int)MathF.Ceiling(captureAreaSpecificData.CaptureTime * (1 - updateObjectiveProgress()));

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        useTopCounter(onceStarted: true);
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (!HasObjectiveStarted || IsObjectiveCompleted)
            return;
        runTopClock(secondsLeft);
        if (_saidStopped == saysStopped)
            return;
        _saidStopped = saysStopped;
        writeCounterNote();
    }

    protected override void updateTopCounter() => writeTopClock(secondsLeft);

    /// <summary>Clears the place as soon as the player can't fight any more, some time before the helicopter comes.</summary>
    protected override void onShrinkStarted() => Evacuation.Clear(playerGameObject!.transform.position, Evacuation.NearDistance);

    /// <summary>The ending. The template binds it to the completion.</summary>
    public void EvacuateEndCallback()
    {
        BeginEvacuation();
        StartRoutine(Evacuation.Run(playerGameObject!, playerGameObject!, "Objective.CaptureAreaEvacuate", helicopterAudioSource,
            clears: Evacuation.NearDistance, StandardEndObjectiveCallback));
    }
}
