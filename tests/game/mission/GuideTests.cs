/*
 * Checks the arrow, the marks on the ground and the destinations that objectives report. The tests
 * bake a small navigation map from boxes, the first of which is the ground and the others
 * obstacles, then begin an objective and move the player or the goal. ShowArrow sets up a goal and
 * calls AddArrows, which returns the arrow once it had time to appear; ListMarks reads the visible
 * marks. A map has to be baked before the arrow is shown, since its route depends on it.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Trials;

namespace Grimsquad.Tests.Missions;

/// <summary>Tests what leads players to their objectives.</summary>
public sealed class GuideTests : ObjectiveFixture
{
    /// <summary>The goal moves from side to side behind a wall, so that the shorter way around the wall changes.</summary>
    [Fact]
    public void TheArrowKeepsItsRouteUntilAnotherIsMuchShorter()
    {
        TrialPlayer.Enter(default);
        // The wall reaches from -6 to 6 along X. From the origin to a goal at (1, 0, 12), the way
        // around its right end is about 16.6 m and the other about 18 m, too small a gain to
        // change sides.
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100)), new(new Vector3(0, 1, 6), new Vector3(12, 2, 1))]);
        var (goal, shown) = ShowArrow(new Vector3(1, 0, 12));
        for (int i = 0; i < 8; i++)
        {
            Assert.True(shown.position.X > 0.5f, $"It points to {shown.position}.");
            // Mirrors the goal, so the left way is the shorter one in every other turn. The arrow
            // must stay on the right in all eight.
            goal.position = goal.position with { X = -goal.position.X };
            RunSeconds(0.5f);
        }
        level.player!.transform.position = new Vector3(-9, 0, 0);
        // From here the left end is much nearer. The direction to it has a Z of about 0.9, while
        // the one to the right end has about 0.3, so 0.8 tells them apart.
        PlayUntil(() => shown.forward.Z > 0.8f);
    }

    [Fact]
    public void TheArrowHardlyTurnsWhileThePlayerPassesSmallThings()
    {
        TrialPlayer.Enter(default);
        // The three boxes stand alternately on the right and the left, and each ends 0.35 m from
        // the straight line, so the way can bend a little at each but needs no real detour.
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100)), new(new Vector3(1.35f, 0.5f, 8), new Vector3(2, 1, 1)),
            new(new Vector3(-1.35f, 0.5f, 14), new Vector3(2, 1, 1)), new(new Vector3(1.35f, 0.5f, 20), new Vector3(2, 1, 1))]);
        var (_, shown) = ShowArrow(new Vector3(0, 0, 40));
        // Moves the player 0.1 m per frame, past the last box at 20 m, and checks the arrow after
        // each step so that a short swerve is noticed too.
        for (float way = 0; way < 28; way += 0.1f)
        {
            level.player!.transform.position = new Vector3(0, 0, way);
            RunFrames(1);
            float heading = Headings.Between(0, Headings.Of(shown.forward));
            Assert.True(MathF.Abs(heading) < 30, $"It points {heading:0}° aside after {way:0.0} m.");
        }
    }

    /// <summary>The player jumps aside, so the arrow has to turn by 35 degrees. A tenth of a second later, few of them are left.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(240)]
    public void TheArrowFollowsThePlayerAtTheSamePaceAtAnyFrameRate(int framesPerSecond)
    {
        TrialPlayer.Enter(default);
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100))]);
        var (_, shown) = ShowArrow(new Vector3(0, 0, 45));
        level.player!.transform.position = new Vector3(2.2f, 0, 0);
        // Three frames of 1/30 s or 24 of 1/240 s: a tenth of a second in both cases.
        RunFrames(framesPerSecond / 10, 1f / framesPerSecond);
        // From the new place, the goal lies about 2.8 degrees towards negative X, as the
        // arctangent of 2.2 / 45. The tolerance leaves room for the small rest of the turn.
        Assert.Equal(-2.4f, Headings.Between(0, Headings.Of(shown.position - level.player.transform.position)), 0.5f);
    }

    [Fact]
    public void TheArrowOfANewObjectivePointsThereFromItsFirstFrame()
    {
        TrialPlayer.Enter(default);
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100))]);
        var tasks = Begin<Task>([new(0, 1)], Make<Task>(configure: static task => task.ShouldShowIndicator = true),
            Make<Task>(configure: static task => task.ShouldShowIndicator = true));
        (tasks[0].transform.position, tasks[1].transform.position) = (new Vector3(0, 0, 30), new Vector3(0, 0, -30));
        var arrow = AddArrows();
        Assert.True(IsSeen() && arrow.forward.Z > 0.9f);
        tasks[0].progress = 1;
        PlayUntil(() => tasks[1].IsObjectiveActive);
        float begunAt = Time.now;
        PlayUntil(() =>
        {
            // Checked in the condition itself, so it holds for each frame up to the first visible
            // one. A turn that starts from the old direction would be caught.
            Assert.True(!IsSeen() || arrow.forward.Z < -0.9f);
            return IsSeen();
        });
        Assert.InRange(Time.now - begunAt, 0.7f, 0.9f);

        bool IsSeen() => arrow.sceneObject.activeSelf && arrow.localScale.X > 0;
    }

    /// <summary>Rounding once made this fail in each frame, and the arrow stood still.</summary>
    [Fact]
    public void AWayCanBeFollowedFromEverywhere()
    {
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100)), new(new Vector3(0, 1, 6), new Vector3(12, 2, 1))]);
        // The fixed seed makes a failure repeatable.
        var chance = new Generator(1);
        var way = new GuidedWay();
        for (int i = 0; i < 3000; i++)
        {
            // A new way is found for every tenth place, and ten places follow it, most of them far
            // from its line.
            if (i % 10 == 0)
                Assert.True(way.Lead(Place(), Place()));
            way.Follow(Place());
        }

        // Z stays at least 8 m from the middle on either side, so no place falls into the wall at
        // 5.5 to 6.5, yet many ways have to lead around it.
        Vector3 Place() => new(chance.Range(-30f, 30f), 0, chance.Range(8f, 30f) * (chance.value < 0.5f ? -1 : 1));
    }

    [Fact]
    public void MarksLeadAroundACornerAndLieStillWhileThePlayerWalks()
    {
        TrialPlayer.Enter(default);
        // This wall reaches from -24 to 4 along X, so the way to the goal bends around its right
        // end. Marks before and behind it prove that they follow the bend.
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100)), new(new Vector3(-10, 1, 6), new Vector3(28, 2, 1))]);
        ShowArrow(new Vector3(-5, 0, 20));
        var before = ListMarks();
        Assert.Contains(before, static mark => mark.Z < 5);
        Assert.Contains(before, static mark => mark.Z > 7);

        level.player!.transform.position = new Vector3(0.6f, 0, 1); // a little beside the way
        RunSeconds(1);
        // Positions are compared exactly, so a mark that shifts even slightly counts as moved. Two
        // may go, such as those that the player has passed.
        Assert.InRange(ListMarks().Intersect(before).Count(), before.Length - 2, before.Length);
        Assert.Equal(0, Garbage.Of(static () => RunFrames(30)));
    }

    /// <summary>The low walls that stay of an opened house would hide marks close behind them.</summary>
    [Fact]
    public void MarksKeepAwayFromTheBackOfAHouse()
    {
        TrialPlayer.Enter(default);
        _ = new SceneObject("House", static house =>
        {
            house.transform.position = new Vector3(10, 0, -2.5f); // half a metre from the way
            house.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(0, 2, 0), new Vector3(30, 4, 4)));
            house.Add<MeshRenderer>(static walls => walls.opensUp = true);
        });
        // The house isn't part of the map, so the way still runs straight along Z = 0. Its wall
        // ends at -0.5, and the marks have to move at least another metre away from it.
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100))]);
        ShowArrow(new Vector3(20, 0, 0));
        var marks = ListMarks();
        Assert.NotEmpty(marks);
        Assert.All(marks, static mark => Assert.InRange(mark.Z, 0.5f, 1.2f));
    }

    private static Vector3[] ListMarks()
    {
        List<MeshRenderer> marks = [];
        Scenes.Find<WayMarks>()!.sceneObject.GetAllInChildren(marks);
        // Marks that are nearly transparent are left out, since the player can't see them.
        return [.. marks.Where(static mark => mark.alpha > 0.1f).Select(static mark => mark.transform.position)];
    }

    [Fact]
    public void AHuntLeadsToTheNearestEnemyWhileNoneIsInView()
    {
        var leader = Enter();
        var hunt = Begin<KillXEnemies>([], Make<KillXEnemies>())[0];
        foreach (float x in (float[])[40, -25])
            SpawnerUtils.EnemySpawned?.Invoke(Actor(new Vector3(x, 0, 0)).sceneObject);
        RunSeconds(1);
        Assert.Equal((true, -25), (hunt.ShouldShowIndicator, hunt.GetIndicatorDestinationPosition().X));
        // The enemy at -25 is now 7 m away and in view, so no arrow is needed.
        leader.transform.position = new Vector3(-18, 0, 0);
        RunSeconds(1);
        Assert.False(hunt.ShouldShowIndicator);
    }

    [Fact]
    public void WhatLiesFreeComesBeforeWhatAnEnemyCarriesUnlessItIsMuchFartherAway()
    {
        Enter();
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100))]);
        var delivery = Begin<BringItemsToHeliArea>([], MakeDelivery(static made =>
        {
            made.MinimumDistanceOfItemsSpawning = 0;
            (made.SearchText, made.PickUpText) = ("SEARCH_CANS", "PICK_UP_CANS");
            made.pickupItemsFromEnemiesSpecificData = new()
            {
                ItemsToCollect = 1, ItemDropChance = 1, ItemsPrefab = [new Template("Can", static can => can.Add<CollectHandler>())],
            };
        }))[0];
        SpawnerUtils.EnemySpawned?.Invoke(Actor(new Vector3(6, 0, 0)).sceneObject);
        Assert.Equal(6, delivery.GetIndicatorDestinationPosition().X);
        RunFrames(3);
        Assert.Equal(Localizer.text("SEARCH_CANS"), delivery.LocalizedObjectiveName);
        // At 25 m the free can is too far away, and the enemy at 6 m stays the goal. The next can,
        // at 9 m, is preferred although the enemy is still nearer, and the objective's text
        // changes with the goal.
        Lay(25);
        Assert.Equal(6, delivery.GetIndicatorDestinationPosition().X);
        Lay(9);
        Assert.Equal(9, delivery.GetIndicatorDestinationPosition().X);
        RunFrames(3);
        Assert.Equal(Localizer.text("PICK_UP_CANS"), delivery.LocalizedObjectiveName);

        void Lay(float x) => delivery.AddGeneratedBurgerToList(new SceneObject("Can", can =>
        {
            can.transform.position = new Vector3(x, 0, 0);
            can.Add<CollectHandler>();
        }));
    }

    private (Transform goal, Transform arrow) ShowArrow(Vector3 place)
    {
        var goal = Begin<Task>([], Make<Task>(configure: static task => task.ShouldShowIndicator = true))[0].transform;
        // Set before the arrow is added, because AddArrows already runs two seconds in which the
        // route is found.
        goal.position = place;
        return (goal, AddArrows());
    }

    private static Transform AddArrows()
    {
        var arrow = new Template("Arrow", static arrow =>
            arrow.Add<IndicatePosition>(pointer => pointer.arrowImage = arrow.AddChild("Head").Add<MeshRenderer>()));
        new SceneObject("Arrows").Add<PathToObjectivesArrowsHandler>(handler =>
            (handler.indicatePositionArrow, handler.wayMark) = (arrow, new Template("Mark", static mark => mark.Add<MeshRenderer>())));
        // The arrow appears with a delay of nearly a second, so two seconds leave it and the marks
        // fully visible.
        RunSeconds(2);
        return Scenes.Find<IndicatePosition>()!.transform;
    }
}
