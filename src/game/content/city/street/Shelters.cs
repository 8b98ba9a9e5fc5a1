/*
 * Builds the remains of an aid camp: a tent, camp beds and a guarded fire. Tent and Beds draw
 * their own shapes and add one solid around them, while Outpost combines finished models with the
 * private Searchlight. Tent first calls Folded for what must stay visible, then switches mesh.bone
 * for what makes way, and resets it at the end. Colours come from Canvas and the district's
 * accents, so the pieces match their surroundings.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>Things in places where people waited for help.</summary>
internal static class Shelters
{
    private static readonly Color Canvas = Color.Hex("B9AE96");

    /// <summary>A large tent, open at the front.</summary>
    public static void Tent(Draft draft)
    {
        var (mesh, mark) = (draft.mesh, draft.district.accents[0]);
        const float Wide = 1.6f, Deep = 1.5f, Low = 1.3f, High = 2.3f;
        // Must run before the bone is set below, or the floor and rolled walls would make way
        // together with the tent.
        Folded(draft, Wide, Deep);
        mesh.bone = Vertex.Canopy; // the walls make way as well, as they would hide fights behind them
        mesh.Box(-Wide - 0.01f, 0.1f, -Deep - 0.01f, Wide + 0.01f, Low, Deep + 0.01f, Canvas, foot: 0.7f);
        foreach (int side in BodyBuilder.Sides)
        {
            // The four colours belong to the four corners: the two at the ridge are 1.12 times
            // lighter. The eaves reach 0.2 beyond the walls.
            mesh.Face([new(side * 1.8f, Low - 0.1f, -1.7f), new(side * 1.8f, Low - 0.1f, 1.7f), new(0, High, 1.7f), new(0, High, -1.7f)],
                [Canvas, Canvas, Canvas.Times(1.12f), Canvas.Times(1.12f)], Vector3.Zero);
            mesh.Face([new(-Wide, Low, side * Deep), new(Wide, Low, side * Deep), new(0, High, side * Deep)],
                Canvas.Times(0.85f), Vector3.Zero);
            // The mark floats about 0.1 above the slope. At x = 1.2 the roof is 2.3 - 1.2 * 1.1 /
            // 1.8 = 1.57 high, and the mark 1.68. Its heights are fixed numbers, so they must
            // follow if Low or High changes.
            mesh.Face([new(side * 1.2f, 1.68f, -0.5f), new(side * 1.2f, 1.68f, 0.5f), new(side * 0.5f, 2.07f, 0.5f),
                new(side * 0.5f, 2.07f, -0.5f)], mark, Vector3.Zero);
        }
        // The dark entrance lies 0.01 in front of the wall, which itself stands 0.01 outside Deep.
        mesh.Face([new(-0.6f, 0, -Deep - 0.02f), new(0.6f, 0, -Deep - 0.02f),
            new(0.15f, 1.7f, -Deep - 0.02f), new(-0.15f, 1.7f, -Deep - 0.02f)],
            Palette.Ink, Vector3.Zero);
        // Without this, whatever is drawn next into the same mesh would make way too.
        mesh.bone = 0;
        draft.Solid(3.3f, 2, 3.1f);
        draft.Shine(new(0, 1.2f, -2.1f), Palette.Lamp, 1, 5);
    }

    /// <summary>
    /// The floor of a tent, its walls, rolled down, and two mats. They are what is left while the tent makes way for the player's view.
    /// </summary>
    private static void Folded(Draft draft, float wide, float deep)
    {
        const float Roll = 0.26f;
        var (mesh, roll) = (draft.mesh, Canvas.Times(0.92f));
        mesh.Ground(-wide, -deep, wide, deep, 0.05f, Color.Mix(Palette.DarkLeaf, Canvas, 0.3f));
        // The mat lies 0.01 above the floor, or the two would cover each other.
        mesh.Ground(-0.7f, -deep + 0.2f, 0.7f, deep - 0.5f, 0.06f, Color.Mix(draft.district.accents[0], Canvas, 0.35f));
        mesh.Box(-wide, 0, deep - Roll, wide, Roll, deep, roll, bevel: 0.08f, foot: 0.7f);
        // The side rolls end where the back roll begins, and the front rolls leave 1.5 m open for
        // the entrance. For side = -1 the first x is larger than the second, so these calls rely
        // on Box taking its ends in either order.
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Box(side * (wide - Roll), 0, -deep, side * wide, Roll, deep - Roll, roll, bevel: 0.08f, foot: 0.7f);
            mesh.Box(side * 0.75f, 0, -deep, side * (wide - Roll), Roll, Roll - deep, roll, bevel: 0.08f, foot: 0.7f);
            // Straps at z = -0.8 and 0.6 for a depth of 1.5, slightly larger than the roll so that
            // they enclose it.
            foreach (float z in (ReadOnlySpan<float>)[0.7f - deep, deep - 0.9f])
                mesh.Box(side * (wide - Roll) - 0.03f, 0, z, side * wide + 0.03f, Roll + 0.015f, z + 0.12f, Palette.Wood);
            mesh.Box(side * 0.81f, 0.05f, -0.6f, side * 1.29f, 0.2f, 0.9f, Color.Mix(Palette.Slate, Canvas, 0.25f), bevel: 0.04f);
        }
    }

    /// <summary>Three camp beds with blankets.</summary>
    public static void Beds(Draft draft)
    {
        var mesh = draft.mesh;
        for (int i = 0; i < 3; i++)
        {
            float x = i * 1.25f - 1.25f;
            mesh.Box(x - 0.4f, 0.3f, -0.95f, x + 0.4f, 0.42f, 0.95f, Canvas.Times(0.85f), hasBottom: true);
            // The blankets end at 0.3, 0.45 and 0.6, where the pillow begins. The colours are
            // accents 2, 3 and 4, so a district needs at least five.
            mesh.Box(x - 0.42f, 0.42f, -0.95f, x + 0.42f, 0.5f, 0.3f + i * 0.15f,
                Color.Mix(draft.district.accents[(i + 2) % 5], Palette.Slate, 0.45f), bevel: 0.04f);
            mesh.Box(x - 0.28f, 0.42f, 0.6f, x + 0.28f, 0.56f, 0.9f, Palette.Cream, bevel: 0.05f);
            foreach (int end in BodyBuilder.Sides)
                mesh.Box(x - 0.4f, 0, end * 0.8f - 0.04f, x + 0.4f, 0.3f, end * 0.8f + 0.04f, Palette.DarkMetal);
        }
        draft.Solid(3.4f, 0.55f, 1.9f);
    }

    /// <summary>A fire with sandbags on two sides.</summary>
    public static void Outpost(Draft draft)
    {
        draft.Put(0, -1.3f, 0, Roadworks.Sandbags);
        draft.Put(-1.45f, 0.1f, 90, Roadworks.Sandbags);
        draft.Put(-0.7f, -0.55f, 0, Nooks.FireBarrel);
        draft.Put(1.3f, 0.9f, 20, static crate => Loads.Crate(crate, 0.8f));
        draft.Put(-1.1f, 1.2f, 0, Searchlight);
    }

    /// <summary>A searchlight that turns left and right.</summary>
    private static void Searchlight(Draft draft)
    {
        const float Height = 1.9f;
        // Three legs, 120 degrees apart, meet at the top.
        for (int i = 0; i < 3; i++)
            draft.mesh.Bar(Headings.ToDirection(i * 120) * 0.4f, new(0, Height, 0), 0.07f, Palette.DarkMetal);
        draft.Move(new(0, Height + 0.2f, 0), static head =>
        {
            // Cylinders are built upright, so this turn lays the lamp along z.
            using (head.At(Matrix4x4.CreateFromQuaternion(Headings.ToRotation(90, 0, 0))))
            {
                head.Cylinder(0, 0, -0.3f, 0.2f, 0.25f, 0.3f, 8, Palette.Olive, hasBottom: true);
                head.Cylinder(0, 0, 0.25f, 0.27f, 0.28f, 0.25f, 8, Palette.Lamp.Lit(1));
            }
        }, static head => head.Add<RotateAroundObject>(static watch => (watch.rotationSpeed, watch.maxRotation) = (0.6f, 65)));
    }
}
