using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>What happens when a bullet hits, and whether it flies on.</summary>
public partial class BulletHandler
{
    private const float timeWithoutForce = 0.5f;
    private const float PushFactor = 500;
    private const float RicochetRadius = 5;

    /// <summary>Time when any bullet last hit a living enemy. In a burst only the first bullet pushes with full force.</summary>
    private static float bulletForceTimeStamp = -1;

    /// <summary>Handles a contact. The physics report each contact once.</summary>
    public virtual void collidedWith(SceneObject obj)
    {
        var touched = obj.Get<HealthHandler>();
        bool playSound = true;
        if (touched != null)
        {
            if (touched.type == type)
                return;
            playSound = HitActor(obj, touched);
        }
        else
        {
            _hitReaction?.react(obj);
        }

        if (obj.tag == "Bullet")
            return;
        if (shouldPenetrate() && (touched != null || penetrateNonAliveObjects))
        {
            showHitFx();
            return;
        }
        showHitFx();
        if (shouldRicochet())
            Ricochet();
        else
            destroyBullet(hitFx: false);
        if (playSound && IsHeardOn(isAlive: touched != null))
            AudioManager.Instance?.playSoundAtPosition(hitSound, transform.position);
    }

    // Triggers such as zones, pickups and transparent houses don't stop bullets.
    protected override void OnTriggerEnter(Collider other)
    {
        if (IsAir(other))
            return;
        var touched = other.sceneObject;
        collidedWith(touched);
        if (effectAfterBulletOnGround != PoolIds.POOLED_UNNASSIGNED && !touched.name.Contains("Player")
            && touched.tag is not ("Enemy" or "Objective Indicator")
            && Chance.Range(0f, 10f) > 9 && PoolConfig.Take(effectAfterBulletOnGround) is { } mark)
            (mark.transform.localPosition, mark.transform.localRotation) =
                (touched.transform.position with { Y = 0 }, Headings.ToRotation(-90, 0, 0));
    }

    protected override void OnCollisionEnter(Collision contact) => collidedWith(contact.sceneObject);

    protected override void OnTriggerStay(Collider other)
    {
        if (staticBullet && !IsAir(other))
            HitAgain(other.sceneObject);
    }

    protected override void OnCollisionStay(Collision contact)
    {
        if (staticBullet)
            HitAgain(contact.sceneObject);
    }

    private static bool IsAir(Collider other) => other.isTrigger && other.Get<HealthHandler>() == null && other.sceneObject.tag != "Bullet";

    private void HitAgain(SceneObject other)
    {
        if (lastFire >= Time.now - fireRate)
            return;
        lastFire = Time.now;
        collidedWith(other);
    }

    /// <returns>Whether the bullet's own hit sound is played, too.</returns>
    private bool HitActor(SceneObject obj, HealthHandler touched)
    {
        bool playSound = true;
        _movementHandler?.setTarget(null);
        float modifier = getDmgModifier(obj);
        if (modifier > 1.1f && hit.type == DamageType.TYPE_DEFAULT)
            hit = hit with { type = DamageType.TYPE_CRITICAL };
        var owner = getOwner();
        if (!touched.isDead())
        {
            if (BulletForce < 1 || MathF.Abs(Time.now - bulletForceTimeStamp) < timeWithoutForce)
                BulletForce = 1;
            if (!noDirectDamage && obj != owner)
            {
                touched.getHit(hit with { damage = modifier * hit.damage, push = transform.forward * BulletForce * PushFactor });
                if (IndirectRangeDamage)
                    Splash(touched, modifier);
            }
            bulletForceTimeStamp = Time.now;
            if (touched.playBulletHitSound())
                playSound = PlayHitSoundOnEnemiesHitToo;
        }
        if (_hitReaction != null)
        {
            owner?.Get<AttackHandler>()?.enemyHit();
            _hitReaction.react(obj);
        }
        return playSound;
    }

    private void Splash(HealthHandler victim, float modifier)
    {
        var place = transform.position;
        using var around = Nearby.Find(place, IndirectRangeDamageRadius);
        foreach (var info in around)
        {
            if (info.healthHandler is { } near && near != victim && Array.IndexOf(IndirectRangeDamageTypes, near.type) >= 0)
                near.getHit(new Hit(modifier * hit.damage * IndirectRangeDamagePercent / 100, DamageType.TYPE_CRITICAL)
                    { push = Ways.To(place, info.obj.transform.position) * PushFactor });
        }
    }

    /// <summary>Sends the bullet on to another enemy nearby, or else in a random direction ahead.</summary>
    private void Ricochet()
    {
        var place = transform.position;
        using var around = Nearby.Find(place, RicochetRadius);
        foreach (var info in around)
        {
            if (info.healthHandler is { type: HealthType.TYPE_HOSTILE } && Vector3.DistanceSquared(info.obj.transform.position, place) > 2)
            {
                _movementHandler?.setTarget(info.obj);
                return;
            }
        }
        _movementHandler?.setTarget(place + Vector3.Transform(transform.forward, Headings.ToRotation(Chance.Range(-90, 90))));
    }

    private bool IsHeardOn(bool isAlive) => BulletHitPlayedOnMode switch
    {
        AudioPlayOnMode.ALL_OBJECTS => true,
        AudioPlayOnMode.NON_ALIVE => !isAlive,
        _ => isAlive,
    };
}
