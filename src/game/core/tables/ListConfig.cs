namespace Grimsquad.Core;

/// <summary>
/// A table of records by id, with a pool of objects for each record that has a template. There is one table of each kind in a run; static
/// methods give access to it. Deactivating an object returns it to its pool.
/// </summary>
public abstract class ListConfig<K, T> : Component
    where K : IListItem<T>
    where T : struct, Enum
{
    private const int GrowthStep = 5;

    /// <summary>The records in their original order.</summary>
    public K[] specs = [];

    /// <summary>The id for unknown names.</summary>
    public T defaultId;

    /// <summary>Whether empty pools return null instead of growing.</summary>
    [ExternalOnly] public bool preventPoolIncrease;

    /// <summary>Whether a table of this kind exists.</summary>
    protected static bool exists => instance.IsAlive();

    private static ListConfig<K, T>? instance;
    private static readonly List<IResetable> Resetting = [];

    private Dictionary<T, SceneObject?[]>? pool;
    private SceneObject? _container;

    protected override void Awake()
    {
        if (!this.StaysUnless(instance))
            return;
        instance = this;
        SetEditorSpecsNames(this);
    }

    public static ListConfig<K, T>? getInstance()
    {
        if (instance.IsAlive())
            return instance;
        Debug.LogError("No config added to the scene!");
        return null;
    }

    /// <summary>The index of the first record with an id; -1 if there is none.</summary>
    public static int getIndex(T id)
    {
        if (getInstance() is not { } table)
            return -1;
        for (int i = 0; i < table.specs.Length; i++)
        {
            if (EqualityComparer<T>.Default.Equals(table.specs[i].id, id))
                return i;
        }
        return -1;
    }

    public static K? getSpecs(T id)
    {
        int index = getIndex(id);
        return index < 0 ? null : instance!.specs[index];
    }

    public static K[] getSpecsList() => getInstance()?.specs ?? [];

    /// <summary>The id with a name, which is case-sensitive; the default id if it is unknown.</summary>
    public static T getIdByStringId(string name)
    {
        if (getInstance() is not { } table)
            return default;
        foreach (var record in table.specs)
        {
            if (record.GetName() == name)
                return record.id;
        }
        return table.defaultId;
    }

    /// <summary>Creates the pools of all records, or of those with the given ids.</summary>
    public static void createPools(T[]? ids = null)
    {
        if (getInstance() is not { } table)
            return;
        table._container = new SceneObject($"PoolContainer_{typeof(T).Name}");
        Pools.Clearing -= ClearOwn;
        Pools.Clearing += ClearOwn;
        table.pool = [];
        foreach (var record in table.specs)
        {
            if (record.poolSize > 0 && (ids == null || Array.IndexOf(ids, record.id) >= 0))
                table.AddPool(record);
        }
    }

    public static bool PoolExists(K record) => getInstance()?.pool?.ContainsKey(record.id) ?? false;

    /// <summary>Creates a record's pool in its initial size, unless it exists.</summary>
    public static void PreparePool(K record)
    {
        if (PoolExists(record))
            return;
        record.poolSize = record.initialPoolSize;
        AddNewElementsToPool(record);
    }

    /// <summary>Enlarges a record's pool by its initial size. A missing pool is created empty.</summary>
    public static void AddNewElementsToPool(K record)
    {
        if (getInstance() is not { } table)
            return;
        if (table.pool == null)
            createPools([record.id]);
        else if (table.pool.ContainsKey(record.id))
            increasePool(table, record.id, record.poolSize);
        else
            table.AddPool(record);
    }

    /// <summary>Returns a free object, reset and active. Null if there is no pool or template, or if the scene is ending.</summary>
    public static SceneObject? getFromPool(T id)
    {
        if (getInstance() is not { } table || table.pool == null
            || !table._container.IsAlive() || !table.pool.TryGetValue(id, out var copies))
            return null;
        if (FindFree(copies) is { } free)
            return table.Take(free);
        if (table.preventPoolIncrease || !increasePool(table, id, GrowthStep))
            return null;
        return FindFree(table.pool[id]) is { } grown ? table.Take(grown) : null;
    }

    /// <summary>Destroys all pooled objects and their pools.</summary>
    public static void clearPools()
    {
        if (getInstance() is not { } table)
            return;
        if (table.pool == null)
        {
            Debug.LogInfo("Clearing pool that was already null, intentional?");
            return;
        }
        foreach (var copies in table.pool.Values)
        {
            foreach (var copy in copies)
                SceneObject.Destroy(copy);
        }
        table.pool = null;
    }

    private static void ClearOwn()
    {
        if (exists && instance!.pool != null)
            clearPools();
    }

    public static void SetEditorSpecsNames(ListConfig<K, T> table)
    {
        foreach (var record in table.specs)
            record.SetName();
    }

    /// <summary>Adds objects to a pool. Returns false if there is no template.</summary>
    private static bool increasePool(ListConfig<K, T> table, T id, int count)
    {
        var record = getSpecs(id)!;
        if (record.template is not { } template)
            return false;
        var old = table.pool![id];
        var copies = new SceneObject?[old.Length + count];
        old.CopyTo(copies, 0);
        table.Fill(copies, old.Length, template);
        table.pool[id] = copies;
        Debug.LogWarning($"IMPORTANT! Increased {record.GetName()} pool size to {copies.Length}. "
            + $"Consider increasing default pool size for this type. Level {PoolConfig.missionIndex?.Invoke()}");
        return true;
    }

    private static SceneObject? FindFree(SceneObject?[] copies)
    {
        foreach (var copy in copies)
        {
            if (copy.IsAlive() && !copy.activeSelf)
                return copy;
        }
        return null;
    }

    private void AddPool(K record)
    {
        var copies = new SceneObject?[record.poolSize];
        if (record.template is { } template)
            Fill(copies, 0, template);
        pool![record.id] = copies;
    }

    private void Fill(SceneObject?[] copies, int from, Template template)
    {
        for (int i = from; i < copies.Length; i++)
        {
            copies[i] = template.Create(parent: _container);
            copies[i]!.SetActive(false);
        }
    }

    private SceneObject Take(SceneObject copy)
    {
        // Resetting an object may take another one from a pool, so each call clears only its own entries.
        int first = Resetting.Count;
        copy.GetAll(Resetting);
        for (int i = first, end = Resetting.Count; i < end; i++)
            Resetting[i].reset();
        Resetting.RemoveRange(first, Resetting.Count - first);

        copy.transform.SetParent(_container!.transform);
        copy.SetActive(true);
        return copy;
    }
}
