namespace Grimsquad.Combat;

/// <summary>
/// Ordinary enemies hurt the player more while he is healthy, and less when he is nearly down, so that each mistake shows and he still has
/// time to get away. The setting <c>Attacks.DamageByHealth</c> says how much.
/// </summary>
public sealed class Endurance : Component
{
    /// <summary>Factor on the damage, by the health that is left in per cent.</summary>
    private readonly Curve _factor = DifficultyFactors.ReadCurve(SWRVE.GetResourceAttribute("Attacks", "DamageByHealth", "[0-1][100-1]"));

    private HealthHandler _health = null!;

    protected override void Start()
    {
        _health = Get<HealthHandler>()!;
        _health.onHitAction += Weigh;
    }

    private void Weigh(SceneObject? attacker, ref float damage)
    {
        if (damage > 0 && attacker?.Get<HealthHandler>() is { type: HealthType.TYPE_HOSTILE, isGiant: false })
            damage *= _factor.Evaluate(100 * _health.getHealthPercentage());
    }
}
