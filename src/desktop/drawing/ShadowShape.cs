namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// Makes a simplified shape for a figure's shadow: a box for each limb. The full shape would take four times as long and look the same.
/// </summary>
internal static class ShadowShape
{
    // Limbs taper, so their boxes are this share narrower on each side.
    private const float BodyInset = 0.1f, LimbInset = 0.04f;

    public static Mesh Of(Mesh figure)
    {
        var builder = new MeshBuilder();
        for (byte bone = 0; bone < Bones.Count; bone++)
        {
            Vector3 min = new(float.MaxValue), max = new(float.MinValue);
            foreach (var vertex in figure.vertices)
            {
                if (vertex.bone != bone)
                    continue;
                min = Vector3.Min(min, vertex.position);
                max = Vector3.Max(max, vertex.position);
            }
            if (min.X > max.X)
                continue;
            var inset = (max - min) * (bone is Bones.Chest or Bones.Head ? BodyInset : LimbInset);
            builder.bone = bone;
            builder.Box(min.X + inset.X, min.Y, min.Z + inset.Z, max.X - inset.X, max.Y, max.Z - inset.Z, Color.Black, hasBottom: true);
        }
        return builder.Build();
    }

    /// <summary>Joins the corners of faces that meet, which leaves a third of them. Colours and normals are lost.</summary>
    public static Mesh JoinCorners(Mesh figure)
    {
        Dictionary<Vertex, int> known = [];
        var faces = new int[figure.indices.Length];
        for (int i = 0; i < faces.Length; i++)
        {
            var face = figure.vertices[figure.indices[i]];
            var corner = new Vertex(face.position, Vector3.UnitY, 0, face.bone);
            if (!known.TryGetValue(corner, out faces[i]))
                known[corner] = faces[i] = known.Count;
        }
        return new Mesh([.. known.Keys], faces);
    }
}
