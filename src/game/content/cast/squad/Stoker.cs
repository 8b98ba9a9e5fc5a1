/*
 * Models the flamethrower carrier as one mesh, laid on bone by bone: limbs first, then pelvis,
 * chest with the tanks, and the hood last. Lines without a bone of their own continue on the one
 * chosen before them, so a box moved past the next On ends up on another part of the body. Hat is
 * a separate step with a colour of its own, and its crest stands where the hood is.
 */
namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>The character with the flamethrower: a thick pale suit, a hood with one dark window, and two fuel tanks.</summary>
internal static class Stoker
{
    public static void Build(MeshBuilder body, Color accent, Color mark)
    {
        var (suit, seam) = (Color.Hex("B9B5A4"), Color.Hex("7D7A78"));
        body.Arms(suit, suit, Palette.Wood.Times(0.8f), girth: 1.3f);
        body.Legs(suit, Palette.Ink, girth: 1.25f);
        body.KneePads(seam);
        body.On(Bones.Pelvis).Body(suit, 0.06f, new(-0.14f, 0.25f, 0.2f), new(0.12f, 0.24f, 0.18f));
        body.Box(-0.25f, 0.02f, -0.205f, 0.25f, 0.1f, 0.205f, seam, chamfer: 0.05f);
        body.Chest(suit, 0.32f, 0.21f);
        body.Box(-0.13f, 0.12f, 0.17f, 0.13f, 0.34f, 0.235f, seam, bevel: 0.02f);
        body.Box(-0.04f, 0.2f, 0.23f, 0.04f, 0.28f, 0.25f, Palette.Lamp.Glowing(0.8f));
        // Each tank is a body up to 0.46 and a cone up to 0.54. The cream band has a radius of
        // 0.126 against the tank's 0.12, or it would vanish inside.
        foreach (int side in Sides)
        {
            body.Cylinder(side * 0.14f, -0.3f, 0, 0.12f, 0.46f, 0.12f, 7, Color.Hex("B5573F"), hasBottom: true);
            body.Cylinder(side * 0.14f, -0.3f, 0.46f, 0.12f, 0.54f, 0.05f, 7, Palette.Metal);
            body.Cylinder(side * 0.14f, -0.3f, 0.28f, 0.126f, 0.34f, 0.126f, 7, Palette.Cream);
        }
        body.Bar(new Vector3(-0.14f, 0.55f, -0.3f), new Vector3(0.14f, 0.55f, -0.3f), 0.05f, Palette.DarkMetal);
        body.Colours(mark, 1.2f);
        body.ShoulderPad(seam, 1.2f);
        body.On(Bones.Head).Body(suit, 0.07f, new(-0.12f, 0.2f, 0.2f),
            new(0.1f, 0.205f, 0.2f), new(0.32f, 0.19f, 0.19f), new(0.42f, 0.12f, 0.12f));
        body.Box(-0.13f, 0.08f, 0.15f, 0.13f, 0.27f, 0.215f, seam, chamfer: 0.02f, hasBottom: true);
        // The window lies at 0.22, just ahead of the mask's front at 0.215, and the glint at 0.223
        // ahead of both. Keep that order in depth, or the rear one is hidden.
        body.Patch(0, 0.18f, 0.1f, 0.06f, 0.22f, Color.Hex("2B2440"));
        body.Patch(-0.04f, 0.2f, 0.03f, 0.015f, 0.223f, Color.Hex("F0A060").Glowing(0.6f));
    }

    /// <summary>Adds the crest of the hood.</summary>
    public static void Hat(MeshBuilder body, Color accent) =>
        body.Box(-0.03f, 0.3f, -0.19f, 0.03f, 0.45f, 0.12f, accent, bevel: 0.02f);
}
