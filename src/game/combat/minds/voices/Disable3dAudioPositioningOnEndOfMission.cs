namespace Grimsquad.Combat;

/// <summary>What is heard around the player stays behind on the ground when he is taken away.</summary>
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
