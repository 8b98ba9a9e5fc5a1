/*
 * Draws flat patterns around the origin of a Draft, in colours mixed from those of its district.
 * Each public method is one complete pattern; round ones are put together by Ring, which splits a
 * circle into stones for Sector. Details are laid a few millimetres above what they cover, because
 * surfaces at the same height would flicker. Patterns with worn or uneven parts draw on the
 * Draft's own random numbers, so their order of draws matters.
 */
namespace Grimsquad.Content.City;

/// <summary>
/// Patterns on the ground in the middle of a place, up to 14 m across. Their colours are muted, so that fights on them are easy to see.
/// </summary>
internal static class Floors
{
    /// <summary>The height of the highest pattern.</summary>
    public const float Top = Above + 0.004f;

    /// <summary>
    /// The base of a pattern lies 6 mm above the square, and its details 8 mm above the base.
    /// Details that cover other details add 4 mm more.
    /// </summary>
    private const float Ground = Squares.Top + 0.006f, Above = Ground + 0.008f;

    /// <summary>A star of stone in rings of setts.</summary>
    public static void Star(Draft draft)
    {
        var dark = Color.Mix(draft.district.pavementShade, Palette.Slate, 0.4f);
        var red = Color.Mix(draft.district.pavementShade, Palette.Brick, 0.32f);
        Ring(draft, 6.1f, 6.7f, 32, Ground, i => i % 2 == 0 ? dark : red);
        Ring(draft, 3.4f, 5.9f, 16, Ground, i => Color.Mix(draft.district.pavement, i % 2 == 0 ? dark : red, 0.35f));
        Ring(draft, 2.9f, 3.3f, 24, Ground, _ => dark);
        // Eight points, long at multiples of 90 degrees and short between them. Each has a dark
        // and a light half, which makes it look folded. Neighbours meet at a shared shoulder: 0 +
        // 22.5 and 45 - 22.5 are the same heading.
        for (int i = 0; i < 8; i++)
        {
            float length = i % 2 == 0 ? 5.7f : 3.9f;
            var lift = new Vector3(0, Above + i % 2 * 0.004f, 0);
            var tip = Headings.ToDirection(i * 45) * length;
            foreach (int side in BodyBuilder.Sides)
                draft.mesh.Face([lift, Headings.ToDirection(i * 45 + side * 22.5f) * 1.5f + lift, tip + lift],
                    side < 0 ? dark : Color.Mix(draft.district.pavement, Palette.Cream, 0.3f), -Vector3.UnitY);
        }
    }

    /// <summary>Bands that lead to the middle.</summary>
    public static void Rays(Draft draft)
    {
        var dark = Color.Mix(draft.district.pavementShade, Palette.Slate, 0.5f);
        var light = Color.Mix(draft.district.pavement, Palette.Cream, 0.35f);
        // Bands of 11 degrees start every 30, and every third is light: those at 0, 90, 180 and
        // 270.
        for (int i = 0; i < 12; i++)
            Sector(draft, i * 30, i * 30 + 11, 2.2f, 6.8f, Ground, i % 3 == 0 ? light : dark);
        Ring(draft, 1.5f, 2, 16, Ground, _ => Color.Mix(dark, draft.district.accents[0], 0.35f));
        // This ring crosses the bands, so it lies above them; the one before it ends at 2, short
        // of their start at 2.2.
        Ring(draft, 4.4f, 4.7f, 24, Above, _ => light);
    }

    /// <summary>A ball court with painted lines.</summary>
    public static void Court(Draft draft)
    {
        var (mesh, line) = (draft.mesh, Color.Mix(draft.district.pavement, Palette.Cream, 0.7f));
        var field = Color.Mix(draft.district.pavementShade, draft.district.accents[0], 0.42f);
        mesh.Ground(-4.4f, -6.8f, 4.4f, 6.8f, Ground, field);
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Ground(side * 4.2f - 0.05f, -6.6f, side * 4.2f + 0.05f, 6.6f, Above, line);
            mesh.Ground(-4.2f, side * 6.55f - 0.05f, 4.2f, side * 6.55f + 0.05f, Above, line);
            // Sorted because mirroring swaps the ends: 3.2 to 6.5 on one side becomes -6.5 to -3.2
            // on the other, and Ground is given the smaller corner first.
            float near = MathF.Min(side * 6.5f, side * 3.2f), far = MathF.Max(side * 6.5f, side * 3.2f);
            mesh.Ground(-1.5f, near, 1.5f, far, Above, Color.Mix(field, Palette.Brick, 0.45f));
            // Half of this line's width covers the coloured area, hence the extra height.
            mesh.Ground(-1.5f, side * 3.2f - 0.05f, 1.5f, side * 3.2f + 0.05f, Above + 0.004f, line);
        }
        mesh.Ground(-4.2f, -0.05f, 4.2f, 0.05f, Above, line);
        Ring(draft, 1.4f, 1.5f, 20, Above, _ => line);
    }

    /// <summary>Numbered bays for containers.</summary>
    public static void Bays(Draft draft)
    {
        var (mesh, chance) = (draft.mesh, draft.chance);
        var paint = Color.Mix(Palette.Mustard, draft.district.pavement, 0.35f);
        var worn = Color.Mix(draft.district.pavementShade, Palette.Slate, 0.45f);
        mesh.Ground(-6.8f, -6.8f, 6.8f, 6.8f, Ground, Color.Mix(draft.district.pavementShade, Palette.Slate, 0.22f));
        for (int i = 0; i < 3; i++)
        {
            // Bays are 4.2 wide with gaps of 0.3, so they start at -6.6, -2.1 and 2.4, and the
            // last ends at 6.6.
            float x = -6.6f + i * 4.5f;
            foreach (int side in BodyBuilder.Sides)
            {
                float near = side < 0 ? -6.6f : 1.6f;
                mesh.Ground(x, near, x + 0.12f, near + 5, Above, paint);
                mesh.Ground(x + 4.08f, near, x + 4.2f, near + 5, Above, paint);
                // Closes the bay at its outer end only, which leaves it open towards the lane in
                // the middle.
                mesh.Ground(x, side < 0 ? near : near + 4.88f, x + 4.2f, side < 0 ? near + 0.12f : near + 5, Above, paint);
                mesh.Ground(x + 0.6f, near + chance.Range(0.4f, 1), x + chance.Range(2, 3.6f),
                    near + chance.Range(2.5f, 4.5f), Above, worn);
                // Lays the text flat: the matrix keeps x, turns the letters' up direction to z,
                // and moves them to the middle of the bay's width. The numbers pair up across the
                // lane: 1 and 2, 3 and 4, 5 and 6.
                using (mesh.At(new Matrix4x4(1, 0, 0, 0, 0, 0, 1, 0, 0, -1, 0, 0, x + 2.1f, Above + 0.01f, near + 1.6f, 1)))
                    mesh.Lettering($"{i * 2 + (side < 0 ? 1 : 2)}", 0, 0, 0, 1.5f, paint);
            }
        }
        foreach (int side in BodyBuilder.Sides)
            mesh.Ground(-7, side * 0.8f - 0.07f, 7, side * 0.8f + 0.07f, Above, Palette.DarkMetal);
    }

    /// <summary>A timber deck with bolted beams.</summary>
    public static void Planks(Draft draft)
    {
        var wood = Color.Mix(Palette.Wood, draft.district.pavementShade, 0.45f);
        // Planks of 0.75 every 0.8 leave gaps of 5 cm. The last ends at 6.75, where the beams end
        // too.
        for (int i = 0; i < 17; i++)
            draft.mesh.Ground(-6.8f, -6.8f + i * 0.8f, 6.8f, -6.05f + i * 0.8f, Ground, wood.Times(draft.chance.Range(0.84f, 1.04f)));
        foreach (float x in (ReadOnlySpan<float>)[-6.8f, -2.4f, 2, 6.4f])
            draft.mesh.Ground(x, -6.8f, x + 0.4f, 6.75f, Above, wood.Times(0.7f));
    }

    /// <summary>A building plot: bare earth with the tracks of diggers, taped off.</summary>
    public static void Plot(Draft draft)
    {
        var (mesh, chance) = (draft.mesh, draft.chance);
        var earth = Color.Mix(Palette.Wood, draft.district.pavementShade, 0.6f);
        for (int i = 0; i < 4; i++)
        {
            for (int j = 0; j < 4; j++)
                mesh.Ground(-6.8f + i * 3.4f, -6.8f + j * 3.4f, -3.4f + i * 3.4f,
                    -3.4f + j * 3.4f, Ground, earth.Times(chance.Range(0.9f, 1.02f)));
        }
        // Two pairs of tracks, each 1.7 apart, like those of two vehicles.
        foreach (float x in (ReadOnlySpan<float>)[-4.6f, -2.9f, 2.2f, 3.9f])
        {
            for (int i = 0; i < 20; i++)
                mesh.Ground(x, -6.5f + i * 0.65f, x + 0.7f, -6.15f + i * 0.65f, Above, earth.Times(0.78f));
        }
        foreach (int side in BodyBuilder.Sides)
        {
            // Fourteen pieces of 0.97 reach from -6.8 to 6.78 in alternating colours.
            for (int i = 0; i < 14; i++)
            {
                var tape = i % 2 == 0 ? Color.Mix(Palette.Brick, earth, 0.3f) : Color.Mix(Palette.Cream, earth, 0.3f);
                mesh.Ground(-6.8f + i * 0.97f, side * 6.7f - 0.1f, -5.83f + i * 0.97f, side * 6.7f + 0.1f, Above + 0.004f, tape);
            }
        }
    }

    /// <summary>Gravel paths that cross on a lawn, with flowers along them.</summary>
    public static void Garden(Draft draft)
    {
        var (mesh, chance) = (draft.mesh, draft.chance);
        var gravel = Color.Mix(draft.district.pavement, Palette.Cream, 0.25f);
        for (int i = 0; i < 4; i++)
        {
            for (int j = 0; j < 4; j++)
                mesh.Ground(-6.8f + i * 3.4f, -6.8f + j * 3.4f, -3.4f + i * 3.4f, -3.4f + j * 3.4f, Ground, Squares.Turf(chance));
        }
        mesh.Ground(-6.9f, -0.9f, 6.9f, 0.9f, Above, gravel);
        mesh.Ground(-0.9f, -6.9f, 0.9f, 6.9f, Above, gravel);
        // An inner radius of 0 makes this a full disc, which covers the crossing of the two paths.
        Ring(draft, 0, 2.6f, 16, Above + 0.004f, i => gravel.Times(i % 2 == 0 ? 1 : 0.95f));
        // One colour for each of the four beds, by the same index.
        Color[] flowers = [Palette.Cream, Palette.GoldLeaf, Color.Hex("C9879A"), Color.Hex("A9A0D0")];
        for (int i = 0; i < 4; i++)
        {
            // The beds lie between the paths: at radius 3, a path 0.9 to either side reaches about
            // 17 degrees, and a bed starts at 25.
            Sector(draft, i * 90 + 25, i * 90 + 65, 3, 3.9f, Above, Palette.Wood.Times(0.6f));
            for (int j = 0; j < 9; j++)
            {
                // Nine flowers from 27 to 62.2 degrees, at radii that keep them inside the bed's
                // edges.
                var at = Headings.ToDirection(i * 90 + 27 + j * 4.4f) * chance.Range(3.15f, 3.75f);
                mesh.Cylinder(at.X, at.Z, Above, 0.1f, chance.Range(0.2f, 0.34f), 0.08f, 4, Squares.DarkGrass, flowers[i]);
            }
        }
    }

    private static void Ring(Draft draft, float inner, float outer, int stones, float y, Func<int, Color> color)
    {
        // A stone ends at the same expression at which the next one starts, so no gaps open
        // between them. With 32 stones, each covers 11.25 degrees.
        for (int i = 0; i < stones; i++)
            Sector(draft, i * 360f / stones, (i + 1) * 360f / stones, inner, outer, y, color(i));
    }

    /// <summary>
    /// The edges are straight, so a ring of few stones has visible corners. With an inner radius of
    /// 0, two corners would coincide, and a triangle is drawn instead.
    /// </summary>
    private static void Sector(Draft draft, float from, float to, float inner, float outer, float y, Color color)
    {
        var a = Headings.ToDirection(from);
        var b = Headings.ToDirection(to);
        var lift = new Vector3(0, y, 0);
        if (inner == 0)
            draft.mesh.Face([lift, a * outer + lift, b * outer + lift], color, -Vector3.UnitY);
        else
            draft.mesh.Face([a * inner + lift, a * outer + lift, b * outer + lift, b * inner + lift], color, -Vector3.UnitY);
    }
}
