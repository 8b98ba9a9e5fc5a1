namespace Grimsquad.Content.City;

/// <summary>What was put up for better days.</summary>
internal static class Festivities
{
    private static readonly Color[] Flags = [Palette.Brick, Palette.Mustard, Palette.Teal, Palette.Cream, Palette.Mauve];

    /// <summary>A string of flags over a street of 14 m along x, high enough to pass below.</summary>
    public static void Garland(Draft draft)
    {
        const int Count = 18;
        var mesh = draft.mesh;
        foreach (int side in BodyBuilder.Sides)
            mesh.Bar(new(side * 7, 0, 0), new(side * 7, 4.9f, 0), 0.11f, draft.district.iron);
        for (int i = 0; i < Count; i++)
        {
            var (from, to) = (Hanging(i), Hanging(i + 1));
            mesh.Bar(from, to, 0.03f, Palette.Cream);
            var flag = Flags[i % Flags.Length];
            var tip = (from + to) / 2 + new Vector3(0, -0.62f, draft.chance.Range(-0.12f, 0.12f));
            foreach (int side in BodyBuilder.Sides)
                mesh.Face([from, to, tip], side < 0 ? flag : flag.Times(0.85f), tip + new Vector3(0, 0, side));
        }

        static Vector3 Hanging(int i)
        {
            float x = i * 2f / Count - 1;
            return new Vector3(x * 7, 4.1f + x * x * 0.75f, 0);
        }
    }

    /// <summary>The green cross of a pharmacy on its post.</summary>
    public static void PharmacyCross(Draft draft)
    {
        var (mesh, green) = (draft.mesh, Color.Hex("4FD08A").Glowing(0.8f));
        mesh.Bar(new(0, 0, 0), new(0, 2.3f, 0), 0.12f, draft.district.iron);
        mesh.Box(-0.2f, 2.2f, -0.1f, 0.2f, 3.4f, 0.1f, green, hasBottom: true);
        mesh.Box(-0.6f, 2.6f, -0.1f, 0.6f, 3, 0.1f, green, hasBottom: true);
        draft.Solid(0.3f, 2.4f, 0.3f);
        draft.Shine(new(0, 2.6f, -0.6f), green, 1.4f, 6);
    }

    /// <summary>A baker's cart that was left with its bread.</summary>
    public static void BreadCart(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-1.1f, 0.55f, -0.55f, 1.1f, 0.95f, 0.55f, Palette.Wood, foot: 0.8f, hasBottom: true);
        for (int i = 0; i < 8; i++)
            mesh.Blob(new(-0.8f + i % 4 * 0.52f, 1.02f, -0.25f + i / 4 * 0.5f), new(0.24f, 0.13f, 0.16f), Color.Hex("A8662E"), Color.Hex("E0A35C"), i);
        foreach (int side in BodyBuilder.Sides)
        {
            using (mesh.At(Matrix4x4.CreateFromQuaternion(Headings.ToRotation(90, 0, 0)) * Matrix4x4.CreateTranslation(-0.4f, 0.42f, side * 0.6f)))
                mesh.Cylinder(0, 0, -0.05f, 0.42f, 0.05f, 0.42f, 10, Palette.DarkMetal, hasBottom: true);
            mesh.Bar(new(1, 0.8f, side * 0.4f), new(1.9f, 0.95f, side * 0.35f), 0.07f, Palette.Wood);
            mesh.Bar(new(side * 1, 0.9f, 0.5f), new(side * 1, 2.1f, 0.5f), 0.06f, Palette.Wood);
        }
        mesh.Box(-1.25f, 2.1f, -0.6f, 1.25f, 2.2f, 0.65f, Palette.Brick, bevel: 0.04f, hasBottom: true);
        draft.Solid(2.3f, 1.2f, 1.2f);
    }

    /// <summary>For the guests of a premiere, 5 m along z.</summary>
    public static void RedCarpet(Draft draft)
    {
        var (mesh, red, gold) = (draft.mesh, Color.Hex("A83240"), Palette.Mustard);
        mesh.Ground(-1.1f, -2.5f, 1.1f, 2.5f, 0.06f, red);
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Ground(side * 1 - 0.05f, -2.5f, side * 1 + 0.05f, 2.5f, 0.065f, gold);
            for (int i = 0; i < 3; i++)
            {
                mesh.Cylinder(side * 1.35f, -2.2f + i * 2.2f, 0, 0.16f, 0.08f, 0.12f, 6, gold);
                mesh.Bar(new(side * 1.35f, 0, -2.2f + i * 2.2f), new(side * 1.35f, 0.95f, -2.2f + i * 2.2f), 0.07f, gold);
            }
            for (int i = 0; i < 2; i++)
                mesh.Bar(new(side * 1.35f, 0.85f, -2.2f + i * 2.2f), new(side * 1.35f, 0.85f, i * 2.2f), 0.06f, red);
        }
    }

    /// <summary>A spotlight on a stand, which looks ahead and down.</summary>
    public static void Spotlight(Draft draft)
    {
        var mesh = draft.mesh;
        for (int i = 0; i < 3; i++)
            mesh.Bar(Headings.ToDirection(i * 120) * 0.6f, new(0, 1.5f, 0), 0.07f, Palette.DarkMetal);
        using (mesh.At(Matrix4x4.CreateFromQuaternion(Headings.ToRotation(65, 0, 0)) * Matrix4x4.CreateTranslation(0, 1.9f, 0)))
        {
            mesh.Cylinder(0, 0, -0.4f, 0.28f, 0.35f, 0.42f, 8, Palette.Slate, hasBottom: true);
            mesh.Cylinder(0, 0, 0.35f, 0.38f, 0.38f, 0.36f, 8, Palette.Lamp.Lit(1));
        }
        draft.Solid(1, 2, 1);
        draft.Shine(new(0, 2, 2.5f), Color.Hex("FFE6B0"), 3, 11, hasBeam: true);
    }
}
