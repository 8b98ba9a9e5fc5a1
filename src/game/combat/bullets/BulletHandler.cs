using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The kinds of hits on which a bullet's sound is played.</summary>
public enum AudioPlayOnMode { ALL_OBJECTS, NON_ALIVE, PLAYER, NPC, ALL_CHARACTERS }

/// <summary>
/// A pooled projectile. The shooter takes it from the pool, places it at the muzzle, calls <see cref="init"/> and aims it. The mover on the
/// same object then moves it. It ends when it is switched off.
/// </summary>
public partial class BulletHandler : Component, IResetable
{
    private const float timeWithoutForce = 0.5f;
    private const float PushFactor = 500;
    private const float RicochetRadius = 5;

    /// <summary>Time when any bullet last hit a living enemy. In a burst only the first bullet pushes with full force.</summary>
    private static float bulletForceTimeStamp = -1;

    /// <summary>The side that it doesn't hurt, set on the template.</summary>
    public HealthType type;

    /// <summary>
    /// Whether it ends at the first hit. Otherwise it flies through the living, and with the second option through everything.
    /// </summary>
    public bool removeOnHit, penetrateNonAliveObjects;

    /// <summary>Hits those in contact again after each <see cref="fireRate"/> seconds.</summary>
    public bool staticBullet;
    public float fireRate;

    public SoundIds hitSound = SoundIds.SOUND_NONE;

    /// <summary>Plays the hit sound even if the victim has a sound of its own.</summary>
    public bool PlayHitSoundOnEnemiesHitToo;
    public AudioPlayOnMode BulletHitPlayedOnMode;

    /// <summary>Sound of the shot.</summary>
    public AudioSourceAndClips? BulletSpawnAudioSourceAndClipsToPlay;

    /// <summary>Marks the place where it will land.</summary>
    public PoolIds effectOnSetTarget = PoolIds.POOLED_UNNASSIGNED;
    public bool OverrideEffectOnSetYPosition = true;
    public float OverrideEffectOnSetYPositionValue;

    public float BulletForce;

    /// <summary>Does no damage itself, because its hit reaction does.</summary>
    public bool noDirectDamage;

    /// <summary>Gives a share of its damage to others near the victim.</summary>
    public bool IndirectRangeDamage;
    public HealthType[] IndirectRangeDamageTypes = [];
    public float IndirectRangeDamageRadius = 5, IndirectRangeDamagePercent = 20;

    /// <summary>How far it aims ahead of a moving target; 1 is exact.</summary>
    public float increasePrecision;

    private static int LastBulletSpawnSoundId = -1;
    private protected MovementHandler? _movementHandler;
    private BulletHitReaction? _hitReaction;
    private TrailRenderer? _trail;
    private float lastFire;

    /// <summary>What it does to each victim.</summary>
    public Hit hit { get; private set; } = new(0);

    public MovementHandler? MovementHandler => _movementHandler;

    /// <summary>Scale on the template.</summary>
    public Vector3 startScale { get; private set; }

    public SceneObject? getOwner() => hit.from;
    public virtual bool shouldPenetrate() => !removeOnHit;
    public virtual bool shouldRicochet() => false;
    public virtual float getDmgModifier(SceneObject target) => 1;

    public virtual void reset() => transform.localScale = startScale;

    /// <param name="bulletNr">Its number in a volley.</param>
    public void init(float speed, float bulletForce, Hit hit, int bulletNr = 0, bool DoNotPlaySpawnSound = false)
    {
        _timestamp = Time.now;
        _movementHandler ??= Get<MovementHandler>();
        if (_movementHandler != null)
            _movementHandler.speed = speed;
        this.hit = hit;
        BulletForce = bulletForce;
        _hitReaction ??= Get<BulletHitReaction>();
        if (hit.from?.Get<HealthHandler>() is { isGiant: true } giant)
            transform.localScale *= giant.giantScale;
        (_hitReaction as SelfExploder)?.Take(hit);
        StartPosition = transform.position;
        (_movementHandler as IBulletOfGroup)?.SetNumber(bulletNr);
        _trail?.Clear();
        if (!DoNotPlaySpawnSound)
            BulletSpawnAudioSourceAndClipsToPlay?.PlaySound(ref LastBulletSpawnSoundId);
    }

    /// <summary>Aims at a place.</summary>
    public void setTarget(Vector3 point)
    {
        _movementHandler?.setTarget(point);
        transform.LookAt(point);
        EnableEffectOnBulletTarget(point);
    }

    /// <summary>Aims at a target, or ahead of it if the bullet leads its targets.</summary>
    public void setTarget(SceneObject target)
    {
        _movementHandler?.setTarget(target);
        if (increasePrecision > 0 && _movementHandler != null)
        {
            var point = target.Get<Collider>() is { } body ? body.bounds.center : target.transform.position;
            var pace = target.Get<MovementHandler>() is { } walker ? walker.getDirectionVector() * walker.speed
                : target.Get<Agent>() is { } agent ? agent.velocity : Vector3.Zero;
            point += pace * (_movementHandler.getTimeToTarget() * increasePrecision);
            setTarget(point);
        }
        EnableEffectOnBulletTarget(target.transform.position);
    }

    public void EnableEffectOnBulletTarget(Vector3 point) =>
        PoolConfig.Show(effectOnSetTarget, OverrideEffectOnSetYPosition ? point with { Y = OverrideEffectOnSetYPositionValue } : point);

    protected override void Awake()
    {
        _movementHandler = Get<MovementHandler>();
        _trail = Get<TrailRenderer>();
        startScale = transform.localScale;
        if (hitFxPrefab == null)
            return;
        var fx = hitFxPrefab.Create();
        // The effect outlives the bullet, but is destroyed with the bullet's pool.
        _hitFx = fx.Get<Effect>();
        fx.SetActive(false);
    }

    protected override void OnEnable()
    {
        _timestamp = Time.now;
        OnDestroyAction = null;
    }

    protected override void OnDestroy() => SceneObject.Destroy(_hitFx?.sceneObject);

    /// <summary>Handles a contact. The physics report each contact once.</summary>
    public virtual void collidedWith(SceneObject obj)
    {
        var touched = obj.Get<HealthHandler>();
        if (touched != null && touched.type == type)
            return;
        bool playSound = true;
        if (touched != null)
            playSound = HitActor(obj, touched);
        else
            _hitReaction?.react(obj);

        if (obj.tag == "Bullet")
            return;
        showHitFx();
        bool fliesOn = shouldPenetrate() && (touched != null || penetrateNonAliveObjects);
        if (fliesOn)
            return;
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
        collidedWith(other.sceneObject);
        MarkGround(other.sceneObject);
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
