namespace Grimsquad.Combat;

/// <summary>Passes a share of its bullet's damage on to some who stand around whom it hits.</summary>
public sealed class DamageSplit : BulletHitReaction
{
    public float radius, damagePercentage = 0.5f;
    public int maxTargets;

    /// <summary>By the setting <c>Shots.WallsShareNothing</c>, it needs somebody for that. By default it also hurts those around a wall that it hits.</summary>
    private readonly bool _needsSomebody = SWRVE.GetResourceAttribute("Shots", "WallsShareNothing", false);

    public override void react(SceneObject target)
    {
        if (LevelInfo.Instance is not { } around || (_needsSomebody && target.Get<HealthHandler>() == null))
            return;
        var bullet = Get<BulletHandler>()!;
        using var near = Nearby.Find(around, target.transform.position, radius);
        int hit = 0;
        while (hit < maxTargets && near.list.Count > 0)
        {
            int pick = Chance.Range(0, near.list.Count);
            var health = near.list[pick].healthHandler;
            near.list.RemoveAt(pick);
            if (health is null or { type: HealthType.TYPE_FRIENDLY })
                continue;
            health.getHit(Vector3.Zero, bullet.damage * damagePercentage, bullet.getDmgType(), bullet.getOwner());
            hit++;
        }
    }
}
