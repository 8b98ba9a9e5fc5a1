using System.Runtime.CompilerServices;
using Grimsquad.Presentation;

namespace Grimsquad.Mapgen;

/// <summary>Merges many meshes into one.</summary>
internal static class MeshMerger
{
    /// <summary>
    /// Properties that meshes must share to be merged. Panes, which have "Glass" in their name, neither cast nor receive shadows.
    /// </summary>
    public readonly record struct Look(bool isPane, bool castsShadow, float alpha, Color tint)
    {
        public static Look Of(MeshRenderer renderer)
        {
            bool isPane = renderer.name.Contains("Glass");
            return new(isPane, renderer.castsShadow && !isPane, renderer.alpha, renderer.tint);
        }

        public void Apply(MeshRenderer renderer)
        {
            renderer.castsShadow = castsShadow;
            renderer.alpha = alpha;
            renderer.tint = tint;
        }

        public override string ToString()
        {
            string shape = castsShadow ? "Solid" : "Flat", glass = isPane || alpha < 1 ? " glass" : "";
            return tint == Color.White ? shape + glass : $"{shape}{glass} {tint.ToHex()}";
        }
    }

    /// <summary>The visible meshes of an object and its children, grouped by look in the order of their first appearance.</summary>
    public static List<(Look look, List<MeshRenderer> renderers)> Collect(SceneObject root)
    {
        List<MeshRenderer> all = [];
        root.GetAllInChildren(all);
        List<(Look look, List<MeshRenderer> renderers)> groups = [];
        foreach (var renderer in all)
        {
            if (!renderer.enabled || renderer.sceneObject.GetInParents<IStaysApart>() != null)
                continue;
            var look = Look.Of(renderer);
            int group = groups.FindIndex(known => known.look == look);
            if (group >= 0)
                groups[group].renderers.Add(renderer);
            else
                groups.Add((look, [renderer]));
        }
        return groups;
    }

    /// <summary>Merges meshes into one, in the space of <paramref name="frame"/>.</summary>
    /// <param name="receivesShadow">Whether shadows fall on the merged mesh.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // precompiled vector operations are three times slower
    public static Mesh Combine(IReadOnlyList<MeshRenderer> renderers, Transform frame, bool receivesShadow = true)
    {
        int vertexCount = 0, indexCount = 0;
        foreach (var renderer in renderers)
        {
            vertexCount += renderer.mesh.vertices.Length;
            indexCount += renderer.mesh.indices.Length;
        }
        var vertices = new Vertex[vertexCount];
        var indices = new int[indexCount];
        Matrix4x4.Invert(frame.toWorld, out var toFrame);
        int vertex = 0, index = 0;
        foreach (var renderer in renderers)
        {
            var place = renderer.transform.toWorld * toFrame;
            Matrix4x4.Invert(place, out var inverse);
            var normals = Matrix4x4.Transpose(inverse);
            var mesh = renderer.mesh;
            // Reversed, as a mirrored mesh would turn inside out.
            bool isMirrored = place.GetDeterminant() < 0;
            for (int i = 0; i < mesh.indices.Length; i++)
                indices[index++] = vertex + mesh.indices[isMirrored ? mesh.indices.Length - 1 - i : i];
            foreach (var corner in mesh.vertices)
            {
                vertices[vertex++] = corner with
                {
                    position = Snap(Vector3.Transform(corner.position, place)),
                    normal = Vector3.Normalize(Vector3.TransformNormal(corner.normal, normals)),
                    bone = receivesShadow ? corner.bone : Vertex.Shadeless,
                    toMiddle = Vector3.TransformNormal(corner.toMiddle, place),
                };
            }
        }
        return new Mesh(vertices, indices);
    }

    /// <summary>Rounds to about a millimetre, so that turned neighbours meet without a gap.</summary>
    private static Vector3 Snap(Vector3 position) => Vector3.Round(position * 1024) / 1024;
}
