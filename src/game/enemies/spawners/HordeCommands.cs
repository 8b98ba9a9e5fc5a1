using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>Whoever hunts the player.</summary>
internal sealed class HordeCommands : CommandSet
{
    /// <summary>More than any mission has at once.</summary>
    private const int Most = 300;
    private const float Nearest = 5, Step = 2, Farthest = 45, Room = 1;

    public override Command[] commands =>
    [
        new("spawnZombies", "Calls a horde around you", [Argument.Count], Spawn) { present = static () => $"{SpawnerUtils.EnemiesSpawnedCount} are about" },
        new("logSpawnersCmd", "Who sends enemies, and how many at most", [], static _ =>
        {
            List<EnemySpawner> spawners = [];
            Scenes.FindAll(spawners);
            return spawners.Count == 0 ? "Nobody sends enemies"
                : $"{GameData.Instance.GetSessionEnemySpawnCount()} are there; " + string.Join("; ", spawners.Select(static spawner => $"{spawner.GetType().Name} of {spawner.name}: {(spawner.IsSpawnerActive() ? $"up to {spawner.GetMaxEnemiesCount()}" : "off")}"));
        }),
    ];

    private static string Spawn(string args)
    {
        int count = Math.Min(ConsoleManager.getStrictIntFromArgs(args), Most);
        if (Fight.Instance is not { gameRunning: true, player: { } player })
            throw new CommandFault("You are in no mission.");
        int come = 0;
        for (float radius = Nearest; radius < Farthest && come < count; radius += Step)
        {
            foreach (var place in SpawnerUtils.GetAvailableSpawns(player.transform.position, radius, Room, checkPathToPlayer: true).ToArray())
            {
                if (come == count || Take(place, count - come) == null)
                    break;
                come++;
            }
        }
        return $"{come} are on their way";
    }

    private static SceneObject? Take(Vector3 place, int stillToCome)
    {
        if (SpawnerUtils.SpawnEnemy(place, EnemyMode.Chase) is { } enemy)
            return enemy;
        // The mission has no ordinary ones so far.
        var record = EnemyConfig.getSpecs(EnemyIds.ENEMY_ZOMBIE_PLAIN)!;
        record.poolSize = stillToCome;
        EnemyConfig.AddNewElementsToPool(record);
        return SpawnerUtils.SpawnEnemy(place, EnemyMode.Chase);
    }
}
