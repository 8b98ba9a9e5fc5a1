using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// A bomb that the dead throw. On the ground it ticks, swells and shakes until it goes off; at once if it touches the player.
/// </summary>
public sealed class BomberBombExploder : BulletHitReaction, IResetable
{
    private const float Push = 1000, ShakeFactor = 1.65f, EffectLift = 0.2f, TickSeconds = 0.5f, LastShare = 0.9f, RestHeight = 0.2f, FallSpeed = 6;

    /// <summary>The fuse, in seconds from when it lies.</summary>
    public float LifeTime = 1.2f;
    public float dmgRadius = 2.2f, cameraShakeStrength;
    public HealthType[] targetTypes = [];
    public PoolIds explodeEffect = PoolIds.POOLED_UNNASSIGNED;
    public SoundIds soundEffect = SoundIds.SOUND_NONE, tickSound = SoundIds.SOUND_NONE;

    /// <summary>How much it swells with each tick.</summary>
    public float ScaleMultiplier = 1.5f;
    public Transform body = null!;
    public GroundRing? warning;

    private float _startLifeTime, _tick;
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
        (_hasExploded, _isTicking, _tick) = (false, false, 0);
        body.localScale = Vector3.One;
        body.localPosition = Vector3.Zero;
        warning?.sceneObject.SetActive(false);
    }

    /// <summary>It has come down.</summary>
    public void Land()
    {
        if (_isTicking)
            return;
        (_isTicking, _startLifeTime) = (true, Time.now);
        Get<MovementHandler>()!.enabled = false;
    }

    public void Explode()
    {
        if (_hasExploded)
            return;
        _hasExploded = true;
        var place = transform.position;
        float damage = Get<BulletHandler>()!.damage;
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
                if (info.healthHandler is { } health && Array.IndexOf(targetTypes, health.type) >= 0)
                    health.getHit(Ways.To(place, info.obj.transform.position) * Push, damage, DamageType.TYPE_DEFAULT, null);
            }
        }
        AudioManager.Instance?.playSoundAtPosition(soundEffect, place);
        sceneObject.SetActive(false);
    }

    protected override void Update()
    {
        if (!_isTicking)
        {
            var mover = Get<MovementHandler>()!;
            if (Vector3.Dot(mover.getDirectionVector(), transform.forward) <= 0)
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
        if (share >= LastShare)
            body.localPosition = new Vector3(Chance.Sparkle.Range(-0.06f, 0.06f), 0, Chance.Sparkle.Range(-0.06f, 0.06f));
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
