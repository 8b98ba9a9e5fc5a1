namespace Grimsquad.Combat;

/// <summary>Shares its bullet's damage out among those who stand around whom it hits, him included.</summary>
public sealed class DamegeShotgun : SharedHit
{
    private const float Push = 500;

    private protected override void Share(BulletHandler bullet, List<ObjectInfo> near)
    {
        near.RemoveAll(static info => info.healthHandler is null or { type: HealthType.TYPE_FRIENDLY });
        int count = Math.Min(near.Count, maxTargets);
        var (force, weapon) = (Vector3.UnitZ * 10, WeaponIds.NOT_SET);
        for (int i = 0; i < count; i++)
            near[i].healthHandler!.getHit(force, bullet.damage / count, bullet.getDmgType(), bullet.getOwner(), false, "", weapon);
    }
}
