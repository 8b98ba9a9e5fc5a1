namespace Grimsquad.Combat;

/// <summary>The target of an enemy, if it has one.</summary>
internal readonly struct Opponent(SceneObject? who)
{
    private readonly AttackTarget? _priority = who?.Get<AttackTarget>();

    public SceneObject? obj { get; } = who;
    public HealthHandler? health { get; } = who?.Get<HealthHandler>();

    public Surrounding? surrounding => _priority?.surrounding;

    public bool TryBeginThrow() => _priority == null || _priority.TryBeginThrow();

    /// <summary>Whether the target is still active, alive and allowed as a target.</summary>
    public bool IsTargetable(int leastPriority = 0) =>
        obj is { isDestroyed: false, activeInHierarchy: true } && health?.isDead() != true
            && (_priority == null || _priority.defaultPriority >= leastPriority);
}
