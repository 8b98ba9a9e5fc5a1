using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// A bomb that the dead throw. Its fuse burns from when it lies: it ticks, swells, glows and shakes until it goes off; at once if it touches the
/// player or is shot.
/// </summary>
public sealed class BomberBombExploder : SelfExploder
{
    private const float TickSeconds = 0.5f, LastShare = 0.9f, MostShake = 0.6f, RestHeight = 0.2f, FallSpeed = 6;
    private const float ShadowHeight = 0.05f, SmallestShadow = 0.35f, SmallestFrom = 5;

    public SoundIds tickSound = SoundIds.SOUND_NONE;

    /// <summary>How much it swells with each tick.</summary>
    public float ScaleMultiplier = 2;
    public Transform body = null!;

    /// <summary>Its colour changes from the first to the second with each tick, and at last to white.</summary>
    public MeshRenderer skin = null!;
    public Color StartColor = Color.White, EndColor = Color.White;

    /// <summary>Once it is shot to pieces the bomb goes off. It is there as soon as the bomb lies: on its way, it would stop every shot at the thrower.</summary>
    public HealthHandler? shell;
    public GroundRing? warning;

    /// <summary>Lies on the ground below it: the higher it flies, the smaller.</summary>
    public Transform? shadow;

    private Vector3 _shadowSize;
    private float _tick, _shake;
    private TrailRenderer? _trail;

    public BomberBombExploder() => triggerOnCollision = true;

    /// <summary>Whom it hurts doesn't turn on the thrower.</summary>
    public override void assignOwner(SceneObject? owner) { }

    private protected override DamageType damageType => DamageType.TYPE_DEFAULT;
    private protected override bool mayExplode => true;

    public override void react(SceneObject target)
    {
        if (target.tag == "Player")
            explode();
        else
            Land();
    }

    public override void reset()
    {
        base.reset();
        Get<MovementHandler>()!.enabled = true;
        (_tick, _shake) = (0, 0);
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
        if (_isActive)
            return;
        (_isActive, _lifeStart) = (true, Time.now);
        _trail?.isEmitting = false;
        shell?.sceneObject.SetActive(true);
        Get<MovementHandler>()!.enabled = false;
    }

    protected override void Awake() => (_trail, _shadowSize) = (Get<TrailRenderer>(), shadow?.localScale ?? default);

    protected override void Update()
    {
        float share = (Time.now - _lifeStart) / lifeTime;
        if (shell?.isDead() == true || (_isActive && share >= 1))
        {
            explode();
            return;
        }
        shell?.transform.rotation = Quaternion.Identity; // stands upright over it, however it flies
        if (!_isActive)
        {
            if (Get<LinearMovementHandler>()!.hasPassedGoal)
                Land();
            return;
        }
        transform.position = transform.position with { Y = MathF.Max(RestHeight, transform.position.Y - FallSpeed * Time.delta) };
        float swell = MathF.Sin(2 * MathF.PI * _tick), most = share < LastShare ? ScaleMultiplier : ScaleMultiplier * 1.5f;
        body.localScale = new Vector3(float.Lerp(1, most, MathF.Max(0, swell)));
        skin.tint = Color.Mix(StartColor, share < LastShare ? EndColor : Color.White, MathF.Min(1, 2 * _tick));
        if (share >= LastShare)
        {
            _shake += Time.delta;
            body.localPosition = new Vector3(Chance.Sparkle.Range(-1f, 1), Chance.Sparkle.Range(-1f, 1), 0) * (MostShake * _shake);
        }
        if (warning != null)
        {
            warning.sceneObject.SetActive(true);
            (warning.radius, warning.share) = (getDamageRadius(), share);
        }
        _tick += Time.delta;
        if (_tick < TickSeconds)
            return;
        _tick -= TickSeconds;
        AudioManager.Instance?.playSoundAtPosition(tickSound, transform.position);
    }

    protected override void LateUpdate()
    {
        if (shadow == null)
            return;
        var place = transform.position;
        (shadow.position, shadow.rotation) = (place with { Y = ShadowHeight }, Quaternion.Identity);
        shadow.localScale = _shadowSize * float.Lerp(1, SmallestShadow, Math.Clamp(place.Y / SmallestFrom, 0, 1));
    }
}
