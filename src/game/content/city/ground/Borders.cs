/*
 * Builds the edge of the city: wall pieces to stand near, and a cheap skyline to see beyond them.
 * Straight, Corner and End are put together from Panel, Half and Post, which add both the visible
 * mesh and the solid shapes, while Skyline adds only mesh through DistantHouse. All share the
 * draft's mesh and its random generator, so an added or removed draw changes everything drawn
 * after it. Methods that set mesh.bone to Canopy must set it back to 0 before they return, or
 * later shapes would inherit it.
 */
namespace Grimsquad.Content.City;

/// <summary>The wall around the city, in panels of 5 m along x.</summary>
internal static class Borders
{
    /// <summary>
    /// Top of the slabs and of the solid shapes; the wire and the post both rise 0.5 above it, to
    /// 3.7.
    /// </summary>
    private const float Height = 3.2f;

    private static readonly Color Concrete = Color.Hex("9A909A"), Haze = Color.Hex("5E5678");

    public static void Straight(Draft draft)
    {
        Panel(draft, -2.5f, 2.5f);
        draft.Solid(5, Height, 0.8f);
    }

    /// <summary>A corner that continues ahead and to the right.</summary>
    public static void Corner(Draft draft)
    {
        Half(draft, 0);
        Half(draft, 90);
        Post(draft);
    }

    /// <summary>An end that continues ahead.</summary>
    public static void End(Draft draft)
    {
        Half(draft, 0);
        Post(draft);
    }

    private static void Post(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-0.45f, 0, -0.45f, 0.45f, 0.6f, 0.45f, Concrete.Times(0.85f), foot: 0.7f);
        // Splits the post at 0.6, so that its foot keeps bone 0, as the foot of a panel does.
        mesh.bone = Vertex.Canopy;
        mesh.Box(-0.45f, 0.6f, -0.45f, 0.45f, Height + 0.5f, 0.45f, Concrete.Times(0.9f), bevel: 0.06f);
        mesh.bone = 0;
        draft.Solid(0.9f, Height, 0.9f);
    }

    private static void Half(Draft draft, float heading)
    {
        // A panel runs along x, so heading 90 leaves it pointing right and heading 0 turns it by
        // -90 to point ahead.
        using (draft.mesh.At(0, 0, 0, heading - 90))
        {
            Panel(draft, 0, 2.5f);
            // The panel runs from 0 to 2.5, so its solid is centred on 1.25.
            draft.Solid(2.5f, Height, 0.8f, 1.25f);
        }
    }

    private static void Panel(Draft draft, float x0, float x1)
    {
        var (mesh, chance) = (draft.mesh, draft.chance);
        static Vector3[] Ring(float x0, float x1, float y, float half) =>
            [new(x0, y, -half), new(x1, y, -half), new(x1, y, half), new(x0, y, half)];
        // The foot narrows to 0.2 at a height of 0.55, while the slabs start at 0.5, so the
        // overlap leaves no gap between them.
        mesh.Loft([Ring(x0, x1, 0, 0.42f), Ring(x0, x1, 0.55f, 0.2f)], [Concrete.Times(0.6f), Concrete.Times(0.85f)], hasBottom: false);
        // Only the foot stays in front of somebody near the wall.
        mesh.bone = Vertex.Canopy;
        // Gives 4 slabs for 5 m and 2 for a half; rounding keeps a small float error from losing
        // one.
        int panels = (int)MathF.Round((x1 - x0) / 1.25f);
        for (int i = 0; i < panels; i++)
        {
            float x = x0 + i * 1.25f;
            mesh.Box(x + 0.02f, 0.5f, -0.14f, x + 1.23f, Height, 0.14f, Concrete.Times(chance.Range(0.88f, 1.06f)), foot: 0.85f);
        }
        // Coils of wire along the top.
        for (int i = 0; i < panels * 2; i++)
        {
            float x = x0 + i * 0.625f;
            Wire(mesh, new(x, Height, -0.1f), new(x + 0.32f, Height + 0.45f, 0));
            Wire(mesh, new(x + 0.32f, Height + 0.45f, 0), new(x + 0.6f, Height, 0.1f));
        }
        // Only Straight passes this test. The paint is laid out around x = 0 and reaches from -2.4
        // to 2.25, which a half from 0 to 2.5 could not hold.
        if (x1 - x0 >= 3)
            PaintSides(mesh, chance);
        mesh.bone = 0;
    }

    /// <summary>Paints a warning on each side of a long wall: a row of stripes, or words.</summary>
    private static void PaintSides(MeshBuilder mesh, Generator chance)
    {
        foreach (int heading in (ReadOnlySpan<int>)[0, 180])
        {
            using (mesh.At(0, 0, 0, heading))
            {
                if (chance.value < 0.5f)
                {
                    // The stripes lie at -0.15, just in front of the slab face at -0.14, so the
                    // two do not flicker.
                    for (int i = 0; i < 6; i++)
                        mesh.Face([new(-2.4f + i * 0.8f, 0.75f, -0.15f), new(-2 + i * 0.8f, 0.75f, -0.15f),
                            new(-1.75f + i * 0.8f, 1.15f, -0.15f),
                            new(-2.15f + i * 0.8f, 1.15f, -0.15f)], Palette.Mustard, Vector3.UnitZ);
                }
                else
                {
                    string[] words = ["KEEP OUT", "ZONE 4", "NO EXIT", "WE WAIT", "STAY BACK"];
                    mesh.Lettering(words[chance.Range(0, words.Length)], 0, 1.5f, -0.16f, 0.6f,
                        chance.value < 0.5f ? Palette.Brick : Palette.Cream, weight: 1.1f);
                }
            }
        }
    }

    private static void Wire(MeshBuilder mesh, Vector3 from, Vector3 to)
    {
        var up = new Vector3(0, 0.05f, 0);
        foreach (int side in BodyBuilder.Sides)
            mesh.Face([from, to, to + up, from + up], Palette.DarkMetal, new Vector3(from.X, from.Y, side * 9));
    }

    /// <summary>
    /// A row of houses behind the last ones of the city. It is 1 m long and high, and is stretched along the city's edge; only its depth is
    /// in metres.
    /// </summary>
    public static void Skyline(Draft draft)
    {
        // In metres: the usual length of an edge, its height, and from the wall to the fronts of the houses.
        const float Length = 200, High = 10, Away = 24;
        var chance = draft.chance;
        // Stopping 8 short of the end keeps the last house from being a sliver: at x = 190 a draw
        // of 14 is cut to 10.
        for (float x = 0; x < Length - 8;)
        {
            float width = MathF.Min(chance.Range(9, 16), Length - x);
            // Turns metres into the unit range around 0: a house from 50 to 60 runs from -0.25 to
            // -0.2, and eaves at 7 become 0.2.
            DistantHouse(draft, x / Length - 0.5f, (x + width) / Length - 0.5f,
                Away + chance.Range(0, 4), chance.Range(4, 9) / High - 0.5f);
            x += width + (chance.value < 0.4f ? chance.Range(2, 5) : 0);
        }
    }

    /// <param name="z">The position of its front.</param>
    private static void DistantHouse(Draft draft, float x0, float x1, float z, float eaves)
    {
        // Deep and Overhang are metres, but Window and Storey are shares of the 10 m height: 1.4 m
        // and 3 m.
        const float Foot = -1, Deep = 9, Overhang = 0.5f, Window = 0.14f, Storey = 0.3f;
        var (mesh, chance, walls) = (draft.mesh, draft.chance, draft.district.walls);
        var wall = Color.Mix(walls[chance.Range(0, walls.Length)], Haze, 0.2f).Times(1.3f);
        Color[] tiles = [Palette.Brick, Palette.Slate, Palette.Wood];
        // The tile is drawn only when roofs is null, so setting roofs also shifts the later random
        // choices.
        var roof = Color.Mix(draft.district.roofs ?? tiles[chance.Range(0, tiles.Length)], Haze, 0.3f);
        mesh.Box(x0, Foot, z, x1, eaves, z + Deep, wall, foot: 0.7f);
        float ridge = eaves + 0.3f, back = z + Deep, middle = z + Deep / 2;
        var inside = new Vector3((x0 + x1) / 2, eaves - 1, middle);
        foreach (float edge in (ReadOnlySpan<float>)[z - Overhang, back])
            mesh.Face([new(x0, eaves, edge), new(x1, eaves, edge), new(x1, ridge, middle), new(x0, ridge, middle)], roof, inside);
        foreach (float side in (ReadOnlySpan<float>)[x0, x1])
            mesh.Face([new(side, eaves, z), new(side, eaves, back), new(side, ridge, middle)], wall, inside);
        float apart = (x1 - x0) / 4;
        using var front = mesh.At(0, 0, z);
        // With eaves at 0.2 this gives rows at -0.04, -0.34 and -0.64.
        for (float y = eaves - 0.24f; y > -0.7f; y -= Storey)
        {
            for (int i = 0; i < 4; i++)
            {
                // The draw comes before the test of the lights, so lateChance advances equally
                // whether they are on or off.
                bool isLit = draft.lateChance.value < 0.2f && Lights.areOn;
                float x = x0 + (i + 0.3f) * apart;
                mesh.Pane(x, y, x + apart * 0.4f, y + Window, 0.06f, isLit ? Palette.Lamp.Glowing(0.4f) : wall.Times(0.6f));
            }
        }
    }
}
