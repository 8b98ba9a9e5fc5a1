/*
 * Hits up to maxTargets random non-friendly neighbours, each for damagePercentage of the bullet's
 * damage, however many are hit.
 */
namespace Grimsquad.Combat;

/// <summary>Gives a share of the bullet's damage to random enemies near the victim.</summary>
public sealed class DamageSplit : SharedHit
{
    public float damagePercentage = 0.5f;

    private protected override void Share(BulletHandler bullet, List<ObjectInfo> near)
    {
        int hit = 0;
        while (hit < maxTargets && near.Count > 0)
        {
            int pick = Chance.Range(0, near.Count);
            var health = near[pick].healthHandler;
            // Removal before the check keeps anyone from being hit twice and ends the loop when
            // the candidates run out.
            near.RemoveAt(pick);
            if (health is null or { type: HealthType.TYPE_FRIENDLY })
                continue;
            health.getHit(bullet.hit with { damage = bullet.hit.damage * damagePercentage });
            hit++;
        }
    }
}
