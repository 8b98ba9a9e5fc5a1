/*
 * Adds thin relief to the wall between two heights, in the shape of the Cladding delegate, so that
 * a house or its district can choose one. Front calls it for the ground floor and again for each
 * visible floor above, before that part's bays or windows. Every method draws through Shaded, with
 * x counted from the middle of the front.
 */
namespace Grimsquad.Content.City;

/// <summary>Surfaces of bare walls, in shades of the house's own paint.</summary>
internal static class Claddings
{
    /// <summary>A few visible bricks.</summary>
    public static void Brick(Front front, float y0, float y1)
    {
        int count = (int)(front.length / 2.2f);
        Shaded(front, () =>
        {
            for (int i = 0; i < count; i++)
            {
                // The margins leave space for the pair: its second brick ends at x + 0.62, so 0.18
                // inside the right end.
                float x = front.chance.Range(0.3f - front.length / 2, front.length / 2 - 0.8f),
                    y = front.chance.Range(y0 + 0.2f, y1 - 0.6f);
                // Eight depths from 0.01 to 0.031 take turns, and the ninth pair shares that of
                // the first.
                float tone = front.chance.Range(0.8f, 0.9f), depth = 0.01f + i % 8 * 0.003f; // as some bricks overlap
                front.wall.Pane(x, y, x + 0.46f, y + 0.15f, depth, Color.White.Times(tone));
                front.wall.Pane(x + 0.25f, y + 0.18f, x + 0.62f, y + 0.33f, depth, Color.White.Times(tone));
            }
        });
    }

    /// <summary>Smooth plaster, darker where rain runs down.</summary>
    public static void Plaster(Front front, float y0, float y1) => Shaded(front, () =>
    {
        int count = (int)(front.length / 4);
        for (int i = 0; i < count; i++)
        {
            float x = front.chance.Range(0.3f - front.length / 2, front.length / 2 - 0.8f);
            front.wall.Pane(x, y1 - front.chance.Range(0.7f, 1.8f), x + front.chance.Range(0.15f, 0.5f),
                y1, 0.012f, Color.White.Times(0.9f));
        }
    });

    /// <summary>Horizontal boards.</summary>
    public static void Boards(Front front, float y0, float y1) => Shaded(front, () =>
    {
        for (float y = y0 + 0.25f; y < y1 - 0.1f; y += 0.42f)
            front.wall.Pane(-front.length / 2, y, front.length / 2, y + 0.07f, 0.012f, Color.White.Times(0.78f));
    });

    /// <summary>Corrugated iron.</summary>
    public static void Corrugated(Front front, float y0, float y1) => Shaded(front, () =>
    {
        int count = (int)(front.length / 0.55f);
        // Stretches the step to fill the front: 3.1 m gives 5 ribs, 0.62 m apart instead of 0.55.
        float step = front.length / count;
        for (int i = 0; i < count; i++)
            front.wall.Pane(i * step - front.length / 2, y0, i * step - front.length / 2 + 0.16f, y1, 0.012f, Color.White.Times(0.8f));
    });

    /// <summary>Large plates with joints.</summary>
    public static void Plates(Front front, float y0, float y1) => Shaded(front, () =>
    {
        front.wall.Pane(-front.length / 2, y1 - 0.06f, front.length / 2, y1, 0.012f, Color.White.Times(0.75f));
        int count = Math.Max(1, (int)(front.length / 3));
        // Starts at 1, as joints only lie between plates: 9.3 m gives three plates with joints at
        // -1.55 and 1.55.
        for (int i = 1; i < count; i++)
        {
            float x = i * front.length / count - front.length / 2;
            front.wall.Pane(x - 0.03f, y0, x + 0.03f, y1, 0.012f, Color.White.Times(0.75f));
        }
    });

    private static void Shaded(Front front, Action draw)
    {
        // Tinted white takes the house's paint, so the greys passed to Pane act as shades of it.
        // The flag ends up false, whatever it was before.
        front.wall.isTinted = true;
        draw();
        front.wall.isTinted = false;
    }
}
