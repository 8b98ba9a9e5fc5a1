/*
 * Keeps its centre on the leader and sends chasing waves from there while an objective is under
 * way. The objective's activation leads to Begin, directly or through BeginLater, and its
 * completion switches the spawner off. Begin sends the first wave and switches the spawner on, so
 * that Update can send the others as they fall due.
 */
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

    /// <summary>Seconds at the start of the mission without any enemies from here.</summary>
    public float respite;

    /// <summary>
    /// Rises when a wave's routine has ended. With waves = 3, the wave from Begin makes it 1,
    /// Update sends more at 1, 2 and 3, and 4 ends it.
    /// </summary>
    private int currentWave;

    protected override void Start()
    {
        base.Start();
        distanceFromCenter = respawnRadius;
        FollowPlayer();
        objective.ObjectiveActivatedEvent += () =>
        {
            // With a respite of 30, activation at 12 seconds waits 18 more, and activation at 40
            // begins at once.
            float wait = respite - GameData.Instance.run.seconds;
            if (wait > 0)
                StartRoutine(BeginLater(wait));
            else
                Begin();
        };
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

    private IEnumerator<Wait?> BeginLater(float seconds)
    {
        yield return Wait.Seconds(seconds);
        // The objective can be completed during the wait, and Begin would then switch the spawner
        // on again.
        if (!objective.IsObjectiveCompleted)
            Begin();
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
