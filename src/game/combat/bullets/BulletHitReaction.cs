namespace Grimsquad.Combat;

/// <summary>An additional effect of a bullet's hit, beyond its damage.</summary>
public abstract class BulletHitReaction : Component
{
    public abstract void react(SceneObject target);

    /// <summary>Takes over the damage and the origin of the bullet that carries it, when the bullet is fired.</summary>
    public virtual void Take(Hit hit) { }
}
