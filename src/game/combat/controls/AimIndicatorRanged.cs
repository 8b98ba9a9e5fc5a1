namespace Grimsquad.Combat;

/// <summary>Shows the range of the weapon in hand along the aim. It is red while the weapon can't fire.</summary>
public sealed class AimIndicatorRanged : AimIndicator
{
    /// <summary>Metres before the feet at which the line starts.</summary>
    private const float StartDistance = 0.8f;

    /// <summary>Half the length of the bar at the end of a line that something blocks, in metres.</summary>
    private const float HalfBar = 0.3f;

    private static readonly Color Impossible = new(1, 0, 0);

    public LineRenderer strip = null!;
    public Color TargetAimColor = Color.White;

    /// <summary>Draws the line at the gun's height, through the sight and up to what a shot will hit, instead of on the ground.</summary>
    public bool isAtGun;

    private float _alpha;
    private (float alpha, bool canShoot) _shown;

    protected override float GetAlpha() => _alpha;
    protected override void SetAlpha(float alpha) => _alpha = alpha;

    protected override void HideIndicator() => (_alpha, strip.enabled) = (0, false);

    protected override void DrawIndicator()
    {
        strip.enabled = true;
        if (_shown != (_alpha, _canShoot))
        {
            _shown = (_alpha, _canShoot);
            var color = _canShoot ? TargetAimColor : Impossible;
            strip.color = new Gradient(color.WithAlpha(_alpha * 0.4f), color.WithAlpha(_alpha));
        }
        Vector3 start = new(0, 0.06f, 0), way = Vector3.UnitZ;
        float length = _distance;
        bool isBlocked = false;
        if (isAtGun && TargetAimJoystickHandler.Instance is { aim: var aim, line: var line })
        {
            (start, way) = aim.FindLine();
            isBlocked = line.isBlocked && line.length < length;
            length = MathF.Min(length, line.length);
        }
        var end = start + way * MathF.Max(StartDistance, length);
        strip.isLocal = !isAtGun;
        strip.pointCount = isBlocked ? 4 : 2;
        (strip.points[0], strip.points[1]) = (start + way * StartDistance, end);
        if (!isBlocked)
            return;
        // A bar across the end shows that the shot stops there.
        var across = Vector3.Normalize(new Vector3(way.Z, 0, -way.X)) * HalfBar;
        (strip.points[2], strip.points[3]) = (end + across, end - across);
    }
}
