/*
 * Draws small props that stand against a house wall, with the wall at negative z and the street at
 * positive z. The simple arrangements pass shared props to Put with an x, a z and a heading in
 * degrees. Menu and Machine build their own shapes in the draft's mesh and then register what
 * blocks the way, and Machine adds a hum and a light. Random choices come from the draft's
 * generator, so adding or reordering a draw changes what follows it.
 */
namespace Grimsquad.Content.City;

/// <summary>Small things in front of the walls of houses. The wall is behind them.</summary>
internal static class BesideWalls
{
    public static void TwoTubs(Draft draft)
    {
        draft.Put(-0.7f, 0, 0, Greenery.Tub);
        draft.Put(0.7f, 0, 0, Greenery.Tub);
    }

    public static void Bench(Draft draft) => Furniture.Bench(draft);

    public static void Bins(Draft draft)
    {
        draft.Put(-0.45f, -0.1f, 4, Loads.WheeledBin);
        draft.Put(0.4f, -0.1f, -8, Loads.WheeledBin);
        draft.Put(1.05f, 0, 0, Loads.Bags);
    }

    public static void Boxes(Draft draft)
    {
        // Put takes an action with a draft alone, so the lambda supplies the size of the crate.
        draft.Put(-0.5f, 0, 8, static crate => Loads.Crate(crate, 0.7f));
        draft.Put(0.35f, 0.05f, -15, static crate => Loads.Crate(crate, 0.55f));
    }

    public static void Shrubs(Draft draft) => Greenery.Bed(draft, 1.9f, 0.7f);

    /// <summary>A menu board.</summary>
    public static void Menu(Draft draft)
    {
        var mesh = draft.mesh;
        // The board stands 0.2 m from the origin and turns by up to 20 degrees either way. All
        // that follows in this scope turns with it, the solid box included.
        using (mesh.At(0, 0, 0.2f, draft.chance.Range(-20f, 20f)))
        {
            // Two boards lean together: each is 0.28 m from the middle at its foot and 0.03 m at
            // its top. The point passed last lies between them, so that both faces look outwards.
            foreach (int side in BodyBuilder.Sides)
            {
                mesh.Face([new(-0.32f, 0, side * 0.28f), new(0.32f, 0, side * 0.28f), new(0.32f, 1.1f, side * 0.03f),
                    new(-0.32f, 1.1f, side * 0.03f)],
                    Palette.Wood, Vector3.Zero);
                // This follows the slope of the wood about 0.015 m in front of it. At a height of
                // 0.2 the wood is at 0.235 and this at 0.25, so the two surfaces do not coincide.
                mesh.Face([new(-0.26f, 0.2f, side * 0.25f), new(0.26f, 0.2f, side * 0.25f), new(0.26f, 1, side * 0.068f),
                    new(-0.26f, 1, side * 0.068f)], Palette.Ink, Vector3.Zero);
                for (int i = 0; i < 3; i++)
                {
                    // The lines of writing are at heights 0.4, 0.6 and 0.8, and z shrinks from
                    // 0.212 to 0.122 to stay just in front of the leaning panel. If the slope of
                    // the panel changes, these numbers must change too.
                    float y = 0.4f + i * 0.2f, z = side * (0.212f - i * 0.045f);
                    mesh.Face([new(-0.18f, y, z), new(0.14f - i * 0.05f, y, z), new(0.14f - i * 0.05f, y + 0.05f, z - side * 0.01f),
                        new(-0.18f, y + 0.05f, z - side * 0.01f)], Palette.Cream, Vector3.Zero);
                }
            }
            draft.Solid(0.64f, 1.1f, 0.5f);
        }
    }

    /// <summary>A vending machine. A picture of a can on its sides and back tells what it is from wherever it is seen.</summary>
    public static void Machine(Draft draft)
    {
        var mesh = draft.mesh;
        var paint = draft.district.accents[draft.chance.Range(0, draft.district.accents.Length)];
        mesh.Box(-0.5f, 0, -0.35f, 0.5f, 1.9f, 0.35f, paint, bevel: 0.05f, foot: 0.8f);
        // Panes face negative z, so the front is turned by 180 degrees to face the street.
        using (mesh.At(0, 0, 0.35f, 180))
        {
            mesh.Pane(-0.2f, 0.6f, 0.42f, 1.75f, 0.01f, Palette.LightGlass.Lit(0.8f), Palette.Cream.Lit(0.8f));
            for (int i = 0; i < 3; i++)
                mesh.Pane(-0.16f, 0.75f + i * 0.32f, 0.38f, 0.87f + i * 0.32f, 0.02f, Palette.Brick);
            mesh.Pane(-0.42f, 0.25f, 0.42f, 0.45f, 0.01f, Palette.Ink);
        }
        // Each half is the distance from the middle to that side: 0.35 for the back and 0.5 for
        // the ends. The matrix moves the picture out first and then turns it around the middle, so
        // the order of the factors matters.
        foreach (var (heading, half) in (ReadOnlySpan<(int, float)>)[(0, 0.35f), (90, 0.5f), (270, 0.5f)])
        {
            using (mesh.At(Matrix4x4.CreateTranslation(0, 0, -half) * Matrix4x4.CreateFromQuaternion(Headings.ToRotation(heading))))
            {
                // The fifth number of each pane is its distance from the wall of the machine.
                // Layers that overlap need different ones, here 0.012, 0.02 and 0.026, so that the
                // band stays in front of the can.
                mesh.Pane(-0.28f, 0.62f, 0.28f, 1.72f, 0.012f, Palette.Cream);
                mesh.Pane(-0.15f, 0.82f, 0.15f, 1.42f, 0.02f, Palette.Brick);
                mesh.Pane(-0.15f, 1.05f, 0.15f, 1.2f, 0.026f, Palette.Cream);
                mesh.Pane(-0.11f, 1.42f, 0.11f, 1.5f, 0.02f, Palette.Metal);
                mesh.Pane(-0.25f, 0.2f, 0.25f, 0.42f, 0.012f, Palette.Ink);
            }
        }
        mesh.Box(-0.52f, 1.86f, -0.37f, 0.52f, 2, 0.37f, Palette.Cream, bevel: 0.04f, hasBottom: true);
        draft.Solid(1, 1.9f, 0.7f);
        draft.Hum(new(0, 1, 0));
        draft.Shine(new(0, 1.2f, 1), Palette.Cream, 0.7f, 3.5f);
    }
}
