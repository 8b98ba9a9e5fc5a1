/*
 * Adds a regular shot to the inherited whirl, which still moves, hurts and ends in the base class.
 * ExecuteAction starts the shot clock, and Update lets the base act first and then fires whenever
 * shootFrequency has passed.
 */
using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>A whirlwind that throws projectiles at its target.</summary>
public sealed class WhirlwindAndShootToTargetAIAction : WhirlwindToTargetAIAction
{
    private const float Height = 0.5f, AimDistance = 15;

    public PoolIds projectileId = PoolIds.POOLED_UNNASSIGNED;

    /// <summary>Seconds between two projectiles.</summary>
    [SetOutside] public float shootFrequency = 1;
    [SetOutside] public float projectileSpeed = 9, projectileMaxRange = 15;

    /// <summary>Its damage in all missions, however difficult.</summary>
    public float projectileDamage = 3;

    private float lastShotTimestamp;

    public override void ExecuteAction()
    {
        // A repeated call during a whirl must not restart the clock, or it would put off the next
        // shot.
        if (!isUnderWay)
            lastShotTimestamp = Time.now;
        base.ExecuteAction();
    }

    protected override void InitAction()
    {
        base.InitAction();
        PoolConfig.Prepare(projectileId);
    }

    protected override void Update()
    {
        base.Update();
        // Read after the base's Update, which may just have ended the whirl.
        if (!isUnderWay || Time.now <= lastShotTimestamp + shootFrequency)
            return;
        // Restarts even if no projectile can be taken, so the next try waits a full interval.
        lastShotTimestamp = Time.now;
        if (PoolConfig.Take(projectileId) is not { } projectile || projectile.Get<BulletHandler>() is not { } bullet)
            return;
        var way = wayToTarget;
        var origin = transform.position with { Y = Height };
        (projectile.transform.position, projectile.transform.forward) = (origin + way, way);
        bullet.init(projectileSpeed, 0, new Hit(projectileDamage) { from = sceneObject, means = Means.Missile });
        bullet.MaxRange = projectileMaxRange;
        bullet.setTarget(origin + way * AimDistance);
    }
}
