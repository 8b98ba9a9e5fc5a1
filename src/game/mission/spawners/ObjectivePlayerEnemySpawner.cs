using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>Sends waves after the player, wherever he is, until an objective is completed.</summary>
public sealed class ObjectivePlayerEnemySpawner : EnemySpawner
{
    /// <summary>The number of waves after the one that comes at once.</summary>
    public int waves;
    public float respawnRadius;
    public Objective objective = null!;

    private int currentWave;

    protected override void Start()
    {
        base.Start();
        distanceFromCenter = respawnRadius;
        FollowPlayer();
        objective.ObjectiveActivatedEvent += Begin;
        objective.ObjectiveCompletedEvent += () => SetSpawnerActive(false);
    }

    protected override void Update()
    {
        if (!IsSpawnerActive())
            return;
        FollowPlayer();
        if (waves >= currentWave && isWaveDue)
            StartRoutine(spawnNewWave(EnemyMode.Chase, killIfFarFromPlayer: true, ignoreActive: false));
    }

    protected override IEnumerator<Wait?> spawnNewWave(EnemyMode mode, bool killIfFarFromPlayer, bool ignoreActive)
    {
        yield return Wait.For(base.spawnNewWave(mode, killIfFarFromPlayer, ignoreActive));
        currentWave++;
    }

    private void Begin()
    {
        StartRoutine(spawnNewWave(EnemyMode.Chase, killIfFarFromPlayer: true, ignoreActive: true));
        SetSpawnerActive(true);
    }

    private void FollowPlayer()
    {
        if (Fight.leader is { } player)
            transform.position = player.transform.position;
    }
}
