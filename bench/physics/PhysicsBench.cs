/*
 * Fills a square with colliders and bodies, then times frames of that world and single physics
 * queries in it. Build must run first, as it fills the two static lists that Frame uses: Moving
 * for what is shifted by hand, Thrown for what gets impulses. The queries are asked after the
 * timed frames, in the world as those left it.
 */
namespace Grimsquad.Bench;

/// <summary>Measures a crowded city: fixed boxes, walkers that the game moves, loose objects that fall, bullets and zones.</summary>
internal static class PhysicsBench
{
    private const int Boxes = 4000;
    private const int Walkers = 400;
    private const int Loose = 200;
    private const int Bullets = 50;
    private const int Zones = 100;
    private const int Queries = 1000;
    private const float Side = 250;

    /// <summary>
    /// Holds the walkers first and the bullets after them; Frame tells them apart by index, so
    /// Build must keep that order.
    /// </summary>
    private static readonly List<Transform> Moving = [];
    private static readonly List<Body> Thrown = [];

    public static void Run(string[] args)
    {
        Build();
        int step = 0;
        void Frame()
        {
            for (int i = 0; i < Moving.Count; i++)
            {
                // The heading turns by 0.02 a step, so everything circles: walkers at a radius of
                // 0.08 / 0.02 = 4, bullets at 40. Adding i spreads the phases.
                var (sin, cos) = MathF.SinCos(step * 0.02f + i);
                Moving[i].position += new Vector3(sin, 0, cos) * (i < Walkers ? 0.08f : 0.8f);
            }
            // Every fifth frame pushes the next crate: step 0 takes crate 0, step 5 takes crate 1,
            // and after 1000 frames the round starts again.
            if (step++ % 5 == 0)
                Thrown[step / 5 % Loose].AddImpulse(new Vector3(1, 5, 1));
            World.Frame(Time.physicsStep);
        }
        // These frames go unmeasured, so the crates' first fall and the first run of the code stay
        // out of the figures.
        for (int i = 0; i < 500; i++)
            Frame();
        var (median, p99, bytes) = Measure.Time(2000, Frame);
        Measure.Print(new
        {
            boxes = Boxes,
            walkers = Walkers,
            loose = Loose,
            bullets = Bullets,
            zones = Zones,
            stepMsMedian = median,
            stepMsP99 = p99,
            allocatedBytesPerStep = bytes,
            rayMicroseconds = Ask((from, way) => Physics.Raycast(from, way, out _, 50)),
            sphereCastMicroseconds = Ask((from, way) => Physics.SphereCast(from, 0.4f, way, out _, 20)),
            checkSphereMicroseconds = Ask((from, _) => Physics.CheckSphere(from, 3)),
        });
    }

    private static void Build()
    {
        // The box is 1 high with its centre at -0.5, so its top lies at height 0, where Somewhere
        // puts things.
        new SceneObject("Ground",
            ground => ground.Add<BoxCollider>(box => (box.size, box.center) = (new(Side, 1, Side), new(0, -0.5f, 0))));
        Many("House", Boxes, house => house.Add<BoxCollider>(box => (box.size, box.center) = (new(2, 3, 2), new(0, 1.5f, 0))));
        Many("Walker", Walkers, walker =>
        {
            walker.Add<CapsuleCollider>(capsule => capsule.center = new(0, 1, 0));
            walker.Add<Body>(body => body.isKinematic = true);
            Moving.Add(walker.transform);
        });
        Many("Bullet", Bullets, bullet =>
        {
            bullet.Add<SphereCollider>(sphere => (sphere.radius, sphere.center, sphere.isTrigger) = (0.1f, new(0, 1, 0), true));
            bullet.Add<Body>(body => body.isKinematic = true);
            Moving.Add(bullet.transform);
        });
        Many("Zone", Zones, zone => zone.Add<BoxCollider>(box => (box.size, box.isTrigger) = (new(15, 5, 15), true)));
        Many("Crate", Loose, crate =>
        {
            crate.Add<BoxCollider>(box => box.center = new(0, 4, 0));
            Thrown.Add(crate.Add<Body>());
        });
    }

    private static void Many(string name, int count, Action<SceneObject> build)
    {
        for (int i = 0; i < count; i++)
        {
            new SceneObject(name, thing =>
            {
                thing.transform.position = Somewhere();
                build(thing);
            });
        }
    }

    private static double Ask(Action<Vector3, Vector3> question)
    {
        var (median, _, _) = Measure.Time(50, () =>
        {
            for (int i = 0; i < Queries; i++)
                question(Somewhere() + Vector3.UnitY, Headings.ToDirection(i));
        });
        // Turns the milliseconds of a batch into microseconds per query: a batch of 2.5 ms gives
        // 2.5. Choosing the random place is included.
        return Math.Round(median * 1000 / Queries, 2);
    }

    private static Vector3 Somewhere() => new(Chance.Range(-Side / 2, Side / 2), 0, Chance.Range(-Side / 2, Side / 2));
}
