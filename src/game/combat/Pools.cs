namespace Grimsquad.Combat;

/// <summary>Takes from the table of pools what not every mission has ready.</summary>
internal static class Pools
{
    /// <summary>Makes sure that there is a pool. One that exists is left as it is.</summary>
    public static void Prepare(PoolIds id)
    {
        if (id == PoolIds.POOLED_UNNASSIGNED || PoolConfig.getSpecs(id) is not { } record || PoolConfig.PoolExists(record))
            return;
        record.poolSize = record.initialPoolSize;
        PoolConfig.AddNewElementsToPool(record);
    }

    /// <summary>An object of a pool, which is made if need be; none for no id.</summary>
    public static SceneObject? Take(PoolIds id)
    {
        if (id == PoolIds.POOLED_UNNASSIGNED)
            return null;
        Prepare(id);
        return PoolConfig.getFromPool(id);
    }
}
