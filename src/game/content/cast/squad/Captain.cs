/*
 * Adds the leader's body, pack, scarf and head to a mesh builder, with the helmet as a separate
 * step. Soldiers also falls back on this pair for an id that it has no case for. Build changes
 * bones as it goes: the shoulder colours and the pad leave an arm selected, so the scarf has to
 * pick the chest again, and the hair relies on Face having picked the head.
 */
namespace Grimsquad.Content;

/// <summary>The squad leader: cream helmet with a crest, a radio, and a scarf that hangs down his back.</summary>
internal static class Captain
{
    public static void Build(MeshBuilder body, Color accent, Color mark)
    {
        var suit = Color.Hex("34476B");
        var vest = Color.Hex("222B49");
        body.Arms(suit, suit, Palette.Ink, girth: 1.05f);
        body.Legs(Color.Hex("2E3A5C"), Palette.Ink, girth: 1.05f);
        body.KneePads(vest);
        body.Hips(suit);
        body.Belt(Palette.Wood, vest);
        body.Chest(suit, 0.27f, 0.16f);
        body.Vest(vest, suit.Times(1.25f));

        // Pack and radio
        body.Box(-0.2f, 0.06f, -0.38f, 0.2f, 0.47f, -0.18f, Color.Hex("4C5A6E"), bevel: 0.05f, chamfer: 0.04f);
        // Stands out 0.01 from the pack at the sides and back, so that the band shows instead of
        // sharing its surfaces.
        body.Box(-0.21f, 0.33f, -0.39f, 0.21f, 0.38f, -0.17f, accent, chamfer: 0.04f);
        body.Box(-0.16f, 0.09f, -0.43f, 0.16f, 0.25f, -0.37f, suit.Times(1.2f), bevel: 0.03f);
        body.Bar(new Vector3(-0.15f, 0.45f, -0.3f), new Vector3(-0.32f, 1, -0.36f), 0.035f, Color.Hex("A9B4C6"), 0.028f);
        // Encloses the tip of the aerial, which ends at x -0.32, y 1, z -0.36.
        body.Box(-0.36f, 0.98f, -0.4f, -0.28f, 1.05f, -0.33f, accent.Glowing(1));

        body.Colours(mark);
        body.ShoulderPad(vest);
        var width = new Vector3(0.13f, 0, 0); // the scarf hangs, as one that flew level would look like a second gun
        body.On(Bones.Chest);
        // The middle points, at z -0.46 here and -0.44 below, lie behind the radio's back at
        // -0.43, so the loose ends hang clear of it.
        body.Ribbon(width, mark, new(0, 0.52f, -0.17f), new(0.04f, 0.44f, -0.46f), new(0.1f, 0.02f, -0.62f));
        body.Ribbon(width, mark, new(-0.16f, 0.52f, -0.17f), new(-0.14f, 0.42f, -0.44f), new(-0.1f, 0.12f, -0.56f));

        body.Face(Palette.Skin);
        body.Body(Color.Hex("5A3B2C"), 0.04f, new(0.2f, 0.165f, 0.155f, -0.03f), new(0.3f, 0.165f, 0.165f, -0.01f),
            new(0.38f, 0.11f, 0.12f, -0.01f));
    }

    public static void Hat(MeshBuilder body, Color accent)
    {
        var helmet = Color.Hex("EFE3C8");
        // The lower ring is set back to leave the face open: the front runs from z 0.1 at y 0.12
        // to 0.195 at y 0.22, so at eye height it is still behind the eyes at 0.169.
        body.Body(helmet, 0.08f, new(0.12f, 0.19f, 0.15f, -0.05f), new(0.22f, 0.2f, 0.2f, -0.005f), new(0.36f, 0.17f, 0.175f, -0.01f),
            new(0.43f, 0.09f, 0.1f, -0.01f));
        body.Box(-0.2f, 0.2f, -0.02f, 0.2f, 0.25f, 0.24f, helmet, bevel: 0.02f, chamfer: 0.06f, hasBottom: true);
        // Goggles, pushed up
        body.Box(-0.16f, 0.26f, 0.1f, 0.16f, 0.35f, 0.2f, Color.Mix(accent, Palette.Lamp, 0.5f).Glowing(0.7f),
            chamfer: 0.03f, hasBottom: true);
        body.Box(-0.045f, 0.3f, -0.2f, 0.045f, 0.455f, 0.17f, accent, bevel: 0.03f);
        foreach (int side in BodyBuilder.Sides)
            body.Box(side * 0.18f, 0.1f, -0.06f, side * 0.23f, 0.25f, 0.06f, Palette.DarkMetal, hasBottom: true);
    }
}
