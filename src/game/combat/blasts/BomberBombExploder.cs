using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// A thrown bomb of an enemy. Its fuse starts when it lands: it ticks, swells, glows and shakes until it explodes. It explodes at once if
/// it touches the player or is shot.
/// </summary>
public sealed class BomberBombExploder : SelfExploder
{
    private const float TickSeconds = 0.5f, LastShare = 0.9f, MostShake = 0.6f, RestHeight = 0.2f, FallSpeed = 6;
    private const float ShadowHeight = 0.05f, SmallestShadow = 0.35f, SmallestFrom = 5;

    public SoundIds tickSound = SoundIds.SOUND_NONE;

    /// <summary>Factor by which it swells with each tick.</summary>
    public float ScaleMultiplier = 2;
    public Transform body = null!;

    /// <summary>The tinted mesh. Its colour changes from the first to the second with each tick, and to white at the end.</summary>
    public MeshRenderer skin = null!;
    public Color StartColor = Color.White, EndColor = Color.White;

    /// <summary>The part that can be shot. It appears when the bomb lands; in the air it would stop every shot at the thrower.</summary>
    public HealthHandler? shell;
    public GroundRing? warning;

    /// <summary>Shadow on the ground, smaller the higher the bomb flies.</summary>
    public Transform? shadow;

    private Vector3 _shadowSize;
    private float tick, shake;
    private TrailRenderer? _trail;

    public BomberBombExploder() => triggerOnCollision = true;

    /// <summary>Ignores the owner, so that victims don't turn on the thrower.</summary>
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
        (tick, shake) = (0, 0);
        _trail?.isEmitting = true;
        body.localScale = Vector3.One;
        body.localPosition = Vector3.Zero;
        skin.tint = StartColor;
        shell?.sceneObject.SetActive(false);
        shell?.reset();
        warning?.sceneObject.SetActive(false);
    }

    /// <summary>Lights the fuse and stops the flight.</summary>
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
        shell?.transform.rotation = Quaternion.Identity; // stays upright while the bomb tumbles
        if (_isActive)
            Threaten(share);
        else if (Get<LinearMovementHandler>()!.hasPassedGoal)
            Land();
    }

    protected override void LateUpdate()
    {
        if (shadow == null)
            return;
        var place = transform.position;
        (shadow.position, shadow.rotation) = (place with { Y = ShadowHeight }, Quaternion.Identity);
        shadow.localScale = _shadowSize * float.Lerp(1, SmallestShadow, Math.Clamp(place.Y / SmallestFrom, 0, 1));
    }

    /// <summary>Sinks to the ground, ticks, swells and glows, and shakes at the end.</summary>
    /// <param name="share">The burnt share of the fuse.</param>
    private void Threaten(float share)
    {
        transform.position = transform.position with { Y = MathF.Max(RestHeight, transform.position.Y - FallSpeed * Time.delta) };
        float swell = MathF.Sin(2 * MathF.PI * tick), most = share < LastShare ? ScaleMultiplier : ScaleMultiplier * 1.5f;
        body.localScale = new Vector3(float.Lerp(1, most, MathF.Max(0, swell)));
        skin.tint = Color.Mix(StartColor, share < LastShare ? EndColor : Color.White, MathF.Min(1, 2 * tick));
        if (share >= LastShare)
        {
            shake += Time.delta;
            body.localPosition = new Vector3(Chance.Sparkle.Range(-1f, 1), Chance.Sparkle.Range(-1f, 1), 0) * (MostShake * shake);
        }
        if (warning != null)
        {
            warning.sceneObject.SetActive(true);
            (warning.radius, warning.fill) = (GroundSigns.Around(getDamageRadius()), share);
            HitWeight.Show(warning, DamageTo(HealthType.TYPE_FRIENDLY));
        }
        tick += Time.delta;
        if (tick < TickSeconds)
            return;
        tick -= TickSeconds;
        AudioManager.Instance?.playSoundAtPosition(tickSound, transform.position);
    }
}
