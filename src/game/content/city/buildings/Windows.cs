/*
 * Builds the windows of a facade from flat panes and boxes, which it adds to the wall mesh of a
 * Front. The public methods share one signature, so a house can take one of them as its window
 * style: x is the middle, y the height the window is measured from, and room the half width that
 * the wide styles fill. Framed, Extra, FlowerBox and Arch supply the common pieces. Pieces with a
 * larger depth stand further out and cover those behind them, so a changed depth must keep its
 * place in that order.
 */
namespace Grimsquad.Content.City;

/// <summary>Windows of upper floors.</summary>
internal static class Windows
{
    private const float Height = 1.62f;

    /// <summary>A framed window with a cross and a sill, and sometimes something on it.</summary>
    public static void Sash(Front front, float x, float y, float room)
    {
        const float Half = 0.62f;
        Framed(front, x, y, Half);
        // Lies at the same depth as the upright bar from Framed, 0.1, and so in front of the glass
        // at 0.08.
        front.wall.Pane(x - Half, y + 0.95f, x + Half, y + 1.01f, 0.1f, front.trim);
        Extra(front, x, y, Half);
    }

    /// <summary>A window with shutters beside it.</summary>
    public static void Shuttered(Front front, float x, float y, float room)
    {
        const float Half = 0.55f;
        Framed(front, x, y, Half);
        // The frame ends at Half + 0.12 = 0.67 from the middle. The shutters start there and reach
        // 1.11.
        front.wall.Pane(x - Half - 0.56f, y - 0.02f, x - Half - 0.12f, y + Height, 0.07f, front.accent, front.accent.Times(0.88f));
        front.wall.Pane(x + Half + 0.12f, y - 0.02f, x + Half + 0.56f, y + Height, 0.07f, front.accent, front.accent.Times(0.88f));
        if (front.chance.value < 0.35f)
            FlowerBox(front, x, y, Half);
    }

    /// <summary>A window with a round top.</summary>
    public static void Arched(Front front, float x, float y, float room)
    {
        const float Half = 0.58f;
        // The straight part is 0.3 lower than usual, 1.32 instead of 1.62, to leave height for the
        // arch.
        Framed(front, x, y, Half, Height - 0.3f);
        float top = y + Height - 0.3f;
        // The trim has radius 0.7 and the glass 0.58, which leaves a rim of 0.12. The glass must
        // be deeper than the trim, or the trim would hide it.
        Arch(front.wall, x, top, Half + 0.12f, 0.07f, front.trim);
        Arch(front.wall, x, top, Half, 0.085f, Palette.Glass);
        front.wall.Slab(x - 0.09f, top + Half - 0.05f, x + 0.09f, top + Half + 0.25f, 0.13f, front.trim);
    }

    /// <summary>A band of glass from pilaster to pilaster.</summary>
    public static void Ribbon(Front front, float x, float y, float room)
    {
        front.Glass(x - room, y - 0.25f, x + room, y + 1.55f, 0.03f);
        front.wall.Slab(x - room, y - 0.4f, x + room, y - 0.25f, 0.13f, front.trim);
        // Only the right edge and the middle get a bar. In a row of ribbons, the left edge meets
        // the bar of the neighbour.
        front.wall.Pane(x + room - 0.08f, y - 0.25f, x + room, y + 1.55f, 0.06f, Palette.DarkMetal);
        front.wall.Pane(x - 0.03f, y - 0.25f, x + 0.03f, y + 1.55f, 0.06f, Palette.DarkMetal);
    }

    /// <summary>Glass over the whole floor.</summary>
    public static void Curtain(Front front, float x, float y, float room)
    {
        // The bottom of a storey 3 high: the post and the middle bar both end at low + 3.
        float low = y - 0.75f;
        front.Glass(x - room, low + 0.35f, x, low + 2.9f, 0.05f, 0.35f);
        front.Glass(x, low + 0.35f, x + room, low + 2.9f, 0.05f, 0.35f);
        front.wall.Pane(x - room, low, x + room, low + 0.35f, 0.05f, front.accent.Times(0.7f));
        front.wall.Slab(x - room - 0.05f, low, x - room + 0.05f, low + 3, 0.14f, front.trim);
        front.wall.Pane(x - 0.025f, low + 0.3f, x + 0.025f, low + 3, 0.08f, Palette.Metal);
    }

    /// <summary>Many small panes in an iron frame.</summary>
    public static void Workshop(Front front, float x, float y, float room)
    {
        // Narrow bays shrink the window and wide ones stop at 1.1. It needs a room above 0.4, or
        // the width turns negative.
        float half = MathF.Min(room - 0.4f, 1.1f);
        front.wall.Pane(x - half - 0.08f, y - 0.08f, x + half + 0.08f, y + Height + 0.08f, 0.04f, Palette.DarkMetal);
        front.Glass(x - half, y, x + half, y + Height, 0.06f, 0.25f);
        // Three bars at quarters of the width: with half = 1.1 they stand at -0.55, 0 and 0.55.
        // With the bar across they make eight panes.
        for (int i = 1; i < 4; i++)
            front.wall.Pane(x - half + i * half / 2 - 0.025f, y, x - half + i * half / 2 + 0.025f, y + Height, 0.075f, Palette.DarkMetal);
        front.wall.Pane(x - half, y + Height / 2 - 0.025f, x + half, y + Height / 2 + 0.025f, 0.075f, Palette.DarkMetal);
    }

    /// <summary>A door to a balcony with a railing.</summary>
    public static void Balcony(Front front, float x, float y, float room)
    {
        // A draw below 0.45 gives a plain sash window instead, so that a facade mixes both.
        if (front.chance.value < 0.45f)
        {
            Sash(front, x, y, room);
            return;
        }
        float half = MathF.Min(room - 0.3f, 1.15f), floor = y - 0.7f;
        front.wall.Slab(x - 0.62f, floor, x + 0.62f, y + Height + 0.1f, 0.07f, front.trim);
        front.Glass(x - 0.5f, floor + 0.1f, x + 0.5f, y + Height, 0.08f);
        front.wall.Slab(x - half, floor - 0.12f, x + half, floor, 0.95f, front.trim, hasUnderside: true);
        // The rail covers only depths 0.87 to 0.95, the outer edge of the deck. The posts at 0.91
        // stand in the middle of it.
        front.wall.Slab(x - half, floor + 0.85f, x + half, floor + 0.93f, 0.95f, front.draft.district.iron, from: 0.87f);
        for (int i = 0; i <= 6; i++)
        {
            // Seven posts, a third of half apart, so the first and the last stand at the ends of
            // the rail.
            float post = x - half + i * half / 3;
            front.wall.Pane(post - 0.03f, floor, post + 0.03f, floor + 0.85f, 0.91f, front.draft.district.iron);
        }
        if (front.chance.value < 0.5f)
            front.wall.Blob(new Vector3(x + half - 0.35f, floor + 0.4f, -0.55f),
                new Vector3(0.3f, 0.4f, 0.3f), Palette.DarkLeaf, Palette.Leaf, front.chance.Range(0, 99));
    }

    /// <summary>
    /// Draws nothing. It lets a house with blank upper floors still name a window style.
    /// </summary>
    public static void None(Front front, float x, float y, float room)
    {
    }

    /// <summary>
    /// Works from back to front: trim at 0.05, glass at 0.08, upright bar at 0.1, with the sill out
    /// to 0.24. The trim shows as a border because it is larger than the glass.
    /// </summary>
    private static void Framed(Front front, float x, float y, float half, float height = Height)
    {
        front.wall.Pane(x - half - 0.12f, y - 0.1f, x + half + 0.12f, y + height + 0.13f, 0.05f, front.trim);
        front.Glass(x - half, y, x + half, y + height, 0.08f);
        front.wall.Slab(x - half - 0.2f, y - 0.2f, x + half + 0.2f, y - 0.06f, 0.24f, front.trim, hasUnderside: true);
        front.wall.Pane(x - 0.03f, y, x + 0.03f, y + height, 0.1f, front.trim);
    }

    private static void Extra(Front front, float x, float y, float half)
    {
        // Draws of 3 and above match no case and leave the window bare.
        switch (front.chance.Range(0, 8))
        {
            case 0:
                front.wall.Slab(x - half + 0.15f, y - 0.1f, x + half - 0.15f, y + 0.5f, 0.6f, Palette.Metal, hasUnderside: true);
                front.wall.Pane(x - half + 0.25f, y + 0.02f, x + half - 0.25f, y + 0.38f, 0.61f, Palette.DarkMetal);
                break;
            case 1:
                FlowerBox(front, x, y, half);
                break;
            case 2:
                // Boards nailed across
                front.wall.Slab(x - half - 0.2f, y + 0.3f, x + half + 0.2f, y + 0.55f, 0.16f, Palette.Wood);
                // Shifted 0.05 to the right of the lower board and slightly further out, so that
                // the two don't line up.
                front.wall.Slab(x - half - 0.15f, y + 0.95f, x + half + 0.25f, y + 1.2f, 0.17f, Palette.Wood.Times(0.85f));
                break;
        }
    }

    private static void FlowerBox(Front front, float x, float y, float half)
    {
        front.wall.Slab(x - half - 0.1f, y - 0.05f, x + half + 0.1f, y + 0.22f, 0.42f, Palette.Brick, hasUnderside: true);
        // Plants at -0.42, 0 and 0.42 from the middle. They start at y + 0.2, just below the rim
        // at y + 0.22, which hides their feet.
        for (int i = 0; i < 3; i++)
            front.wall.Cylinder(x + (i - 1) * 0.42f, -0.27f, y + 0.2f, 0.2f, y + 0.5f, 0.1f, 5, Palette.DarkLeaf,
                i == 1 ? Palette.GoldLeaf : Palette.LightLeaf);
    }

    private static void Arch(MeshBuilder wall, float x, float y, float radius, float depth, Color color)
    {
        const int Steps = 6;
        Span<Vector3> corners = stackalloc Vector3[Steps + 1];
        for (int i = 0; i <= Steps; i++)
        {
            // Goes from the right end over the top to the left end in steps of 30 degrees. Step 3
            // is the top, at y + radius.
            var (sin, cos) = MathF.SinCos(i * MathF.PI / Steps);
            corners[i] = new Vector3(x + cos * radius, y + sin * radius, -depth);
        }
        wall.Face(corners, color, new Vector3(x, y, 1));
    }
}
