namespace Grimsquad.Combat;

/// <summary>An additional effect of a bullet's hit, beyond its damage.</summary>
public abstract class BulletHitReaction : Component
{
    public abstract void react(SceneObject target);
}
