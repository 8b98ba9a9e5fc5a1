/*
 * Draws road markings as flat shapes into the mesh of a Draft. A tile runs from -2.5 to 2.5 on
 * both axes, with the kerb towards +x. White strips go through Bar, which varies their tone with
 * the draft's chance, while Word and DashesAndCycleLane build on Dashes. Paint lies at y = 0 and
 * red ground slightly lower, so that the paint wins where they overlap.
 */
namespace Grimsquad.Content.City;

/// <summary>Road markings, modelled at y = 0 for one lane and tile. Traffic drives along z.</summary>
internal static class Paint
{
    private static readonly Color White = Color.Mix(Palette.RoadPaint, Palette.Asphalt, 0.2f),
        Yellow = Color.Mix(Palette.Mustard, Palette.Asphalt, 0.18f),
        CycleLane = Color.Mix(Color.Hex("A8604F"), Palette.Asphalt, 0.45f);

    /// <summary>Bars along x, some of them worn.</summary>
    public static void Zebra(Draft paint)
    {
        // Four steps of 1.25 make 5, the length of a tile, so the rhythm holds across its edge:
        // the last bar ends at 2.2 and the next tile's first starts at 2.82, the same gap of 0.62
        // as between the others.
        for (int i = 0; i < 4; i++)
            Bar(paint, -1.15f, -2.18f + i * 1.25f, 1.15f, -1.55f + i * 1.25f);
    }

    /// <summary>Red ground between two lines, with a few bars.</summary>
    public static void RedCrossing(Draft paint)
    {
        paint.mesh.Ground(-1.3f, -2.5f, 1.3f, 2.5f, -0.012f, CycleLane);
        for (int i = 0; i < 3; i++)
            Bar(paint, -1, -2.1f + i * 1.67f, 1, -1.25f + i * 1.67f);
        Bar(paint, -1.55f, -2.5f, -1.3f, 2.5f);
        Bar(paint, 1.3f, -2.5f, 1.55f, 2.5f);
    }

    /// <summary>Two lines, and bars worn down by lorries.</summary>
    public static void WornCrossing(Draft paint)
    {
        Bar(paint, -1.6f, -2.5f, -1.4f, 2.5f);
        Bar(paint, 1.4f, -2.5f, 1.6f, 2.5f);
        for (int i = 0; i < 4; i++)
        {
            // Wear takes up to 0.9 from one end and up to 0.5 from the other, so at least 1 of the
            // full 2.4 remains.
            float worn = paint.chance.Range(0, 0.9f);
            paint.mesh.Ground(-1.2f + worn, -2.2f + i * 1.25f, 1.2f - paint.chance.Range(0, 0.5f), -1.75f + i * 1.25f, 0, Yellow);
        }
    }

    /// <summary>Two broad lines, and slanted bars between them.</summary>
    public static void PlainCrossing(Draft paint)
    {
        Bar(paint, -1.45f, -2.5f, -1.05f, 2.5f);
        Bar(paint, 1.05f, -2.5f, 1.45f, 2.5f);
        // The last argument of Face is a point behind the face. Here it lies below the ground, so
        // the bars face up.
        for (int i = 0; i < 3; i++)
            paint.mesh.Face([new(-0.8f, 0, -2 + i * 1.67f), new(0.3f, 0, -2 + i * 1.67f), new(0.8f, 0, -1.3f + i * 1.67f),
                new(-0.3f, 0, -1.3f + i * 1.67f)], White.Times(0.85f), -Vector3.UnitY);
    }

    /// <summary>A dashed middle line at x = -2.5 and a line along the kerb.</summary>
    public static void Dashes(Draft paint)
    {
        for (int i = 0; i < 2; i++)
            Bar(paint, -2.5f, -2 + i * 2.5f, -2.4f, -0.6f + i * 2.5f);
        paint.mesh.Ground(1.85f, -2.5f, 1.97f, 2.5f, 0, Yellow);
    }

    /// <summary>The same with a red cycle lane.</summary>
    public static void DashesAndCycleLane(Draft paint)
    {
        paint.mesh.Ground(0.7f, -2.5f, 1.8f, 2.5f, -0.01f, CycleLane.Times(paint.chance.Range(0.93f, 1.04f)));
        Dashes(paint);
    }

    public static void DoubleLine(Draft paint)
    {
        // Only one line of the pair, 0.08 inside the tile's edge at x = -2.5. A lane turned around
        // beyond that edge adds the other, which leaves 0.16 between them.
        paint.mesh.Ground(-2.42f, -2.5f, -2.32f, 2.5f, 0, Yellow);
        Bar(paint, 1.85f, -2.5f, 1.95f, 2.5f);
    }

    public static void Word(Draft paint, string word)
    {
        Dashes(paint);
        // Letters are 1.15 high unless the word would then be wider than 3.6. A word six times as
        // wide as it is high gets 3.6 / 6 = 0.6.
        float height = MathF.Min(1.15f, 3.6f * StrokeFont.Height / StrokeFont.Width(word));
        paint.Write(word, new(-0.3f, 0, 0), height, stretch: 1.9f, White);
    }

    public static void Arrow(Draft paint)
    {
        Bar(paint, -0.11f, -1.7f, 0.11f, 0.6f);
        paint.mesh.Face([new(-0.5f, 0, 0.6f), new(0, 0, 1.7f), new(0.5f, 0, 0.6f)], White, -Vector3.UnitY);
    }

    public static void TurnArrow(Draft paint)
    {
        // The shaft ends at z = 0.8, where the arm towards +x begins, so the two never overlap at
        // the same height. The head is centred on the arm at z = 0.91.
        Bar(paint, -0.4f, -1.7f, -0.18f, 0.8f);
        Bar(paint, -0.4f, 0.8f, 0.3f, 1.02f);
        paint.mesh.Face([new(0.3f, 0, 0.4f), new(0.3f, 0, 1.42f), new(1.2f, 0, 0.91f)], White, -Vector3.UnitY);
    }

    /// <summary>Three parking bays, each 10/3 m wide along x.</summary>
    public static void Parking(Draft paint)
    {
        // Three bays need four lines, at -5, -1.67, 1.67 and 5, so this marking spans two tiles.
        for (int i = 0; i < 4; i++)
            Bar(paint, -5 + i * 10 / 3f - 0.06f, -2.3f, -5 + i * 10 / 3f + 0.06f, 2.3f);
        if (paint.chance.value < 0.5f)
            return;
        paint.Write("P", new(0, 0, -0.3f), 1.1f, stretch: 1.2f, White);
    }

    private static void Bar(Draft paint, float x0, float z0, float x1, float z1) =>
        paint.mesh.Ground(x0, z0, x1, z1, 0, Color.Mix(White, Palette.Asphalt, paint.chance.Range(0, 0.18f)));
}
