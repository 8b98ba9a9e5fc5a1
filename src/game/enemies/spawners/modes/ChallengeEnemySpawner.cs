namespace Grimsquad.Enemies;

/// <summary>Keeps waves coming from when its mode starts it until the mode switches it off.</summary>
public sealed class ChallengeEnemySpawner : LoopingEnemySpawner
{
    /// <summary>Begins with the first wave. Who is left of an earlier run stays in play, but counts no more.</summary>
    public void StartSpawner()
    {
        StopRoutines();
        spawnedEnemies.Clear();
        StartFromFirst();
    }
}
