using Grimsquad.Missions;

namespace Grimsquad.Presentation;

/// <summary>What is heard around the player stays behind on the ground when he is taken away.</summary>
public sealed class Disable3dAudioPositioningOnEndOfMission : Component
{
    private FollowPlayer _followPlayerRef = null!;
    private MissionController? _mission;

    public void OnEvac() => _followPlayerRef.enabled = false;

    protected override void Start()
    {
        (_followPlayerRef, _mission) = (Get<FollowPlayer>()!, MissionController.Instance);
        _mission?.EvacuationStartedAction += OnEvac;
    }

    protected override void OnDestroy() => _mission?.EvacuationStartedAction -= OnEvac;
}
