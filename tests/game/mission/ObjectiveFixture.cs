/*
 * Builds missions out of bare objectives for tests on an empty plain. Make and MakeDelivery
 * describe an objective by a template, Begin starts a mission from such entries, and Enter and
 * Kill supply a player and dying enemies. Tests must use the objectives that Begin returns, since
 * only those belong to the running mission.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Tests.Combat;

namespace Grimsquad.Tests.Missions;

/// <summary>A test with missions of made-up objectives on an empty plain.</summary>
public abstract class ObjectiveFixture : CombatFixture
{
    protected sealed class Task : Objective
    {
        public float progress, least;

        public override float leastSeconds => least;
        protected override float updateObjectiveProgress() => progress;
    }

    protected static ObjectiveData Make<T>(bool isOptional = false, Action<T>? configure = null) where T : Objective, new() =>
        new(new ObjectiveDataAsset(new Template("Task", target =>
        {
            var made = target.Add<T>();
            // Bound before configure runs, so a test can still replace the ending.
            made.objectiveCompletedCallback.Bind(made.StandardEndObjectiveCallback);
            if (made is AreaObjective area)
                area.lineRenderer = target.Add<GroundRing>();
            configure?.Invoke(made);
        }), isOptional));

    /// <summary>A helicopter that waits for goods at the origin.</summary>
    protected static ObjectiveData MakeDelivery(Action<BringItemsToHeliArea>? configure = null) =>
        Make<BringItemsToHeliArea>(configure: delivery =>
        {
            delivery.HeliAnimatorRef = Cast.Helicopter(delivery.sceneObject.AddChild("Helicopter"), isWaiting: true);
            delivery.pickupItemsFromEnemiesSpecificData = new() { ItemsToCollect = 0 };
            configure?.Invoke(delivery);
        });

    /// <summary>Starts a mission with these objectives, and returns them.</summary>
    protected T[] Begin<T>(ObjectiveDependency[] dependencies, params ObjectiveData[] entries) where T : Objective
    {
        Begin(new Mission { ObjectivesData = [.. entries], ObjectivesDependencies = [.. dependencies] });
        RunFrames(2);
        // The order is that of the mission's entries. The cast throws if an entry is not a T, so a
        // mixed mission is begun with the base type Objective.
        return [.. game.run.mission.ObjectivesData.Select(entry => (T)entry.Objective)];
    }

    /// <summary>Adds a player at the origin.</summary>
    protected HealthHandler Enter()
    {
        var health = Actor(Vector3.Zero, 100, HealthType.TYPE_FRIENDLY);
        level.player = health.sceneObject;
        level.squad.Add(health.sceneObject);
        RunFrames(1);
        return health;
    }

    protected static void Kill(int count)
    {
        for (int i = 0; i < count; i++)
        {
            // Kill(3) puts enemies at x = 20, 21 and 22. Each gets a frame to start and is
            // announced as spawned before the hit, so listeners know him when he dies.
            var enemy = Actor(new Vector3(20 + i, 0, 0));
            RunFrames(1);
            SpawnerUtils.EnemySpawned?.Invoke(enemy.sceneObject);
            Hit(enemy, 1000);
        }
    }
}
