using Jitter2.Collision;

namespace Grimsquad.Platform;

/// <summary>Casts rays and spheres through the trees of colliders, one at a time.</summary>
internal static class Casts
{
    private static readonly DynamicTree.RayCastFilterPre IsRayWanted = IsWanted;
    private static readonly DynamicTree.SweepCastFilterPre IsSweepWanted = IsWanted;
    private static readonly DynamicTree.RayCastFilterPost TakeRay = result => Take(result.Lambda, result.Normal, (Hull)result.Entity!);
    private static readonly DynamicTree.SweepCastFilterPost TakeSweep = result =>
        Take(result.Lambda, -result.Normal, (Hull)result.Entity!, result.PointB);
    private static readonly Comparison<RayHit> ByDistance = (a, b) =>
        a.distance != b.distance ? a.distance.CompareTo(b.distance) : a.collider.id.CompareTo(b.collider.id);

    private static int _mask;
    private static Vector3 _origin;
    private static Vector3 _direction;
    private static RayHit _nearest;
    private static List<RayHit>? _all;

    /// <summary>
    /// Casts a ray, or a sphere if the radius is above 0. Fills <paramref name="all"/> if given, otherwise finds only the nearest hit.
    /// </summary>
    public static bool Run(Vector3 origin, float radius, Vector3 direction, float length, int mask, bool hitTriggers, out RayHit nearest,
        List<RayHit>? all = null)
    {
        nearest = default;
        all?.Clear();
        float scale = direction.Length();
        if (!(scale > 0))
            return false;
        ColliderIndex.Update();
        _mask = mask;
        _origin = origin;
        _direction = direction / scale;
        _all = all;
        _nearest = new RayHit(default, default, MathF.Min(length, float.MaxValue), null!);
        Run(ColliderIndex.solids, radius);
        if (hitTriggers)
            Run(ColliderIndex.triggers, radius);
        _all = null;
        if (all != null)
        {
            all.Sort(ByDistance);
            return all.Count > 0;
        }
        if (_nearest.collider == null)
            return false;
        nearest = _nearest;
        return true;
    }

    private static void Run(DynamicTree tree, float radius)
    {
        if (radius > 0)
            tree.SweepCastSphere(radius, _origin, _direction, _nearest.distance,
                IsSweepWanted, TakeSweep, out _, out _, out _, out _, out _);
        else
            tree.RayCast(_origin, _direction, _nearest.distance, IsRayWanted, TakeRay, out _, out _, out _);
    }

    private static bool IsWanted(IDynamicTreeProxy proxy) => (_mask >> ((Hull)proxy).collider.sceneObject.layer & 1) != 0;

    /// <summary>Handles a hit. Returns false to continue the cast as if there had been none.</summary>
    private static bool Take(float distance, Vector3 normal, Hull hull, Vector3? point = null)
    {
        if (normal == Vector3.Zero)
            return false; // the cast starts inside the collider
        var hit = new RayHit(point ?? _origin + _direction * distance, normal, distance, hull.collider);
        if (_all != null)
        {
            _all.Add(hit);
            return false;
        }
        _nearest = hit;
        return true;
    }
}
