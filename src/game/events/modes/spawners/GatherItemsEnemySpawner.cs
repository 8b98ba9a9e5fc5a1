using Grimsquad.Enemies;

namespace Grimsquad.Events;

/// <summary>Sends with every group one who carries something that is to be gathered.</summary>
public sealed class GatherItemsEnemySpawner : KillingFeastEnemySpawner
{
    private const float Range = 5;

    public EnemyIds zombieThatDropsItem = EnemyIds.ENEMY_NONE;

    protected override void Awake()
    {
        foreach (var group in loopableWaves.SelectMany(static wave => wave.SingleSpawns))
            group.Enemies = [.. group.Enemies, new Enemy(zombieThatDropsItem, 1, Range, EnemyMode.Normal)];
        base.Awake();
    }
}
