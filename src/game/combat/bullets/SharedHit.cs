namespace Grimsquad.Combat;

/// <summary>A bullet that also hurts those around whom it hits.</summary>
public abstract class SharedHit : BulletHitReaction
{
    public float radius;
    public int maxTargets;

    public sealed override void react(SceneObject target)
    {
        if (LevelInfo.Instance is not { } around)
            return;
        using var near = Nearby.Find(around, target.transform.position, radius);
        Share(Get<BulletHandler>()!, near.list);
    }

    /// <param name="near">All who stand there, friends as well. The list may be changed.</param>
    private protected abstract void Share(BulletHandler bullet, List<ObjectInfo> near);
}
