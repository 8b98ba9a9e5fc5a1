using System.Runtime.InteropServices;

namespace Grimsquad.Desktop.Drawing;

/// <summary>The faces of all static solids whose middle lies in one square of the ground plan.</summary>
internal sealed class StaticBlock(Vector2 corner, float size) : IDisposable
{
    /// <summary>Buffers for merging, shared by all blocks, because a view over the roofs merges hundreds at once.</summary>
    private static readonly List<Vertex> Corners = [], Hanging = [];
    private static readonly List<int> Faces = [], Canopies = [];
    private static int[] _moved = [];

    public float distance;
    public bool isGlass;

    private List<MeshRenderer> _solids = [], _found = [];
    private GpuMesh? _mesh, _canopies;
    private Bounds _solidBounds, _faceBounds;
    private Skyline.Top[] _tops = [];

    /// <summary>The bounds of its canopies' middles on the ground plan; null if it has none.</summary>
    private Bounds? _middles;

    /// <summary>The bounds of its faces. Until they are merged, the bounds of all its solids.</summary>
    public Bounds bounds => _mesh == null ? _solidBounds : _faceBounds;

    /// <summary>Adds a solid that reaches into the square. Call <see cref="Settle"/> after the last one.</summary>
    public void Add(MeshRenderer solid, Bounds box)
    {
        _solidBounds = _found.Count == 0 ? box : _solidBounds.Including(box);
        _found.Add(solid);
    }

    /// <summary>Takes over the added solids, and merges again if they have changed. Returns false if there are none.</summary>
    public bool Settle()
    {
        if (!CollectionsMarshal.AsSpan(_found).SequenceEqual(CollectionsMarshal.AsSpan(_solids)))
            Dispose();
        (_solids, _found) = (_found, _solids);
        _found.Clear();
        return _solids.Count > 0;
    }

    public bool isMerged => _mesh != null;

    public void Prepare()
    {
        if (_mesh == null)
            Merge();
    }

    /// <summary>Draws all but its canopies.</summary>
    public void Draw()
    {
        Prepare();
        _mesh!.Draw();
    }

    /// <summary>Adds the heights of the faces. Canopies are left out, because they turn to glass where they hide somebody.</summary>
    public void Raise(Skyline skyline) => skyline.Raise(_tops);

    /// <summary>Whether it may have a part of a canopy that makes way.</summary>
    public bool MayHave(ReadOnlySpan<Vector4> yielding)
    {
        if (_middles is not { } middles)
            return false;
        foreach (var canopy in yielding)
        {
            var middle = canopy.AsVector3() with { Y = 0 };
            if (Vector3.Distance(Vector3.Clamp(middle, middles.min, middles.max), middle) < Openings.CanopySize)
                return true;
        }
        return false;
    }

    public void DrawCanopies() => _canopies?.Draw();

    public void Dispose()
    {
        _mesh?.Dispose();
        _canopies?.Dispose();
        _mesh = _canopies = null;
        _middles = null;
    }

    private void Merge()
    {
        Corners.Clear();
        Hanging.Clear();
        Faces.Clear();
        Canopies.Clear();
        foreach (var solid in _solids)
            Merge(solid, (Corners, Faces), (Hanging, Canopies));
        _mesh = Load(Corners, Faces);
        _faceBounds = BoundsOf(CollectionsMarshal.AsSpan(Corners));
        _tops = Skyline.Of(CollectionsMarshal.AsSpan(Corners), CollectionsMarshal.AsSpan(Faces));
        if (Canopies.Count == 0)
            return;
        _canopies = Load(Hanging, Canopies);
        _faceBounds = _faceBounds.Including(BoundsOf(CollectionsMarshal.AsSpan(Hanging)));
        foreach (var vertex in Hanging)
        {
            if (vertex.bone != Vertex.Canopy)
                continue;
            var middle = (vertex.position + vertex.toMiddle) with { Y = 0 };
            var point = new Bounds(middle, middle);
            _middles = _middles?.Including(point) ?? point;
        }
    }

    private static GpuMesh Load(List<Vertex> corners, List<int> faces) =>
        new(CollectionsMarshal.AsSpan(corners), CollectionsMarshal.AsSpan(faces));

    private Bounds BoundsOf(ReadOnlySpan<Vertex> corners)
    {
        if (corners.IsEmpty)
            return new Bounds(new Vector3(corner.X, 0, corner.Y), new Vector3(corner.X, 0, corner.Y));
        Vector3 min = corners[0].position, max = min;
        foreach (var vertex in corners)
            (min, max) = (Vector3.Min(min, vertex.position), Vector3.Max(max, vertex.position));
        return new Bounds(min, max);
    }

    private void Merge(MeshRenderer solid, (List<Vertex> corners, List<int> faces) rest, (List<Vertex> corners, List<int> faces) canopies)
    {
        var (vertices, indices) = (solid.mesh.vertices, solid.mesh.indices);
        var place = solid.transform.toWorld;
        if (_moved.Length < vertices.Length)
            _moved = new int[vertices.Length];
        var moved = _moved.AsSpan(0, vertices.Length);
        moved.Clear();
        for (int i = 0; i < indices.Length; i += 3)
        {
            var face = indices.AsSpan(i, 3);
            var middle = Vector3.Transform(
                (vertices[face[0]].position + vertices[face[1]].position + vertices[face[2]].position) / 3, place);
            if (middle.X < corner.X || middle.Z < corner.Y || middle.X >= corner.X + size || middle.Z >= corner.Y + size)
                continue;
            var (corners, faces) = vertices[face[0]].makesWay ? canopies : rest;
            foreach (int index in face)
            {
                if (moved[index] == 0)
                {
                    corners.Add(Place(vertices[index], place, solid.tint));
                    moved[index] = corners.Count;
                }
                faces.Add(moved[index] - 1);
            }
        }
    }

    private static Vertex Place(Vertex vertex, in Matrix4x4 place, Color tint) => new(
        Vector3.Transform(vertex.position, place),
        Vector3.Normalize(Vector3.TransformNormal(vertex.normal, place)),
        vertex.isTinted ? Tinted(vertex.color, tint) : vertex.color,
        vertex.bone) { toMiddle = Vector3.TransformNormal(vertex.toMiddle, place) };

    private static uint Tinted(uint color, Color tint) =>
        new Color((color & 255) / 255f * tint.r, (color >> 8 & 255) / 255f * tint.g,
            (color >> 16 & 255) / 255f * tint.b, (color >> 24) / 255f).ToBytes();
}
