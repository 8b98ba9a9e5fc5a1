using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>Leads the player to the last few enemies, in live events and, if a setting says so, whenever he is to kill a number of them.</summary>
public sealed class IndicateClosestEnemy : GroundPointer
{
    public int maxEnemiesToIndicate = 10;

    /// <summary>Squared.</summary>
    public int minIndicateDistance = 55;

    private bool isWanted => GameData.Instance.MissionKind.isAllFight;

    protected override bool FindTarget(out Vector3 target)
    {
        target = default;
        if (!isWanted || SpawnerUtils.EnemiesSpawnedCount < 1 || SpawnerUtils.EnemiesSpawnedCount > maxEnemiesToIndicate || !player.IsAlive()
            || LevelInfo.Instance?.findClosestPriorityAdjusted(transform.position, HealthType.TYPE_HOSTILE) is not { } enemy)
            return false;
        target = enemy.transform.position;
        return Vector3.DistanceSquared(target, player.transform.position) > minIndicateDistance;
    }
}
