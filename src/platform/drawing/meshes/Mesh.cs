namespace Grimsquad.Platform;

/// <summary>
/// A corner of a face. The colour is packed as bytes r, g, b, a, lowest byte first; a is 255 for normal colours and lower for glowing ones.
/// The bone is the limb that the corner moves with, or one of the constants below. Tinted corners are multiplied by the renderer's tint.
/// The last two values locate the middle of an object that can make way to reveal somebody.
/// </summary>
public readonly record struct Vertex(Vector3 position, Vector3 normal, uint color, byte bone = 0, bool isTinted = false,
    sbyte middleX = 0, sbyte middleZ = 0)
{
    /// <summary>
    /// The bone of scenery above head height, such as awnings and trees. It turns to glass while it hides somebody who matters. Where it
    /// stands on the ground, something low without this bone shows what is still in the way.
    /// </summary>
    public const byte Canopy = 1;

    /// <summary>
    /// The bone of objects outside a house's walls, such as stalls and porches, which stay where only its floor plan is shown.
    /// </summary>
    public const byte Beside = 2;

    /// <summary>The bone of lamp posts and signs on poles. Where a canopy would turn to glass, they get thin.</summary>
    public const byte Pole = 3;

    /// <summary>The bone of faces that receive no shadows.</summary>
    public const byte Shadeless = 255;

    /// <summary>The number of steps of <see cref="toMiddle"/> per metre.</summary>
    private const float Steps = 8;

    public bool makesWay => bone is Canopy or Pole;

    /// <summary>The horizontal offset to the middle of the whole object, for objects that make way to reveal somebody.</summary>
    public Vector3 toMiddle
    {
        get => new Vector3(middleX, 0, middleZ) / Steps;
        init => (middleX, middleZ) = (ToSteps(value.X), ToSteps(value.Z));
    }

    private static sbyte ToSteps(float way) => (sbyte)Math.Clamp(MathF.Round(way * Steps), sbyte.MinValue, sbyte.MaxValue);
}

/// <summary>
/// A solid shape, shared by all its renderers. The corners of each face are ordered so that Cross(b - a, c - a) points outwards.
/// </summary>
public sealed class Mesh
{
    /// <summary>In metres. Narrower faces, such as those of poles and aerials, hide nobody.</summary>
    private const float LeastWidth = 0.4f;

    /// <summary>Metres by which a pole is wider than it looks, because it also annoys when it hides half of a person.</summary>
    private const float PoleMargin = 0.3f;

    private LargeFace[]? _largeFaces;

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

    /// <summary>The bounds of <see cref="largeFaces"/>.</summary>
    internal Bounds hidingBounds => Bounds.Around(bounds.center, bounds.size + 2 * new Vector3(PoleMargin, 0, PoleMargin));

    /// <summary>The faces that can hide somebody.</summary>
    internal ReadOnlySpan<LargeFace> largeFaces => _largeFaces ??= FindLargeFaces();

    /// <summary>
    /// A corner, the ways from there to the other two, and the middle of the canopy's lowest edge, if the face belongs to one.
    /// </summary>
    internal readonly record struct LargeFace(Vector3 corner, Vector3 one, Vector3 other, Vector3? canopy);

    private LargeFace[] FindLargeFaces()
    {
        List<LargeFace> faces = [];
        // The faces of a canopy follow each other. Its lowest corner is only known after the last one.
        var (middle, firstOfCanopy) = (Vector3.Zero, -1);
        for (int i = 0; i < indices.Length; i += 3)
        {
            var (first, second, third) = (vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]);
            var (one, other) = (second.position - first.position, third.position - first.position);
            if (first.makesWay)
            {
                var own = first.position + first.toMiddle;
                if (firstOfCanopy < 0 || Vector3.Distance(own with { Y = middle.Y }, middle) > Openings.CanopySize)
                {
                    EndCanopy();
                    (middle, firstOfCanopy) = (own, faces.Count);
                }
                middle.Y = MathF.Min(middle.Y, MathF.Min(first.position.Y, MathF.Min(second.position.Y, third.position.Y)));
                if (first.bone != Vertex.Pole)
                    faces.Add(new LargeFace(first.position, one, other, middle));
                else if (MathF.Max(one.Length(), other.Length()) > LeastWidth) // not the letters on a sign
                    AddWidened(first.position, second.position, third.position);
                continue;
            }
            EndCanopy();
            float longest = MathF.Max(MathF.Max(one.Length(), other.Length()), Vector3.Distance(one, other));
            if (Vector3.Cross(one, other).Length() > LeastWidth * longest)
                faces.Add(new LargeFace(first.position, one, other, null));
        }
        EndCanopy();
        return [.. faces];

        void AddWidened(Vector3 first, Vector3 second, Vector3 third)
        {
            var corner = Widen(first);
            faces.Add(new LargeFace(corner, Widen(second) - corner, Widen(third) - corner, middle));
        }

        Vector3 Widen(Vector3 corner)
        {
            var way = (corner - middle) with { Y = 0 };
            float length = way.Length();
            return length > 0 ? corner + way * (PoleMargin / length) : corner;
        }

        void EndCanopy()
        {
            for (int i = firstOfCanopy; i >= 0 && i < faces.Count; i++)
                faces[i] = faces[i] with { canopy = middle };
            firstOfCanopy = -1;
        }
    }
}

/// <summary>An axis-aligned bounding box.</summary>
public readonly record struct Bounds(Vector3 min, Vector3 max)
{
    public Vector3 center => (min + max) / 2;
    public Vector3 size => max - min;
    public Vector3 extents => (max - min) / 2;

    public static Bounds Around(Vector3 center, Vector3 size) => new(center - size / 2, center + size / 2);

    /// <summary>The bounds of the box after it is moved, rotated or scaled.</summary>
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

    /// <summary>Whether a way from a place leads through the box.</summary>
    /// <param name="pace">1 divided by the way.</param>
    public bool Crosses(Vector3 from, Vector3 pace)
    {
        Vector3 one = (min - from) * pace, other = (max - from) * pace;
        Vector3 enter = Vector3.Min(one, other), leave = Vector3.Max(one, other);
        float start = MathF.Max(MathF.Max(enter.X, enter.Y), MathF.Max(enter.Z, 0));
        return start <= MathF.Min(MathF.Min(leave.X, leave.Y), MathF.Min(leave.Z, 1));
    }

    public Bounds Including(Bounds other) => new(Vector3.Min(min, other.min), Vector3.Max(max, other.max));
}
