/*
 * Offers two console commands: one sends up to 300 chasing enemies at the player, the other
 * reports the spawners and their limits. Spawn gathers free places from FindPlaces, draws from
 * them at random and has Take fill each one, until the count is met, the places run out or no
 * enemy can be had. Outside a running mission it throws a CommandFault instead.
 */
using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>Commands for the enemies of the current mission.</summary>
internal sealed class HordeCommands : CommandSet
{
    /// <summary>More than any mission has at once.</summary>
    private const int Most = 300;
    private const float Nearest = 5, Step = 2, Room = 1;
    private const int AngleStep = 10;

    /// <summary>Enemies per ring around the player.</summary>
    private const int PerRing = 5;

    public override Command[] commands =>
    [
        new("spawnZombies", "Calls a horde around you", [new("count", $"{PerRing} or more")], Spawn)
        {
            present = static () => $"{SpawnerUtils.EnemiesSpawnedCount} are about",
        },
        new("logSpawnersCmd", "Who sends enemies, and how many at most", [], static _ =>
        {
            List<EnemySpawner> spawners = [];
            Scenes.FindAll(spawners);
            return spawners.Count == 0 ? "Nobody sends enemies"
                : $"{GameData.Instance.run.enemySpawnCount} are there; {string.Join("; ", spawners.Select(Describe))}";
        }),
    ];

    private static string Describe(EnemySpawner spawner)
    {
        string state = spawner.IsSpawnerActive() ? $"up to {spawner.GetMaxEnemiesCount()}" : "off";
        return $"{spawner.GetType().Name} of {spawner.name}: {state}";
    }

    private static string Spawn(string args)
    {
        int count = Math.Min(ConsoleManager.getStrictIntFromArgs(args), Most);
        if (Fight.Instance is not { gameRunning: true, player: { } player })
            throw new CommandFault("You are in no mission.");
        // Whole division: 12 gives 2 rings, at 5 and 7 metres, and anything below 5 gives none, so
        // nobody comes.
        var places = FindPlaces(player.transform.position, rings: count / PerRing);
        int come = 0;
        while (come < count && places.Count > 0)
        {
            int drawn = Chance.Range(0, places.Count);
            var place = places[drawn];
            // Removing each drawn place, even one that is then rejected, keeps two enemies off the
            // same spot and guarantees that the loop ends.
            places.RemoveAt(drawn);
            if (!Navigation.Connects(place, player.transform.position))
                continue;
            if (Take(place, count - come) == null)
                break;
            come++;
        }
        return $"{come} are on their way";
    }

    /// <summary>Finds free places on all sides. More enemies need more rings.</summary>
    private static List<Vector3> FindPlaces(Vector3 center, int rings)
    {
        List<Vector3> places = [];
        for (int ring = 0; ring < rings; ring++)
        {
            for (int angle = 0; angle < 360; angle += AngleStep)
            {
                var place = center + Headings.ToDirection(angle) * (Nearest + ring * Step);
                // The path is left unchecked because 300 enemies mean 60 rings of 36 angles, 2160
                // places; Spawn checks only those it draws.
                if (SpawnerUtils.CanSpawnAtGivenPosition(place, Room, checkPathToPlayer: false))
                    places.Add(place);
            }
        }
        return places;
    }

    private static SceneObject? Take(Vector3 place, int stillToCome)
    {
        if (SpawnerUtils.SpawnEnemy(place, EnemyMode.Chase) is { } enemy)
            return enemy;
        // The mission has no pool of ordinary enemies yet.
        var record = EnemyConfig.getSpecs(EnemyIds.ENEMY_ZOMBIE_PLAIN)!;
        // Covers this enemy and all after it: if 20 were asked for and 8 have come, 12. A second
        // failure returns null, which ends Spawn's loop.
        record.poolSize = stillToCome;
        EnemyConfig.AddNewElementsToPool(record);
        return SpawnerUtils.SpawnEnemy(place, EnemyMode.Chase);
    }
}
