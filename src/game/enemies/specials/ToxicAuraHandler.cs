using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Enemies;

/// <summary>
/// A cloud of poison that hurts everybody inside, most of all in its middle. When its bearer dies it bursts, and then thins out slowly.
/// A burst disperses the older clouds that it reaches.
/// </summary>
public sealed class ToxicAuraHandler : Component
{
    private const float GrowSeconds = 0.35f, BurstSeconds = 0.25f, DamagePause = 0.1f;

    /// <summary>The share of the full radius that a burst hits, and the sizes below which no smoke rises and the cloud is gone.</summary>
    private const float BurstReach = 0.75f, Thin = 0.7f, Gone = 0.4f;

    private const float DisperseSeconds = 0.4f;

    /// <summary>The clouds that have burst, the oldest first.</summary>
    private static readonly SceneValue<List<ToxicAuraHandler>> Clouds = new(static () => []);
    private static List<ToxicAuraHandler> Lying => Clouds.value;

    /// <summary>Seconds until it has thinned out.</summary>
    public float auraDurationTime = 20;

    /// <summary>The growth factor of the burst.</summary>
    public float blowUpScale = 2.5f;
    [SetOutside] public float blowUpDamage = 25;

    /// <summary>In metres, at its normal size.</summary>
    public float toxicAuraRadius = 2.5f;
    [SetOutside] public HealthType targetHealthType = HealthType.TYPE_FRIENDLY;

    /// <summary>Damage in the middle, before the mission's difficulty.</summary>
    public float damagePerSecond = 15;
    public InitAndLoopAudioHandler? InitAndLoopAudioHandlerRef;

    private Effect _particleSystem = null!;
    private GroundRing? _rim;
    private Vector3 _auraInitialScale;
    private float _damageCheckTime, _difficulty;
    private bool shouldPauseParticleSystem, _hasBurst;

    /// <summary>The size as a share of the normal one.</summary>
    private Glide _size;
    private float externalDamageMultiplier = 1;

    private float _share => transform.localScale.X / _auraInitialScale.X;

    public void SetExternalDamageMultiplier(float multiplier) => externalDamageMultiplier = multiplier;

    public void ExpandToBaseScale()
    {
        transform.localScale = Vector3.Zero;
        _size.Start(0, 1, GrowSeconds, Ease.OutSine);
    }

    /// <summary>Bursts in place.</summary>
    public void OnDeath(SceneObject? bearer)
    {
        _hasBurst = true;
        _size.Start(_share, blowUpScale, BurstSeconds, Ease.OutSine);
        InitAndLoopAudioHandlerRef?.ManualEnable();
        DisperseOthers();
        using var near = Nearby.Find(transform.position, toxicAuraRadius * blowUpScale * BurstReach);
        foreach (var info in near)
        {
            if (info.healthHandler is { } health && health.type == targetHealthType)
                health.getHit(new Hit(blowUpDamage, DamageType.TYPE_POISON) { from = sceneObject });
        }
    }

    protected override void Awake()
    {
        _particleSystem = Get<Effect>()!;
        _rim = Get<GroundRing>();
        _auraInitialScale = transform.localScale;
        _difficulty = GameData.Instance.getDamageDifficultyMultiplier();
    }

    protected override void OnEnable()
    {
        _size.Stop();
        transform.localScale = _auraInitialScale;
        _damageCheckTime = Time.now;
        externalDamageMultiplier = 1;
        _hasBurst = shouldPauseParticleSystem = false;
        _particleSystem.Play();
    }

    protected override void OnDisable() => Lying.Remove(this);

    protected override void Update()
    {
        if (_size.TryMove(out float size))
        {
            transform.localScale = _auraInitialScale * size;
            if (!_size.isUnderWay)
                EndChange(size);
        }
        float radius = toxicAuraRadius * _share;
        if (_rim != null)
            (_rim.radius, _rim.enabled) = (radius, radius > 0);
        if (shouldPauseParticleSystem && _share <= Thin)
            _particleSystem.Stop();
        if (Time.now <= _damageCheckTime + DamagePause)
            return;
        float damage = damagePerSecond * _difficulty * externalDamageMultiplier * (Time.now - _damageCheckTime);
        _damageCheckTime = Time.now;
        if (radius <= 0)
            return;
        var place = transform.position;
        using var near = Nearby.Find(place, radius);
        foreach (var info in near)
        {
            if (info.healthHandler is not { } health || health.type != targetHealthType)
                continue;
            var way = info.obj.transform.position - place;
            float strength = MathF.Sqrt(1 - Math.Clamp(MathF.Sqrt(way.X * way.X + way.Z * way.Z) / radius, 0, 1));
            if (strength > 0)
                health.getHit(new Hit(damage * strength, DamageType.TYPE_POISON) { from = sceneObject });
        }
    }

    /// <summary>Lets a burst cloud thin out, and removes it at the end.</summary>
    private void EndChange(float size)
    {
        shouldPauseParticleSystem |= !_hasBurst;
        if (_hasBurst && size > Gone)
            _size.Start(size, Gone, auraDurationTime * (1 - Gone / size));
        else if (_hasBurst)
            sceneObject.SetActive(false);
    }

    private void DisperseOthers()
    {
        Lying.Remove(this);
        for (int i = Lying.Count - 1; i >= 0; i--)
        {
            var other = Lying[i];
            if (Vector3.Distance(other.transform.position, transform.position) >= toxicAuraRadius * blowUpScale)
                continue;
            Lying.RemoveAt(i);
            other._size.Start(other._share, Gone, DisperseSeconds);
        }
        Lying.Add(this);
    }
}
