namespace Grimsquad.Combat;

/// <summary>Shares its bullet's damage out among those who stand around whom it hits, him included.</summary>
public sealed class DamegeShotgun : BulletHitReaction
{
    private const float Push = 500;

    public float radius;
    public int maxTargets;

    public override void react(SceneObject target)
    {
        if (target.Get<HealthHandler>() == null || LevelInfo.Instance is not { } around)
            return;
        var bullet = Get<BulletHandler>()!;
        using var near = Nearby.Find(around, target.transform.position, radius);
        near.list.RemoveAll(static info => info.healthHandler is null or { type: HealthType.TYPE_FRIENDLY });
        int count = Math.Min(near.list.Count, maxTargets);
        for (int i = 0; i < count; i++)
            near.list[i].healthHandler!.getHit(transform.forward * bullet.BulletForce * Push, bullet.damage / count, bullet.getDmgType(), bullet.getOwner(), false, "", bullet.weaponId);
    }
}
