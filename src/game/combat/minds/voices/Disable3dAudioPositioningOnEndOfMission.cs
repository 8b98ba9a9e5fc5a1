namespace Grimsquad.Combat;

/// <summary>Leaves the sounds around the player on the ground when the helicopter picks him up.</summary>
public sealed class Disable3dAudioPositioningOnEndOfMission : Component
{
    private FollowPlayer _followPlayerRef = null!;
    private Fight? _fight;

    public void OnEvac() => _followPlayerRef.enabled = false;

    protected override void Start()
    {
        (_followPlayerRef, _fight) = (Get<FollowPlayer>()!, Fight.Instance);
        _fight?.EvacuationStartedAction += OnEvac;
    }

    protected override void OnDestroy() => _fight?.EvacuationStartedAction -= OnEvac;
}
