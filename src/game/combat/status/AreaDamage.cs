namespace Grimsquad.Combat;

/// <summary>Burning ground that hurts the player's side twice a second.</summary>
public sealed class AreaDamage : Visible<AreaDamage>
{
    private const float Pause = 0.5f, Push = 1000;

    [SetOutside] public float Radius = 2, Duration = 3;

    /// <summary>Damage a second.</summary>
    public float Damage = 10;

    /// <summary>Scale of the drawing at the default radius.</summary>
    public float defaultScaleForDefaultRadius = 0.5f;
    [SetOutside] public float defaultRadius = 2;

    /// <summary>Shows the ground that burns, as long as it does.</summary>
    public GroundRing? line;

    private float baseDamage;

    private static MissionRun run => GameData.Instance.run;

    /// <summary>Raises the damage to that of an elite.</summary>
    public void ApplyEliteModifiers() => Damage = baseDamage * run.difficulty[MultiplierType.EliteEnemyDamage];

    protected override void Awake() => baseDamage = Damage *= run.difficulty[MultiplierType.EnemyDamage];

    protected override void OnEnable()
    {
        base.OnEnable();
        transform.localScale = new Vector3(defaultScaleForDefaultRadius * Radius / defaultRadius);
        StartRoutine(Burn());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Damage = baseDamage;
    }

    private IEnumerator<Wait?> Burn()
    {
        float left = Duration;
        line?.radius = GroundSigns.Around(Radius);
        line?.enabled = true;
        yield return null; // it is switched on before it is moved to its place
        transform.position = transform.position with { Y = 0 }; // a bottle breaks in the air, at its victim
        do
        {
            Hurt();
            yield return Wait.Seconds(Pause);
        }
        while ((left -= Pause) > 0);
        line?.enabled = false;
    }

    private void Hurt()
    {
        var place = transform.position;
        using var near = Nearby.Find(place, Radius);
        foreach (var info in near)
        {
            if (info.healthHandler is { type: HealthType.TYPE_FRIENDLY } health)
                health.getHit(new Hit(Damage * Pause)
                    { from = sceneObject, means = Means.Fire, push = UnitVector.FromTo(place, info.obj.transform.position) * Push });
        }
    }
}
