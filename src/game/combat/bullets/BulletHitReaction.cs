namespace Grimsquad.Combat;

/// <summary>What a bullet does beyond its own damage when it hits.</summary>
public abstract class BulletHitReaction : Component
{
    public abstract void react(SceneObject target);
}
