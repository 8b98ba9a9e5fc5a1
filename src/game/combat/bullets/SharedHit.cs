namespace Grimsquad.Combat;

/// <summary>A hit that also hurts others near the victim.</summary>
public abstract class SharedHit : BulletHitReaction
{
    public float radius;
    public int maxTargets;

    public sealed override void react(SceneObject target)
    {
        using var near = Nearby.Find(target.transform.position, radius);
        Share(Get<BulletHandler>()!, near.list);
    }

    /// <param name="near">Everybody near, including friends. The list may be changed.</param>
    private protected abstract void Share(BulletHandler bullet, List<ObjectInfo> near);
}
