/*
 * Builds the miniature scene for one event mode under the object it is given. Build turns that
 * object, wraps it in a Diorama and picks one builder by mode; a mode without a case leaves the
 * object turned but empty. Each builder calls AddGround first, which merges the island and its
 * scenery into a single mesh, then adds the figures as separate objects on top. Two kinds of
 * position are in use: plain x and z, and right and back as the viewer sees them, which At
 * converts. Headings are never converted, so they count from the z axis in both cases.
 */
using Grimsquad.Content.City;

namespace Grimsquad.Content;

/// <summary>
/// Small scenes on islands that show the live events' modes. Positions count to the right and to the back, as seen on the map.
/// </summary>
public static class EventIslands
{
    private const float Radius = 6.6f, FigureSize = 1.3f;

    public static void Build(SceneObject root, TournamentGameMode mode)
    {
        // The half turn applies to all that is added below and replaces any rotation the root had,
        // so a caller that wants another angle must turn a parent. At relies on it: without the
        // turn, right and left as well as front and back would swap.
        root.transform.localRotation = Headings.ToRotation(180);
        var scene = new Diorama(root);
        switch (mode)
        {
            case TournamentGameMode.HORDE:
                BuildHorde(scene);
                break;
            case TournamentGameMode.KILLING_FEAST:
                BuildFeast(scene);
                break;
            case TournamentGameMode.CHALLENGE_RUSH:
                BuildRush(scene);
                break;
            case TournamentGameMode.GATHER_PRESENTS:
                BuildPresents(scene);
                break;
            case TournamentGameMode.GATHER_LANTERNS:
                BuildLanterns(scene);
                break;
        }
    }

    private static void BuildHorde(Diorama scene)
    {
        AddGround(scene, Color.Hex("56693A"), static draft =>
        {
            var mesh = draft.mesh;
            mesh.Cylinder(0, 0, 0, 3.1f, 0.05f, 3.1f, 12, Palette.Asphalt, Palette.Asphalt);
            for (int i = 0; i < 7; i++)
            {
                // Seven pieces stand about 51.4 degrees apart on a ring of 2.5 m, each turned by
                // the same angle as its place. Barriers fall on 0, 3 and 6, so two of them are
                // neighbours where the ring closes.
                var way = Headings.ToDirection(i * 360 / 7f + 12) * 2.5f;
                draft.Put(way.X, way.Z, i * 360 / 7f + 12, i % 3 == 0 ? Roadworks.Barrier : Roadworks.Sandbags);
            }
            Put(draft, -4.4f, 2.6f, 30, Cars.Wreck);
            Put(draft, 3.9f, 3.6f, 0, Greenery.Tree);
        });
        // Alone, as in the event
        scene.AddPatrol(FigureSize, new Vector3(-1.1f, 0.05f, -0.6f), new Vector3(0.2f, 0.05f, 0.9f), new Vector3(1.2f, 0.05f, -0.4f));
        var chance = new Generator(5);
        for (int i = 0; i < 17; i++)
        {
            // Steps are about 21.2 degrees and the jitter at most 7 either way, so neighbours stay
            // at least 7 degrees apart. The distance cycles through 4, 4.75 and 5.5 m, outside the
            // ring of barriers but within Radius.
            float angle = i * 360 / 17f + chance.Range(-7f, 7f), away = 4 + i % 3 * 0.75f;
            var way = Headings.ToDirection(angle) * away;
            // Adding 180 to the angle makes each one face the middle. Index 14 is not among the
            // punks' 2, 7 and 12, so the order of the two tests changes nothing.
            AddDead(scene, i == 14 ? EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER
                : i % 5 == 2 ? EnemyIds.ENEMY_ZOMBIE_PUNK : EnemyIds.ENEMY_ZOMBIE_PLAIN,
                new Vector2(way.X, way.Z), angle + 180, i + 3);
        }
    }

    private static void BuildFeast(Diorama scene)
    {
        AddGround(scene, Color.Hex("5F3B4C"), static draft =>
        {
            var mesh = draft.mesh;
            mesh.Cylinder(0, 0, 0, 5.4f, 0.03f, 5.4f, 6, Color.Hex("84485A"), Color.Hex("84485A"));
            using (mesh.At(0, 0, 0, 0))
            {
                mesh.Box(-3.4f, 0.95f, -0.95f, 3.4f, 1.12f, 0.95f, Palette.Cream, hasBottom: true);
                mesh.Box(-3.42f, 0.45f, -0.97f, 3.42f, 1, 0.97f, Palette.Cream.Times(0.86f));
                for (int i = 0; i < 6; i++)
                {
                    float x = -2.8f + i * 1.12f, z = i % 2 == 0 ? -0.5f : 0.5f;
                    // Leaves out the two places at x -0.56 and 0.56, where the hourglass stands on
                    // the table top at 1.12 m.
                    if (i is 2 or 3)
                        continue;
                    mesh.Cylinder(x, z, 1.12f, 0.36f, 1.17f, 0.4f, 8, Palette.LightGlass);
                    mesh.Blob(new(x, 1.32f, z), new(0.27f, 0.2f, 0.22f), Color.Hex("A8662E"), Color.Hex("E0A35C"), i);
                    mesh.Cylinder(x + 0.3f, -z, 1.12f, 0.06f, 1.5f, 0.06f, 5, Palette.Cream);
                    mesh.Cylinder(x + 0.3f, -z, 1.5f, 0.06f, 1.66f, 0.01f, 5, Palette.Lamp.Glowing(1));
                }
            }
            // Garland takes the draft but draws under this pose, since the pose is set on the
            // draft's own mesh. It must therefore stay inside the using.
            using (mesh.At(1.6f, 0, 4.3f, 0, 0.62f))
                Festivities.Garland(draft);
            using (mesh.At(0, 1.12f, 0, 20, 1.55f))
                Prizes.BuildHourglass(mesh);
        });
        for (int i = 0; i < 5; i++)
        {
            AddDead(scene, i == 1 ? EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE : EnemyIds.ENEMY_ZOMBIE_PLAIN,
                new Vector2(-2.8f + i * 1.35f, 2.1f), 180, i + 21);
            // The rows at z 2.1 and -2.1 face each other across the table. The one at -2.1, nearer
            // the viewer, has a gap in the middle, in front of the hourglass.
            if (i != 2)
                AddDead(scene, i == 3 ? EnemyIds.ENEMY_ZOMBIE_PUNK : EnemyIds.ENEMY_ZOMBIE_PLAIN,
                    new Vector2(-2.8f + i * 1.35f, -2.1f), 0, i + 33);
        }
        scene.AddLivelyDead(EnemyIds.ENEMY_ZOMBIE_TOXIC, new Vector3(4.6f, 0.05f, 0), 270, 4, FigureSize);
        // Right -3.2 and back -3.1 come out at about x -4.5, z 0.1: the end of the table opposite
        // the toxic one, who is placed in plain x and z.
        AddSoldier(scene, CharacterIds.CHARACTER_SHOTGUN_SHERIFF, -3.2f, -3.1f, 60);
    }

    private static void BuildRush(Diorama scene)
    {
        AddGround(scene, Color.Hex("2E525E"), static draft =>
        {
            var mesh = draft.mesh;
            mesh.Cylinder(0, 0, 0, 5.4f, 0.03f, 5.4f, 6, Color.Hex("3D6C78"), Color.Hex("3D6C78"));
            // The point (2.2, 2.2) lies straight back from the middle by about 3.1 m, and 45
            // degrees sets the board square to the viewer. Its front is at negative z, so boxes,
            // lines and ticks reach beyond -0.12 to show.
            using (mesh.At(2.2f, 0, 2.2f, 45))
            {
                // A list of tasks, partly ticked off
                foreach (int side in BodyBuilder.Sides)
                    mesh.Bar(new(side * 1.9f, 0, 0), new(side * 1.9f, 4.9f, 0), 0.2f, Palette.Wood);
                mesh.Box(-2.2f, 1.3f, -0.12f, 2.2f, 4.7f, 0.12f, Palette.Cream, bevel: 0.05f, hasBottom: true);
                mesh.Box(-2.35f, 4.6f, -0.2f, 2.35f, 5, 0.2f, Palette.Orange, hasBottom: true);
                for (int row = 0; row < 3; row++)
                {
                    float y = 3.85f - row * 0.98f;
                    mesh.Box(-1.85f, y - 0.3f, -0.17f, -1.25f, y + 0.3f, -0.1f, row < 2 ? Look.Mint : Palette.Slate, hasBottom: true);
                    mesh.Box(-0.9f, y - 0.13f, -0.17f, row == 1 ? 1.1f : 1.75f, y + 0.13f, -0.1f, Palette.Slate, hasBottom: true);
                    if (row == 2)
                        continue;
                    mesh.Bar(new(-1.7f, y, -0.2f), new(-1.58f, y - 0.14f, -0.2f), 0.09f, Palette.Cream);
                    mesh.Bar(new(-1.58f, y - 0.14f, -0.2f), new(-1.36f, y + 0.16f, -0.2f), 0.09f, Palette.Cream);
                }
            }
            foreach (var (right, back) in (ReadOnlySpan<(float, float)>)[(-4.5f, -0.6f),
                (-3.1f, -2.5f), (-1, -3.9f), (1.4f, -4.1f), (3.5f, -2.8f)])
                Put(draft, right, back, 0, Roadworks.Cone);
        });
        AddSoldier(scene, CharacterIds.CHARACTER_ASSAULT_RIFLE, 0.9f, -2.2f, 120, speed: 1);
        (float right, float back, EnemyIds id)[] chasers =
            [(-1.2f, -1.7f, EnemyIds.ENEMY_ZOMBIE_RUNNER), (-2.4f, -0.6f, EnemyIds.ENEMY_ZOMBIE_PLAIN),
                (-3.5f, 0.4f, EnemyIds.ENEMY_ZOMBIE_PUNK),
            (-3, -1.3f, EnemyIds.ENEMY_ZOMBIE_PLAIN), (-4.2f, 1.5f, EnemyIds.ENEMY_ZOMBIE_PLAIN)];
        // Heading 135 is the viewer's right, so the chasers run towards the soldier, who is
        // further right than all of them.
        for (int i = 0; i < chasers.Length; i++)
            AddDead(scene, chasers[i].id, At(chasers[i].right, chasers[i].back), 135, i + 11);
    }

    private static void BuildPresents(Diorama scene)
    {
        AddGround(scene, Color.Hex("66809E"), static draft =>
        {
            var mesh = draft.mesh;
            mesh.Cylinder(0, 0, 0, 5.9f, 0.1f, 5.6f, 6, Color.Hex("94A8BF"), Color.Hex("A6B6C8"));
            var tree = At(-0.6f, 2.2f);
            using (mesh.At(tree.X, 0, tree.Y, 0, 1.5f))
            {
                Greenery.Fir(draft);
                Color[] lights = [Palette.Lamp, Color.Hex("F07A5A"), Color.Hex("7FC4D6")];
                for (int i = 0; i < 24; i++)
                {
                    // Follows the fir's outline in tiers 1.05 high that start at 0.7. The
                    // remainder tells how far up its tier a light is, the whole part which tier,
                    // and each tier is 0.3 narrower at its foot. For i = 10 the height is 2.1, the
                    // tier 1 and skirt 0.35 / 1.6 = 0.22, so the light sits 0.85 * 0.78 = 0.66
                    // from the trunk. Steps of 137 degrees keep successive lights from lining up.
                    float height = 0.85f + i * 0.125f, skirt = (height - 0.7f) % 1.05f / 1.6f;
                    var way = Headings.ToDirection(i * 137) * Math.Max(0.1f, (1.15f - (int)((height - 0.7f) / 1.05f) * 0.3f) * (1 - skirt));
                    mesh.Blob(way + new Vector3(0, height, 0), new Vector3(0.09f), lights[i % 3].Glowing(1), lights[i % 3].Glowing(1));
                }
                for (int i = 0; i < 5; i++)
                {
                    var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
                    // The rays spread along x and -z together, which is the viewer's left and
                    // right. A sideways reach of 0.24 on both axes makes 0.34 in all, equal to the
                    // upward reach, so the star looks regular from the front.
                    mesh.Bar(new(0, 4.5f, 0), new(sin * 0.24f, 4.5f + cos * 0.34f, -sin * 0.24f), 0.16f, Palette.Lamp.Glowing(1), 0.02f);
                }
            }
            (float right, float back, float half, Color paper)[] presents = [(-2.5f, 0.9f, 0.55f, Palette.Brick),
                (-1.2f, 0.3f, 0.4f, Palette.Teal), (-3.2f, -0.2f, 0.36f, Palette.Mustard), (1.2f, 1.1f, 0.5f, Palette.Mauve),
                (0.1f, -0.4f, 0.3f, Palette.Orange), (3.6f, -1.1f, 0.42f, Palette.Brick)];
            foreach (var (right, back, half, paper) in presents)
            {
                var at = At(right, back);
                using (mesh.At(at.X, 0.1f, at.Y, right * 40))
                    Prizes.BuildPresent(mesh, half, paper);
            }
        });
        AddSoldier(scene, CharacterIds.CHARACTER_SANTA, -1.4f, -2.5f, 200);
        (float right, float back)[] revellers = [(2.4f, -2.2f), (3.8f, 0.6f), (2.4f, 2.8f), (-4.3f, 1.6f)];
        for (int i = 0; i < revellers.Length; i++)
            AddDead(scene, i == 3 ? EnemyIds.ENEMY_ZOMBIE_PLAIN : EnemyIds.ENEMY_ZOMBIE_XMAS,
                At(revellers[i].right, revellers[i].back), 250 - i * 8, i + 41);
    }

    private static void BuildLanterns(Diorama scene)
    {
        AddGround(scene, Color.Hex("3C3A63"), static draft =>
        {
            var mesh = draft.mesh;
            mesh.Cylinder(0, 0, 0, 5.6f, 0.04f, 5.6f, 6, Color.Hex("55518A"), Color.Hex("55518A"));
            // Strings of lanterns from a mast in the middle
            var top = new Vector3(0, 5.4f, 0);
            mesh.Bar(Vector3.Zero, top, 0.2f, Palette.Wood);
            for (int line = 0; line < 4; line++)
            {
                var way = Headings.ToDirection(line * 90 + 20);
                var end = way * 5 + new Vector3(0, 2.9f, 0);
                mesh.Bar(way * 5, end + new Vector3(0, 0.15f, 0), 0.12f, Palette.Wood);
                var last = top;
                for (int i = 1; i <= 5; i++)
                {
                    float share = i / 5f;
                    // The sag is zero at both ends and largest halfway. At share 0.4 the straight
                    // line is at 4.4 m and the sag 0.53, so the string hangs at 3.87 m.
                    var next = Vector3.Lerp(top, end, share) - new Vector3(0, 1.1f * share * (1 - share) * 2, 0);
                    mesh.Bar(last, next, 0.05f, Palette.Cream);
                    // The fifth point is the top of the outer post, so it gets string but no
                    // lantern.
                    if (i < 5)
                    {
                        var light = (i % 2 == 0 ? Palette.Lamp : Color.Hex("F07A5A")).Glowing(0.9f);
                        mesh.Blob(next - new Vector3(0, 0.34f, 0), new Vector3(0.3f, 0.34f, 0.3f), light, light, line * 7 + i);
                    }
                    last = next;
                }
            }
        });
        (float right, float back)[] lanterns = [(-3.4f, -1.4f), (-0.6f, -2.6f), (3.1f, -1.8f)];
        foreach (var (right, back) in lanterns)
        {
            var at = At(right, back);
            scene.AddMesh(Prizes.Lantern.Value, new Vector3(at.X, 0.05f, at.Y));
        }
        AddSoldier(scene, CharacterIds.CHARACTER_CHINESE, -1.9f, -2.4f, 150);
        (float right, float back)[] guests = [(1.5f, -2.7f), (3.8f, 0.4f), (2.2f, 2.6f), (-4.2f, 0.9f), (-2.2f, 2.9f)];
        for (int i = 0; i < guests.Length; i++)
            AddDead(scene, i is 1 or 4 ? EnemyIds.ENEMY_ZOMBIE_PLAIN : EnemyIds.ENEMY_ZOMBIE_CHINESE,
                At(guests[i].right, guests[i].back), 250 - i * 20, i + 61);
    }

    /// <summary>
    /// Turns right and back by 45 degrees into x and z, keeping lengths, since 0.7071 is 1 / √2.
    /// One metre right gives (0.71, -0.71), which is heading 135; one metre back gives (0.71,
    /// 0.71), heading 45. The Y of the result is z.
    /// </summary>
    private static Vector2 At(float right, float back) => new Vector2(back + right, back - right) * 0.7071f;

    private static void Put(Draft draft, float right, float back, float heading, Action<Draft> part)
    {
        var at = At(right, back);
        draft.Put(at.X, at.Y, heading, part);
    }

    /// <summary>
    /// The top surface lies at height 0, so scenery is built up from there. Only what build has put
    /// into draft.mesh by the time it returns is shown.
    /// </summary>
    private static void AddGround(Diorama scene, Color top, Action<Draft> build)
    {
        var draft = new Draft(OldTown.Theme.district, 3);
        draft.mesh.Cylinder(0, 0, -0.9f, Radius, -0.12f, Radius, 6, top.Times(0.62f), top.Times(0.7f));
        draft.mesh.Cylinder(0, 0, -0.12f, Radius, 0, Radius, 6, top.Times(0.9f), top);
        build(draft);
        scene.AddMesh(draft.mesh.Build(), Vector3.Zero);
    }

    /// <summary>
    /// Takes x and z, not right and back; pass viewer positions through At first.
    /// </summary>
    private static void AddDead(Diorama scene, EnemyIds id, Vector2 at, float heading, int individual) =>
        scene.AddDead(id, new Vector3(at.X, 0.05f, at.Y), heading, individual, FigureSize);

    /// <param name="speed">Above 0 the soldier runs; otherwise he stands and shoots.</param>
    private static void AddSoldier(Diorama scene, CharacterIds id, float right, float back, float heading, float speed = 0)
    {
        var at = At(right, back);
        var animator = scene.AddSoldier(id, new Vector3(at.X, 0.05f, at.Y), heading, FigureSize);
        animator.SetFloat("Forward", speed);
        // Only a speed of exactly 0 makes him shoot, so a runner never does.
        animator.SetBool("IsShooting", speed == 0);
    }
}
