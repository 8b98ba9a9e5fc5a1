/*
 * Builds street things out of boxes, bars, cylinders and panes, each method writing one thing into
 * the draft it is given. Shapes go to draft.mesh, colours come from the district or the palette,
 * and draft.chance varies some details. Solid then adds plain blocks, kept much simpler than the
 * mesh, and Put places one builder's work inside another's. The mesh carries state between calls:
 * At holds for its using block, but bone holds until it is set again, so a method that changes it
 * must put it back to 0.
 */
namespace Grimsquad.Content.City;

/// <summary>Street furniture. Each thing stands on its origin and faces along z.</summary>
internal static class Furniture
{
    public static void Bench(Draft draft)
    {
        var (mesh, iron) = (draft.mesh, draft.district.iron);
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Box(side * 0.75f - 0.05f, 0, -0.25f, side * 0.75f + 0.05f, 0.42f, 0.25f, iron);
            mesh.Bar(new(side * 0.75f, 0.4f, -0.25f), new(side * 0.75f, 0.95f, -0.4f), 0.08f, iron);
        }
        // Slats 0.14 deep at steps of 0.18 leave gaps of 0.04, and the last one ends at 0.25,
        // flush with the iron sides.
        for (int i = 0; i < 3; i++)
            mesh.Box(-0.95f, 0.42f, -0.25f + i * 0.18f, 0.95f, 0.49f, -0.11f + i * 0.18f, Palette.Wood);
        for (int i = 0; i < 2; i++)
            mesh.Box(-0.95f, 0.6f + i * 0.18f, -0.38f - 0.04f * i, 0.95f, 0.73f + i * 0.18f, -0.32f - 0.04f * i, Palette.Wood);
        // Dark boards close the gaps, or the bench would cast a striped shadow.
        mesh.Box(-0.94f, 0.43f, -0.24f, 0.94f, 0.46f, 0.24f, Palette.Wood.Times(0.5f), hasBottom: true);
        // One upright board serves both slats. It covers the gap from 0.73 to 0.78, and its front
        // at -0.37 stays behind both slat fronts, at -0.32 and -0.36.
        mesh.Box(-0.94f, 0.62f, -0.39f, 0.94f, 0.89f, -0.37f, Palette.Wood.Times(0.5f));
        // Blocks are centred, so z -0.08 makes this one run from -0.43 to 0.27, round the leaning
        // back as well as the seat.
        draft.Solid(1.9f, 0.9f, 0.7f, z: -0.08f);
    }

    public static void Bin(Draft draft)
    {
        var iron = draft.district.iron;
        // Cylinders take x and z, then the lower height and radius, then the upper height and
        // radius. This one widens from 0.24 to 0.3.
        draft.mesh.Cylinder(0, 0, 0, 0.24f, 0.85f, 0.3f, 8, iron, iron.Times(1.2f));
        draft.mesh.Cylinder(0, 0, 0.85f, 0.33f, 0.93f, 0.33f, 8, Palette.DarkMetal, Palette.Ink);
        draft.Solid(0.6f, 0.95f, 0.6f);
    }

    public static void Hydrant(Draft draft)
    {
        var (mesh, red) = (draft.mesh, Palette.Brick);
        mesh.Cylinder(0, 0, 0, 0.2f, 0.1f, 0.2f, 7, red);
        mesh.Cylinder(0, 0, 0.1f, 0.14f, 0.54f, 0.14f, 7, red);
        mesh.Cylinder(0, 0, 0.54f, 0.18f, 0.6f, 0.18f, 7, Palette.Cream);
        mesh.Cylinder(0, 0, 0.6f, 0.14f, 0.74f, 0.05f, 7, red);
        mesh.Bar(new(-0.25f, 0.4f, 0), new(0.25f, 0.4f, 0), 0.13f, Palette.Cream);
        draft.Solid(0.4f, 0.75f, 0.4f);
    }

    /// <summary>A letter box.</summary>
    public static void LetterBox(Draft draft)
    {
        var (mesh, blue) = (draft.mesh, Palette.Slate.Times(0.85f));
        mesh.Box(-0.3f, 0.25f, -0.26f, 0.3f, 1.2f, 0.26f, blue, bevel: 0.1f, foot: 0.8f, hasBottom: true);
        foreach (int side in BodyBuilder.Sides)
            mesh.Box(side * 0.2f - 0.05f, 0, -0.2f, side * 0.2f + 0.05f, 0.25f, 0.2f, Palette.DarkMetal);
        // Moves the origin onto the box's face at z -0.26, so the panes only need their small
        // depth of 0.01 to stand clear of it.
        using (mesh.At(0, 0, -0.26f))
        {
            mesh.Pane(-0.22f, 0.85f, 0.22f, 0.93f, 0.01f, Palette.Ink);
            mesh.Pane(-0.15f, 0.5f, 0.15f, 0.72f, 0.01f, Palette.Cream);
        }
        draft.Solid(0.6f, 1.2f, 0.55f);
    }

    /// <summary>Three newspaper boxes.</summary>
    public static void NewsBoxes(Draft draft)
    {
        var mesh = draft.mesh;
        for (int i = 0; i < 3; i++)
        {
            // The remainder lets a district with fewer than three accents repeat them, but the
            // list must not be empty.
            var paint = draft.district.accents[i % draft.district.accents.Length];
            using (mesh.At(i * 0.62f - 0.62f, 0, draft.chance.Range(-0.08f, 0.08f)))
            {
                mesh.Box(-0.06f, 0, -0.06f, 0.06f, 0.4f, 0.06f, Palette.DarkMetal);
                mesh.Box(-0.26f, 0.4f, -0.22f, 0.26f, 1.05f, 0.22f, paint, bevel: 0.06f, hasBottom: true);
                using (mesh.At(0, 0, -0.22f))
                    mesh.Pane(-0.18f, 0.55f, 0.18f, 0.9f, 0.01f, Palette.Cream);
            }
        }
        draft.Solid(1.8f, 1.05f, 0.5f);
    }

    public static void PhoneBooth(Draft draft)
    {
        var (mesh, paint) = (draft.mesh, draft.district.accents[1]);
        mesh.Box(-0.5f, 0, -0.5f, 0.5f, 0.12f, 0.5f, Palette.DarkMetal);
        // The lights are checked once, while the mesh is built, so switching them later does not
        // recolour this glass.
        mesh.Box(-0.42f, 0.12f, -0.42f, 0.42f, 2.2f, 0.42f, Lights.areOn ? Palette.Lamp.Glowing(0.6f) : Palette.Glass);
        foreach (int x in BodyBuilder.Sides)
        {
            // Multiplying both corners by the side mirrors one post into all four. At x = 1 the
            // box runs from 0.5 back to 0.38, so the corners do not come in rising order.
            foreach (int z in BodyBuilder.Sides)
                mesh.Box(x * 0.5f, 0.12f, z * 0.5f, x * 0.38f, 2.2f, z * 0.38f, paint);
        }
        for (int i = 0; i < 3; i++)
            mesh.Box(-0.45f, 0.7f + i * 0.5f, -0.45f, 0.45f, 0.76f + i * 0.5f, 0.45f, paint);
        mesh.Box(-0.55f, 2.2f, -0.55f, 0.55f, 2.55f, 0.55f, paint, bevel: 0.1f, hasBottom: true);
        // A receiver, since letters of this size would flicker.
        mesh.Box(-0.3f, 2.4f, -0.58f, 0.3f, 2.49f, -0.5f, Palette.Cream.Lit());
        // The ends of the receiver hang below its bar, from 2.4 down to 2.28.
        foreach (int side in BodyBuilder.Sides)
            mesh.Box(side * 0.3f, 2.28f, -0.58f, side * 0.14f, 2.4f, -0.5f, Palette.Cream.Lit());
        draft.Solid(1, 2.5f, 1);
        draft.Shine(new(0, 1.6f, -1), Palette.Lamp, 0.8f, 4);
    }

    /// <summary>A shelter, 3.4 m along x, open ahead.</summary>
    public static void BusStop(Draft draft)
    {
        var (mesh, iron) = (draft.mesh, draft.district.iron);
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Box(side * 1.65f - 0.05f, 0, -0.65f, side * 1.65f + 0.05f, 2.35f, -0.55f, iron);
            mesh.Box(side * 1.65f - 0.05f, 0, 0.4f, side * 1.65f + 0.05f, 2.35f, 0.5f, iron);
        }
        mesh.Box(-1.6f, 0.35f, -0.62f, 1.6f, 2.1f, -0.58f, Palette.LightGlass, hasBottom: true);
        mesh.Box(-1.64f, 0.2f, -0.5f, -1.6f, 2.1f, 0.4f, draft.district.accents[0].Lit(0.5f), hasBottom: true);
        mesh.Box(-1.5f, 0.42f, -0.5f, 0.9f, 0.5f, -0.15f, Palette.Wood, bevel: 0.02f, hasBottom: true);
        // Marks what follows as canopy, the part that makes way for the player's view, so roof and
        // sign can go while posts, glass and seat stay. Without the reset to 0 below, later shapes
        // in this mesh would be marked too.
        mesh.bone = Vertex.Canopy;
        mesh.Box(-1.85f, 2.35f, -0.8f, 1.85f, 2.5f, 0.75f, draft.district.trim, bevel: 0.05f, hasBottom: true);
        mesh.Box(-1.1f, 2.5f, -0.1f, 1.1f, 2.9f, 0.04f, draft.district.accents[0]);
        using (mesh.At(0, 0, -0.1f))
            mesh.Lettering("BUS 9", 0, 2.57f, -0.01f, 0.26f, Palette.Cream.Lit());
        // The same words turned by 180 degrees on the sign's other face, so that they read from
        // both sides.
        using (mesh.At(0, 0, 0.04f, 180))
            mesh.Lettering("BUS 9", 0, 2.57f, -0.01f, 0.26f, Palette.Cream.Lit());
        mesh.bone = 0;
        // Two blocks form an L along the back and the closed side, which leaves the space under
        // the roof free to walk into.
        draft.Solid(3.4f, 2.5f, 0.5f, z: -0.4f);
        draft.Solid(0.2f, 2.5f, 1.1f, x: -1.65f);
        draft.Shine(new(0, 2, 0.2f), Palette.Cream, 1, 4.5f);
    }

    /// <summary>A table with a parasol and two chairs.</summary>
    public static void CafeTable(Draft draft)
    {
        var mesh = draft.mesh;
        // Range must leave out its upper bound here, or the index could run past the last accent.
        var cloth = draft.district.accents[draft.chance.Range(0, draft.district.accents.Length)];
        mesh.Cylinder(0, 0, 0, 0.3f, 0.06f, 0.28f, 7, Palette.DarkMetal);
        mesh.Cylinder(0, 0, 0.06f, 0.04f, 0.72f, 0.04f, 4, Palette.Cream);
        mesh.Cylinder(0, 0, 0.72f, 0.5f, 0.78f, 0.5f, 8, Palette.Cream);
        mesh.bone = Vertex.Canopy;
        mesh.Cylinder(0, 0, 0.78f, 0.04f, 2.5f, 0.04f, 4, Palette.Cream);
        for (int i = 0; i < 8; i++)
        {
            var (a, b) = (Headings.ToDirection(i * 45) * 1.25f, Headings.ToDirection(i * 45 + 45) * 1.25f);
            // The last argument is a point that the face turns away from. A point below the cloth
            // makes these eight wedges of 45 degrees face upwards.
            mesh.Face([a with { Y = 2.15f }, b with { Y = 2.15f }, new(0, 2.65f, 0)],
                i % 2 == 0 ? cloth : Palette.Cream, new Vector3(0, 1, 0));
            // The underside is a second, darker face just below the first, turned downwards by a
            // point high above it.
            mesh.Face([a with { Y = 2.14f }, b with { Y = 2.14f }, new(0, 2.6f, 0)], cloth.Times(0.45f), new Vector3(0, 9, 0));
        }
        mesh.bone = 0;
        // Chairs come after bone is back at 0, so they stay when the parasol makes way.
        foreach (int side in BodyBuilder.Sides)
            draft.Put(side * 0.85f, draft.chance.Range(-0.2f, 0.2f), side * -90 + draft.chance.Range(-25f, 25f), Chair);
        draft.Solid(1.9f, 0.8f, 1);
    }

    /// <summary>Two tables and a tub, as many as people can walk around.</summary>
    public static void Terrace(Draft draft)
    {
        // Tables and tub bring their own blocks, so none is added here and the ways between them
        // stay open.
        draft.Put(-0.9f, -0.8f, 15, CafeTable);
        draft.Put(0.8f, 0.8f, -25, CafeTable);
        draft.Put(2.1f, -1.1f, 0, Greenery.Tub);
    }

    /// <summary>
    /// Adds no block of its own, since the table's block reaches 0.95 to each side and so past the
    /// middle of a chair at 0.85.
    /// </summary>
    private static void Chair(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-0.2f, 0.4f, -0.2f, 0.2f, 0.46f, 0.2f, Palette.Wood, hasBottom: true);
        mesh.Box(-0.2f, 0.46f, -0.22f, 0.2f, 0.9f, -0.17f, Palette.Wood);
        mesh.Box(-0.16f, 0, -0.16f, 0.16f, 0.4f, 0.16f, Palette.DarkMetal);
    }

    /// <summary>A rack with two cycles.</summary>
    public static void CycleRack(Draft draft)
    {
        var (mesh, iron) = (draft.mesh, draft.district.iron);
        for (int i = 0; i < 3; i++)
        {
            float x = i * 0.8f - 0.8f;
            mesh.Bar(new(x, 0, -0.3f), new(x, 0.8f, -0.3f), 0.06f, iron);
            mesh.Bar(new(x, 0, 0.3f), new(x, 0.8f, 0.3f), 0.06f, iron);
            mesh.Bar(new(x, 0.78f, -0.33f), new(x, 0.78f, 0.33f), 0.06f, iron);
            // The middle hoop stays empty, which leaves cycles at x -0.8 and 0.8 only.
            if (i == 1)
                continue;
            var paint = draft.district.accents[i % draft.district.accents.Length];
            // A cylinder stands along y, so a turn of nearly 90 degrees about z sets the wheels
            // upright; the missing 0.12 radians, about 7 degrees, make them lean. The turn must
            // come before the shift, or it would swing the wheels around the piece's origin. Their
            // centre height of 0.33 equals their radius, so they reach the ground.
            using (mesh.At(Matrix4x4.CreateRotationZ(MathF.PI / 2 - 0.12f) * Matrix4x4.CreateTranslation(x + 0.14f, 0.33f, 0)))
            {
                mesh.Cylinder(0, -0.55f, -0.03f, 0.33f, 0.03f, 0.33f, 9, Palette.Ink, hasBottom: true);
                mesh.Cylinder(0, 0.55f, -0.03f, 0.33f, 0.03f, 0.33f, 9, Palette.Ink, hasBottom: true);
            }
            mesh.Bar(new(x + 0.14f, 0.35f, -0.5f), new(x + 0.1f, 0.75f, -0.2f), 0.06f, paint);
            mesh.Bar(new(x + 0.1f, 0.75f, -0.2f), new(x + 0.1f, 0.78f, 0.4f), 0.06f, paint);
            mesh.Bar(new(x + 0.14f, 0.35f, 0.55f), new(x + 0.08f, 0.95f, 0.4f), 0.06f, paint);
            mesh.Bar(new(x - 0.15f, 0.97f, 0.42f), new(x + 0.35f, 0.97f, 0.42f), 0.05f, Palette.DarkMetal);
            mesh.Box(x + 0.03f, 0.84f, -0.34f, x + 0.17f, 0.9f, -0.08f, Palette.Ink);
        }
        draft.Solid(2, 0.9f, 1.3f);
    }

    /// <summary>A round column with posters.</summary>
    public static void PosterColumn(Draft draft)
    {
        var (mesh, accents) = (draft.mesh, draft.district.accents);
        mesh.Cylinder(0, 0, 0, 0.72f, 0.3f, 0.7f, 10, Palette.DarkMetal);
        mesh.Cylinder(0, 0, 0.3f, 0.62f, 2.7f, 0.62f, 10, draft.district.trim);
        for (int i = 0; i < 5; i++)
        {
            // Steps of 72 degrees are two of the column's ten sides. With corners 0.62 out, a side
            // is about 0.38 wide and lies 0.59 from the axis, so a poster 0.36 wide at 0.6 fits
            // just in front of it.
            using (mesh.At(0, 0, 0, i * 72 + 18))
            {
                float y = draft.chance.Range(0.5f, 1);
                using (mesh.At(0, 0, -0.6f))
                {
                    mesh.Pane(-0.18f, y, 0.18f, y + 1.2f, 0.03f, accents[i % accents.Length], accents[(i + 1) % accents.Length]);
                    // The greater depth, 0.04 against 0.03, puts this patch in front of the
                    // poster.
                    mesh.Pane(-0.13f, y + 0.75f, 0.13f, y + 1.05f, 0.04f, Palette.Cream);
                }
            }
        }
        mesh.Cylinder(0, 0, 2.7f, 0.82f, 2.85f, 0.82f, 10, draft.district.iron, hasBottom: true);
        mesh.Cylinder(0, 0, 2.85f, 0.7f, 3.3f, 0.1f, 10, draft.district.iron);
        draft.Solid(1.3f, 3, 1.3f);
    }

    /// <summary>A row of short posts that keeps cars out, 4 m along x.</summary>
    public static void Bollards(Draft draft)
    {
        for (int i = 0; i < 4; i++)
        {
            float x = i * 1.3f - 1.95f;
            draft.mesh.Cylinder(x, 0, 0, 0.13f, 0.75f, 0.11f, 6, draft.district.iron);
            draft.mesh.Cylinder(x, 0, 0.75f, 0.15f, 0.88f, 0.07f, 6, Palette.Cream);
            // Each post has its own block, so gaps of 1 m stay open between them.
            draft.Solid(0.3f, 0.9f, 0.3f, x);
        }
    }

    /// <summary>A parking meter.</summary>
    public static void Meter(Draft draft)
    {
        draft.mesh.Cylinder(0, 0, 0, 0.05f, 1.05f, 0.05f, 5, Palette.DarkMetal);
        draft.mesh.Box(-0.15f, 1.05f, -0.11f, 0.15f, 1.45f, 0.11f, Palette.Metal, bevel: 0.07f, hasBottom: true);
        draft.Solid(0.25f, 1.4f, 0.25f);
    }
}
