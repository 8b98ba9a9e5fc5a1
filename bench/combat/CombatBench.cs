/*
 * Fires 300 bullets from the middle of 200 circling actors, and times the same Frame method in two
 * phases. Run builds the level, the crowd and the shots once, then sets _height and _range for
 * each phase: first the bullets pass above the actors, then they fly at body height. Frame moves
 * the crowd, lets Shoot fire what has landed, and steps the world, while the actors' hit handlers
 * count in _hits.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Missions;

namespace Grimsquad.Bench;

/// <summary>Measures many bullets at once above and in a walking crowd. Bullets that have landed are fired again at once.</summary>
internal static class CombatBench
{
    private const int Bullets = 300, Actors = 200;
    /// <summary>
    /// In the 2200 frames of a phase, a bullet of this speed covers about 1100 metres, far less
    /// than FarAway, so the range doesn't end its flight.
    /// </summary>
    private const float Speed = 30, Range = 45, FarAway = 1e6f;

    private static readonly List<Transform> Crowd = [];
    private static readonly List<BulletHandler> Shots = [];
    private static float _height, _range;
    private static int _frame, _hits;

    public static void Run(string[] args)
    {
        Folders.Use(Path.Combine(Path.GetTempPath(), "grimsquad-bench"));
        Layers.Register();
        Tables.Create();
        Tables.AddGameData();
        _ = new SceneObject("LevelInfo").Add<LevelInfo>();
        _ = new SceneObject("LevelController").Add<LevelController>(level => level.gameRunning = true);
        for (int i = 0; i < Actors; i++)
            Crowd.Add(AddActor(i));
        var template = WeaponConfig.getSpecs(WeaponIds.ASSAULT_RIFLE)!.template!;
        for (int i = 0; i < Bullets; i++)
            Shots.Add(template.Create().Get<BulletHandler>()!);

        (_height, _range) = (4, FarAway);
        // The actors' boxes end at 0.9 + 1.85 / 2 = 1.825, well below the bullets' height of 4.
        var (flight, flightP99, flightBytes) = Measure.Time(2000, Frame);
        // Ends the flights of the first phase. Otherwise these bullets would stay in the air with
        // their old height and range, and Shoot would skip them.
        foreach (var shot in Shots)
            shot.destroyBullet(hitFx: false);
        (_height, _range) = (1, Range);
        // Reset before Time, whose 200 warm-up runs also count hits. That is why the sum is
        // divided by 2200 and not by 2000.
        _hits = 0;
        var (fight, fightP99, fightBytes) = Measure.Time(2000, Frame);
        Measure.Print(new
        {
            bullets = Bullets,
            actors = Actors,
            flightMsMedian = flight,
            flightMsP99 = flightP99,
            flightBytesPerFrame = flightBytes,
            hitsPerFrame = _hits / 2200f,
            fightMsMedian = fight,
            fightMsP99 = fightP99,
            fightBytesPerFrame = fightBytes,
        });
    }

    private static void Frame()
    {
        _frame++;
        for (int i = 0; i < Crowd.Count; i++)
            Crowd[i].position = Place(i);
        Shoot();
        World.Frame(1 / 60f);
    }

    private static Transform AddActor(int number) => new SceneObject("Actor", actor =>
    {
        actor.layer = Layers.Enemy;
        actor.transform.position = Place(number);
        Cast.Enemy(actor, EnemyIds.ENEMY_ZOMBIE_PLAIN, number);
        actor.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, 0.9f, 0), new Vector3(0.75f, 1.85f, 0.75f)));
        actor.Add<Body>(body => body.isKinematic = true);
        // The huge health lets actors take hits of 4 throughout, so that the crowd keeps its size.
        actor.Add<HealthHandler>(health =>
        {
            (health.type, health.healthBase) = (HealthType.TYPE_HOSTILE, 1e9f);
            health.onHitAction += static (SceneObject? _, ref float _) => _hits++;
        });
    }).transform;

    private static Vector3 Place(int number)
    {
        // Steps of 2.4 radians spread neighbouring numbers around the circle, at distances from 12
        // to 51. All turn by 0.001 radians a frame, so the outer ones walk faster: about 3 metres
        // a second at 51, and 0.7 at 12.
        var (sin, cos) = MathF.SinCos(number * 2.4f + _frame * 0.001f);
        return new Vector3(sin, 0, cos) * (12 + number % 40);
    }

    /// <summary>Fires all bullets that have landed, in random directions.</summary>
    private static void Shoot()
    {
        foreach (var shot in Shots)
        {
            // Still flying: it is active and its hit has damage left.
            if (shot.sceneObject.activeSelf && shot.hit.damage > 0)
                continue;
            shot.transform.position = new Vector3(0, _height, 0);
            shot.sceneObject.SetActive(true);
            shot.init(Speed, 1, new Hit(4));
            shot.MaxRange = _range;
            shot.setTarget(shot.transform.position + Headings.ToDirection(Chance.Range(0f, 360f)) * _range);
        }
    }
}
