using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>An enemy that belongs to a place in the city, in play or not.</summary>
public sealed class EnemyInfo
{
    public EnemyIds EnemyId;

    /// <summary>Its health when it was left behind; 0 before.</summary>
    public float DeSpawnHealth;
    public bool EnemySpawned;

    /// <summary>True for good once it is dead.</summary>
    public bool EnemyKilled;

    /// <summary>The time of the next search for a free place.</summary>
    public float NextTryTime;
    public HealthHandler? HealthHandler;

    /// <summary>Its home by x and z.</summary>
    public Vector2 RootPosition;
}
