/*
 * Builds a small world for every try, lets a crowd close in on the player, and then holds movement
 * keys until he has got away or time is up. Run does this for three crowd sizes and prints the
 * spread of the times. Try resets the world first, since all tries share one process, and its
 * steps must keep their order: tables, mission, enemy pool, ground, player, enemies.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Trials;

namespace Grimsquad.Bench;

/// <summary>
/// Surrounds a player who has a wall behind, and measures the seconds that it takes to push through the
/// enemies, and the damage that it costs.
/// </summary>
internal static class ThrongBench
{
    private const int Tries = 40;
    /// <summary>
    /// Away is the distance from the start that counts as through; Patience is the most seconds
    /// that a try may take.
    /// </summary>
    private const float Away = 3, Patience = 6;

    private static readonly Key[][] Ways = [[Key.W, Key.D], [Key.S, Key.A], [Key.D], [Key.S], [Key.W], [Key.A], [Key.W, Key.A]];

    public static void Run(string[] args)
    {
        Measure.Print(new[] { 8, 20, 50 }.Select(static count =>
        {
            // Each seed is used with all seven ways, so these are compared under the same random
            // numbers. That makes 40 * 7 = 280 tries per crowd size.
            var tries = Enumerable.Range(0, Tries).SelectMany(seed => Ways.Select(way => Try(seed, count, way))).ToArray();
            var seconds = tries.Select(static one => one.seconds).Order().ToArray();
            return new
            {
                dead = count, tries = tries.Length, median = Statistics.Median(seconds),
                p90 = Statistics.Percentile(seconds, 90), longest = seconds[^1],
                overOneSecond = seconds.Count(static time => time > 1),
                damageWhilePushing = tries.Average(static one => one.damage), damageASecondBefore = tries.Average(static one => one.before),
            };
        }).ToArray());
    }

    private static (double seconds, float damage, float before) Try(int seed, int count, Key[] way)
    {
        World.Reset();
        Folders.Use(Path.Combine(Path.GetTempPath(), "grimsquad-bench"));
        Layers.Register();
        Tables.Create();
        var game = Tables.AddGameData();
        _ = new SceneObject("LevelInfo").Add<LevelInfo>();
        var level = new SceneObject("LevelController").Add<LevelController>(static running => running.gameRunning = true);
        game.ChooseMission(1,
            new Mission { id = "Bench", EasyModeWeights = [new WeightedEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 1)] });
        level.run = game.run;
        // Seeded before anything is placed, so a seed brings the same crowd again.
        Chance.Seed(seed);
        var record = EnemyConfig.getSpecs(EnemyIds.ENEMY_ZOMBIE_PLAIN)!;
        // The pool is enlarged to the size of the crowd before the first enemy is spawned from it.
        record.poolSize = count;
        EnemyConfig.AddNewElementsToPool(record);
        // Reaches from -2 to -0.6 in z, close behind the origin. The same block goes into the
        // navigation and the collider, so paths and physics agree.
        var wall = new Block(new Vector3(0, 1, -1.3f), new Vector3(5, 2, 1.4f));
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100)), wall]);
        _ = new SceneObject("Wall", built =>
        {
            built.transform.localPosition = wall.center;
            built.Add<BoxCollider>(box => box.size = wall.size);
        });
        TrialPlayer.Enter(default);
        Frames(3);
        var health = level.player!.Get<HealthHandler>()!;
        // Enough health to outlive the crowd, as the damage is what is measured.
        health.setMaxHealth(1_000_000);
        for (int i = 0; i < count; i++)
        {
            // The distance grows with the index, from 4 for the first to 11.35 for the fiftieth,
            // so they don't start in one heap.
            var hunter = SpawnerUtils.SpawnEnemy(Headings.ToDirection(Chance.Range(-85f, 85f)) * (4 + i * 0.15f),
                EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyMode.Chase)!;
            hunter.Get<ChaseAIAction>()!.SetTarget(level.player);
        }
        // From 420 to 474 frames, 7 to 7.9 seconds, so that the push meets the crowd at seven
        // different moments.
        Frames(420 + seed % 7 * 9);
        // Enemies with a special task don't step aside by themselves.
        foreach (var standing in LevelInfo.Instance!.getAliveObjectsInArea(default, 3, HealthType.TYPE_HOSTILE)
            .Where(static _ => Chance.value < 0.5f).ToArray())
        {
            // About half of the enemies nearby stop acting and stand close around the start.
            // ToArray has chosen them all before the first is moved.
            standing.obj.Get<AIController>()!.enabled = false;
            standing.obj.Get<Agent>()!.isLed = true;
            standing.obj.transform.position = Headings.ToDirection(Chance.Range(-100f, 100f)) * Chance.Range(0.75f, 1.4f);
        }
        Frames(6);
        float before = health.getTotalDamage();
        Frames(60);
        // The damage of 60 frames, one second, without any key held: the measure for the damage
        // while pushing.
        before = health.getTotalDamage() - before;

        var start = level.player.transform.position;
        float pushed = health.getTotalDamage(), began = Time.now;
        foreach (var key in way)
            Input.Set(key, true);
        // A try that gets stuck ends after about 6 seconds and is counted with that time.
        while (Vector3.Distance(start, level.player.transform.position) < Away && Time.now < began + Patience)
            Frames(1);
        // Releases the keys, so that they aren't still held in the next try.
        foreach (var key in way)
            Input.Set(key, false);
        return (Time.now - began, health.getTotalDamage() - pushed, before);
    }

    private static void Frames(int count)
    {
        for (int i = 0; i < count; i++)
            World.Frame(1 / 60f);
    }
}
