/*
 * Makes an enemy stop, spit one projectile after a short delay and leave a burst poison cloud
 * where that projectile ends. EvaluateAction rates the attack, ExecuteAction starts the animation
 * and the clock, and Update releases the spit and later ends the action. The startTimestamp field
 * times both the running action and the pause after it. The cloud hangs on the projectile's
 * OnDestroyAction, so it needs no further step from Update.
 */
using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>Stops and spits straight ahead. Where the spit lands, a cloud of poison bursts and lingers.</summary>
public sealed class ToxicZombieSpitAIAction : SpecialAIAction
{
    private const float SpitDelay = 0.3f, SpitSpeed = 10, SpitRange = 8, SpitDamage = 2;

    /// <summary>The least cosine between its facing and the way to the target, and the height of the cloud in metres.</summary>
    private const float LeastAhead = 0.85f, AuraHeight = 0.5f;

    private static readonly int Spit = Animator.Hash("Spit");

    [SetOutside] public PoolIds bulletId = PoolIds.POOLED_TOXIC_BULLET;

    /// <summary>The mouth.</summary>
    public Transform splitTransform = null!;

    /// <summary>The least distance to the target in metres.</summary>
    [SetOutside] public float minDistanceToTrigger = 4;

    /// <summary>In seconds.</summary>
    [SetOutside] public float cooldownDuration = 3, actionDuration = 3;

    private bool hasSpitted;
    private float startTimestamp;

    public override float EvaluateAction()
    {
        if (isUnderWay)
            return Importance.Attacking;
        bool isProvoked = attacksLeft > 0;
        // Provocation skips both the hold and the pause. Otherwise, with the defaults, an action
        // begun at 10 s allows the next from 16 s, later by what WearOut added.
        bool isReady = isProvoked || !isHeldBack && Time.now >= startTimestamp + actionDuration + cooldownDuration;
        float nearest = isProvoked || _healthHandler.isGiant ? 0 : minDistanceToTrigger;
        // The target is chosen before the facing test reads wayToTarget. For unit vectors, 0.85
        // allows about 32 degrees to either side.
        return !isReady || Fight.Instance is { isWon: true } || !ChooseDistantTarget(nearest)
            || Vector3.Dot(transform.forward, wayToTarget) < LeastAhead ? 0
            : isProvoked ? Importance.Unstoppable : Importance.DistantAttack;
    }

    public override void ExecuteAction()
    {
        if (isUnderWay)
            return;
        Begin(mayStrike: true);
        (hasSpitted, startTimestamp) = (false, Time.now);
        _animator.SetTrigger(Spit);
    }

    public override void StopAction()
    {
        if (!isUnderWay)
            return;
        _animator.ResetTrigger(Spit);
        End();
    }

    protected override bool IsOwn(Hit hit) => base.IsOwn(hit) || hit.type == DamageType.TYPE_POISON; // by the cloud

    protected override void InitAction()
    {
        base.InitAction();
        PoolConfig.Prepare(bulletId);
        PoolConfig.Prepare(PoolIds.POOLED_TOXIC_AURA);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // Lies in the future, so with the defaults the first unprovoked spit waits 3 + 3 + 3 = 9
        // seconds.
        startTimestamp = Time.now + cooldownDuration;
    }

    protected override void Update()
    {
        if (!isUnderWay)
            return;
        if (!hasSpitted && Time.now > startTimestamp + SpitDelay)
            SpitAhead();
        if (Time.now <= startTimestamp + actionDuration && isTargetAlive)
            return;
        StopAction();
        startTimestamp += WearOut();
    }

    private void SpitAhead()
    {
        // Set before the projectile is taken, so a failed take costs this spit instead of being
        // retried each frame.
        hasSpitted = true;
        HideWarning();
        if (PoolConfig.Take(bulletId) is not { } projectile || projectile.Get<BulletHandler>() is not { } bullet)
            return;
        projectile.transform.position = splitTransform.position;
        bullet.init(SpitSpeed, 0, new Hit(SpitDamage) { from = sceneObject, means = Means.Poison });
        // Keeps the flight level by reusing the projectile's height, so its position must be set
        // before.
        bullet.setTarget((transform.position + transform.forward * SpitRange) with { Y = projectile.transform.position.Y });
        bullet.MaxRange = SpitRange;
        bullet.OnDestroyAction += leaveToxicAura;
    }

    private static void leaveToxicAura(SceneObject projectile)
    {
        if (PoolConfig.Take(PoolIds.POOLED_TOXIC_AURA) is not { } aura)
            return;
        // Must come before OnDeath, which looks for victims and older clouds around the aura's own
        // position.
        aura.transform.position = projectile.transform.position with { Y = AuraHeight };
        aura.Get<ToxicAuraHandler>()!.OnDeath(projectile);
    }
}
