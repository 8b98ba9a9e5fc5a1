using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// A bomb that the dead throw. On the ground it ticks, swells, glows and shakes until it goes off; at once if it touches the player or is shot.
/// </summary>
public sealed class BomberBombExploder : BulletHitReaction, IResetable
{
    private const float Push = 1000, ShakeFactor = 1.65f, EffectLift = 0.2f, TickSeconds = 0.5f, LastShare = 0.9f, MostShake = 0.6f, RestHeight = 0.2f, FallSpeed = 6;

    /// <summary>The fuse, in seconds from when it lies.</summary>
    public float LifeTime = 1.2f;
    public float dmgRadius = 2.2f, cameraShakeStrength;
    public HealthType[] targetTypes = [];

    /// <summary>Times what whoever threw it does.</summary>
    public float damageFactor = 1;

    /// <summary>The share of its harm that is spared the squad.</summary>
    public float friendlyFireReduction;

    /// <summary>Comes over all whom it hurts.</summary>
    public StatusEffectIds effect;
    public float effectDuration, effectDps;
    public PoolIds explodeEffect = PoolIds.POOLED_UNNASSIGNED;
    public SoundIds soundEffect = SoundIds.SOUND_NONE, tickSound = SoundIds.SOUND_NONE;

    /// <summary>How much it swells with each tick.</summary>
    public float ScaleMultiplier = 2;
    public Transform body = null!;

    /// <summary>Its colour changes from the first to the second with each tick, and at last to white.</summary>
    public MeshRenderer skin = null!;
    public Color StartColor = Color.White, EndColor = Color.White;

    /// <summary>Once it is shot to pieces the bomb goes off. It is there as soon as the bomb lies: on its way, it would stop every shot at the thrower.</summary>
    public HealthHandler? shell;
    public GroundRing? warning;

    private float _startLifeTime, _tick, _shake;
    private TrailRenderer? _trail;
    private bool _isTicking, _hasExploded;

    public override void react(SceneObject target)
    {
        if (target.tag == "Player")
            Explode();
        else
            Land();
    }

    public void reset()
    {
        Get<MovementHandler>()!.enabled = true;
        (_hasExploded, _isTicking, _tick, _shake) = (false, false, 0, 0);
        _trail?.isEmitting = true;
        body.localScale = Vector3.One;
        body.localPosition = Vector3.Zero;
        skin.tint = StartColor;
        shell?.sceneObject.SetActive(false);
        shell?.reset();
        warning?.sceneObject.SetActive(false);
    }

    /// <summary>It has come down.</summary>
    public void Land()
    {
        if (_isTicking)
            return;
        (_isTicking, _startLifeTime) = (true, Time.now);
        _trail?.isEmitting = false;
        shell?.sceneObject.SetActive(true);
        Get<MovementHandler>()!.enabled = false;
    }

    public void Explode()
    {
        if (_hasExploded)
            return;
        _hasExploded = true;
        var place = transform.position;
        float damage = Get<BulletHandler>()!.damage * damageFactor;
        if (cameraShakeStrength > 0)
            Fight.Instance?.SetCameraShake(cameraShakeStrength * ShakeFactor, 7, 0.5f, true);
        if (PoolConfig.Take(explodeEffect) is { } blast)
        {
            blast.transform.position = place + new Vector3(0, EffectLift, 0);
            blast.transform.localScale = new Vector3(dmgRadius * 2);
        }
        if (LevelInfo.Instance is { } around)
        {
            using var hit = Nearby.Find(around, place, dmgRadius);
            foreach (var info in hit.list)
            {
                if (info.healthHandler is not { } health || Array.IndexOf(targetTypes, health.type) < 0)
                    continue;
                float share = health.type == HealthType.TYPE_FRIENDLY ? 1 - friendlyFireReduction : 1;
                health.getHit(Ways.To(place, info.obj.transform.position) * Push, share * damage, DamageType.TYPE_DEFAULT, null);
                if (effect != StatusEffectIds.STATUS_NONE)
                    info.obj.Get<StatusEffectHandler>()?.applyStatusEffect(effect, effectDuration, effectDps, null, isDamageFromGear: false);
            }
        }
        AudioManager.Instance?.playSoundAtPosition(soundEffect, place);
        sceneObject.SetActive(false);
    }

    protected override void Awake() => _trail = Get<TrailRenderer>();

    protected override void Update()
    {
        if (shell?.isDead() == true)
        {
            Explode();
            return;
        }
        shell?.transform.rotation = Quaternion.Identity; // stands upright over it, however it flies
        if (!_isTicking)
        {
            if (Get<LinearMovementHandler>()!.hasPassedGoal)
                Land();
            return;
        }
        transform.position = transform.position with { Y = MathF.Max(RestHeight, transform.position.Y - FallSpeed * Time.delta) };
        float share = (Time.now - _startLifeTime) / LifeTime;
        if (share >= 1)
        {
            Explode();
            return;
        }
        float swell = MathF.Sin(2 * MathF.PI * _tick), most = share < LastShare ? ScaleMultiplier : ScaleMultiplier * 1.5f;
        body.localScale = new Vector3(float.Lerp(1, most, MathF.Max(0, swell)));
        skin.tint = Color.Mix(StartColor, share < LastShare ? EndColor : Color.White, MathF.Min(1, 2 * _tick));
        if (share >= LastShare)
        {
            _shake += Time.delta;
            body.localPosition = new Vector3(Chance.Sparkle.Range(-1f, 1), 0, Chance.Sparkle.Range(-1f, 1)) * (MostShake * _shake);
        }
        if (warning != null)
        {
            warning.sceneObject.SetActive(true);
            (warning.radius, warning.share) = (dmgRadius, share);
        }
        _tick += Time.delta;
        if (_tick < TickSeconds)
            return;
        _tick -= TickSeconds;
        AudioManager.Instance?.playSoundAtPosition(tickSound, transform.position);
    }
}
