/*
 * Adds the parts of one squad member to a mesh builder that the caller supplies. Build goes from
 * the limbs and trunk to the head, and the order matters because a part lands on the bone selected
 * last. Hat is a separate step that expects the head to be selected, so that the caller can leave
 * it out.
 */
namespace Grimsquad.Content;
/// <summary>The character with the shotgun: bare arms, red beard, cap turned round, and shells across the chest.</summary>
internal static class Breacher
{
    public static void Build(MeshBuilder body, Color accent, Color mark)
    {
        var skin = Color.Hex("DDA07C");
        var beard = Color.Hex("A65A32");
        var trousers = Color.Hex("6B6650");
        var vest = Color.Hex("4B4A3E");
        body.Arms(skin, skin, Palette.Ink, girth: 1.2f);
        body.Legs(trousers, Palette.Wood.Times(0.75f), girth: 1.1f);
        body.KneePads(vest);
        body.Hips(trousers, 0.21f, 0.15f);
        body.Belt(Palette.Wood, vest);
        body.Chest(vest, 0.3f, 0.18f);
        // The shells step 0.08 across and 0.058 down, from x -0.2 to 0.2, which keeps them on the
        // strap drawn below.
        for (int i = 0; i < 6; i++)
        {
            float across = -0.2f + i * 0.08f;
            body.Box(across - 0.025f, 0.4f - i * 0.058f, 0.165f, across + 0.025f, 0.5f - i * 0.058f, 0.225f,
                i % 2 == 0 ? Palette.Mustard : Palette.Brick);
        }
        body.Bar(new Vector3(-0.26f, 0.5f, 0.14f), new Vector3(0.24f, 0.08f, 0.17f), 0.07f, Palette.Wood);
        // The battering ram on the back
        using (body.At(Matrix4x4.CreateRotationZ(0.6f) * Matrix4x4.CreateTranslation(0, 0.26f, -0.28f)))
        {
            body.Cylinder(0, 0, -0.34f, 0.1f, 0.34f, 0.1f, 6, Palette.DarkMetal, hasBottom: true);
            body.Cylinder(0, 0, 0.3f, 0.13f, 0.42f, 0.13f, 6, Palette.Metal, hasBottom: true);
        }
        body.Colours(mark, 1.1f);
        body.Face(skin);
        // Has to follow Face, which selects the head.
        body.Body(beard, 0.05f, new(-0.16f, 0.08f, 0.05f, 0.13f), new(-0.02f, 0.15f, 0.12f, 0.07f), new(0.11f, 0.165f, 0.14f, 0.035f));
        body.Body(beard, 0.04f, new(0.22f, 0.16f, 0.155f, -0.02f), new(0.33f, 0.155f, 0.16f, -0.005f), new(0.39f, 0.09f, 0.1f));
    }

    public static void Hat(MeshBuilder body, Color accent)
    {
        body.Body(accent.Times(0.92f), 0.06f, new(0.24f, 0.17f, 0.175f), new(0.34f, 0.165f, 0.17f), new(0.42f, 0.09f, 0.1f));
        body.Box(-0.11f, 0.24f, -0.32f, 0.11f, 0.275f, -0.12f, accent.Times(0.8f), chamfer: 0.03f, hasBottom: true);
    }
}
