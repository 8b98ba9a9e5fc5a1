/*
 * Adds a long coat, a star, a moustache and a wide hat to a mesh builder. Soldiers has no separate
 * hat step for this character, so the hat is there in either case. The star is placed while the
 * trunk is still selected; moustache, hair and hat depend on Face having selected the head.
 */
namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>The character with the lever-action gun: a very wide hat, a long coat, a moustache and a star.</summary>
internal static class Sheriff
{
    public static void Build(MeshBuilder body, Color accent, Color mark)
    {
        var skin = Color.Hex("D99A74");
        var coat = Color.Hex("7A5540");
        var hat = Color.Hex("A9814F");
        var grey = Color.Hex("CFC6B6");
        body.Arms(coat, coat, Palette.Wood.Times(0.7f));
        body.Legs(Color.Hex("3F4560"), Palette.Wood.Times(0.7f));
        body.Hips(coat, 0.2f, 0.15f);
        // Skirts of the coat, open in front
        body.On(Bones.Pelvis)
            .Body(coat, 0.05f, new(-0.5f, 0.3f, 0.15f, -0.14f), new(-0.1f, 0.23f, 0.12f, -0.07f), new(0.1f, 0.2f, 0.1f, -0.05f));
        body.Box(-0.21f, 0.02f, -0.16f, 0.21f, 0.09f, 0.175f, Palette.Ink, chamfer: 0.04f);
        body.Box(-0.05f, 0.01f, 0.17f, 0.05f, 0.1f, 0.195f, Palette.Lamp);
        body.Chest(coat, 0.27f, 0.165f);
        body.Box(-0.09f, 0, 0.12f, 0.09f, 0.44f, 0.176f, Palette.Cream);
        for (int i = 0; i < 5; i++)
        {
            // Rays stand 72 degrees apart, and the first points straight up. Each is a kite from
            // the raised centre through two corners at 0.07, 0.02 to either side, to a tip at
            // 0.085. The far point behind the chest turns them all to the front.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            body.Face([new(-0.16f, 0.3f, 0.19f), new(-0.16f + sin * 0.07f - cos * 0.02f, 0.3f + cos * 0.07f + sin * 0.02f, 0.185f),
                new(-0.16f + sin * 0.085f, 0.3f + cos * 0.085f, 0.185f),
                new(-0.16f + sin * 0.07f + cos * 0.02f, 0.3f + cos * 0.07f - sin * 0.02f, 0.185f)], Palette.Lamp.Glowing(0.3f),
                new Vector3(-0.16f, 0.3f, -1));
        }
        body.Colours(mark);
        body.Face(skin);
        foreach (int side in Sides)
            body.Bar(new Vector3(0, 0.095f, 0.185f), new Vector3(side * 0.12f, 0.05f, 0.16f), 0.05f, grey, 0.02f);
        body.Body(grey, 0.04f, new(0.06f, 0.165f, 0.08f, -0.09f), new(0.28f, 0.165f, 0.12f, -0.05f));
        body.Body(hat, 0.2f, new(0.25f, 0.36f, 0.36f), new(0.3f, 0.42f, 0.4f));
        // Starts inside the brim, which spans y 0.25 to 0.3, so the two parts join without a gap.
        body.Body(hat.Times(1.1f), 0.07f, new(0.27f, 0.19f, 0.2f), new(0.46f, 0.15f, 0.17f), new(0.5f, 0.08f, 0.13f));
        // At least 0.01 wider than the crown, and 0.035 higher than the brim, so the band of
        // colour shows between them.
        body.Body(accent, 0.07f, new(0.275f, 0.2f, 0.21f), new(0.335f, 0.195f, 0.205f));
    }
}
