using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>Belongs to the player's object and keeps enemies wandering around him. Enemies that he leaves behind are replaced.</summary>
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
        if (isFull && Fight.Instance is { pace.isWaveCalled: true, player: { } player } fight)
        {
            fight.pace.EndCall();
            Stragglers.CallAfter(player, spawnedEnemies);
        }
        // Enemies come for a player who has nothing to do.
        var mode = Fight.Instance is { pace.isWaveCalled: true } ? EnemyMode.Chase : EnemyMode.Normal;
        if (IsSpawnerActive() && isWaveDue)
            StartRoutine(spawnNewWave(mode, killIfFarFromPlayer: true, ignoreActive: false));
    }
}
