namespace Grimsquad.Combat;

/// <summary>
/// Fills the ring where a thrown thing is going to land, until it is there. A ring that the player can't get into by then stays empty.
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
        _ring.fill = 0;
    }

    protected override void Update()
    {
        float passed = Time.now - _since;
        if (passed >= _seconds)
            sceneObject.SetActive(false);
        else
            _ring.fill = IsInReach(_seconds - passed) ? passed / _seconds : 0;
    }

    private bool IsInReach(float seconds) => Fight.Instance?.player is { } player
        && Vector3.Distance(player.transform.position, transform.position) < _ring.radius + Run * seconds;
}
