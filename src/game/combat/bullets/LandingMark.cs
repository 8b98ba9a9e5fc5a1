namespace Grimsquad.Combat;

/// <summary>
/// Fills the ring where a thrown thing is going to land, until it is there. It disappears once the player can't get into it any more.
/// </summary>
public sealed class LandingMark : Component
{
    /// <summary>Metres a second that the player can run.</summary>
    private const float Run = 4.5f;

    private float _since, _seconds;
    private GroundRing _ring = null!;

    protected override void Awake() => _ring = Get<GroundRing>()!;

    public void CountDown(float seconds)
    {
        (_since, _seconds) = (Time.now, seconds);
        (_ring.enabled, _ring.fill) = (true, 0);
    }

    protected override void Update()
    {
        float passed = Time.now - _since;
        if (passed >= _seconds)
            sceneObject.SetActive(false);
        else
            (_ring.enabled, _ring.fill) = (IsInReach(_seconds - passed), passed / _seconds);
    }

    private bool IsInReach(float seconds) => Fight.Instance?.player is { } player
        && Vector3.Distance(player.transform.position, transform.position) < _ring.radius + Run * seconds;
}
