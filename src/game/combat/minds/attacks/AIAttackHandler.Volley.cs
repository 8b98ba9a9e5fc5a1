namespace Grimsquad.Combat;

/// <summary>Ranged attacks.</summary>
public sealed partial class AIAttackHandler
{
    /// <summary>Aims a single bullet ahead of a moving target.</summary>
    public bool applyPredictionToTargetPoint;
    public PoolIds bulletPoolId = PoolIds.POOLED_UNNASSIGNED;
    public Transform? bulletSpawnPoint;
    public float bulletMovementSpeed = 7;
    public int numberOfBullets = 1;

    /// <summary>Angle from the first bullet of a volley to the last, in degrees.</summary>
    public float bulletsSpreadAngle = 30;
    [ExternalOnly] public bool playSpawnSoundOnlyOnSingleBullet;

    /// <summary>Seconds that the landing mark of a thrown thing shows at least, so that players can step out of it.</summary>
    private const float LeastNotice = 1.1f;

    /// <summary>Metres that a thrown thing flies on behind its mark, so that it doesn't end in front of a body there.</summary>
    private const float BehindMark = 0.5f;

    private void FireVolley()
    {
        if (Fight.Instance is { isWon: true })
            return; // the attack began before the victory
        float step = numberOfBullets > 1 ? bulletsSpreadAngle / (numberOfBullets - 1) : 0;
        for (int i = 0; i < Math.Max(1, numberOfBullets); i++)
            FireBullet(step * (i - (numberOfBullets - 1) / 2f), i > 0 && playSpawnSoundOnlyOnSingleBullet);
    }

    private void FireBullet(float angle, bool isSilent)
    {
        if (bulletSpawnPoint == null || PoolConfig.Take(bulletPoolId) is not { } bullet || bullet.Get<BulletHandler>() is not { } handler)
            return;
        bullet.transform.position = bulletSpawnPoint.position;
        var aim = AimFrom(bullet.transform.position, angle == 0);
        if (angle != 0)
            aim = transform.position + Vector3.Transform(aim - transform.position, Headings.ToRotation(angle));

        float damage = rangedDamage * _difficultyDamageMultiplier, distance = Vector3.Distance(bullet.transform.position, aim);
        float speed = handler.hasLandingMark ? MathF.Min(bulletMovementSpeed, distance / LeastNotice) : bulletMovementSpeed;
        handler.init(speed, 0, new Hit(damage) { from = sceneObject, means = Means.Missile }, DoNotPlaySpawnSound: isSilent);
        handler.MaxRange = handler.hasLandingMark ? distance + BehindMark : rangedAttackRange;
        handler.setTarget(aim);
        landsAt = Time.now + distance / speed;
        bullet.transform.rotation = bulletSpawnPoint.rotation;
    }

    private Vector3 AimFrom(Vector3 muzzle, bool leadsTarget)
    {
        if (GetTarget() is not { } target)
            return muzzle + transform.forward * rangedAttackRange;
        var aim = target.transform.position;
        aim.Y = _targetToAttackCollider?.bounds.center.Y ?? muzzle.Y;
        return leadsTarget && applyPredictionToTargetPoint ? aim + LeadOf(target) : aim;
    }

    /// <summary>The lead in front of a moving target. It grows with the distance, but not with the target's speed.</summary>
    private Vector3 LeadOf(SceneObject target)
    {
        var lead = UnitVector.Of(_targetRigidBody?.velocity ?? Vector3.Zero);
        lead.Y = 0;
        float distance = Vector3.DistanceSquared(transform.position, target.transform.position);
        float bySteepness = float.Lerp(0.1f, 1, lead.LengthSquared()), byDistance = float.Lerp(1, 2, Math.Min(1, distance / 50));
        return lead * (bySteepness * byDistance * float.Lerp(1, 1.3f, Math.Clamp(bulletMovementSpeed / 30, 0, 1)));
    }
}
