/*
 * Prepares a level without a floor or enemies, in which gameRunning is already set when a test's
 * own code starts. Tests that need a mission call Begin, which ties the chosen run to the level
 * and starts a MissionController. Actor supplies targets, and Hit damages them directly, without a
 * gun or a flight of bullets.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Combat;

/// <summary>A test on an empty field, with a running mission.</summary>
public abstract class CombatFixture : GameFixture
{
    protected readonly LevelController level;

    protected CombatFixture()
    {
        Layers.Register();
        new SceneObject("LevelInfo").Add<LevelInfo>();
        level = new SceneObject("LevelController").Add<LevelController>(running => running.gameRunning = true);
    }

    /// <summary>Begins a mission on the field, and creates its objectives.</summary>
    protected void Begin(Mission mission, Action<MissionController>? configure = null)
    {
        game.ChooseMission(0, mission);
        // The run is read only after ChooseMission, so that the level and the objectives below
        // belong to the chosen mission.
        level.run = game.run;
        var running = new SceneObject("Mission").Add<MissionController>(controller =>
        {
            controller.level = level;
            configure?.Invoke(controller);
        });
        foreach (var entry in game.run.mission.ObjectivesData)
            entry.CreateObjective(level);
        // This comes last, when the controller is configured and the objectives exist.
        running.Begin();
    }

    /// <summary>Adds somebody who can be hurt, with a body one metre wide.</summary>
    protected static HealthHandler Actor(Vector3 place, float health = 50,
        HealthType side = HealthType.TYPE_HOSTILE, Action<SceneObject>? configure = null) =>
        new SceneObject("Actor", actor =>
        {
            actor.transform.position = place;
            actor.layer = Layers.Enemy;
            // The box is two metres high with its middle at one, so it stands on the ground.
            actor.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, 1, 0), new Vector3(1, 2, 1)));
            // Runs after the collider is added and before the HealthHandler, so a caller can
            // resize the box here but can't yet find the health.
            configure?.Invoke(actor);
            actor.Add<HealthHandler>(hurt => (hurt.type, hurt.healthBase) = (side, health));
        }).Get<HealthHandler>()!;

    protected static void Hit(HealthHandler actor, float damage, DamageType type = DamageType.TYPE_DEFAULT, SceneObject? attacker = null) =>
        actor.getHit(new Hit(damage, type) { from = attacker });
}
