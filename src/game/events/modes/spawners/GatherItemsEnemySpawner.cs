/*
 * Extends the waves once in Awake and leaves the sending to its base class.
 */
using Grimsquad.Enemies;

namespace Grimsquad.Events;

/// <summary>Adds an enemy with an item to every group.</summary>
public sealed class GatherItemsEnemySpawner : KillingFeastEnemySpawner
{
    private const float Range = 5;

    public EnemyIds zombieThatDropsItem = EnemyIds.ENEMY_NONE;

    protected override void Awake()
    {
        // Done before base.Awake, so that the base finds the added enemies.
        foreach (var group in loopableWaves.SelectMany(static wave => wave.SingleSpawns))
            group.Enemies = [.. group.Enemies, new Enemy(zombieThatDropsItem, 1, Range, EnemyMode.Normal)];
        base.Awake();
    }
}
