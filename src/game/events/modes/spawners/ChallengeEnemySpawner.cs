using Grimsquad.Enemies;

namespace Grimsquad.Events;

/// <summary>Keeps waves coming from when its mode starts it until the mode switches it off.</summary>
public sealed class ChallengeEnemySpawner : LoopingEnemySpawner
{
    /// <summary>Of all spawners, with those that are left of challenges before.</summary>
    public float mostInPlay = float.MaxValue;

    protected override bool isFull => base.isFull || SpawnerUtils.EnemiesSpawnedCount >= mostInPlay;

    /// <summary>Begins with the first wave. Who is left of an earlier run stays in play, but counts no more.</summary>
    public void StartSpawner()
    {
        StopRoutines();
        spawnedEnemies.Clear();
        StartFromFirst();
    }
}
