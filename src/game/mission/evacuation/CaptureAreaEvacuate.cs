namespace Grimsquad.Missions;

/// <summary>A landing zone. Once it was held for long enough, a helicopter takes the player away.</summary>
public sealed class CaptureAreaEvacuate : CaptureArea
{
    public AudioSource? helicopterAudioSource;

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
