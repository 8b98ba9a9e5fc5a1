namespace Grimsquad.Combat;

/// <summary>
/// Shows where gear will land: a landing mark with the circle of each blast, a dotted arc to it, and the circle that can be reached. A
/// throw that something stops ends there.
/// </summary>
public sealed class AimIndicatorSkill : AimIndicator
{
    private const float Lift = 0.1f, ArcStart = 1, ArcHeight = 1.5f;
    internal static readonly Vector3[] OnePlace = [default];
    private static readonly Color Possible = Color.White, Impossible = new(1, 0, 0);

    public GroundRing landing = null!, reach = null!;

    /// <summary>The circles of blasts. Most gear needs one, and an air strike all.</summary>
    public GroundRing[] blasts = [];
    public SceneObject[] TrajectoryDots = [];

    /// <summary>Returns the arc in which somebody would throw the gear to a place; null if it isn't thrown.</summary>
    internal Func<SceneObject, Vector3, ThrowArc?>? foresee;

    /// <summary>The ways in metres from the landing place to the blasts, with z pointing away from the player.</summary>
    internal Vector3[] blastPlaces = OnePlace;

    /// <summary>The radius in metres of each blast; 0 if there is none.</summary>
    internal float blastRadius;

    protected override float GetAlpha() => landing.color.a;

    protected override void SetAlpha(float alpha)
    {
        landing.color = landing.color.WithAlpha(alpha);
        foreach (var blast in blasts)
            blast.color = blast.color.WithAlpha(alpha);
        reach.color = reach.color.WithAlpha(alpha * 0.4f);
    }

    protected override void HideIndicator()
    {
        SetAlpha(0);
        landing.sceneObject.SetActive(false);
        foreach (var blast in blasts)
            blast.sceneObject.SetActive(false);
        reach.sceneObject.SetActive(false);
        foreach (var dot in TrajectoryDots)
            dot.SetActive(false);
    }

    protected override void DrawIndicator()
    {
        if (Fight.leader is not { } player)
            return;
        var place = player.transform.position;
        var target = place + new Vector3(_direction.X, 0, _direction.Y) * _weaponRange;
        var arc = foresee?.Invoke(player, target);
        float end = arc?.FindEnd() ?? 1;
        if (arc is { } flight && end < 1)
            target = flight.PlaceAt(end);
        landing.sceneObject.SetActive(true);
        landing.transform.position = target with { Y = Lift };
        ShowBlasts(landing.transform.position, target - place);
        landing.color = (_canShoot ? Possible : Impossible).WithAlpha(GetAlpha());
        reach.sceneObject.SetActive(true);
        reach.transform.position = place + new Vector3(0, Lift, 0);
        reach.radius = _weaponRange;
        for (int i = 0; i < TrajectoryDots.Length; i++)
        {
            float share = (i + 1f) / (TrajectoryDots.Length + 1);
            TrajectoryDots[i].SetActive(true);
            TrajectoryDots[i].transform.position = arc?.PlaceAt(share * end)
                ?? Vector3.Lerp(place, target, share) + new Vector3(0, ArcStart + ArcHeight * MathF.Sin(MathF.PI * share), 0);
        }
    }

    private void ShowBlasts(Vector3 middle, Vector3 way)
    {
        var turn = Headings.ToRotation(Headings.Of(way));
        for (int i = 0; i < blasts.Length; i++)
        {
            bool isShown = blastRadius > 0 && i < blastPlaces.Length;
            blasts[i].sceneObject.SetActive(isShown);
            if (isShown)
                (blasts[i].radius, blasts[i].transform.position) = (blastRadius, middle + Vector3.Transform(blastPlaces[i], turn));
        }
    }
}
