using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// A pooled projectile. The shooter takes it from the pool, places it at the muzzle, calls <see cref="init"/> and aims it. The mover on the
/// same object then moves it. It ends when it is switched off.
/// </summary>
public partial class BulletHandler : Component, IResetable
{
    /// <summary>The side that it doesn't hurt, set on the template.</summary>
    public HealthType type;

    /// <summary>Sound of the shot.</summary>
    public AudioSourceAndClips? BulletSpawnAudioSourceAndClipsToPlay;

    /// <summary>Marks the place where it will land.</summary>
    public PoolIds effectOnSetTarget = PoolIds.POOLED_UNNASSIGNED;
    public bool OverrideEffectOnSetYPosition = true;
    public float OverrideEffectOnSetYPositionValue;

    /// <summary>How far it aims ahead of a moving target; 1 is exact.</summary>
    public float increasePrecision;

    private static int LastBulletSpawnSoundId = -1;
    private protected MovementHandler? _movementHandler;
    private BulletHitReaction? _hitReaction;
    private TrailRenderer? _trail;

    /// <summary>What it does to each victim.</summary>
    public Hit hit { get; private set; } = new(0);

    public MovementHandler? MovementHandler => _movementHandler;

    /// <summary>Scale on the template.</summary>
    public Vector3 startScale { get; private set; }

    public SceneObject? getOwner() => hit.from;

    public virtual void reset() => transform.localScale = startScale;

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
}
