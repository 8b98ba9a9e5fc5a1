namespace Grimsquad.Combat;

/// <summary>
/// Shows the ring where a thrown thing is going to hurt, and fills it until it lands. It disappears once the player can't get into it any
/// more.
/// </summary>
public sealed class LandingMark : Component
{
    /// <summary>In metres a second.</summary>
    private const float PlayerSpeed = 4.5f;

    private float _since, _seconds;
    private bool _fills;
    private GroundRing _ring = null!;

    protected override void Awake() => _ring = Get<GroundRing>()!;

    public void CountDown(float seconds, bool fills)
    {
        (_since, _seconds, _fills) = (Time.now, seconds, fills);
        (_ring.enabled, _ring.fill) = (true, 0);
    }

    protected override void Update()
    {
        float passed = Time.now - _since;
        if (passed >= _seconds)
            sceneObject.SetActive(false);
        else
            (_ring.enabled, _ring.fill) = (IsInReach(_seconds - passed), _fills ? passed / _seconds : 0);
    }

    private bool IsInReach(float seconds) => Fight.leader is { } player
        && Vector3.Distance(player.transform.position, transform.position) < _ring.radius + PlayerSpeed * seconds;
}
