namespace Grimsquad.Content.City;

/// <summary>Water, quays, boats and bridges.</summary>
internal static class Waterside
{
    /// <summary>
    /// Height of the water's piece relative to the street, and of its surface relative to that piece, which
    /// makes it visible between the banks.
    /// </summary>
    private const float Bed = -4, Surface = 2.5f;

    /// <summary>How much of the lights the water reflects at night, or it would be a black area. Its glints reflect more.</summary>
    private const float NightGlow = 0.1f;

    private static readonly Color Stone = Color.Hex("8C8088");

    public static void Water(Draft draft)
    {
        const int Count = 10;
        const float Size = 3, Half = Count * Size / 2;
        var chance = draft.chance;
        var points = new Vector3[Count + 1, Count + 1];
        for (int i = 0; i <= Count; i++)
        {
            for (int j = 0; j <= Count; j++)
            {
                // The outermost points must meet those of the next piece.
                float sway = i % Count == 0 || j % Count == 0 ? 0 : 1.1f;
                points[i, j] = new Vector3(i * Size - Half + chance.Range(-sway, sway),
                    Surface, j * Size - Half + chance.Range(-sway, sway));
            }
        }
        int glints = 0; // their heights differ, as some lie on each other
        Color Tone() => draft.district.water.Times(chance.Range(0.93f, 1.07f)).Lit(NightGlow);
        for (int i = 0; i < Count; i++)
        {
            for (int j = 0; j < Count; j++)
            {
                var a = points[i, j];
                var b = points[i, j + 1];
                var c = points[i + 1, j + 1];
                var d = points[i + 1, j];
                draft.mesh.Face([a, b, c], Tone(), Vector3.Zero);
                draft.mesh.Face([a, c, d], Tone(), Vector3.Zero);
                for (int k = chance.Range(0, 3); k > 0; k--)
                {
                    var glint = Vector3.Lerp(a, c, chance.Range(0.2f, 0.8f))
                        + new Vector3(chance.Range(-0.8f, 0.8f), 0.02f + glints++ % 6 * 0.005f, 0);
                    float length = chance.Range(0.2f, 0.7f);
                    draft.mesh.Face([glint - new Vector3(length, 0, -length), glint + new Vector3(0.05f, 0, 0.05f),
                        glint + new Vector3(length, 0, -length), glint - new Vector3(0.05f, 0, 0.05f)],
                        Color.Mix(Palette.Water, Palette.LightGlass, chance.Range(0.25f, 0.7f)).Lit(2 * NightGlow), Vector3.Zero);
                }
            }
        }
    }

    /// <summary>Quay walls on a tile of water, along the sides with land: 0 is ahead, then clockwise.</summary>
    public static void Quay(Draft draft, params int[] sides)
    {
        foreach (int side in sides)
        {
            using (draft.mesh.At(0, 0, 0, side * 90))
                QuayWall(draft, -Streets.Half, Streets.Half);
        }
        if (sides.Length == 1)
            draft.Put(0, 0, sides[0] * 90, draft.chance.Range(0, 6) switch { 0 => Boat, 1 => Ladder, 2 => Tyres, _ => static _ => { } });
    }

    /// <summary>The corner where the walls of two neighbours meet.</summary>
    public static void QuayCorner(Draft draft) => QuayWall(draft, Streets.Half - 0.45f, Streets.Half);

    private static void QuayWall(Draft draft, float from, float to)
    {
        const float Edge = Streets.Half;
        var (mesh, iron) = (draft.mesh, draft.district.iron);
        mesh.Box(from, Bed, Edge - 0.4f, to, 0.05f, Edge, Stone, foot: 0.4f);
        mesh.Box(from, 0.05f, Edge - 0.48f, to, 0.26f, Edge, draft.district.kerb, bevel: 0.05f, foot: 0.8f);
        if (to - from < 1)
            return;
        for (int i = 0; i < 3; i++)
        {
            float x = from + 0.2f + i * 1.7f, y = i % 2 * 0.3f - 1.3f;
            mesh.Face([new(x, y, Edge - 0.41f), new(x + 0.8f, y, Edge - 0.41f), new(x + 0.8f, y + 0.45f, Edge - 0.41f),
                new(x, y + 0.45f, Edge - 0.41f)], Stone.Times(0.8f), new Vector3(x, y, Edge));
        }
        for (int i = 0; i < 2; i++)
            mesh.Cylinder(from + 1.25f + i * 2.5f, Edge - 0.22f, 0.26f, 0.06f, 1.1f, 0.05f, 5, Palette.DarkMetal);
        mesh.Bar(new(from, 1.1f, Edge - 0.22f), new(to, 1.1f, Edge - 0.22f), 0.09f, iron);
        mesh.Bar(new(from, 0.7f, Edge - 0.22f), new(to, 0.7f, Edge - 0.22f), 0.05f, Palette.DarkMetal);
    }

    /// <summary>A low wall that fills the gap between a house and the quay ahead, which would be too narrow for a way.</summary>
    public static void FloodWall(Draft draft)
    {
        const float Inner = Streets.Half - 0.75f, Outer = Streets.Half - 0.03f, Height = 0.9f; // houses may end right at the quay
        draft.mesh.Box(-Streets.Half, 0, Inner + 0.05f, Streets.Half, Height, Outer, Stone, foot: 0.7f);
        draft.mesh.Box(-Streets.Half, Height, Inner, Streets.Half, Height + 0.12f, Outer, draft.district.kerb, bevel: 0.04f);
        draft.Solid(2 * Streets.Half, Height + 0.12f, Streets.Half - Inner, z: (Inner + Streets.Half) / 2);
    }

    /// <summary>A rowing boat, tied up ahead.</summary>
    private static void Boat(Draft draft)
    {
        using (draft.mesh.At(0, 0, 0, 90 + draft.chance.Range(-12f, 12f)))
            draft.Move(new(-0.6f, Bed + Surface - 0.1f, 0), boat => Hull(boat, draft), Stirrings.Float);
    }

    /// <summary>A boat on trestles.</summary>
    public static void DryBoat(Draft draft)
    {
        foreach (int end in BodyBuilder.Sides)
            draft.mesh.Box(-0.8f, 0, end * 0.9f - 0.08f, 0.8f, 0.55f, end * 0.9f + 0.08f, Palette.Wood, foot: 0.7f);
        using (draft.mesh.At(0, 0.5f, 0, draft.chance.Range(-8f, 8f), 1.25f))
            Hull(draft.mesh, draft);
        draft.Solid(1.7f, 1.1f, 3.6f);
    }

    public static void Hull(MeshBuilder mesh, Draft draft)
    {
        var paint = draft.district.accents[draft.chance.Range(0, draft.district.accents.Length)];
        static Vector3[] Ring(float y, float wide, float half) =>
            [new(-wide * 0.7f, y, -half), new(wide * 0.7f, y, -half), new(wide, y, 0),
                new(wide * 0.7f, y, half * 0.7f), new(0, y, half * 1.1f), new(-wide * 0.7f, y, half * 0.7f), new(-wide, y, 0)];
        mesh.Loft([Ring(0, 0.4f, 1.2f), Ring(0.45f, 0.65f, 1.5f)], [paint.Times(0.8f), paint], hasBottom: false, hasTop: false);
        mesh.Face(Ring(0.2f, 0.5f, 1.3f), Palette.Wood, new Vector3(0, -1, 0));
        mesh.Box(-0.58f, 0.3f, -0.2f, 0.58f, 0.38f, 0.1f, Palette.Wood.Times(1.2f));
        mesh.Box(-0.5f, 0.3f, -1.1f, 0.5f, 0.38f, -0.8f, Palette.Wood.Times(1.2f));
    }

    private static void Ladder(Draft draft)
    {
        const float Wall = Streets.Half - 0.5f;
        foreach (int side in BodyBuilder.Sides)
            draft.mesh.Bar(new(side * 0.25f, Bed + Surface, Wall), new(side * 0.25f, 0.6f, Wall), 0.06f, Palette.Metal);
        for (int i = 0; i < 5; i++)
            draft.mesh.Bar(new(-0.25f, -1.3f + i * 0.35f, Wall), new(0.25f, -1.3f + i * 0.35f, Wall), 0.05f, Palette.Metal);
        draft.mesh.Cylinder(1.3f, Wall + 0.1f, 0.3f, 0.1f, 0.9f, 0.1f, 5, Palette.Cream);
        draft.mesh.Box(1, 0.6f, Wall - 0.02f, 1.6f, 1.15f, Wall + 0.12f, Palette.Brick, bevel: 0.1f);
    }

    /// <summary>Old tyres that protect ships from the wall.</summary>
    private static void Tyres(Draft draft)
    {
        for (int i = 0; i < 3; i++)
        {
            using (draft.mesh.At(
                Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(i * 1.5f - 1.5f, -0.8f, Streets.Half - 0.55f)))
                draft.mesh.Cylinder(0, 0, -0.1f, 0.42f, 0.1f, 0.42f, 8, Palette.Ink, Palette.DarkMetal, hasBottom: true);
        }
    }

    /// <summary>The railing and outer side of a bridge, to the right of one tile.</summary>
    public static void BridgeEdge(Draft draft)
    {
        const float Edge = Streets.Half;
        var mesh = draft.mesh;
        mesh.Box(Edge - 0.35f, -0.9f, -Edge, Edge + 0.1f, 0.3f, Edge, draft.district.kerb, bevel: 0.05f, foot: 0.6f, hasBottom: true);
        for (int i = 0; i < 2; i++)
            mesh.Box(Edge - 0.25f, 0.3f, i * 2.5f - 1.35f, Edge - 0.05f, 1.15f, i * 2.5f - 1.15f, draft.district.iron);
        mesh.Bar(new(Edge - 0.15f, 1.15f, -Edge), new(Edge - 0.15f, 1.15f, Edge), 0.12f, draft.district.iron);
        mesh.Bar(new(Edge - 0.15f, 0.75f, -Edge), new(Edge - 0.15f, 0.75f, Edge), 0.06f, Palette.DarkMetal);
        draft.Solid(0.45f, 1.2f, 5, Edge - 0.15f);
    }

    /// <summary>Pillars with lamps on both sides of a bridge 20 m wide, where it meets the land ahead.</summary>
    public static void BridgeStart(Draft draft)
    {
        foreach (int side in BodyBuilder.Sides)
        {
            draft.mesh.Box(side * 9.1f, -1, -0.45f, side * 10, 1.5f, 0.45f, draft.district.kerb, bevel: 0.08f, foot: 0.7f);
            draft.mesh.Cylinder(side * 9.55f, 0, 1.5f, 0.08f, 2.2f, 0.08f, 5, draft.district.iron);
            draft.mesh.Cylinder(side * 9.55f, 0, 2.2f, 0.26f, 2.65f, 0.2f, 6, Palette.Cream.Lit(1), hasBottom: true);
            draft.Solid(0.9f, 1.5f, 0.9f, side * 9.55f);
            draft.Shine(new(side * 9, 2.2f, -0.4f), Palette.Lamp, 1.6f, 8);
        }
    }

    /// <summary>A pillar under a deck 20 m wide, from its foot up.</summary>
    public static void BridgeSupport(Draft draft)
    {
        draft.mesh.Box(-8, -0.7f, -0.6f, 8, 2.5f, 0.6f, Stone, foot: 0.5f);
        draft.mesh.Box(-9.8f, 2.4f, -0.9f, 9.8f, 3.1f, 0.9f, Stone.Times(1.1f), hasBottom: true);
    }
}
