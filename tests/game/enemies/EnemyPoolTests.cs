/*
 * Checks how many enemies and explosions are kept ready for a mission, and in which state they
 * come out of their pools. Campaign missions share the bodies by the weights of the kinds, while
 * live events add up what their spawners ask for. The tests feed made-up missions to
 * EnemyConfig.initialize and read the sizes from the records. These records and the spawn counters
 * outlive a mission, so some tests prepare several in a row or change the scene to find remains.
 */
using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Enemies;

public sealed class EnemyPoolTests : GameFixture
{
    private sealed class Spawner : EnemySpawner
    {
        public EnemyIds[] kinds = [];

        /// <summary>
        /// Asks for as many bodies of each kind as the spawner may have enemies. A spawner without
        /// kinds returns null and so adds nothing to the pools.
        /// </summary>
        public override List<EnemySpecs>? GetSpawnerEnemySpecs()
        {
            if (kinds.Length == 0)
                return null;
            var records = kinds.Select(kind => EnemyConfig.getSpecs(kind)!).ToList();
            records.ForEach(record => record.poolSize = record.initialPoolSize = GetMaxEnemiesCount());
            return records;
        }
    }

    /// <summary>
    /// The first two rows fit ten bodies that are shared by weight and rounded down, with at least
    /// one for each kind: 3 to 1 gives 7.5 and 2.5, so 7 and 2, and 1 to 99 gives 0.1 and 9.9, so 1
    /// and 9.
    /// </summary>
    [Theory]
    [InlineData(20, 10, 3, 1, 7, 2)]
    [InlineData(20, 10, 1, 99, 1, 9)]
    [InlineData(1, 0, 3, 1, 1, 1)]
    public void CampaignPoolsFollowTheMissionsMix(int inCity, int ofObjective, float weightA, float weightB, int sizeA, int sizeB)
    {
        GameData.Instance.Player.highestCompletedLevelIndex = 0; // the city is empty in the very first mission
        player.highestCompletedLevelIndex = 0;
        new SceneObject("City").Add<CityEnemySpawner>(city => (city.mapDivisionFactor, city.perAreaMonsterCount) = (1, inCity));
        EnemyConfig.createPools();
        EnemyConfig.initialize(new Mission
        {
            ObjectivesData = [new ObjectiveData { ObjectiveGameObject = Objective((ofObjective, [])) }],
            EasyModeWeights = [new(EnemyIds.ENEMY_ZOMBIE_PLAIN, weightA), new(EnemyIds.ENEMY_ZOMBIE_TOXIC, weightB)],
        });

        Assert.Equal((sizeA, sizeB), (SizeOf(EnemyIds.ENEMY_ZOMBIE_PLAIN), SizeOf(EnemyIds.ENEMY_ZOMBIE_TOXIC)));

        EnemyConfig.initializeEnemiesExplosions();
        // Counts half of each enemy pool, rounded up: a pool of 7 needs 4 explosions. The
        // explosion pool has to hold this sum but never shrinks below its initial size.
        int bodies = EnemyConfig.getSpecsList().Where(enemy => enemy.explosion == PoolIds.POOLED_PLAIN_ZOMBIE_EXPLOSION)
            .Sum(static enemy => (enemy.poolSize + 1) / 2);
        var pool = PoolConfig.getSpecs(PoolIds.POOLED_PLAIN_ZOMBIE_EXPLOSION)!;
        Assert.InRange(bodies, 1, pool.poolSize);
        Assert.Equal(Math.Max(bodies, pool.initialPoolSize), pool.poolSize);
    }

    /// <summary>Dying enemies still show the last damage while their scene ends.</summary>
    [Fact]
    public void PoolsOfAnEndedSceneAreEmpty()
    {
        PoolConfig.createPools([PoolIds.POOLED_FLOATING_TEXT_DISPLAYER]);
        var text = PoolConfig.Take(PoolIds.POOLED_FLOATING_TEXT_DISPLAYER)!;
        // Destroys the parent of the pooled text, and the text with it. Take must then return null
        // and not an object that is already destroyed.
        SceneObject.Destroy(text.transform.parent!.sceneObject);
        RunFrames(1);
        Assert.Null(PoolConfig.Take(PoolIds.POOLED_FLOATING_TEXT_DISPLAYER));
    }

    [Fact]
    public void PoolsAreSizedWithoutRemainsOfTheLastMission()
    {
        // Prepares a mission with one kind and returns the resulting sizes as one array. The
        // reserved 2 would pile up from call to call if initialize kept old reservations.
        int[] Prepare(EnemyIds kind)
        {
            EnemyConfig.Reserve(EnemyIds.ENEMY_ZOMBIE_PUNK, 2);
            EnemyConfig.initialize(new Mission { EasyModeWeights = [new(kind, 1)] });
            EnemyConfig.initializeEnemiesExplosions();
            return [.. EnemyConfig.getSpecsList().Select(static record => record.initialPoolSize),
                .. PoolConfig.getSpecsList().Select(static record => record.poolSize)];
        }

        int[] first = Prepare(EnemyIds.ENEMY_ZOMBIE_PLAIN);
        // The sizes have to differ here, or the comparison below would also pass if the mission
        // had no influence on them.
        Assert.NotEqual(first, Prepare(EnemyIds.ENEMY_ZOMBIE_TOXIC));
        Assert.Equal(first, Prepare(EnemyIds.ENEMY_ZOMBIE_PLAIN));

        (SpawnerUtils.EnemiesSpawnedCount, SpawnerUtils.EnemySpawned) = (10, static _ => { });
        Scenes.Add("Next", static () => { });
        Scenes.Load("Next");
        RunFrames(1);
        Assert.Equal((0, null), (SpawnerUtils.EnemiesSpawnedCount, SpawnerUtils.EnemySpawned));
    }

    [Fact]
    public void AnEnemyOfTwoEventSpawnersGetsTwiceThePool()
    {
        EnemyConfig.createPools();
        EnemyConfig.initialize(new Mission
        {
            MissionType = MissionType.LiveEvent,
            ObjectivesData = [new ObjectiveData
            {
                // The runner is in both spawners of 12 and gets 24, the plain one is in one and
                // gets 12. The 99 count for nothing, as that spawner names no kinds.
                ObjectiveGameObject = Objective(
                    (12, [EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_RUNNER]), (99, []), (12, [EnemyIds.ENEMY_ZOMBIE_RUNNER])),
            }],
        });
        Assert.Equal((12, 24), (SizeOf(EnemyIds.ENEMY_ZOMBIE_PLAIN), SizeOf(EnemyIds.ENEMY_ZOMBIE_RUNNER)));
    }

    [Fact]
    public void AnEnemyFromThePoolHasTheSizeOfItsKind()
    {
        var record = EnemyConfig.getSpecs(EnemyIds.ENEMY_ZOMBIE_PLAIN)!;
        (record.template, record.poolSize) = (new Template("Grown", static copy => copy.transform.localScale = new Vector3(1.5f)), 1);
        EnemyConfig.createPools([EnemyIds.ENEMY_ZOMBIE_PLAIN]);

        var enemy = EnemyConfig.getFromPool(EnemyIds.ENEMY_ZOMBIE_PLAIN)!;
        // The pool holds one body, so the next one taken is this enlarged one. It has to return to
        // the 1.5 of its template, neither to 1 nor to 1.5 * 1.75.
        enemy.transform.localScale *= 1.75f;
        enemy.SetActive(false);

        Assert.Equal(new Vector3(1.5f), EnemyConfig.getFromPool(EnemyIds.ENEMY_ZOMBIE_PLAIN)!.transform.localScale);
    }

    private static int SizeOf(EnemyIds id) => EnemyConfig.getSpecs(id)!.poolSize;

    private static SceneObject Objective(params (int most, EnemyIds[] kinds)[] spawners) => new("Objective", objective =>
    {
        foreach (var (most, kinds) in spawners)
            objective.Add<Spawner>(spawner => (spawner.spawnerSettings.MaxEnemiesCount, spawner.kinds) = (most, kinds));
    });
}
