using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Enemies;

public sealed class SpawnerTests : HordeTest
{
    private sealed class Task : Objective
    {
        protected override float updateObjectiveProgress() => 0;
    }

    private T Place<T>(int most, int wave, float interval,
        Action<T> configure) where T : EnemySpawner, new() => new SceneObject("Spawner", spawner =>
    {
        spawner.transform.localPosition = new Vector3(40, 0, 40);
        spawner.Add<T>(added =>
        {
            added.spawnerSettings = new() { MaxEnemiesCount = most, EnemiesPerWaveCount = wave, WaveInterval = interval };
            configure(added);
        });
    }).Get<T>()!;

    private static List<SceneObject> InPlay()
    {
        List<AIController> minds = [];
        Scenes.FindAll(minds);
        return [.. minds.Where(mind => mind.isActiveAndEnabled).Select(mind => mind.sceneObject)];
    }

    [Fact]
    public void AnObjectiveFirstSpawnsGuardsThenHuntersUpToItsTotal()
    {
        Prepare(20);
        var task = new SceneObject("Task").Add<Task>();
        var spawner = Place<ObjectiveEnemySpawner>(20, 4, 2, added => (added.objective, added.waves) = (task, 3));
        RunFrames(2);
        Assert.Empty(InPlay());
        task.Open();
        RunSeconds(5);
        Assert.Equal(4, InPlay().Count);
        Assert.All(InPlay(), guard => Assert.Null(guard.Get<ChaseAIAction>()!.GetTarget()));

        task.MarkStarted();
        RunSeconds(30);
        Assert.Equal(spawner.GetTotalEnemiesCount(), InPlay().Count);
        Assert.Equal(12, SpawnerUtils.EnemiesSpawnedCount);
    }

    [Fact]
    public void TheDeathOfAGuardStartsTheHuntersUnlessTheObjectiveIsCompleted()
    {
        Prepare(20);
        var task = new SceneObject("Task").Add<Task>();
        var spawner = Place<ObjectiveEnemySpawner>(20, 3, 2, added => (added.objective, added.waves) = (task, 2));
        RunFrames(2);
        task.Open();
        RunSeconds(3);
        InPlay()[0].Get<HealthHandler>()!.kill();
        Assert.True(spawner.IsSpawnerActive());
        task.callObjectiveCompletedEvent();
        InPlay()[0].Get<HealthHandler>()!.kill();
        Assert.False(spawner.IsSpawnerActive());
    }

    [Fact]
    public void HuntersWaitUntilThePlayerHasLookedAround()
    {
        Prepare(20);
        var task = new SceneObject("Task").Add<Task>();
        Place<ObjectivePlayerEnemySpawner>(20, 3, 60, hunters => (hunters.objective, hunters.waves,
            hunters.respawnRadius, hunters.respite) = (task, 1, 15, GameData.Instance.getSessionLength() + 4));
        RunFrames(2);
        task.Open();
        RunSeconds(3);
        Assert.Empty(InPlay());
        RunSeconds(3);
        Assert.Equal(3, InPlay().Count);
    }

    [Fact]
    public void UnrestAddsEnemiesToEachWave()
    {
        Prepare(20);
        var task = new SceneObject("Task").Add<Task>();
        Place<ObjectivePlayerEnemySpawner>(20, 3, 4, hunters => (hunters.objective, hunters.waves, hunters.respawnRadius) = (task, 9, 15));
        RunFrames(2);
        LevelController.Instance!.unrest = 5;
        task.Open();
        RunSeconds(2);
        Assert.Equal(8, InPlay().Count);
        RunSeconds(4);
        Assert.Equal(11, InPlay().Count);
    }

    [Fact]
    public void OnlyAFewEnemiesComeAfterTheDeathOfAGiant()
    {
        Prepare(20);
        var task = new SceneObject("Task").Add<Task>();
        Place<ObjectivePlayerEnemySpawner>(20, 6, 4, hunters => (hunters.objective, hunters.waves, hunters.respawnRadius) = (task, 9, 15));
        RunFrames(2);
        (LevelController.Instance!.unrest, LevelController.Instance.quietUntil) = (5, Time.now + 3);
        task.Open();
        RunSeconds(2);
        Assert.Equal(2, InPlay().Count);
        RunSeconds(4);
        Assert.Equal(2 + 6 + 3, InPlay().Count);
    }

    [Fact]
    public void TheNextWaveComesEarlyWhenNoEnemyIsLeft()
    {
        Prepare(20);
        var task = new SceneObject("Task").Add<Task>();
        Place<ObjectivePlayerEnemySpawner>(20, 3, 60, hunters => (hunters.objective, hunters.waves, hunters.respawnRadius) = (task, 9, 12));
        new SceneObject("Waves").Add<EarlyWaves>();
        RunFrames(2);
        task.Open();
        RunSeconds(2);
        Assert.Equal(3, InPlay().Count);
        InPlay().ForEach(static enemy => enemy.Get<HealthHandler>()!.kill());
        RunSeconds(0.5f);
        Assert.Empty(InPlay());
        RunSeconds(4);
        Assert.NotEmpty(InPlay());
    }

    [Theory]
    [InlineData(SpawnMode.AroundPlayer, 2)]
    [InlineData(SpawnMode.AroundPoint, 0)]
    public void InHandMadeLevelsOnlySpawnersThatFollowThePlayerSendEarlyWaves(SpawnMode mode, int expected)
    {
        Prepare(20);
        new SceneObject("Company").Add<CustomMapSpawner>(spawner => spawner.CustomMapSpawnerData = new()
        {
            SpawnMode = mode, Radius = 12, CustomWaves = [new([], 90), new([new(EnemyIds.ENEMY_ZOMBIE_PLAIN, 2)], 0, IsLoopable: true)],
        });
        new SceneObject("Waves").Add<EarlyWaves>();
        for (int wave = 0; wave < 2; wave++)
        {
            RunSeconds(8);
            Assert.Equal(expected, InPlay().Count);
            InPlay().ForEach(static enemy => enemy.Get<HealthHandler>()!.kill());
        }
    }

    [Fact]
    public void EnemiesAppearAheadOfARunningPlayer()
    {
        Prepare(20);
        var task = new SceneObject("Task").Add<Task>();
        Place<ObjectivePlayerEnemySpawner>(20, 3, 60, hunters => (hunters.objective, hunters.waves, hunters.respawnRadius) = (task, 9, 12));
        new SceneObject("Waves").Add<EarlyWaves>();
        RunFrames(2);
        for (int i = 0; i < 240; i++)
        {
            prey.transform.position += new Vector3(4.5f / 60, 0, 0);
            RunFrames(1);
        }
        float left = prey.transform.position.X;
        task.Open();
        for (int i = 0; i < 30; i++)
        {
            prey.transform.position += new Vector3(4.5f / 60, 0, 0);
            RunFrames(1);
        }
        Assert.NotEmpty(InPlay());
        Assert.All(InPlay(), enemy => Assert.True(enemy.transform.position.X > left));
    }

    [Fact]
    public void ASpawnerAtItsLimitWaitsForADeath()
    {
        Play(new WeightedEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 3), new WeightedEnemy(EnemyIds.ENEMY_ZOMBIE_RUNNER, 1, Elite: true));
        Prepare(9);
        Prepare(9, EnemyIds.ENEMY_ZOMBIE_RUNNER);
        var spawner = Place<PlayerEnemySpawner>(4, 6, 1, added => added.spawnRadius = 6);
        prey.transform.position = spawner.transform.position;
        List<int> counts = [];
        spawner.EnemiesCountChangedCallback += counts.Add;
        spawner.SetSpawnerActive(true);
        RunSeconds(6);
        Assert.Equal(4, InPlay().Count);
        Assert.Equal(1, InPlay().Count(enemy => enemy.Get<EliteEnemyHandler>() != null));
        InPlay()[0].SetActive(false);
        RunSeconds(1);
        Assert.Equal(4, InPlay().Count);
        Assert.Equal([3], counts);
    }

    [Fact]
    public void SpawnPlacesAlternateBetweenBothSidesAndAvoidObstacles()
    {
        Assert.Equal(35, SpawnerUtils.GetAvailableSpawns(new Vector3(50, 0, 0), 10, 1).Count);
        Assert.Empty(SpawnerUtils.GetAvailableSpawns(Vector3.Zero, 10, 1, angleUsePercent: 0));
        var twice = SpawnerUtils.GetAvailableSpawns(new Vector3(50, 0, 0), 10, 1, angleStep: 30, startAngle: 30, angleUsePercent: 0.3f);
        Assert.Equal([30, 30, 60], twice.Select(place => (int)MathF.Round(Headings.Of(place - new Vector3(50, 0, 0)))));

        new SceneObject("Wall", wall =>
        {
            wall.transform.localPosition = new Vector3(50, 0, 10);
            wall.Add<BoxCollider>(box => box.size = new Vector3(60, 4, 8));
        });
        Assert.All(SpawnerUtils.GetAvailableSpawns(new Vector3(50, 0, 0), 10, 1), place => Assert.True(place.Z < 5.1f));
    }

    [Fact]
    public void AHordeWaitsUntilItsWaveIsClearedAndGrowsHarder()
    {
        Prepare(20);
        var task = new SceneObject("Task").Add<Task>();
        int cleared = 0;
        var spawner = Place<HordeEnemySpawner>(20, 0, 0, horde =>
        {
            (horde.objective, horde.hordeWaves) = (task, [Group(3), Group(2)]);
            horde.waveMultipliers.HealthForWaveMultiplier = new((0, 1), (1, 2));
            horde.WaveClearedCallback += () => cleared++;
        });
        spawner.AttachSpawnPoints([new(40, 0, 40), new(60, 0, 40)]);
        RunFrames(2);
        task.Open();
        RunSeconds(3);
        Assert.Equal(3, InPlay().Count);
        Assert.Equal(0, cleared);

        foreach (var enemy in InPlay())
            enemy.Get<HealthHandler>()!.kill();
        RunSeconds(1);
        Assert.Equal(1, cleared);
        Assert.Empty(InPlay());
        spawner.SpawnNewWave();
        RunSeconds(3);
        Assert.Equal(2, InPlay().Count);
        Assert.All(InPlay(), static enemy => Assert.Equal(40, enemy.Get<HealthHandler>()!.getMaxHealth()));
    }

    [Fact]
    public void GroupsShareAPlaceOnlyWhenAllAreTaken()
    {
        HordeWave wave = new() { SingleSpawns = [new(), new(), new(), new(), new()] };
        var spawner = Place<ChallengeEnemySpawner>(1, 0, 0,
            challenge => challenge.loopableWaves = [new(), new() { SingleSpawns = wave.SingleSpawns }]);
        List<Vector3> places = [new(1, 0, 0), new(2, 0, 0)];
        for (int i = 0; i < 10; i++)
        {
            spawner.AttachSpawnPoints(places);
            Assert.Equal([2, 2, 1],
                wave.SingleSpawns.Chunk(2).Select(static lap => lap.Select(static group => group.SpawnOrigin).Distinct().Count()));
        }
    }

    [Theory]
    [InlineData(true, "1 2 3 1 3 1 3")]
    [InlineData(false, "1 2 3")] // without a loopable wave the challenge ends
    public void AChallengeRepeatsOnlyItsLoopableWaves(bool repeats, string expected)
    {
        Prepare(40);
        var spawner = Place<ChallengeEnemySpawner>(40, 0, 0, challenge => challenge.loopableWaves =
        [
            new() { SingleSpawns = Group(1).SingleSpawns, IsLoopable = repeats, NextWaveInterval = 1 },
            new() { SingleSpawns = Group(2).SingleSpawns, NextWaveInterval = 1 },
            new() { SingleSpawns = Group(3).SingleSpawns, IsLoopable = repeats, NextWaveInterval = 1 },
        ]);
        spawner.AttachSpawnPoints([]);
        RunFrames(2);
        List<int> came = [];
        spawner.EnemiesCountChangedCallback += came.Add;
        spawner.StartSpawner();
        RunSeconds(9);
        Assert.Equal(expected, string.Join(' ', came.Take(7)));
    }

    private static HordeWave Group(int count) =>
        new() { SingleSpawns = [new() { Enemies = [new(EnemyIds.ENEMY_ZOMBIE_PLAIN, count, 4)] }] };

    [Fact]
    public void EnemiesOfACityKeepTheirHealthAndStayDead()
    {
        Prepare(20);
        var city = new SceneObject("City").Add<CityEnemySpawner>(spawner =>
            (spawner.area, spawner.mapDivisionFactor, spawner.perAreaMonsterCount) = (new Rect(-20, -20, 40, 40), 1, 2));
        prey.transform.position = new Vector3(90, 0, 90);
        RunFrames(2);
        Assert.Empty(InPlay());

        prey.transform.position = Vector3.Zero;
        RunFrames(2);
        var first = InPlay();
        Assert.Equal(2, first.Count);
        first[0].Get<HealthHandler>()!.setHealth(7);
        var place = first[0].transform.position;
        first[1].Get<HealthHandler>()!.getHit(new Hit(999));
        RunSeconds(3);

        prey.transform.position = new Vector3(90, 0, 90);
        RunSeconds(3);
        Assert.Empty(InPlay());

        // Another enemy reuses the wounded one's object from the pool, and dies.
        SpawnerUtils.SpawnEnemy(new Vector3(60, 0, 60))!.Get<HealthHandler>()!.kill();
        prey.transform.position = Vector3.Zero;
        RunFrames(2);
        var back = Assert.Single(InPlay());
        Assert.Equal(7, back.Get<HealthHandler>()!.getHealth());
        Assert.InRange(Vector3.Distance(place, back.transform.position), 0, 8);
    }
}
