/*
 * Tests how objectives open, complete, fail and are named within a mission. Most tests begin a
 * mission of Task objectives, write a progress by hand, run a frame or more so that the mission
 * reacts, and then check the objective, the MissionController or the level. The later ones cover
 * what depends on objectives: the turn at half, the analytics report, the revival screen and a
 * power cut.
 */
using Grimsquad.Content;
using Grimsquad.Mapgen;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Trials;

namespace Grimsquad.Tests.Missions;

/// <summary>Tests what all objectives have in common.</summary>
public sealed class ObjectiveTests : ObjectiveFixture
{
    [Fact]
    public void ObjectivesOpenInOrderAndTheLastOneEndsTheMission()
    {
        // The dependency (0, 1) keeps the second task closed until the first one is completed.
        var tasks = Begin<Task>([new(0, 1)], Make<Task>(), Make<Task>());
        Assert.Equal((true, false), (tasks[0].IsObjectiveActive, tasks[1].IsObjectiveActive));

        // Progress may overshoot: 1.2 completes the task just as 1 does for the second one below.
        tasks[0].progress = 1.2f;
        RunFrames(1);
        Assert.False(tasks[0].IsObjectiveActive);
        Assert.True(tasks[0].IsObjectiveCompleted);
        Assert.True(tasks[1].IsObjectiveActive);
        float factor = game.getCampaign().EasyModeMultipliers.ObjectiveExpMultiplier.Evaluate(0);
        // The cast cuts off the fraction, so the expected experience is rounded down in the same
        // way as the amount that the run keeps.
        Assert.Equal((int)(factor * tasks[0].BaseObjectiveExp), game.run.mandatoryObjectivesXpAmount);
        Assert.True(level.gameRunning);

        tasks[1].progress = 1;
        RunFrames(1);
        Assert.False(level.gameRunning);
        Assert.True(MissionController.Instance!.AreAllMandatoryObjectivesCompleted());
    }

    [Fact]
    public void TheAutomaticWalkLeadsToTheObjective()
    {
        TrialPlayer.Enter(default);
        // The first box is the floor, with its top at height 0. The second is a wall from x = -4
        // to 4 at z = 6, right between the player at the origin and the goal at z = 12, so a
        // straight walk would get stuck.
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100)), new(new Vector3(0, 1, 6), new Vector3(8, 2, 1))]);
        var goal = Begin<Task>([], Make<Task>())[0].transform;
        goal.position = new Vector3(0, 0, 12);
        level.player!.Add<AutomaticWalk>();
        PlayUntil(() => Vector3.Distance(level.player.transform.position, goal.position) < 1.1f);

        SceneObject.Destroy(level.player.Get<AutomaticWalk>());
        // With the component gone, a goal behind the player must not draw him back. He stands
        // about 1 m from z = 12, so he is still beyond 10 a second later.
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
        // One of two equal parts is done, which makes 0.5 of the whole. The name has moved on to
        // the second part.
        Assert.Equal((Localizer.text("OBJECTIVE_MAST"), "OBJECTIVE_MAST", 0.5f),
            (whole.LocalizedObjectiveName, whole.ObjectiveName, whole.ObjectiveProgress));
    }

    [Fact]
    public void TheSameTaskAtSeveralPlacesIsNumbered()
    {
        // The player stands 50 m off so that he doesn't reach the areas himself; DebugFinish alone
        // ends them.
        Enter().transform.position = new Vector3(50, 0, 0);
        var pump = Make<CaptureArea>(configure: static area => area.objectiveGeneralData.ObjectiveName = "OBJECTIVE_PUMP");
        var whole = Begin<MultipleObjective>([], Make<MultipleObjective>(configure: made =>
        {
            made.objectiveGeneralData.ObjectiveName = "OBJECTIVE_PUMPS";
            // The same asset twice is what brings in the numbering. The test above has two
            // differently named parts, and they show plain names.
            made.objectivesDataAssets = [pump.ObjectiveDataAsset, pump.ObjectiveDataAsset];
        }))[0];
        Assert.Equal("Reach the pump (1 of 2)", whole.LocalizedObjectiveName);
        whole.underWay.DebugFinish();
        Assert.Equal("Reach the pump (2 of 2)", whole.LocalizedObjectiveName);
        whole.underWay.DebugFinish();
        // When no part is left, the name falls back to that of the whole objective.
        Assert.Equal("Restart the pumps", whole.LocalizedObjectiveName);
    }

    [Fact]
    public void OfTheSameTaskAtSeveralPlacesTheNearestIsNext()
    {
        Enter();
        var pump = Make<Task>(configure: static task => task.objectiveGeneralData.ObjectiveName = "OBJECTIVE_PUMP").ObjectiveDataAsset;
        // The first task holds the combined one closed while its places are moved. The choice of
        // the nearest part is made only after they are in position.
        var tasks = Begin<Objective>([new(0, 1)], Make<Task>(),
            Make<MultipleObjective>(configure: made => made.objectivesDataAssets = [pump, pump, pump]));
        // The distances fall in list order, so going through the list would give 30, 20, 10, and
        // only a choice by distance from the player at the origin gives 10, 20, 30.
        foreach (var (place, x) in tasks[1].GetObjectiveGameObjects().Zip([30, 20, 10]))
            place.transform.position = new(x, 0, 0);
        tasks[0].DebugFinish();
        List<float> order = [];
        for (int i = 0; i < 3; i++)
        {
            // The position is noted before DebugFinish, which makes the next part the current one.
            order.Add(tasks[1].underWay.transform.position.X);
            tasks[1].underWay.DebugFinish();
        }
        Assert.Equal([10, 20, 30], order);
    }

    [Fact]
    public void TheTurnAtHalfOfAnObjectiveHappensOnce()
    {
        int came = 0;
        var task = Begin<Task>([], Make<Task>(configure: hold => hold.sceneObject.Add<Twist>(turn =>
        {
            turn.objective = hold;
            turn.Came += () => came++;
        })))[0];
        task.progress = 0.4f;
        RunFrames(3);
        Assert.Equal(0, came);
        // Progress stays above half for three frames, so a turn that checked only the threshold
        // would come three times.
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
        // The index counts optional objectives alone: the second task of the mission is optional
        // number 0, and a mandatory one gives -1.
        Assert.Equal((0, -1), (MissionController.Instance!.getOptionalObjectiveIndex(tasks[1].sceneObject),
            MissionController.Instance.getOptionalObjectiveIndex(tasks[0].sceneObject)));
    }

    [Fact]
    public void TheReportOfAnObjectiveHasTheValuesAtItsCompletion()
    {
        game.EditPlayer().GDPRAnalyticsAndSupportConsent = true;
        var task = Begin<Task>([], Make<Task>())[0];
        List<string> levels = [];
        SWRVE.reported += Hear;
        try
        {
            player.level = 3;
            task.progress = 1;
            RunFrames(1);
            player.level = 4; // the mission's experience counts before the report is sent
            PlayUntil(() => levels.Count > 0);
        }
        finally
        {
            // The event is static, so a handler left on it would go on listening during other
            // tests.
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
        // Some progress comes first, so that the 0 below shows that failing takes it back.
        task.progress = 0.5f;
        RunFrames(1);
        task.Fail();
        RunFrames(2);
        Assert.Equal((0, false, false), (task.ObjectiveProgress, task.IsObjectiveCompleted, level.gameRunning));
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

        // The squad finishes the second task while the player is down. The screen counts it at
        // once, but the task is completed only after he is revived, so the mission can't be won
        // over a fallen player.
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
    public void APowerCutTurnsOffAllLampsButNoFiresUntilItsObjectiveIsDone()
    {
        // The four lights cover each case: static, with a beam, static but a fire, and neither.
        // The cut takes the first two and spares the fire although it is static. They exist before
        // the grid, which switches them off.
        PointLight window = Shine(static light => light.isStatic = true), faultyLamp = Shine(static light => light.hasBeam = true),
            barrel = Shine(static light => light.isStatic = light.isFire = true), torch = Shine(static _ => { });
        var task = Begin<Task>([], Make<Task>())[0];
        _ = new SceneObject("Grid", static grid => grid.Add<PowerGrid>());
        RunFrames(2);
        Assert.False(window.enabled);
        Assert.False(faultyLamp.enabled);
        Assert.True(barrel.enabled);
        Assert.True(torch.enabled);
        task.progress = 1;
        // The lamps may come back some time after the task is done, hence the wait instead of a
        // fixed number of frames.
        PlayUntil(() => window.enabled && faultyLamp.enabled);

        static PointLight Shine(Action<PointLight> configure) => new SceneObject("Light").Add(configure);
    }
}
