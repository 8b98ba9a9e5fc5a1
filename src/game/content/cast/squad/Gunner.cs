/*
 * Adds the broadest of the squad's bodies to a mesh builder, with an ammunition box behind and a
 * belt of rounds that runs to the front. The wide limbs need wider shoulder parts, so the girths
 * and the sizes given to the shared helpers belong together. The headband is a separate step for a
 * builder with the head selected.
 */
namespace Grimsquad.Content;
/// <summary>The character with the machine gun: arms as thick as legs, and an ammunition box on the back.</summary>
internal static class Gunner
{
    public static void Build(MeshBuilder body, Color accent, Color mark)
    {
        var skin = Color.Hex("B87852");
        var trousers = Color.Hex("4D566B");
        var plate = Color.Hex("5F6C52");
        body.Arms(skin, skin, Palette.Ink, girth: 1.55f);
        body.Legs(trousers, Palette.Ink, girth: 1.4f);
        body.KneePads(plate);
        body.Hips(trousers, 0.27f, 0.2f);
        body.Belt(Palette.Ink, plate);
        body.Chest(plate, 0.38f, 0.23f);
        body.Box(-0.17f, 0.1f, 0.19f, 0.17f, 0.4f, 0.255f, plate.Times(0.8f), bevel: 0.02f, chamfer: 0.03f);
        // The ammunition box, with its belt over the right shoulder
        body.Box(-0.29f, 0, -0.52f, 0.29f, 0.42f, -0.2f, Palette.Olive, bevel: 0.04f, chamfer: 0.04f, hasBottom: true);
        body.Box(-0.3f, 0.3f, -0.53f, 0.3f, 0.36f, -0.2f, accent, chamfer: 0.04f);
        // The path starts just above the box's top, climbs to y 0.6 to clear the shoulder, and
        // comes down at z 0.27 to 0.3, in front of the plate at 0.255.
        Vector3[] belt =
            [new(0.2f, 0.44f, -0.34f), new(0.25f, 0.6f, -0.12f), new(0.25f, 0.56f, 0.12f),
                new(0.22f, 0.3f, 0.27f), new(0.24f, 0.05f, 0.3f)];
        // Five points give four bars; the colours alternate so that the belt reads as links.
        for (int i = 0; i + 1 < belt.Length; i++)
            body.Bar(belt[i], belt[i + 1], 0.1f, i % 2 == 0 ? Palette.Mustard : Palette.Mustard.Times(0.8f));
        body.Colours(mark, 1.45f);
        body.ShoulderPad(plate.Times(0.8f), 1.4f);
        body.Face(skin);
        body.Body(skin.Times(0.8f), 0.04f, new(-0.03f, 0.13f, 0.13f, 0.025f), new(0.08f, 0.165f, 0.165f, 0.01f));
        // Starts at the back of the head, within the headband's height of 0.25 to 0.31, so it
        // looks like the knot's loose end.
        body.Ribbon(new Vector3(0.06f, -0.03f, 0), accent, new(-0.04f, 0.29f, -0.17f), new(-0.1f, 0.24f, -0.42f));
    }

    /// <summary>Adds the headband.</summary>
    public static void Hat(MeshBuilder body, Color accent) =>
        body.Box(-0.17f, 0.25f, -0.175f, 0.17f, 0.31f, 0.175f, accent, chamfer: 0.05f, hasBottom: true);
}
