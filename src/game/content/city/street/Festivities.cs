/*
 * Builds festive decorations in the draft's mesh, from a string of flags to decorated firs, a
 * snowman and a gate. Parts drawn while the mesh's bone is the canopy make way for people whom
 * they hide, so the order of drawing matters: what should stay comes before the switch, and the
 * bone returns to 0 afterwards. Both firs share Boughs and Needles, and both lines over the road
 * share Reach, which calls back for each thing to hang. Many also register a solid, often only for
 * the foot, and a light.
 */
namespace Grimsquad.Content.City;

/// <summary>Decorations for feasts, shops and events.</summary>
internal static class Festivities
{
    /// <summary>
    /// Shared by flags, bulbs, presents and the balls on firs. Each use takes the remainder by the
    /// length, so colours can be added or removed as long as one is left.
    /// </summary>
    private static readonly Color[] Flags = [Palette.Brick, Palette.Mustard, Palette.Teal, Palette.Cream, Palette.Mauve];
    /// <summary>
    /// The colours at the lower and upper edge of each ring of needles.
    /// </summary>
    private static readonly Color LowNeedles = Color.Hex("245B4E"), HighNeedles = Color.Hex("4F9377");

    /// <summary>
    /// A string of flags across a street 14 m wide along x, high enough to pass below. It makes way as a whole, as a part of it would hang
    /// in the air.
    /// </summary>
    public static void Garland(Draft draft)
    {
        const int Count = 18;
        var mesh = draft.mesh;
        foreach (int side in BodyBuilder.Sides)
            mesh.Bar(new(side * 7, 0, 0), new(side * 7, 4.9f, 0), 0.11f, draft.district.iron);
        // The string and flags are drawn from here on, after the poles, so both poles stay as they
        // are.
        mesh.bone = Vertex.Canopy;
        for (int i = 0; i < Count; i++)
        {
            // Each flag hangs between two neighbouring points, so 18 flags use points 0 to 18.
            var (from, to) = (Hanging(i), Hanging(i + 1));
            mesh.Bar(from, to, 0.03f, Palette.Cream);
            var flag = Flags[i % Flags.Length];
            // The tip is 0.62 m below the middle of the upper edge and swings a little to the
            // front or back, so that the flags do not look alike.
            var tip = (from + to) / 2 + new Vector3(0, -0.62f, draft.chance.Range(-0.12f, 0.12f));
            // A face is seen from one side only, so each flag has two. The point passed last lies
            // on the hidden side, and one of the two is darker.
            foreach (int side in BodyBuilder.Sides)
                mesh.Face([from, to, tip], side < 0 ? flag : flag.Times(0.85f), tip + new Vector3(0, 0, side));
        }
        mesh.bone = 0;

        static Vector3 Hanging(int i)
        {
            // Maps i to a range from -1 to 1, and the square of x gives the sag. Points 0 and 18
            // are 4.85 m high, just below the tops of the poles, and point 9 in the middle is at
            // 4.1.
            float x = i * 2f / Count - 1;
            return new Vector3(x * 7, 4.1f + x * x * 0.75f, 0);
        }
    }

    /// <summary>The green cross of a pharmacy on its post.</summary>
    public static void PharmacyCross(Draft draft)
    {
        var (mesh, green) = (draft.mesh, Color.Hex("4FD08A").Glowing(0.8f));
        mesh.Bar(new(0, 0, 0), new(0, 2.3f, 0), 0.12f, draft.district.iron);
        // Both bars are centred at a height of 2.8 and measure 0.4 by 1.2 m, so the arms are
        // equal. The post ends 0.1 m inside the lower arm.
        mesh.Box(-0.2f, 2.2f, -0.1f, 0.2f, 3.4f, 0.1f, green, hasBottom: true);
        mesh.Box(-0.6f, 2.6f, -0.1f, 0.6f, 3, 0.1f, green, hasBottom: true);
        draft.Solid(0.3f, 2.4f, 0.3f);
        draft.Shine(new(0, 2.6f, -0.6f), green, 1.4f, 6);
    }

    /// <summary>A baker's cart with bread.</summary>
    public static void BreadCart(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-1.1f, 0.55f, -0.55f, 1.1f, 0.95f, 0.55f, Palette.Wood, foot: 0.8f, hasBottom: true);
        // Two rows of four loaves: the remainder gives the column and the whole-number division
        // the row. Loaf 6 is in column 2 of row 1, at x 0.24 and z 0.25.
        for (int i = 0; i < 8; i++)
            mesh.Blob(new(-0.8f + i % 4 * 0.52f, 1.02f, -0.25f + i / 4 * 0.5f), new(0.24f, 0.13f, 0.16f), Color.Hex("A8662E"),
                Color.Hex("E0A35C"), i);
        foreach (int side in BodyBuilder.Sides)
        {
            // The upright cylinder is tipped on its side first and then lifted by 0.42, its own
            // radius, so the wheel touches the ground.
            using (mesh.At(Matrix4x4.CreateFromQuaternion(Headings.ToRotation(90, 0, 0))
                * Matrix4x4.CreateTranslation(-0.4f, 0.42f, side * 0.6f)))
                mesh.Cylinder(0, 0, -0.05f, 0.42f, 0.05f, 0.42f, 10, Palette.DarkMetal, hasBottom: true);
            // Here the side is used for z, to place a handle on each side of the cart. In the next
            // line it is used for x, to place the two posts of the roof along the same edge.
            mesh.Bar(new(1, 0.8f, side * 0.4f), new(1.9f, 0.95f, side * 0.35f), 0.07f, Palette.Wood);
            mesh.Bar(new(side * 1, 0.9f, 0.5f), new(side * 1, 2.1f, 0.5f), 0.06f, Palette.Wood);
        }
        mesh.Box(-1.25f, 2.1f, -0.6f, 1.25f, 2.2f, 0.65f, Palette.Brick, bevel: 0.04f, hasBottom: true);
        draft.Solid(2.3f, 1.2f, 1.2f);
    }

    /// <summary>A red carpet, 5 m along z.</summary>
    public static void RedCarpet(Draft draft)
    {
        var mesh = draft.mesh;
        var red = Color.Hex("A83240");
        var gold = Palette.Mustard;
        mesh.Ground(-1.1f, -2.5f, 1.1f, 2.5f, 0.06f, red);
        foreach (int side in BodyBuilder.Sides)
        {
            // The borders lie 0.005 m above the carpet, as surfaces at the same height would
            // flicker.
            mesh.Ground(side * 1 - 0.05f, -2.5f, side * 1 + 0.05f, 2.5f, 0.065f, gold);
            for (int i = 0; i < 3; i++)
            {
                mesh.Cylinder(side * 1.35f, -2.2f + i * 2.2f, 0, 0.16f, 0.08f, 0.12f, 6, gold);
                mesh.Bar(new(side * 1.35f, 0, -2.2f + i * 2.2f), new(side * 1.35f, 0.95f, -2.2f + i * 2.2f), 0.07f, gold);
            }
            // Three posts need two ropes: from -2.2 to 0 and from 0 to 2.2.
            for (int i = 0; i < 2; i++)
                mesh.Bar(new(side * 1.35f, 0.85f, -2.2f + i * 2.2f), new(side * 1.35f, 0.85f, i * 2.2f), 0.06f, red);
        }
    }

    /// <summary>A spotlight on a stand, which points ahead and down.</summary>
    public static void Spotlight(Draft draft)
    {
        var mesh = draft.mesh;
        // The legs start 0.6 m from the axis at 0, 120 and 240 degrees and meet at a height of
        // 1.5.
        for (int i = 0; i < 3; i++)
            mesh.Bar(Headings.ToDirection(i * 120) * 0.6f, new(0, 1.5f, 0), 0.07f, Palette.DarkMetal);
        // The lamp is tilted around its own middle and only then lifted. The other order would
        // swing it away from the stand.
        using (mesh.At(Matrix4x4.CreateFromQuaternion(Headings.ToRotation(65, 0, 0)) * Matrix4x4.CreateTranslation(0, 1.9f, 0)))
        {
            mesh.Cylinder(0, 0, -0.4f, 0.28f, 0.35f, 0.42f, 8, Palette.Slate, hasBottom: true);
            mesh.Cylinder(0, 0, 0.35f, 0.38f, 0.38f, 0.36f, 8, Palette.Lamp.Lit(1));
        }
        draft.Solid(1, 2, 1);
        draft.Shine(new(0, 2, 2.5f), Color.Hex("FFE6B0"), 3, 11, hasBeam: true);
    }

    /// <summary>A tall fir with lights, balls and a star.</summary>
    public static void FeastFir(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Cylinder(0, 0, 0, 1.5f, 0.4f, 1.4f, 8, draft.district.kerb.Times(0.8f), draft.district.kerb);
        // The boughs are drawn before the bone changes, so the tub does not look empty while the
        // tree makes way.
        Boughs(draft, 0.4f, 1.25f);
        mesh.bone = Vertex.Canopy;
        Needles(draft, 0.4f, 1.75f, 4);
        // The star fits a tree that starts at 0.4 with a radius of 1.75 and four skirts: its tip
        // is at about 5.84. If these numbers change, the star must move as well.
        mesh.Blob(new(0, 5.75f, 0), new(0.3f), Palette.Lamp.Glowing(1), Palette.Lamp.Glowing(1), 3, 0.3f);
        mesh.bone = 0;
        // Only the tub blocks the way, not the wide needles above it.
        draft.Solid(2.4f, 1.2f, 2.4f);
        draft.Shine(new(0, 2.6f, -1.8f), Palette.Lamp, 1.8f, 8);
    }

    /// <summary>A small decorated fir in a box.</summary>
    public static void SmallFir(Draft draft)
    {
        draft.mesh.Box(-0.4f, 0, -0.4f, 0.4f, 0.45f, 0.4f, Palette.Wood, foot: 0.75f);
        Boughs(draft, 0.45f, 0.42f);
        draft.mesh.bone = Vertex.Canopy;
        Needles(draft, 0.4f, 0.8f, 3);
        draft.mesh.bone = 0;
        draft.Solid(0.8f, 1.6f, 0.8f);
    }

    /// <summary>Wrapped presents.</summary>
    public static void Presents(Draft draft)
    {
        var (mesh, chance) = (draft.mesh, draft.chance);
        for (int i = 0; i < 4; i++)
        {
            // Two columns and two rows: present 3 is in column 1 of row 1, at x 0.35 and z 0.27.
            float x = i % 2 * 0.7f - 0.35f;
            float z = i / 2 * 0.55f - 0.28f;
            // Half the width. A size of 0.3 gives a box 0.6 m wide and 0.51 m high.
            float size = chance.Range(0.22f, 0.32f);
            // The random step of 0, 1 or 2 varies the order of the papers, so two presents can
            // have the same one.
            var paper = Flags[(i + chance.Range(0, 3)) % Flags.Length];
            var ribbon = i % 2 == 0 ? Palette.Cream : Palette.GoldLeaf;
            mesh.Box(x - size, 0, z - size, x + size, size * 1.7f, z + size, paper, foot: 0.85f);
            // Two flat boxes cross over the present. They stand out by 0.01 m at the sides and
            // 0.02 m at the top, so that the paper does not cover them.
            mesh.Box(x - 0.05f, 0, z - size - 0.01f, x + 0.05f, size * 1.7f + 0.02f, z + size + 0.01f, ribbon);
            mesh.Box(x - size - 0.01f, 0, z - 0.05f, x + size + 0.01f, size * 1.7f + 0.02f, z + 0.05f, ribbon);
        }
        draft.Solid(1.3f, 0.7f, 1.1f);
    }

    public static void SnowMan(Draft draft)
    {
        var mesh = draft.mesh;
        var low = Color.Hex("A9BCCF");
        var high = Color.Hex("E8F0F6");
        mesh.Blob(new(0, 0.42f, 0), new(0.52f, 0.46f, 0.5f), low, high, 1, 0.05f);
        // The balls overlap so that no gap shows: the lowest reaches up to 0.88 and this one
        // starts at 0.7. The scarf covers the join below the head.
        mesh.Blob(new(0, 1.05f, 0), new(0.38f, 0.35f, 0.37f), low, high, 2, 0.05f);
        mesh.Blob(new(0, 1.53f, 0), new(0.26f, 0.25f, 0.26f), low, high, 3, 0.05f);
        // The nose starts inside the head and narrows towards negative z, which is where the face
        // looks.
        mesh.Bar(new(0, 1.52f, -0.2f), new(0, 1.5f, -0.55f), 0.08f, Color.Hex("E07A35"), 0.02f);
        mesh.Cylinder(0, 0, 1.26f, 0.3f, 1.36f, 0.28f, 8, Color.Hex("B23A3A"));
        mesh.Cylinder(0, 0, 1.7f, 0.34f, 1.75f, 0.34f, 8, Palette.Ink);
        mesh.Cylinder(0, 0, 1.75f, 0.22f, 2.05f, 0.2f, 8, Palette.Ink);
        foreach (int side in BodyBuilder.Sides)
            mesh.Bar(new(side * 0.33f, 1.1f, 0), new(side * 0.8f, 1.4f, 0.05f), 0.05f, Palette.Wood);
        draft.Solid(0.9f, 1.8f, 0.9f);
    }

    /// <summary>Coloured bulbs on a line from a pole out over the road.</summary>
    public static void Bulbs(Draft draft) => Reach(draft, static (mesh, place, i) =>
        mesh.Blob(place - new Vector3(0, 0.16f, 0), new(0.15f, 0.19f, 0.15f), Flags[i % Flags.Length].Glowing(0.85f),
            Flags[i % Flags.Length].Glowing(1), i, 0), count: 7);

    /// <summary>Red lanterns on such a line.</summary>
    public static void PaperLanterns(Draft draft) => Reach(draft, static (mesh, place, _) =>
    {
        var (red, gold) = (Color.Hex("E0392B"), Color.Hex("E9B44C"));
        // The point on the line is where the lantern hangs, and everything is measured down from
        // it. The gold caps reach 0.02 m into the red body, which spans from 0.18 to 0.78 below
        // the line.
        float y = place.Y;
        mesh.Cylinder(place.X, place.Z, y - 0.2f, 0.14f, y - 0.12f, 0.14f, 8, gold, hasBottom: true);
        mesh.Blob(new(place.X, y - 0.48f, place.Z), new(0.36f, 0.3f, 0.36f), red.Glowing(0.75f), red.Glowing(0.95f), 1, 0);
        mesh.Cylinder(place.X, place.Z, y - 0.84f, 0.12f, y - 0.76f, 0.14f, 8, gold, hasBottom: true);
        mesh.Bar(new(place.X, y - 0.84f, place.Z), new(place.X, y - 1.15f, place.Z), 0.05f, gold);
    }, count: 4);

    /// <summary>A drum on its stand.</summary>
    public static void Drum(Draft draft)
    {
        var mesh = draft.mesh;
        foreach (int side in BodyBuilder.Sides)
        {
            // The two bars on each side lean in opposite directions along z and cross at about
            // half their height, which makes a folding stand.
            mesh.Bar(new(side * 0.5f, 0, -0.35f), new(side * 0.3f, 0.6f, 0.3f), 0.09f, Palette.Wood);
            mesh.Bar(new(side * 0.5f, 0, 0.35f), new(side * 0.3f, 0.6f, -0.3f), 0.09f, Palette.Wood);
        }
        // The body is two cones joined at their widest, 0.62 at a height of 0.85, so that it
        // bulges.
        mesh.Cylinder(0, 0, 0.5f, 0.5f, 0.85f, 0.62f, 10, Color.Hex("B5372E"), hasBottom: true);
        mesh.Cylinder(0, 0, 0.85f, 0.62f, 1.2f, 0.5f, 10, Color.Hex("B5372E"));
        mesh.Cylinder(0, 0, 1.2f, 0.54f, 1.27f, 0.54f, 10, Color.Hex("E9B44C"), Palette.Cream);
        draft.Solid(1.2f, 1.3f, 1.2f);
    }

    /// <summary>A gate of red posts under a green roof, 3.6 m along x.</summary>
    public static void FeastGate(Draft draft)
    {
        var mesh = draft.mesh;
        var red = Color.Hex("B5372E");
        var gold = Color.Hex("E9B44C");
        var jade = Color.Hex("3E7F72");
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Box(side * 1.5f - 0.3f, 0, -0.3f, side * 1.5f + 0.3f, 0.4f, 0.3f, draft.district.kerb, bevel: 0.05f);
            mesh.Cylinder(side * 1.5f, 0, 0.4f, 0.17f, 3.4f, 0.16f, 8, red);
            // Each post gets its own box, placed by the scope. One box for the whole gate would
            // close the passage, which is 2.4 m wide between the two.
            using (mesh.At(side * 1.5f, 0, 0))
                draft.Solid(0.6f, 3, 0.6f);
        }
        // The posts stay, while the beam, roof and lanterns make way together.
        mesh.bone = Vertex.Canopy;
        mesh.Box(-1.8f, 2.7f, -0.12f, 1.8f, 3.25f, 0.12f, red, hasBottom: true);
        mesh.Box(-0.8f, 2.78f, -0.16f, 0.8f, 3.17f, 0.16f, gold, hasBottom: true);
        foreach (int way in BodyBuilder.Sides)
        {
            // In this loop way picks the front or back slope here, and the left or right end for
            // the gable, the ridge's horn and the lantern below. The point passed last is below
            // the roof, so the slope faces up and outwards.
            mesh.Face([new(-2.3f, 3.35f, way * 0.85f), new(2.3f, 3.35f, way * 0.85f), new(1.7f, 4, 0), new(-1.7f, 4, 0)],
                jade, new Vector3(0, 3, 0));
            // The underside is a face of its own, as the slope cannot be seen from below. Its
            // point is high above the roof, so it faces down.
            mesh.Face([new(-2.3f, 3.35f, way * 0.85f), new(2.3f, 3.35f, way * 0.85f), new(2.3f, 3.3f, 0), new(-2.3f, 3.3f, 0)],
                jade.Times(0.5f), new Vector3(0, 9, 0));
            mesh.Face([new(way * 2.3f, 3.35f, -0.85f), new(way * 2.3f, 3.35f, 0.85f), new(way * 1.7f, 4, 0)],
                jade.Times(0.85f), new Vector3(0, 3, 0));
            mesh.Bar(new(way * 1.7f, 4, 0), new(way * 2.1f, 4.35f, 0), 0.12f, gold, 0.04f);
            mesh.Blob(new(way * 0.9f, 2.3f, 0), new(0.3f, 0.26f, 0.3f), Color.Hex("E0392B").Glowing(0.75f),
                Color.Hex("E0392B").Glowing(0.95f), 1, 0);
        }
        mesh.Bar(new(-1.7f, 4, 0), new(1.7f, 4, 0), 0.14f, gold);
        mesh.bone = 0;
        draft.Shine(new(0, 2.2f, -0.8f), Color.Hex("FF8A5A"), 1.8f, 7);
    }

    /// <summary>Cut boughs and balls around the foot of a fir. They fill its tub while the tree makes way.</summary>
    private static void Boughs(Draft draft, float y, float radius)
    {
        // The heap grows with the tub: 0.31 m high for a radius of 1.25, and 0.21 m for 0.42.
        var (mesh, height) = (draft.mesh, 0.16f + radius * 0.12f);
        mesh.Cylinder(0, 0, y, radius, y + height, radius * 0.45f, 9, LowNeedles, HighNeedles);
        for (int i = 0; i < 5; i++)
        {
            var color = Flags[i % Flags.Length];
            // Five balls at steps of 72 degrees go once round. At this height the heap is about
            // 0.67 of the radius wide, so balls at 0.72 sit half sunk in its surface.
            var place = Headings.ToDirection(i * 72) * radius * 0.72f + new Vector3(0, y + height * 0.6f, 0);
            mesh.Blob(place, new Vector3(0.05f + radius * 0.05f), color.Glowing(0.8f), color.Glowing(1), i, 0);
        }
    }

    private static void Needles(Draft draft, float y, float radius, int skirts)
    {
        var mesh = draft.mesh;
        // The trunk ends at 0.6 of the radius, above the foot of the first skirt at 0.3, so its
        // top is hidden.
        mesh.Cylinder(0, 0, y, radius * 0.15f, y + radius * 0.6f, radius * 0.12f, 6, Palette.Wood);
        for (int i = 0; i < skirts; i++)
        {
            // Each skirt is narrower than the one below: with four skirts the widths are 1, 0.8,
            // 0.6 and 0.4 of the radius. They rise by 0.62 of the radius but are 0.95 high, so
            // each one covers the tip of the last.
            float wide = radius * (1 - i * 0.8f / skirts), foot = y + radius * (0.3f + i * 0.62f);
            mesh.Cylinder(0, 0, foot, wide, foot + radius * 0.95f, 0.06f, 9, LowNeedles, HighNeedles, hasBottom: true);
            for (int ball = 0; ball < 6; ball++)
            {
                // Each skirt turns its balls by another 30 degrees, half of their spacing, so they
                // hang above the gaps of the skirt below.
                var place = Headings.ToDirection(ball * 60 + i * 30) * wide * 0.93f + new Vector3(0, foot + radius * 0.06f, 0);
                var color = Flags[(ball + i) % Flags.Length];
                mesh.Blob(place, new Vector3(radius * 0.085f), color.Glowing(0.8f), color.Glowing(1), ball, 0);
            }
        }
    }

    /// <summary>A pole with an arm over the road, and a sagging line below the arm.</summary>
    private static void Reach(Draft draft, Action<MeshBuilder, Vector3, int> hang, int count)
    {
        const float Length = 4.2f, Height = 4.9f;
        var (mesh, iron) = (draft.mesh, draft.district.iron);
        // This foot stays visible when the pole makes way. The pole itself starts at 0.4, inside
        // the foot, so that no gap shows between them.
        mesh.Cylinder(0, 0, 0, 0.14f, 0.5f, 0.12f, 6, iron);
        mesh.bone = Vertex.Canopy;
        mesh.Bar(new(0, 0.4f, 0), new(0, Height + 0.3f, 0), 0.13f, iron);
        mesh.Bar(new(0, Height + 0.2f, 0), new(0, Height + 0.2f, Length), 0.07f, iron);
        var last = new Vector3(0, Height + 0.2f, 0);
        // The loop runs once more than there are things to hang, because the last piece of line
        // leads back up to the end of the arm.
        for (int i = 0; i <= count; i++)
        {
            // Things hang in the middle of equal shares of the arm: with a count of 4 at 0.125,
            // 0.375, 0.625 and 0.875 of its length. The sine lets the line sag most in the middle,
            // by up to 0.35 m.
            float share = (i + 0.5f) / count;
            var next = i == count ? new Vector3(0, Height + 0.2f, Length)
                : new Vector3(0, Height - MathF.Sin(share * MathF.PI) * 0.35f, share * Length);
            mesh.Bar(last, next, 0.03f, Palette.Ink);
            // The callback draws while the canopy bone is set, so what it hangs makes way with the
            // arm. It must leave the bone as it is.
            if (i < count)
                hang(mesh, next, i);
            last = next;
        }
        mesh.bone = 0;
        // Only the pole is solid, as the arm and its line are high above the road.
        draft.Solid(0.35f, 3, 0.35f);
        draft.Shine(new(0, 3.6f, Length / 2), Palette.Lamp, 1.8f, 8);
    }
}
