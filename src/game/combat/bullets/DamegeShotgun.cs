namespace Grimsquad.Combat;

/// <summary>Shares its bullet's damage out among those who stand around whom it hits, him included.</summary>
public sealed class DamegeShotgun : BulletHitReaction
{
    private const float Push = 500;

    public float radius;
    public int maxTargets;

    /// <summary>By the setting <c>Shots.WallsShareNothing</c>, it needs somebody for that. By default it also hurts those around a wall that it hits.</summary>
    private readonly bool _needsSomebody = SWRVE.GetResourceAttribute("Shots", "WallsShareNothing", false);

    /// <summary>By the setting <c>Shots.SharesAreShots</c>, each is a shot of that gun, and pushes its way. By default nobody knows of which, and all go a little towards z.</summary>
    private readonly bool _areShots = SWRVE.GetResourceAttribute("Shots", "SharesAreShots", false);

    public override void react(SceneObject target)
    {
        if (LevelInfo.Instance is not { } around || (_needsSomebody && target.Get<HealthHandler>() == null))
            return;
        var bullet = Get<BulletHandler>()!;
        using var near = Nearby.Find(around, target.transform.position, radius);
        near.list.RemoveAll(static info => info.healthHandler is null or { type: HealthType.TYPE_FRIENDLY });
        int count = Math.Min(near.list.Count, maxTargets);
        var (force, weapon) = _areShots ? (transform.forward * bullet.BulletForce * Push, bullet.weaponId) : (Vector3.UnitZ * 10, WeaponIds.NOT_SET);
        for (int i = 0; i < count; i++)
            near.list[i].healthHandler!.getHit(force, bullet.damage / count, bullet.getDmgType(), bullet.getOwner(), false, "", weapon);
    }
}
