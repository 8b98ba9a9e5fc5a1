/*
 * Draws goods and rubbish, either as single props or as arrangements of them. Single props such as
 * Crate, Barrel and Pallet write to the draft's mesh and end with a solid of about their own size.
 * Arrangements call those builders again, through draft.Put for things on the ground and through
 * mesh.At for crates that stand higher, as Put takes no height. Shades, counts and some offsets
 * come from draft.chance, so copies of a prop differ.
 */
namespace Grimsquad.Content.City;

/// <summary>Crates, barrels, pallets and bins.</summary>
internal static class Loads
{
    public static void Crate(Draft draft) => Crate(draft, 1);

    /// <summary>
    /// The boards' width is a share of the size, so the pattern scales with the crate. At size 1 a
    /// board is 0.13 m wide and the brace runs from x = -0.37 at the bottom to 0.37 at the top.
    /// </summary>
    public static void Crate(Draft draft, float size)
    {
        var (mesh, half) = (draft.mesh, size / 2);
        var wood = Palette.Wood.Times(draft.chance.Range(0.95f, 1.25f));
        float board = size * 0.13f;
        mesh.Box(-half, 0, -half, half, size, half, wood, foot: 0.75f);
        // Lies 0.005 m above the lid, as two surfaces at the same height would flicker.
        mesh.Ground(board - half, board - half, half - board, half - board, size + 0.005f, wood.Times(0.82f));
        for (int heading = 0; heading < 360; heading += 90)
        {
            // Moves out to the front face first and then turns about the crate's middle, which
            // gives four sides. In the other order, all four panels would land on the same side.
            using (mesh.At(Matrix4x4.CreateTranslation(0, 0, -half) * Matrix4x4.CreateFromQuaternion(Headings.ToRotation(heading))))
            {
                mesh.Pane(board - half, board, half - board, size - board, 0.006f, wood.Times(0.72f));
                // The brace lies at 0.012 m, in front of the panel at 0.006. The last argument is
                // a point inside the crate, which the face looks away from.
                mesh.Face([new(board - half, board, -0.012f), new(2 * board - half, board, -0.012f),
                    new(half - board, size - board, -0.012f),
                    new(half - 2 * board, size - board, -0.012f)], wood, Vector3.UnitZ);
            }
        }
        draft.Solid(size, size, size);
    }

    /// <summary>Two crates with a smaller one on top.</summary>
    public static void Crates(Draft draft)
    {
        draft.Put(-0.55f, 0, 6, stack => Crate(stack, 1));
        draft.Put(0.55f, 0.1f, -12, stack => Crate(stack, 0.85f));
        // The height of 1 is the size of the left crate, which carries this one. Change both
        // together.
        using (draft.mesh.At(-0.35f, 1, 0.05f, 30))
            Crate(draft, 0.65f);
    }

    /// <summary>Crates in a row, with a second layer.</summary>
    public static void CrateStack(Draft draft)
    {
        // Crates of 0.96 m stand 1 m apart, so the small random shifts and turns seldom make them
        // touch.
        for (int i = 0; i < 3; i++)
            draft.Put(i - 1, draft.chance.Range(-0.06f, 0.06f), draft.chance.Range(-3f, 3f), static stack => Crate(stack, 0.96f));
        // The second layer starts at 0.96, the height of the first. At x = -0.5 this crate rests
        // on the left and middle ones, and the optional one at 0.5 on the middle and right ones.
        using (draft.mesh.At(-0.5f, 0.96f, 0, 2))
            Crate(draft, 0.9f);
        if (draft.chance.value < 0.5f)
        {
            using (draft.mesh.At(0.5f, 0.96f, 0, -4))
                Crate(draft, 0.8f);
        }
    }

    /// <summary>Four pallets side by side.</summary>
    public static void PalletStack(Draft draft)
    {
        // i % 2 picks the column and i / 2 the row. Pallets of 1.2 by 1 m at steps of 1.3 and 1.1
        // m leave a gap of 0.1 m both ways.
        for (int i = 0; i < 4; i++)
            draft.Put(i % 2 * 1.3f - 0.65f, i / 2 * 1.1f - 0.55f, 0, Pallet);
    }

    /// <summary>Barrels in two rows.</summary>
    public static void BarrelRow(Draft draft)
    {
        // Four columns and two rows, centred on the draft: x runs from -1.11 to 1.11. The step of
        // 0.74 m is just more than a barrel's widest part, 0.71 m.
        for (int i = 0; i < 8; i++)
            draft.Put(i % 4 * 0.74f - 1.11f, i / 4 * 0.74f - 0.37f, 0, Barrel);
    }

    public static void Barrel(Draft draft)
    {
        var mesh = draft.mesh;
        // The upper bound is the array's length, so Range must leave it out for whole numbers, and
        // the district needs at least one accent.
        var paint = draft.district.accents[draft.chance.Range(0, draft.district.accents.Length)];
        mesh.Cylinder(0, 0, 0, 0.33f, 0.9f, 0.33f, 8, paint.Times(0.8f), paint.Times(1.1f));
        mesh.Cylinder(0, 0, 0.4f, 0.355f, 0.52f, 0.355f, 8, paint.Times(0.7f));
        mesh.Cylinder(0, 0, 0.9f, 0.26f, 0.91f, 0.26f, 6, paint.Times(0.65f));
        draft.Solid(0.68f, 0.9f, 0.68f);
    }

    public static void Barrels(Draft draft)
    {
        // The closest pair is about 0.77 m apart, so the barrels don't overlap at their bands,
        // which are 0.71 m across.
        draft.Put(-0.4f, 0, 0, Barrel);
        draft.Put(0.38f, 0.15f, 0, Barrel);
        draft.Put(0.05f, -0.62f, 0, Barrel);
    }

    /// <summary>Pallets with sacks or boxes on them.</summary>
    public static void Pallet(Draft draft)
    {
        var (mesh, chance) = (draft.mesh, draft.chance);
        // One to three pallets, each 0.16 m high: a dark base of 0.08 m and a lighter deck of 0.08
        // m.
        int high = chance.Range(1, 4);
        for (int i = 0; i < high; i++)
        {
            mesh.Box(-0.54f, i * 0.16f, -0.46f, 0.54f, i * 0.16f + 0.08f, 0.46f, Palette.Wood.Times(0.5f));
            mesh.Box(-0.6f, i * 0.16f + 0.08f, -0.5f, 0.6f, i * 0.16f + 0.16f, 0.5f, Palette.Wood.Times(1.1f));
        }
        float top = high * 0.16f;
        for (int i = 0; i < 4; i++)
        {
            float x = i % 2 * 0.56f - 0.28f, z = i / 2 * 0.46f - 0.23f, height = chance.Range(0.25f, 0.6f);
            mesh.Box(x - 0.26f, top, z - 0.21f, x + 0.26f, top + height, z + 0.21f,
                Color.Mix(Palette.Cream, Palette.Wood, chance.Range(0.1f, 0.5f)), foot: 0.8f);
        }
        // The load's height is random, from 0.25 to 0.6 m, but the solid allows a fixed 0.5 m for
        // it.
        draft.Solid(1.2f, top + 0.5f, 1);
    }

    /// <summary>An open skip for rubbish, 2.2 m along x.</summary>
    public static void Dumpster(Draft draft)
    {
        var (mesh, paint) = (draft.mesh, draft.district.accents[0]);
        // Lists the corners in the same order at any height, so that Loft joins matching ones. The
        // arguments are the height and half the width and depth.
        static Vector3[] Ring(float y, float x, float z) => [new(-x, y, -z), new(x, y, -z), new(x, y, z), new(-x, y, z)];
        mesh.Loft([Ring(0.1f, 0.95f, 0.5f), Ring(1.15f, 1.1f, 0.65f)], [paint.Times(0.6f), paint], hasBottom: false, hasTop: false);
        // The skip has no top, so a dark sheet at 0.95 serves as its contents. At that height the
        // walls are about 1.07 by 0.62 from the middle, which just encloses the sheet.
        mesh.Ground(-1.05f, -0.6f, 1.05f, 0.6f, 0.95f, Palette.Ink);
        mesh.Blob(new(0.5f, 0.95f, 0.1f), new(0.45f, 0.3f, 0.4f), Palette.Ink, Palette.Plum, 4);
        // The ribs lean outwards and spread from steps of 0.42 to 0.47 m, following the walls,
        // which widen towards the top.
        for (int i = -2; i <= 2; i++)
            mesh.Bar(new(i * 0.42f, 0.15f, -0.55f), new(i * 0.47f, 1.1f, -0.66f), 0.08f, paint.Times(0.8f));
        mesh.Box(-1.15f, 1.15f, -0.7f, 0, 1.24f, 0.7f, Palette.DarkMetal, bevel: 0.03f, hasBottom: true);
        using (mesh.At(Matrix4x4.CreateRotationX(-1.2f) * Matrix4x4.CreateTranslation(0, 1.2f, 0.6f)))
            mesh.Box(0.03f, 0, -1.3f, 1.15f, 0.08f, 0, Palette.DarkMetal, hasBottom: true);
        draft.Solid(2.2f, 1.25f, 1.3f);
    }

    /// <summary>A bin on wheels.</summary>
    public static void WheeledBin(Draft draft)
    {
        var paint = draft.chance.value < 0.5f ? Palette.DarkLeaf : Palette.Slate;
        // The vectors hold a height, then half the width and half the depth there, so the bin
        // widens upwards.
        draft.mesh.Body(paint, 0, new(0.05f, 0.24f, 0.26f), new(0.98f, 0.3f, 0.34f));
        draft.mesh.Box(-0.33f, 0.98f, -0.38f, 0.33f, 1.08f, 0.37f, paint.Times(0.75f), bevel: 0.05f, hasBottom: true);
        draft.Solid(0.62f, 1.05f, 0.7f);
    }

    /// <summary>Bags of rubbish that people can walk through.</summary>
    public static void Bags(Draft draft)
    {
        int count = draft.chance.Range(2, 5);
        for (int i = 0; i < count; i++)
        {
            // The middle is at 0.12 but the bag reaches 0.2 down, so it sinks into the ground and
            // seems to sag.
            var at = new Vector3(draft.chance.Range(-0.45f, 0.45f), 0.12f, draft.chance.Range(-0.35f, 0.35f));
            draft.mesh.Blob(at, new(0.36f, 0.2f, 0.34f), Palette.Ink, Color.Hex("4B4468"), draft.chance.Range(0, 999));
        }
    }
}
