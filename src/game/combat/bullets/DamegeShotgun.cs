namespace Grimsquad.Combat;

/// <summary>Divides the bullet's damage evenly among the enemies around the victim, including it.</summary>
public sealed class DamegeShotgun : SharedHit
{
    private protected override void Share(BulletHandler bullet, List<ObjectInfo> near)
    {
        near.RemoveAll(static info => info.healthHandler is null or { type: HealthType.TYPE_FRIENDLY });
        int count = Math.Min(near.Count, maxTargets);
        var push = Vector3.UnitZ * 10;
        for (int i = 0; i < count; i++)
            near[i].healthHandler!.getHit(bullet.hit with { damage = bullet.hit.damage / count, push = push });
    }
}
