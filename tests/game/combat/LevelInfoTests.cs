/*
 * Checks the questions that LevelInfo answers about actors in the level: who is in an area or a
 * cone, which target is best, and who is removed at the end. Actors are placed around the origin,
 * and a frame runs before the first question so that they are taken into account.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

public sealed class LevelInfoTests : CombatFixture
{
    private static LevelInfo info => LevelInfo.Instance!;

    [Fact]
    public void DistancesAreMeasuredOnTheGroundToTheEdgeOfBodies()
    {
        Actor(new(0, 9, 3));
        Actor(new(0, 0, 3.5f));
        RunFrames(1);
        Assert.Single(info.getObjectsInArea(default, 3)); // 3.5 is exactly on the edge
        // The first actor counts despite its height of 9, as its distance on the ground is 3. For
        // the next check, which includes height, it is about 9.5 away, and one enemy remains.
        Assert.Equal(2, info.getObjectsInArea(default, 3.01f).Count);
        Assert.Empty(info.getAliveObjectsInArea(default, 9, HealthType.TYPE_FRIENDLY));
        Assert.Equal(1, info.GetEnemiesCountInRange(default, 4)); // this range counts the height, too
    }

    [Fact]
    public void TheBestTargetIsNearImportantAndVisible()
    {
        var near = Actor(new(0, 0, 2));
        var wanted = Actor(new(0, 0, -6), configure: actor => actor.Add<AttackTarget>(target => target.defaultPriority = 5));
        RunFrames(1);
        // Priority outweighs distance: wanted is three times as far away as near.
        Assert.Equal(wanted.sceneObject, Best());

        var wall = new SceneObject("Wall", wall =>
        {
            wall.transform.position = new(0, 1, -3);
            wall.Add<BoxCollider>(box => box.size = new(4, 3, 0.2f));
        });
        Assert.Equal(near.sceneObject, Best());
        // This overload does not look for walls, so wanted still wins.
        Assert.Equal(wanted.sceneObject, info.findClosestPriorityAdjusted(default, HealthType.TYPE_HOSTILE));

        SceneObject.Destroy(wall);
        // The wall is gone, so the negative priority alone must rule wanted out; the hit then
        // removes near, and no target is left.
        wanted.Get<AttackTarget>()!.defaultPriority = -1;
        Hit(near, 99);
        RunFrames(1);
        Assert.Null(Best());

        SceneObject? Best() => info.findClosestPriorityAdjusted(default, true, HealthType.TYPE_HOSTILE, 10, null, 180, false);
    }

    [Fact]
    public void TheEndOfAMissionRemovesEverybodyButThePlayer()
    {
        SceneObject player = Actor(new(0, 0, 0), side: HealthType.TYPE_FRIENDLY).sceneObject,
            mate = Actor(new(2, 0, 0), side: HealthType.TYPE_FRIENDLY).sceneObject, enemy = Actor(new(9, 0, 0)).sceneObject;
        level.player = player;
        level.squad.Add(player);
        level.squad.Add(mate);
        RunFrames(1);
        info.cleanup();
        Assert.True(player.activeSelf);
        // The mate is friendly and in the squad like the player, so neither of these spares
        // anybody.
        Assert.False(mate.activeSelf);
        Assert.False(enemy.activeSelf);
    }

    [Fact]
    public void AConeOpensToBothSides()
    {
        var eye = new SceneObject("Eye").transform;
        Actor(new(3, 0, 3));
        Actor(new(-3, 0, -3));
        RunFrames(1);
        // The actor in front stands 45 degrees to the side and 4.2 away. It is found at 46 but not
        // at 40, so the angle counts from the middle to each side.
        Assert.Empty(info.GetObjectsInConeWithHealthHandler(eye, 40, 5));
        Assert.Single(info.GetObjectsInConeWithHealthHandler(eye, 46, 5));
    }
}
