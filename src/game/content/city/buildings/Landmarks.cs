/*
 * Models props that stand between houses, from a fountain to stacked containers. A public method
 * takes a Draft, adds shapes to its mesh around the middle of the tile, and usually marks the
 * space it blocks with Solid and adds light with Shine. mesh.At moves the origin until its using
 * block ends, and such blocks nest. mesh.bone keeps its value for the shapes that follow, so it
 * has to go back to 0 after a canopy. Random choices come from draft.chance one after another, so
 * an added draw shifts the later ones.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>Things that fill a single tile between houses.</summary>
internal static class Landmarks
{
    /// <summary>
    /// The basin is a full cylinder: the water is a disc 0.02 m thick on its top, which leaves a
    /// rim of 0.3 m. Cylinder takes x and z, then height and radius of the foot, then height and
    /// radius of the top.
    /// </summary>
    public static void Fountain(Draft draft)
    {
        var (mesh, stone) = (draft.mesh, draft.district.kerb);
        mesh.Cylinder(0, 0, 0, 2, 0.5f, 1.95f, 10, stone.Times(0.75f), stone);
        mesh.Cylinder(0, 0, 0.5f, 1.65f, 0.52f, 1.65f, 10, Palette.Water);
        mesh.Cylinder(0, 0, 0.4f, 0.35f, 1.4f, 0.22f, 8, stone);
        // The bowl overhangs its pillar, 0.3 m against 0.22 m, so its bottom can be seen and has
        // to be drawn.
        mesh.Cylinder(0, 0, 1.4f, 0.3f, 1.65f, 0.95f, 10, stone, stone.Times(0.9f), hasBottom: true);
        mesh.Cylinder(0, 0, 1.65f, 0.8f, 1.67f, 0.8f, 10, Palette.LightGlass);
        mesh.Cylinder(0, 0, 1.67f, 0.16f, 2.3f, 0.05f, 6, stone);
        draft.Solid(3.6f, 1.2f, 3.6f);
    }

    /// <summary>A statue on a pedestal.</summary>
    public static void Statue(Draft draft)
    {
        var (mesh, bronze) = (draft.mesh, Palette.Teal.Times(0.95f));
        mesh.Box(-1.1f, 0, -1.1f, 1.1f, 0.35f, 1.1f, draft.district.kerb, bevel: 0.06f, foot: 0.75f);
        mesh.Box(-0.7f, 0.35f, -0.7f, 0.7f, 1.8f, 0.7f, draft.district.kerb.Times(0.92f), bevel: 0.08f, foot: 0.85f);
        // Lifts the origin to the top of the pedestal. Heights inside count from there, so the
        // raised arm that ends at 2 is 3.8 m above the ground.
        using (mesh.At(0, 1.8f, 0))
        {
            mesh.Body(bronze, 0, new(0, 0.3f, 0.22f), new(0.9f, 0.24f, 0.2f));
            mesh.Body(bronze.Times(1.1f), 0.06f, new(0.85f, 0.25f, 0.18f), new(1.5f, 0.34f, 0.2f), new(1.6f, 0.2f, 0.15f));
            mesh.Body(bronze.Times(1.15f), 0.05f, new(1.6f, 0.14f, 0.15f), new(1.95f, 0.15f, 0.16f));
            mesh.Bar(new(0.3f, 1.45f, 0), new(0.75f, 2, -0.3f), 0.15f, bronze);
            mesh.Bar(new(-0.33f, 1.45f, 0), new(-0.4f, 0.85f, -0.1f), 0.15f, bronze);
        }
        draft.Solid(2.2f, 2, 2.2f);
    }

    /// <summary>A round bench around an old tree.</summary>
    public static void TreeCircle(Draft draft)
    {
        draft.mesh.Cylinder(0, 0, 0, 1.5f, 0.4f, 1.45f, 10, draft.district.kerb.Times(0.75f), draft.district.kerb);
        draft.mesh.Cylinder(0, 0, 0.4f, 1.5f, 0.48f, 1.5f, 10, Palette.Wood);
        draft.mesh.Cylinder(0, 0, 0.48f, 1, 0.5f, 1, 10, Palette.Wood.Times(0.5f));
        // The tree starts at 0.3 m, below the soil at 0.5 m, so the foot of its trunk is hidden.
        // Its scale applies inside this block and leaves the bench as it is.
        using (draft.mesh.At(0, 0.3f, 0, scale: 1.25f))
            Greenery.Tree(draft);
        // Covers the bench and not the height of the tree.
        draft.Solid(2.6f, 0.6f, 2.6f);
    }

    /// <summary>A stall of wood and cloth with unsold goods.</summary>
    public static void MarketStall(Draft draft)
    {
        var (mesh, chance) = (draft.mesh, draft.chance);
        var cloth = draft.district.accents[chance.Range(0, draft.district.accents.Length)];
        // The posts follow the slope of the cloth, which rises from 2.1 m in front to 2.75 m at
        // the back. At z = -1 it is about 2.21 m high and at z = 1 about 2.71 m, so posts of 2.2
        // and 2.7 m end just below it.
        foreach (int x in BodyBuilder.Sides)
        {
            foreach (int z in BodyBuilder.Sides)
                mesh.Bar(new(x * 1.6f, 0, z * 1), new(x * 1.6f, z < 0 ? 2.2f : 2.7f, z * 1), 0.1f, Palette.Wood);
        }
        mesh.Box(-1.6f, 0, -0.85f, 1.6f, 0.85f, 0.3f, Palette.Wood.Times(0.9f), foot: 0.7f);
        for (int i = 0; i < 4; i++)
        {
            float x = -1.5f + i * 0.78f;
            mesh.Box(x, 0.85f, -0.8f, x + 0.68f, 1, 0.2f, Palette.Wood.Times(1.15f));
            // Needs one colour for each turn of the loop, as goods[i] would throw on a fifth tray.
            Color[] goods = [Palette.GoldLeaf, Palette.Brick, Palette.LightLeaf, Color.Hex("D98A4E")];
            mesh.Blob(new(x + 0.34f, 1, -0.3f), new(0.3f, 0.16f, 0.42f), goods[i].Times(0.8f), goods[i], i, 0.15f);
        }
        // The cloth and its lining belong to the canopy bone. It is reset before the crate is put
        // down, which must not become part of the canopy.
        mesh.bone = Vertex.Canopy;
        for (int i = 0; i < 8; i++)
        {
            float x0 = -1.9f + i * 0.475f;
            var stripe = i % 2 == 0 ? cloth : Palette.Cream;
            // Eight stripes of 0.475 m fill the 3.8 m from -1.9 to 1.9. The vector at the end is a
            // point on the hidden side of the face: the ground for the cloth, a point behind the
            // hanging edge for the next face.
            mesh.Face([new(x0, 2.1f, -1.45f), new(x0 + 0.475f, 2.1f, -1.45f), new(x0 + 0.475f, 2.75f, 1.15f), new(x0, 2.75f, 1.15f)],
                stripe, new Vector3(0, 0, 0));
            mesh.Face([new(x0, 1.9f, -1.45f), new(x0 + 0.475f, 1.9f, -1.45f), new(x0 + 0.475f, 2.1f, -1.45f), new(x0, 2.1f, -1.45f)],
                stripe.Times(0.85f), new Vector3(0, 2, 0));
        }
        // The lining is a single face 0.01 m below the stripes, so that the two don't share a
        // plane. Its point lies above it, at 9 m, because it is seen from below.
        mesh.Face([new(-1.9f, 2.09f, -1.45f), new(1.9f, 2.09f, -1.45f), new(1.9f, 2.74f, 1.15f), new(-1.9f, 2.74f, 1.15f)],
            cloth.Times(0.45f), new Vector3(0, 9, 0));
        mesh.bone = 0;
        draft.Put(1, 1.3f, 20, Loads.Crate);
        draft.Solid(3.4f, 1.2f, 2);
        draft.Shine(new(0, 2, -1.8f), Palette.Lamp, 1, 5.5f);
    }

    /// <summary>A hut that sold coffee, with a sign on each side.</summary>
    public static void CoffeeHut(Draft draft)
    {
        var (mesh, trim) = (draft.mesh, draft.district.trim);
        var paint = draft.district.accents[draft.chance.Range(0, draft.district.accents.Length)];
        mesh.Box(-1.5f, 0, -1.2f, 1.5f, 2.5f, 1.2f, paint, foot: 0.65f);
        mesh.Box(-1.8f, 2.5f, -1.5f, 1.8f, 2.72f, 1.5f, trim, bevel: 0.06f, hasBottom: true);
        for (int heading = 0; heading < 360; heading += 90)
        {
            // Half the width of this wall, and its distance from the middle. The hut is 3 by 2.4
            // m, so the two swap on every other side.
            var (half, depth) = heading % 180 == 0 ? (1.5f, 1.2f) : (1.2f, 1.5f);
            // The left matrix applies first: the origin moves out to the wall and then turns
            // around the middle of the hut. The other way round, the fronts would turn on one
            // spot.
            using (mesh.At(Matrix4x4.CreateTranslation(0, 0, -depth) * Matrix4x4.CreateFromQuaternion(Headings.ToRotation(heading))))
            {
                // The lights are looked up while the hut is modelled, and the choice becomes part
                // of the mesh.
                mesh.Pane(0.2f - half, 1, half - 0.2f, 2.1f, 0.02f, Lights.areOn ? Palette.Lamp.Glowing(0.85f) : Palette.Glass);
                mesh.Slab(0.1f - half, 0.88f, half - 0.1f, 1, 0.35f, trim, hasUnderside: true);
                mesh.Slab(0.1f - half, 2.15f, half - 0.1f, 2.5f, 0.06f, paint.Times(0.7f));
                // Negative z points out of the wall. The board behind the letters sticks out 0.06
                // m, so 0.08 puts them just in front of it.
                mesh.Lettering("COFFEE", 0, 2.22f, -0.08f, 0.22f, Palette.Cream.Lit());
            }
        }
        mesh.Cylinder(0, 0, 2.72f, 0.45f, 3.4f, 0.55f, 9, Palette.Cream);
        mesh.Cylinder(0, 0, 3.4f, 0.6f, 3.5f, 0.6f, 9, paint, hasBottom: true);
        draft.Solid(3, 2.6f, 2.4f);
        draft.Shine(new(0, 1.8f, -2), Palette.Lamp, 1.2f, 6);
        draft.Shine(new(-2.2f, 1.8f, 0), Palette.Lamp, 1, 5);
    }

    /// <summary>A sculpture of stacked steel blocks.</summary>
    public static void Sculpture(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-1.4f, 0, -1.4f, 1.4f, 0.5f, 1.4f, Palette.Slate.Times(0.8f), bevel: 0.08f, foot: 0.7f);
        // Blocks of 0.85 m stand on each other, turned by 10, 38 and 66 degrees and 2, 1.56 and
        // 1.12 m wide. The remainder lets colours repeat where a district has fewer than three
        // accents.
        for (int i = 0; i < 3; i++)
        {
            using (mesh.At(0, 0.5f + i * 0.85f, 0, i * 28 + 10))
                mesh.Box(-1 + i * 0.22f, 0, -0.75f + i * 0.15f, 1 - i * 0.22f, 0.85f, 0.75f - i * 0.15f,
                    draft.district.accents[i % draft.district.accents.Length], bevel: 0.12f, hasBottom: true);
        }
        draft.Solid(2.8f, 2.5f, 2.8f);
        draft.Shine(new(-1.8f, 0.6f, -1.8f), Palette.Cream, 1, 5);
    }

    /// <summary>A globe of metal plates on a pedestal, which slowly turns.</summary>
    public static void Globe(Draft draft)
    {
        const float Height = 2.5f, Radius = 1.15f;
        var mesh = draft.mesh;
        mesh.Box(-1.2f, 0, -1.2f, 1.2f, 0.45f, 1.2f, draft.district.kerb, bevel: 0.07f, foot: 0.75f);
        // Ends at 1.35 m, the lowest point of the ball. The axle reaches 0.12 m further down and
        // so sits in the pillar.
        mesh.Cylinder(0, 0, 0.45f, 0.35f, Height - Radius, 0.12f, 8, Palette.DarkMetal);
        // The ball is a moving part with its own origin at its centre, so it can turn while
        // pedestal and pillar stay in the fixed mesh.
        draft.Move(new(0, Height, 0),
            static axle => axle.Cylinder(0, 0, -Radius - 0.12f, 0.05f, Radius + 0.12f, 0.05f, 6, Palette.DarkMetal),
            static ball =>
            {
                ball.Add<SphereMaker>(static plates =>
                {
                    plates.isAtObject = true;
                    plates.numberOfPoints = 45;
                    plates.scale = Radius;
                    plates.color = Palette.Slate;
                    plates.hex = Plate;
                });
                // Given a greatest offset of 170 degrees around the upright axis and a period of
                // 40, this is a swing to and fro rather than a steady spin.
                ball.Add<SineRotation>(static turn => (turn.MaxRotationOffset, turn.SinePeroid) = (new Vector3(0, 170, 0), 40));
            });
        draft.Solid(2.4f, 2.5f, 2.4f);
        draft.Shine(new(-1.6f, 1, -1.6f), Palette.Spark, 1.2f, 6);
    }

    /// <summary>
    /// Built when a plate first asks for it, then shared by the plates of every globe.
    /// </summary>
    private static readonly Lazy<Mesh> PlateMesh = new(static () => MeshBuilder.Make(static shape =>
        shape.Box(-0.17f, -0.17f, -0.03f, 0.17f, 0.17f, 0.03f, Palette.LightGlass, bevel: 0.02f, hasBottom: true)));

    private static readonly Template Plate = new("Plate",
        static plate => plate.Add<MeshRenderer>(static renderer => (renderer.mesh, renderer.castsShadow) = (PlateMesh.Value, false)));

    /// <summary>Stairs to the underground, behind a grille.</summary>
    public static void Underground(Draft draft)
    {
        var (mesh, iron) = (draft.mesh, draft.district.iron);
        mesh.Ground(-1.1f, -1.9f, 1.1f, 1.7f, 0.06f, Palette.Ink);
        // The stairs are flat stripes 0.01 m above the dark ground. Their shade falls from 0.8 to
        // 0.24 in five steps, which makes them seem to lead down.
        for (int i = 0; i < 5; i++)
            mesh.Ground(-1, -1.9f + i * 0.42f, 1, -1.6f + i * 0.42f, 0.07f, draft.district.kerb.Times(0.8f - i * 0.14f));
        foreach (int side in BodyBuilder.Sides)
            mesh.Box(side * 1.05f, 0, -1.9f, side * 1.3f, 1.05f, 1.9f, draft.district.kerb, bevel: 0.05f, foot: 0.7f);
        mesh.Box(-1.3f, 0, 1.7f, 1.3f, 1.05f, 1.95f, draft.district.kerb, bevel: 0.05f, foot: 0.7f);
        for (int i = 0; i < 7; i++)
            mesh.Bar(new(-0.95f + i * 0.32f, 0, -1.85f), new(-0.95f + i * 0.32f, 1.4f, -1.85f), 0.05f, Palette.DarkMetal);
        mesh.Bar(new(-1.15f, 1, -1.85f), new(-1.15f, 2.7f, -1.85f), 0.12f, iron);
        mesh.Bar(new(1.15f, 1, -1.85f), new(1.15f, 2.7f, -1.85f), 0.12f, iron);
        mesh.Box(-1.45f, 2.4f, -1.98f, 1.45f, 2.95f, -1.72f, draft.district.accents[0], hasBottom: true);
        // Turns around the middle of the sign, which is 0.13 m thick to either side. At 0.14 the
        // letters stand 0.01 m in front of both faces.
        foreach (int heading in (ReadOnlySpan<int>)[0, 180])
        {
            using (mesh.At(0, 0, -1.85f, heading))
                mesh.Lettering("METRO", 0, 2.5f, -0.14f, 0.34f, Palette.Cream.Lit(), weight: 1.1f);
        }
        // One box over walls and stairs together, since there is no real way down to walk into.
        draft.Solid(2.6f, 1.2f, 3.9f);
        draft.Shine(new(0, 2.2f, -2.6f), Palette.Cream, 1.3f, 6);
    }

    /// <summary>The colours of containers.</summary>
    private static readonly Color[] Freight =
        [Color.Hex("D8623C"), Color.Hex("2E86A6"), Color.Hex("E3AC3C"), Color.Hex("3E9C80"), Color.Hex("B8444C")];

    /// <summary>One container.</summary>
    public static void Container(Draft draft)
    {
        // The 100 numbers fall evenly on the five colours, 20 each.
        int paint = draft.chance.Range(0, 100) % Freight.Length; // differs between the first seeds
        Container(draft, 0, 0, 0, 0, Freight[paint]);
        draft.Solid(2.4f, 2.4f, 4.6f);
    }

    /// <summary>One container on top of another.</summary>
    public static void TwoContainers(Draft draft)
    {
        // With a draw of 0 this gives colours 2 and 4, while Container would take colour 0 for the
        // same draw.
        int paint = draft.chance.Range(0, 100) + 2; // not that of a single one beside them
        Container(draft, 0, 0, 0, 0, Freight[paint % Freight.Length]);
        // The upper container belongs to the canopy bone, and Solid below covers the height of the
        // lower one.
        draft.mesh.bone = Vertex.Canopy;
        Container(draft, 0.15f, 2.4f, -0.1f, 4, Freight[(paint + 2) % Freight.Length]);
        draft.mesh.bone = 0;
        draft.Solid(2.4f, 2.4f, 4.6f);
    }

    /// <summary>
    /// Four containers, one of them on top. They open up like a house while they hide the player, down to their floors.
    /// </summary>
    public static void ContainerStack(Draft draft)
    {
        // The four containers take consecutive colours from a random start. They differ as long as
        // Freight has at least four entries.
        int next = draft.chance.Range(0, Freight.Length);
        for (int i = 0; i < 3; i++)
        {
            float x = -2.7f + i * 2.7f;
            float z = i == 1 ? -0.5f : 0.3f;
            // Kept because the container and its floor in the foundation have to share the angle.
            // Otherwise the floor would lie askew once the container opens up.
            float heading = draft.chance.Range(-2f, 2f);
            var paint = Freight[next++ % Freight.Length];
            Container(draft, x, 0, z, heading, paint, 6.8f);
            using (draft.foundation.At(x, 0, z, heading))
                Floor(draft.foundation, paint, 6.8f);
        }
        // Rests at 2.4 m, the height of a container, across the left and the middle one. It gets
        // no floor in the foundation, as it doesn't stand on the ground.
        Container(draft, -1.4f, 2.4f, 0, draft.chance.Range(-4f, 4f), Freight[next % Freight.Length], 6.8f);
        draft.Solid(8, 4.8f, 7.4f);
    }

    /// <summary>The part of a container that stays visible: its planks, and the foot of its walls.</summary>
    private static void Floor(MeshBuilder mesh, Color paint, float length)
    {
        // Both values follow the box that Container draws: Half is half its width of 2.4 m. The
        // caller has to place the origin where that container stands and pass the same length.
        const float Wall = 0.12f, Half = 1.2f;
        float end = length / 2;
        for (int i = 0; i < 8; i++)
            mesh.Ground(Wall - Half, i * length / 8 - end, Half - Wall, (i + 1) * length / 8 - end, 0.08f,
                Palette.Wood.Times(i % 2 == 0 ? 0.75f : 0.85f));
        foreach (int side in BodyBuilder.Sides)
        {
            // The middle of each wall, half its thickness inside the outer edge. The long walls
            // run the full length and the end walls fit between them, so the corners don't
            // overlap.
            float x = side * (Half - Wall / 2), z = side * (end - Wall / 2);
            Cover.AddWall(mesh, x - Wall / 2, -end, x + Wall / 2, end, paint);
            Cover.AddWall(mesh, Wall - Half, z - Wall / 2, Half - Wall, z + Wall / 2, paint);
        }
    }

    /// <summary>
    /// The origin is the middle of the container's underside. Solid is left to the callers, because
    /// a stack is blocked by a single box. One number is drawn from chance for each long side, so
    /// these draws fall between those of the caller.
    /// </summary>
    private static void Container(Draft draft, float x, float y, float z, float heading, Color paint, float length = 4.6f)
    {
        var mesh = draft.mesh;
        using (mesh.At(x, y, z, heading))
        {
            float half = length / 2;
            mesh.Box(-1.2f, 0, -half, 1.2f, 2.4f, half, paint, foot: 0.8f);
            foreach (int side in BodyBuilder.Sides)
            {
                // Turns first, then moves 1.2 m out along the turned axis, so the same lines dress
                // both long sides.
                using (mesh.At(0, 0, 0, side * 90))
                {
                    using (mesh.At(0, 0, -1.2f))
                    {
                        // Ribs of 0.18 m with gaps of 0.27 m. A length of 4.6 gives ten, from
                        // -2.05 to 2, and the last one ends at 2.18, short of the corner at 2.3.
                        for (float at = 0.25f - half; at < half - 0.2f; at += 0.45f)
                            mesh.Pane(at, 0.18f, at + 0.18f, 2.22f, 0.012f, paint.Times(0.78f));
                        mesh.Lettering($"{draft.chance.Range(10, 99)}", 0.3f, 1.4f, -0.02f, 0.5f, Palette.Cream);
                    }
                }
                // The turn at the far end makes negative z point outwards there too, so both ends
                // get the same doors.
                using (mesh.At(0, 0, side * half, side < 0 ? 0 : 180))
                {
                    mesh.Slab(-0.03f, 0.1f, 0.03f, 2.3f, 0.03f, paint.Times(0.5f));
                    foreach (float bar in (ReadOnlySpan<float>)[-0.8f, -0.35f, 0.35f, 0.8f])
                        mesh.Slab(bar - 0.03f, 0.1f, bar + 0.03f, 2.3f, 0.07f, Palette.Metal);
                }
            }
            // Five strips divide the roof into six parts. They lie 0.012 m above it to keep clear
            // of its plane.
            for (int i = 1; i < 6; i++)
                mesh.Ground(-1.1f, i * length / 6 - half, 1.1f, i * length / 6 - half + 0.1f, 2.412f, paint.Times(0.8f));
        }
    }

    /// <summary>An anchor on a plinth.</summary>
    public static void Anchor(Draft draft)
    {
        var (mesh, iron) = (draft.mesh, Palette.DarkMetal);
        mesh.Box(-1.3f, 0, -0.8f, 1.3f, 0.6f, 0.8f, draft.district.kerb, bevel: 0.08f, foot: 0.7f);
        mesh.Bar(new(0, 0.6f, 0), new(0, 3, 0), 0.24f, iron);
        mesh.Bar(new(-0.7f, 2.5f, 0), new(0.7f, 2.5f, 0), 0.16f, iron);
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Bar(new(0, 0.75f, 0), new(side * 0.75f, 1, 0), 0.22f, iron);
            // Starts inside the end of the arm, at 0.7 instead of 0.75, which hides the joint, and
            // thins from 0.2 to 0.05 m towards the tip.
            mesh.Bar(new(side * 0.7f, 0.95f, 0), new(side * 1.15f, 1.55f, 0), 0.2f, iron, 0.05f);
        }
        draft.Solid(2.6f, 2, 1.6f);
    }

    /// <summary>A small crane on a pillar, with a lamp above its hook.</summary>
    public static void Jib(Draft draft)
    {
        var (mesh, paint) = (draft.mesh, Palette.Mustard);
        mesh.Cylinder(0, 0, 0, 1.1f, 0.5f, 1, 8, draft.district.kerb.Times(0.8f));
        mesh.Cylinder(0, 0, 0.5f, 0.35f, 4.6f, 0.3f, 8, paint);
        mesh.Box(-0.6f, 4.6f, -1.2f, 0.6f, 5.8f, 0.6f, paint, bevel: 0.1f, hasBottom: true);
        mesh.Box(-0.5f, 4.9f, 0.55f, 0.5f, 5.6f, 0.64f, Palette.Glass, hasBottom: true);
        // The tip at z = 4 carries the rope, the hook block, the lamp and its light, which repeat
        // that 4 and have to move along with it. A tile reaches 2.5 m from its middle, so they
        // hang over the neighbouring ground.
        mesh.Bar(new(0, 5.5f, 0.4f), new(0, 7.4f, 4), 0.28f, paint, 0.16f);
        mesh.Bar(new(0, 7.3f, 4), new(0, 3.6f, 4), 0.05f, Palette.Ink);
        mesh.Box(-0.16f, 3.2f, 3.84f, 0.16f, 3.6f, 4.16f, Palette.Brick, hasBottom: true);
        mesh.Box(-0.2f, 6.9f, 3.8f, 0.2f, 7.2f, 4.2f, Palette.Lamp.Lit(1), hasBottom: true);
        draft.Shine(new(0, 6.8f, 4), Palette.Lamp, 1.6f, 9);
        // Blocks the space around the pillar. The hook hangs 3.2 m up and stays out of it.
        draft.Solid(2, 3, 2);
    }

    /// <summary>A fuel tank with pipes.</summary>
    public static void FuelTank(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Cylinder(0, 0, 0, 1.9f, 2.6f, 1.9f, 12, Palette.Cream.Times(0.8f), Palette.Cream.Times(0.95f));
        mesh.Cylinder(0, 0, 2.6f, 1.9f, 2.9f, 0.4f, 12, Palette.Metal);
        // The band is 0.02 m wider than the tank, or it would vanish in the wall.
        mesh.Cylinder(0, 0, 1.1f, 1.92f, 1.45f, 1.92f, 12, Palette.Brick);
        mesh.Bar(new(-1.9f, 0.4f, 0.8f), new(-2.3f, 0.4f, -1.5f), 0.2f, Palette.Metal);
        // Two rails of a ladder. Both stand about 1.93 m from the middle, just outside the tank's
        // radius of 1.9.
        mesh.Bar(new(1.75f, 0, -0.8f), new(1.75f, 2.7f, -0.8f), 0.06f, Palette.DarkMetal);
        mesh.Bar(new(1.55f, 0, -1.15f), new(1.55f, 2.7f, -1.15f), 0.06f, Palette.DarkMetal);
        draft.Solid(3.7f, 2.7f, 3.7f);
    }

    public static void Shed(Draft draft)
    {
        var mesh = draft.mesh;
        var paint = draft.district.accents[draft.chance.Range(0, draft.district.accents.Length)];
        mesh.Box(-1.5f, 0, -1.3f, 1.5f, 1.9f, 1.3f, paint, foot: 0.7f);
        // The two slopes meet at 2.6 m above z = 0 and reach 0.2 m past the walls. Above the
        // walls, at z = 1.3, they are about 1.91 m high and just clear the top at 1.9.
        mesh.Face([new(-1.75f, 1.8f, -1.5f), new(1.75f, 1.8f, -1.5f), new(1.75f, 2.6f, 0), new(-1.75f, 2.6f, 0)],
            Palette.Roof, Vector3.Zero);
        mesh.Face([new(-1.75f, 1.8f, 1.5f), new(1.75f, 1.8f, 1.5f), new(1.75f, 2.6f, 0), new(-1.75f, 2.6f, 0)], Palette.Roof, Vector3.Zero);
        // The gables end at 2.55 m, a little under the ridge, so that they don't poke through the
        // roof.
        foreach (int side in BodyBuilder.Sides)
            mesh.Face([new(side * 1.5f, 1.9f, -1.3f), new(side * 1.5f, 1.9f, 1.3f), new(side * 1.5f, 2.55f, 0)], paint, Vector3.Zero);
        // Door and window go on the two long sides. Both are 1.3 m from the middle, so one
        // distance serves for either heading.
        for (int heading = 0; heading < 360; heading += 180)
        {
            using (mesh.At(Matrix4x4.CreateTranslation(0, 0, -1.3f) * Matrix4x4.CreateFromQuaternion(Headings.ToRotation(heading))))
            {
                mesh.Slab(-0.45f, 0, 0.45f, 1.75f, 0.05f, Palette.Cream.Times(0.85f));
                mesh.Pane(0.75f, 0.9f, 1.25f, 1.4f, 0.03f, Palette.Glass);
            }
        }
        draft.Put(1.9f, -0.6f, 90, Loads.WheeledBin);
        draft.Solid(3, 2.2f, 2.6f);
    }

    /// <summary>A slide and a climbing frame on sand.</summary>
    public static void Playground(Draft draft)
    {
        // The frame uses the first two accents, so a district needs at least two.
        var (mesh, accents) = (draft.mesh, draft.district.accents);
        mesh.Box(-2.1f, 0, -2.1f, 2.1f, 0.08f, 2.1f, Palette.Wood);
        // The sand is 0.15 m smaller than the boards on each side, which leaves a wooden edge
        // around it.
        mesh.Ground(-1.95f, -1.95f, 1.95f, 1.95f, 0.09f, Color.Hex("D6BF93"));
        foreach (int x in BodyBuilder.Sides)
        {
            foreach (int z in BodyBuilder.Sides)
                mesh.Bar(new(0.9f + x * 0.6f, 0, z * 0.6f), new(0.9f + x * 0.6f, 2.3f, z * 0.6f), 0.12f, accents[0]);
        }
        mesh.Box(0.25f, 1.2f, -0.65f, 1.55f, 1.3f, 0.65f, Palette.Wood, hasBottom: true);
        mesh.Cylinder(0.9f, 0, 2.3f, 1.1f, 3, 0.05f, 4, accents[1], hasBottom: true);
        // Runs from the top of the platform at 1.3 m down to 0.2 m. The point below the ground
        // makes its upper side the visible one.
        mesh.Face([new(0.3f, 1.3f, -0.4f), new(0.3f, 1.3f, 0.4f), new(-1.6f, 0.2f, 0.4f), new(-1.6f, 0.2f, -0.4f)],
            Palette.Mustard, new Vector3(0, -3, 0));
        foreach (int side in BodyBuilder.Sides)
            mesh.Bar(new(0.3f, 1.42f, side * 0.42f), new(-1.6f, 0.32f, side * 0.42f), 0.1f, Palette.Mustard.Times(0.85f));
        // Covers the slide and the frame, but is only 1.5 m deep, so the sand on both sides of
        // them stays free.
        draft.Solid(3.4f, 1.4f, 1.5f, -0.05f);
    }

    /// <summary>Two firs and another tree on grass.</summary>
    public static void Firs(Draft draft)
    {
        Lawn(draft);
        draft.Put(-0.9f, -0.7f, 0, Greenery.Fir);
        draft.Put(1, 0.1f, 40, Greenery.Fir);
        draft.Put(-0.4f, 1.2f, 0, Greenery.Tree);
    }

    /// <summary>A table with two benches on grass.</summary>
    public static void Picnic(Draft draft)
    {
        Lawn(draft);
        var mesh = draft.mesh;
        mesh.Box(-0.9f, 0.7f, -0.4f, 0.9f, 0.78f, 0.4f, Palette.Wood, hasBottom: true);
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Box(-0.9f, 0.4f, side * 0.95f, 0.9f, 0.47f, side * 0.65f, Palette.Wood.Times(1.1f), hasBottom: true);
            // The legs lean inwards and end at 0.72 m, inside the table top that starts at 0.7 m,
            // so no gap shows.
            mesh.Bar(new(side * 0.6f, 0, -0.8f), new(side * 0.6f, 0.72f, -0.1f), 0.09f, Palette.Wood.Times(0.8f));
            mesh.Bar(new(side * 0.6f, 0, 0.8f), new(side * 0.6f, 0.72f, 0.1f), 0.09f, Palette.Wood.Times(0.8f));
        }
        draft.Solid(1.9f, 0.8f, 1.8f);
        draft.Put(1.6f, 1.5f, 0, Greenery.Tree);
    }

    /// <summary>
    /// Lays four patches of 2.2 m in slightly different greens, then seven tufts. It takes 32 draws
    /// from chance, so changing the number of patches or tufts also changes what the draft draws
    /// later.
    /// </summary>
    private static void Lawn(Draft draft)
    {
        var chance = draft.chance;
        for (int i = 0; i < 2; i++)
        {
            for (int j = 0; j < 2; j++)
                draft.mesh.Ground(-2.2f + i * 2.2f, -2.2f + j * 2.2f, i * 2.2f, j * 2.2f, 0.045f,
                    Color.Mix(Color.Hex("6E9A6A"), Color.Hex("5B8A68"), chance.value));
        }
        for (int i = 0; i < 7; i++)
        {
            float size = chance.Range(0.06f, 0.12f);
            // A cone with three sides whose foot is 0.005 m below the grass. The tip is at three
            // times its radius, 0.18 to 0.36 m high.
            draft.mesh.Cylinder(chance.Range(-2f, 2f), chance.Range(-2f, 2f), 0.04f, size, size * 3, 0.01f, 3,
                chance.value < 0.2f ? Palette.Cream : Color.Hex("86B274"));
        }
    }
}
