/*
 * Sets up a camera, a floor, four rows of figures and a few props around them, all in one call of
 * Build. Row works out where each figure stands and asks its callback for a builder by index;
 * Place creates the object, positions it and then runs that builder. Enemies go through Play,
 * which dresses them and adds the drill that animates them.
 */
using Grimsquad.Content;
using Grimsquad.Presentation;

namespace Grimsquad.Trials;

/// <summary>All characters and enemies on one stage, with their animations.</summary>
internal static class CastScene
{
    /// <summary>
    /// Half a turn, in degrees: the camera stands at negative z, and the figures face it.
    /// </summary>
    private const float Front = 180;

    /// <summary>
    /// The plain zombie is put in front twice and appears as individuals 0 and 1. For the second
    /// strains, OfType drops the kinds that have none.
    /// </summary>
    private static readonly EnemyIds[]
        Dead = [EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_PLAIN, .. Bestiary.All.Select(static kind => kind.first.id)],
        SecondStrain = [.. Bestiary.All.Select(static kind => kind.second).OfType<Strain>().Select(static strain => strain.id)];

    private static readonly EnemyIds[] Elites = [EnemyIds.ENEMY_ZOMBIE_PLAIN,
        EnemyIds.ENEMY_ZOMBIE_RUNNER, EnemyIds.ENEMY_ZOMBIE_PUNK, EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER,
        EnemyIds.ENEMY_ZOMBIE_FOOTBALLER];

    public static void Build()
    {
        _ = new SceneObject("Main Camera", camera =>
        {
            camera.transform.localPosition = new Vector3(0, 15, -18);
            camera.transform.LookAt(new Vector3(0, 0.6f, 2.2f));
            camera.Add<Camera>(lens => lens.fieldOfView = 30);
        });
        _ = new SceneObject("Stage", stage => stage.Add<MeshRenderer>(renderer =>
        {
            renderer.mesh = Floor();
            renderer.isStatic = true;
        }));

        // The index is cast to CharacterIds, so the values 0 to 8 must all be characters. The
        // member's name is also the key to its skills, so renaming one breaks the lookup of its
        // weapon.
        Row(-4.2f, 1.9f, 9, i =>
        {
            var id = (CharacterIds)i;
            return soldier =>
            {
                Cast.Soldier(soldier, id, isLeader: i == 0);
                soldier.Add<GroundRing>(ring => ring.color = i == 0 ? Palette.Leader : Palette.Squad);
                soldier.Add<DrillSoldier>(drill => drill.weapon = VantorSkills.SkillsDictionary[$"{id}"].CharacterWeaponId);
            };
        });
        Row(-1.2f, 1.55f, Dead.Length, i => enemy => Play(enemy, Dead[i], i));
        Row(1.5f, 1.8f, SecondStrain.Length, i => enemy =>
        {
            // The offset keeps these individual numbers apart from those of the row before, as
            // long as that row has no more than 20 figures.
            Play(enemy, SecondStrain[i], i + 20);
            if (i == 0)
                Skulls.Swarm.Create(parent: enemy);
        });
        Row(5.2f, 3.1f, Elites.Length, i => enemy =>
        {
            Play(enemy, Elites[i], i);
            // Needs the Figure and its model from Play, so Play has to come first.
            enemy.Get<Figure>()!.model = Elite.Of(enemy.Get<Figure>()!.model);
            enemy.transform.localScale = new Vector3(1.75f);
            // The speed falls by the factor by which the body grows: 1 / 1.75 is about 0.57.
            // Change both together.
            enemy.Get<DrillEnemy>()!.movementSpeed = 1 / 1.75f;
            enemy.Add<GroundRing>(ring =>
            {
                ring.color = Palette.Giant;
                ring.radius = 1.3f;
                ring.spikes = 10;
                ring.spin = 20;
            });
        });

        Place("Supply crate", -10.3f, 3.4f, crate => Cast.SupplyCrate(crate));
        Place("Turret", -10.6f, 1, turret => Cast.Turret(turret));
        Place("RobotFriend", 9.9f, 1.5f, robot => Cast.Robot(robot));
        Place("Helicopter", -7.5f, 11, helicopter => Cast.Helicopter(helicopter, isWaiting: true), Front - 40);
        Place("Parachute", 9.5f, 8, parachute =>
        {
            Cast.Parachute(parachute);
            // At a twentieth of its speed the animation lasts twenty times as long, which keeps
            // the parachute in view.
            parachute.Add<AnimationSpeed>(static slow => slow.Speed = 0.05f);
        });
    }

    private static void Play(SceneObject enemy, EnemyIds id, int individual)
    {
        Cast.Enemy(enemy, id, individual);
        enemy.Add<DrillEnemy>();
    }

    private static void Row(float z, float step, int count, Func<int, Action<SceneObject>> who)
    {
        // Centres the row on x = 0. Nine figures at 1.9 run from -7.6 to 7.6 with the fifth at 0;
        // six at 3.1 start at -2.5 * 3.1 = -7.75. Dividing by 2f keeps the half step of even
        // counts.
        for (int i = 0; i < count; i++)
            Place($"{i}", (i - (count - 1) / 2f) * step, z, who(i));
    }

    private static void Place(string name, float x, float z, Action<SceneObject> build,
        float heading = Front) => _ = new SceneObject(name, placed =>
    {
        // Position and heading are set before the builder runs, so it can read or change them.
        placed.transform.localPosition = new Vector3(x, 0, z);
        placed.transform.heading = heading;
        build(placed);
    });

    private static Mesh Floor()
    {
        var floor = new MeshBuilder();
        var chance = new Generator(3);
        // Tiles are 2 wide, so the floor spans -24 to 24 in x and -12 to 28 in z. Each differs in
        // brightness by up to 4 percent, which makes the tiles visible.
        for (int x = -12; x < 12; x++)
        {
            for (int z = -6; z < 14; z++)
                floor.Ground(x * 2, z * 2, x * 2 + 2, z * 2 + 2, 0, Palette.Asphalt.Times(chance.Range(0.96f, 1.04f)));
        }
        return floor.Build();
    }
}
