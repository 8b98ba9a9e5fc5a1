/*
 * Sends entry and exit through one filter, which switches the target first and then raises the
 * matching signal, so listeners find the target already in its new state.
 */
using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Activates an object while the player stands in this trigger.</summary>
public sealed class ActivateObjectOnTrigger : Component
{
    public SceneObject TargetObject = null!;
    public readonly Signal AdditionalOnTriggerEnterEvent = new(), AdditionalOnTriggerExitEvent = new(), AdditionOnDisableEvent = new();

    protected override void OnTriggerEnter(Collider other) => Switch(other, true, AdditionalOnTriggerEnterEvent);
    protected override void OnTriggerExit(Collider other) => Switch(other, false, AdditionalOnTriggerExitEvent);
    protected override void OnDisable() => AdditionOnDisableEvent.Invoke();

    private void Switch(Collider other, bool isInside, Signal signal)
    {
        // Compared at the moment of each event, so colliders of anything but the current leader
        // change nothing.
        if (other.sceneObject != Fight.leader)
            return;
        TargetObject.SetActive(isInside);
        signal.Invoke();
    }
}
