using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>Surrounds an enemy with a cloud of poison, which outlasts it.</summary>
public sealed class ToxicAuraSpawner : Component
{
    /// <summary>Seconds that the enemy needs to rise before the cloud appears.</summary>
    private const float Delay = 1;

    [SetOutside] public PoolIds auraEffectPoolId = PoolIds.POOLED_TOXIC_AURA;

    private SceneObject? _aura;
    private HealthHandler _healthHandler = null!;

    /// <summary>Seconds until the cloud appears.</summary>
    private float _disableTime;

    protected override void Awake()
    {
        _healthHandler = Get<HealthHandler>()!;
        PoolConfig.Prepare(auraEffectPoolId);
    }

    protected override void OnEnable() => _disableTime = Delay;

    protected override void Update()
    {
        if (_disableTime > 0)
        {
            _disableTime -= Time.delta;
            return;
        }
        _aura ??= TakeAura();
        if (_aura != null)
            _aura.transform.position = transform.position;
    }

    protected override void OnDisable()
    {
        // The cloud of a dead enemy stays to burst.
        if (_aura.IsAlive() && !_healthHandler.isDead())
            _aura.SetActive(false);
        _aura = null;
    }

    private SceneObject? TakeAura()
    {
        if (PoolConfig.Take(auraEffectPoolId) is not { } aura)
            return null;
        var handler = aura.Get<ToxicAuraHandler>()!;
        handler.ExpandToBaseScale();
        _healthHandler.addOnDeathCallback(handler.OnDeath);
        if (Get<EliteEnemyHandler>() != null)
            handler.SetExternalDamageMultiplier(GameData.Instance.getEliteDamageDifficultyMultiplier());
        return aura;
    }
}
