using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>An enemy that belongs to a place in the city, in play or not.</summary>
public sealed class EnemyInfo(EnemyIds id, Vector2 home)
{
    public readonly EnemyIds EnemyId = id;

    /// <summary>Its home by x and z.</summary>
    public readonly Vector2 RootPosition = home;

    /// <summary>The time of the next search for a free place.</summary>
    public float nextTry;

    /// <summary>True while it is in play.</summary>
    public bool EnemySpawned { get; private set; }

    /// <summary>True for good once it is dead.</summary>
    public bool EnemyKilled { get; private set; }

    /// <summary>Its health when it was left behind; 0 before.</summary>
    public float DeSpawnHealth { get; private set; }

    public HealthHandler? HealthHandler { get; private set; }

    /// <summary>Notes that it has come into play. It still has the wounds with which it was left behind.</summary>
    public void Enter(HealthHandler health)
    {
        (EnemySpawned, HealthHandler) = (true, health);
        if (DeSpawnHealth > 0)
            health.setHealth(DeSpawnHealth);
        health.addOnDeathCallback(_ => EnemyKilled = true);
    }

    /// <summary>Notes that the player has left it behind.</summary>
    public void Leave() => (EnemySpawned, DeSpawnHealth) = (false, HealthHandler!.getHealth());
}
