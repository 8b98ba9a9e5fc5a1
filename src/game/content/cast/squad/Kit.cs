/*
 * Extends the mesh builder with parts that the squad's characters share. A call to On selects a
 * bone, and later parts stay on it until the next On, so each helper also decides where its
 * caller's next part goes: Face leaves the head selected, Colours the left upper arm, ShoulderPad
 * the right one. Ribbon selects nothing and uses the bone it finds. Callers therefore have to mind
 * the order, or select a bone again.
 */
namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>Clothes and equipment that several squad members share.</summary>
internal static class Kit
{
    /// <summary>Adds a living person's face. The eyes are large, because they are mostly seen from afar.</summary>
    public static void Face(this MeshBuilder body, Color skin)
    {
        body.On(Bones.Head).Body(skin, 0, new(-0.1f, 0.07f, 0.07f), new(0, 0.07f, 0.07f));
        body.Body(skin, 0.05f, new(-0.02f, 0.11f, 0.12f, 0.02f), new(0.1f, 0.15f, 0.155f, 0.01f), new(0.27f, 0.155f, 0.16f),
            new(0.36f, 0.12f, 0.12f, -0.01f));
        body.Box(-0.022f, 0.1f, 0.155f, 0.022f, 0.16f, 0.19f, skin.Times(0.9f), hasBottom: true);
        body.Patch(0, 0.065f, 0.045f, 0.009f, 0.168f, skin.Times(0.5f));
        // The patches lie at rising depths, 0.169, 0.172 and 0.174, so that the pupil covers the
        // white and the brow covers both without flickering.
        foreach (int side in Sides)
        {
            body.Patch(side * 0.07f, 0.165f, 0.036f, 0.028f, 0.169f, Palette.Cream);
            body.Patch(side * 0.065f, 0.163f, 0.018f, 0.026f, 0.172f, Palette.Ink);
            body.Patch(side * 0.07f, 0.203f, 0.042f, 0.011f, 0.174f, skin.Times(0.45f));
        }
    }

    /// <summary>Adds the character's colour at the neck and left shoulder, where it is visible from above.</summary>
    public static void Colours(this MeshBuilder body, Color accent, float shoulders = 1)
    {
        // Only the lower two rings widen with the shoulders; the top one fits the neck, which is
        // the same for everyone.
        body.On(Bones.Chest)
            .Body(accent, 0.07f, new(0.42f, 0.2f * shoulders, 0.17f, 0.01f),
                new(0.5f, 0.215f * shoulders, 0.19f, 0.01f), new(0.58f, 0.15f, 0.13f));
        body.On(Bones.LeftUpperArm).Body(accent, 0.05f, new(-0.16f, 0.12f * shoulders, 0.14f * shoulders),
            new(0.03f, 0.14f * shoulders, 0.155f * shoulders), new(0.11f, 0.08f * shoulders, 0.1f * shoulders));
        body.Box(-0.145f * shoulders, -0.1f, -0.03f, 0, 0, 0.03f, Palette.Cream, hasBottom: true);
    }

    /// <summary>Adds a pad to the right shoulder; the left one has the character's colour.</summary>
    public static void ShoulderPad(this MeshBuilder body, Color color, float size = 1) =>
        body.On(Bones.RightUpperArm).Body(color, 0.05f, new(-0.16f, 0.12f * size, 0.14f * size), new(0.03f, 0.14f * size, 0.155f * size),
            new(0.11f, 0.08f * size, 0.1f * size));

    public static void Vest(this MeshBuilder body, Color vest, Color pouches)
    {
        body.On(Bones.Chest).Body(vest, 0.07f, new(0.04f, 0.215f, 0.175f), new(0.38f, 0.25f, 0.195f), new(0.46f, 0.19f, 0.16f));
        // Pouches 0.1 wide at x -0.13, 0 and 0.13, which leaves gaps of 0.03.
        for (int i = -1; i < 2; i++)
            body.Box(i * 0.13f - 0.05f, 0.08f, 0.17f, i * 0.13f + 0.05f, 0.22f, 0.24f, pouches, bevel: 0.015f);
    }

    public static void Belt(this MeshBuilder body, Color leather, Color pouches)
    {
        body.On(Bones.Pelvis).Box(-0.21f, 0.03f, -0.165f, 0.21f, 0.1f, 0.165f, leather, chamfer: 0.04f);
        foreach (int side in Sides)
            body.Box(side * 0.2f, -0.12f, -0.08f, side * 0.28f, 0.06f, 0.1f, pouches, bevel: 0.02f, hasBottom: true);
    }

    public static void KneePads(this MeshBuilder body, Color color)
    {
        // The last number of each ring moves it forward, in front of the shin. The loop ends with
        // a shin selected.
        foreach (int side in Sides)
            body.On(Shin(side)).Body(color, 0, new(0.07f, 0.08f, 0.05f, 0.09f), new(-0.1f, 0.07f, 0.045f, 0.085f));
    }

    /// <summary>Adds a strip of cloth that flies behind, visible from both sides.</summary>
    public static void Ribbon(this MeshBuilder body, Vector3 width, Color color, params ReadOnlySpan<Vector3> points)
    {
        // One strip for each pair of neighbouring points; fewer than two points add nothing.
        for (int i = 0; i + 1 < points.Length; i++)
        {
            var (a, b) = (points[i], points[i + 1]);
            // The last argument of Face is a point that the surface turns away from, so a point
            // below gives the upper side and one above the underside. A strip that stands upright
            // would hold both points in its own plane and have no clear side.
            var below = (a + b) / 2 - Vector3.UnitY;
            var above = (a + b) / 2 + Vector3.UnitY;
            // Each further strip is 12% darker, so the second has 0.88 of the colour; the
            // underside stays at 0.75.
            body.Face([a, b, b + width, a + width], color.Times(1 - 0.12f * i), below);
            body.Face([a, b, b + width, a + width], color.Times(0.75f), above);
        }
    }
}
