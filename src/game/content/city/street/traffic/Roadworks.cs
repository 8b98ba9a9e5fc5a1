/*
 * Draws the things that block or mark off a road, and combines them into larger scenes. Roadblock
 * and Dig place Barrier, Cone and Trestle through draft.Put, so these can also be used alone.
 * Barrier, Trestle and Sandbags add their own solids, while Dig adds one more for the ground
 * between its fences.
 */
namespace Grimsquad.Content.City;

/// <summary>Barriers and other things that close roads.</summary>
internal static class Roadworks
{
    /// <summary>A concrete barrier, 2.2 m along x.</summary>
    public static void Barrier(Draft draft)
    {
        var mesh = draft.mesh;
        // Gives the barrier's outline at a height, always 2.2 m long, with half its depth as the
        // argument. Three of these make the wide foot and the narrow top.
        static Vector3[] Ring(float y, float half) => [new(-1.1f, y, -half), new(1.1f, y, -half), new(1.1f, y, half), new(-1.1f, y, half)];
        mesh.Loft([Ring(0, 0.32f), Ring(0.3f, 0.26f), Ring(0.85f, 0.11f)],
            [Palette.Kerb.Times(0.7f), Palette.Kerb, Palette.Kerb], hasBottom: false);
        for (int i = 0; i < 4; i++)
        {
            float x = -1 + i * 0.5f;
            foreach (int side in BodyBuilder.Sides)
            {
                // The stripes follow the sloping wall just outside it: at 0.48 m the wall is about
                // 0.211 from the middle and the stripe 0.215. Changing the rings above means
                // moving the stripes. The last point lies inside the barrier, so it turns the
                // stripes outwards on both sides.
                mesh.Face([new(x, 0.48f, side * 0.215f), new(x + 0.25f, 0.48f, side * 0.215f), new(x + 0.4f, 0.74f, side * 0.155f),
                    new(x + 0.15f, 0.74f, side * 0.155f)],
                    Palette.Orange, new Vector3(0, 0.4f, 0));
            }
        }
        draft.Solid(2.2f, 0.9f, 0.55f);
    }

    /// <summary>Barriers across a lane, with cones.</summary>
    public static void Roadblock(Draft draft)
    {
        // Before turning, the barriers reach from -2.3 to -0.1 and from 0.15 to 2.35, which leaves
        // a gap too narrow to drive through.
        draft.Put(-1.2f, 0, draft.chance.Range(-9f, 9f), Barrier);
        draft.Put(1.25f, 0.2f, draft.chance.Range(-9f, 9f), Barrier);
        draft.Put(-2.2f, 1, 0, Cone);
        draft.Put(2, 1.1f, 0, Cone);
        draft.Put(0.1f, -0.9f, 0, Cone);
    }

    /// <summary>A hole with fences around it.</summary>
    public static void Dig(Draft draft)
    {
        // The hole is only a dark patch 0.055 m above the ground, so nothing is cut out of the
        // road.
        draft.mesh.Ground(-0.9f, -1.2f, 0.9f, 1.2f, 0.055f, Palette.Wood.Times(0.4f));
        draft.mesh.Blob(new(0.2f, 0.1f, 2), new(1, 0.5f, 0.6f), Palette.Wood.Times(0.6f), Palette.Wood.Times(0.9f), 3, 0.2f);
        draft.Put(0, -1.6f, 4, Trestle);
        draft.Put(-1.3f, 0, 86, Trestle);
        draft.Put(1.3f, 0.4f, 95, Trestle);
        // Shifted by 0.5, the solid runs from z = -1.3 to 2.3. It covers the hole and most of the
        // heap of earth, which closes the side without a fence.
        draft.Solid(2.4f, 0.5f, 3.6f, z: 0.5f);
    }

    /// <summary>A traffic cone. It can be kicked aside, so it isn't solid.</summary>
    public static void Cone(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-0.24f, 0, -0.24f, 0.24f, 0.06f, 0.24f, Palette.DarkMetal);
        // Each section starts with the radius at which the one below ends, so the cone's outline
        // has no steps.
        mesh.Cylinder(0, 0, 0.06f, 0.18f, 0.3f, 0.12f, 7, Palette.Orange);
        mesh.Cylinder(0, 0, 0.3f, 0.12f, 0.45f, 0.085f, 7, Palette.Cream);
        mesh.Cylinder(0, 0, 0.45f, 0.085f, 0.7f, 0.03f, 7, Palette.Orange);
    }

    /// <summary>A fence panel on feet, 2.4 m along x.</summary>
    public static void Trestle(Draft draft)
    {
        var mesh = draft.mesh;
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Bar(new(side, 0, -0.35f), new(side, 1, 0), 0.08f, Palette.DarkMetal);
            mesh.Bar(new(side, 0, 0.35f), new(side, 1, 0), 0.08f, Palette.DarkMetal);
        }
        foreach (float y in (ReadOnlySpan<float>)[0.45f, 0.8f])
        {
            // Six pieces of 0.4 m fill the 2.4 m from -1.2 to 1.2, in alternating colours.
            for (int i = 0; i < 6; i++)
                mesh.Box(-1.2f + i * 0.4f, y, -0.05f, -0.8f + i * 0.4f, y + 0.22f, 0.05f,
                    i % 2 == 0 ? Palette.Orange : Palette.Cream, hasBottom: true);
        }
        draft.Solid(2.4f, 1.05f, 0.5f);
    }

    /// <summary>A low wall of sandbags.</summary>
    public static void Sandbags(Draft draft)
    {
        var sack = Color.Hex("A99878");
        for (int row = 0; row < 2; row++)
        {
            int count = 4 - row % 2;
            for (int i = 0; i < count; i++)
            {
                // Centres each row: four bags lie at -0.93, -0.31, 0.31 and 0.93, and the three
                // above at -0.62, 0 and 0.62, over the joints. This needs the division by 2f, as
                // whole numbers would shift the lower row. Rows rise by 0.27 while bags are 0.3
                // high, so they press into each other.
                using (draft.mesh.At((i - (count - 1) / 2f) * 0.62f, row * 0.27f, 0, draft.chance.Range(-7f, 7f)))
                    draft.mesh.Box(-0.31f, 0, -0.26f, 0.31f, 0.3f, 0.26f, sack.Times(draft.chance.Range(0.85f, 1.08f)),
                        bevel: 0.1f, foot: 0.8f);
            }
        }
        draft.Solid(2.5f, 0.6f, 0.55f);
    }
}
