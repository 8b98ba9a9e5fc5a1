namespace Grimsquad.Enemies;

/// <summary>
/// Fills the ring at the leader's feet with flashing light in the colour of the danger while he stands where something is about to strike.
/// The ring itself never changes, so that players don't take it for one of the dangers.
/// </summary>
public sealed class LeaderAlarm : Component
{
    private const float Flashes = 3; // per second

    /// <summary>The light's opacity between two flashes, and at their height.</summary>
    private const float Faintest = 0.35f, Brightest = 0.95f;

    private GroundRing _light = null!;

    protected override void Awake() => _light = Get<GroundRing>()!;

    protected override void LateUpdate()
    {
        var danger = FindDanger();
        _light.enabled = danger != null;
        _light.color = danger ?? Color.Clear;
        _light.shine = float.Lerp(Faintest, Brightest, 0.5f + 0.5f * MathF.Cos(Time.now * Flashes * MathF.Tau));
    }

    private Color? FindDanger()
    {
        var place = transform.position;
        if (GroundSigns.FindWarning(place, GroundRing.Edge) is { } danger)
            return danger.color.WithAlpha(1);
        foreach (var lane in ChargeIndicatorArrows.shown)
        {
            if (lane.Covers(place))
                return Palette.Hostile;
        }
        return null;
    }
}
