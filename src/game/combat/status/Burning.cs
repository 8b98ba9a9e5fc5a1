/*
 * Spreads a blow's damage over time in equal portions, each a quarter of a second apart. SetOn
 * fills in the values and enables the component, Update deals the portions, and OnDisable gives up
 * the flames, however the fire ends.
 */
namespace Grimsquad.Combat;

/// <summary>Fire that does the rest of a blow's damage bit by bit. Another blow restarts its time.</summary>
public sealed class Burning : Component
{
    private const float Pause = 0.25f;

    private HealthHandler? _health;
    private SceneObject? _attacker, _flames;
    private float _damage, _next, _ends;

    public static void SetOn(SceneObject victim, float damage, float seconds, SceneObject attacker)
    {
        var fire = victim.GetOrAdd<Burning>();
        (fire._health, fire._attacker) = (victim.Get<HealthHandler>(), attacker);
        // 40 damage over 2 seconds makes 8 portions of 5. The new value replaces the old one, so
        // what was left of an earlier blow is dropped; seconds must not be 0.
        fire._damage = damage * Pause / seconds;
        fire._next = Time.now + Pause;
        fire._ends = Time.now + seconds;
        if (fire._flames is not { isDestroyed: false, activeSelf: true })
            fire._flames = PoolConfig.Take(PoolIds.POOLED_BURNING_TARGET);
        fire.enabled = true;
    }

    protected override void Update()
    {
        if (_flames is { isDestroyed: false, activeSelf: true })
            _flames.transform.position = transform.position;
        if (Time.now < _next)
            return;
        _next += Pause;
        _health?.getHit(new Hit(_damage, DamageType.TYPE_FIRE) { from = _attacker });
        // The half pause absorbs rounding, so the portion due right at the end is still dealt.
        if (_next > _ends + Pause / 2 || _health?.isDead() != false)
            enabled = false;
    }

    protected override void OnDisable()
    {
        if (_flames.IsAlive())
            _flames.SetActive(false);
        _flames = null;
        enabled = false; // an object from a pool must not go on burning
    }
}
