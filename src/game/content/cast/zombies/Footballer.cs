/*
 * Models the charging zombie by layering gear over a common body: jersey, pads, then a helmet with
 * its cage after the head is made. Jersey and trim are chosen once through flesh and reused, so a
 * variant changes as a whole. Zombies passes wider shoulders for this figure to suit its bulk.
 */
namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>A zombie with a helmet and huge shoulder pads, head down for a charge.</summary>
internal static class Footballer
{
    public static void Build(MeshBuilder body, Flesh flesh)
    {
        var (jersey, trim) = (flesh.Cloth(Palette.Teal, Color.Hex("4A4F7A")), flesh.Cloth(Palette.Cream, Palette.Mustard));
        body.Arms(jersey, flesh.skin, trim, girth: 1.2f);
        body.Legs(trim, Palette.Ink, girth: 1.2f, shin: jersey);
        body.Hips(trim, 0.22f, 0.16f);
        body.Chest(jersey, 0.33f, 0.19f);
        // The variants differ in number as well as colour: 66 for the second, 13 for the first. It
        // is on the back, 0.01 outside the chest's depth of 0.19.
        body.Lettering(flesh.isSecond ? "66" : "13", 0, 0.08f, -0.2f, 0.24f, trim, weight: 1.7f);
        // The pads stand out over the arms.
        body.Body(jersey.Times(1.12f), 0.1f, new(0.34f, 0.5f, 0.23f, -0.01f), new(0.45f, 0.47f, 0.24f, -0.01f), new(0.58f, 0.26f, 0.16f, -0.01f));
        foreach (int side in Sides)
            body.Box(side * 0.32f, 0.36f, -0.245f, side * 0.39f, 0.52f, 0.225f, trim, bevel: 0.02f, hasBottom: true);
        body.Spurs(flesh, 0.4f);
        body.ZombieHead(flesh);
        body.Body(jersey, 0.08f, new(0.02f, 0.2f, 0.14f, -0.08f), new(0.2f, 0.225f, 0.2f, -0.03f), new(0.36f, 0.2f, 0.21f, -0.01f),
            new(0.46f, 0.1f, 0.11f, -0.02f));
        body.Box(-0.045f, 0.3f, -0.24f, 0.045f, 0.48f, 0.19f, trim, bevel: 0.03f);
        // Two rows of the cage. In each, the side bars leave the helmet's rim at z 0.06 and drop
        // 0.02 on their way to the front at 0.28. The cross bar reaches 0.11 to either side, past
        // their ends at 0.1, so that the corners close.
        foreach (float y in new[] { 0.02f, 0.1f })
        {
            body.Bar(new Vector3(-0.19f, y + 0.02f, 0.06f), new Vector3(-0.1f, y, 0.28f), 0.035f, trim);
            body.Bar(new Vector3(0.19f, y + 0.02f, 0.06f), new Vector3(0.1f, y, 0.28f), 0.035f, trim);
            body.Bar(new Vector3(-0.11f, y, 0.28f), new Vector3(0.11f, y, 0.28f), 0.035f, trim);
        }
    }
}
