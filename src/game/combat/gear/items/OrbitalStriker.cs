/*
 * After reset, Update drives everything frame by frame: WarmUp widens the outer ring, then strikes
 * follow at a fixed interval until their number is reached and the object switches itself off. In
 * the last strikeDelay seconds before a strike, Announce shows the beam and the closing ring,
 * while Follow moves the striker and the beam. Strike deals the damage and forgets target and
 * beam, so that the next round chooses new ones.
 */
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>
/// Fires beams from orbit, one after the other, while it moves after an enemy. Rings on the ground announce each strike,
/// which hits everybody within them.
/// </summary>
public sealed class OrbitalStriker : Component, IResetable
{
    private const float Push = 2000, BeamShare = 0.25f;

    /// <summary>Number of strikes and their damage, unless the cards replace them.</summary>
    [ExternalOnly] public int count;
    [ExternalOnly] public float explosionDmg;
    public Skill? strikesIncreaseSkill, damageIncreaseSkill;
    public float explosionRadius;

    /// <summary>Seconds between two strikes, seconds that each is announced, and seconds before the first.</summary>
    public float interval, strikeDelay, startCooldown;
    public float movementSpeed;
    public PoolIds explosionEffect = PoolIds.POOLED_UNNASSIGNED;

    /// <summary>The ring of the endangered area, and the ring that closes in until the strike.</summary>
    public GroundRing dmgAreaLine = null!, strikeLine = null!;

    [SetOutside] public HealthType targetType = HealthType.TYPE_HOSTILE;
    public HealthType[] damagesTypes = [];
    public SoundIds IncomingStrikeSound = SoundIds.SOUND_NONE;

    private int _strikeCount;
    /// <summary>
    /// _lastStrike holds the time at which the last strike was due, not the frame in which it
    /// happened.
    /// </summary>
    private float _start, _lastStrike;
    private bool _hasStarted, IncomingStrikeSoundTriggered;
    private SceneObject? _target, explosion;
    private VFX_laserBeamSize? vfx_laserBeamSize;

    public float getExplosionDamage() => damageIncreaseSkill.Stat(SkillUpgradeType.DamageIncreaseUpgrade) ?? explosionDmg;

    /// <summary>
    /// A value from the cards replaces count instead of adding to it. Halves are rounded to the
    /// even number, so 2.5 gives 2 strikes.
    /// </summary>
    public int getNumberOfStrikes() => (int)MathF.Round(strikesIncreaseSkill.Stat(SkillUpgradeType.StrikesIncreaseUpgrade) ?? count);

    public void reset()
    {
        _strikeCount = 0;
        _lastStrike = 0;
        _start = Time.now;
        (_hasStarted, IncomingStrikeSoundTriggered) = (false, false);
        _target = null;
        explosion = null;
        vfx_laserBeamSize = null;
    }

    protected override void Start() => PoolConfig.Prepare(explosionEffect);

    protected override void OnEnable()
    {
        dmgAreaLine.radius = 0.01f;
        strikeLine.enabled = false;
    }

    protected override void Update()
    {
        // Searches only while the field is null, which is why Follow and Strike clear it to get
        // another target.
        _target ??= LevelInfo.Instance?.findClosestPriorityAdjusted(transform.position, targetType);
        if (!_hasStarted)
        {
            WarmUp();
            if (!_hasStarted)
                return;
        }
        // With an interval of 3 seconds and a strikeDelay of 1, the announcement starts 2 seconds
        // after the last strike.
        float left = interval - (Time.now - _lastStrike);
        if (left < strikeDelay)
            Announce(left);
        Follow();
        // Comes after Announce and Follow, because the damage is dealt where they have left the
        // beam. At most one strike falls in a frame; overdue ones follow in the next frames.
        if (left < 0)
            Strike();
        if (_strikeCount >= getNumberOfStrikes())
            sceneObject.SetActive(false);
    }

    private void WarmUp()
    {
        float since = Time.now - _start;
        dmgAreaLine.radius = MathF.Min(1, since / startCooldown) * explosionRadius;
        // The interval counts from the planned end of the warm-up, so with a startCooldown of 2
        // and an interval of 3 the first strike falls 5 seconds after reset. If there are no
        // strikes to fire, the object switches off during the warm-up.
        if (since > startCooldown)
            (_hasStarted, _lastStrike) = (true, _start + startCooldown);
        else if (getNumberOfStrikes() < 1)
            sceneObject.SetActive(false);
    }

    private void Announce(float left)
    {
        // Takes one beam for each strike; if the pool gives none, the next frame tries again.
        if (explosion == null && PoolConfig.Take(explosionEffect) is { } beam)
        {
            (explosion, vfx_laserBeamSize) = (beam, beam.Get<VFX_laserBeamSize>());
            beam.transform.position = transform.position;
        }
        // Falls from 1 to 0 until the strike. Halfway, with an explosionRadius of 8, the ring has
        // a radius of 4 and the beam gets 1.
        float share = MathF.Max(0, left / strikeDelay);
        vfx_laserBeamSize?.setRadiusOfEffect(explosionRadius * share * BeamShare, interval - strikeDelay);
        strikeLine.radius = explosionRadius * share;
        strikeLine.enabled = true;
        if (IncomingStrikeSoundTriggered)
            return;
        IncomingStrikeSoundTriggered = true;
        AudioManager.Instance?.playSoundAtPosition(IncomingStrikeSound, transform.position);
    }

    private void Follow()
    {
        if (_target is not { isDestroyed: false, activeInHierarchy: true })
        {
            _target = null;
            return;
        }
        // Ignores height, so the striker stays on its level.
        var way = (_target.transform.position - transform.position) with { Y = 0 };
        float step = movementSpeed * Time.delta;
        // Limits the last step to the remaining distance, so that the striker doesn't overshoot:
        // with a step of 0.2 and 0.1 to go, it moves 0.1.
        bool isBehind = way.LengthSquared() > step * step;
        var move = isBehind ? UnitVector.Of(way) * step : way;
        transform.position += move;
        if (explosion.IsAlive() && isBehind)
            explosion.transform.position += move;
    }

    private void Strike()
    {
        _strikeCount++;
        // Adds the interval instead of taking the current time, so that late frames don't push
        // back the later strikes.
        _lastStrike += interval;
        // Without a beam, the strike hits around the striker itself.
        var place = explosion?.transform.position ?? transform.position;
        var owner = Get<PlayerSpawned>()?.owner; // survivors go on chasing who has called the strikes
        using var near = Nearby.Find(place, explosionRadius);
        foreach (var info in near)
        {
            // Only the listed health types are hurt; an empty list hurts nobody.
            if (info.healthHandler is { } health && Array.IndexOf(damagesTypes, health.type) >= 0)
                health.getHit(new Hit(getExplosionDamage(), DamageType.TYPE_CRITICAL)
                {
                    from = owner,
                    push = UnitVector.FromTo(place, info.obj.transform.position) * Push,
                    isFromGear = true,
                });
        }
        _target = null;
        explosion = null;
        vfx_laserBeamSize = null;
        strikeLine.enabled = IncomingStrikeSoundTriggered = false;
    }
}
