namespace Grimsquad.Presentation;

/// <summary>A low thing on the street, such as a barrier or a planter, that a giant breaks by stepping into it. It never comes back.</summary>
public sealed class FrailThing : Visible<FrailThing>, IStaysApart
{
    private const float SinkSeconds = 0.35f;

    /// <summary>Radians by which it tilts while it sinks into the ground.</summary>
    private const float Tilt = 0.25f;

    private bool _isBroken;

    /// <summary>Breaks all things that a giant's body touches.</summary>
    /// <param name="radius">Of the body, in metres.</param>
    public static void BreakAround(Vector3 giant, float radius)
    {
        foreach (var thing in shown)
        {
            if (!thing._isBroken && thing.Touches(giant, radius))
                thing.Break();
        }
    }

    private bool Touches(Vector3 giant, float radius)
    {
        var box = Get<MeshRenderer>()!.mesh.bounds;
        var place = transform.ToLocal(giant) with { Y = box.center.Y };
        return Vector3.DistanceSquared(place, Vector3.Clamp(place, box.min, box.max)) < radius * radius;
    }

    private void Break()
    {
        _isBroken = true;
        List<Collider> colliders = [];
        sceneObject.GetAllInChildren(colliders);
        foreach (var collider in colliders)
            collider.enabled = false;
        var still = Get<MeshRenderer>()!;
        var sinking = still.ReplaceByCopy();
        PoolConfig.Show(PoolIds.POOLED_GROUND_EXPLOSION, transform.ToWorld(still.mesh.bounds.center with { Y = 0 }));
        float height = still.mesh.bounds.max.Y + still.mesh.bounds.extents.X * Tilt;
        Tween.Float(0, 1, SinkSeconds, progress =>
        {
            sinking.transform.localRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Tilt * progress);
            sinking.transform.localPosition = new Vector3(0, -height * progress, 0);
        }).SetEase(Ease.InOutSine).SetTarget(sinking.transform).OnComplete(() => SceneObject.Destroy(sinking));
    }
}
