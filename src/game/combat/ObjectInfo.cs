namespace Grimsquad.Combat;

/// <summary>What the registry knows of an object that can be hurt.</summary>
public sealed class ObjectInfo(SceneObject obj)
{
    public readonly SceneObject obj = obj;
    public readonly HealthHandler? healthHandler = obj.Get<HealthHandler>();
    public readonly StatusEffectHandler? statusEffectHandler = obj.Get<StatusEffectHandler>();
    public readonly AttackTarget? attackTarget = obj.Get<AttackTarget>();
    public readonly AIAttackHandler? attackHandler = obj.Get<AIAttackHandler>();
    public readonly AIController? aiController = obj.Get<AIController>();

    /// <summary>Half its width along x, as it was when it registered.</summary>
    public float colliderRadius;

    internal readonly Collider? collider = obj.Get<Collider>();

    internal bool isAlive => healthHandler != null && !healthHandler.isDead();
}
