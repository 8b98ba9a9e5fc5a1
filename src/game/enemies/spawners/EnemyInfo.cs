using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>An enemy that belongs to a place, whether it is in play or not.</summary>
public sealed class EnemyInfo
{
    public EnemyIds EnemyId;

    /// <summary>What it had left when it was sent away; 0 before.</summary>
    public float DeSpawnHealth;
    public bool EnemySpawned;

    /// <summary>For good.</summary>
    public bool EnemyKilled;

    /// <summary>When to look again for room around its place.</summary>
    public float NextTryTime;
    public HealthHandler? HealthHandler;

    /// <summary>Its x and z.</summary>
    public Vector2 RootPosition;
}
