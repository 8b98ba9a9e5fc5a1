namespace Grimsquad.Combat;

/// <summary>
/// Shows where gear will land: a landing mark with the blast's circle, a dotted arc to it, and the circle that can be reached. A throw that
/// something stops ends there.
/// </summary>
public sealed class AimIndicatorSkill : AimIndicator
{
    private const float Lift = 0.1f, ArcStart = 1, ArcHeight = 1.5f;
    private static readonly Color Possible = Color.White, Impossible = new(1, 0, 0);

    public GroundRing landing = null!, blast = null!, reach = null!;
    public SceneObject[] TrajectoryDots = [];

    /// <summary>Returns the arc in which somebody would throw the gear to a place; null if it isn't thrown.</summary>
    internal Func<SceneObject, Vector3, ThrowArc?>? foresee;

    protected override float GetAlpha() => landing.color.a;

    protected override void SetAlpha(float alpha)
    {
        landing.color = landing.color.WithAlpha(alpha);
        blast.color = blast.color.WithAlpha(alpha);
        reach.color = reach.color.WithAlpha(alpha * 0.4f);
    }

    protected override void HideIndicator()
    {
        SetAlpha(0);
        landing.sceneObject.SetActive(false);
        blast.sceneObject.SetActive(false);
        reach.sceneObject.SetActive(false);
        foreach (var dot in TrajectoryDots)
            dot.SetActive(false);
    }

    protected override void DrawIndicator()
    {
        if (Fight.Instance?.player is not { } player)
            return;
        var place = player.transform.position;
        var target = place + new Vector3(_direction.X, 0, _direction.Y) * _weaponRange;
        var arc = foresee?.Invoke(player, target);
        float end = arc?.FindEnd() ?? 1;
        if (arc is { } flight && end < 1)
            target = flight.PlaceAt(end);
        landing.sceneObject.SetActive(true);
        landing.transform.position = target with { Y = Lift };
        blast.sceneObject.SetActive(blast.radius > 0);
        blast.transform.position = landing.transform.position;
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
}
