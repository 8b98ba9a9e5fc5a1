namespace Grimsquad.Combat;

/// <summary>A registered object with the components that the registry needs.</summary>
public sealed class ObjectInfo(SceneObject obj)
{
    public readonly SceneObject obj = obj;
    public readonly HealthHandler? healthHandler = obj.Get<HealthHandler>();
    public readonly StatusEffectHandler? statusEffectHandler = obj.Get<StatusEffectHandler>();
    public readonly AttackTarget? attackTarget = obj.Get<AttackTarget>();
    public readonly AIAttackHandler? attackHandler = obj.Get<AIAttackHandler>();
    public readonly AIController? aiController = obj.Get<AIController>();

    /// <summary>Half the width along x, measured on registration.</summary>
    public float colliderRadius;

    internal readonly Collider? collider = obj.Get<Collider>();

    internal bool isAlive => healthHandler != null && !healthHandler.isDead();
}
