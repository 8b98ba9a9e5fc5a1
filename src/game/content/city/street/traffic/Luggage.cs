/*
 * Offers a weighted choice of loads for a car's roof and draws the ones that aren't empty. Of
 * wraps the drawing methods as standing prefabs of a district, next to a null entry for a bare
 * roof. Those methods work in the roof's space, where y = 0 is the surface: cargo comes first, on
 * a rack or flat on the roof, and ropes go over it.
 */
using Grimsquad.Mapgen;

namespace Grimsquad.Content.City;

/// <summary>Luggage on the roofs of abandoned cars. Most cars have none.</summary>
internal static class Luggage
{
    // Half the width and length of a roof rack, in metres
    private const float Width = 0.52f, Length = 0.72f;

    /// <summary>
    /// The weights add up to 13, so 9 in 13 cars stay bare, 2 carry suitcases, and mattress and
    /// boards get 1 each.
    /// </summary>
    public static WeightedFrequencyPrefabsContainer Of(District district) => new(
        (null, 9), (district.Standing("Suitcases", Suitcases), 2), (district.Standing("Mattress", Mattress), 1),
            (district.Standing("Boards", Boards), 1));

    private static void Suitcases(Draft roof)
    {
        Rack(roof);
        // Luggage starts at 0.07, the top of the rack's bars.
        roof.mesh.Box(-0.45f, 0.07f, -0.6f, 0.12f, 0.36f, 0.1f, Palette.Brick.Times(0.85f), bevel: 0.05f);
        roof.mesh.Box(0.16f, 0.07f, -0.5f, 0.47f, 0.29f, 0.2f, Palette.Sage, bevel: 0.05f);
        roof.mesh.Box(-0.4f, 0.07f, 0.16f, 0.06f, 0.27f, 0.6f, Palette.Mustard, bevel: 0.05f);
        // The height must clear what lies under the rope: 0.38 for cases up to 0.36, and 0.3 for
        // the one up to 0.27.
        Rope(roof, -0.25f, 0.38f);
        Rope(roof, 0.4f, 0.3f);
    }

    /// <summary>A striped mattress.</summary>
    private static void Mattress(Draft roof)
    {
        roof.mesh.Body(Palette.Cream, 0.1f, new(0.02f, 0.6f, 0.95f), new(0.1f, 0.64f, 1), new(0.21f, 0.6f, 0.95f));
        // Stripes lie at 0.215, just above the mattress's top at 0.21, and below the ropes at
        // 0.23.
        for (int i = -2; i <= 2; i++)
            roof.mesh.Ground(-0.56f, i * 0.36f - 0.05f, 0.56f, i * 0.36f + 0.05f, 0.215f, Palette.Teal.Times(1.1f));
        Rope(roof, -0.5f, 0.23f);
        Rope(roof, 0.5f, 0.23f);
    }

    /// <summary>Wooden boards.</summary>
    private static void Boards(Draft roof)
    {
        Rack(roof);
        for (int i = 0; i < 4; i++)
        {
            float end = roof.chance.Range(-0.25f, 0.25f);
            // Boards are 0.21 m wide at steps of 0.24 m. Odd ones are 0.05 m thicker and reach
            // 0.18, still below the ropes at 0.2.
            roof.mesh.Box(i * 0.24f - 0.47f, 0.07f, end - 1.2f, i * 0.24f - 0.26f, 0.13f + i % 2 * 0.05f, end + 1.2f,
                Palette.Wood.Times(roof.chance.Range(0.9f, 1.3f)));
        }
        Rope(roof, -0.45f, 0.2f);
        Rope(roof, 0.45f, 0.2f);
    }

    private static void Rack(Draft roof)
    {
        foreach (int end in BodyBuilder.Sides)
            roof.mesh.Box(-Width - 0.06f, 0, end * Length - 0.03f, Width + 0.06f, 0.07f, end * Length + 0.03f, Palette.DarkMetal);
    }

    /// <summary>
    /// Three bars make the rope: up from below the roof's edge on both sides, then straight across
    /// at the given height.
    /// </summary>
    private static void Rope(Draft roof, float z, float height)
    {
        foreach (int side in BodyBuilder.Sides)
            roof.mesh.Bar(new(side * 0.68f, -0.05f, z), new(side * 0.45f, height, z), 0.03f, Palette.Ink);
        roof.mesh.Bar(new(-0.45f, height, z), new(0.45f, height, z), 0.03f, Palette.Ink);
    }
}
