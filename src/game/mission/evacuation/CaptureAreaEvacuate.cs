namespace Grimsquad.Missions;

/// <summary>A landing zone: once it was held for long enough, a helicopter takes the player away.</summary>
public sealed class CaptureAreaEvacuate : CaptureArea
{
    public AudioSource? helicopterAudioSource;

    /// <summary>How it ends; the template binds it to the completion.</summary>
    public void EvacuateEndCallback()
    {
        BeginEvacuation();
        StartRoutine(Evacuation.Run(playerGameObject!, playerGameObject!, "Objective.CaptureAreaEvacuate", helicopterAudioSource, clears: Evacuation.NearDistance, StandardEndObjectiveCallback));
    }
}
