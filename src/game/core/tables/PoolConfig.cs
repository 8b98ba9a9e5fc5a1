namespace Grimsquad.Core;

public sealed class PoolSpecs : IListItem<PoolIds>;

/// <summary>The table of pooled effects, projectiles, pickups and texts.</summary>
public sealed class PoolConfig : ListConfig<PoolSpecs, PoolIds>
{
    /// <summary>Returns the index of the current mission, for reports about pools.</summary>
    public static Func<int>? missionIndex { get; set; }

    /// <summary>Creates the pool if it is missing.</summary>
    public static void Prepare(PoolIds id)
    {
        if (id != PoolIds.POOLED_UNNASSIGNED && getSpecs(id) is { } record)
            PreparePool(record);
    }

    /// <summary>Takes an object from a pool, which may grow. Returns null for the empty id.</summary>
    public static SceneObject? Take(PoolIds id)
    {
        if (id == PoolIds.POOLED_UNNASSIGNED)
            return null;
        Prepare(id);
        return getFromPool(id);
    }

    /// <summary>Shows an effect at a position. It disappears by itself.</summary>
    /// <param name="size">The breadth of an explosion in metres; 0 for effects that have a size of their own.</param>
    public static void Show(PoolIds id, Vector3 place, float size = 0)
    {
        if (Take(id)?.transform is not { } effect)
            return;
        effect.position = place;
        if (size > 0)
            effect.localScale = new Vector3(size);
    }
}
