/*
 * Adds a coat, a sack of presents, two plaits and a long hat to a mesh builder. The hat belongs to
 * Build, so the figure keeps it even when a bare head is asked for. The work goes bone by bone:
 * pelvis for the skirt and belt, chest for the coat and sack, then the head, which Face selects
 * for everything after it.
 */
namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>The character with the snow gun: a long hat over two plaits, a coat trimmed with fur, and a sack of presents.</summary>
internal static class Santa
{
    public static void Build(MeshBuilder body, Color accent, Color mark)
    {
        var coat = Color.Hex("9A4638");
        var fur = Color.Hex("F3EAD8");
        var skin = Color.Hex("E8B08E");
        var hair = Color.Hex("D9A24E");
        body.Arms(coat, coat, Palette.DarkLeaf, girth: 1.02f);
        foreach (int side in Sides)
            body.On(Forearm(side)).Box(-0.1f, -0.26f, -0.105f, 0.1f, -0.18f, 0.105f, fur, chamfer: 0.02f, hasBottom: true);
        body.Legs(coat, Palette.Ink, girth: 1.05f);
        body.On(Bones.Pelvis).Body(coat, 0.08f, new(-0.24f, 0.33f, 0.27f), new(0.12f, 0.22f, 0.17f));
        // Wraps the hem at y -0.24 and is 0.015 wider than the coat on each side, so that the
        // cloth does not come through.
        body.Box(-0.345f, -0.27f, -0.285f, 0.345f, -0.18f, 0.285f, fur, chamfer: 0.09f);
        body.Box(-0.235f, 0.02f, -0.185f, 0.235f, 0.1f, 0.185f, Palette.Ink, chamfer: 0.06f);
        body.Box(-0.06f, 0.01f, 0.18f, 0.06f, 0.11f, 0.21f, Palette.Lamp);
        body.On(Bones.Chest)
            .Body(coat, 0.09f, new(-0.04f, 0.21f, 0.165f), new(0.2f, 0.24f, 0.18f), new(0.42f, 0.245f, 0.165f), new(0.53f, 0.15f, 0.12f));
        // The sack
        body.Blob(new Vector3(0.06f, 0.2f, -0.45f), new Vector3(0.34f, 0.36f, 0.28f), Palette.Wood.Times(0.85f), Color.Hex("B08A62"),
            seed: 4, roughness: 0.06f);
        // The sack's top is at 0.2 + 0.36 = 0.56, so the presents start below it and seem to stick
        // out.
        body.Box(-0.1f, 0.5f, -0.5f, 0.12f, 0.68f, -0.3f, accent, bevel: 0.02f);
        body.Box(-0.02f, 0.5f, -0.505f, 0.04f, 0.69f, -0.295f, Palette.Cream);
        body.Box(0.14f, 0.46f, -0.56f, 0.3f, 0.6f, -0.4f, Palette.Teal, bevel: 0.02f);
        body.Box(-0.035f, 0, 0.165f, 0.035f, 0.42f, 0.2f, fur);
        body.Colours(mark);
        body.Face(skin);
        body.Body(hair, 0.04f, new(0.02f, 0.17f, 0.08f, -0.1f), new(0.26f, 0.175f, 0.14f, -0.045f));
        foreach (int side in Sides)
        {
            // Both bars of a plait meet at y -0.06 with the same thickness of 0.09, so the bend
            // has no step.
            body.Bar(new Vector3(side * 0.16f, 0.18f, 0.03f), new Vector3(side * 0.2f, -0.06f, 0.14f), 0.085f, hair, 0.09f);
            body.Bar(new Vector3(side * 0.2f, -0.06f, 0.14f), new Vector3(side * 0.17f, -0.34f, 0.2f), 0.09f, hair, 0.05f);
            body.Box(side * 0.135f, -0.32f, 0.16f, side * 0.205f, -0.26f, 0.23f, accent, hasBottom: true);
        }
        body.Body(fur, 0.07f, new(0.22f, 0.2f, 0.2f), new(0.31f, 0.2f, 0.2f));
        // Starts at 0.3, inside the fur that ends at 0.31, to leave no gap.
        body.Body(coat, 0.06f, new(0.3f, 0.17f, 0.17f), new(0.47f, 0.1f, 0.11f, -0.04f));
        body.Bar(new Vector3(0, 0.45f, -0.04f), new Vector3(0.14f, 0.5f, -0.26f), 0.17f, coat, 0.09f);
        // The centre is about 0.07 from the tip of the hat, less than the ball's radius of 0.08,
        // so the ball covers the end.
        body.Blob(new Vector3(0.17f, 0.47f, -0.31f), new Vector3(0.08f), fur, fur);
    }
}
