/*
 * Adds one squad member's body, grenades, quiver and plait to a mesh builder, and the beret in a
 * step of its own. Parts go to the bone selected last, so the grenades and quiver stand before the
 * shoulder colours and the plait after Face, which makes it swing with the head. The hair closes
 * over the skull below the beret, so the head is complete when the caller leaves Hat out.
 */
namespace Grimsquad.Content;
/// <summary>The character with the grenade launcher: a beret, a long plait, and grenades all over.</summary>
internal static class Grenadier
{
    public static void Build(MeshBuilder body, Color accent, Color mark)
    {
        var skin = Color.Hex("C98A62");
        var hair = Color.Hex("3A2638");
        var jacket = Color.Hex("5B7358");
        var trousers = Color.Hex("434B46");
        body.Arms(jacket, skin, Palette.Ink, girth: 0.92f);
        body.Legs(trousers, Palette.Ink, girth: 0.95f);
        body.KneePads(Palette.Wood);
        body.Hips(trousers, 0.2f, 0.15f);
        body.Belt(Palette.Wood, jacket.Times(0.8f));
        body.Chest(jacket, 0.24f, 0.15f);
        body.Box(-0.14f, 0.02f, 0.1f, 0.14f, 0.3f, 0.17f, Color.Hex("3C4A40"), chamfer: 0.02f);
        for (int i = 0; i < 4; i++)
        {
            // Gives -0.66, -0.22, 0.22 and 0.66 radians, an even fan about the front. The first
            // grenade lands at about x -0.15, z 0.16.
            float angle = -0.66f + i * 0.44f;
            var (sin, cos) = MathF.SinCos(angle);
            // The offset lasts for one pass only; the quiver below counts from the bone again.
            using (body.At(sin * 0.25f, 0, cos * 0.2f))
            {
                body.Cylinder(0, 0, -0.02f, 0.055f, 0.1f, 0.055f, 6, Palette.Mustard, hasBottom: true);
                body.Cylinder(0, 0, 0.1f, 0.055f, 0.15f, 0.02f, 6, Palette.Metal);
            }
        }
        // A quiver of rounds
        for (int i = -1; i < 2; i++)
        {
            body.Cylinder(i * 0.12f, -0.25f, 0.08f, 0.065f, 0.46f, 0.065f, 6, Color.Hex("3C4A40"), hasBottom: true);
            body.Cylinder(i * 0.12f, -0.25f, 0.46f, 0.065f, 0.56f, 0.02f, 6, i == 0 ? accent : Palette.Mustard);
        }
        // The factor matches the girth of the arms, so the colour fits the thinner shoulder.
        body.Colours(mark, 0.92f);
        body.Face(skin);
        body.Body(hair, 0.04f, new(0.02f, 0.17f, 0.08f, -0.1f), new(0.3f, 0.175f, 0.14f, -0.045f), new(0.38f, 0.13f, 0.13f, -0.02f));
        body.Bar(new Vector3(0, 0.14f, -0.17f), new Vector3(0, -0.05f, -0.36f), 0.11f, hair, 0.1f);
        // Starts at the point and thickness where the bar above ends, so that the plait bends
        // without a step; the accent band covers the joint.
        body.Bar(new Vector3(0, -0.05f, -0.36f), new Vector3(0.03f, -0.42f, -0.42f), 0.1f, hair, 0.05f);
        body.Box(-0.04f, -0.1f, -0.42f, 0.05f, -0.04f, -0.31f, accent, hasBottom: true);
    }

    public static void Hat(MeshBuilder body, Color accent)
    {
        body.Body(accent.Times(0.9f), 0.08f, new(0.28f, 0.18f, 0.185f),
            new(0.36f, 0.235f, 0.22f, -0.01f), new(0.42f, 0.16f, 0.16f, -0.01f));
        body.Box(-0.11f, 0.3f, 0.165f, -0.05f, 0.37f, 0.205f, Palette.Lamp, hasBottom: true);
    }
}
