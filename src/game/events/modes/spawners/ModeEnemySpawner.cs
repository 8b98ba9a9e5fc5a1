using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Events;

/// <summary>Spawns the waves of a game mode, each group at a place that the mode provides.</summary>
public abstract class ModeEnemySpawner : EnemySpawner
{
    /// <summary>Degrees of the circle around the player that count as one side.</summary>
    private const float SideAngle = 40;

    /// <summary>The most of its enemies in play at once, by the number of the wave.</summary>
    public Curve? crowd;

    /// <summary>Whether its waves appear just outside the picture, instead of at the places that the mode provides.</summary>
    public bool comesFromNear;

    protected int currentWave;

    /// <summary>The waves in their order.</summary>
    protected abstract IReadOnlyList<HordeWave> waves { get; }

    /// <summary>The number of earlier waves, counting all rounds.</summary>
    protected virtual int waveNumber => 0;

    protected override bool isFull =>
        spawnedEnemies.Count >= MathF.Min(spawnerSettings.MaxEnemiesCount, crowd?.Evaluate(waveNumber) ?? float.MaxValue);

    private IEnumerable<EnemyIds> kinds => waves.SelectMany(static wave => wave.SingleSpawns).SelectMany(static spawn => spawn.Enemies)
        .Select(static enemy => enemy.EnemyId).Distinct();

    /// <summary>
    /// Gives each group of a wave its own place while there are enough. Without any, all groups appear around the spawner.
    /// </summary>
    public override void AttachSpawnPoints(List<Vector3> points)
    {
        List<Vector3> places = points.Count > 0 ? [.. points] : [transform.position];
        foreach (var wave in waves)
        {
            for (int i = 0; i < wave.SingleSpawns.Length; i++)
            {
                if (i % places.Count == 0)
                    Utils.Shuffle(places);
                wave.SingleSpawns[i].SpawnOrigin = places[i % places.Count];
            }
        }
    }

    public override List<EnemySpecs>? GetSpawnerEnemySpecs()
    {
        List<EnemySpecs> records = [];
        foreach (var kind in kinds)
        {
            if (EnemyConfig.getSpecs(kind) is not { } record)
                continue;
            record.initialPoolSize = record.poolSize = GetMaxEnemiesCount();
            records.Add(record);
        }
        return records;
    }

    protected override void populateEnemiesInfo() { }

    protected override void findLargestCheckRadius() => largestCheckRadius = SpawnerUtils.GetCheckRadiusForEnemySpecs(kinds);

    protected void StartWave()
    {
        if (comesFromNear)
            ComeFromNear(waves[currentWave].Sides);
        StartRoutine(spawnNewWave(waves[currentWave]));
    }

    /// <summary>Moves its places to some sides of the player, the first of which is random.</summary>
    private void ComeFromNear(int sides)
    {
        var player = Fight.leader!.transform.position;
        List<Vector3> points = [];
        for (float first = Chance.Range(0f, 360), i = 0; i < sides; i++)
            Add(SpawnerUtils.GetHiddenSpawns(player, 1, first + i * 360 / sides, SideAngle));
        if (points.Count == 0)
            Add(SpawnerUtils.GetHiddenSpawns(player, 1));
        if (points.Count > 0)
            AttachSpawnPoints(points);

        void Add(List<Vector3> places)
        {
            if (places.Count > 0)
                points.Add(Chance.Pick(places));
        }
    }
}
