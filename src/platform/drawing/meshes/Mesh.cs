namespace Grimsquad.Platform;

/// <summary>
/// One corner of a face. The colour is packed as bytes r, g, b, a from the lowest; a is 255 for plain paint and less the more it glows.
/// The bone is the limb it moves with; tinted corners take on the colour of the one who wears them.
/// What makes way for the player knows by the last two where its middle is.
/// </summary>
public readonly record struct Vertex(Vector3 position, Vector3 normal, uint color, byte bone = 0, bool isTinted = false, sbyte middleX = 0, sbyte middleZ = 0)
{
    /// <summary>The bone of what rises over people's heads in the scenery, such as a tree: it goes while it would hide the player.</summary>
    public const byte Canopy = 1;

    /// <summary>The bone of what stands before a house, and stays when that makes way.</summary>
    public const byte Beside = 2;

    /// <summary>The bone of what no shadow falls on.</summary>
    public const byte Shadeless = 255;

    /// <summary>So many steps of <see cref="toMiddle"/> are a metre.</summary>
    private const float Steps = 8;

    public bool makesWay => bone is Canopy;

    /// <summary>The way along the ground to the middle of the whole thing, for what makes way.</summary>
    public Vector3 toMiddle
    {
        get => new Vector3(middleX, 0, middleZ) / Steps;
        init => (middleX, middleZ) = (ToSteps(value.X), ToSteps(value.Z));
    }

    private static sbyte ToSteps(float way) => (sbyte)Math.Clamp(MathF.Round(way * Steps), sbyte.MinValue, sbyte.MaxValue);
}

/// <summary>A solid shape, the same for all who show it. Its faces' corners run so that Cross(b - a, c - a) points out of the solid.</summary>
public sealed class Mesh
{
    public Mesh(Vertex[] vertices, int[] indices)
    {
        this.vertices = vertices;
        this.indices = indices;
        if (vertices.Length == 0)
            return;
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var vertex in vertices)
        {
            min = Vector3.Min(min, vertex.position);
            max = Vector3.Max(max, vertex.position);
        }
        bounds = new Bounds(min, max);
    }

    public Vertex[] vertices { get; }
    public int[] indices { get; }
    public Bounds bounds { get; }
}

/// <summary>An upright box that encloses something.</summary>
public readonly record struct Bounds(Vector3 min, Vector3 max)
{
    public Vector3 center => (min + max) / 2;
    public Vector3 size => max - min;
    public Vector3 extents => (max - min) / 2;

    public static Bounds Around(Vector3 center, Vector3 size) => new(center - size / 2, center + size / 2);

    /// <summary>What encloses the box when it is moved, turned or scaled.</summary>
    public Bounds Through(in Matrix4x4 place)
    {
        var half = extents;
        var reach = new Vector3(
            MathF.Abs(place.M11) * half.X + MathF.Abs(place.M21) * half.Y + MathF.Abs(place.M31) * half.Z,
            MathF.Abs(place.M12) * half.X + MathF.Abs(place.M22) * half.Y + MathF.Abs(place.M32) * half.Z,
            MathF.Abs(place.M13) * half.X + MathF.Abs(place.M23) * half.Y + MathF.Abs(place.M33) * half.Z);
        var middle = Vector3.Transform(center, place);
        return new Bounds(middle - reach, middle + reach);
    }

    public Bounds Including(Bounds other) => new(Vector3.Min(min, other.min), Vector3.Max(max, other.max));
}
