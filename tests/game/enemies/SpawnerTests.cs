/*
 * Runs the various enemy spawners against a prepared pool of enemies and checks how many come,
 * when, where and in what state. Most tests place a spawner, open a task or activate the spawner,
 * and let simulated time pass. A shared event handler counts each spawn in _spawned, and
 * CountNextWave turns that running total into wave sizes. InPlay looks at the scene instead and
 * shows who is active at the moment, so the two differ once enemies die or leave.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Enemies;

public sealed class SpawnerTests : HordeFixture
{
    /// <summary>An objective that the test opens, begins and completes.</summary>
    private sealed class Task : Objective
    {
        protected override float updateObjectiveProgress() => 0;
    }

    /// <summary>More enemies than a spawner sends in these tests.</summary>
    private const int Plenty = 20;

    /// <summary>Where spawners stand, and a place where no enemy of a city is in play.</summary>
    private static readonly Vector3 Center = new(40, 0, 40), FarAway = new(90, 0, 90);

    private readonly Task task;
    /// <summary>
    /// _spawned is the total so far and _counted the part of it that CountNextWave has already
    /// reported. Their difference is what the next call starts from.
    /// </summary>
    private int _spawned, _counted;

    public SpawnerTests()
    {
        Prepare(Plenty);
        task = new SceneObject("Task").Add<Task>();
        // The event belongs to SpawnerUtils and not to one spawner, so the count covers the
        // enemies of all spawners in a test.
        SpawnerUtils.EnemySpawned += _ => _spawned++;
    }

    /// <param name="interval">Seconds from one wave to the next.</param>
    private static T Place<T>(int wave, float interval, Action<T> configure, int most = Plenty) where T : EnemySpawner, new()
    {
        var placed = new SceneObject("Spawner", spawner =>
        {
            spawner.transform.localPosition = Center;
            spawner.Add<T>(added =>
            {
                // The common settings come first, so configure may still change them. Both are in
                // place before the frames below run.
                added.spawnerSettings = new() { MaxEnemiesCount = most, EnemiesPerWaveCount = wave, WaveInterval = interval };
                configure(added);
            });
        }).Get<T>()!;
        RunFrames(2);
        return placed;
    }

    /// <summary>Places a spawner that sends waves after the player once the task is open.</summary>
    private void PlaceHunters(int wave, float interval, float respite = 0, int most = Plenty) =>
        Place<ObjectivePlayerEnemySpawner>(wave, interval, hunters => (hunters.objective, hunters.waves, hunters.respawnRadius,
            hunters.respite) = (task, 9, 15, respite), most);

    /// <summary>
    /// Each call builds a new list from the active minds. Callers may therefore kill or deactivate
    /// enemies while they go through it.
    /// </summary>
    private static List<SceneObject> InPlay()
    {
        List<AIController> minds = [];
        Scenes.FindAll(minds);
        return [.. minds.Where(mind => mind.isActiveAndEnabled).Select(mind => mind.sceneObject)];
    }

    private static void KillAll() => InPlay().ForEach(static enemy => enemy.Get<HealthHandler>()!.kill());

    /// <summary>Waits until the next wave has come, and returns its size.</summary>
    private int CountNextWave()
    {
        // Enemies that came since the last call count at once, without waiting. The loop then goes
        // on until 0.6 seconds bring nobody new: with 4 arrivals it ends when _counted and
        // _spawned are both 4 higher than before. Waves that follow each other faster than that
        // would be counted as one.
        int before = _counted;
        PlayUntil(() => _spawned > before);
        while (_counted < _spawned)
        {
            _counted = _spawned;
            RunSeconds(0.6f); // the enemies of a wave appear in quicker succession
        }
        return _counted - before;
    }

    [Fact]
    public void AnObjectiveFirstSpawnsGuardsThenHuntersUpToItsTotal()
    {
        const float Interval = 2;
        var spawner = Place<ObjectiveEnemySpawner>(4, Interval, added => (added.objective, added.waves) = (task, 3));
        Assert.Empty(InPlay());
        task.Open();
        Assert.Equal(4, CountNextWave());
        // Two intervals would be enough for both other waves, so a count still at 4 shows that the
        // guards' presence alone does not send them.
        RunSeconds(2 * Interval);
        Assert.Equal(4, InPlay().Count);
        Assert.All(InPlay(), guard => Assert.Null(guard.Get<ChaseAIAction>()!.GetTarget()));

        task.MarkStarted();
        // The elements are evaluated from left to right, so these are the second and third waves
        // in turn. With the guards they make 3 * 4 = 12, and two more intervals must add nobody.
        Assert.Equal([4, 4], [CountNextWave(), CountNextWave()]);
        RunSeconds(2 * Interval);
        Assert.Equal(spawner.GetTotalEnemiesCount(), InPlay().Count);
    }

    [Fact]
    public void TheDeathOfAGuardStartsTheHuntersUnlessTheObjectiveIsCompleted()
    {
        var spawner = Place<ObjectiveEnemySpawner>(3, 2, added => (added.objective, added.waves) = (task, 2));
        task.Open();
        CountNextWave();
        InPlay()[0].Get<HealthHandler>()!.kill();
        Assert.True(spawner.IsSpawnerActive());
        // The objective has to be completed before this second death. The first one, with the
        // objective still open, left the spawner active.
        task.callObjectiveCompletedEvent();
        InPlay()[0].Get<HealthHandler>()!.kill();
        Assert.False(spawner.IsSpawnerActive());
    }

    [Fact]
    public void ASwarmsPlaceHasNoCircleUntilTheFirstOfItDies()
    {
        level.displays.canvas = Canvas.Create("Displays", static _ => { });
        var swarm = Objectives.Swarm.MainPrefab.Create(Center).Get<DestroySwarm>()!;
        RunFrames(2);
        swarm.Open();
        CountNextWave();
        Assert.Equal((false, false), (swarm.HasObjectiveStarted, swarm.lineRenderer.enabled));
        InPlay()[0].Get<HealthHandler>()!.kill();
        // The death sets off both changes, and one frame is enough for them to show.
        RunFrames(1);
        Assert.Equal((true, true), (swarm.HasObjectiveStarted, swarm.lineRenderer.enabled));
    }

    [Fact]
    public void ASwarmThatThePlayerHasLeftBehindComesToHim()
    {
        var spawner = Place<ObjectiveEnemySpawner>(3, 2, added => (added.objective, added.waves) = (task, 2));
        task.Open();
        CountNextWave();
        var player = level.player!;
        // Being far away is the premise: without it the distances below could hold even if nobody
        // had moved.
        Assert.All(InPlay(), guard => Assert.True(Vector3.Distance(guard.transform.position, player.transform.position) > 40));
        // No frame runs after this call, so the guards must be moved and given their target within
        // it, not by walking.
        spawner.CallAfter(player);
        Assert.All(InPlay(), guard =>
        {
            Assert.InRange(Vector3.Distance(guard.transform.position, player.transform.position), 10, 30);
            Assert.Equal(player, guard.Get<ChaseAIAction>()!.GetTarget());
        });
    }

    [Fact]
    public void HuntersWaitUntilThePlayerHasLookedAround()
    {
        const float Respite = 4;
        // The respite is a moment on the run clock, not a length of time, so the current seconds
        // are added.
        PlaceHunters(3, 60, game.run.seconds + Respite);
        task.Open();
        RunSeconds(Respite - 0.5f);
        Assert.Empty(InPlay());
        Assert.Equal(3, CountNextWave());
    }

    [Fact]
    public void OnlyAFewEnemiesComeAfterTheDeathOfAGiant()
    {
        PlaceHunters(6, 4);
        level.pace.CalmDown(3);
        task.Open();
        // Both waves are set to 6. The calm cuts the first one to 2 and is over when the second
        // comes.
        Assert.Equal(2, CountNextWave());
        Assert.Equal(6, CountNextWave());
    }

    [Fact]
    public void HuntersWaitWhileThereAreManyEnemiesAroundThePlayer()
    {
        // The wave is bigger than the crowd allowed around the player, so it has to break off
        // partway. It is also the spawner's maximum, so what is left is exactly Wave - came.
        const int Wave = EnemySpawner.MostAround + 10;
        PlaceHunters(Wave, 60, most: Wave);
        task.Open();
        RunSeconds(10);
        int came = InPlay().Count;
        Assert.InRange(came, EnemySpawner.MostAround, EnemySpawner.MostAround + 3);
        KillAll();
        // The rest of the same wave follows within 3 seconds. Had 2 more than MostAround come, it
        // would be 8. The next wave would be a minute away.
        PlayUntil(() => InPlay().Count == Wave - came, 3);
    }

    [Fact]
    public void TheNextWaveComesEarlyWhenNoEnemyIsLeft()
    {
        const float Interval = 60;
        PlaceHunters(3, Interval);
        // This component brings waves forward, and the spawner's own interval of 60 seconds stays
        // as it is.
        new SceneObject("Waves").Add<EarlyWaves>();
        task.Open();
        Assert.Equal(3, CountNextWave());
        KillAll();
        RunSeconds(0.5f);
        Assert.Empty(InPlay()); // a moment of rest
        // The limit of 6 seconds is a tenth of the interval, so a wave that kept to its time would
        // fail here.
        PlayUntil(static () => InPlay().Count > 0, Interval / 10);
    }

    [Theory]
    [InlineData(SpawnMode.AroundPlayer)]
    [InlineData(SpawnMode.AroundPoint)]
    public void WavesOfHandMadeLevelsKeepTheirPausesWhenNoEnemyIsLeft(SpawnMode mode)
    {
        const float Pause = 15;
        // An empty wave with a pause of 15 seconds comes before a pair that repeats, so the pause
        // is what separates the pairs.
        new SceneObject("Company").Add<CustomMapSpawner>(spawner => spawner.CustomMapSpawnerData = new()
        {
            SpawnMode = mode, Radius = 12, CustomWaves = [new([], Pause), new([new(EnemyIds.ENEMY_ZOMBIE_PLAIN, 2)], 0, IsLoopable: true)],
        });
        new SceneObject("Waves").Add<EarlyWaves>();
        // Nobody is there at 14 seconds and two are at 16. After their death the same holds at 30
        // and 32, so neither the empty field nor EarlyWaves shortens the pause.
        for (int wave = 0; wave < 2; wave++)
        {
            RunSeconds(Pause - 1);
            Assert.Empty(InPlay());
            RunSeconds(2);
            Assert.Equal(2, InPlay().Count);
            KillAll();
        }
    }

    [Fact]
    public void AMixedWaveComesInTheOrderOfTheLevel()
    {
        Prepare(Plenty, EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE);
        List<EnemyIds> came = [];
        // The ids are added as the enemies spawn, so the list keeps their order: two plain ones,
        // then three housewives, not mixed.
        SpawnerUtils.EnemySpawned += enemy => came.Add(enemy.Get<AIController>()!.enemyId);
        new SceneObject("Company").Add<CustomMapSpawner>(static spawner => spawner.CustomMapSpawnerData = new()
        {
            Radius = 12, CustomWaves = [new([new(EnemyIds.ENEMY_ZOMBIE_PLAIN, 2), new(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, 3)], 0)],
        });
        RunSeconds(3);
        Assert.Equal([.. Enumerable.Repeat(EnemyIds.ENEMY_ZOMBIE_PLAIN, 2), .. Enumerable.Repeat(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, 3)],
            came);
    }

    [Fact]
    public void EnemiesComeFromTheSideThatTheLevelGivesThem()
    {
        // A tenth of the circle is 36 degrees, or 18 to each side of 90. With steps of 10 that
        // leaves room for headings of 80, 90 and 100, and the range checked below gives a little
        // for walking.
        new SceneObject("East").Add<CustomMapSpawner>(static spawner => spawner.CustomMapSpawnerData = new()
        {
            SpawnMode = SpawnMode.AroundPlayer, Radius = 12, FavouredAngle = 90, AngleUsePercent = 0.1f, AngleStep = 10,
            CustomWaves = [new([new(EnemyIds.ENEMY_ZOMBIE_PLAIN, 3)], 0)],
        });
        RunSeconds(1);
        Assert.Equal(3, InPlay().Count);
        Assert.All(InPlay(), enemy => Assert.InRange(Headings.Of(enemy.transform.position - prey.transform.position), 75, 105));
    }

    [Theory]
    [InlineData(EnemyChooseMode.GlobalWeights)]
    [InlineData(EnemyChooseMode.CustomWaves)]
    public void ACellarIsClearedWhenAllWhoLeftItAreDead(EnemyChooseMode mode)
    {
        // Either mode should bring four enemies in two waves of two: one takes the numbers from
        // WavesSettings, the other from the list, which holds the same wave twice.
        var wave = new CustomWave([new(EnemyIds.ENEMY_ZOMBIE_PLAIN, 2)], 0);
        var cellar = new SceneObject("Cellar").Add<CustomMapSpawner>(spawner => spawner.CustomMapSpawnerData = new()
        {
            EnemyChooseMode = mode, Radius = 12, WavesSettings = new(2, 2, 0), CustomWaves = [wave, wave],
        });
        var clearing = new SceneObject("Clearing").Add<KillAllEnemiesToActivate>(added => added._customMapSpawner = cellar);
        clearing.Open();
        RunSeconds(3);
        Assert.Equal(4, _spawned);
        // The list is taken once, with all four alive. The objective is checked before each kill,
        // so it may not be completed while even one is left, and two frames let each death take
        // effect.
        foreach (var enemy in InPlay())
        {
            Assert.False(clearing.IsObjectiveCompleted);
            enemy.Get<HealthHandler>()!.kill();
            RunFrames(2);
        }
        Assert.True(clearing.IsObjectiveCompleted);
    }

    [Fact]
    public void EnemiesAppearAheadOfARunningPlayer()
    {
        PlaceHunters(3, 60);
        new SceneObject("Waves").Add<EarlyWaves>();
        // The player is already running when the task opens, so the spawner has a movement to go
        // by. The start is noted before he runs on, and enemies must be ahead of that point.
        RunEast(4);
        float start = prey.transform.position.X;
        task.Open();
        RunEast(0.5f);
        Assert.NotEmpty(InPlay());
        Assert.All(InPlay(), enemy => Assert.True(enemy.transform.position.X > start));

        void RunEast(float seconds)
        {
            // Each round moves the player by 0.075 and then runs a frame, which makes 4.5 a second
            // at 60 frames.
            for (float end = Time.now + seconds; Time.now < end; RunFrames(1))
                prey.transform.position += new Vector3(4.5f / 60, 0, 0);
        }
    }

    [Fact]
    public void ASpawnerAtItsLimitWaitsForADeath()
    {
        const int Limit = 4;
        const float Interval = 1;
        // Weights of 3 and 1 share a wave of four into three plain enemies and one elite runner,
        // the one counted below.
        Play(new WeightedEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 3), new WeightedEnemy(EnemyIds.ENEMY_ZOMBIE_RUNNER, 1, Elite: true));
        Prepare(Plenty);
        Prepare(Plenty, EnemyIds.ENEMY_ZOMBIE_RUNNER);
        prey.transform.position = Center;
        // A wave of 6 exceeds the limit of 4, so the limit has to cut it short.
        var spawner = Place<PlayerEnemySpawner>(Limit + 2, Interval, static added => added.spawnRadius = 6, Limit);
        List<int> counts = [];
        spawner.EnemiesCountChangedCallback += counts.Add;
        spawner.SetSpawnerActive(true);
        Assert.Equal(Limit, CountNextWave());
        RunSeconds(3 * Interval);
        Assert.Equal(Limit, InPlay().Count);
        Assert.Equal(1, InPlay().Count(static enemy => enemy.Get<EliteEnemyHandler>() != null));
        // Deactivation counts as leaving, just as a death would. The callback reports the drop to
        // 3, and one enemy fills the gap. Neither the first four nor the replacement is reported.
        InPlay()[0].SetActive(false);
        Assert.Equal(1, CountNextWave());
        Assert.Equal([Limit - 1], counts);
    }

    [Fact]
    public void SpawnPlacesAlternateBetweenBothSidesAndAvoidObstacles()
    {
        Assert.Equal(35, SpawnerUtils.GetAvailableSpawns(new Vector3(50, 0, 0), 10, 1).Count);
        // With no part of the circle to use, the result is an empty list.
        Assert.Empty(SpawnerUtils.GetAvailableSpawns(Vector3.Zero, 10, 1, angleUsePercent: 0));
        // Three tenths of the circle are 108 degrees, which hold three steps of 30. The start
        // angle comes first, then one step up to 60 and one down to 0.
        var fromSide = SpawnerUtils.GetAvailableSpawns(new Vector3(50, 0, 0), 10, 1, angleStep: 30, startAngle: 30, angleUsePercent: 0.3f);
        Assert.Equal([30, 60, 0], fromSide.Select(place => (int)MathF.Round(Headings.Of(place - new Vector3(50, 0, 0)))));

        new SceneObject("Wall", wall =>
        {
            // The wall reaches from z 6 to 14 and from x 20 to 80, so the circle of radius 10
            // around x 50 cannot pass beyond it. The bound of 5.1 also keeps places nearly 1 away
            // from its near side.
            wall.transform.localPosition = new Vector3(50, 0, 10);
            wall.Add<BoxCollider>(box => box.size = new Vector3(60, 4, 8));
        });
        Assert.All(SpawnerUtils.GetAvailableSpawns(new Vector3(50, 0, 0), 10, 1), place => Assert.True(place.Z < 5.1f));
    }

    [Fact]
    public void AHordeWaitsUntilItsWaveIsClearedAndGrowsHarder()
    {
        int cleared = 0;
        // Wave size and interval are 0 here, as the groups of hordeWaves decide how many come.
        var spawner = Place<HordeEnemySpawner>(0, 0, horde =>
        {
            (horde.objective, horde.hordeWaves) = (task, [Group(3), Group(2)]);
            // The pairs give a factor for each wave, counted from 0: the first keeps its health
            // and the second has twice as much.
            horde.waveMultipliers.HealthForWaveMultiplier = new((0, 1), (1, 2));
            horde.WaveClearedCallback += () => cleared++;
        });
        spawner.AttachSpawnPoints([new(40, 0, 40), new(60, 0, 40)]);
        task.Open();
        Assert.Equal(3, CountNextWave());
        Assert.Equal(0, cleared);
        int health = InPlay()[0].Get<HealthHandler>()!.getMaxHealth();

        KillAll();
        // A second without newcomers shows that clearing a wave is reported but does not call the
        // next. SpawnNewWave does that.
        RunSeconds(1);
        Assert.Equal(1, cleared);
        Assert.Empty(InPlay());
        spawner.SpawnNewWave();
        Assert.Equal(2, CountNextWave());
        Assert.All(InPlay(), enemy => Assert.Equal(2 * health, enemy.Get<HealthHandler>()!.getMaxHealth()));
    }

    [Fact]
    public void GroupsShareAPlaceOnlyWhenAllAreTaken()
    {
        HordeWave wave = new() { SingleSpawns = [new(), new(), new(), new(), new()] };
        // The second wave uses the same list of groups as the local one, so the places that the
        // spawner gives them can be read from there.
        var spawner = Place<ChallengeEnemySpawner>(0, 0,
            challenge => challenge.loopableWaves = [new(), new() { SingleSpawns = wave.SingleSpawns }]);
        List<Vector3> places = [new(1, 0, 0), new(2, 0, 0)];
        for (int i = 0; i < 10; i++)
        {
            spawner.AttachSpawnPoints(places);
            // Five groups on two places make laps of 2, 2 and 1. A full lap must use both places
            // before either is taken again, and the last group has one to itself. The rule has to
            // hold each time the points are attached.
            Assert.Equal([2, 2, 1],
                wave.SingleSpawns.Chunk(2).Select(static lap => lap.Select(static group => group.SpawnOrigin).Distinct().Count()));
        }
    }

    [Theory]
    [InlineData(true, "1 2 3 1 3 1 3")]
    [InlineData(false, "1 2 3")] // without a loopable wave the challenge ends
    public void AChallengeRepeatsOnlyItsLoopableWaves(bool repeats, string expected)
    {
        const int Interval = 1;
        Prepare(2 * Plenty);
        var spawner = Place<ChallengeEnemySpawner>(0, 0, challenge => challenge.loopableWaves =
        [
            new() { SingleSpawns = Group(1).SingleSpawns, IsLoopable = repeats, NextWaveInterval = Interval },
            new() { SingleSpawns = Group(2).SingleSpawns, NextWaveInterval = Interval },
            new() { SingleSpawns = Group(3).SingleSpawns, IsLoopable = repeats, NextWaveInterval = Interval },
        ], 2 * Plenty);
        spawner.AttachSpawnPoints([]);
        List<int> came = [];
        // This spawner reports the size of each wave here, so the list shows which waves came and
        // in what order.
        spawner.EnemiesCountChangedCallback += came.Add;
        spawner.StartSpawner();
        // Nine intervals are time enough for seven waves, and any beyond them are cut off. Without
        // loops the same time shows that nothing follows the third.
        RunSeconds(9 * Interval);
        Assert.Equal(expected, string.Join(' ', came.Take(7)));
    }

    /// <summary>
    /// Makes a wave of one group with the given number of plain enemies.
    /// </summary>
    private static HordeWave Group(int count) =>
        new() { SingleSpawns = [new() { Enemies = [new(EnemyIds.ENEMY_ZOMBIE_PLAIN, count, 4)] }] };

    [Fact]
    public void EnemiesOfACityKeepTheirHealthAndStayDead()
    {
        // The area spans -20 to 20 on both axes and is not divided, so its two monsters are all
        // that the city has. FarAway lies outside it.
        new SceneObject("City").Add<CityEnemySpawner>(static spawner =>
            (spawner.area, spawner.mapDivisionFactor, spawner.perAreaMonsterCount) = (new Rect(-20, -20, 40, 40), 1, 2));
        prey.transform.position = FarAway;
        RunFrames(2);
        Assert.Empty(InPlay());

        prey.transform.position = Vector3.Zero;
        RunFrames(2);
        var first = InPlay();
        Assert.Equal(2, first.Count);
        // One enemy is wounded and the other killed before the player leaves, so his return can
        // tell kept health from a fresh spawn and a lasting death from a refill.
        first[0].Get<HealthHandler>()!.setHealth(7);
        var place = first[0].transform.position;
        first[1].Get<HealthHandler>()!.getHit(new Hit(999));

        prey.transform.position = FarAway;
        PlayUntil(static () => InPlay().Count == 0);

        // Another enemy, which always stays, reuses the wounded one's object from the pool, and dies.
        var other = SpawnerUtils.SpawnEnemy(new Vector3(60, 0, 60))!;
        RunFrames(1);
        // The reused object must no longer carry the city's handler, or the death below could be
        // taken for that of the wounded enemy.
        Assert.Null(other.Get<SpawnedEnemyHandler>());
        other.Get<HealthHandler>()!.kill();
        prey.transform.position = Vector3.Zero;
        RunFrames(2);
        // Only the wounded one returns, with its 7 health and close to where it stood. Its state
        // therefore cannot depend on the pooled object, whose later user has died.
        var back = Assert.Single(InPlay());
        Assert.Equal(7, back.Get<HealthHandler>()!.getHealth());
        Assert.InRange(Vector3.Distance(place, back.transform.position), 0, 8);
    }
}
