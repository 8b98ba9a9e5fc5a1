using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>A bullet's flight, from its aim to the end of its range or lifetime.</summary>
public partial class BulletHandler
{
    private const float EffectLift = 0.2f;

    /// <summary>How far it aims ahead of a moving target; 1 is exact.</summary>
    public float increasePrecision;

    /// <summary>Marks the place where it will land.</summary>
    public PoolIds effectOnSetTarget = PoolIds.POOLED_UNNASSIGNED;

    /// <summary>The radius of that mark in metres: how far around the place it will hurt.</summary>
    public float markRadius = 0.9f;

    /// <summary>The height in metres of the light around the mark. Low light means something solid, not a fire.</summary>
    public float markHeight = 0.05f;

    /// <summary>Whether the mark fills until the landing. That of a bomb only fills while its fuse burns there.</summary>
    public bool markFills = true;
    [SetOutside] public bool OverrideEffectOnSetYPosition = true;
    public float OverrideEffectOnSetYPositionValue;

    /// <summary>Lifetime in seconds, used only without a range.</summary>
    public float maxLife;

    /// <summary>Whether it ends at the first hit, and what it passes otherwise. Templates choose these with a preset below.</summary>
    public bool removeOnHit { get; private set; }
    public bool penetrateNonAliveObjects { get; private set; }
    public bool DontDestroyOnMaxRange => penetrateNonAliveObjects;

    public PoolIds effectAfterDestroyingBullet = PoolIds.POOLED_UNNASSIGNED;
    [SetOutside] public PoolIds EndOfRangeExplosionEffect = PoolIds.POOLED_SPIDER_XPLO;
    public bool EndOfRangeExplosionEffectEnabled;
    public SoundIds EndOfRangeExplosionSound = SoundIds.SOUND_NONE;

    /// <summary>Also shows the hit effect where the bullet ends in the air.</summary>
    public bool showHitFxOnDestroy;

    public bool FadeOutOnRangeEnd;

    /// <summary>Share of the range at which fading starts.</summary>
    [SetOutside] public float FadeOutStartPoint = 0.8f;

    /// <summary>Alpha lost a second.</summary>
    public float FadeOutSpeed;
    public List<IFadeable> ComponentsToFadeOut = [];

    private float[]? OriginalAlphaValues;
    private TrailRenderer? _trail;
    private float maxRange = -1;
    private float _timestamp;
    private bool _passesWalls;
    private Vector3 StartPosition, _landing;

    /// <summary>Runs when this flight ends. Subscribers are removed when the next flight starts.</summary>
    public event Action<SceneObject>? OnDestroyAction;

    /// <summary>Distance in metres after which it ends; 0 or less is unlimited.</summary>
    public float MaxRange { set => maxRange = value; }

    public bool hasLandingMark => effectOnSetTarget != PoolIds.POOLED_UNNASSIGNED;

    /// <summary>Scale on the template.</summary>
    public Vector3 startScale { get; private set; }

    // Presets for templates: what ends the flight

    public void EndAtFirstHit() => (removeOnHit, penetrateNonAliveObjects) = (true, false);

    /// <summary>Flies through the living, and ends at a wall. This is the default.</summary>
    public void PassLiving() => (removeOnHit, penetrateNonAliveObjects) = (false, false);

    /// <summary>Flies through everything, also beyond its range, until its lifetime has passed.</summary>
    /// <param name="lifetime">In seconds.</param>
    public void PassEverything(float lifetime)
    {
        (removeOnHit, penetrateNonAliveObjects) = (false, true);
        maxLife = lifetime;
    }

    public virtual bool shouldPenetrate() => !removeOnHit;

    public virtual void reset() => transform.localScale = startScale;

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

    /// <summary>
    /// Lets it pass walls beside its way, and end at the first one ahead. A stream of fire is so wide that it would otherwise end at once
    /// if the shooter stands at a wall.
    /// </summary>
    /// <param name="start">The place from which walls count, because the stream may start behind the shooter.</param>
    public void EndAtWallAhead(Vector3 start)
    {
        _passesWalls = true;
        showHitFxOnDestroy = Physics.Raycast(start, transform.forward, out var wall, maxRange, 1 << Layers.Default);
        if (showHitFxOnDestroy)
            maxRange = MathF.Min(maxRange, Vector3.Distance(StartPosition, wall.point) - Get<SphereCollider>()!.radius);
    }

    public void EnableEffectOnBulletTarget(Vector3 point)
    {
        _landing = point;
        if (PoolConfig.Take(effectOnSetTarget) is not { } mark)
            return;
        mark.transform.position = OverrideEffectOnSetYPosition ? point with { Y = OverrideEffectOnSetYPositionValue } : point;
        if (mark.Get<GroundRing>() is { } ring)
        {
            (ring.radius, ring.fence) = (markRadius, markHeight);
            HitWeight.Show(ring, hit.damage);
        }
        mark.Get<LandingMark>()?.CountDown(_movementHandler?.getTimeToTarget() ?? 0, markFills);
    }

    /// <summary>Whether it only passes above somebody: things with a landing mark fly in an arc, and hit people in the mark.</summary>
    private bool FliesOver(HealthHandler somebody) => hasLandingMark
        && Vector3.DistanceSquared(somebody.transform.position with { Y = 0 }, _landing with { Y = 0 }) > markRadius * markRadius;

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

    private void FadeOut(float share)
    {
        if (!FadeOutOnRangeEnd || share < FadeOutStartPoint || !sceneObject.activeSelf)
            return;
        OriginalAlphaValues ??= [.. ComponentsToFadeOut.Select(part => part.alpha)];
        foreach (var part in ComponentsToFadeOut)
            part.alpha = MathF.Max(0, part.alpha - FadeOutSpeed * Time.delta);
    }

    private void ResetAlphaBlendingValues()
    {
        for (int i = 0; i < OriginalAlphaValues?.Length; i++)
            ComponentsToFadeOut[i].alpha = OriginalAlphaValues[i];
    }
}
