/*
 * Builds the small world that the enemy tests share and offers helpers to fill it. The constructor
 * chooses a mission, bakes flat ground, creates the level and the prey, begins the level and runs
 * one frame; xUnit repeats this for each test, as it makes a new instance every time. Tests then
 * call Bring for an enemy that acts by itself, or BringIdle and Begin to drive single actions by
 * hand.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Enemies;

/// <summary>A test on an open square, with a victim that enemies hunt.</summary>
public abstract class HordeFixture : GameFixture
{
    protected const int PreyHealth = 1000;

    protected readonly SceneObject prey;
    protected readonly LevelController level;

    protected HordeFixture()
    {
        Layers.Register();
        Play(new WeightedEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 1));
        // The block is 1 m thick and centred at -0.5, which puts the walkable surface at height 0.
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200))]);
        new SceneObject("LevelInfo").Add<LevelInfo>();
        // The run is handed over here, so the mission must have been chosen before.
        level = new SceneObject("LevelController").Add<LevelController>(added => added.run = game.run);
        prey = new SceneObject("Player", player =>
        {
            (player.tag, player.layer) = ("Player", Layers.Player);
            player.Add<CapsuleCollider>(body => (body.center, body.radius, body.height) = (new Vector3(0, 0.9f, 0), 0.35f, 1.8f));
            // Tests move the prey by setting its position, and physics must not push it about.
            player.Add<Body>(body => body.isKinematic = true);
            player.Add<Agent>(crowd => (crowd.isLed, crowd.radius) = (true, 0.5f));
            player.Add<HealthHandler>(health => (health.type, health.healthBase) = (HealthType.TYPE_FRIENDLY, PreyHealth));
            player.Add<AttackTarget>(target => target.defaultPriority = AttackTarget.PlayerPriority);
        });
        // The level needs its player before it begins.
        level.player = prey;
        level.Begin();
        RunFrames(1);
    }

    protected HealthHandler preyHealth => prey.Get<HealthHandler>()!;

    /// <summary>Begins a mission with a mix of enemies. Their pools are empty.</summary>
    protected void Play(params WeightedEnemy[] mix)
    {
        player.highestCompletedLevelIndex = 0;
        game.ChooseMission(1, new Mission { id = "Test", EasyModeWeights = mix });
    }

    /// <summary>Fills the pool of an enemy.</summary>
    protected static void Prepare(int count, EnemyIds id = EnemyIds.ENEMY_ZOMBIE_PLAIN)
    {
        var record = EnemyConfig.getSpecs(id)!;
        // The count travels to the pool inside the record, so it has to be set before the call
        // below.
        record.poolSize = count;
        EnemyConfig.AddNewElementsToPool(record);
    }

    /// <summary>Spawns an enemy that has already risen from the ground.</summary>
    protected static SceneObject Bring(Vector3 place, float heading,
        EnemyIds id = EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyMode mode = EnemyMode.Normal)
    {
        // Adds one element per call, so that the spawn below finds one in the pool.
        Prepare(1, id);
        var enemy = SpawnerUtils.SpawnEnemy(place, id, mode)!;
        enemy.transform.heading = heading;
        enemy.Get<Animator>()!.Play("move");
        return enemy;
    }

    protected float DistanceToPrey(SceneObject enemy) => Vector3.Distance(enemy.transform.position, prey.transform.position);

    /// <summary>Spawns an enemy that faces the victim and can attack at once, but does nothing by itself.</summary>
    protected SceneObject BringIdle(EnemyIds id, float distance)
    {
        var enemy = Bring(new Vector3(0, 0, -distance), 0, id);
        // With both switched off, the enemy neither chooses actions nor strikes while the time
        // below passes.
        enemy.Get<AIController>()!.enabled = false;
        enemy.Get<AIAttackHandler>()!.enabled = false;
        // Lets waiting times from the spawn run out. Place and heading are then set again in case
        // the enemy has shifted.
        RunSeconds(12);
        enemy.transform.position = new Vector3(0, 0, -distance);
        enemy.transform.heading = 0;
        // The controller is off and finds no target, so the test supplies it.
        enemy.Get<ChaseAIAction>()!.SetTarget(prey);
        return enemy;
    }

    protected static SpecialAIAction Special(SceneObject enemy) => enemy.Get<SpecialAIAction>()!;

    /// <summary>
    /// Scores the action first and starts it only if the score is above zero, so a test fails here
    /// when the enemy would not have chosen it.
    /// </summary>
    protected static T Begin<T>(SceneObject enemy) where T : SpecialAIAction
    {
        var action = enemy.Get<T>()!;
        Assert.True(action.EvaluateAction() > 0);
        action.ExecuteAction();
        return action;
    }
}
