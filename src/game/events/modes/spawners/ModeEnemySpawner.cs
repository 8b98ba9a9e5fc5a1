using Grimsquad.Enemies;

namespace Grimsquad.Events;

/// <summary>Brings waves that a game mode has written down, each group at a place that the mode gives it.</summary>
public abstract class ModeEnemySpawner : EnemySpawner
{
    /// <summary>How many of its enemies may be there at once, over waves.</summary>
    public Curve? crowd;

    protected int currentWave;

    /// <summary>In their order.</summary>
    protected abstract IReadOnlyList<HordeWave> waves { get; }

    /// <summary>How many have come before, all rounds counted.</summary>
    protected virtual int waveNumber => 0;

    protected override bool isFull => base.isFull || crowd != null && spawnedEnemies.Count >= crowd.Evaluate(waveNumber);

    private IEnumerable<EnemyIds> kinds => waves.SelectMany(static wave => wave.SingleSpawns).SelectMany(static spawn => spawn.Enemies)
        .Select(static enemy => enemy.EnemyId).Distinct();

    /// <summary>Each group of a wave gets a place of its own while there are enough; without any, all appear around the spawner.</summary>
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

    protected void StartWave() => StartRoutine(spawnNewWave(waves[currentWave]));
}
