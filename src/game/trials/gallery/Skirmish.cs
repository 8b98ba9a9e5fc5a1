/*
 * Builds the scene behind the mission display: a camera, a street, a leader with one mate, and ten
 * enemies in an arc around the leader. Build creates the objects through Place and leaves the
 * leader and the enemies in static properties, from which MissionSample picks the ones to follow.
 * It must therefore run before that display is built.
 */
using Grimsquad.Content;

namespace Grimsquad.Trials;

/// <summary>A street with a few of the dead, for a mission's display to stand before.</summary>
internal static class Skirmish
{
    /// <summary>
    /// Null until Build has run, despite its type; each further run replaces it.
    /// </summary>
    public static SceneObject leader { get; private set; } = null!;
    public static List<SceneObject> enemies { get; } = [];

    public static void Build()
    {
        // The list is static and outlives the scene. Without this, a second run would leave the
        // old enemies at the front, and indexes would lead to them.
        enemies.Clear();
        _ = new SceneObject("Main Camera", camera =>
        {
            camera.transform.localPosition = new Vector3(-11.5f, 13.8f, -11.5f);
            camera.transform.LookAt(new Vector3(0.6f, 0, 0.6f));
            camera.Add<Camera>();
        });
        _ = new SceneObject("Street", street => street.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.isStatic) = (Street(), true)));
        // Made before the enemies, whose positions are measured from it.
        leader = Place("Leader", new Vector3(-2.5f, 0, -2.5f), 60, soldier =>
        {
            Cast.Leader(soldier);
            soldier.Add<GroundRing>(ring => ring.color = Palette.Leader);
        });
        Place("Mate", new Vector3(-5, 0, -3), 50, soldier =>
        {
            Cast.Soldier(soldier, CharacterIds.CHARACTER_SHOTGUN, Palette.Squad);
            Cast.Arm(soldier, WeaponIds.SHOTGUN);
            soldier.Add<GroundRing>(ring => ring.color = Palette.Squad);
        });
        EnemyIds[] kinds = [EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_RUNNER, EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_TOXIC];
        for (int i = 0; i < 10; i++)
        {
            // The enemies fan out from 5 to 104 degrees in steps of 11.
            float angle = 5 + i * 11;
            // i * 5 % 4 runs through 0, 1, 2, 3 and repeats, so distances cycle through 5.2, 6.5,
            // 7.8 and 9.1 and the arc looks uneven. For i = 6 the angle is 71 and 30 % 4 = 2 gives
            // 7.8.
            var place = leader.transform.localPosition + Headings.ToDirection(angle) * (5.2f + i * 5 % 4 * 1.3f);
            // Adding 180 turns each enemy back towards the leader. The five kinds repeat, so
            // enemies 4 and 9 are the toxic ones.
            enemies.Add(Place("Enemy", place, angle + 180, enemy => Cast.Enemy(enemy, kinds[i % kinds.Length], i)));
        }
    }

    /// <summary>
    /// Sets position and heading before calling build, so the callback finds the object already in
    /// its place.
    /// </summary>
    private static SceneObject Place(string name, Vector3 place, float heading, Action<SceneObject> build) => new(name, placed =>
    {
        placed.transform.localPosition = place;
        placed.transform.heading = heading;
        build(placed);
    });

    private static Mesh Street()
    {
        var street = new MeshBuilder();
        var chance = new Generator(3);
        for (int x = -20; x < 20; x++)
        {
            // Tiles are 2 units wide, and those with z from -5 to 5 are road, which therefore
            // spans -10 to 12. Each tile's colour varies by up to 4 percent, so the ground doesn't
            // look flat.
            for (int z = -20; z < 20; z++)
                street.Ground(x * 2, z * 2, x * 2 + 2, z * 2 + 2, 0, (Math.Abs(z) > 5 ? Palette.Paving : Palette.Asphalt).Times(chance.Range(0.96f, 1.04f)));
            // A dash 1 long in every 2 units, from 0.9 to 1.1 around the road's middle at 1. It
            // lies 0.02 above the asphalt, as two surfaces at the same height would flicker.
            street.Ground(x * 2 + 0.3f, 0.9f, x * 2 + 1.3f, 1.1f, 0.02f, Palette.RoadPaint);
        }
        return street.Build();
    }
}
