/*
 * Adds the body, the coil on the back and the goggled head of one squad member to a mesh builder.
 * There is no separate hat step: hair and goggles are part of Build, so Soldiers gets the same
 * shape with or without a hat. Coil parts come before the shoulder colours, which select an arm,
 * and hair and goggles come after Face, which selects the head.
 */
namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>The character with the tesla gun: goggles in a big head of curls, and a humming coil on the back.</summary>
internal static class Electrician
{
    public static void Build(MeshBuilder body, Color accent, Color mark)
    {
        var skin = Color.Hex("7A4A34");
        var hair = Color.Hex("2A2030");
        var jacket = Color.Hex("D9C9A0");
        var spark = Palette.Spark.Glowing(1);
        body.Arms(jacket, jacket, Color.Hex("2F5D68"), girth: 1.08f);
        body.Legs(Color.Hex("2F4A5C"), Palette.Cream.Times(0.9f), girth: 1.05f);
        body.Hips(Color.Hex("2F4A5C"), 0.2f, 0.15f);
        body.Belt(Palette.Ink, Palette.Wood);
        body.Chest(jacket, 0.28f, 0.17f);
        body.Box(-0.1f, 0, 0.12f, 0.1f, 0.42f, 0.182f, Color.Hex("2F5D68"));
        // The coil
        body.Box(-0.2f, 0.04f, -0.36f, 0.2f, 0.3f, -0.17f, Palette.DarkMetal, bevel: 0.03f, chamfer: 0.03f, hasBottom: true);
        body.Cylinder(0, -0.28f, 0.3f, 0.06f, 0.78f, 0.045f, 6, Color.Hex("B5703F"));
        // The rings start at y 0.36, 0.49 and 0.62 and narrow from 0.13 to 0.1. They stay on the
        // core, which ends at 0.78 inside the metal ball.
        for (int i = 0; i < 3; i++)
            body.Cylinder(0, -0.28f, 0.36f + i * 0.13f, 0.13f - i * 0.015f,
                0.41f + i * 0.13f, 0.13f - i * 0.015f, 8, spark, hasBottom: true);
        body.Blob(new Vector3(0, 0.84f, -0.28f), new Vector3(0.1f), Palette.Metal, Palette.Cream);
        body.Colours(mark);
        body.ShoulderPad(Color.Hex("2F5D68"));
        body.Face(skin);
        body.Blob(new Vector3(0, 0.36f, -0.06f), new Vector3(0.3f, 0.27f, 0.27f),
            hair, hair.Times(1.7f), seed: 3, roughness: 0.05f, isFine: true);
        body.Box(-0.17f, 0.25f, 0.12f, 0.17f, 0.3f, 0.21f, Palette.Ink, chamfer: 0.03f, hasBottom: true);
        // The lenses reach z 0.24, past the strap at 0.21, so they stand out from it and from the
        // curls.
        foreach (int side in Sides)
            body.Box(side * 0.03f, 0.235f, 0.19f, side * 0.14f, 0.325f, 0.24f, spark, hasBottom: true);
        body.Body(hair, 0, new(-0.04f, 0.07f, 0.05f, 0.115f), new(0.04f, 0.05f, 0.03f, 0.145f));
    }
}
