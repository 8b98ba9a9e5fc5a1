namespace Grimsquad.Enemies;

/// <summary>
/// Turns the ring at the leader's feet into a warning while he stands where something is about to strike, until he is out. It takes the
/// colour of the danger and flashes.
/// </summary>
public sealed class LeaderAlarm : Component
{
    private const float Flashes = 3; // per second

    // It is smaller than usual, so that it lies within the smallest dangers instead of on their edge.
    private const float Radius = 0.42f, Thickness = 0.22f, Shine = 0.8f;

    /// <summary>Metres outside of a danger that still count, so that he isn't safe one moment and hit the next.</summary>
    private const float Edge = 0.1f;

    private GroundRing _ring = null!;
    private (Color color, float radius, float thickness, float shine) _calm;
    private bool _isOn;

    protected override void Awake()
    {
        _ring = Get<GroundRing>()!;
        _calm = (_ring.color, _ring.radius, _ring.thickness, _ring.shine);
    }

    protected override void LateUpdate()
    {
        if (FindDanger() is { } color)
        {
            _isOn = true;
            float flash = 0.5f + 0.5f * MathF.Cos(Time.now * Flashes * MathF.Tau);
            _ring.color = Color.Mix(color, Color.White, flash * flash);
            (_ring.radius, _ring.thickness, _ring.shine, _ring.share) = (Radius, Thickness, Shine, 1);
        }
        else if (_isOn)
        {
            _isOn = false;
            (_ring.color, _ring.radius, _ring.thickness, _ring.shine) = _calm;
        }
    }

    private Color? FindDanger()
    {
        var place = transform.position;
        if (GroundSigns.FindWarning(place, Edge) is { } danger)
            return danger.color.WithAlpha(1);
        foreach (var lane in ChargeIndicatorArrows.shown)
        {
            if (lane.Covers(place))
                return Palette.Hostile;
        }
        return null;
    }
}
