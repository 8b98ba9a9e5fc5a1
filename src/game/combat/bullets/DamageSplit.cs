namespace Grimsquad.Combat;

/// <summary>Passes a share of its bullet's damage on to some who stand around whom it hits.</summary>
public sealed class DamageSplit : BulletHitReaction
{
    public float radius, damagePercentage = 0.5f;
    public int maxTargets;

    public override void react(SceneObject target)
    {
        if (target.Get<HealthHandler>() == null || LevelInfo.Instance is not { } around)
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
