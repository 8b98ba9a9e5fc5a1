/*
 * Builds garden pieces into a draft in the same way as the street furniture: shapes into the mesh,
 * then one centred block through Solid. Districts supply most colours by position in their
 * accents, so a district needs at least four of them for all pieces here to work. Only the washing
 * line changes the mesh's bone, and it restores it before it ends.
 */
namespace Grimsquad.Content.City;

/// <summary>Things in the gardens behind houses.</summary>
internal static class Gardens
{
    /// <summary>A white picket fence, 3.4 m along x, with plants in front of it.</summary>
    public static void Fence(Draft draft)
    {
        var (mesh, trim) = (draft.mesh, draft.district.trim);
        // Odd pickets are 0.08 shorter, 0.87 against 0.95. With steps of 0.4 the last one ends at
        // 1.75, just inside the rails' end at 1.8.
        for (int i = 0; i < 9; i++)
            mesh.Box(-1.65f + i * 0.4f, 0, -0.04f, -1.45f + i * 0.4f, 0.95f - i % 2 * 0.08f, 0.04f, trim, foot: 0.75f);
        foreach (float y in (ReadOnlySpan<float>)[0.25f, 0.65f])
            mesh.Box(-1.7f, y, 0.04f, 1.8f, y + 0.1f, 0.09f, trim.Times(0.85f));
        var (low, high) = Greenery.Leaves(draft);
        for (int i = 0; i < 3; i++)
            mesh.Blob(new(-1 + i * 1.05f, 0.3f, -0.45f), new(0.42f, 0.4f, 0.34f), low, high, draft.chance.Range(0, 999));
        draft.Solid(3.5f, 1, 0.7f, z: -0.2f);
    }

    /// <summary>A washing line with sheets.</summary>
    public static void WashingLine(Draft draft)
    {
        var mesh = draft.mesh;
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Bar(new(side * 1.7f, 0, 0), new(side * 1.7f, 2, 0), 0.1f, Palette.Wood);
            mesh.Bar(new(side * 1.7f, 1.95f, -0.4f), new(side * 1.7f, 1.95f, 0.4f), 0.08f, Palette.Wood);
        }
        // Sheets and lines become canopy and can make way for the view, while the posts stay.
        mesh.bone = Vertex.Canopy;
        Color[] cloths = [Palette.Cream, draft.district.accents[1], Palette.Sage, draft.district.accents[3]];
        for (int i = 0; i < 4; i++)
        {
            // Even sheets hang at z -0.3 and odd ones at 0.3, under the two lines drawn below.
            float x = -1.45f + i * 0.75f, z = i % 2 * 0.6f - 0.3f, low = draft.chance.Range(0.7f, 1.1f);
            // Each sheet is drawn twice, turned away from a point far off on either side, so it
            // shows from the front and from behind.
            foreach (int side in BodyBuilder.Sides)
                mesh.Face([new(x, low, z + 0.08f), new(x + 0.62f, low, z + 0.02f), new(x + 0.62f, 1.94f, z), new(x, 1.94f, z)],
                    Color.Mix(cloths[i], Palette.Cream, 0.35f), new Vector3(x, 1, z + side * 9));
        }
        foreach (int side in BodyBuilder.Sides)
            mesh.Bar(new(-1.7f, 1.95f, side * 0.3f), new(1.7f, 1.95f, side * 0.3f), 0.025f, Palette.DarkMetal);
        mesh.bone = 0;
        draft.Solid(3.5f, 1.9f, 0.8f);
    }

    /// <summary>A raised bed with rows of cabbages.</summary>
    public static void Vegetables(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-1.6f, 0, -1.1f, 1.6f, 0.32f, 1.1f, Palette.Wood, foot: 0.8f);
        mesh.Ground(-1.5f, -1, 1.5f, 1, 0.33f, Palette.Wood.Times(0.5f));
        // Whole-number division gives the row and the remainder the column: i = 5 is row 1, column
        // 1, at x -0.4 and z 0. The index is also the seed, so the cabbages look the same in each
        // bed, and the middle row has its own colour.
        for (int i = 0; i < 12; i++)
            mesh.Blob(new(-1.2f + i % 4 * 0.8f, 0.4f, -0.65f + i / 4 * 0.65f), new(0.26f, 0.2f, 0.24f), Palette.DarkLeaf,
                i / 4 == 1 ? Color.Hex("9A7A9A") : Palette.LightLeaf, i);
        mesh.Bar(new(1.3f, 0.3f, 0.9f), new(1.4f, 1.5f, 0.9f), 0.07f, Palette.Wood);
        draft.Solid(3.2f, 0.6f, 2.2f);
    }

    /// <summary>Two swings, one swung forwards and one back.</summary>
    public static void Swings(Draft draft)
    {
        var (mesh, paint) = (draft.mesh, draft.district.accents[1]);
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Bar(new(side * 1.7f, 0, -0.8f), new(side * 1.5f, 2.4f, 0), 0.12f, paint);
            mesh.Bar(new(side * 1.7f, 0, 0.8f), new(side * 1.5f, 2.4f, 0), 0.12f, paint);
            // The sign of the side swings one seat to z 0.25 and the other to -0.25, with ropes
            // and seat sharing the value so that they meet.
            float sway = side * 0.25f;
            foreach (int rope in BodyBuilder.Sides)
                mesh.Bar(new(side * 0.7f + rope * 0.25f, 2.35f, 0), new(side * 0.7f + rope * 0.25f, 0.55f, sway), 0.035f, Palette.Ink);
            mesh.Box(side * 0.7f - 0.3f, 0.5f, sway - 0.13f, side * 0.7f + 0.3f, 0.56f, sway + 0.13f, Palette.Mustard, hasBottom: true);
        }
        mesh.Bar(new(-1.55f, 2.38f, 0), new(1.55f, 2.38f, 0), 0.13f, paint);
        draft.Solid(3.5f, 2, 1.7f);
    }
}
