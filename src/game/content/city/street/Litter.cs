/*
 * Scatters small rubbish around a draft's origin, with places, sizes, turns and shades drawn from
 * draft.chance. Papers and fallen leaves share Sheet, stains are made of Blot, and solid scraps
 * are plain boxes. No method here adds a block itself. Everything drawn here starts from the same
 * height above the floor.
 */
namespace Grimsquad.Content.City;

/// <summary>Litter, with few faces each. People walk over it.</summary>
internal static class Litter
{
    /// <summary>
    /// Twice the lift of 0.006 used for leftovers, so litter lies above their lowest layer.
    /// </summary>
    private const float Ground = Floors.Top + 0.012f;

    public static void Papers(Draft draft)
    {
        for (int i = 0; i < 3; i++)
        {
            // The first sheet is always plain cream, and the others take a random share of paving
            // grey.
            var color = i == 0 ? Palette.Cream : Color.Mix(Palette.Cream, Palette.Paving, draft.chance.value);
            Sheet(draft, draft.chance.Range(-0.5f, 0.5f), draft.chance.Range(-0.5f, 0.5f), draft.chance.Range(0.1f, 0.2f), color);
        }
    }

    public static void Packets(Draft draft)
    {
        Color[] colors = [Palette.Mustard, Palette.Teal, Palette.Brick, Palette.Wood];
        for (int i = 0; i < 2; i++)
        {
            float x = draft.chance.Range(-0.4f, 0.4f), z = draft.chance.Range(-0.4f, 0.4f), size = draft.chance.Range(0.07f, 0.13f);
            // The size is half the length, so a packet is twice as long as it is high and 1.2
            // times as deep.
            using (draft.mesh.At(x, Ground, z, draft.chance.Range(0f, 90f)))
                draft.mesh.Box(-size, 0, -size * 0.6f, size, size, size * 0.6f, colors[draft.chance.Range(0, colors.Length)]);
        }
    }

    /// <summary>An open carton.</summary>
    private static void Carton(Draft draft)
    {
        var card = Color.Hex("86695A");
        using (draft.mesh.At(0, Ground, 0, draft.chance.Range(0f, 90f)))
        {
            draft.mesh.Box(-0.26f, 0, -0.2f, 0.26f, 0.3f, 0.2f, card, foot: 0.8f);
            // The flap starts at the front edge of the top and rises 0.06 while it reaches 0.22
            // outwards. The point at the carton's foot makes it face up.
            draft.mesh.Face([new(-0.26f, 0.3f, -0.2f), new(0.26f, 0.3f, -0.2f), new(0.26f, 0.36f, -0.42f), new(-0.26f, 0.36f, -0.42f)],
                card.Times(1.15f), new Vector3(0, 0, 0));
        }
    }

    /// <summary>A carton or a bag.</summary>
    public static void Scraps(Draft draft)
    {
        // One draw decides between the two, with even odds if values are spread evenly from 0 to
        // 1.
        if (draft.chance.value < 0.5f)
            Carton(draft);
        else
            Loads.Bags(draft);
    }

    public static void Leaves(Draft draft)
    {
        // Picked once for the whole heap, so its leaves differ only in how they mix the same two
        // colours.
        var (low, high) = Greenery.Leaves(draft);
        for (int i = 0; i < 6; i++)
            Sheet(draft, draft.chance.Range(-0.7f, 0.7f), draft.chance.Range(-0.7f, 0.7f), 0.06f, Color.Mix(low, high, draft.chance.value));
    }

    /// <summary>An old bloodstain.</summary>
    public static void Splat(Draft draft)
    {
        var color = Color.Mix(Palette.Blood, Palette.Asphalt, 0.3f).Times(0.85f);
        Blot(draft, 0, 0, draft.chance.Range(0.18f, 0.36f), color);
        // Drops get 5 corners instead of 9, since at this size the coarser outline hardly shows.
        for (int i = 0; i < 4; i++)
            Blot(draft, draft.chance.Range(-0.9f, 0.9f), draft.chance.Range(-0.7f, 0.7f), draft.chance.Range(0.04f, 0.13f), color, 5);
    }

    public static void Rubble(Draft draft)
    {
        for (int i = 0; i < 3; i++)
        {
            float size = draft.chance.Range(0.07f, 0.15f);
            using (draft.mesh.At(draft.chance.Range(-0.5f, 0.5f), Ground, draft.chance.Range(-0.5f, 0.5f), draft.chance.Range(0f, 90f)))
                draft.mesh.Box(-size, 0, -size * 0.7f, size, size * 0.8f, size * 0.7f,
                    Color.Mix(Palette.DarkPaving, Palette.Brick, draft.chance.value * 0.6f));
        }
    }

    private static void Sheet(Draft draft, float x, float z, float size, Color color)
    {
        // Two corners are lifted by 0.03 and 0.04, which gives the sheet a slight crumple. Only
        // the upper side is drawn.
        using (draft.mesh.At(x, Ground, z, draft.chance.Range(0f, 360f)))
            draft.mesh.Face([new(-size, 0, -size * 0.7f), new(-size * 0.9f, 0.03f, size * 0.7f), new(size, 0, size * 0.8f),
                new(size * 0.8f, 0.04f, -size * 0.7f)], color, -Vector3.UnitY);
    }

    private static void Blot(Draft draft, float x, float z, float size, Color color, int corners = 9)
    {
        Span<Vector3> outline = stackalloc Vector3[corners];
        // Corners follow each other around the middle, so the outline is ragged but does not cross
        // itself. For a size of 0.2 they lie between 0.14 and 0.25 out. The division uses 360f, as
        // whole numbers would drop the remainder for counts such as 7.
        for (int i = 0; i < corners; i++)
            outline[i] = new Vector3(x, Ground, z) + Headings.ToDirection(i * 360f / corners) * size * draft.chance.Range(0.7f, 1.25f);
        // A point straight below the middle turns the stain upwards.
        draft.mesh.Face(outline, color, new Vector3(x, -1, z));
    }
}
