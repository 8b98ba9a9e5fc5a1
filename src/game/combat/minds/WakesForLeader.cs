namespace Grimsquad.Combat;

/// <summary>
/// Keeps a turret that others have left behind switched off until the leader comes near, so that it doesn't fight without him. Enemies
/// leave it alone meanwhile.
/// </summary>
public sealed class WakesForLeader : Component
{
    private const float Near = 16; // in metres

    private AIHandler _mind = null!;
    private AttackTarget? _target;
    private int _priority;

    protected override void Awake()
    {
        (_mind, _target) = (Get<AIHandler>()!, Get<AttackTarget>());
        _priority = _target?.defaultPriority ?? 0;
        Switch(isOn: false);
    }

    protected override void Update()
    {
        if (Fight.leader is not { } leader || Vector3.Distance(leader.transform.position, transform.position) > Near)
            return;
        Switch(isOn: true);
        enabled = false;
    }

    private void Switch(bool isOn)
    {
        _mind.enabled = isOn;
        _target?.defaultPriority = isOn ? _priority : -1;
    }
}
