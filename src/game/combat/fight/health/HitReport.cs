namespace Grimsquad.Combat;

/// <summary>
/// What a hit has done. <see cref="HealthHandler.wasHit"/> tells it to all who show or count the hit, when the victim's health has changed.
/// </summary>
/// <param name="damage">The damage after all factors; negative if it heals. Players also see what an invulnerable victim bears.</param>
/// <param name="lost">The health that the victim has lost by it; negative if it has healed.</param>
public readonly record struct HitReport(HealthHandler victim, Hit hit, float damage, float lost)
{
    public bool isFatal => victim.isDead();

    /// <summary>The lost share of the victim's full health.</summary>
    public float lostShare => lost / victim.getMaxHealth();
}

public delegate void HitListener(in HitReport report);
