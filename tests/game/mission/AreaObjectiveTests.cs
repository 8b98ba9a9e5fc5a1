/*
 * Plays objectives that are bound to a place or a moving target, and checks their progress, the
 * text in the list, the ring on the ground, the arrow and the counter. A test enters with a
 * player, begins one or more objectives, sets positions directly and lets frames or seconds pass
 * before it looks, since the objectives notice changes as time runs. Begin takes pairs of indices
 * that say which objective waits for which. Where somebody has to find a way, the ground is baked
 * for navigation before the objective begins.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Missions;

/// <summary>Tests objectives in an area that the player holds, avoids or follows.</summary>
public sealed class AreaObjectiveTests : ObjectiveFixture
{
    [Fact]
    public void AnAreaIsCapturedWhileThePlayerIsInside()
    {
        var place = Enter().transform;
        // The radius is 5, so 5.1 is just outside, and 4.9 further down is just inside.
        place.position = new Vector3(5.1f, 0, 0);
        var area = Begin<CaptureArea>([], Make<CaptureArea>(configure: static area =>
            (area.areaSpecificData.AreaRadius, area.captureAreaSpecificData.CaptureTime) = (5, 2)))[0];
        RunSeconds(1);
        Assert.Equal((0, false, true), (area.ObjectiveProgress, area.HasObjectiveStarted, area.ShouldShowIndicator));

        place.position = new Vector3(4.9f, 0, 0);
        RunSeconds(1);
        // One of two seconds has been spent inside. The tolerance allows for the frame in which
        // the area notices the player.
        Assert.Equal(0.5f, area.ObjectiveProgress, 0.02f);
        Assert.False(area.ShouldShowIndicator);
        Assert.Equal(5, OuterEdge(area), 0.001f);
        Assert.False(area.lineRenderer.stepsBack); // in a crowd, he needs it most
        float line = area.lineRenderer.thickness;
        place.position = new Vector3(9, 0, 0);
        RunSeconds(1);
        Assert.True(area.lineRenderer.thickness > line); // the ring is boldest when the player has to return to it
        // The line grows inwards: what the thickness gains, the radius loses, so that the edge
        // stays at 5.
        Assert.Equal(5, OuterEdge(area), 0.001f);
        Assert.Equal(0.5f, area.ObjectiveProgress, 0.02f); // the progress stays

        place.position = Vector3.Zero;
        PlayUntil(() => area.IsObjectiveCompleted);
        // Completed and active exclude each other here, in the very frame in which the condition
        // is first seen.
        Assert.False(area.IsObjectiveActive); // the next one opens at once
    }

    /// <summary>People who stand on the line are inside, and nobody else is.</summary>
    private static float OuterEdge(AreaObjective area) => area.lineRenderer.radius + area.lineRenderer.thickness;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void FarFromAnAreaItsNameAsksThePlayerToReachIt(bool isPart)
    {
        var place = Enter().transform;
        place.position = new Vector3(50, 0, 0);
        var zone = Make<CaptureArea>(configure: static area =>
            area.objectiveGeneralData.ObjectiveName = "OBJECTIVE_LANDING_ZONE");
        // In the second case the zone is part of a larger objective, which has to show its part's
        // text and pass on its changes.
        var task = Begin<Objective>([],
            isPart ? Make<MultipleObjective>(configure: whole => whole.objectivesDataAssets = [zone.ObjectiveDataAsset]) : zone)[0];
        string told = "";
        // The event hands over the new text. Comparing it with the property shows that a listener
        // and a reader see the same.
        task.TrackerStatusChangedEvent += name => told = name;
        Assert.Equal("Reach the landing zone", task.LocalizedObjectiveName);
        place.position = Vector3.Zero;
        RunFrames(2);
        Assert.Equal(("Stay in the landing zone", told), (told, task.LocalizedObjectiveName));
        place.position = new Vector3(50, 0, 0);
        RunFrames(2);
        Assert.Equal("Stay in the landing zone", task.LocalizedObjectiveName); // the player may only have stepped over the line
        // The text changes after a while outside, not at the first step over the line.
        PlayUntil(() => told == "It stopped: go back to the circle");
        Assert.Equal(told, task.LocalizedObjectiveName);
    }

    [Fact]
    public void TheListSaysWhenTheSquadHoldsAnAreaWithoutTheLeader()
    {
        var place = Enter().transform;
        var mate = Actor(Vector3.Zero, 100, HealthType.TYPE_FRIENDLY).sceneObject;
        level.squad.Add(mate);
        var area = Begin<AreaObjective>([], Make<CaptureArea>(configure: static area =>
            (area.objectiveGeneralData.ObjectiveName, area.captureAreaSpecificData.CaptureTime) = ("OBJECTIVE_PUMP", 8)))[0];
        Assert.Equal("Stay by the pump", area.LocalizedObjectiveName);
        // The leader goes and the squad-mate stays at the centre, so the capture goes on without
        // the leader.
        place.position = new Vector3(50, 0, 0);
        RunSeconds(2);
        Assert.Equal("Fight on: your squad holds the circle", area.LocalizedObjectiveName);

        mate.transform.position = place.position;
        // With both of them away the area stands still, and the text says so within two seconds.
        PlayUntil(() => area.LocalizedObjectiveName == "It stopped: go back to the circle", seconds: 2);
        mate.transform.position = Vector3.Zero;
        RunFrames(2);
        Assert.Equal("Fight on: your squad holds the circle", area.LocalizedObjectiveName); // the leader needn't go back any more
    }

    [Fact]
    public void ALeaderWhoHasNotComeYetIsNotToldToGoBack()
    {
        Enter().transform.position = new Vector3(50, 0, 0);
        var mate = Actor(Vector3.Zero, 100, HealthType.TYPE_FRIENDLY).sceneObject;
        level.squad.Add(mate);
        var zone = Begin<CaptureArea>([], Make<CaptureArea>(configure: static area =>
            (area.objectiveGeneralData.ObjectiveName, area.captureAreaSpecificData.CaptureTime) = ("OBJECTIVE_LANDING_ZONE", 8)))[0];
        // The squad-mate alone starts the capture, while the leader has been 50 away from the
        // beginning.
        PlayUntil(() => zone.HasObjectiveStarted);
        mate.transform.position = new Vector3(50, 0, 0);
        RunSeconds(3);
        // The area has started and stopped again, but the leader was never inside, so the text
        // must not speak of going back.
        Assert.Equal("Reach the landing zone", zone.LocalizedObjectiveName);
    }

    /// <summary>The leader is outside, and a squad-mate steps over the line again and again.</summary>
    [Fact]
    public void TheClockOfALandingZoneSaysThatItStoppedExactlyWhenTheListDoes()
    {
        var place = Enter().transform;
        var mate = Actor(Vector3.Zero, 100, HealthType.TYPE_FRIENDLY).sceneObject;
        level.squad.Add(mate);
        var zone = Begin<CaptureAreaEvacuate>([], Make<CaptureAreaEvacuate>(configure: static zone =>
            zone.captureAreaSpecificData.CaptureTime = 30))[0];
        var note = AddCounter();
        place.position = new Vector3(50, 0, 0);
        // A set keeps each pair once, however many frames show it, and pairs that occurred for a
        // single frame are kept too.
        HashSet<(bool list, bool clock)> told = [];
        for (int frame = 0; frame < 300; frame++)
        {
            // The mate is inside for 20 frames and outside for 20, and from frame 140 on he stays
            // outside. The short breaks test the change, the long one makes sure that the stop is
            // reported.
            mate.transform.position = new Vector3(frame % 40 < 20 && frame < 150 ? 0 : 40, 0, 0);
            RunFrames(1);
            told.Add((zone.LocalizedObjectiveName == Localizer.text("AREA_CLOCK_STOPPED"), note.text == Localizer.text("COUNTER_STOPPED")));
        }
        // Exactly two pairs may occur. A mixed one would mean that the list and the clock
        // disagreed in some frame, and a missing one that the stop was never or constantly
        // reported. False sorts before true.
        Assert.Equal([(false, false), (true, true)], told.Order());
    }

    [Fact]
    public void TheArrowLeadsToAConvoyOnlyWhenThePlayerHasFallenBehind()
    {
        var place = Enter().transform;
        // The slab is 1 high and centred at -0.5, so its upper side is at height 0, where the
        // figures stand.
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200))]);
        place.position = new Vector3(0, 0, 20);
        var convoy = Begin<Convoy>([], Make<Convoy>(configure: static convoy =>
        {
            convoy.sceneObject.Add<Agent>();
            convoy.destination = new SceneObject("Goal", static goal => goal.transform.position = new Vector3(0, 0, 60));
        }))[0];
        float radius = convoy.GetAreaRadius();
        Assert.True(IsShownAt(radius * 1.2f));
        Assert.False(IsShownAt(radius * 0.9f));
        Assert.Equal(radius, OuterEdge(convoy), 0.001f); // the circle means the same all the way
        Assert.True(IsShownAt(radius * 1.2f));

        // Putting the convoy at its goal saves the time of the drive.
        convoy.transform.position = convoy.destination!.transform.position;
        PlayUntil(() => convoy.IsObjectiveCompleted);
        RunFrames(1);
        Assert.False(convoy.ShouldShowIndicator);

        // Places the player at a distance from the convoy's present position, as it may have moved
        // since the last call. It also checks that the arrow points to a spot within the circle.
        bool IsShownAt(float distance)
        {
            place.position = convoy.transform.position + new Vector3(distance, 0, 0);
            RunFrames(2);
            Assert.InRange(Vector3.Distance(convoy.GetIndicatorDestinationPosition(), convoy.transform.position), 0, radius);
            return convoy.ShouldShowIndicator;
        }
    }

    [Fact]
    public void WhenTheEngineerDiesTheMessageSaysSo()
    {
        var text = Enter().sceneObject.Add<IngameTextHandler>();
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200))]);
        var escort = (Escort)Begin<Objective>([], new ObjectiveData(Objectives.Engineer))[0];
        // The goal is far off, so the engineer can't arrive before he is hit.
        escort.destination.transform.position = new Vector3(0, 0, 60);
        PlayUntil(() => escort.HasObjectiveStarted);
        Hit(escort.person.Get<HealthHandler>()!, 100000);
        PlayUntil(() => escort.IsObjectiveFailed);
        Assert.True(text.isSaying("The engineer is dead"));
        Assert.Equal("The engineer is dead", escort.LocalizedObjectiveName); // for the screen that follows
    }

    [Fact]
    public void TheEngineerOnlyWaitsForTheSquad()
    {
        var place = Enter().transform;
        place.position = new Vector3(50, 0, 0);
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200))]);
        var escort = (Escort)Begin<Objective>([], new ObjectiveData(Objectives.Engineer))[0];
        escort.destination.transform.position = new Vector3(0, 0, 40);
        // The leader joins the engineer for two seconds, which gets him going, and then leaves
        // him.
        place.position = escort.transform.position;
        RunSeconds(2);
        place.position = new Vector3(50, 0, 0);
        RunSeconds(2);
        Assert.Equal("The engineer waits for you", escort.LocalizedObjectiveName);
        var stop = escort.transform.position;
        RunSeconds(2);
        // Two looks, two seconds apart, must give exactly the same position: he stands, and
        // doesn't just slow down.
        Assert.Equal(stop, escort.transform.position);

        Actor(new Vector3(0, 0, 33)); // enemies in his way don't stop him
        // The condition also moves the leader to the engineer each time it is asked, so he has
        // company all the way. Passing Z 34 means that he got by the enemy at 33.
        PlayUntil(() =>
        {
            place.position = escort.transform.position;
            return place.position.Z > 34;
        }, seconds: 20);
    }

    [Fact]
    public void APlaceToHoldOutAtHasNoCircleOnceTheTimeRuns()
    {
        var place = Enter().transform;
        place.position = new Vector3(50, 0, 0);
        var area = Begin<DefendArea>([], Make<DefendArea>(configure: static area => area.DefendTime = 5))[0];
        RunFrames(1);
        Assert.Equal((true, true), (area.lineRenderer.enabled, area.ShouldShowIndicator));
        place.position = Vector3.Zero;
        PlayUntil(() => area.HasObjectiveStarted);
        place.position = new Vector3(50, 0, 0);
        RunSeconds(3);
        // The player is far outside again, yet neither ring nor arrow calls him back, and the time
        // runs on to the end.
        Assert.Equal((false, false), (area.lineRenderer.enabled, area.ShouldShowIndicator));
        PlayUntil(() => area.IsObjectiveCompleted);
    }

    [Fact]
    public void PeopleCanOnlyBeLostWhileTheyAreDefendedAndCostNoReward()
    {
        var place = Enter().transform;
        place.position = new Vector3(50, 0, 0);
        HealthHandler[] people = [.. Enumerable.Range(0, 3).Select(static i => Actor(Vector3.UnitX * i, 100, HealthType.TYPE_FRIENDLY))];
        RunFrames(1);
        var area = Begin<DefendArea>([], Make<DefendArea>(configure: area => (area.DefendTime, area.healthHandlers) = (2, people)))[0];
        int reward = area.BaseObjectiveExp;
        // The hit is ten times his health, so he survives it because the defence hasn't started.
        Hit(people[0], 1000);
        Assert.False(people[0].isDead());

        place.position = Vector3.Zero;
        PlayUntil(() => area.HasObjectiveStarted);
        Hit(people[0], 1000);
        Hit(people[1], 1000);
        // Two of three are lost, and the reward is the same as before.
        Assert.Equal((1, reward), (area.left, area.BaseObjectiveExp));
        RunSeconds(1);
        Assert.False(area.IsObjectiveCompleted);
        PlayUntil(() => area.IsObjectiveCompleted);
        RunFrames(1);
        Hit(people[2], 1000);
        // The hit after completion changes nothing: the number saved stays at 1, and the objective
        // doesn't fail afterwards.
        Assert.Equal((1, false), (area.left, area.IsObjectiveFailed));
        Assert.Equal("Survivors saved: 1 of 3", area.LocalizedObjectiveName);
    }

    [Fact]
    public void TheListCountsSurvivorsWhoStandOutWhileTheyLive()
    {
        var text = Enter().sceneObject.Add<IngameTextHandler>();
        var area = Begin<DefendArea>([], new ObjectiveData(Objectives.Survivors))[0];
        PlayUntil(() => area.HasObjectiveStarted);
        Assert.Equal("Protect the survivors: 3 of 3 alive", area.LocalizedObjectiveName);
        string told = "";
        area.TrackerStatusChangedEvent += name => told = name;
        var first = area.healthHandlers[0];
        // Half of the health is enough for the call for help, and leaves the survivor alive for
        // the second part of the test.
        Hit(first, first.getMaxHealth() / 2);
        RunFrames(1);
        Assert.True(text.isSaying("A survivor needs help!"));
        RunSeconds(2.7f); // nobody attacks any more
        Assert.False(text.isSaying("A survivor needs help!"));
        Hit(first, 10000);
        Assert.Equal("Protect the survivors: 2 of 3 alive", told);
        // The highlight and the ring vanish with the dead survivor and stay on the two others.
        Assert.Equal([false, true, true], area.healthHandlers.Select(static person => person.Get<Figure>()!.standsOut));
        Assert.Equal([false, true, true], area.healthHandlers.Select(static person => person.Get<GroundRing>()!.enabled));
    }

    [Fact]
    public void TheSquadShootsPastSurvivors()
    {
        var muzzle = new Vector3(0, 1.15f, -4);
        Enter().transform.position = muzzle with { Y = 0 };
        var area = Begin<DefendArea>([], new ObjectiveData(Objectives.Survivors))[0];
        // For each survivor an enemy is placed 0.8 behind him, on the line from the muzzle through
        // his position. The shot has to pass the survivor, and it must still count as free.
        Assert.All(area.healthHandlers, person =>
        {
            var behind = person.transform.position + 0.8f * Vector3.Normalize((person.transform.position - muzzle) with { Y = 0 });
            Assert.True(LevelInfo.Instance!.IsShotFree(muzzle, Actor(behind).sceneObject));
        });
    }

    [Fact]
    public void RescuedPeopleRunOutOfSight()
    {
        Enter();
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(120, 1, 120))]);
        // The second objective stays open, so completing the camp leaves something to do in the
        // mission.
        var camp = (DefendArea)Begin<Objective>([], new ObjectiveData(Objectives.Survivors), Make<Task>())[0];
        camp.Complete();
        RunSeconds(3);
        // Three seconds later they are on their way: at least 3 from the middle, but not yet gone.
        Assert.All(camp.healthHandlers, static person => Assert.InRange(person.transform.position.Length(), 3, 26));
        PlayUntil(() => !Array.Exists(camp.healthHandlers, static person => person.sceneObject.activeSelf));
    }

    /// <summary>Only then the player is told that they are safe, and only if that is true for all of them.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void RescuedPeopleWaitForAWayWithoutEnemies(bool isOneLost)
    {
        var banner = Enter().sceneObject.Add<IngameTextHandler>();
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(120, 1, 120))]);
        var camp = (DefendArea)Begin<Objective>([], new ObjectiveData(Objectives.Survivors), Make<Task>())[0];
        PlayUntil(() => camp.HasObjectiveStarted);
        if (isOneLost)
            Hit(camp.healthHandlers[0], 10000);
        // Sixteen enemies stand on a circle of radius 6, one every 22.5 degrees, which leaves
        // about 2.3 between neighbours. No direction is free of them.
        var enemies = Enumerable.Range(0, 16).Select(static i => Actor(Headings.ToDirection(i * 22.5f) * 6, 100)).ToArray();
        camp.Complete();
        string news = Localizer.text("SURVIVORS_SAFE");
        RunSeconds(5);
        Assert.False(banner.isSaying(news));
        // The camp is complete, yet the people keep within 3 of the middle as long as the enemies
        // live.
        Assert.All(camp.healthHandlers, static person => Assert.InRange(person.transform.position.Length(), 0, 3));
        foreach (var enemy in enemies)
            Hit(enemy, 10000);
        bool isTold = false;
        // The message is looked for at each check, as it may have disappeared by the time the last
        // one is out of sight. The dead don't run, so they are left out of the wait.
        PlayUntil(() =>
        {
            isTold |= banner.isSaying(news);
            return !Array.Exists(camp.healthHandlers, static person => !person.isDead() && person.sceneObject.activeSelf);
        });
        Assert.Equal(!isOneLost, isTold);
    }

    [Fact]
    public void TheCounterHidesWhenItsLastSecondsAreShownAcrossTheScreen()
    {
        Enter();
        var stand = Begin<SurviveGivenTime>([], Make<SurviveGivenTime>(configure: static stand => stand.SurviveTime = 6))[0];
        SceneObject panel = null!;
        // The text sits in a panel of its own, because the panel as a whole is expected to be
        // switched off.
        Canvas.Create("Display", display => panel = display.AddRect("Counter", Place.Fill(), static counter =>
            MissionController.Instance!.TopObjectiveCounter = counter.AddText("", Lettering.Label, Place.Fill())));
        PlayUntil(static () => MissionController.Instance!.TopObjectiveCounter!.text == "4s");
        Assert.True(panel.activeSelf);
        RunSeconds(1.5f);
        // About 2.5 of the 6 seconds are left: the panel is hidden while the objective still runs.
        Assert.Equal((false, false), (panel.activeSelf, stand.IsObjectiveCompleted));
    }

    [Fact]
    public void EachKillInAnAreaSavesTime()
    {
        var place = Enter().transform;
        Fell(3); // before it begins they count for nothing
        var area = Begin<CaptureArea>([], Make<CaptureArea>(configure: static area =>
            (area.captureAreaSpecificData.CaptureTime, area.captureAreaSpecificData.SecondsPerKill) = (10, 2)))[0];
        Fell(2);
        RunFrames(2);
        // Two kills save 2 seconds each, and 4 of 10 seconds make 0.4. The three kills from before
        // the beginning would have brought it to 1.
        Assert.Equal(0.4f, area.ObjectiveProgress, 0.05f);
        place.position = new Vector3(50, 0, 0);
        // These frames let the area notice that the player has left before the next kills are
        // counted.
        RunFrames(2);
        Fell(2);
        // The kills have to be seen while the player is still outside. If he came back in the same
        // frame, they could be taken for kills inside.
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
    public void ABombExplodesWhenTheViewHasMovedThere()
    {
        Enter().transform.position = new Vector3(50, 0, 0);
        var bomb = Begin<GatherHorde>([], Make<GatherHorde>(configure: static bomb => bomb.EnemiesToGather = 2))[0];
        var enemy = Actor(new Vector3(1, 0, 0));
        Actor(new Vector3(-1, 0, 0));
        RunFrames(2);
        // The second enemy completes the objective at once, but the explosion waits: the camera is
        // on the bomb first, and the enemies live until then.
        Assert.Equal((true, bomb.sceneObject, false), (bomb.IsObjectiveCompleted, level.briefing.spectacle, enemy.isDead()));
        PlayUntil(enemy.isDead, seconds: 1);
        PlayUntil(() => level.briefing.spectacle == null, seconds: 2);
    }

    [Fact]
    public void APlayerWhoKillsTheInfectedAtTheBombIsAskedToSpareThem()
    {
        var banner = Enter().sceneObject.Add<IngameTextHandler>();
        Begin<GatherHorde>([], Make<GatherHorde>(configure: static bomb => bomb.EnemiesToGather = 2));
        var (far, near) = (Actor(new Vector3(40, 0, 0)), Actor(new Vector3(1, 0, 0)));
        RunSeconds(5);
        // Three kills, of which the last brings the message: the first is too far from the bomb,
        // and the second is the squad-mate's.
        Hit(far, 1000);
        Assert.False(banner.isSaying("Let them live until the bomb goes off"));
        var mate = Actor(new Vector3(9, 0, 0), 100, HealthType.TYPE_FRIENDLY);
        Hit(Actor(new Vector3(2, 0, 0)), 1000, attacker: mate.sceneObject); // the player can't help that
        Assert.False(banner.isSaying("Let them live until the bomb goes off"));
        Hit(near, 1000);
        Assert.True(banner.isSaying("Let them live until the bomb goes off"));
    }

    /// <summary>After some minutes, none came any more, and the mission had no end.</summary>
    [Fact]
    public void EnemiesComeToTheBombUntilThereAreEnough()
    {
        Enter();
        Begin(new Mission { ObjectivesData = [new(Objectives.Bomb)], EasyModeWeights = [new(EnemyIds.ENEMY_ZOMBIE_PLAIN, 1)] });
        // The pools are made from what initialize reads out of the mission, so this order matters.
        EnemyConfig.initialize(game.run.mission);
        EnemyConfig.createPools();
        List<SceneObject> come = [];
        SpawnerUtils.EnemySpawned += come.Add;
        // Each round is 50 frames of 0.2 seconds, that is 10 seconds, and 100 rounds come to
        // almost 17 minutes.
        for (int wave = 0; wave < 100; wave++)
        {
            // The list is emptied at the start of each round, so the check at the end speaks of
            // the last ten seconds alone.
            come.Clear();
            RunFrames(50, seconds: 0.2f);
            // The enemies are taken away before they can gather, so the bomb never gets its number
            // and spawning has to go on.
            come.ForEach(static enemy => enemy.SetActive(false));
        }
        Assert.NotEmpty(come);
    }

    /// <summary>Adds the counter along the window's upper edge, and returns the note beside it.</summary>
    private static Text AddCounter()
    {
        // The mission controller must exist by now, so this is called after the test has entered.
        var mission = MissionController.Instance!;
        Canvas.Create("Display", display => display.AddRect("Counter", Place.Fill(), panel =>
        {
            mission.TopObjectiveCounter = panel.AddText("", Lettering.Label, Place.Fill());
            mission.TopObjectiveCounterNote = panel.AddText("", Lettering.Label, Place.Fill());
        }));
        return mission.TopObjectiveCounterNote!;
    }

    [Fact]
    public void GasAppearsAndDisappearsWithItsObjective()
    {
        var health = Enter();
        var sky = new SceneObject("Sky").Add<Sky>();
        var clean = sky.atmosphere.skyLight;
        // The pair (0, 1) lets the gas wait for the plain task, which stays open until its
        // progress is set to 1.
        var tasks = Begin<Objective>([new(0, 1)], Make<Task>(),
            Make<SurviveGivenTimePoisoned>(configure: static gas => gas.SurviveTime = 5));
        RunSeconds(4);
        // Four seconds without a change show that the gas objective, though already begun with the
        // others, does nothing while it waits.
        Assert.Equal((clean, false), (sky.atmosphere.skyLight, health.hasTakenDamage()));
        ((Task)tasks[0]).progress = 1;
        RunFrames(3);
        Assert.NotEqual(clean, sky.atmosphere.skyLight);
        PlayUntil(health.hasTakenDamage);
        PlayUntil(() => tasks[1].IsObjectiveCompleted);
        // The sky may need some time to clear, so the test waits for the very colour it had at
        // first.
        PlayUntil(() => sky.atmosphere.skyLight == clean);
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
                // Each wall is 62 wide and 30 from the middle, so the four overlap at the corners
                // and leave no gap. At a thickness of 1, their inner sides are at 29.5.
                wall.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(0, 1.5f, 0), new Vector3(62, 3, 1)));
            });
        }
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(58, 1, 58))]);
        var truck = Begin<EscapingFoodTruck>([], Make<EscapingFoodTruck>(configure: static truck =>
        {
            truck.sceneObject.Add<Agent>();
            // The food appears at the truck itself. Its pickup delay of 1000 seconds keeps the
            // follower from collecting it, which could end the objective early.
            truck.FoodSpawnTransform = truck.sceneObject;
            truck.FoodPrefabsToCollect = [new Template("Food",
                static food => food.Add<CollectHandler>(static handler => handler.PickupDelayTime = 1000))];
        }))[0];
        float way = 0;
        for (int i = 0; i < 600; i++)
        {
            var before = truck.transform.position;
            RunFrames(1);
            way += Vector3.Distance(before, truck.transform.position);
            // The follower is put on the truck in each frame, so it has a reason to flee all the
            // time.
            follower.position = truck.transform.position;
            Assert.InRange(MathF.Max(MathF.Abs(follower.position.X), MathF.Abs(follower.position.Z)), 0, 29.5f);
        }
        // The lower limit shows that it fled at all, the upper one that it comes to rest and
        // doesn't run to and fro along the walls.
        Assert.InRange(way, 10, 36);
    }

    [Fact]
    public void FoodCountsAsSoonAsItIsTakenButCompletesTheObjectiveOnceItHasDisappeared()
    {
        var follower = Enter().transform;
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(58, 1, 58))]);
        var truck = Begin<EscapingFoodTruck>([], Make<EscapingFoodTruck>(configure: static truck =>
        {
            truck.sceneObject.Add<Agent>();
            truck.FoodSpawnTransform = truck.sceneObject;
            truck.FoodToCollectCount = 1;
            truck.objectiveGeneralData.ObjectiveName = "OBJECTIVE_TRUCK";
            truck.FoodPrefabsToCollect = [new Template("Food", static food => food.Add<CollectHandler>())];
        }))[0];
        AddCounter();
        PlayUntil(() =>
        {
            // At 4.5 the player is near enough for the truck to drop food, and the food stays on
            // the ground for the steps below.
            follower.position = truck.transform.position + new Vector3(4.5f, 0, 0); // too far to pick it up
            return Scenes.Find<CollectHandler>() != null;
        });
        var food = Scenes.Find<CollectHandler>()!;
        Assert.Equal("Follow the truck and pick up its food", truck.LocalizedObjectiveName);
        // The truck is moved 20 away from the food, so the text and the arrow have to turn from
        // the truck to what it dropped.
        truck.transform.position += new Vector3(0, 0, 20);
        RunFrames(1);
        Assert.Equal(("Pick up the food that the truck left behind", food.transform.position),
            (truck.LocalizedObjectiveName, truck.GetIndicatorDestinationPosition()));
        food.Pickup();
        RunFrames(2);
        // The counter already shows the piece, while completion follows within a second.
        Assert.Equal(("1/1", false), (MissionController.Instance!.TopObjectiveCounter!.text, truck.IsObjectiveCompleted));
        PlayUntil(() => truck.IsObjectiveCompleted, seconds: 1);
    }

    [Fact]
    public void ATruckThatWaitsForThePlayerSaysSo()
    {
        var follower = Enter().transform;
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(58, 1, 58))]);
        var truck = Begin<EscapingFoodTruck>([], Make<EscapingFoodTruck>(configure: static truck => truck.sceneObject.Add<Agent>()))[0];
        PlayUntil(() => truck.HasObjectiveStarted);
        // The player is moved away after the start, for a truck that hasn't started yet has
        // nothing to stop.
        follower.position = new Vector3(200, 0, 0);
        PlayUntil(() => truck.LocalizedObjectiveName == "It stopped: go back to the circle", seconds: 2);
    }
}
