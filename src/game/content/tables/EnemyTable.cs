using Grimsquad.Enemies;

using static Grimsquad.Core.EnemyIds;
using static Grimsquad.Core.PoolIds;

namespace Grimsquad.Content;

/// <summary>
/// All enemies. Health and damage are for the first mission, where one good burst kills a walker. The player runs at 4.5 m/s, so only
/// runners catch up. Kinds with a 2 are the tougher ones of later chapters.
/// </summary>
public sealed class EnemyTable : ContentSubject
{
    public static EnemySpecs[] Records() =>
    [
        //                            name              health damage speed   xp
        Kind(ENEMY_ZOMBIE_PLAIN,        "ZombiePlain",        20,  6, 1.9f,  30, POOLED_PLAIN_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_RUNNER,       "ZombieRunner",       14,  4, 4.8f,  32, POOLED_PLAIN_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_HOUSEWIFE,    "ZombieHousewife",    17,  7, 2.2f,  40, POOLED_HOUSEWIFE_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_ANARCHIST,    "ZombieAnarchist",    24,  8, 2.4f,  42, POOLED_ANARCHIST_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_PUNK,         "ZombiePunk",         30,  7, 2.9f,  48, POOLED_PUNK_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_FIREFIGHTER,  "ZombieFirefighter",  50, 12, 2.0f,  70, POOLED_FIREFIGHTER_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_BOMBER,       "ZombieBomber",       36, 20, 2.4f,  75, POOLED_BOMBER_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_FOOTBALLER,   "ZombieFootballer",   62, 15, 2.6f,  85, POOLED_FOOTBALLER_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_TOXIC,        "ZombieToxic",        58,  8, 1.6f,  95, POOLED_PLAIN_ZOMBIE_EXPLOSION),

        Kind(ENEMY_ZOMBIE_PLAIN_2,       "ZombiePlain2",       34,  8, 2.1f,  50, POOLED_PLAIN_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_RUNNER_2,      "ZombieRunner2",      24,  7, 4.7f,  52, POOLED_PLAIN_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_HOUSEWIFE_2,   "ZombieHousewife2",   29, 10, 2.4f,  66, POOLED_HOUSEWIFE_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_ANARCHIST_2,   "ZombieAnarchist2",   40, 11, 2.6f,  70, POOLED_ANARCHIST_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_PUNK_2,        "ZombiePunk2",        50, 10, 3.1f,  80, POOLED_PUNK_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_FIREFIGHTER_2, "ZombieFirefighter2", 84, 16, 2.2f, 115, POOLED_FIREFIGHTER_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_BOMBER_2,      "ZombieBomber2",      60, 14, 2.6f, 125, POOLED_BOMBER_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_FOOTBALLER_2,  "ZombieFootballer2", 104, 20, 2.8f, 140, POOLED_FOOTBALLER_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_TOXIC_2,       "ZombieToxic2",       80,  9, 1.7f, 155, POOLED_PLAIN_ZOMBIE_EXPLOSION),

        // Only in live events
        Kind(ENEMY_ZOMBIE_XMAS,          "ZombieXmas",         26,  7, 2.2f,  38, POOLED_PLAIN_ZOMBIE_EXPLOSION),
        Kind(ENEMY_ZOMBIE_CHINESE,       "ZombieChinese",      26,  7, 2.4f,  38, POOLED_PLAIN_ZOMBIE_EXPLOSION),
    ];

    private static EnemySpecs Kind(EnemyIds id, string name, float health, float damage, float speed, int xp, PoolIds explosion)
    {
        var record = new EnemySpecs { id = id, health = health, damage = damage, speed = speed, xp = xp, explosion = explosion };
        record.template = new Template(name, enemy => Hunters.Build(enemy, record));
        return record;
    }

    internal override void AddTables(SceneObject tables) =>
        tables.Add<EnemyConfig>(static table => (table.specs, table.defaultId) = (Records(), EnemyIds.ENEMY_NONE));

    internal override void Check(ContentFaults faults)
    {
        faults.CheckIds<EnemySpecs, EnemyIds>(EnemyIds.ENEMY_NONE);
        foreach (var enemy in EnemyConfig.getSpecsList())
        {
            if (PoolConfig.getSpecs(enemy.explosion) == null)
                faults.Add($"{enemy.id} bursts into {enemy.explosion}, which the table of pools lacks.");
        }
    }
}
