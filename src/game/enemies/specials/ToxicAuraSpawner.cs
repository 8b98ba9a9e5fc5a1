using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>Wears a cloud of poison, which outlasts it.</summary>
public sealed class ToxicAuraSpawner : Component
{
    /// <summary>It has risen by then.</summary>
    private const float Delay = 1;

    public PoolIds auraEffectPoolId = PoolIds.POOLED_TOXIC_AURA;

    private SceneObject? _aura;
    private HealthHandler _healthHandler = null!;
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
        // That of a dead one goes on to burst.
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
