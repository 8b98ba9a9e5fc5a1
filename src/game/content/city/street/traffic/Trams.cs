namespace Grimsquad.Content.City;

/// <summary>Trams and rails, along z.</summary>
internal static class Trams
{
    /// <summary>A tram 11 m long, with open doors and a raised pole.</summary>
    public static void Tram(Draft draft)
    {
        const float Half = 1.2f, End = 5.4f;
        var mesh = draft.mesh;
        var (red, cream) = (Palette.Brick, Palette.Cream);
        mesh.Box(-1, 0.15f, -4.2f, 1, 0.55f, 4.2f, Palette.DarkMetal);
        mesh.Box(-Half, 0.5f, -End, Half, 1.35f, End, red, chamfer: 0.35f, foot: 0.75f, hasBottom: true);
        mesh.Box(-Half - 0.04f, 1.35f, -End - 0.04f, Half + 0.04f, 1.5f, End + 0.04f, cream, chamfer: 0.35f);
        mesh.Box(-Half + 0.05f, 1.5f, -End + 0.1f, Half - 0.05f, 2.5f, End - 0.1f, cream, chamfer: 0.35f);
        mesh.Box(-Half - 0.08f, 2.5f, -End - 0.1f, Half + 0.08f, 2.72f,
            End + 0.1f, red.Times(0.85f), bevel: 0.1f, chamfer: 0.4f, hasBottom: true);
        mesh.Box(-0.75f, 2.72f, -3.8f, 0.75f, 2.95f, 3.8f, cream.Times(0.85f), bevel: 0.1f);
        for (int heading = 0; heading < 360; heading += 90)
        {
            bool isLong = heading % 180 == 90;
            float far = isLong ? Half - 0.05f : End - 0.1f, wide = isLong ? 9.6f : 1.5f;
            int count = isLong ? 7 : 1;
            using (mesh.At(Matrix4x4.CreateTranslation(0, 0, -far) * Matrix4x4.CreateFromQuaternion(Headings.ToRotation(heading))))
            {
                for (int i = 0; i < count; i++)
                {
                    float x0 = -wide / 2 + i * wide / count + 0.1f, x1 = x0 + wide / count - 0.2f;
                    bool isDoor = isLong && i is 1 or 5;
                    var glass = isDoor ? Palette.Ink : i % 3 == 2 ? Palette.Glass : Palette.Lamp.Lit();
                    mesh.Pane(x0, isDoor ? 0.6f : 1.6f, x1, 2.42f, isDoor ? 0.09f : 0.03f, glass, glass.Times(0.82f));
                }
                if (isLong)
                    continue;
                mesh.Slab(-0.5f, 2.75f, 0.5f, 3.15f, 0.1f, Palette.Ink, from: -0.1f);
                mesh.Lettering("9 LOOP", 0, 2.85f, -0.12f, 0.2f, Palette.Lamp.Lit(1));
                mesh.Slab(-0.2f, 0.85f, 0.2f, 1.15f, 0.16f, Palette.Lamp.Lit(1));
            }
        }
        mesh.Bar(new(0, 2.95f, 1), new(0, 4.3f, -1.6f), 0.08f, Palette.DarkMetal);
        mesh.Bar(new(-0.6f, 4.3f, -1.6f), new(0.6f, 4.3f, -1.6f), 0.07f, Palette.DarkMetal);
        draft.Solid(2.4f, 2.7f, 10.8f);
        foreach (int side in BodyBuilder.Sides)
            draft.Shine(new(side * 2.2f, 1.6f, 0), Palette.Lamp, 1.2f, 7);
    }

    /// <summary>Width of a rail, and of the groove beside it. Narrower ones would break into dots on the screen.</summary>
    private const float Groove = 0.08f;
    private static readonly Color Steel = Color.Mix(Palette.LightGlass, Palette.Ink, 0.3f);

    /// <summary>10 m of track, level with the street.</summary>
    public static void Rail(Draft draft)
    {
        draft.mesh.Ground(-1.15f, -5, 1.15f, 5, 0.018f, Color.Mix(draft.district.road, draft.district.pavementShade, 0.35f));
        foreach (int side in BodyBuilder.Sides)
        {
            draft.mesh.Ground(side * 0.72f - Groove, -5, side * 0.72f + Groove / 2, 5, 0.03f, Palette.Ink);
            draft.mesh.Ground(side * 0.72f, -5, side * 0.72f + Groove, 5, 0.045f, Steel);
        }
    }

    /// <summary>The circular track at the end of the line, with a radius of 9 m.</summary>
    public static void Loop(Draft draft)
    {
        for (int i = 0; i < 48; i++)
        {
            var (a, b) = (Headings.ToDirection(i * 7.5f), Headings.ToDirection(i * 7.5f + 7.5f));
            Strip(7.85f, 10.15f, 0.045f, Color.Mix(draft.district.road, draft.district.pavementShade, 0.35f));
            foreach (int side in BodyBuilder.Sides)
            {
                Strip(9 + side * 0.72f - Groove, 9 + side * 0.72f + Groove / 2, 0.057f, Palette.Ink);
                Strip(9 + side * 0.72f, 9 + side * 0.72f + Groove, 0.072f, Steel);
            }

            void Strip(float inner, float outer, float y, Color color)
            {
                var lift = new Vector3(0, y, 0);
                draft.mesh.Face([a * inner + lift, a * outer + lift, b * outer + lift, b * inner + lift], color, -Vector3.UnitY);
            }
        }
    }

    /// <summary>A shelter with a bench and the name of the stop.</summary>
    public static void Stop(Draft draft)
    {
        var (mesh, iron) = (draft.mesh, draft.district.iron);
        foreach (int side in BodyBuilder.Sides)
            mesh.Box(side * 1.5f - 0.06f, 0, 0.3f, side * 1.5f + 0.06f, 2.4f, 0.42f, iron);
        mesh.Box(-1.7f, 2.4f, -0.7f, 1.7f, 2.52f, 0.7f, Palette.Brick, bevel: 0.05f, hasBottom: true);
        mesh.Box(-1.4f, 0.7f, 0.34f, 1.4f, 2.1f, 0.38f, Palette.Glass.Times(0.8f));
        mesh.Box(-1.2f, 0.42f, -0.1f, 1.2f, 0.5f, 0.3f, Palette.Wood, hasBottom: true);
        mesh.Box(-0.8f, 2.52f, -0.72f, 0.8f, 2.85f, -0.6f, Palette.Ink);
        mesh.Lettering("9  TRAM", 0, 2.6f, -0.73f, 0.18f, Palette.Lamp.Lit(1));
        draft.Solid(3.2f, 2.4f, 0.5f, z: 0.3f);
        draft.Shine(new(0, 2.2f, 0), Palette.Lamp, 1, 5);
    }
}
