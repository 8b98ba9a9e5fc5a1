namespace Grimsquad.Combat;

/// <summary>Divides the bullet's damage evenly among the enemies around the victim, including it, and shoves them back.</summary>
public sealed class DamegeShotgun : SharedHit
{
    /// <summary>The force that throws the dead, and the speed in metres a second at which the living reel back. Giants stand.</summary>
    private const float Push = 1000, Shove = 3;

    private protected override void Share(BulletHandler bullet, List<ObjectInfo> near)
    {
        near.RemoveAll(static info => info.healthHandler is null or { type: HealthType.TYPE_FRIENDLY });
        int count = Math.Min(near.Count, maxTargets);
        var way = bullet.transform.forward;
        for (int i = 0; i < count; i++)
        {
            var victim = near[i].healthHandler!;
            victim.getHit(bullet.hit with { damage = bullet.hit.damage / count, push = way * Push });
            if (!victim.isDead() && !victim.isGiant)
                near[i].ThrowBack(victim.transform.position - way, Shove);
        }
    }
}
