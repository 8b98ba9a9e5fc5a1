namespace Grimsquad.Content.City;

/// <summary>The shapes and pieces of furniture that rooms share. They face -z.</summary>
internal sealed partial class Room
{
    public static readonly Color Oak = Color.Hex("A97B58"), Walnut = Color.Hex("8C6150"),
        Screed = Color.Hex("8E8A90"), Linen = Color.Hex("D8CDBB");

    /// <summary>The height of seats and tables in large buildings, in metres.</summary>
    private const float SeatHeight = 0.42f, TableHeight = 0.72f;

    public void Box(float x0, float z0, float x1, float z1, float low, float high, Color color) =>
        mesh.Box(x0, low, z0, x1, high, z1, Lit(color, (x0 + x1) / 2, (z0 + z1) / 2), foot: 0.75f);

    /// <summary>An upright cylinder.</summary>
    public void Drum(float atX, float atZ, float radius, float low, float high, Color color, int sides = 8)
    {
        color = Lit(color, atX, atZ);
        mesh.Cylinder(atX, atZ, low, radius, high, radius, sides, color.Times(0.8f), color);
    }

    /// <summary>An upright rectangle, such as a sign.</summary>
    public void Panel(float x0, float x1, float low, float high, float atZ, Color color) => mesh.Face(
        [new(x0, low, atZ), new(x1, low, atZ), new(x1, high, atZ), new(x0, high, atZ)],
        Lit(color, (x0 + x1) / 2, atZ), new(x0, low, atZ + 1));

    /// <summary>An upright round shape, such as a window.</summary>
    public void Disc(float atX, float y, float atZ, float radius, Color color)
    {
        Span<Vector3> corners = stackalloc Vector3[8];
        for (int i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) / corners.Length * MathF.Tau);
            corners[i] = new Vector3(atX + cos * radius, y + sin * radius, atZ);
        }
        mesh.Face(corners, Lit(color, atX, atZ), new Vector3(atX, y, atZ + 1));
    }

    /// <summary>A flat shape that lies at a height.</summary>
    public void Plate(float y, Color color, params Vector2[] corners) =>
        mesh.Face(Lift(corners, y), Lit(color, corners[0].X, corners[0].Y), new Vector3(0, -9, 0));

    /// <summary>A solid between two outlines with equal numbers of corners.</summary>
    public void Solid(float low, Vector2[] bottom, float high, Vector2[] top, Color color)
    {
        color = Lit(color, 0, 0);
        mesh.Loft([Lift(bottom, low), Lift(top, high)], [color.Times(0.75f), color], hasBottom: false);
    }

    /// <summary>A bed with its head at z1.</summary>
    public void Bed(float x0, float z0, float x1, float z1, Color cloth)
    {
        const float Edge = 0.06f;
        Box(x0, z0, x1, z1, 0, 0.26f, Palette.Wood.Times(0.8f));
        Box(x0 + Edge, z0 + Edge, x1 - Edge, z1 - Edge, 0.26f, 0.34f, Linen);
        Box(x0 + Edge / 2, z0 + Edge / 2, x1 - Edge / 2, float.Lerp(z0, z1, 0.66f), 0.26f, 0.38f, cloth);
    }

    /// <summary>A block whose top stands out on all sides.</summary>
    public void Counter(float x0, float z0, float x1, float z1, Color front, Color top, float height = 0.95f)
    {
        const float Edge = 0.05f;
        Box(x0, z0, x1, z1, 0, height - Edge, front);
        Box(x0 - Edge, z0 - Edge, x1 + Edge, z1 + Edge, height - Edge, height, top);
    }

    /// <summary>A table on a single foot.</summary>
    public void Table(float width, float depth, Color color)
    {
        Box(-width / 4, -depth / 4, width / 4, depth / 4, 0, TableHeight - 0.1f, color.Times(0.6f));
        Box(-width / 2, -depth / 2, width / 2, depth / 2, TableHeight - 0.1f, TableHeight, color);
    }

    /// <summary>A seat for one or more.</summary>
    /// <param name="isTurned">Whether it faces +z.</param>
    public void Bench(float x0, float x1, float atZ, Color color, bool isTurned = false)
    {
        float back = isTurned ? -1 : 1;
        Box(x0, atZ - 0.3f, x1, atZ + 0.3f, 0, SeatHeight, color);
        Box(x0, atZ + back * 0.18f, x1, atZ + back * 0.36f, SeatHeight, 0.85f, color.Times(0.85f));
    }

    public void Stool(float atX, float atZ, Color color) => Drum(atX, atZ, 0.24f, 0, SeatHeight, color, sides: 6);

    /// <summary>A high shelf with goods on two boards.</summary>
    /// <param name="wide">Metres that goods of one colour take up.</param>
    public void Shelf(float x0, float x1, float atZ, float wide, Color wood, params ReadOnlySpan<Color> goods)
    {
        const float Half = 0.35f, Height = 1.25f, Board = 0.56f, Edge = 0.1f;
        Box(x0, atZ - Half, x1, atZ + Half, 0, Height, wood);
        int parts = Parts(x1 - x0 - 2 * Edge, wide);
        float step = (x1 - x0 - 2 * Edge) / parts;
        for (int i = 0; i < 2 * parts; i++)
        {
            float left = x0 + Edge + i % parts * step, low = Edge + i / parts * Board;
            Panel(left + 0.02f, left + step - 0.02f, low, low + Board * chance.Range(0.72f, 0.9f), atZ - Half - 0.01f, Pick(goods));
        }
    }

    /// <summary>A small lamp in the middle of a lit room.</summary>
    public void Lamp()
    {
        if (_lamp < 1)
            return;
        mesh.Box(-0.03f, 0, -0.03f, 0.03f, 0.6f, 0.03f, Palette.DarkMetal);
        mesh.Box(-0.17f, 0.6f, -0.17f, 0.17f, 0.82f, 0.17f, Palette.Lamp.Glowing(0.8f));
    }

    private static Vector3[] Lift(Vector2[] corners, float y) => Array.ConvertAll(corners, corner => new Vector3(corner.X, y, corner.Y));
}
