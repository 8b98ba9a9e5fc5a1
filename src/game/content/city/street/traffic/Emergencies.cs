namespace Grimsquad.Content.City;

/// <summary>Emergency equipment.</summary>
internal static class Emergencies
{
    /// <summary>A generator on a trailer, with a panel of lamps.</summary>
    public static void Generator(Draft draft)
    {
        Machine(draft.mesh);
        draft.Solid(2.7f, 1.7f, 1.6f);
        draft.Hum(new(0, 1, 0));
        draft.Shine(new(0.8f, 1.4f, -1.4f), Palette.Lamp, 1.3f, 6);
    }

    /// <summary>The generator's mesh, along x.</summary>
    public static void Machine(MeshBuilder mesh)
    {
        mesh.Box(-1.3f, 0.35f, -0.75f, 1.3f, 1.65f, 0.75f, Palette.Mustard, bevel: 0.1f, chamfer: 0.08f, foot: 0.75f, hasBottom: true);
        for (int i = 0; i < 5; i++)
            mesh.Box(-1 + i * 0.28f, 0.7f, -0.78f, -0.84f + i * 0.28f, 1.35f, -0.74f, Palette.DarkMetal);
        mesh.Box(0.5f, 0.85f, -0.8f, 1.1f, 1.35f, -0.74f, Palette.Ink);
        for (int i = 0; i < 3; i++)
            mesh.Box(0.58f + i * 0.17f, 1.15f, -0.83f, 0.68f + i * 0.17f,
                1.25f, -0.79f, (i == 0 ? Palette.Brick : Color.Hex("4FD08A")).Glowing(1));
        mesh.Cylinder(-0.9f, 0.3f, 1.65f, 0.1f, 2.2f, 0.1f, 6, Palette.DarkMetal);
        foreach (int side in BodyBuilder.Sides)
            mesh.Box(side * 0.8f - 0.25f, 0, -0.85f, side * 0.8f + 0.25f, 0.5f, 0.85f, Palette.Ink, chamfer: 0.1f);
        mesh.Bar(new(1.3f, 0.45f, 0), new(2.2f, 0.3f, 0), 0.1f, Palette.DarkMetal);
    }

    /// <summary>A fuel lorry, 8 m along z.</summary>
    public static void FuelLorry(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-1.15f, 0.5f, 2.1f, 1.15f, 2.5f, 4, Palette.Brick, bevel: 0.12f, chamfer: 0.15f, foot: 0.8f, hasBottom: true);
        mesh.Box(-1, 1.5f, 3.98f, 1, 2.25f, 4.03f, Palette.Glass);
        mesh.Box(-1, 0.55f, -4, 1, 0.85f, 2.1f, Palette.DarkMetal, hasBottom: true);
        using (mesh.At(Matrix4x4.CreateFromQuaternion(Headings.ToRotation(90, 0, 0)) * Matrix4x4.CreateTranslation(0, 1.75f, -1)))
        {
            mesh.Cylinder(0, 0, -2.9f, 1, 2.9f, 1, 10, Palette.Cream, hasBottom: true);
            foreach (float y in (ReadOnlySpan<float>)[-1.6f, 1.2f])
                mesh.Cylinder(0, 0, y, 1.03f, y + 0.35f, 1.03f, 10, Palette.Brick);
        }
        for (int i = 0; i < 6; i++)
            mesh.Box(i % 2 * 1.9f - 1.2f, 0, -3.4f + i / 2 * 2.9f, i % 2 * 1.9f - 0.7f,
                0.83f, -2.5f + i / 2 * 2.9f, Palette.Ink, chamfer: 0.12f);
        draft.Solid(2.4f, 2.7f, 8);
    }

    /// <summary>The rope of a tower's bell, in a frame at the tower's foot.</summary>
    public static void BellRope(Draft draft)
    {
        var mesh = draft.mesh;
        foreach (int side in BodyBuilder.Sides)
            mesh.Box(side * 0.7f - 0.1f, 0, -0.1f, side * 0.7f + 0.1f, 3.1f, 0.1f, Palette.Wood, foot: 0.8f);
        mesh.Box(-0.95f, 3.1f, -0.15f, 0.95f, 3.3f, 0.15f, Palette.Wood, hasBottom: true);
        mesh.Cylinder(0, 0, 2.3f, 0.42f, 2.95f, 0.2f, 8, Palette.Mustard, hasBottom: true);
        mesh.Bar(new(0, 0.7f, 0), new(0, 2.4f, 0), 0.06f, Palette.Cream);
        mesh.Box(-0.07f, 0.6f, -0.07f, 0.07f, 0.95f, 0.07f, Palette.Brick, hasBottom: true);
        draft.Solid(1.7f, 3, 0.3f);
        draft.Shine(new(0, 2, -0.7f), Palette.Lamp, 1.5f, 6);
    }

    /// <summary>A medicine box with a cross.</summary>
    public static void MedicinePack(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-0.4f, 0, -0.3f, 0.4f, 0.5f, 0.3f, Palette.Cream, bevel: 0.05f, foot: 0.75f);
        mesh.Box(-0.06f, 0.12f, -0.32f, 0.06f, 0.4f, -0.29f, Palette.Brick);
        mesh.Box(-0.16f, 0.2f, -0.32f, 0.16f, 0.32f, -0.29f, Palette.Brick);
        draft.Solid(0.8f, 0.5f, 0.6f);
    }
}
