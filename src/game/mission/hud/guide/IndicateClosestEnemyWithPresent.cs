/*
 * Keeps a list of enemies that carry a present, filled as they spawn and emptied as they die or
 * are disabled, from which each frame's search takes the one nearest to the player.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>Leads the player to the nearest enemy that carries an item to gather.</summary>
public sealed class IndicateClosestEnemyWithPresent : GroundPointer
{
    private readonly List<SceneObject> enemiesWithPresent = new(20);

    protected override void Awake()
    {
        base.Awake();
        SpawnerUtils.EnemySpawned += Watch;
    }

    /// <summary>
    /// The event is static and would otherwise keep calling a destroyed pointer.
    /// </summary>
    protected override void OnDestroy() => SpawnerUtils.EnemySpawned -= Watch;

    protected override bool FindTarget(out Vector3 target)
    {
        target = default;
        if (!player.IsAlive())
            return false;
        float nearest = float.MaxValue;
        foreach (var enemy in enemiesWithPresent)
        {
            float distance = Vector3.DistanceSquared(enemy.transform.position, player.transform.position);
            if (distance < nearest)
                (target, nearest) = (enemy.transform.position, distance);
        }
        return enemiesWithPresent.Count > 0;
    }

    private void Watch(SceneObject enemy)
    {
        // Without health there would be no callback to take it off the list again.
        if (enemy.Get<XmasPresentMark>() == null || enemy.Get<HealthHandler>() is not { } health)
            return;
        enemiesWithPresent.Add(enemy);
        health.addOnDeathCallback(gone => enemiesWithPresent.Remove(gone));
        // If both callbacks run, the second finds nothing to remove.
        health.addOnDisableCallback(() => enemiesWithPresent.Remove(enemy)); // it was left behind
    }
}
