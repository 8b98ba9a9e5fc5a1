/*
 * Builds small groups of street objects around a local origin, on the strip near z = -1.2. The
 * methods take a Draft and either place finished models with Put, giving x, z, angle and model, or
 * draw straight into draft.mesh inside an At scope. Models such as FireBarrel are written around
 * their own origin, so that Camp here and Shelters.Outpost can both place them. Random positions,
 * angles and colours come from draft.chance, so adding or reordering draws changes what follows
 * from it.
 */
namespace Grimsquad.Content.City;

/// <summary>Things in the half of a pavement away from the road, with room to pass on both sides.</summary>
internal static class Nooks
{
    /// <summary>
    /// The groups place their pieces at this z or at most 0.4 off it, so a change moves them
    /// together.
    /// </summary>
    private const float Inner = -1.2f;

    public static void Tree(Draft draft) => draft.Put(draft.chance.Range(-1.2f, 1.2f), Inner, 0, Greenery.StreetTree);

    public static void Benches(Draft draft)
    {
        draft.Put(-1.1f, Inner, 0, Furniture.Bench);
        draft.Put(0.6f, Inner - 0.1f, 0, Greenery.Tub);
        draft.Put(1.7f, Inner, 0, Furniture.Bin);
    }

    public static void Flowers(Draft draft) => draft.Put(0, Inner, 0, Greenery.Bed);

    public static void Cafe(Draft draft)
    {
        draft.Put(-1.1f, Inner, 12, Furniture.CafeTable);
        draft.Put(1.3f, Inner - 0.1f, -20, Furniture.CafeTable);
    }

    /// <summary>Abandoned suitcases. They lie flat, because people walk over them.</summary>
    public static void Luggage(Draft draft)
    {
        Color[] colors = [Palette.Brick, Palette.Slate, Palette.Wood, Palette.Mustard, Palette.Teal];
        // The cases lie 0.55 apart, at x = -0.9, -0.35, 0.2 and 0.75. No Solid is added, so they
        // don't block the way.
        for (int i = 0; i < 4; i++)
        {
            using (draft.mesh.At(-0.9f + i * 0.55f, 0, Inner + draft.chance.Range(-0.4f, 0.4f), draft.chance.Range(0f, 360f)))
            {
                float depth = i == 2 ? 0.35f : draft.chance.Range(0.5f, 0.7f);
                // The modulo keeps the index within the five colours: i = 3 with a draw of 4 gives
                // 7 % 5 = 2, Wood. Two cases may get the same colour.
                draft.mesh.Box(-0.3f, 0.03f, -0.13f, 0.3f, 0.24f, depth - 0.13f, colors[(i + draft.chance.Range(0, 5)) % 5],
                    bevel: 0.05f, foot: 0.85f);
                // The straps lie at 0.25, just above the lid at 0.24, so that the two surfaces
                // don't coincide.
                foreach (int side in BodyBuilder.Sides)
                    draft.mesh.Ground(side * 0.17f - 0.03f, -0.1f, side * 0.17f + 0.03f, depth - 0.16f, 0.25f, Palette.Ink);
                draft.mesh.Box(-0.1f, 0.1f, depth - 0.13f, 0.1f, 0.15f, depth - 0.06f, Palette.Ink);
            }
        }
    }

    /// <summary>A tent beside a burning barrel.</summary>
    public static void Camp(Draft draft)
    {
        // The tent is drawn along z, so a turn of about 90 degrees lays its ridge along the
        // pavement.
        using (draft.mesh.At(-0.9f, 0, Inner, 90 + draft.chance.Range(-15f, 15f)))
        {
            var cloth = draft.district.accents[draft.chance.Range(0, draft.district.accents.Length)];
            foreach (int side in BodyBuilder.Sides)
                draft.mesh.Face([new(side * 0.8f, 0, -1), new(side * 0.8f, 0, 1), new(0, 1.15f, 0.85f), new(0, 1.15f, -0.85f)],
                    cloth.Times(side < 0 ? 1 : 0.9f), new Vector3(0, 0.2f, 0));
            foreach (int end in BodyBuilder.Sides)
                draft.mesh.Face([new(-0.8f, 0, end), new(0.8f, 0, end), new(0, 1.15f, end * 0.85f)],
                    end < 0 ? Palette.Ink : cloth.Times(0.8f),
                    new Vector3(0, 0.2f, 0));
            draft.Solid(1.5f, 1.1f, 2);
        }
        draft.Put(1.2f, Inner + 0.1f, 0, FireBarrel);
        draft.Put(2, Inner - 0.4f, 20, crate => Loads.Crate(crate, 0.5f));
    }

    /// <summary>A burning barrel.</summary>
    public static void FireBarrel(Draft draft)
    {
        draft.mesh.Cylinder(0, 0, 0, 0.33f, 0.9f, 0.33f, 9, Color.Hex("4B3B44"), Color.Hex("6B4A4A"));
        // The embers lie 0.01 above the barrel's top and are 0.04 narrower, which leaves a rim.
        draft.mesh.Cylinder(0, 0, 0.9f, 0.29f, 0.91f, 0.29f, 9, Color.Hex("FF9A4A").Glowing(0.9f));
        for (int i = 0; i < 4; i++)
        {
            // Four tongues at 20, 110, 200 and 290 degrees. Odd ones reach 1.15, even ones 1.05,
            // and they start at 0.85, below the embers, so no gap shows.
            var way = Headings.ToDirection(i * 90 + 20) * 0.14f;
            draft.mesh.Cylinder(way.X, way.Z, 0.85f, 0.12f, 1.05f + i % 2 * 0.1f, 0.01f, 4, Color.Hex("FF8A3A").Glowing(0.9f),
                Palette.Lamp.Glowing(1));
        }
        draft.Solid(0.68f, 1, 0.68f);
        draft.Shine(new(0, 1.3f, 0), Color.Hex("FF9A55"), 2.6f, 7, isFire: true);
        draft.Burn(new(0, 1, 0));
    }

    /// <summary>A barricade of furniture.</summary>
    public static void Barricade(Draft draft)
    {
        var mesh = draft.mesh;
        draft.Put(-1.2f, Inner, 14, Loads.Crate);
        draft.Put(1.35f, Inner, -8, Roadworks.Sandbags);
        using (mesh.At(0, 0, Inner - 0.1f, 5))
        {
            mesh.Box(-0.45f, 0, -0.3f, 0.45f, 1.5f, 0.25f, Palette.Wood.Times(0.9f), bevel: 0.04f, foot: 0.7f);
            // Moves the origin to the front of the cupboard, so that the doors need just a 0.01
            // offset. The darker wood shows in the 0.04 gap between them.
            using (mesh.At(0, 0, -0.3f))
            {
                mesh.Pane(-0.38f, 0.1f, -0.02f, 1.4f, 0.01f, Palette.Wood.Times(1.15f));
                mesh.Pane(0.02f, 0.1f, 0.38f, 1.4f, 0.01f, Palette.Wood.Times(1.15f));
            }
            draft.Solid(0.9f, 1.5f, 0.6f);
        }
    }

    public static void Freight(Draft draft)
    {
        draft.Put(-0.9f, Inner, -6, Loads.Pallet);
        draft.Put(0.8f, Inner - 0.1f, 12, Loads.Crates);
    }

    public static void Bushes(Draft draft)
    {
        draft.Put(-1, Inner, 0, static hedge => Greenery.Hedge(hedge, 2));
        draft.Put(1.1f, Inner, 0, Greenery.Tub);
    }

    public static void Cycles(Draft draft) => draft.Put(0, Inner, 0, Furniture.CycleRack);
}
