using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Grimsquad.Platform;

/// <summary>A cross-section of a body: its height, half its width and depth, and its offset along z.</summary>
public readonly record struct Ring(float y, float width, float depth, float z = 0);

/// <summary>
/// Builds meshes face by face, in metres: x is right, y is up, z is forward. Each face is turned to point away from the middle of its
/// solid, so its corners can be given in either order.
/// </summary>
public sealed class MeshBuilder
{
    /// <summary>The lists of finished builders. Reusing them saves most of the time for a large model.</summary>
    private static readonly ConcurrentStack<(List<Vertex>, List<int>)> Spare = new();

    /// <summary>The cosine of the angle to the camera from which on faces are hidden, wherever in the picture they are.</summary>
    private const float HiddenFrom = -0.35f;

    private List<Vertex> _vertices;
    private List<int> _indices;
    private readonly Stack<Matrix4x4> _places = new();
    private Matrix4x4 _place = Matrix4x4.Identity;
    private byte _bone;
    private int _boneFrom;

    public MeshBuilder() => (_vertices, _indices) = Spare.TryPop(out var spare) ? spare : ([], []);

    /// <summary>The limb that the next faces move with.</summary>
    public byte bone
    {
        get => _bone;
        set
        {
            if (_bone is Vertex.Canopy or Vertex.Pole)
                FindMiddle(CollectionsMarshal.AsSpan(_vertices)[_boneFrom..], _bone == Vertex.Pole);
            (_bone, _boneFrom) = (value, _vertices.Count);
        }
    }

    /// <summary>The direction to the camera, if it always looks from there. Faces that it can't see are left out.</summary>
    public Vector3? toCamera { get; init; }

    /// <summary>Whether the next faces take the renderer's tint.</summary>
    public bool isTinted { get; set; }

    /// <summary>The transformation from the current modelling space to the finished mesh.</summary>
    public Matrix4x4 place => _place;

    /// <summary>Creates a mesh from everything that <paramref name="draw"/> adds.</summary>
    public static Mesh Make(Action<MeshBuilder> draw)
    {
        var builder = new MeshBuilder();
        draw(builder);
        return builder.Finish();
    }

    public Mesh Build() => new([.. _vertices], [.. _indices]);

    /// <summary>Creates the mesh and empties the builder, so that the next one can reuse its memory.</summary>
    public Mesh Finish()
    {
        var mesh = Build();
        _vertices.Clear();
        _indices.Clear();
        Spare.Push((_vertices, _indices));
        (_vertices, _indices) = ([], []);
        return mesh;
    }

    /// <summary>Moves the modelling space, relative to the current one, until the returned mark is disposed.</summary>
    public PlaceMark At(float x, float y, float z, float heading = 0, float scale = 1) =>
        At(Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(Headings.ToRotation(heading))
            * Matrix4x4.CreateTranslation(x, y, z));

    /// <inheritdoc cref="At(float, float, float, float, float)"/>
    public PlaceMark At(Matrix4x4 place)
    {
        _places.Push(_place);
        _place = place * _place;
        return new PlaceMark(this);
    }

    public readonly ref struct PlaceMark(MeshBuilder builder)
    {
        public void Dispose() => builder._place = builder._places.Pop();
    }

    /// <summary>Adds a flat face that points away from <paramref name="inside"/>, or where the order of its corners says.</summary>
    public void Face(ReadOnlySpan<Vector3> corners, Color color, Vector3? inside = null) => Face(corners, [color], inside);

    /// <summary>Adds a flat face with a colour for each corner.</summary>
    public void Face(ReadOnlySpan<Vector3> corners, ReadOnlySpan<Color> colors, Vector3? inside = null)
    {
        var middle = Vector3.Zero;
        foreach (var corner in corners)
            middle += corner;
        middle /= corners.Length;

        var normal = Vector3.Zero;
        for (int i = 0; i < corners.Length; i++)
            normal += Vector3.Cross(corners[i] - middle, corners[(i + 1) % corners.Length] - middle);
        if (normal.LengthSquared() < 1e-14f)
            return;
        bool isTurned = inside is { } point && Vector3.Dot(normal, middle - point) < 0;
        normal = Vector3.Normalize(Vector3.TransformNormal(isTurned ? -normal : normal, _place));
        if (toCamera is { } eye && Vector3.Dot(normal, Vector3.Normalize(eye)) < HiddenFrom)
            return;

        int first = _vertices.Count;
        for (int i = 0; i < corners.Length; i++)
        {
            int from = isTurned ? corners.Length - 1 - i : i;
            var color = colors[colors.Length == 1 ? 0 : from];
            _vertices.Add(new Vertex(Vector3.Transform(corners[from], _place), normal, color.ToBytes(), bone, isTinted));
        }
        for (int i = 1; i < corners.Length - 1; i++)
        {
            _indices.Add(first);
            _indices.Add(first + i);
            _indices.Add(first + i + 1);
        }
    }

    /// <summary>Stores the middle of an object in all its corners, so that it is hidden and shown as a whole.</summary>
    /// <param name="isPole">Takes the middle of its foot, and not that of a lamp on its side.</param>
    private static void FindMiddle(Span<Vertex> thing, bool isPole)
    {
        const float Foot = 0.1f; // in metres
        var (middle, lowest, count) = (Vector3.Zero, float.MaxValue, 0);
        foreach (var corner in thing)
            lowest = MathF.Min(lowest, corner.position.Y);
        foreach (var corner in thing)
        {
            if (isPole && corner.position.Y > lowest + Foot)
                continue;
            middle += corner.position;
            count++;
        }
        middle /= Math.Max(1, count);
        foreach (ref var corner in thing)
            corner = corner with { toMiddle = middle - corner.position };
    }

    /// <summary>Copies the faces of another builder whose first corner is wanted.</summary>
    public void Add(MeshBuilder other, Func<Vertex, bool> isWanted)
    {
        for (int i = 0; i < other._indices.Count; i += 3)
        {
            if (!isWanted(other._vertices[other._indices[i]]))
                continue;
            for (int corner = 0; corner < 3; corner++)
            {
                _indices.Add(_vertices.Count);
                _vertices.Add(other._vertices[other._indices[i + corner]]);
            }
        }
    }

    /// <summary>Copies the faces of another builder that start below a height, and lowers the rest of their corners to it.</summary>
    /// <param name="isWanted">Decides by a corner and the middle of its face.</param>
    public void AddBelow(float top, MeshBuilder other, Func<Vertex, Vector3, bool> isWanted)
    {
        for (int i = 0; i < other._indices.Count; i += 3)
        {
            var (a, b) = (other._vertices[other._indices[i]], other._vertices[other._indices[i + 1]]);
            var c = other._vertices[other._indices[i + 2]];
            if (MathF.Min(a.position.Y, MathF.Min(b.position.Y, c.position.Y)) >= top
                || !isWanted(a, (a.position + b.position + c.position) / 3))
                continue;
            foreach (var corner in (ReadOnlySpan<Vertex>)[a, b, c])
            {
                _indices.Add(_vertices.Count);
                _vertices.Add(corner with { position = corner.position with { Y = MathF.Min(corner.position.Y, top) } });
            }
        }
    }

    /// <summary>Adds a horizontal rectangle that faces up.</summary>
    public void Ground(float x0, float z0, float x1, float z1, float y, Color color) =>
        Face([new(x0, y, z0), new(x0, y, z1), new(x1, y, z1), new(x1, y, z0)], color, new Vector3((x0 + x1) / 2, y - 1, (z0 + z1) / 2));

    /// <summary>Adds a surface through outlines with equal numbers of corners, with one colour per outline.</summary>
    public void Loft(IReadOnlyList<Vector3[]> outlines, IReadOnlyList<Color> colors, bool hasBottom = true, bool hasTop = true)
    {
        var inside = Vector3.Zero;
        foreach (var outline in outlines)
        {
            foreach (var corner in outline)
                inside += corner;
        }
        int corners = outlines[0].Length;
        inside /= corners * outlines.Count;

        for (int ring = 0; ring + 1 < outlines.Count; ring++)
        {
            var (low, high) = (outlines[ring], outlines[ring + 1]);
            for (int i = 0; i < corners; i++)
            {
                int next = (i + 1) % corners;
                Face([low[i], low[next], high[next], high[i]], [colors[ring], colors[ring], colors[ring + 1], colors[ring + 1]], inside);
            }
        }
        if (hasBottom)
            Face(outlines[0], colors[0], inside);
        if (hasTop)
            Face(outlines[^1], colors[^1], inside);
    }

    /// <summary>
    /// Adds a box. <paramref name="bevel"/> cuts its upper edges, <paramref name="chamfer"/> its vertical edges; <paramref name="foot"/>
    /// darkens it towards the ground.
    /// </summary>
    public void Box(float x0, float y0, float z0, float x1, float y1,
        float z1, Color color, float bevel = 0, float chamfer = 0, float foot = 1, bool hasBottom = false)
    {
        if (x0 > x1)
            (x0, x1) = (x1, x0);
        if (z0 > z1)
            (z0, z1) = (z1, z0);
        var low = color.Times(foot);
        if (bevel <= 0)
            Loft([Outline(x0, z0, x1, z1, y0, chamfer), Outline(x0, z0, x1, z1, y1, chamfer)], [low, color], hasBottom);
        else
            Loft([Outline(x0, z0, x1, z1, y0, chamfer), Outline(x0, z0, x1, z1, y1 - bevel, chamfer),
                Outline(x0 + bevel, z0 + bevel, x1 - bevel, z1 - bevel, y1, chamfer * 0.7f)],
                [low, color, color], hasBottom);
    }

    /// <summary>Adds a body around the vertical axis through a list of cross-sections.</summary>
    public void Body(Color color, float chamfer, params ReadOnlySpan<Ring> rings)
    {
        var outlines = new Vector3[rings.Length][];
        var colors = new Color[rings.Length];
        for (int i = 0; i < rings.Length; i++)
        {
            var (y, width, depth, z) = rings[i];
            outlines[i] = Outline(-width, z - depth, width, z + depth, y, MathF.Min(chamfer, MathF.Min(width, depth) * 0.8f));
            colors[i] = color;
        }
        Loft(outlines, colors);
    }

    /// <summary>Adds a vertical cylinder, cone or prism.</summary>
    public void Cylinder(float x, float z, float y0, float radius0, float y1, float radius1, int sides, Color color, Color? top = null,
        bool hasBottom = false)
    {
        Vector3[] Circle(float y, float radius)
        {
            var outline = new Vector3[sides];
            for (int i = 0; i < sides; i++)
            {
                var (sin, cos) = MathF.SinCos((i + 0.5f) / sides * MathF.Tau);
                outline[i] = new Vector3(x + cos * radius, y, z + sin * radius);
            }
            return outline;
        }
        Loft([Circle(y0, radius0), Circle(y1, radius1)], [color, top ?? color], hasBottom);
    }

    /// <summary>Adds a square bar between two points, optionally with a different thickness at the end.</summary>
    public void Bar(Vector3 from, Vector3 to, float thickness, Color color, float? endThickness = null)
    {
        var along = Vector3.Normalize(to - from);
        var side = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY));
        var up = Vector3.Cross(side, along);
        Vector3[] End(Vector3 at, float half) =>
            [at + (side + up) * half, at + (up - side) * half, at - (side + up) * half, at + (side - up) * half];
        Loft([End(from, thickness / 2), End(to, (endThickness ?? thickness) / 2)], [color, color]);
    }

    /// <summary>Adds a rough ball, darker at the bottom: leaves, rubble, bags or smoke.</summary>
    public void Blob(Vector3 center, Vector3 radius, Color low, Color high, int seed = 0, float roughness = 0.12f, bool isFine = false)
    {
        var chance = new Generator(seed);
        var (points, faces) = isFine ? Icosahedron.Fine : Icosahedron.Coarse;
        var corners = new Vector3[points.Length];
        for (int i = 0; i < points.Length; i++)
            corners[i] = center + points[i] * radius * (1 + chance.Range(-roughness, roughness));
        foreach (var (a, b, c) in faces)
        {
            float height = ((corners[a].Y + corners[b].Y + corners[c].Y) / 3 - center.Y) / radius.Y / 2 + 0.5f;
            Face([corners[a], corners[b], corners[c]], Color.Mix(low, high, height + chance.Range(-0.06f, 0.06f)), center);
        }
    }

    /// <summary>
    /// Adds lettering in the vertical plane at <paramref name="z"/>, centred on x and readable from the side of smaller z.
    /// </summary>
    public void Lettering(string text, float x, float y, float z, float height, Color color, float weight = 0.9f)
    {
        float scale = height / StrokeFont.Height;
        float left = x - StrokeFont.Width(text) * scale / 2;
        foreach (var (from, to) in StrokeFont.Strokes(text))
        {
            var a = new Vector3(left + from.X * scale, y + height - from.Y * scale, z);
            var b = new Vector3(left + to.X * scale + (from == to ? scale * 0.01f : 0), y + height - to.Y * scale, z);
            var along = Vector3.Normalize(b - a) * scale * weight / 2;
            var across = new Vector3(-along.Y, along.X, 0);
            Face([a - along - across, b + along - across, b + along + across, a - along + across], color, new Vector3(x, y, z + 1));
        }
    }

    private static Vector3[] Outline(float x0, float z0, float x1, float z1, float y, float chamfer) => chamfer <= 0
        ? [new(x0, y, z0), new(x1, y, z0), new(x1, y, z1), new(x0, y, z1)]
        :
        [
            new(x0 + chamfer, y, z0), new(x1 - chamfer, y, z0), new(x1, y, z0 + chamfer), new(x1, y, z1 - chamfer),
            new(x1 - chamfer, y, z1), new(x0 + chamfer, y, z1), new(x0, y, z1 - chamfer), new(x0, y, z0 + chamfer),
        ];
}
