namespace Grimsquad.Content.City;

/// <summary>
/// A furnished floor, in metres from its middle: a room, or the single <see cref="Halls">hall</see> of a large building. The light of its
/// lamps is painted on.
/// </summary>
internal sealed partial class Room(MeshBuilder mesh, District district, House house, Generator chance, float x, float z, bool isLarge)
{
    /// <summary>Colours of rooms are mixed with this one, so that they don't attract attention from the fight in the street.</summary>
    public static readonly Color Dust = Color.Hex("6B5A5E");
    private const float Dustiness = 0.6f, LitDustiness = 0.3f;

    /// <summary>Large buildings take up much of the picture. They show more colour by day, but are darker.</summary>
    private const float LargeDustiness = 0.4f, LargeShade = 0.72f;

    /// <summary>Metres from one lamp to the next.</summary>
    private const float LampDistance = 6.5f;

    /// <summary>Metres between the walls and things that stand in rows.</summary>
    private const float Gap = 0.4f;

    /// <summary>How bright the lamps are, from 0 to 1.</summary>
    private readonly float _lamp = !Lights.areOn ? 0 : isLarge ? 0.95f : chance.value < 0.7f ? 1 : 0.4f;

    private readonly int _lampsAlongX = isLarge ? Parts(2 * x, LampDistance) : 1, _lampsAlongZ = isLarge ? Parts(2 * z, LampDistance) : 1;

    /// <summary>The place around which things are drawn at the moment.</summary>
    private Vector2 _at;

    public float x { get; } = x;
    public float z { get; } = z;

    /// <summary>How far rows of things reach to each side.</summary>
    public float reach => x - Gap;
    public Generator chance { get; } = chance;
    public Color accent { get; } = district.accents[house.accent % district.accents.Length];

    /// <summary>A random colour for cloth.</summary>
    public Color Cloth() => Color.Mix(Pick(district.accents), Palette.Cream, chance.Range(0.1f, 0.35f));

    public Color Pick(params ReadOnlySpan<Color> colors) => colors[chance.Range(0, colors.Length)];

    public void Boards(Color wood, float wide = 0.46f)
    {
        int rows = Parts(2 * z, wide);
        for (int i = 0; i < rows; i++)
        {
            float near = float.Lerp(-z, z, (float)i / rows), far = float.Lerp(-z, z, (i + 1f) / rows), from = -x;
            while (from < x - 0.01f)
            {
                float to = from + chance.Range(2.8f, 5.6f) * wide;
                if (to > x - 1.3f * wide)
                    to = x;
                Flat(from, near, to, far, 0, wood.Times(chance.Range(0.9f, 1.06f)));
                from = to;
            }
        }
    }

    public void Tiles(Color light, Color dark, float size = 0.8f)
    {
        int columns = Parts(2 * x, size), rows = Parts(2 * z, size);
        for (int i = 0; i < columns; i++)
        {
            for (int j = 0; j < rows; j++)
                Flat(float.Lerp(-x, x, (float)i / columns), float.Lerp(-z, z, (float)j / rows),
                    float.Lerp(-x, x, (i + 1f) / columns), float.Lerp(-z, z, (j + 1f) / rows), 0, (i + j) % 2 == 0 ? light : dark);
        }
    }

    public void Rug(float x0, float z0, float x1, float z1, Color cloth)
    {
        Flat(x0, z0, x1, z1, 0.006f, cloth.Times(0.78f));
        Flat(x0 + 0.14f, z0 + 0.14f, x1 - 0.14f, z1 - 0.14f, 0.012f, cloth);
        Flat(x0 + 0.34f, z0 + 0.34f, x1 - 0.34f, z1 - 0.34f, 0.018f, Color.Mix(cloth, Palette.Cream, 0.35f));
    }

    /// <summary>Draws a thing around another place.</summary>
    public void At(float atX, float atZ, Action thing)
    {
        var before = _at;
        _at += new Vector2(atX, atZ);
        using (mesh.At(atX, 0, atZ))
            thing();
        _at = before;
    }

    /// <summary>Repeats a thing of this size all over the floor.</summary>
    /// <param name="behind">Metres that stay free at the wall at +z.</param>
    public void Fill(float width, float depth, Action thing, float behind = Gap)
    {
        float near = Gap - z, far = z - behind;
        int columns = Math.Max(1, (int)(2 * reach / width)), rows = Math.Max(1, (int)((far - near) / depth));
        for (int i = 0; i < columns * rows; i++)
            At(float.Lerp(-reach, reach, (i % columns + 0.5f) / columns), float.Lerp(near, far, (i / columns + 0.5f) / rows), thing);
    }

    /// <summary>Repeats a thing that reaches from wall to wall.</summary>
    public void Rows(float depth, Action thing) => Fill(2 * reach, depth, thing);

    /// <summary>Repeats a thing along the wall at +z, so many metres in front of it.</summary>
    public void AlongWall(float width, float before, Action thing)
    {
        int count = (int)(2 * reach / width);
        for (int i = 0; i < count; i++)
            At(float.Lerp(-reach, reach, (i + 0.5f) / count), z - before, thing);
    }

    private void Flat(float x0, float z0, float x1, float z1, float y, Color color) => mesh.Face(
        [new(x0, y, z0), new(x0, y, z1), new(x1, y, z1), new(x1, y, z0)],
        [Lit(color, x0, z0), Lit(color, x0, z1), Lit(color, x1, z1), Lit(color, x1, z0)], new Vector3(0, -9, 0));

    /// <summary>Adds dust to a colour, and the light of the nearest lamp.</summary>
    private Color Lit(Color color, float atX, float atZ)
    {
        color = Color.Mix(color, Dust, _lamp > 0 ? LitDustiness : isLarge ? LargeDustiness : Dustiness);
        if (isLarge)
            color = color.Times(LargeShade);
        if (_lamp == 0)
            return color;
        var toLamp = new Vector2(ToLamp((_at.X + atX) / x, _lampsAlongX), ToLamp((_at.Y + atZ) / z, _lampsAlongZ));
        float near = MathF.Max(0, 1 - 0.75f * toLamp.Length());
        return new Color(color.r, color.g * 0.86f, color.b * 0.64f).Glowing(_lamp * (0.15f + 0.6f * near));

        // The lamps hang at even distances. Returns the way to the nearest as a share of its reach.
        static float ToLamp(float at, int lamps)
        {
            float place = (Math.Clamp(at, -0.999f, 0.999f) + 1) / 2 * lamps;
            return (place - MathF.Floor(place)) * 2 - 1;
        }
    }

    private static int Parts(float length, float size) => Math.Max(1, (int)MathF.Round(length / size));
}
