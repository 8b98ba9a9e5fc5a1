using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>On the player: lets enemies wander about him, without end. Those he leaves behind are replaced.</summary>
public sealed class PlayerEnemySpawner : EnemySpawner
{
    /// <summary>Whoever is so far away was left behind.</summary>
    private const float Behind = 18;

    public float spawnRadius;

    protected override void Start()
    {
        base.Start();
        lastWaveTimestamp = Time.now;
        distanceFromCenter = spawnRadius;
    }

    private protected override int CountMore() => 0;

    protected override void Update()
    {
        if (isFull && Fight.Instance is { isDull: true, player: { } player } fight)
        {
            fight.isDull = false;
            SpawnerUtils.CallAfter(player, spawnedEnemies, Behind);
        }
        // Where nothing else is to be done they come for him.
        var mode = Fight.Instance is { isDull: true } ? EnemyMode.Chase : EnemyMode.Normal;
        if (IsSpawnerActive() && isWaveDue)
            StartRoutine(spawnNewWave(mode, killIfFarFromPlayer: true, ignoreActive: false));
    }
}
