/*
 * Builds the ground of a tile beside the road in thin layers: a base at the height of the
 * pavement, from Streets.Pavement, Lawn or Lane, and decoration slightly above it at Inlay or Top.
 * The steps in height keep the layers from flickering. Meadow, Raked and SteppingStones call Lawn
 * first and add to it, whereas Bay draws no base and relies on the lane below. Tones and positions
 * come from the tile's chance, so a change in the order of draws changes what follows.
 */
namespace Grimsquad.Content.City;

/// <summary>The ground between houses, away from the road. Nothing on it is solid.</summary>
internal static class Squares
{
    /// <summary>The height of the highest flat surface in a tile.</summary>
    public const float Top = Inlay + 0.004f;

    /// <summary>
    /// This is 0.038, and Top is 0.042. The cracks that Streets.Pavement may add lie between them
    /// at 0.04, so they run across inlays but under a surface at Top.
    /// </summary>
    private const float Inlay = Streets.PavementHeight + 0.008f;

    public static readonly Color Grass = Color.Hex("6F8F62"), DarkGrass = Color.Hex("5F805C");

    public static Color Turf(Generator chance) => Color.Mix(Grass, DarkGrass, chance.value);

    public static void Paved(Draft tile) => Streets.Pavement(tile);

    /// <summary>Small stones laid in rings around the middle.</summary>
    public static void Rosette(Draft tile)
    {
        Streets.Pavement(tile);
        var mesh = tile.mesh;
        var district = tile.district;
        var chance = tile.chance;
        for (int ring = 0; ring < 3; ring++)
        {
            int stones = 8;
            // The rings span 0.25 to 0.8, 0.85 to 1.4 and 1.45 to 2, which leaves joints of 0.05
            // where the paving shows through.
            float inner = 0.25f + ring * 0.6f, outer = inner + 0.55f;
            for (int i = 0; i < stones; i++)
            {
                var a = Headings.ToDirection(i * 360f / stones);
                // A stone fills 94 % of its 45 degrees, about 42.3, and the rest is the joint to
                // the next one.
                var b = Headings.ToDirection((i + 0.94f) * 360f / stones);
                var lift = new Vector3(0, Inlay, 0);
                mesh.Face([a * inner + lift, a * outer + lift, b * outer + lift, b * inner + lift],
                    Color.Mix(district.pavementShade, ring == 1 ? Palette.Brick : Palette.Slate, chance.Range(0.12f, 0.32f)),
                    -Vector3.UnitY);
            }
        }
    }

    /// <summary>Paving with dark bands.</summary>
    public static void Banded(Draft tile)
    {
        Streets.Pavement(tile);
        var band = Color.Mix(tile.district.pavementShade, Palette.Slate, 0.45f);
        // Both bands run from edge to edge, so they join those of a banded neighbour. They share a
        // height where they cross, and the plate at Top covers that square.
        tile.mesh.Ground(-2.5f, -0.35f, 2.5f, 0.35f, Inlay, band);
        tile.mesh.Ground(-0.35f, -2.5f, 0.35f, 2.5f, Inlay, band);
        tile.mesh.Ground(-0.7f, -0.7f, 0.7f, 0.7f, Top, Color.Mix(band, Palette.Slate, 0.3f));
    }

    /// <summary>Grass with flowers.</summary>
    public static void Lawn(Draft tile)
    {
        var (mesh, chance) = (tile.mesh, tile.chance);
        // Nine patches, each 5/3 wide and with a shade of its own. They replace the paving instead
        // of lying on it.
        for (int i = 0; i < 3; i++)
        {
            for (int j = 0; j < 3; j++)
                mesh.Ground(-2.5f + i * 5 / 3f, -2.5f + j * 5 / 3f, -2.5f + (i + 1) * 5 / 3f,
                    -2.5f + (j + 1) * 5 / 3f, Streets.PavementHeight, Turf(chance));
        }
        Tufts(tile, 9);
    }

    /// <summary>High grass and flowers that bend away from people.</summary>
    public static void Meadow(Draft tile)
    {
        Lawn(tile);
        var (mesh, chance) = (tile.mesh, tile.chance);
        Color[] flowers = [Palette.Cream, Palette.GoldLeaf, Color.Hex("D9824F"), Color.Hex("B7A3D0")];
        for (int patch = 0; patch < 3; patch++)
        {
            float x = chance.Range(-1.6f, 1.6f), z = chance.Range(-1.6f, 1.6f);
            var flower = flowers[chance.Range(0, flowers.Length)];
            for (int i = 0; i < 8; i++)
            {
                float height = chance.Range(0.25f, 0.5f);
                // Stalks start up to 1.6 + 0.7 = 2.3 from the middle and are 0.09 thick at the
                // foot, so they stay within the tile's 2.5. Even ones keep a broad top in the
                // patch's flower colour, odd ones taper to a green tip.
                mesh.Cylinder(x + chance.Range(-0.7f, 0.7f), z + chance.Range(-0.7f, 0.7f),
                    0.03f, 0.09f, height, i % 2 == 0 ? 0.05f : 0.01f, 3, DarkGrass, i % 2 == 0 ? flower : Color.Hex("8FB978"));
            }
        }
    }

    /// <summary>A raked heap of leaves.</summary>
    public static void Raked(Draft tile)
    {
        Lawn(tile);
        var (low, high) = (Color.Hex("6E5A42"), Color.Hex("9C7F4E"));
        float x = tile.chance.Range(-1.2f, 1.2f), z = tile.chance.Range(-1.2f, 1.2f);
        tile.mesh.Blob(new Vector3(x, 0.02f, z), new Vector3(1, 0.2f, 0.85f), low, high, tile.chance.Range(0, 999), 0.2f);
        for (int i = 0; i < 14; i++)
        {
            // Loose leaves lie above the grass at 0.03 and around the heap. The farthest corner is
            // at 1.2 + 1.1 + 0.16 = 2.46, just inside the tile.
            var at = new Vector3(x + tile.chance.Range(-1.1f, 1.1f), 0.06f, z + tile.chance.Range(-1.1f, 1.1f));
            tile.mesh.Face([at, at + new Vector3(0.07f, 0, 0.1f), at + new Vector3(0.16f, 0.02f, 0)],
                Color.Mix(low, high, tile.chance.value), at - Vector3.UnitY);
        }
    }

    public static void SteppingStones(Draft tile)
    {
        Lawn(tile);
        for (int i = 0; i < 5; i++)
        {
            // Stones of 0.75 at steps of 1.05 leave 0.3 of grass between them. The path runs along
            // x and only sways in z.
            float x = -2.2f + i * 1.05f, z = tile.chance.Range(-0.25f, 0.25f);
            tile.mesh.Ground(x, z - 0.35f, x + 0.75f, z + 0.35f, Inlay, tile.district.pavement.Times(tile.chance.Range(0.9f, 1)));
        }
    }

    /// <summary>The dark ground of lanes between halls and goods, with a few stains and puddles.</summary>
    public static void Lane(Draft tile)
    {
        var (mesh, district, chance) = (tile.mesh, tile.district, tile.chance);
        var ground = Color.Mix(district.pavementShade, district.road, 0.45f);
        for (int i = 0; i < 4; i++)
        {
            // x and z are the far corner of a quarter of the tile: i = 1 gives (2.5, 0) and i = 2
            // gives (0, 2.5), as i / 2 is an integer division.
            float x = i % 2 * Streets.Half, z = i / 2 * Streets.Half;
            mesh.Ground(x - Streets.Half, z - Streets.Half, x, z, Streets.PavementHeight, ground.Times(chance.Range(0.96f, 1.04f)));
        }
        if (chance.value < 0.5f)
            Streets.Puddle(tile, Inlay, ground.Times(0.86f), 0.9f);
    }

    /// <summary>A painted bay for goods. It lies on a lane, and continues along x on the next tile.</summary>
    public static void Bay(Draft tile)
    {
        const float Deep = 2.3f, Line = 0.14f;
        var (mesh, district) = (tile.mesh, tile.district);
        var line = Color.Mix(Palette.Mustard, district.pavement, 0.2f);
        // Top clears the lane's ground at 0.03 and its puddle at 0.038. The lines go 0.004 higher
        // still, and there are none across x because the bay continues there.
        mesh.Ground(-Streets.Half, -Deep, Streets.Half, Deep, Top, district.pavement.Times(0.95f));
        foreach (int side in BodyBuilder.Sides)
            mesh.Ground(-Streets.Half, side * Deep - Line, Streets.Half, side * Deep + Line, Top + 0.004f, line);
    }

    private static void Tufts(Draft tile, int count)
    {
        for (int i = 0; i < count; i++)
        {
            float size = tile.chance.Range(0.05f, 0.11f);
            // Range gives 0 to 5, so one tuft in six is cream, one in six is gold and the other
            // four are green.
            var color = tile.chance.Range(0, 6) switch { 0 => Palette.Cream, 1 => Palette.GoldLeaf, _ => Color.Hex("86B274") };
            tile.mesh.Cylinder(tile.chance.Range(-2.3f, 2.3f), tile.chance.Range(-2.3f, 2.3f), 0.03f, size, size * 3.2f, 0.01f, 3, color);
        }
    }
}
