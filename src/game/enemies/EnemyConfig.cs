using Grimsquad.Progression;

namespace Grimsquad.Enemies;

/// <summary>An enemy kind, with the pool sizes for the current mission.</summary>
public sealed class EnemySpecs : IListItem<EnemyIds>
{
    /// <summary>Its share in the current mission's mix.</summary>
    [ExternalOnly] public float weight;

    /// <summary>Experience points for a kill.</summary>
    public int xp;

    /// <summary>Enemies of this kind that the next mission's map can bring by itself.</summary>
    public int reserved;

    /// <summary>The pool of the bodies that it leaves.</summary>
    public PoolIds explosion = PoolIds.POOLED_PLAIN_ZOMBIE_EXPLOSION;

    /// <summary>True once the size below was recorded from the first copy taken. Elites change theirs later.</summary>
    public bool initialized;

    public Vector3 initialScale, initialColliderSize, initialColliderCenter;
}

/// <summary>The enemy table. Its pools are sized for each mission.</summary>
public sealed class EnemyConfig : ListConfig<EnemySpecs, EnemyIds>
{
    /// <summary>The most copies of a kind that several wave spawners reserve together.</summary>
    private const int MostForWaves = 45;

    /// <summary>Sizes the pools for the most enemies that a mission can have in play at once.</summary>
    public static void initialize(Mission mission)
    {
        clearPools();
        foreach (var record in getSpecsList())
            record.weight = record.poolSize = record.initialPoolSize = 0; // kinds of the last mission may not appear in this one
        if (mission.MissionType == MissionType.Campaign)
            SizeForMix(mission);
        else if (mission.MissionType == MissionType.LiveEvent)
            SizeForWaves(mission.objectiveObjects.FirstOrDefault());
        foreach (var record in getSpecsList())
        {
            record.poolSize += record.reserved;
            record.initialPoolSize += record.reserved;
            record.reserved = 0;
        }
    }

    /// <summary>Reserves room in a kind's pool while a map is being built.</summary>
    public static void Reserve(EnemyIds id, int count) => getSpecs(id)?.reserved += count;

    /// <summary>Reserves room for a number of enemies of a mix, for each kind by its weight.</summary>
    public static void Reserve(WeightedEnemy[] mix, float count)
    {
        float sum = mix.Sum(static entry => entry.Weight);
        foreach (var entry in mix)
            Reserve(entry.EnemyId, (int)MathF.Ceiling(count * entry.Weight / sum));
    }

    /// <summary>Takes an enemy from the pool at the normal size of its kind, whatever changed in its last life.</summary>
    public static new SceneObject? getFromPool(EnemyIds id)
    {
        if (ListConfig<EnemySpecs, EnemyIds>.getFromPool(id) is not { } enemy)
            return null;
        var record = getSpecs(id)!;
        var box = enemy.Get<BoxCollider>();
        float growth = SwarmEnemyHandler.GrowthOf(enemy);
        if (record.initialized)
        {
            enemy.transform.localScale = record.initialScale * growth;
            if (box != null)
                (box.size, box.center) = (record.initialColliderSize, record.initialColliderCenter);
            return enemy;
        }
        record.initialized = true;
        record.initialScale = enemy.transform.localScale / growth;
        if (box != null)
            (record.initialColliderSize, record.initialColliderCenter) = (box.size, box.center);
        return enemy;
    }

    /// <summary>
    /// Sizes the pools of bodies for half of the enemies that leave them, but at least as the table says. Kinds that share a pool add up.
    /// </summary>
    public static void initializeEnemiesExplosions()
    {
        foreach (var enemies in getSpecsList().GroupBy(static enemy => enemy.explosion))
        {
            int half = enemies.Sum(static enemy => (enemy.poolSize + 1) / 2);
            if (PoolConfig.getSpecs(enemies.Key) is { } bodies)
                bodies.poolSize = half == 0 ? 0 : Math.Max(half, bodies.initialPoolSize);
        }
    }

    protected override void Awake()
    {
        base.Awake();
        if (getInstance() != this)
            return;
        MissionRun.experienceOf = static id => getSpecs(id)?.xp ?? 0;
    }

    private static void SizeForMix(Mission mission)
    {
        int count = (MostOfObjectives(mission) + MostOfCity()) / 3;
        float sum = 0;
        foreach (var entry in mission.EasyModeWeights)
            sum += entry.Weight;
        foreach (var entry in mission.EasyModeWeights)
        {
            if (getSpecs(entry.EnemyId) is not { } record)
                continue;
            record.weight = entry.Weight;
            int share = sum > 0 ? (int)(entry.Weight / sum * count) : 0;
            record.poolSize = record.initialPoolSize = Math.Max(1, Math.Min(share, count));
        }
    }

    private static void SizeForWaves(SceneObject? objective)
    {
        List<EnemySpawner> spawners = [];
        objective?.GetAll(spawners);
        Dictionary<EnemySpecs, int> sizes = [];
        foreach (var spawner in spawners)
        {
            foreach (var record in spawner.GetSpawnerEnemySpecs() ?? [])
                sizes[record] = Math.Min(MostForWaves, sizes.GetValueOrDefault(record) + record.poolSize);
        }
        foreach (var (record, size) in sizes)
            record.poolSize = record.initialPoolSize = size;
    }

    private static int MostOfObjectives(Mission mission)
    {
        int most = 0;
        List<EnemySpawner> spawners = [];
        foreach (var objective in mission.objectiveObjects)
            objective.GetAllInChildren(spawners, includeInactive: true);
        foreach (var spawner in spawners)
            most = Math.Max(most, spawner.GetMaxEnemiesCount());
        return most;
    }

    private static int MostOfCity() =>
        Scenes.Find<CityEnemySpawner>() is { enabled: true } spawner ? spawner.GetMaxEnemiesCount() : 0;
}
