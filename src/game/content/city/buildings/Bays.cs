/*
 * Draws one section of a ground floor between x0 and x1, with the wall at z = 0 and the street
 * towards negative z. The methods are interchangeable, since they take the same arguments, and
 * some build on others: Shop and Stall add to a window, Portal adds to Lobby. Surfaces are stacked
 * by small steps of depth, so a part drawn over another needs the larger depth. The bone of the
 * wall is shared state: a method that sets it for parts in front of the wall puts it back to 0
 * before it draws on.
 */
namespace Grimsquad.Content.City;

/// <summary>The parts of ground floors that face the street.</summary>
internal static class Bays
{
    /// <summary>
    /// Top of shop windows, doors and shutters, so that neighbouring bays line up.
    /// </summary>
    private const float Lintel = 2.65f;

    /// <summary>A shop window under a striped awning.</summary>
    public static void Shop(Front front, float x0, float x1)
    {
        // The awning reaches 0.2 m past the window on both sides.
        Display(front, x0, x1);
        Awning(front, x0 - 0.2f, x1 + 0.2f);
    }

    /// <summary>A shop window with the last of its goods.</summary>
    public static void Display(Front front, float x0, float x1)
    {
        Pane(front, x0, x1);
        // Kept out of Pane, because Stall uses the same window but has its crates in this spot.
        front.Beside((x0 + x1) / 2);
    }

    /// <summary>
    /// The layers from back to front are the frame at 0.09, glass at 0.1, goods at 0.11 and the
    /// middle bar at 0.12.
    /// </summary>
    private static void Pane(Front front, float x0, float x1)
    {
        var wall = front.wall;
        wall.Pane(x0, 0.6f, x1, Lintel, 0.09f, Palette.DarkMetal);
        wall.Slab(x0 - 0.08f, 0.5f, x1 + 0.08f, 0.64f, 0.2f, front.trim);
        // The result tells whether there is light behind the glass. It decides on the goods and
        // the lamp below.
        bool isLit = front.Glass(x0 + 0.1f, 0.7f, x1 - 0.1f, Lintel - 0.1f, 0.1f, 0.7f);
        // Spreads three goods over the width: a bay of 3.5 m has a step of 1 m, and they start
        // 0.3, 1.3 and 2.3 m from its left end.
        float step = (x1 - x0 - 0.5f) / 3;
        for (int i = 0; i < 3; i++)
        {
            // The height is drawn even if the window is dark, so that this loop takes the same
            // number of values from lateChance either way.
            float x = x0 + 0.3f + i * step, high = front.draft.lateChance.Range(0.25f, 0.8f);
            if (isLit)
                wall.Pane(x, 0.7f, x + 0.32f, 0.7f + high, 0.11f, Color.Mix(Palette.Brick, Palette.Plum, 0.4f).Glowing(0.3f));
        }
        wall.Pane((x0 + x1) / 2 - 0.04f, 0.64f, (x0 + x1) / 2 + 0.04f, Lintel - 0.05f, 0.12f, Palette.DarkMetal);
        if (isLit)
            front.draft.Shine(new Vector3((x0 + x1) / 2, 1.3f, -1.5f), Palette.Lamp, 0.95f, 5.2f);
    }

    /// <summary>A shop with crates of fruit in front of its window.</summary>
    public static void Stall(Front front, float x0, float x1)
    {
        Pane(front, x0, x1);
        Awning(front, x0 - 0.2f, x1 + 0.2f);
        // Applies to the crates and fruit, up to the reset after the loop.
        front.wall.bone = Vertex.Beside;
        // A crate is 0.64 m wide and gets at least 0.72 m of room. A bay of 3.5 m has 4.86 times
        // that, so 4 crates, spaced 0.875 m apart. A bay that is too narrow still gets one.
        int crates = Math.Max(1, (int)((x1 - x0) / 0.72f));
        for (int i = 0; i < crates; i++)
        {
            float x = x0 + (i + 0.5f) * (x1 - x0) / crates;
            var fruit = front.chance.Range(0, 4) switch
            {
                0 => Palette.GoldLeaf,
                1 => Palette.Brick,
                2 => Palette.LightLeaf,
                _ => Color.Hex("D98A4E"),
            };
            front.wall.Slab(x - 0.32f, 0, x + 0.32f, 0.55f, 0.78f, Palette.Wood.Times(0.8f), from: 0.1f);
            // The fruit lies on a slope that rises from the front edge of the crate towards the
            // wall.
            front.wall.Face([new(x - 0.3f, 0.56f, -0.78f), new(x + 0.3f, 0.56f, -0.78f),
                new(x + 0.3f, 0.85f, -0.15f), new(x - 0.3f, 0.85f, -0.15f)],
                fruit, new Vector3(x, 0, 0));
            for (int j = 0; j < 2; j++)
                front.wall.Pane(x - 0.25f + j * 0.3f, 0.56f, x - 0.05f + j * 0.3f, 0.7f, 0.79f, fruit.Times(1.15f));
        }
        front.wall.bone = 0;
        const float Depth = 0.77f;
        // One box for the whole row of crates, standing against the wall.
        front.draft.Solid(x1 - x0, 0.9f, Depth, (x0 + x1) / 2, -Depth / 2);
        // Slanted ends, so that people who walk along the wall slide around the crates.
        foreach (float end in (ReadOnlySpan<float>)[x0, x1])
        {
            // A square turned by 45 degrees with sides of 0.77 * √2 has its corners 0.77 m from
            // its centre, so it slants from the wall to the front of the crates. It is left out
            // where it would stick out past the end of the front: with a length of 10, an end at 4
            // gets one, an end at 4.5 does not.
            if (MathF.Abs(end) < front.length / 2 - Depth)
                front.draft.Put(end, 0, 45, static draft => draft.Solid(Depth * MathF.Sqrt(2), 0.9f, Depth * MathF.Sqrt(2)));
        }
    }

    public static void Door(Front front, float x0, float x1)
    {
        var wall = front.wall;
        // The door is at most 1.9 m wide and leaves 0.2 m on each side in narrow bays: a bay of 2
        // m gets one of 1.6 m. The leaf is inset by another 0.14 m, so a bay must be wider than
        // 0.68 m.
        float middle = (x0 + x1) / 2, half = MathF.Min((x1 - x0) / 2 - 0.2f, 0.95f);
        front.Open(middle - half, middle + half);
        // For the step alone, as it lies in front of the wall. The frame and the leaf belong to
        // the wall again.
        wall.bone = Vertex.Beside;
        wall.Slab(middle - half - 0.2f, 0, middle + half + 0.2f, 0.12f, 0.5f, front.draft.district.kerb);
        wall.bone = 0;
        wall.Slab(middle - half, 0.1f, middle + half, Lintel, 0.1f, Palette.DarkMetal);
        // The leaf follows the lights directly and does not depend on the pane above it.
        var leaf = Lights.areOn ? Palette.Lamp.Glowing(0.85f) : front.accent.Times(0.8f);
        wall.Pane(middle - half + 0.14f, 0.2f, middle + half - 0.14f, 2.1f, 0.11f, leaf, leaf.Times(0.85f));
        front.Glass(middle - half + 0.14f, 2.18f, middle + half - 0.14f, Lintel - 0.08f, 0.11f, 0.8f);
        wall.Pane(middle - 0.04f, 0.12f, middle + 0.04f, Lintel - 0.05f, 0.13f, Palette.DarkMetal);
        front.draft.Shine(new Vector3(middle, 2.2f, -1.4f), Palette.Lamp, 0.8f, 4.5f);
    }

    /// <summary>A shop with its shutter closed.</summary>
    public static void Shutter(Front front, float x0, float x1)
    {
        front.Open(x0, x1);
        front.wall.Slab(x0, 0, x1, Lintel, 0.07f, Palette.DarkMetal);
        // Eight slats at intervals of 0.3 m, each 0.28 m high, so the dark slab shows through as
        // thin lines. The last one ends at 2.55, just below the lintel.
        for (int i = 0; i < 8; i++)
            front.wall.Pane(x0 + 0.08f, 0.17f + i * 0.3f, x1 - 0.08f, 0.45f + i * 0.3f, 0.1f, Palette.Metal, Palette.Metal.Times(0.75f));
        Tag(front, x0 + 0.3f, 0.6f);
        front.Beside((x0 + x1) / 2);
    }

    /// <summary>Two small windows of a flat.</summary>
    public static void Home(Front front, float x0, float x1)
    {
        float middle = (x0 + x1) / 2;
        foreach (int side in BodyBuilder.Sides)
        {
            // The windows stand a quarter of the width from the middle. Their frames are 1 m wide,
            // so they overlap in a bay narrower than 2 m.
            float x = middle + side * (x1 - x0) / 4;
            front.wall.Pane(x - 0.5f, 0.95f, x + 0.5f, 2.6f, 0.05f, front.trim);
            front.Glass(x - 0.4f, 1.05f, x + 0.4f, 2.5f, 0.08f);
            front.wall.Pane(x - 0.03f, 1.05f, x + 0.03f, 2.5f, 0.1f, front.trim);
        }
        front.wall.Slab(x0, 0.82f, x1, 0.96f, 0.22f, front.trim, hasUnderside: true);
        front.Beside(middle);
    }

    /// <summary>A bare wall with a poster, a vent or graffiti.</summary>
    public static void Blind(Front front, float x0, float x1)
    {
        // Two of the four values lead to Tag, which writes nothing half of the time. So about a
        // quarter of these walls have posters, a quarter a vent, a quarter words, and the rest are
        // bare.
        switch (front.chance.Range(0, 4))
        {
            case 0:
                for (int i = 0; i < 2; i++)
                {
                    // Posters have a fixed size and place. The second one ends 1.95 m from x0,
                    // whatever the width of the bay.
                    float x = x0 + 0.2f + i * 0.95f;
                    // The remainder keeps the index valid for a district with few accents. With a
                    // single accent, both posters share it.
                    front.wall.Pane(x, 1, x + 0.8f, 2.2f, 0.03f,
                        front.draft.district.accents[(i + 1) % front.draft.district.accents.Length], Palette.Cream);
                    front.wall.Pane(x + 0.12f, 1.15f, x + 0.68f, 1.3f, 0.04f, Palette.Ink);
                }
                break;
            case 1:
                front.wall.Slab(x0 + 0.4f, 1.7f, x0 + 1.5f, 2.4f, 0.25f, Palette.Metal, hasUnderside: true);
                front.wall.Pane(x0 + 0.5f, 1.77f, x0 + 1.4f, 2.33f, 0.26f, Palette.DarkMetal);
                // Centred on the box above: x0 + 0.95 is halfway between 0.4 and 1.5, and 2.05
                // halfway between 1.7 and 2.4.
                Stirrings.Fan(front.draft, x0 + 0.95f, 2.05f, 0.27f);
                front.draft.Hum(new(x0 + 0.95f, 2, -0.5f));
                break;
            default:
                Tag(front, x0 + 0.3f, 1.1f);
                break;
        }
        front.Beside((x0 + x1) / 2);
        // A thin pipe at the right end, drawn in all cases. It stops 0.2 m below the height of the
        // ground floor.
        front.wall.Cylinder(x1 - 0.13f, -0.14f, 0, 0.07f, House.GroundFloor - 0.2f, 0.07f, 5, front.trim.Times(0.6f));
    }

    /// <summary>Glass from the ground up between thin bars.</summary>
    public static void Lobby(Front front, float x0, float x1)
    {
        // The glass is 0.2 m wider than the bay on both sides, and so are the parts below.
        front.Open(x0 - 0.2f, x1 + 0.2f);
        front.wall.Slab(x0 - 0.2f, 0, x1 + 0.2f, 0.14f, 0.16f, Palette.DarkMetal);
        bool isLit = front.Glass(x0 - 0.2f, 0.14f, x1 + 0.2f, 2.8f, 0.04f, 0.75f);
        for (int i = 0; i <= 2; i++)
        {
            // Three bars: one at each end of the widened glass and one in the middle.
            float x = float.Lerp(x0 - 0.2f, x1 + 0.2f, i / 2f);
            front.wall.Pane(x - 0.04f, 0.1f, x + 0.04f, 2.8f, 0.08f, Palette.Metal);
        }
        front.wall.Pane(x0 - 0.2f, 1.95f, x1 + 0.2f, 2.03f, 0.08f, Palette.Metal);
        Stirrings.Camera(front.draft, new(x0 - 0.25f, 2.95f, -0.3f));
        if (isLit)
            front.draft.Shine(new Vector3((x0 + x1) / 2, 1.5f, -1.6f), Palette.Cream, 0.9f, 5.5f);
    }

    /// <summary>A wide glass door under a canopy that reaches over the pavement.</summary>
    public static void Portal(Front front, float x0, float x1)
    {
        // Lobby comes first, as the door below is set in front of its glass and bars. It may add a
        // lamp of its own.
        Lobby(front, x0, x1);
        front.wall.bone = Vertex.Canopy;
        front.wall.Slab(x0 - 0.3f, 2.75f, x1 + 0.3f, 3, 1.7f, front.accent, hasUnderside: true);
        // A bright panel under the canopy. It overlaps the canopy by 1 cm, so there is no gap
        // between them, and it starts 0.2 m from the wall.
        front.wall.Slab(x0 - 0.1f, 2.7f, x1 + 0.1f, 2.76f, 1.5f, Palette.Cream.Lit(), from: 0.2f, hasUnderside: true);
        front.wall.bone = 0;
        // At 0.16 this hides the middle bar of the lobby, which ends at 0.08, and the glass
        // follows at 0.17.
        front.wall.Slab((x0 + x1) / 2 - 0.7f, 0.1f, (x0 + x1) / 2 + 0.7f, 2.2f, 0.16f, Palette.DarkMetal);
        front.Glass((x0 + x1) / 2 - 0.6f, 0.15f, (x0 + x1) / 2 + 0.6f, 2.1f, 0.17f, 1);
        // A carpet, 4.5 cm above the ground so that it does not coincide with the pavement.
        front.wall.Ground(x0, -1.6f, x1, 0, 0.045f, front.accent.Times(0.8f));
        front.draft.Shine(new Vector3((x0 + x1) / 2, 2.4f, -1.2f), Palette.Lamp, 1.2f, 6);
    }

    /// <summary>A roller gate with warning marks on its sides and a number on it.</summary>
    public static void Gate(Front front, float x0, float x1)
    {
        var wall = front.wall;
        front.Open(x0 - 0.1f, x1 + 0.1f);
        wall.Slab(x0 - 0.1f, 0, x1 + 0.1f, 3.1f, 0.06f, Palette.DarkMetal);
        // Nine slats at intervals of 0.32 m. The last one ends at 2.92, inside the dark slab of
        // 3.1.
        for (int i = 0; i < 9; i++)
            wall.Pane(x0 + 0.12f, 0.06f + i * 0.32f, x1 - 0.12f, 0.36f + i * 0.32f, 0.1f, front.accent, front.accent.Times(0.75f));
        // The marks are 0.18 m wide, so the right one starts at x1 - 0.08 to end at x1 + 0.1,
        // level with the slab.
        foreach (float x in (ReadOnlySpan<float>)[x0 - 0.1f, x1 - 0.08f])
        {
            for (int i = 0; i < 5; i++)
                wall.Pane(x, 0.1f + i * 0.4f, x + 0.18f, 0.3f + i * 0.4f, 0.13f, Palette.Mustard);
        }
        // The number has one digit, as the upper limit is exclusive.
        wall.Lettering($"{front.chance.Range(1, 10)}", (x0 + x1) / 2, 1.2f, -0.14f, 1, Palette.Cream, weight: 1.1f);
        wall.Slab((x0 + x1) / 2 - 0.2f, 3.2f, (x0 + x1) / 2 + 0.2f, 3.34f, 0.4f, Palette.Lamp.Lit(1), hasUnderside: true);
        front.draft.Shine(new Vector3((x0 + x1) / 2, 3, -1.5f), Palette.Lamp, 1.1f, 6);
    }

    /// <summary>A platform for lorries with rubber bumpers.</summary>
    public static void Dock(Front front, float x0, float x1)
    {
        // Starts at a height of 1 m, which is the top of the platform drawn below.
        front.wall.Slab(x0, 1, x1, 3.1f, 0.06f, Palette.DarkMetal);
        front.wall.Pane(x0 + 0.15f, 1.05f, x1 - 0.15f, 3, 0.07f, Palette.Metal, Palette.Metal.Times(0.8f));
        for (int i = 0; i < 3; i++)
            front.wall.Pane(x0 + 0.15f, 1.55f + i * 0.5f, x1 - 0.15f, 1.6f + i * 0.5f, 0.08f, Palette.DarkMetal);
        front.wall.Slab(x0 - 0.2f, 0, x1 + 0.2f, 1, 0.75f, front.draft.district.kerb.Times(0.85f));
        // The bumpers reach 0.1 m further out than the platform, so a lorry would touch them
        // first.
        foreach (float x in (ReadOnlySpan<float>)[x0, x1 - 0.3f])
            front.wall.Slab(x, 0.4f, x + 0.3f, 0.95f, 0.85f, Palette.Ink);
        // Only 1 cm in front of the platform, which has a depth of 0.75.
        front.wall.Pane(x0 + 0.4f, 0.82f, x1 - 0.4f, 0.94f, 0.76f, Palette.Mustard);
    }

    /// <summary>A porch with steps, posts and a little roof.</summary>
    public static void Porch(Front front, float x0, float x1)
    {
        var wall = front.wall;
        // All sizes are fixed and measured from the middle. The roof is 2.5 m wide, so a narrower
        // bay lets it reach over its neighbours.
        float middle = (x0 + x1) / 2;
        front.Open(middle - 0.6f, middle + 0.6f);
        wall.bone = Vertex.Beside;
        wall.Slab(middle - 1.1f, 0, middle + 1.1f, 0.14f, 1.35f, front.trim.Times(0.8f));
        wall.bone = 0;
        wall.Slab(middle - 0.6f, 0.1f, middle + 0.6f, 2.4f, 0.07f, front.trim);
        wall.Pane(middle - 0.45f, 0.14f, middle + 0.45f, 2.25f, 0.08f, front.accent, front.accent.Times(0.85f));
        front.Glass(middle - 0.3f, 1.3f, middle + 0.3f, 2.1f, 0.09f, 0.8f);
        foreach (int side in BodyBuilder.Sides)
            wall.Bar(new(middle + side, 0.1f, -1.2f), new(middle + side, 2.5f, -1.2f), 0.12f, front.trim);
        // The left half of the roof, from the eaves at 2.45 up to the ridge at 3.15. The right
        // half mirrors it, and the point given last lies beneath both.
        wall.Face([new(middle - 1.25f, 2.45f, -1.4f), new(middle, 3.15f, -1.4f), new(middle, 3.15f, 0), new(middle - 1.25f, 2.45f, 0)],
            Palette.Roof,
            new Vector3(middle, 0, -0.7f));
        wall.Face([new(middle + 1.25f, 2.45f, -1.4f), new(middle, 3.15f, -1.4f), new(middle, 3.15f, 0), new(middle + 1.25f, 2.45f, 0)],
            Palette.Roof,
            new Vector3(middle, 0, -0.7f));
        // The gable sits 2 cm behind the front edge of the roof and ends 3 cm below the ridge, so
        // that it does not poke through.
        wall.Face([new(middle - 1.25f, 2.45f, -1.38f), new(middle + 1.25f, 2.45f, -1.38f), new(middle, 3.12f, -1.38f)], front.trim,
            new Vector3(middle, 2.6f, 0));
        Stirrings.Flag(front.draft, new(middle + 1, 1.5f, -1.25f));
        // These boxes stand where the posts are drawn, 1 m from the middle and 1.2 m out. Move
        // them together with the posts.
        front.draft.Solid(0.15f, 2.5f, 0.15f, middle - 1, -1.2f);
        front.draft.Solid(0.15f, 2.5f, 0.15f, middle + 1, -1.2f);
        front.draft.Shine(new Vector3(middle, 2.1f, -1), Palette.Lamp, 1, 4.5f);
    }

    /// <summary>A wooden garage door.</summary>
    public static void Garage(Front front, float x0, float x1)
    {
        front.Open(x0 - 0.15f, x1 + 0.15f);
        front.wall.Slab(x0 - 0.15f, 0, x1 + 0.15f, 2.6f, 0.05f, front.trim);
        // Four rows of three panels. The top row has the colour of glass but is a plain pane, so
        // it does not light up as front.Glass can.
        for (int row = 0; row < 4; row++)
        {
            for (int i = 0; i < 3; i++)
            {
                float x = float.Lerp(x0, x1, i / 3f), next = float.Lerp(x0, x1, (i + 1) / 3f);
                front.wall.Pane(x + 0.06f, 0.1f + row * 0.6f, next - 0.06f, 0.62f + row * 0.6f, 0.06f,
                    row == 3 ? Palette.Glass : Palette.Cream.Times(0.86f));
            }
        }
    }

    /// <summary>A tall arched window with a lamp behind it.</summary>
    public static void Arcade(Front front, float x0, float x1)
    {
        const int Steps = 6;
        // The arch starts lower in wider bays, which keeps its top at about the same height. With
        // half = 1.5 it starts at 1.625 and the glass ends at 1.625 + 1.35 = 2.975. With half = 1
        // the values are 2 and 2.9.
        float middle = (x0 + x1) / 2, half = (x1 - x0) / 2, spring = 2.75f - half * 0.75f;
        front.Open(x0 - 0.18f, x1 + 0.18f);
        // The random value is read before the lights are checked, so one value is used up whether
        // they are on or not. With the lights on, three windows in four are lit.
        bool isLit = front.draft.lateChance.value < 0.75f && Lights.areOn;
        var glass = isLit ? Palette.Lamp.Glowing(0.85f) : Palette.Glass;
        // Seven points on the arch, as both ends count, and two at the ground.
        Span<Vector3> corners = stackalloc Vector3[Steps + 3];
        // The first pass draws the trim, 0.18 m wider, and the second the glass, 1 cm in front of
        // it.
        for (int pass = 0; pass < 2; pass++)
        {
            float wide = half + 0.18f * (1 - pass), depth = 0.05f + pass * 0.01f;
            for (int i = 0; i <= Steps; i++)
            {
                // The angle goes from 0 to 180 degrees, so the points run from the right end over
                // the top to the left end. The two ground corners go on from there, left before
                // right, to close the outline without crossing it.
                var (sin, cos) = MathF.SinCos(i * MathF.PI / Steps);
                corners[i] = new Vector3(middle + cos * wide, spring + sin * wide * 0.9f, -depth);
            }
            (corners[^2], corners[^1]) = (new Vector3(middle - wide, 0, -depth), new Vector3(middle + wide, 0, -depth));
            front.wall.Face(corners, pass == 0 ? front.trim : glass, new Vector3(middle, 1, 1));
        }
        // A slanted gleam on dark glass. Its depth of 0.07 lies between the glass at 0.06 and the
        // bars at 0.08.
        if (!isLit)
            front.wall.Face([new(middle - half * 0.7f, 1, -0.07f), new(middle - half * 0.35f, 1, -0.07f),
                new(middle + half * 0.35f, spring + half * 0.5f, -0.07f), new(middle, spring + half * 0.5f, -0.07f)],
                Color.Mix(Palette.Glass, Palette.LightGlass, 0.4f), Vector3.UnitZ);
        front.wall.Slab(middle - half, 0.1f, middle + half, 0.9f, 0.09f, front.accent.Times(0.8f));
        front.wall.Pane(middle - 0.04f, 0.9f, middle + 0.04f, spring + half * 0.88f, 0.08f, Palette.DarkMetal);
        front.wall.Pane(middle - half, spring - 0.04f, middle + half, spring + 0.04f, 0.08f, Palette.DarkMetal);
        if (isLit)
            front.draft.Shine(new Vector3(middle, 1.6f, -1.4f), Palette.Lamp, 0.9f, 5);
    }

    public static void Awning(Front front, float x0, float x1)
    {
        const int Stripes = 6;
        // The cloth falls from Top at the wall to Edge at Reach metres over the pavement, and a
        // strip of 0.2 m hangs down from there.
        const float Top = 2.9f, Edge = 2.42f, Reach = 1.25f;
        var wall = front.wall;
        wall.bone = Vertex.Canopy;
        for (int i = 0; i < Stripes; i++)
        {
            // Multiplying by 1f or casting i is what keeps the division from being done in whole
            // numbers. Neighbouring stripes share an edge, so the cloth has no gaps.
            float a = float.Lerp(x0, x1, (float)i / Stripes), b = float.Lerp(x0, x1, (i + 1f) / Stripes);
            var cloth = i % 2 == 0 ? front.accent : Palette.Cream;
            wall.Face([new(a, Edge, -Reach), new(b, Edge, -Reach), new(b, Top, -0.1f), new(a, Top, -0.1f)], cloth, new Vector3(a, 0, 0));
            wall.Face([new(a, Edge - 0.2f, -Reach), new(b, Edge - 0.2f, -Reach), new(b, Edge, -Reach), new(a, Edge, -Reach)],
                cloth.Times(0.85f),
                new Vector3(a, Edge, 0));
        }
        // The underside is a single dark surface 1 cm below the cloth. The point given last is
        // above it, whereas for the stripes it is below, as the two are seen from opposite sides.
        wall.Face([new(x0, Edge - 0.01f, -Reach), new(x1, Edge - 0.01f, -Reach), new(x1, Top - 0.01f, -0.1f), new(x0, Top - 0.01f, -0.1f)],
            front.accent.Times(0.45f), new Vector3(x0, 9, -1));
        wall.bone = 0;
    }

    /// <summary>Words that survivors left on a wall.</summary>
    private static void Tag(Front front, float x, float y)
    {
        // Half of the calls write nothing, so callers cannot count on a word being there.
        if (front.chance.value < 0.5f)
            return;
        string[] words = ["RUN", "3 LEFT", "NO EXIT", "HELP", "GO EAST", "DAY 9", "NOT SAFE"];
        // The limit is the length of the list, so words can be added freely, though that changes
        // which one a given seed picks.
        string word = words[front.chance.Range(0, words.Length)];
        // The text is placed around x + 0.75, so x is roughly its left end and not its middle.
        front.wall.Lettering(word, x + 0.75f, y, -0.14f, 0.36f, front.chance.value < 0.5f ? Palette.Brick : Palette.Cream, weight: 1.1f);
    }
}
