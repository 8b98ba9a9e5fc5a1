using Grimsquad.Enemies;

namespace Grimsquad.Events;

/// <summary>Sends waves from when its mode starts it until the mode stops it.</summary>
public sealed class ChallengeEnemySpawner : LoopingEnemySpawner
{
    /// <summary>The most enemies of all spawners in play at once, including those of earlier challenges.</summary>
    public float mostInPlay = float.MaxValue;

    protected override bool isFull => base.isFull || SpawnerUtils.EnemiesSpawnedCount >= mostInPlay;

    /// <summary>Starts with the first wave. Enemies of an earlier run stay in play, but no longer count.</summary>
    public void StartSpawner()
    {
        StopRoutines();
        spawnedEnemies.Clear();
        StartFromFirst();
    }
}
