using System.Runtime.CompilerServices;

namespace Grimsquad.Presentation;

/// <summary>The trigger's box, which covers the ground that the building hides from the camera.</summary>
public sealed partial class AlphaFadeTrigger
{
    /// <summary>Metres of ground to each side that one metre of height hides.</summary>
    private const float HiddenAside = 0.25f;

    /// <summary>Metres by which the box reaches beyond the hidden ground on all sides.</summary>
    private const float Approach = GroundReach;

    /// <summary>Square metres of the smallest face that hides anybody. Aerials and poles don't.</summary>
    private const float SmallestFace = 0.25f;

    /// <summary>Covers the hidden ground. The camera looks along the map's diagonal, so the box is turned by 45 degrees.</summary>
    private void CoverHiddenGround(Vector3 building)
    {
        float width = MathF.Sqrt(2) * building.X + 10 * overSizeModificator + 2 * (HiddenAside * building.Y + Approach);
        float depth = MathF.Max(MathF.Max(building.Y * 2, building.Z), HiddenDepth());
        transform.heading = 45;
        var box = Get<BoxCollider>()!;
        box.size = new Vector3(width, 1, depth + Approach);
        box.center = new Vector3(0, 0.5f, (depth - Approach) / 2);
    }

    /// <summary>Metres behind the building's middle that it hides, including everything on its roof.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // as for MeshMerger.Combine
    private float HiddenDepth()
    {
        float farthest = 0;
        foreach (var renderer in renderers)
        {
            var (mesh, place) = (renderer.mesh, renderer.transform.toWorld);
            if (HiddenBy(mesh.bounds.Through(place).max - transform.position) <= farthest)
                continue;
            for (int i = 0; i < mesh.indices.Length; i += 3)
            {
                var a = At(i);
                var b = At(i + 1);
                var c = At(i + 2);
                float depth = MathF.Max(HiddenBy(a), MathF.Max(HiddenBy(b), HiddenBy(c)));
                if (depth > farthest && Vector3.Cross(b - a, c - a).Length() > 2 * SmallestFace)
                    farthest = depth;
            }
            Vector3 At(int corner) => Vector3.Transform(mesh.vertices[mesh.indices[corner]].position, place) - transform.position;
        }
        return farthest;

        static float HiddenBy(Vector3 corner) =>
            (corner.X + corner.Z) / MathF.Sqrt(2) + (corner.Y - ShownHeight) * HiddenByMetre + Approach;
    }
}
