using Grimsquad.Enemies;

namespace Grimsquad.Core;

public sealed class PoolSpecs : IListItem<PoolIds>;

/// <summary>The table of pooled effects, projectiles, pickups and texts.</summary>
public sealed class PoolConfig : ListConfig<PoolSpecs, PoolIds>
{
    /// <summary>Makes sure that there is a pool.</summary>
    public static void Prepare(PoolIds id)
    {
        if (id != PoolIds.POOLED_UNNASSIGNED && getSpecs(id) is { } record)
            PreparePool(record);
    }

    /// <summary>An object of a pool, which is made if need be; none for no id.</summary>
    public static SceneObject? Take(PoolIds id)
    {
        if (id == PoolIds.POOLED_UNNASSIGNED)
            return null;
        Prepare(id);
        return getFromPool(id);
    }

    /// <summary>Sizes the bursting bodies for half of each enemy's pool; kinds that share one add up.</summary>
    public static void initializeEnemiesExplosions()
    {
        foreach (var enemy in EnemyConfig.getSpecsList())
        {
            if (getSpecs(enemy.explosion) is { } burst)
                burst.initialPoolSize = burst.poolSize = 0;
        }
        foreach (var enemy in EnemyConfig.getSpecsList())
        {
            if (getSpecs(enemy.explosion) is not { } burst)
                continue;
            burst.initialPoolSize += (enemy.initialPoolSize + 1) / 2;
            burst.poolSize += (enemy.poolSize + 1) / 2;
        }
    }
}
