/*
 * Draws a tile of road or pavement, centred on the origin and 5 wide, into the mesh of a Draft.
 * Road variants call Plain first and then lay their details over its asphalt at y = 0 and its
 * patch at 0.006, so each detail needs a greater height. Pavement, Corner and InnerCorner lie at
 * PavementHeight and take the tone of their slabs from Stone. Kerb splits an edge into pieces for
 * KerbStone, which Corner also calls directly for its diagonal. Random choices come from the
 * tile's chance, in the order of the calls.
 */
namespace Grimsquad.Content.City;

/// <summary>The ground of roads and pavements, a tile at a time.</summary>
internal static class Streets
{
    public const float Half = 2.5f, PavementHeight = 0.03f;

    /// <summary>
    /// The kerb rises 0.1 above the pavement, which itself lies 0.03 above the road.
    /// </summary>
    private const float KerbHeight = 0.13f, KerbWidth = 0.32f;

    /// <summary>Asphalt in slabs of slightly different tones.</summary>
    public static void Plain(Draft tile)
    {
        var (district, chance) = (tile.district, tile.chance);
        Slabs(tile.mesh, 2, 0, (_, _) => Color.Mix(district.road, district.roadShade, chance.Range(0, 0.55f)));
        Patch(tile);
    }

    public static void Patched(Draft tile)
    {
        Plain(tile);
        // Plain has already placed a patch at the default 0.006, so these two go above it at
        // heights of their own.
        Patch(tile, 0.01f);
        Patch(tile, 0.014f);
    }

    public static void Cracked(Draft tile)
    {
        Plain(tile);
        // The cracks share one height, which shows no flicker because they also share one colour.
        for (int i = 0; i < 3; i++)
            Crack(tile, 0.014f, tile.district.roadShade.Times(0.78f));
    }

    public static void Manhole(Draft tile)
    {
        Plain(tile);
        float x = tile.chance.Range(-0.9f, 0.9f), z = tile.chance.Range(-0.9f, 0.9f);
        // The rim and the lid are low cones that both start at the asphalt. The lid ends 0.008
        // above the rim, so it covers the rim's middle.
        tile.mesh.Cylinder(x, z, 0, 0.48f, 0.016f, 0.46f, 10, Palette.DarkMetal);
        tile.mesh.Cylinder(x, z, 0, 0.36f, 0.024f, 0.34f, 8, Color.Mix(Palette.Metal, Palette.DarkMetal, 0.4f));
    }

    public static void Drain(Draft tile)
    {
        Plain(tile);
        float x = tile.chance.Range(-1.5f, 1.5f), z = tile.chance.Range(-1.5f, 1.5f);
        // The frame lies above the patch at 0.006, and the slots lie above the frame.
        tile.mesh.Ground(x - 0.4f, z - 0.25f, x + 0.4f, z + 0.25f, 0.012f, Palette.DarkMetal);
        for (int i = 0; i < 4; i++)
            tile.mesh.Ground(x - 0.32f + i * 0.17f, z - 0.19f, x - 0.24f + i * 0.17f, z + 0.19f, 0.018f, Palette.Ink);
    }

    /// <summary>A dug-up stretch that was filled with paving setts.</summary>
    public static void Setts(Draft tile)
    {
        Plain(tile);
        var (district, chance) = (tile.district, tile.chance);
        for (int i = 0; i < 6; i++)
        {
            for (int j = 0; j < 4; j++)
            {
                // Every second row is shifted by 0.12, so the joints don't line up. Setts of 0.46
                // at steps of 0.5 leave 0.04 of road visible between them.
                float x = -1.5f + i * 0.5f + j % 2 * 0.12f, z = -1 + j * 0.5f;
                tile.mesh.Ground(x, z, x + 0.46f, z + 0.46f, 0.012f,
                    Color.Mix(district.pavementShade, district.road, chance.Range(0.25f, 0.7f)));
            }
        }
    }

    /// <summary>Dark stains.</summary>
    public static void Stained(Draft tile)
    {
        Plain(tile);
        for (int i = 0; i < 2; i++)
            Puddle(tile, 0.01f, tile.district.roadShade.Times(0.84f), 0.9f);
    }

    /// <summary>Tyre marks.</summary>
    public static void Skids(Draft tile)
    {
        Plain(tile);
        var (rubber, chance) = (tile.district.roadShade.Times(0.78f), tile.chance);
        float bend = chance.Range(-0.5f, 0.5f), from = chance.Range(-2.3f, -1);
        foreach (int side in BodyBuilder.Sides)
        {
            for (int i = 0; i < 4; i++)
            {
                // The sideways offset grows with the square of i, and x1 of one piece equals x0 of
                // the next, so the mark bends without gaps. At most it reaches 0.75 + 0.5 * 16 *
                // 0.12 + 0.2 = 1.91, within the tile.
                float x0 = side * 0.75f + bend * i * i * 0.12f, x1 = side * 0.75f + bend * (i + 1) * (i + 1) * 0.12f, z = from + i * 0.8f;
                tile.mesh.Face([new(x0, 0.012f, z), new(x0 + 0.2f, 0.012f, z), new(x1 + 0.2f, 0.012f, z + 0.8f), new(x1, 0.012f, z + 0.8f)],
                    rubber, new Vector3(x0, -9, z));
            }
        }
    }

    /// <summary>Paving stones, with kerbs along the given sides: 0 is ahead, then clockwise.</summary>
    public static void Pavement(Draft tile, params int[] kerbs)
    {
        var (district, chance) = (tile.district, tile.chance);
        // Picks the slab that gets a darker tint. The lambda counts down once per slab, so it
        // relies on Slabs asking for each colour exactly once. With 4 by 4 stones, 16 of the 24
        // draws hit a slab and the others leave the tile without one.
        int lid = chance.Range(0, 24);
        Slabs(tile.mesh, district.pavingStones, PavementHeight, (i, j) =>
        {
            var stone = Stone(tile, i, j);
            return lid-- == 0 ? Color.Mix(stone, Palette.Plum, 0.22f) : stone;
        });
        if (chance.value < 0.3f)
            Crack(tile, PavementHeight + 0.01f, district.pavementShade.Times(0.75f));
        foreach (int side in kerbs)
            Kerb(tile, side);
    }

    /// <summary>The corner of a pavement between two roads, cut off diagonally.</summary>
    public static void Corner(Draft tile)
    {
        const float Turn = Half - 1.25f;
        var (mesh, district) = (tile.mesh, tile.district);
        // The slab left out by skipsLast starts at last, and a pentagon with the corner cut off
        // replaces it. This needs last <= Turn, so at most 4 stones along: 3 give 0.83, and 4 give
        // 1.25, where the pentagon shrinks to a triangle. With more, neighbouring slabs would
        // reach past the cut.
        float size = 2 * Half / district.pavingStones, last = Half - size;
        Slabs(mesh, district.pavingStones, PavementHeight, (i, j) => Stone(tile, i, j), skipsLast: true);
        mesh.Face([new(last, PavementHeight, last), new(last, PavementHeight, Half),
            new(Turn, PavementHeight, Half), new(Half, PavementHeight, Turn), new(Half, PavementHeight, last)],
            Stone(tile, 0, 0), new Vector3(0, -9, 0));
        // Road fills the triangle beyond the cut, down at the height of the asphalt.
        mesh.Face([new(Turn, 0, Half), new(Half, 0, Half), new(Half, 0, Turn)], district.road, new Vector3(0, -9, 0));
        Kerb(tile, 0, to: Turn);
        // Side 1 is turned clockwise, so x along the kerb runs towards -z. Starting at -Turn
        // therefore ends the kerb at z = 1.25, where the diagonal meets this edge.
        Kerb(tile, 1, from: -Turn);
        const float Middle = (Turn + Half) / 2;
        // The diagonal is 1.25 * √2 = 1.77 long, which a stone from -0.88 to 0.88 just fills.
        // Sinking it by 0.004 keeps its top from flickering against the kerbs it meets.
        using (mesh.At(Matrix4x4.CreateFromQuaternion(Headings.ToRotation(45)) * Matrix4x4.CreateTranslation(Middle, -0.004f, Middle)))
            KerbStone(tile, -0.88f, 0.88f);
    }

    /// <summary>An inner corner, where the kerbs of two neighbours meet.</summary>
    public static void InnerCorner(Draft tile)
    {
        Pavement(tile);
        tile.mesh.Box(Half - KerbWidth, 0, Half - KerbWidth, Half, KerbHeight, Half, tile.district.kerb, bevel: 0.05f, foot: 0.6f);
    }

    /// <summary>Kerb stones with a rounded edge.</summary>
    public static void Kerb(Draft tile, int side, float from = -Half, float to = Half)
    {
        using (tile.mesh.At(0, 0, 0, side * 90))
        {
            // Stones are about 2.5 long, stretched or squeezed to fill the stretch: a full edge
            // gets two of 2.5, and the 3.75 beside a corner rounds from 1.5 to two of 1.875. A
            // very short stretch still gets one, which also avoids a division by zero.
            int stones = Math.Max(1, (int)MathF.Round((to - from) / 2.5f));
            float length = (to - from) / stones;
            for (int i = 0; i < stones; i++)
            {
                float start = from + i * length;
                using (tile.mesh.At(0, 0, Half + 0.003f)) // in front of all that ends at the edge of the tile
                    KerbStone(tile, start + 0.012f, start + length - 0.012f);
            }
        }
    }

    /// <summary>A kerb stone along x with a rounded edge. Its outer face lies at z = 0 and faces ahead.</summary>
    public static void KerbStone(Draft tile, float x0, float x1)
    {
        const float Bevel = 0.05f;
        var stone = tile.district.kerb.Times(tile.chance.Range(0.92f, 1.03f));
        // The profile from the foot of the outer face, over the bevel and the top, down to the
        // foot of the back. Its five points make four faces; the ends and the underside stay open.
        // Darker feet shade the stone towards the ground.
        Span<(float y, float z, Color color)> edges =
            [(0, 0, stone.Times(0.6f)), (KerbHeight - Bevel, 0, stone), (KerbHeight, -Bevel, stone), (KerbHeight, -KerbWidth, stone),
                (0, -KerbWidth, stone.Times(0.75f))];
        var inside = new Vector3((x0 + x1) / 2, 0, -KerbWidth / 2);
        for (int i = 0; i < 4; i++)
        {
            var (low, high) = (edges[i], edges[i + 1]);
            tile.mesh.Face([new(x0, low.y, low.z), new(x1, low.y, low.z), new(x1, high.y, high.z), new(x0, high.y, high.z)],
                [low.color, low.color, high.color, high.color], inside);
        }
    }

    /// <summary>An irregular flat spot.</summary>
    public static void Puddle(Draft tile, float y, Color color, float most)
    {
        var chance = tile.chance;
        var middle = new Vector3(chance.Range(-1.4f, 1.4f), y, chance.Range(-1.4f, 1.4f));
        float size = chance.Range(0.35f, most);
        Span<Vector3> corners = stackalloc Vector3[8];
        // Corners lie at 0.75 to 1.2 times the size. With a size of up to 0.9 the farthest is at
        // 1.4 + 1.08 = 2.48, so a larger value for most could cross the tile's edge.
        for (int i = 0; i < corners.Length; i++)
            corners[i] = middle + Headings.ToDirection(i * 360f / corners.Length) * (size * chance.Range(0.75f, 1.2f));
        tile.mesh.Face(corners, color, middle - Vector3.UnitY);
    }

    /// <param name="y">Each patch of a tile needs a height of its own, or they flicker where they overlap.</param>
    private static void Patch(Draft tile, float y = 0.006f)
    {
        var chance = tile.chance;
        // The far edges reach at most 1 + 1.4 = 2.4 in x and 2.3 in z, so a patch stays on its
        // tile.
        float x = chance.Range(-2.2f, 1), z = chance.Range(-2.2f, 1);
        tile.mesh.Ground(x, z, x + chance.Range(0.5f, 1.4f), z + chance.Range(0.4f, 1.3f), y,
            tile.district.roadShade.Times(chance.Range(0.86f, 1.08f)));
    }

    private static void Crack(Draft tile, float y, Color color)
    {
        var chance = tile.chance;
        var at = new Vector3(chance.Range(-1.5f, 1.5f), y, chance.Range(-1.5f, 1.5f));
        float heading = chance.Range(0f, 360f);
        for (int i = 0; i < 5; i++)
        {
            heading += chance.Range(-45f, 45f);
            var next = at + Headings.ToDirection(heading) * chance.Range(0.2f, 0.5f);
            // A crack ends early rather than run onto the next tile, whose ground may have another
            // height. The first piece always fits, as it starts within 1.5 and is at most 0.5
            // long.
            if (MathF.Abs(next.X) > Half || MathF.Abs(next.Z) > Half)
                return;
            // Half the width, which shrinks from 0.024 to 0.012 over five pieces, so the crack
            // thins out.
            var side = Headings.ToDirection(heading + 90) * (0.024f - 0.003f * i);
            tile.mesh.Face([at - side, next - side, next + side, at + side], color, at - Vector3.UnitY);
            at = next;
        }
    }

    /// <summary>The tone of a paving stone, with a slight chequered pattern.</summary>
    public static Color Stone(Draft tile, int i, int j)
    {
        const float PaintedShare = 0.16f, Worn = 0.5f;
        var (district, chance) = (tile.district, tile.chance);
        // Even stones get 0 to 0.4 of the shade and odd ones 0.35 to 0.75. The ranges overlap,
        // which keeps the pattern faint.
        var stone = Color.Mix(district.pavement, district.pavementShade, ((i + j) & 1) * 0.35f + chance.Range(0, 0.4f));
        var paints = district.paintedStones;
        // The check for an empty list comes first, so a district without painted stones never
        // picks from it and draws one random number less per stone.
        return paints.Length == 0 || chance.value > PaintedShare ? stone
            : Color.Mix(paints[chance.Range(0, paints.Length)], stone, Worn);
    }

    /// <summary>
    /// Fills the tile with along * along squares and calls color once for each, with z as the inner
    /// loop. Pavement's countdown and the random tones depend on that. skipsLast leaves out the
    /// square at the greatest x and z.
    /// </summary>
    private static void Slabs(MeshBuilder mesh, int along, float y, Func<int, int, Color> color, bool skipsLast = false)
    {
        float size = 2 * Half / along;
        for (int i = 0; i < along; i++)
        {
            for (int j = 0; j < (skipsLast && i == along - 1 ? along - 1 : along); j++)
                mesh.Ground(-Half + i * size, -Half + j * size, -Half + (i + 1) * size, -Half + (j + 1) * size, y, color(i, j));
        }
    }
}
