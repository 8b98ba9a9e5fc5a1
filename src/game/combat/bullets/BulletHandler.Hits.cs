using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The kinds of hits on which a bullet's sound is played.</summary>
public enum AudioPlayOnMode { ALL_OBJECTS, NON_ALIVE, PLAYER, NPC, ALL_CHARACTERS }

/// <summary>What a bullet does to those whom it touches, and whether it flies on.</summary>
public partial class BulletHandler
{
    private const float timeWithoutForce = 0.5f;
    private const float PushFactor = 500;
    private const float RicochetRadius = 5;

    /// <summary>Time when any bullet last hit a living enemy. In a burst only the first bullet pushes with full force.</summary>
    private static float bulletForceTimeStamp = -1;

    /// <summary>Hits each victim again after <see cref="fireRate"/> seconds, for as long as it stays in contact.</summary>
    public bool staticBullet;
    public float fireRate;

    public SoundIds hitSound = SoundIds.SOUND_NONE;

    /// <summary>Plays the hit sound even if the victim has a sound of its own.</summary>
    public bool PlayHitSoundOnEnemiesHitToo;
    public AudioPlayOnMode BulletHitPlayedOnMode;

    /// <summary>Strength of the push on a killed body.</summary>
    public float BulletForce;

    /// <summary>Does no damage itself, because its hit reaction does.</summary>
    public bool noDirectDamage;

    /// <summary>Gives a share of its damage to others near the victim.</summary>
    public bool IndirectRangeDamage;
    public HealthType[] IndirectRangeDamageTypes = [];
    public float IndirectRangeDamageRadius = 5, IndirectRangeDamagePercent = 20;

    /// <summary>What a static bullet has hit within the last <see cref="fireRate"/> seconds, and when.</summary>
    private readonly List<(SceneObject touched, float time)> _latestHits = [];

    public virtual bool shouldPenetrate() => !removeOnHit;
    public virtual bool shouldRicochet() => false;
    public virtual float getDmgModifier(SceneObject target) => 1;

    // Triggers such as zones, pickups and transparent houses don't stop bullets.
    protected override void OnTriggerEnter(Collider other)
    {
        if (IsAir(other))
            return;
        collidedWith(other.sceneObject);
        MarkGround(other.sceneObject);
    }

    protected override void OnCollisionEnter(Collision contact) => collidedWith(contact.sceneObject);

    protected override void OnTriggerStay(Collider other)
    {
        if (staticBullet && !IsAir(other))
            collidedWith(other.sceneObject);
    }

    protected override void OnCollisionStay(Collision contact)
    {
        if (staticBullet)
            collidedWith(contact.sceneObject);
    }

    private static bool IsAir(Collider other) => other.isTrigger && other.Get<HealthHandler>() == null && other.sceneObject.tag != "Bullet";

    /// <summary>Whether a static bullet may hit it now. If so, the hit is noted.</summary>
    private bool IsDue(SceneObject touched)
    {
        for (int i = _latestHits.Count - 1; i >= 0; i--)
        {
            if (Time.now - _latestHits[i].time > fireRate)
                _latestHits.RemoveAt(i);
            else if (_latestHits[i].touched == touched)
                return false;
        }
        _latestHits.Add((touched, Time.now));
        return true;
    }

    /// <summary>Handles a contact. The physics report its beginning once, and to static bullets also each step that it lasts.</summary>
    public virtual void collidedWith(SceneObject obj)
    {
        var victim = obj.Get<HealthHandler>();
        if (victim != null && victim.type == type || staticBullet && !IsDue(obj))
            return;
        bool isHeard = IsHeardOn(isAlive: victim != null);
        if (victim != null)
        {
            _movementHandler?.setTarget(null);
            if (!victim.isDead())
            {
                Hurt(victim);
                if (victim.playBulletHitSound())
                    isHeard &= PlayHitSoundOnEnemiesHitToo;
            }
            if (_hitReaction != null)
                getOwner()?.Get<AttackHandler>()?.enemyHit();
        }
        _hitReaction?.react(obj);

        if (obj.tag == "Bullet")
            return;
        showHitFx();
        bool fliesOn = shouldPenetrate() && (victim != null || penetrateNonAliveObjects);
        if (fliesOn)
            return;
        if (shouldRicochet())
            Ricochet();
        else
            destroyBullet(hitFx: false);
        if (isHeard)
            AudioManager.Instance?.playSoundAtPosition(hitSound, transform.position);
    }

    private void Hurt(HealthHandler victim)
    {
        if (BulletForce < 1 || MathF.Abs(Time.now - bulletForceTimeStamp) < timeWithoutForce)
            BulletForce = 1;
        bulletForceTimeStamp = Time.now;
        float modifier = TakeModifier(victim);
        if (noDirectDamage || victim.sceneObject == getOwner())
            return;
        victim.getHit(hit with { damage = modifier * hit.damage, push = transform.forward * BulletForce * PushFactor });
        if (IndirectRangeDamage)
            Splash(victim, modifier);
    }

    /// <summary>Bullets that hurt this victim more than others hit critically. No bullet of the game does so at present.</summary>
    private float TakeModifier(HealthHandler victim)
    {
        float modifier = getDmgModifier(victim.sceneObject);
        if (modifier > 1.1f && hit.type == DamageType.TYPE_DEFAULT)
            hit = hit with { type = DamageType.TYPE_CRITICAL };
        return modifier;
    }

    private bool IsHeardOn(bool isAlive) => BulletHitPlayedOnMode switch
    {
        AudioPlayOnMode.ALL_OBJECTS => true,
        AudioPlayOnMode.NON_ALIVE => !isAlive,
        _ => isAlive,
    };

    private void Splash(HealthHandler victim, float modifier)
    {
        var place = transform.position;
        using var around = Nearby.Find(place, IndirectRangeDamageRadius);
        foreach (var info in around)
        {
            if (info.healthHandler is { } near && near != victim && Array.IndexOf(IndirectRangeDamageTypes, near.type) >= 0)
                near.getHit(new Hit(modifier * hit.damage * IndirectRangeDamagePercent / 100, DamageType.TYPE_CRITICAL)
                    { means = hit.means, push = Ways.To(place, info.obj.transform.position) * PushFactor });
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
}
