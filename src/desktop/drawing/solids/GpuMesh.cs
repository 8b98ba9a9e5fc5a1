/*
 * Uploads triangles to the graphics card through Rlgl and draws them, once or as many instances.
 * The constructors pass corners and indices to Add, which makes one part with its own vertex array
 * and two buffers; a large mesh becomes several parts. Both Draw methods and Dispose walk through
 * these parts. OpenGL's context must be current for all of this.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>A mesh in the graphics card's memory.</summary>
internal sealed unsafe class GpuMesh : IDisposable
{
    // Raylib's indices have 16 bits, so a large mesh is split into parts.
    private const int MostCorners = 65535;

    /// <summary>OpenGL's constant, for which the package has no name.</summary>
    private const int SignedByte = 0x1400;

    private readonly List<Part> _parts = [];

    private readonly record struct Part(uint array, uint vertices, uint indices, int count);

    public GpuMesh(Mesh mesh) : this(mesh.vertices, mesh.indices)
    {
    }

    public GpuMesh(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<int> indices)
    {
        if (vertices.Length <= MostCorners)
        {
            Add(vertices, indices);
            return;
        }

        List<Vertex> corners = [];
        List<int> faces = [];
        // From a corner's index in the whole mesh to its index in the current part. A corner used
        // on both sides of a split is copied into both parts.
        Dictionary<int, int> moved = [];
        for (int i = 0; i < indices.Length; i += 3)
        {
            // Assumes three new corners, so that no face is torn apart: at 65532 corners one more
            // face fits, at 65533 a new part begins.
            if (corners.Count + 3 > MostCorners)
                Flush();
            foreach (int corner in indices.Slice(i, 3))
            {
                if (!moved.TryGetValue(corner, out int to))
                {
                    moved[corner] = to = corners.Count;
                    corners.Add(vertices[corner]);
                }
                faces.Add(to);
            }
        }
        Flush();

        void Flush()
        {
            // The spans look into the lists' own storage, so the upload must come before the lists
            // are cleared.
            Add(CollectionsMarshal.AsSpan(corners), CollectionsMarshal.AsSpan(faces));
            corners.Clear();
            faces.Clear();
            moved.Clear();
        }
    }

    public void Draw()
    {
        foreach (var part in _parts)
        {
            Rlgl.EnableVertexArray(part.array);
            // With an index buffer bound by the vertex array, null means an offset of 0 into it.
            Rlgl.DrawVertexArrayElements(0, part.count, null);
        }
    }

    public void Draw(int instances)
    {
        foreach (var part in _parts)
        {
            Rlgl.EnableVertexArray(part.array);
            Rlgl.DrawVertexArrayElementsInstanced(0, part.count, null, instances);
        }
    }

    public void Dispose()
    {
        foreach (var part in _parts)
        {
            Rlgl.UnloadVertexArray(part.array);
            Rlgl.UnloadVertexBuffer(part.vertices);
            Rlgl.UnloadVertexBuffer(part.indices);
        }
        _parts.Clear();
    }

    private void Add(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<int> indices)
    {
        // Without faces there is no part, and drawing does nothing.
        if (indices.IsEmpty)
            return;
        var shortIndices = new ushort[indices.Length];
        for (int i = 0; i < indices.Length; i++)
            shortIndices[i] = (ushort)indices[i];

        uint array = Rlgl.LoadVertexArray();
        // Bound before the buffers load, because the vertex array records the index buffer and the
        // attributes set while it is bound.
        Rlgl.EnableVertexArray(array);
        uint vertexBuffer, indexBuffer;
        fixed (Vertex* first = vertices)
            vertexBuffer = Rlgl.LoadVertexBuffer(first, vertices.Length * sizeof(Vertex), false);
        fixed (ushort* first = shortIndices)
            indexBuffer = Rlgl.LoadVertexBufferElement(first, shortIndices.Length * sizeof(ushort), false);
        // Reads from the vertex buffer that is still bound.
        DescribeCorners();
        Rlgl.DisableVertexArray();
        _parts.Add(new Part(array, vertexBuffer, indexBuffer, indices.Length));
    }

    /// <summary>
    /// Describes the fields of <see cref="Vertex"/> to the current vertex array: position, normal, colour, limb and tint, and the way to
    /// the middle.
    /// </summary>
    public static void DescribeCorners()
    {
        Describe(0, 3, Rlgl.FLOAT, false, 0);
        Describe(1, 3, Rlgl.FLOAT, false, 12);
        // Scaled to shares: a byte of 255 reaches the shader as 1. The bytes below keep their
        // values, so 3 arrives as 3.0.
        Describe(2, 4, Rlgl.UNSIGNED_BYTE, true, 24);
        Describe(3, 2, Rlgl.UNSIGNED_BYTE, false, 28);
        Describe(4, 2, SignedByte, false, 30);
    }

    private static void Describe(uint slot, int parts, int type, bool isShare, int offset)
    {
        Rlgl.SetVertexAttribute(slot, parts, type, isShare, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(slot);
    }
}
