using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Grimsquad.Platform;

/// <summary>Finds the colliders that a shape touches where it is.</summary>
internal static class Overlaps
{
    private static readonly List<IDynamicTreeProxy> Near = [];

    /// <summary>Fills <paramref name="into"/>, or stops at the first if there is none to fill.</summary>
    public static bool Run<T>(in T shape, Quaternion rotation, Vector3 center, int mask, bool hitTriggers, List<Collider>? into) where T : ISupportMappable
    {
        into?.Clear();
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
            if ((mask >> hull.collider.sceneObject.layer & 1) == 0 || !hull.Overlaps(shape, orientation, place))
                continue;
            isAny = true;
            if (into == null)
                break;
            into.Add(hull.collider);
        }
        Near.Clear();
        return isAny;
    }
}
