/*
 * Ties a spawner to an objective through the two events that Start subscribes to. Activation sends
 * the first wave and switches the spawner on; from then on Update moves it along with the player
 * and sends each further wave when due. Both go through the overridden spawnNewWave, whose count
 * ends the series.
 */
using Grimsquad.Missions;

namespace Grimsquad.Enemies;

/// <summary>Sends waves after the player, wherever he goes, until an objective is done.</summary>
public sealed class ObjectivePlayerEnemySpawner : EnemySpawner
{
    /// <summary>After the one that comes at once.</summary>
    public int waves;
    public float respawnRadius;
    public Objective objective = null!;

    private int currentWave;

    protected override void Start()
    {
        base.Start();
        distanceFromCenter = respawnRadius;
        FollowPlayer();
        objective.ObjectiveActivatedEvent += () =>
        {
            StartRoutine(spawnNewWave(EnemyMode.Chase, killIfFarFromPlayer: true, ignoreActive: true));
            SetSpawnerActive(true);
        };
        objective.ObjectiveCompletedEvent += () => SetSpawnerActive(false);
    }

    protected override void Update()
    {
        if (!IsSpawnerActive())
            return;
        FollowPlayer();
        // With waves at 2, the first wave raises the count to 1, and the test passes at 1 and 2:
        // three waves in all.
        if (waves >= currentWave && isWaveDue)
            StartRoutine(spawnNewWave(EnemyMode.Chase, killIfFarFromPlayer: true, ignoreActive: false));
    }

    protected override IEnumerator<Wait?> spawnNewWave(EnemyMode mode, bool killIfFarFromPlayer, bool ignoreActive)
    {
        yield return Wait.For(base.spawnNewWave(mode, killIfFarFromPlayer, ignoreActive));
        currentWave++;
    }

    private void FollowPlayer()
    {
        if (LevelController.Instance?.player is { } player)
            transform.position = player.transform.position;
    }
}
