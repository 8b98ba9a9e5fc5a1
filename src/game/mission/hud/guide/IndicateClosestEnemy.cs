/*
 * Gives the base class, which asks each frame, an enemy to point at once few are left, and none
 * when the player is close to it.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>Leads the player to the last few enemies of a live event.</summary>
public sealed class IndicateClosestEnemy : GroundPointer
{
    [SetOutside] public int maxEnemiesToIndicate = 10;

    /// <summary>The squared distance in metres.</summary>
    [SetOutside] public int minIndicateDistance = 55;

    protected override bool FindTarget(out Vector3 target)
    {
        target = default;
        bool areFewLeft = SpawnerUtils.EnemiesSpawnedCount > 0 && SpawnerUtils.EnemiesSpawnedCount <= maxEnemiesToIndicate;
        if (!areFewLeft || !player.IsAlive()
            || LevelInfo.Instance?.findClosestPriorityAdjusted(transform.position, HealthType.TYPE_HOSTILE) is not { } enemy)
            return false;
        target = enemy.transform.position;
        // Both sides are squared: with 55, the arrow goes once the enemy is within about 7.4
        // metres of the player.
        return Vector3.DistanceSquared(target, player.transform.position) > minIndicateDistance;
    }
}
