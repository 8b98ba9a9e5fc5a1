using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Tests.Combat;

namespace Grimsquad.Tests.Missions;

/// <summary>Missions of made-up objectives on an empty plain.</summary>
public sealed class ObjectiveTests : CombatTest
{
    private sealed class Task : Objective
    {
        public float progress;

        protected override float updateObjectiveProgress() => progress;
    }

    private static ObjectiveData Make<T>(bool isOptional = false, Action<T>? configure = null) where T : Objective, new() =>
        new(new ObjectiveDataAsset(new Template("Task", target =>
        {
            var made = target.Add<T>();
            made.objectiveCompletedCallback.Bind(made.StandardEndObjectiveCallback);
            configure?.Invoke(made);
        }), isOptional));

    /// <summary>Starts a mission with these objectives, and returns them.</summary>
    private T[] Begin<T>(ObjectiveDependency[] dependencies, params ObjectiveData[] entries) where T : Objective
    {
        Begin(new Mission { ObjectivesData = [.. entries], ObjectivesDependencies = [.. dependencies] });
        RunFrames(2);
        return [.. game.run.mission.ObjectivesData.Select(entry => (T)entry.Objective)];
    }

    [Fact]
    public void ObjectivesOpenInOrderAndTheLastOneEndsTheMission()
    {
        var tasks = Begin<Task>([new(0, 1)], Make<Task>(), Make<Task>());
        Assert.Equal((true, false), (tasks[0].IsObjectiveActive, tasks[1].IsObjectiveActive));

        tasks[0].progress = 1.2f;
        RunFrames(1);
        Assert.Equal((false, true, true), (tasks[0].IsObjectiveActive, tasks[0].IsObjectiveCompleted, tasks[1].IsObjectiveActive));
        Assert.Equal(1080, game.getSessionMandatoryObjectivesXp());
        Assert.True(level.gameRunning);

        tasks[1].progress = 1;
        RunFrames(1);
        Assert.False(level.gameRunning);
        Assert.True(MissionController.Instance!.AreAllMandatoryObjectivesCompleted());
    }

    /// <summary>The goal moves from side to side behind a wall, so that the shorter way around the wall changes.</summary>
    [Fact]
    public void TheArrowKeepsItsRouteUntilAnotherIsBetterForAWhile()
    {
        SquadLeader.Enter(default);
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100)), new(new Vector3(0, 1, 6), new Vector3(12, 2, 1))]);
        var goal = Begin<Task>([], Make<Task>(configure: static task => task.ShouldShowIndicator = true))[0].transform;
        goal.position = new Vector3(1, 0, 12);
        var arrow = new Template("Arrow",
            static arrow => arrow.Add<IndicatePosition>(static pointer => pointer.arrowImage = pointer.sceneObject.Add<MeshRenderer>()));
        new SceneObject("Arrows").Add<PathToObjectivesArrowsHandler>(handler => handler.indicatePositionArrow = arrow);
        RunSeconds(2);
        var shown = Scenes.Find<IndicatePosition>()!.transform;
        for (int i = 0; i < 8; i++)
        {
            Assert.True(shown.position.X > 0.5f, $"It points to {shown.position}.");
            goal.position = goal.position with { X = -goal.position.X };
            RunSeconds(0.5f);
        }
        goal.position = goal.position with { X = -1 };
        RunSeconds(2);
        Assert.True(shown.position.X < -0.5f);
    }

    [Fact]
    public void TheAutomaticWalkLeadsToTheObjective()
    {
        SquadLeader.Enter(default);
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100)), new(new Vector3(0, 1, 6), new Vector3(8, 2, 1))]);
        var goal = Begin<Task>([], Make<Task>())[0].transform;
        goal.position = new Vector3(0, 0, 12);
        level.player!.Add<AutomaticWalk>();
        RunSeconds(6);
        Assert.True(Vector3.Distance(level.player.transform.position, goal.position) < 1.1f,
            $"He came to {level.player.transform.position}.");

        SceneObject.Destroy(level.player.Get<AutomaticWalk>());
        goal.position = default;
        RunSeconds(1);
        Assert.True(level.player.transform.position.Z > 10);
    }

    [Fact]
    public void ACombinedObjectiveHasTheNameOfItsCurrentPart()
    {
        static ObjectiveDataAsset Part(string name) =>
            Make<Task>(configure: part => part.objectiveGeneralData.ObjectiveName = name).ObjectiveDataAsset;
        var whole = Begin<MultipleObjective>([],
            Make<MultipleObjective>(configure: made => made.objectivesDataAssets = [Part("OBJECTIVE_FUSE"), Part("OBJECTIVE_MAST")]))[0];
        Assert.Equal(Localizer.text("OBJECTIVE_FUSE"), whole.LocalizedObjectiveName);
        ((Task)whole.underWay).progress = 1;
        RunFrames(1);
        Assert.Equal((Localizer.text("OBJECTIVE_MAST"), "OBJECTIVE_MAST", 0.5f),
            (whole.LocalizedObjectiveName, whole.ObjectiveName, whole.ObjectiveProgress));
    }

    [Fact]
    public void TheTurnAtHalfOfAnObjectiveHappensOnce()
    {
        int came = 0;
        var task = Begin<Task>([], Make<Task>(configure: hold => hold.sceneObject.Add<Turn>(turn =>
        {
            turn.objective = hold;
            turn.Came += () => came++;
        })))[0];
        task.progress = 0.4f;
        RunFrames(3);
        Assert.Equal(0, came);
        task.progress = 0.6f;
        RunFrames(3);
        Assert.Equal(1, came);
    }

    [Fact]
    public void AMissionEndsWithoutItsOptionalObjectives()
    {
        var tasks = Begin<Task>([], Make<Task>(), Make<Task>(isOptional: true));
        tasks[0].progress = 1;
        RunFrames(1);
        Assert.False(level.gameRunning);
        Assert.Equal((0, -1), (MissionController.Instance!.getOptionalObjectiveIndex(tasks[1].sceneObject),
            MissionController.Instance.getOptionalObjectiveIndex(tasks[0].sceneObject)));
    }

    [Fact]
    public void TheReportOfAnObjectiveHasTheValuesAtItsCompletion()
    {
        game.SetGDPRAnalyticsAndSupport(true);
        var task = Begin<Task>([], Make<Task>())[0];
        List<string> levels = [];
        SWRVE.reported += Hear;
        try
        {
            game.Player.level = 3;
            task.progress = 1;
            RunFrames(1);
            game.Player.level = 4; // the mission's experience counts before the report is sent
            RunSeconds(1);
        }
        finally
        {
            SWRVE.reported -= Hear;
        }
        Assert.Equal(["3"], levels);

        void Hear(string name, IReadOnlyDictionary<string, string> values)
        {
            if (name == "mission.objMainEnd")
                levels.Add(values["playerLevel"]);
        }
    }

    [Fact]
    public void AFailedObjectiveStopsForGoodAndLosesTheMission()
    {
        var task = Begin<Task>([], Make<Task>())[0];
        task.progress = 0.5f;
        RunFrames(1);
        task.IsObjectiveFailed = true;
        RunFrames(2);
        Assert.Equal((0, false, false), (task.ObjectiveProgress, task.IsObjectiveCompleted, level.gameRunning));
    }

    [Fact]
    public void ADeadlineIsPausedWhileThePlayerIsDead()
    {
        var health = Enter();
        var enemy = Actor(new Vector3(8, 0, 0), configure: static actor => actor.Add<AIAttackHandler>());
        var task = Begin<KillXEnemiesInGivenTime>([], Make<KillXEnemiesInGivenTime>(configure: static kills => kills.givenTime = 3))[0];
        RunSeconds(5); // the clock waits for the first fight
        enemy.Get<AIAttackHandler>()!.SetTarget(level.player);
        RunSeconds(2);
        health.setHealth(0);
        RunSeconds(4);
        health.setHealth(100);
        RunSeconds(0.5f);
        Assert.False(task.IsObjectiveFailed);
        Assert.Equal(4, task.GetPausedTime(), 0.1f);
        RunSeconds(1);
        Assert.True(task.IsObjectiveFailed);

        // A revival restarts the time.
        RunSeconds(2.1f);
        level.gameRunning = true;
        MissionController.Instance!.ReviveObjectives();
        RunSeconds(2);
        Assert.False(task.IsObjectiveFailed);
        Kill(task.enemiesToKill);
        RunFrames(1);
        Assert.True(task.IsObjectiveCompleted);
    }

    [Fact]
    public void TheRevivalScreenCountsObjectivesThatTheSquadCompletes()
    {
        var health = Enter();
        var tasks = Begin<Task>([], Make<Task>(), Make<Task>());
        tasks[0].progress = 1;
        RunFrames(1);
        health.setHealth(0);
        _ = new SceneObject("Films", static films => films.Add<AdsManager>(ads => ads.player = films.Add<TangleAdsPlayer>()));
        FailureScreenHandler.OfferRevive();
        var screen = Scenes.Find<FailureScreenHandler>()!;
        RunFrames(2);
        Assert.True(Says("1 of 2 objectives done"));

        tasks[1].progress = 1;
        RunFrames(2);
        Assert.True(Says("2 of 2 objectives done") && Says(Localizer.text("DOWN_ALL_DONE")));
        Assert.False(tasks[1].IsObjectiveCompleted);
        health.setHealth(100);
        RunFrames(2);
        Assert.True(MissionController.Instance!.AreAllMandatoryObjectivesCompleted());

        bool Says(string text)
        {
            List<Text> texts = [];
            screen.sceneObject.GetAllInChildren(texts);
            return texts.Exists(shown => shown.text == text);
        }
    }

    [Fact]
    public void TheAdviceForABombAreaAppearsOnlyNearby()
    {
        var place = Enter().transform;
        place.position = new Vector3(50, 0, 0);
        Begin<GatherHorde>([], Make<GatherHorde>(configure: static area => area.lineRenderer = area.sceneObject.Add<GroundRing>()));
        var mission = MissionController.Instance!;
        Canvas.Create("Display", display => display.AddRect("Counter", Place.Fill(), panel =>
        {
            mission.TopObjectiveCounter = panel.AddText("", Lettering.Label, Place.Fill());
            mission.TopObjectiveCounterNote = panel.AddText("", Lettering.Label, Place.Fill());
        }));
        RunSeconds(1);
        Assert.Equal("", mission.TopObjectiveCounterNote!.text);
        place.position = new Vector3(10, 0, 0);
        RunFrames(2);
        Assert.Equal(Localizer.text("BOMB_SPARE_THEM"), mission.TopObjectiveCounterNote.text);
    }

    [Fact]
    public void ADeadlineCanWaitForTheFirstEnemy()
    {
        Enter();
        var task = Begin<KillXEnemiesInGivenTime>([], Make<KillXEnemiesInGivenTime>(configure: static kills => kills.givenTime = 2))[0];
        RunSeconds(5);
        Assert.False(task.IsObjectiveFailed);
        var enemy = Actor(new Vector3(8, 0, 0), configure: static actor => actor.Add<AIAttackHandler>());
        enemy.Get<AIAttackHandler>()!.SetTarget(level.player);
        RunSeconds(1);
        enemy.sceneObject.SetActive(false);
        Assert.False(task.IsObjectiveFailed);
        RunSeconds(1.1f);
        Assert.True(task.IsObjectiveFailed);
    }

    /// <summary>A bomb can kill several enemies at once.</summary>
    [Fact]
    public void MoreKillsThanNeededStillCompleteTheObjectiveExactly()
    {
        Enter();
        var task = Begin<KillXEnemies>([], Make<KillXEnemies>(configure: static kills => kills.enemiesToKill = 3))[0];
        var crowd = Enumerable.Range(0, 5).Select(static i => Actor(new Vector3(20 + i, 0, 0))).ToArray();
        RunFrames(1);
        foreach (var enemy in crowd)
            SpawnerUtils.EnemySpawned?.Invoke(enemy.sceneObject);
        foreach (var enemy in crowd)
            Hit(enemy, 1000);
        RunFrames(1);
        Assert.Equal((1, true), (task.ObjectiveProgress, task.IsObjectiveCompleted));
    }

    [Theory]
    [InlineData(1, 2)]
    [InlineData(-1, 0)] // healing is no hit
    public void AHitInterruptsARowOfKills(float damage, int killsToCatchUp)
    {
        var health = Enter();
        var task = Begin<UninterruptedKills>([], Make<UninterruptedKills>(configure: static row => row.enemiesToKill = 3))[0];
        Kill(2);
        Hit(health, damage);
        Kill(killsToCatchUp);
        RunFrames(1);
        Assert.Equal(2 / 3f, task.ObjectiveProgress);
        Kill(1);
        RunFrames(1);
        Assert.True(task.IsObjectiveCompleted);
    }

    [Fact]
    public void AnAreaIsCapturedWhileThePlayerIsInside()
    {
        var place = Enter().transform;
        place.position = new Vector3(5.1f, 0, 0);
        var area = Begin<CaptureArea>([], Make<CaptureArea>(configure: static area =>
        {
            area.lineRenderer = area.sceneObject.Add<GroundRing>();
            (area.areaSpecificData.AreaRadius, area.captureAreaSpecificData.CaptureTime) = (5, 2);
        }))[0];
        RunSeconds(1);
        Assert.Equal((0, false, true), (area.ObjectiveProgress, area.HasObjectiveStarted, area.ShouldShowIndicator));

        place.position = new Vector3(4.9f, 0, 0);
        RunSeconds(1);
        Assert.Equal(0.5f, area.ObjectiveProgress, 0.02f);
        Assert.False(area.ShouldShowIndicator);
        place.position = new Vector3(9, 0, 0);
        RunSeconds(1);
        Assert.Equal(0.5f, area.ObjectiveProgress, 0.02f); // the progress stays

        place.position = Vector3.Zero;
        RunSeconds(1.1f);
        Assert.Equal((true, true), (area.IsObjectiveCompleted, area.IsObjectiveActive));
        RunSeconds(2);
        Assert.False(area.IsObjectiveActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void FarFromAnAreaItsNameAsksThePlayerToReachIt(bool isPart)
    {
        var place = Enter().transform;
        place.position = new Vector3(50, 0, 0);
        var zone = Make<CaptureArea>(configure: static area =>
        {
            area.lineRenderer = area.sceneObject.Add<GroundRing>();
            area.objectiveGeneralData.ObjectiveName = "OBJECTIVE_LANDING_ZONE";
        });
        var task = Begin<Objective>([],
            isPart ? Make<MultipleObjective>(configure: whole => whole.objectivesDataAssets = [zone.ObjectiveDataAsset]) : zone)[0];
        string told = "";
        task.TrackerStatusChangedEvent += name => told = name;
        Assert.Equal("Reach the landing zone", task.LocalizedObjectiveName);
        place.position = Vector3.Zero;
        RunFrames(2);
        Assert.Equal(("Stay in the landing zone", told), (told, task.LocalizedObjectiveName));
        place.position = new Vector3(50, 0, 0);
        RunFrames(2);
        Assert.Equal("Stay in the landing zone", task.LocalizedObjectiveName); // the player may only have stepped over the line
        RunSeconds(1.1f);
        Assert.Equal(("Reach the landing zone", told), (told, task.LocalizedObjectiveName));
    }

    [Fact]
    public void EachKillInAnAreaSavesTime()
    {
        var place = Enter().transform;
        Fell(3); // before it begins they count for nothing
        var area = Begin<CaptureArea>([], Make<CaptureArea>(configure: static area =>
        {
            area.lineRenderer = area.sceneObject.Add<GroundRing>();
            (area.captureAreaSpecificData.CaptureTime, area.captureAreaSpecificData.SecondsPerKill) = (10, 2);
        }))[0];
        Fell(2);
        RunFrames(2);
        Assert.Equal(0.4f, area.ObjectiveProgress, 0.05f);
        place.position = new Vector3(50, 0, 0);
        RunFrames(2);
        Fell(2);
        RunFrames(1);
        place.position = Vector3.Zero;
        RunFrames(3);
        Assert.Equal(0.4f, area.ObjectiveProgress, 0.05f);

        void Fell(int count)
        {
            for (int i = 0; i < count; i++)
                game.recordKill(EnemyIds.ENEMY_ZOMBIE_PLAIN, level.player!, WeaponIds.ASSAULT_RIFLE);
        }
    }

    [Fact]
    public void OnlyTheCarrierDeliversTheGoods()
    {
        var leader = Enter();
        var mate = Actor(Vector3.Zero, 100, HealthType.TYPE_FRIENDLY);
        level.registerPlayer(mate.sceneObject);
        var delivery = Begin<BringItemsToHeliArea>([], Make<BringItemsToHeliArea>(configure: static delivery =>
        {
            delivery.lineRenderer = delivery.sceneObject.Add<GroundRing>();
            delivery.HeliAnimatorRef = Grimsquad.Content.Cast.Helicopter(delivery.sceneObject.AddChild("Helicopter"), isWaiting: true);
            delivery.pickupItemsFromEnemiesSpecificData = new() { ItemsToCollect = 0 };
            (delivery.ItemsToCollectToCompleteObjective, delivery.TimeToCollectSingleItem, delivery.ObjectiveTimeInSeconds) = (2, 0.5f, 0);
        }))[0];
        var goods = new SceneObject("Goods").Add<CollectHandler>();
        leader.transform.position = new Vector3(20, 0, 0);
        leader.Get<CarriedItemsHandler>()!.AddItem(goods.sceneObject);
        RunSeconds(2);
        Assert.Equal((true, 0), (delivery.HasObjectiveStarted, delivery.ObjectiveProgress));
        leader.transform.position = Vector3.Zero;
        RunSeconds(1);
        Assert.Equal(0.5f, delivery.ObjectiveProgress);
        RunSeconds(700);
        Assert.False(delivery.IsObjectiveFailed); // there is no time limit
    }

    [Fact]
    public void TheArrowPointsAtTheSameGoodsUntilOthersAreMuchNearer()
    {
        var leader = Enter();
        var delivery = Begin<BringItemsToHeliArea>([], Make<BringItemsToHeliArea>(configure: static delivery =>
        {
            delivery.lineRenderer = delivery.sceneObject.Add<GroundRing>();
            delivery.HeliAnimatorRef = Grimsquad.Content.Cast.Helicopter(delivery.sceneObject.AddChild("Helicopter"), isWaiting: true);
            delivery.pickupItemsFromEnemiesSpecificData = new() { ItemsToCollect = 0 };
        }))[0];
        foreach (float x in (float[])[0, 30])
        {
            delivery.AddGeneratedBurgerToList(new SceneObject("Goods", goods =>
            {
                goods.transform.position = new Vector3(x, 0, 40);
                goods.Add<CollectHandler>();
            }));
        }
        Assert.Equal([0, 0, 30, 30, 0], from x in (float[])[14, 17, 25, 13, 4] select Shown(x));

        float Shown(float x)
        {
            leader.transform.position = new Vector3(x, 0, 40);
            return delivery.GetIndicatorDestinationPosition().X;
        }
    }

    [Fact]
    public void EnemiesAreCalmerAfterADefeatUntilTheMissionIsWon()
    {
        var task = Begin<Task>([], Make<Task>())[0];
        task.progress = 0.5f;
        float usual = Unrest();
        Assert.True(usual > 0);
        game.IncrementFailureCountInCurrentMission();
        Assert.Equal(usual / 2, Unrest(), 3);
        game.levelCompleted();
        Assert.Equal(usual, Unrest(), 3);

        float Unrest()
        {
            var streets = new SceneObject("Streets", static streets => streets.Add<Unrest>());
            RunSeconds(1);
            SceneObject.Destroy(streets);
            return level.unrest;
        }
    }

    [Fact]
    public void AWaitingHelicopterShowsItsCargoAndTimeLeft()
    {
        Enter();
        HeliObjectivePanelHandler panel = null!;
        Canvas.Create("Display", display => panel = display.Add<HeliObjectivePanelHandler>(made =>
        {
            made.ElementsWrapperRef = (RectTransform)display.AddRect("Panel", Place.Top(0, 0, 200, 80)).transform;
            made.clock = display.AddRect("Clock", Place.Fill());
            made.ProgressImageRef = display.AddBar(0, Look.Lamp, Place.Fill(), Look.Unlit);
            (made.ProgressTextRef, made.TimeLeftTextRef) =
                (display.AddText("", Lettering.Label, Place.Fill()), display.AddText("", Lettering.Label, Place.Fill()));
        }));
        var entry = Make<BringItemsToHeliArea>(configure: static delivery =>
        {
            delivery.lineRenderer = delivery.sceneObject.Add<GroundRing>();
            delivery.HeliAnimatorRef = Grimsquad.Content.Cast.Helicopter(delivery.sceneObject.AddChild("Helicopter"), isWaiting: true);
            delivery.pickupItemsFromEnemiesSpecificData = new() { ItemsToCollect = 0 };
            (delivery.ItemsToCollectToCompleteObjective, delivery.TimeToCollectSingleItem, delivery.ObjectiveTimeInSeconds) = (2, 1, 50);
        });
        Begin(new Mission { ObjectivesData = [entry] }, mission => mission.HeliObjectivePanelHandlerRef = panel);
        var played = game.run.mission.ObjectivesData[0];
        RunSeconds(1.5f);
        Assert.Equal(("0/2", "00:49", panel.ShownPosition),
            (panel.ProgressTextRef.text, panel.TimeLeftTextRef.text, panel.ElementsWrapperRef.anchoredPosition.Y));

        level.player!.Get<CarriedItemsHandler>()!.AddItem(new SceneObject("Goods")
            .Add<CollectHandler>(static goods => goods.enabled = false).sceneObject);
        RunSeconds(1.1f);
        Assert.Equal("1/2", panel.ProgressTextRef.text);
        RunSeconds(70);
        Assert.Equal((true, false, "00:00"),
            (played.Objective.IsObjectiveFailed, panel.ElementsWrapperRef.sceneObject.activeSelf, panel.TimeLeftTextRef.text));
    }

    [Fact]
    public void GasAppearsAndDisappearsWithItsObjective()
    {
        var health = Enter();
        var sky = new SceneObject("Sky").Add<Sky>();
        var clean = sky.atmosphere.skyLight;
        var tasks = Begin<Objective>([new(0, 1)], Make<Task>(),
            Make<SurviveGivenTimePoisoned>(configure: static gas => gas.SurviveTime = 5));
        RunSeconds(4);
        Assert.Equal((clean, false), (sky.atmosphere.skyLight, health.hasTakenDamage()));
        ((Task)tasks[0]).progress = 1;
        RunFrames(3);
        Assert.NotEqual(clean, sky.atmosphere.skyLight);
        RunSeconds(4);
        Assert.True(health.hasTakenDamage());
        RunSeconds(2);
        Assert.Equal((true, clean), (tasks[1].IsObjectiveCompleted, sky.atmosphere.skyLight));
    }

    [Fact]
    public void ATruckFleesFromThePlayerAndStopsAtWalls()
    {
        var follower = Enter().transform;
        foreach (int side in (ReadOnlySpan<int>)[0, 90, 180, 270])
        {
            _ = new SceneObject("Wall", wall =>
            {
                (wall.transform.position, wall.transform.rotation) = (Headings.ToDirection(side) * 30, Headings.ToRotation(side));
                wall.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(0, 1.5f, 0), new Vector3(62, 3, 1)));
            });
        }
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(58, 1, 58))]);
        var truck = Begin<EscapingFoodTruck>([], Make<EscapingFoodTruck>(configure: static truck =>
        {
            truck.lineRenderer = truck.sceneObject.Add<GroundRing>();
            truck.sceneObject.Add<Agent>();
            truck.FoodSpawnTransform = truck.sceneObject;
            truck.FoodPrefabsToCollect = [new Template("Food",
                static food => food.Add<CollectHandler>(static handler => handler.reach = 0))];
        }))[0];
        float way = 0;
        for (int i = 0; i < 600; i++)
        {
            var before = truck.transform.position;
            RunFrames(1);
            way += Vector3.Distance(before, truck.transform.position);
            follower.position = truck.transform.position;
            Assert.InRange(MathF.Max(MathF.Abs(follower.position.X), MathF.Abs(follower.position.Z)), 0, 29.5f);
        }
        Assert.InRange(way, 10, 36);
    }

    [Theory]
    [InlineData(true, 4)]
    [InlineData(false, 0)]
    public void ABurgerStandGivesFoodIfAHelicopterWaitsForIt(bool isAwaited, int count)
    {
        Enter();
        _ = new SceneObject("Ground", static ground =>
        {
            ground.layer = Layers.TerrainPlane;
            ground.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(0, -0.5f, 0), new Vector3(30, 1, 30)));
        });
        Navigation.Bake(1 << Layers.TerrainPlane);
        Begin<Objective>([], isAwaited ? Make<BringItemsToHeliArea>(configure: static delivery =>
        {
            delivery.lineRenderer = delivery.sceneObject.Add<GroundRing>();
            delivery.HeliAnimatorRef = Grimsquad.Content.Cast.Helicopter(delivery.sceneObject.AddChild("Helicopter"), isWaiting: true);
            delivery.pickupItemsFromEnemiesSpecificData = new() { ItemsToCollect = 0 };
        }) : Make<Task>(), Make<GenerateHamburgersAreaObjective>(isOptional: true, configure: static stand =>
        {
            stand.lineRenderer = stand.sceneObject.Add<GroundRing>();
            stand.captureAreaSpecificData.CaptureTime = 1;
            (stand.BurgerPrefab, stand.NumberOfBurgersToSpawn) = (new Template("Burger", static burger => burger.Add<CollectHandler>()), 4);
        }));
        RunSeconds(4.2f);
        List<CollectHandler> burgers = [];
        Scenes.FindAll(burgers);
        Assert.Equal(count, burgers.Count);
        Assert.All(burgers, static burger => Assert.Equal(0.5f, burger.transform.position.Y, 0.1f));
    }

    /// <summary>Adds a player at the origin.</summary>
    private HealthHandler Enter()
    {
        var health = Actor(Vector3.Zero, 100, HealthType.TYPE_FRIENDLY);
        level.player = health.sceneObject;
        level.registerPlayer(health.sceneObject);
        RunFrames(1);
        return health;
    }

    private static void Kill(int count)
    {
        for (int i = 0; i < count; i++)
        {
            var enemy = Actor(new Vector3(20 + i, 0, 0));
            RunFrames(1);
            SpawnerUtils.EnemySpawned?.Invoke(enemy.sceneObject);
            Hit(enemy, 1000);
        }
    }
}
