namespace Grimsquad.Combat;

/// <summary>
/// A pooled projectile. The shooter takes it from the pool, places it at the muzzle, calls <see cref="init"/> and aims it. The mover on the
/// same object then moves it, and <see cref="collidedWith"/> handles what it touches. It ends when it is switched off.
/// </summary>
public partial class BulletHandler : Component, IResetable
{
    private const float timeWithoutForce = 0.5f;
    private const float PushFactor = 500;

    /// <summary>Time when any bullet last hit a living enemy. In a burst only the first bullet pushes with full force.</summary>
    private static readonly SceneValue<float> bulletForceTimeStamp = new(static () => -1);

    /// <summary>The side that it doesn't hurt, set on the template.</summary>
    public HealthType type;

    /// <summary>Does no damage itself, because its hit reaction does.</summary>
    public bool noDirectDamage;

    /// <summary>Hits each victim again after <see cref="fireRate"/> seconds, for as long as it stays in contact.</summary>
    public bool staticBullet;
    public float fireRate;

    /// <summary>Strength of the push on a killed body.</summary>
    public float BulletForce;

    private protected MovementHandler? _movementHandler;
    private BulletHitReaction? _hitReaction;

    /// <summary>What a static bullet has hit within the last <see cref="fireRate"/> seconds, and when.</summary>
    private readonly List<(SceneObject touched, float time)> _latestHits = [];

    /// <summary>What it does to each victim.</summary>
    public Hit hit { get; private set; } = new(0);

    public MovementHandler? MovementHandler => _movementHandler;

    public SceneObject? getOwner() => hit.from;

    /// <param name="bulletNr">Its number in a volley.</param>
    public void init(float speed, float bulletForce, Hit hit, int bulletNr = 0, bool DoNotPlaySpawnSound = false)
    {
        _timestamp = Time.now;
        _latestHits.Clear();
        _movementHandler ??= Get<MovementHandler>();
        if (_movementHandler != null)
            _movementHandler.speed = speed;
        this.hit = hit;
        BulletForce = bulletForce;
        _hitReaction ??= Get<BulletHitReaction>();
        if (hit.from?.Get<HealthHandler>() is { isGiant: true } giant)
            transform.localScale *= giant.giantScale;
        _hitReaction?.Take(hit);
        StartPosition = transform.position;
        (_movementHandler as IBulletOfGroup)?.SetNumber(bulletNr);
        _trail?.Clear();
        if (!DoNotPlaySpawnSound)
            PlaySpawnSound(); // bullets of the game have none
    }

    // The physics report the beginning of a contact once, and to static bullets also each step that it lasts

    protected override void OnTriggerEnter(Collider other)
    {
        if (IsAir(other) || _passesWalls && other.Get<HealthHandler>() == null)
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

    /// <summary>Triggers such as zones, pickups and transparent houses don't stop bullets.</summary>
    private static bool IsAir(Collider other) => other.isTrigger && other.Get<HealthHandler>() == null && other.sceneObject.tag != "Bullet";

    /// <summary>Handles a contact: hurts a victim of another side, and then flies on, leaps on or ends.</summary>
    public virtual void collidedWith(SceneObject obj)
    {
        var victim = obj.Get<HealthHandler>();
        if (victim != null && (victim.type == type || FliesOver(victim)) || staticBullet && !IsDue(obj))
            return;
        bool hasVictimSounded = false;
        if (victim != null)
        {
            _movementHandler?.setTarget(null);
            if (!victim.isDead())
            {
                Hurt(victim);
                hasVictimSounded = victim.playBulletHitSound();
            }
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
        PlayHitSound(isOnVictim: victim != null, hasVictimSounded);
    }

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

    private void Hurt(HealthHandler victim)
    {
        if (BulletForce < 1 || Time.now - bulletForceTimeStamp.value < timeWithoutForce)
            BulletForce = 1;
        bulletForceTimeStamp.value = Time.now;
        float damage = hit.damage * FindModifier(victim); // always 1 in the game
        if (noDirectDamage || victim.sceneObject == getOwner())
            return;
        victim.getHit(hit with { damage = damage, push = transform.forward * BulletForce * PushFactor });
        if (IndirectRangeDamage)
            Splash(victim, damage);
    }
}
