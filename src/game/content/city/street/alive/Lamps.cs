namespace Grimsquad.Content.City;

/// <summary>
/// Street lamps. They stand on their origin and reach ahead, over the road. Their posts get thin for the player's view; the lamps stay.
/// </summary>
internal static class Lamps
{
    private static Color bulb => Palette.Cream.Lit(1);

    /// <summary>A bent post with a long lamp.</summary>
    public static void Swan(Draft draft)
    {
        var (mesh, iron) = (draft.mesh, draft.district.iron);
        Post(draft, 4.5f, 0.085f);
        mesh.bone = 0;
        mesh.Bar(new(0, 4.4f, 0), new(0, 4.95f, 0.55f), 0.1f, iron);
        mesh.Bar(new(0, 4.95f, 0.5f), new(0, 4.95f, 1.5f), 0.1f, iron);
        Head(draft, 1.6f, 4.84f);
    }

    /// <summary>A lantern with four panes and a small roof.</summary>
    public static void Lantern(Draft draft)
    {
        var (mesh, iron) = (draft.mesh, draft.district.iron);
        Post(draft, 3.5f, 0.075f);
        mesh.Cylinder(0, 0, 0.9f, 0.13f, 1, 0.13f, 6, iron);
        mesh.bone = 0;
        mesh.Bar(new(-0.3f, 3.2f, 0), new(0.3f, 3.2f, 0), 0.06f, iron);
        mesh.Cylinder(0, 0, 3.5f, 0.15f, 4, 0.27f, 4, Palette.Cream.Lit(1), hasBottom: true);
        mesh.Cylinder(0, 0, 4, 0.36f, 4.3f, 0.05f, 4, iron, hasBottom: true);
        mesh.Bar(new(0, 4.25f, 0), new(0, 4.45f, 0), 0.07f, iron);
        draft.Shine(new(0, 3.7f, 0.3f), Palette.Lamp, 2, 9, hasBeam: true);
    }

    /// <summary>A high mast with a lamp on each side.</summary>
    public static void Mast(Draft draft)
    {
        var (mesh, iron) = (draft.mesh, draft.district.iron);
        Post(draft, 5.6f, 0.1f);
        mesh.Box(-0.38f, 3.8f, -0.05f, 0.38f, 3.88f, 0.05f, iron);
        mesh.bone = 0;
        mesh.Bar(new(0, 5.5f, -1), new(0, 5.5f, 1), 0.09f, iron);
        Head(draft, 1.2f, 5.42f);
        mesh.Box(-0.2f, 5.42f, -1.6f, 0.2f, 5.56f, -0.8f, Palette.Cream, bevel: 0.04f);
        mesh.Box(-0.15f, 5.34f, -1.52f, 0.15f, 5.42f, -0.88f, bulb, hasBottom: true);
        Stirrings.Banner(draft, 3.8f, 2.5f, draft.district.accents[0]);
    }

    /// <summary>A wooden pole with insulators and a long lamp.</summary>
    public static void Pole(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.bone = Vertex.Pole;
        mesh.Cylinder(0, 0, 0, 0.16f, 6.4f, 0.11f, 6, Palette.Wood.Times(0.85f));
        mesh.bone = 0;
        mesh.Box(-0.9f, 5.7f, -0.06f, 0.9f, 5.84f, 0.06f, Palette.Wood.Times(0.75f), hasBottom: true);
        foreach (float x in (ReadOnlySpan<float>)[-0.8f, -0.35f, 0.35f, 0.8f])
            mesh.Cylinder(x, 0, 5.84f, 0.06f, 6.02f, 0.05f, 5, Palette.LightGlass);
        mesh.Bar(new(0, 4.4f, 0), new(0, 4.8f, 1.1f), 0.17f, Palette.Wood.Times(0.85f));
        Head(draft, 1.4f, 4.7f);
        draft.Solid(0.35f, 4, 0.35f);
    }

    /// <summary>Adds the foot and the post. All that follows makes way with the post, until the caller resets the mesh's bone.</summary>
    private static void Post(Draft draft, float height, float radius)
    {
        draft.mesh.Cylinder(0, 0, 0, 0.24f, 0.45f, 0.15f, 6, Palette.DarkMetal);
        draft.mesh.bone = Vertex.Pole;
        draft.mesh.Cylinder(0, 0, 0.45f, radius, height, radius * 0.75f, 6, draft.district.iron);
        draft.Solid(0.35f, 4, 0.35f);
    }

    private static void Head(Draft draft, float z, float y)
    {
        draft.mesh.Box(-0.2f, y, z - 0.4f, 0.2f, y + 0.18f, z + 0.4f, Palette.Cream, bevel: 0.06f);
        draft.mesh.Box(-0.15f, y - 0.08f, z - 0.32f, 0.15f, y, z + 0.32f, bulb, hasBottom: true);
        draft.Shine(new(0, y - 0.4f, z), Palette.Lamp, 2, 10, hasBeam: true);
    }
}
