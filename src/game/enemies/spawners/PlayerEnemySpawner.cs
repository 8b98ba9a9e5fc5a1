namespace Grimsquad.Enemies;

/// <summary>On the player: lets enemies wander about him, without end. Those he leaves behind are replaced.</summary>
public sealed class PlayerEnemySpawner : EnemySpawner
{
    public float spawnRadius;

    protected override void Start()
    {
        base.Start();
        lastWaveTimestamp = Time.now;
        distanceFromCenter = spawnRadius;
    }

    protected override void Update()
    {
        if (IsSpawnerActive() && isWaveDue)
            StartRoutine(spawnNewWave(EnemyMode.Normal, killIfFarFromPlayer: true, ignoreActive: false));
    }
}
