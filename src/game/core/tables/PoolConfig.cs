namespace Grimsquad.Core;

public sealed class PoolSpecs : IListItem<PoolIds>;

/// <summary>The table of pooled effects, projectiles, pickups and texts.</summary>
public sealed class PoolConfig : ListConfig<PoolSpecs, PoolIds>
{
    /// <summary>Tells which level is played, for reports on pools.</summary>
    public static Func<int>? level { get; set; }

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

    /// <summary>Shows an effect at a place, which goes by itself.</summary>
    public static void Show(PoolIds id, Vector3 place) => Take(id)?.transform.position = place;
}
