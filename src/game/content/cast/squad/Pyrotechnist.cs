/*
 * Adds a body in silk, a rack of rockets and a lion's head worn as a hood to a mesh builder. The
 * hood is part of Build, not a hat step, so it stays when Soldiers is asked for a bare head. It is
 * modelled round the face from Face, whose call also selects the head for it, while the rack has
 * to be added before the shoulder colours move on to an arm.
 */
namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>The character with the fireworks gun: a festival lion's head as a hood, and a rack of rockets.</summary>
internal static class Pyrotechnist
{
    public static void Build(MeshBuilder body, Color accent, Color mark)
    {
        var skin = Color.Hex("E0B088");
        var silk = Color.Hex("35304E");
        var gold = Color.Hex("E3B64C");
        var fur = Color.Hex("F3EAD8");
        body.Arms(silk, silk, skin);
        foreach (int side in Sides)
            body.On(Forearm(side)).Box(-0.085f, -0.25f, -0.09f, 0.085f, -0.17f, 0.09f, gold, hasBottom: true);
        body.Legs(silk.Times(0.85f), fur, girth: 1.05f);
        body.Hips(silk, 0.2f, 0.15f);
        body.Box(-0.215f, 0.02f, -0.165f, 0.215f, 0.11f, 0.165f, gold, chamfer: 0.05f);
        body.Chest(silk, 0.26f, 0.16f);
        for (int i = 0; i < 3; i++)
            body.Box(-0.08f, 0.08f + i * 0.12f, 0.15f, 0.08f, 0.115f + i * 0.12f, 0.178f, gold);
        // Rockets
        body.Box(-0.24f, 0.06f, -0.34f, 0.24f, 0.24f, -0.17f, Palette.Wood, bevel: 0.02f, hasBottom: true);
        Color[] papers = [accent, Palette.Teal, gold, Palette.Mauve];
        // Must not run past the papers, which are indexed by rocket.
        for (int i = 0; i < 4; i++)
        {
            // The remainder is taken before the product, so the tops alternate between 0.66 and
            // 0.78.
            float x = -0.18f + i * 0.12f, top = 0.66f + i % 2 * 0.12f;
            body.Cylinder(x, -0.26f, 0.2f, 0.05f, top, 0.05f, 6, papers[i]);
            body.Cylinder(x, -0.26f, top, 0.075f, top + 0.14f, 0.005f, 6, fur, hasBottom: true);
        }
        body.Colours(mark);
        body.Face(skin);
        // The lion: mane, jaw above the forehead, shining eyes and one horn
        body.Body(fur, 0.08f, new(0.02f, 0.24f, 0.13f, -0.1f), new(0.26f, 0.26f, 0.2f, -0.05f), new(0.36f, 0.2f, 0.18f, -0.04f));
        body.Body(gold, 0.07f, new(0.25f, 0.2f, 0.24f, 0.03f), new(0.38f, 0.21f, 0.22f, 0.01f), new(0.5f, 0.11f, 0.12f, -0.02f));
        // The jaw begins at y 0.24, above the brows at about 0.2, so the human face stays visible
        // under it.
        body.Box(-0.15f, 0.24f, 0.2f, 0.15f, 0.3f, 0.32f, Color.Hex("9C4A3C"), chamfer: 0.03f, hasBottom: true);
        foreach (int side in Sides)
        {
            body.Blob(new Vector3(side * 0.11f, 0.42f, 0.17f), new Vector3(0.07f), fur, fur);
            // The eyeball's front is at 0.17 + 0.07 = 0.24, so the pupil sits just 0.002 before
            // it.
            body.Patch(side * 0.11f, 0.43f, 0.03f, 0.03f, 0.242f, Palette.Ink);
            body.Bar(new Vector3(side * 0.18f, 0.42f, -0.04f), new Vector3(side * 0.32f, 0.5f, -0.08f), 0.1f, gold, 0.05f);
        }
        body.Bar(new Vector3(0, 0.46f, 0.04f), new Vector3(0, 0.66f, 0.1f), 0.09f, accent, 0.02f);
    }
}
