namespace Grimsquad.Combat;

/// <summary>Somebody whom an enemy has its eye on, or nobody.</summary>
internal readonly struct Opponent(SceneObject? who)
{
    private readonly AttackTarget? _priority = who?.Get<AttackTarget>();

    public SceneObject? obj { get; } = who;
    public HealthHandler? health { get; } = who?.Get<HealthHandler>();

    /// <summary>Whether he is still worth the attention: in play, alive, and not out of bounds.</summary>
    public bool IsTargetable(int leastPriority = 0) =>
        obj is { isDestroyed: false, activeInHierarchy: true } && health?.isDead() != true && (_priority == null || _priority.defaultPriority >= leastPriority);
}
