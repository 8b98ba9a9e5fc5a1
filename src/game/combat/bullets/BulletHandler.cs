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
    private const float EffectLift = 0.2f;

    /// <summary>The side that it doesn't hurt, set on the template.</summary>
    public HealthType type;

    /// <summary>Lifetime in seconds, used only without a range.</summary>
    public float maxLife;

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

    /// <summary>Effect of a hit. Each bullet keeps one copy.</summary>
    public Template? hitFxPrefab;

    /// <summary>Also shows the hit effect where the bullet ends in the air.</summary>
    public bool showHitFxOnDestroy;

    /// <summary>Marks the place where it will land.</summary>
    public PoolIds effectOnSetTarget = PoolIds.POOLED_UNNASSIGNED;
    public bool OverrideEffectOnSetYPosition = true;
    public float OverrideEffectOnSetYPositionValue;

    /// <summary>Effects on the ground: below some hits, where the bullet ends, and where its range ends.</summary>
    public PoolIds effectAfterBulletOnGround = PoolIds.POOLED_UNNASSIGNED, effectAfterDestroyingBullet = PoolIds.POOLED_UNNASSIGNED,
        EndOfRangeExplosionEffect = PoolIds.POOLED_SPIDER_XPLO;
    public bool EndOfRangeExplosionEffectEnabled;
    public SoundIds EndOfRangeExplosionSound = SoundIds.SOUND_NONE;
    public bool DontDestroyOnMaxRange;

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
    private Effect? _hitFx;
    private float maxRange = -1;
    private float _timestamp, lastFire;
    private Vector3 StartPosition;

    /// <summary>Runs when this flight ends. Subscribers are removed when the next flight starts.</summary>
    public event Action<SceneObject>? OnDestroyAction;

    /// <summary>Distance in metres after which it ends; 0 or less is unlimited.</summary>
    public float MaxRange { set => maxRange = value; }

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
        (this.hit, BulletForce) = (hit, bulletForce);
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

    public void EnableEffectOnBulletTarget(Vector3 point)
    {
        PoolConfig.Show(effectOnSetTarget, OverrideEffectOnSetYPosition ? point with { Y = OverrideEffectOnSetYPositionValue } : point);
    }

    public void destroyBullet(bool hitFx)
    {
        ResetAlphaBlendingValues();
        var place = transform.position;
        sceneObject.SetActive(false);
        if (PoolConfig.Take(effectAfterDestroyingBullet) is { } effect)
        {
            effect.transform.position = place;
            if (getOwner()?.Get<HealthHandler>() is { isGiant: true })
                effect.Get<AreaDamage>()?.ApplyEliteModifiers();
        }
        OnDestroyAction?.Invoke(sceneObject);
        if (hitFx)
            showHitFx();
    }

    /// <summary>Plays the hit effect at the bullet's place.</summary>
    public void showHitFx()
    {
        if (_hitFx == null)
            return;
        (_hitFx.transform.position, _hitFx.transform.rotation) = (transform.position, transform.rotation);
        _hitFx.Play();
    }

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

    protected override void Update()
    {
        float distance = Vector3.Distance(StartPosition, transform.position);
        if (maxRange <= 0 || DontDestroyOnMaxRange)
        {
            if (Time.now - _timestamp > maxLife)
                destroyBullet(showHitFxOnDestroy);
        }
        else if (distance >= maxRange)
        {
            EndOfRange();
        }
        else
        {
            FadeOut(distance / maxRange);
        }
        if (_movementHandler?.hasReachedTarget() == true)
            _movementHandler.setTarget(null);
    }

    private void EndOfRange()
    {
        if (EndOfRangeExplosionEffectEnabled && PoolConfig.Take(EndOfRangeExplosionEffect) is { } effect)
        {
            effect.transform.position = transform.position + new Vector3(0, EffectLift, 0);
            AudioManager.Instance?.playSoundAtPosition(EndOfRangeExplosionSound, transform.position);
        }
        destroyBullet(showHitFxOnDestroy);
    }
}
