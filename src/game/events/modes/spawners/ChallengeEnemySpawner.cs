using Grimsquad.Enemies;

namespace Grimsquad.Events;

/// <summary>Sends waves from when its mode starts it until the mode stops it.</summary>
public sealed class ChallengeEnemySpawner : LoopingEnemySpawner
{
    /// <summary>
    /// The most enemies of all spawners in play at once, including those of earlier challenges. A wave that comes only once ignores it,
    /// because it brings the giant that the challenge is about.
    /// </summary>
    public float mostInPlay = float.MaxValue;

    protected override bool isFull =>
        base.isFull || loopableWaves[currentWave].IsLoopable && SpawnerUtils.EnemiesSpawnedCount >= mostInPlay;

    /// <summary>Starts with the first wave. Enemies of an earlier run stay in play, but no longer count.</summary>
    public void StartSpawner()
    {
        StopRoutines();
        spawnedEnemies.Clear();
        StartFromFirst();
    }
}
