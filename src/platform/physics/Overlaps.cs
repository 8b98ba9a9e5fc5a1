/*
 * Tests in two stages: the trees of ColliderIndex give the hulls whose enlarged boxes meet the
 * shape's box, then the layer and the exact shape decide, up to the first touch.
 */
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Grimsquad.Platform;

/// <summary>Tests whether a shape touches any collider.</summary>
internal static class Overlaps
{
    private static readonly List<IDynamicTreeProxy> Near = [];

    public static bool IsAny<T>(in T shape, Quaternion rotation, Vector3 center, int mask, bool hitTriggers) where T : ISupportMappable
    {
        ColliderIndex.Update();
        JQuaternion orientation = rotation;
        JVector place = center;
        ShapeHelper.CalculateBoundingBox(shape, orientation, place, out var box);
        ColliderIndex.solids.Query(Near, box);
        if (hitTriggers)
            ColliderIndex.triggers.Query(Near, box);
        bool isAny = false;
        foreach (var proxy in Near)
        {
            var hull = (Hull)proxy;
            // Mask 0b101 lets layer 2 through (0b101 >> 2 & 1 is 1) but not layer 1, which skips
            // the shape test.
            isAny = (mask >> hull.collider.sceneObject.layer & 1) != 0 && hull.Overlaps(shape, orientation, place);
            if (isAny)
                break;
        }
        Near.Clear();
        return isAny;
    }
}
