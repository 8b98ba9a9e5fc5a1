namespace Grimsquad.Combat;

/// <summary>
/// Shows on the ring of a danger how hard it is going to hit: the larger the share of his remaining health that it costs the leader, the
/// broader the line.
/// </summary>
public static class HitWeight
{
    /// <summary>The breadth in metres of the line for a hit that costs next to nothing, and for the heaviest ones.</summary>
    private const float Light = 0.05f, Heavy = 0.3f;

    /// <summary>The share of his health from which on a hit is one of the heaviest.</summary>
    private const float HeavyShare = 0.5f;

    public static void Show(GroundRing ring, float damage)
    {
        float health = Fight.leader?.Get<HealthHandler>()?.getHealth() ?? 0;
        ring.thickness = float.Lerp(Light, Heavy, health > 0 ? Math.Clamp(damage / health / HeavyShare, 0, 1) : 0);
    }
}
