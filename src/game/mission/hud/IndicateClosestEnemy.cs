using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Events;

namespace Grimsquad.Missions;

/// <summary>In live events, leads the player to the last few enemies.</summary>
public sealed class IndicateClosestEnemy : GroundPointer
{
    public int maxEnemiesToIndicate = 10;

    /// <summary>Squared.</summary>
    public int minIndicateDistance = 55;

    protected override void Awake()
    {
        base.Awake();
        if (!GameData.Instance.isLiveEventSession()
            || GameData.Instance.getSessionTournament() is { gameMode: TournamentGameMode.GATHER_PRESENTS or TournamentGameMode.GATHER_LANTERNS })
            sceneObject.SetActive(false);
    }

    protected override bool FindTarget(out Vector3 target)
    {
        target = default;
        if (SpawnerUtils.EnemiesSpawnedCount < 1 || SpawnerUtils.EnemiesSpawnedCount > maxEnemiesToIndicate || !player.IsAlive()
            || LevelInfo.Instance?.findClosestPriorityAdjusted(transform.position, HealthType.TYPE_HOSTILE) is not { } enemy)
            return false;
        target = enemy.transform.position;
        return Vector3.DistanceSquared(target, player.transform.position) > minIndicateDistance;
    }
}
